#include "game/ui/tweens/tween_number.h"

#include "engine/base/text.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <charconv>

namespace orbrush {
namespace {
const ComponentName<TweenNumber> TWEEN_NUMBER("TweenNumber");
} // namespace

float TweenNumber::GetTweenTime(float value) {
    return Clamp(value / 7000, 2, 4);
}

void TweenNumber::OnEnabled() {
    const std::string shown = Get();
    const std::string_view digits = Trim(shown);
    int number = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), number);
    if (error != std::errc() || end != digits.data() + digits.size() || number <= 0)
        return;
    Tween(this).Value(0.0f, 1.0f, GetTweenTime(float(number)),
                      [this, number](float part) { Set(std::to_string(int(double(number) * part))); });
}

} // namespace orbrush
