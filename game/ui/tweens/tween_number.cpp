/*
 * Counts a number up from zero when its text comes on screen. OnEnabled reads the text already
 * shown as the goal, then a tween rewrites that text as it runs. Each rewrite may also sound a
 * tick through Tick.
 */
#include "game/ui/tweens/tween_number.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "game/core/number_forms.h"
#include "game/core/string_lib.h"
#include "game/ui/sound/base_manager.h"

#include <charconv>

namespace orbrush {
namespace {
const ComponentName<TweenNumber> TWEEN_NUMBER("TweenNumber");
constexpr float TICK = 0.09f; // seconds between two that are heard

/// "1,234" as "1234".
std::string WithoutGroups(std::string number) {
    const std::string& mark = App().Service<NumberForms>().group;
    // The search goes on from the place of the last cut. An empty mark would be found everywhere
    // and erase nothing, so the loop would not end without the first test.
    for (size_t at = 0; !mark.empty() && (at = number.find(mark, at)) != std::string::npos;)
        number.erase(at, mark.size());
    return number;
}

} // namespace

// 21,000 takes 3 seconds; up to 14,000 it stays at 2, and from 28,000 at 4.
float TweenNumber::GetTweenTime(float value) {
    return Clamp(value / 7000, 2, 4);
}

void TweenNumber::OnEnabled() {
    const std::string shown = WithoutGroups(Get());
    const std::string_view digits = Trim(shown);
    int number = 0;
    // The whole text must be a positive int: "12 pts", an empty text or one too large for an int
    // stays as it is.
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size() || number <= 0)
        return;
    const float seconds = GetTweenTime(float(number));
    Tween(this).Value(0.0f, 1.0f, seconds, [this, number, seconds, ticks = 0](float part) mutable {
        // Multiplied as double, since a float would round numbers above 16,777,216 even at the
        // end.
        Set(ZibStringLib::getNumberString(int(double(number) * part)));
        // A slow step that covers several ticks plays only one.
        if (int(part * seconds / TICK) > ticks)
            Tick(part, ticks = int(part * seconds / TICK));
    });
}

/// Climbs with the number, up and down a little on its way.
void TweenNumber::Tick(float part, int count) const {
    constexpr int HIGHEST = 9;
    const Ref<BaseManager> sounds = BaseManager::HasInstance() ? BaseManager::Instance() : nullptr;
    if (sounds)
        sounds->PlayHigher(sounds->ingameEffect.scoreCounts, int(part * HIGHEST) + count % 2, 0.7f);
}

} // namespace orbrush
