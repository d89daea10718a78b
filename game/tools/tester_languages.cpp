#include "game/tools/tester_languages.h"

#include "engine/object/component_type.h"
#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TesterLanguages> TESTER_LANGUAGES("TesterLanguages");
const std::vector<std::string> SEQUENCE{"FI", "TR", "IN"};
constexpr size_t LONGEST = 25;

} // namespace

void TesterLanguages::OnStarted() {
    TextStrings::LanguageChanged.Add(this, &TesterLanguages::OnLanguageChanged);
}

void TesterLanguages::OnLanguageChanged() {
    if (!TesterRight::IsGiven())
        return;
    if (TextStrings::Instance()->IsEnglish())
        return languageOrder.clear();
    languageOrder.push_back(TextStrings::Instance()->LanguageCode);
    if (languageOrder.size() >= SEQUENCE.size() &&
        std::equal(SEQUENCE.rbegin(), SEQUENCE.rend(), languageOrder.rbegin())) {
        ZibTesterTool::Instance()->TogglePlayerAsTester();
        languageOrder.clear();
    }
    if (languageOrder.size() > LONGEST)
        languageOrder.clear();
}

} // namespace orbrush
