#pragma once

#include "engine/app/application.h"
#include "game/core/log.h"

#include <algorithm>
#include <climits>
#include <concepts>
#include <ranges>
#include <vector>

namespace orbrush {

/// A row of a table that is looked up by ranges: both ends belong to it.
template <class TBound, class TRes> struct ZibBetween {
    TRes Value{};
    TBound Lower{};
    TBound Upper{};
};

/// Chances and picks, all drawn from the game's own generator, so that a seed replays them.
class ZibRandom {
public:
    static bool getRandomWeightageBool(float trueWeightage) {
        return App().random.Unit() <= trueWeightage / 100;
    }
    static bool getRandomBool() { return App().random.Unit() >= 0.5f; }

    template <class T, std::same_as<T>... More> static T pickRandom(T first, T second, More... more) {
        const T values[] = {std::move(first), std::move(second), std::move(more)...};
        return values[App().random.Range(0, int(std::size(values)))];
    }
    /// From a list, or from its first `maxRange` items.
    template <std::ranges::random_access_range List>
    static std::ranges::range_value_t<List> pickRandom(const List& list, int maxRange = INT_MAX) {
        const int count = std::min(int(std::ranges::size(list)), maxRange);
        if (count > 0)
            return list[size_t(App().random.Range(0, count))];
        ZibLog::Error("pickRandom: passed null");
        return {};
    }

    /// A key of a map to whole weights: one of weight 3 comes three times as often as one of weight 1.
    template <class Map> static typename Map::key_type GetRandomWeightage(const Map& weights) {
        int sum = 0;
        for (auto& [key, weight] : weights)
            sum += std::max(0, int(weight));
        int drawn = App().random.Range(0, sum);
        for (auto& [key, weight] : weights)
            if ((drawn -= std::max(0, int(weight))) < 0)
                return key;
        ZibLog::Error("GetRandomWeightage: there is nothing to pick");
        return {};
    }

    /// The value of the first row that holds `value`.
    template <class TBound, class TRes>
    static TRes GetBetween(const TBound& value, const std::vector<ZibBetween<TBound, TRes>>& rows,
                           const TRes& defaultValue) {
        if (rows.empty())
            ZibLog::Error("Empty array");
        for (auto& row : rows)
            if (row.Lower <= value && value <= row.Upper)
                return row.Value;
        return defaultValue;
    }
};

} // namespace orbrush
