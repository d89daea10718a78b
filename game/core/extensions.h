#pragma once

#include "engine/base/date_time.h"
#include "engine/base/random.h"
#include "engine/base/vector.h"
#include "game/core/store/json_convert.h"

#include <cmath>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

namespace orbrush {

class Picture;

/// A corner or edge of a pop-up, from which it can grow.
enum class ZibPivot { None, TopLeft, TopCenter, TopRight, BottomLeft, BottomCenter, BottomRight, Middle };
EnumNames NamesOf(ZibPivot);

/// "5 days" in the player's language: whoever changes the language sets it.
struct DurationWords {
    std::function<std::string(int64_t)> days = [](int64_t count) { return std::to_string(count) + " days"; };
};

/// Small operations that many features share. What C++ has (count, insert, reverse ...) is not repeated here.
class ZibExtensions {
public:
    /// Another order each time, even in a game that is replayed.
    template <class List> static void Shuffle(List& list) {
        Random random = ShuffleRandom();
        for (size_t count = list.size(); count > 1; --count)
            std::swap(list[count - 1], list[size_t(random.Range(0, int(count)))]);
    }

    /// By name, whatever its case, or by number. Throws std::invalid_argument for any other text.
    template <class T> static T ToEnum(std::string_view text) {
        return T(NumberOf(static_cast<const IntegerType&>(TypeOf<T>()), text));
    }
    static bool IsNone(ZibPivot pivot) { return pivot == ZibPivot::None; }
    static Vec2 ToVector2(ZibPivot pivot);     // a little outside of the rectangle
    static Vec2 ToVector2Orig(ZibPivot pivot); // on its edge

    template <class T> static std::string ToJson(const T& value) {
        return ZibJsonConvert::SerializeObjectIgnoreNull(value);
    }

    static std::string ToLevelString(int level);       // "0007"
    static std::string ToZibString(TimeSpan duration); // "5 days", "02:05:09", "01:05"
    static std::string ToZibString(DateTime date);     // "2026-05-04T14:07:09"
    static std::string ToIsoString(DateTime date) { return ToZibString(date); }
    template <class T> static std::string ToZibString(const std::vector<T>& list) {
        return ZibJsonConvert::Serialize(list);
    }

    /// The next such day after the date, at the same time of day. Sunday is 0.
    static DateTime NextDay(DateTime date, int dayOfWeek);
    static DateTime EndOfDay(DateTime date);

    /// A country's flag by its code of two or three letters; a neutral one when there is none.
    static Picture GetFlag(const std::string& iso);
    static bool IsFlagPresent(const std::string& iso);

    /// Full-width letters, digits and currency signs become ordinary ones.
    static std::string ZibNormalize(const std::string& text);

private:
    static Random ShuffleRandom();
    static int64_t NumberOf(const IntegerType& type, std::string_view text);
};

} // namespace orbrush
