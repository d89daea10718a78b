#pragma once

#include "engine/base/vector.h"

#include <algorithm>
#include <cmath>

/// Ways from one value to another that are no tween: for what follows a target that moves.
namespace orbrush {

/// Critically damped: comes near its target in about `time` seconds, without a jerk and without swinging
/// past it. `speed` is kept by the caller from step to step.
template <class V> V SmoothDamp(V value, V target, V& speed, float time, float step) {
    const float pull = 2 / std::max(time, 0.0001f), left = std::exp(-pull * step);
    const V away = value - target, drive = speed + away * pull;
    speed = (speed - drive * (pull * step)) * left;
    return target + (away + drive * step) * left;
}

inline float MoveTowards(float value, float target, float most) {
    return std::abs(target - value) <= most ? target : value + std::copysign(most, target - value);
}
template <class V> V MoveTowards(V value, V target, float most) {
    const V way = target - value;
    const float length = way.Length();
    return length <= most ? target : value + way * (most / length);
}

/// Rises from 0 to length and falls back, over and over.
inline float PingPong(float t, float length) {
    if (length <= 0)
        return 0;
    const float place = std::fmod(std::abs(t), 2 * length);
    return length - std::abs(place - length);
}

/// The turn from one angle to another on the shorter way round, in degrees from -180 to 180.
inline float AngleBetween(float from, float to) {
    return std::remainder(to - from, 360.0f);
}
inline float LerpAngle(float from, float to, float t) {
    return from + AngleBetween(from, to) * t;
}

} // namespace orbrush
