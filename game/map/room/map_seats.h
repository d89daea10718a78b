#pragma once

#include "engine/base/date_time.h"

#include <cstddef>
#include <optional>
#include <vector>

namespace orbrush {

/// What a button of the map is about. That decides where it stands.
enum class MapGroup {
    Own,      // the player's own things, on the left; see `order` and `givesWay`
    Timed,    // an event that is over soon: on the right, the one that ends first goes first
    Offer,    // something to buy, on the right; one at a time is seen, the others wait behind "+n"
    Lasting,  // an event of many days
    Last,     // whatever else the right side has room for
    Slot,     // the one event below the top bar
    Corner,   // lower right
    Portrait, // in the top bar, over the player's face
};

/// A button that wants to be seen.
struct MapCandidate {
    MapGroup group = MapGroup::Last;
    int order = 0;    // within the group, the lower one first
    int givesWay = 0; // of the player's own things: who leaves the left rail first when it is full
    DateTime end;     // of what is timed
    bool hasSomethingToTake = false;
};

/// Who stands where: numbers of candidates, in their order from the top.
struct MapSeats {
    static constexpr size_t PLACES = 3; // on each rail

    std::vector<size_t> left, right;
    std::vector<size_t> folded; // behind "+n", which stands below those on the right
    std::optional<size_t> slot, corner, portrait;

    static MapSeats Of(const std::vector<MapCandidate>& candidates);
};

} // namespace orbrush
