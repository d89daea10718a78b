/*
 * Switches the game's language one step along the list of codes. Turn finds the current code,
 * moves on or back with wrapping, and initializes the string table anew with the code it lands on.
 */
#include "tools/driver/gallery/languages_page.h"

#include "engine/object/component_type.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LanguagesPage> LANGUAGES_PAGE("LanguagesPage");
} // namespace

void LanguagesPage::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("Next", &LanguagesPage::Next);
    m.Operation("Previous", &LanguagesPage::Previous);
}

void LanguagesPage::OnCreated() {
    TextStrings::Instance(); // the gallery opens without the game's start-up
}

void LanguagesPage::Turn(int by) {
    constexpr int COUNT = int(std::size(LANGUAGE_CODES));
    const auto current = std::find(std::begin(LANGUAGE_CODES), std::end(LANGUAGE_CODES),
                                   TextStrings::Instance()->LanguageCode);
    // Adding COUNT keeps the sum from going negative: a step back from index 0 gives COUNT - 1. A
    // code that is not listed counts as index COUNT, so a step back from it gives the last one
    // too.
    const int next = (int(current - std::begin(LANGUAGE_CODES)) + by + COUNT) % COUNT;
    TextStrings::Instance()->Initialize(std::string(LANGUAGE_CODES[next]));
}

} // namespace orbrush
