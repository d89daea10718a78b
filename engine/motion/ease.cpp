#include "engine/motion/ease.h"

#include "engine/base/vector.h"

#include <cmath>

namespace orbrush {
namespace {

float Bounce(float t) {
    // Parabolas that touch 1, each lower than the one before: {from, to, height}.
    constexpr float ARCS[][3]{{-4, 4, 1}, {4, 8, 0.25f}, {8, 10, 0.0625f}, {10, 11, 0.015625f}};
    const float place = t * 11;
    for (auto [from, to, height] : ARCS)
        if (place <= to) {
            const float x = (place - (from + to) / 2) / ((to - from) / 2);
            return 1 - height * (1 - x * x);
        }
    return 1;
}

/// Each family by its slow start; the fast starts and the symmetric forms are made of it.
float Start(Ease family, float t, float overshoot) {
    switch (family) {
    case Ease::InQuad:
        return t * t;
    case Ease::InCubic:
        return t * t * t;
    case Ease::InQuart:
        return t * t * t * t;
    case Ease::InQuint:
        return t * t * t * t * t;
    case Ease::InSine:
        return 1 - std::cos(t * PI / 2);
    case Ease::InExpo:
        return (std::exp2(10 * t) - 1) / 1023;
    case Ease::InCirc:
        return 1 - std::sqrt(1 - t * t);
    case Ease::InBack: {
        const float depth = 1.70158f * overshoot; // 10 % beyond the end
        return t * t * ((depth + 1) * t - depth);
    }
    case Ease::InBounce:
        return 1 - Bounce(1 - t);
    case Ease::InElastic: {
        const float left = 1 - t;
        const float swing = std::exp2(-10 * left) * std::cos(left * 2 * PI / 0.3f);
        return left > 0.075f ? swing * overshoot : swing; // 0.075: where it passes through the start value
    }
    default:
        return t;
    }
}

} // namespace

std::vector<IntegerType::Name> NamesOf(Ease) {
    std::vector<IntegerType::Name> names{{"linear", 0}, {"spring", 1}};
    for (const char* family :
         {"quad", "cubic", "quart", "quint", "sine", "expo", "circ", "back", "bounce", "elastic"})
        for (const char* way : {"in-", "out-", "in-out-"})
            names.push_back({std::string(way) + family, int64_t(names.size())});
    return names;
}

float Apply(Ease ease, float t, float overshoot) {
    if (t <= 0)
        return 0;
    if (t >= 1)
        return 1;
    if (ease == Ease::Linear)
        return t;
    if (ease == Ease::Spring) // swings past its end once, softly
        return 1 - std::cos(t * 2.5f * PI) * std::pow(1 - t, 4.0f);
    const int number = int(ease) - int(Ease::InQuad);
    const Ease family = Ease(int(ease) - number % 3);
    if (number % 3 == 0)
        return Start(family, t, overshoot);
    if (number % 3 == 1)
        return 1 - Start(family, 1 - t, overshoot);
    if (family == Ease::InBack)
        overshoot *= 1.525f; // half the way, so that the swing stays as wide
    return t < 0.5f ? Start(family, 2 * t, overshoot) / 2 : 1 - Start(family, 2 - 2 * t, overshoot) / 2;
}

} // namespace orbrush
