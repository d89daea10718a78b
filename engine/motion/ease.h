#pragma once

#include "engine/reflect/type.h"

#include <vector>

namespace orbrush {

/// How a change runs over its time. Templates write "out-back", "in-out-quad" ...
enum class Ease : unsigned char {
    Linear,
    Spring,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InQuint,
    OutQuint,
    InOutQuint,
    InSine,
    OutSine,
    InOutSine,
    InExpo,
    OutExpo,
    InOutExpo,
    InCirc,
    OutCirc,
    InOutCirc,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce,
    InElastic,
    OutElastic,
    InOutElastic,
};
constexpr int EASE_COUNT = int(Ease::InOutElastic) + 1;

std::vector<IntegerType::Name> NamesOf(Ease);

/// The part of the change that is done at t, a part of the time from 0 to 1. Back and elastic eases swing
/// beyond their ends by `overshoot` times what is usual.
float Apply(Ease ease, float t, float overshoot = 1);

} // namespace orbrush
