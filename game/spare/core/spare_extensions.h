#pragma once

#include "engine/base/date_time.h"
#include "engine/base/vector.h"
#include "game/core/store/json_convert.h"

#include <string>
#include <string_view>

namespace orbrush {

/// More of ZibExtensions.
struct SpareExtensions {
    template <class T> static std::string ToJsonIdent(const T& value) {
        return ZibJsonConvert::SerializeObjectIgnoreNull(value, true);
    }
    static bool IsValid(std::string_view text); // more than white space
    /// Whether more than so many days have passed since then, on the trusted clock.
    static bool IsDayDifference(DateTime date, double days);
    /// A price in millionths.
    static float FromMicro(int64_t priceInMicros) {
        return float(priceInMicros % 1'000'000) / 1'000'000 + float(priceInMicros / 1'000'000);
    }
    /// How far along the way from a to b a point is; beyond 0 and 1 when it lies outside.
    static float InverseLerp(Vec2 value, Vec2 a, Vec2 b) {
        const Vec2 way = b - a, part = value - a;
        return (part.x * way.x + part.y * way.y) / (way.x * way.x + way.y * way.y);
    }
    /// Turns Latin words and numbers round inside a text, for what writes the whole of it from right to left.
    /// Our own texts need no such help.
    static std::string ValidateRTL(const std::string& text);
};

} // namespace orbrush
