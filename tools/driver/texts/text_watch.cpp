/*
 * Looks at the drawn texts at intervals and starts a trial once one of them rests with a row not
 * yet tried at its path. Step decides when to look; Look compares where each text stands with
 * `stands` from the look before. `place` is read during the trial, so it must be up to date when
 * Step is called.
 */
#include "tools/driver/texts/text_watch.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/draw/camera.h"
#include "engine/draw/screen.h"
#include "game/ui/text/text_strings.h"
#include "tools/driver/texts/shown_row.h"

#include <utility>

namespace orbrush {
namespace {

constexpr int STEPS_BETWEEN_LOOKS = 15;
constexpr float MOST_SWAY = 4; // pixels between two looks, of a thing that stands there and breathes
constexpr float SMALLEST = 8;  // pixels: what pops up waits as a dot

} // namespace

void TextWatch::Step() {
    // HasInstance has to be asked before Instance is used.
    if (++steps % STEPS_BETWEEN_LOOKS == 0 && Camera::Main() && TextStrings::HasInstance() &&
        TextStrings::Instance()->IsEnglish())
        Look();
}

void TextWatch::Look() {
    // Starting from an empty map drops texts that have gone. The old pointers serve only as keys
    // and are never followed.
    const std::map<const Text*, Stand> before = std::exchange(stands, {});
    std::vector<Ref<Text>> texts;
    for (const DrawList::Item& item : App().screen->Visible().Items())
        if (auto* text = dynamic_cast<const Text*>(item.graphic.Get())) {
            const Object& object = text->GetObject();
            if (object.Path().starts_with("Testers/"))
                continue; // their console speaks English
            const auto pixels = [&](Vec2 local) {
                return Camera::Main()->WorldToPixels(object.ToWorld(local));
            };
            // With two corners kept, growing counts as movement just as sliding does.
            stands[text] = {pixels({}), pixels(object.LocalRect().Max())};
            texts.push_back(const_cast<Text*>(text));
        }
    const auto isAtRest = [&](const Text& text) {
        const auto last = before.find(&text);
        const Stand& now = stands.at(&text);
        const bool isStillToGrow = (now.corner - now.at).Length() < SMALLEST;
        // A text seen for the first time has no earlier stand and isn't at rest, so it takes two
        // looks to be tried.
        return !isStillToGrow && last != before.end() && (last->second.at - now.at).Length() < MOST_SWAY &&
               (last->second.corner - now.corner).Length() < MOST_SWAY;
    };
    bool isNew = false;
    // Each resting row is entered, even after a new one was found. A single new one is enough to
    // try all texts together.
    for (const Ref<Text>& text : texts)
        if (const auto row = isAtRest(*text) ? FindShownRow(*text) : std::nullopt)
            isNew |= tried.insert(text->GetObject().Path() + " " + row->Name()).second;
    if (isNew)
        trial.Try(texts, isAtRest, [&](const std::string&) { return place; });
}

} // namespace orbrush
