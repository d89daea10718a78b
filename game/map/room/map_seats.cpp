#include "game/map/room/map_seats.h"

#include <algorithm>
#include <iterator>

namespace orbrush {
namespace {

using Numbers = std::vector<size_t>;

/// Of one group, in its order. What joined first goes first when nothing else decides.
Numbers In(MapGroup group, const std::vector<MapCandidate>& all) {
    Numbers members;
    for (size_t i = 0; i < all.size(); ++i)
        if (all[i].group == group)
            members.push_back(i);
    std::stable_sort(members.begin(), members.end(), [&](size_t a, size_t b) {
        if (group == MapGroup::Timed && all[a].end != all[b].end)
            return all[a].end < all[b].end;
        return all[a].order < all[b].order;
    });
    return members;
}

std::optional<size_t> FirstOf(const Numbers& members) {
    return members.empty() ? std::nullopt : std::optional(members.front());
}

/// Takes those out of the left rail for whom it has no place: first who has nothing to take.
Numbers MakeRoom(Numbers& left, const std::vector<MapCandidate>& all) {
    Numbers gone;
    while (left.size() > MapSeats::PLACES) {
        auto leaves = std::prev(left.end());
        for (auto each = left.begin(); each != left.end(); ++each)
            if (!all[*each].hasSomethingToTake &&
                (all[*leaves].hasSomethingToTake || all[*each].givesWay < all[*leaves].givesWay))
                leaves = each;
        gone.push_back(*leaves);
        left.erase(leaves);
    }
    return gone;
}

/// How many of the right side's queue are seen. Two offers never are.
size_t CountSeen(const Numbers& queue, const std::vector<MapCandidate>& all) {
    const size_t room = queue.size() <= MapSeats::PLACES ? queue.size() : MapSeats::PLACES - 1;
    const auto isOffer = [&](size_t number) { return all[number].group == MapGroup::Offer; };
    const auto first = std::find_if(queue.begin(), queue.end(), isOffer);
    if (first == queue.end())
        return room;
    return std::min(room, size_t(std::find_if(first + 1, queue.end(), isOffer) - queue.begin()));
}

} // namespace

MapSeats MapSeats::Of(const std::vector<MapCandidate>& all) {
    MapSeats seats;
    seats.slot = FirstOf(In(MapGroup::Slot, all));
    seats.corner = FirstOf(In(MapGroup::Corner, all));
    seats.portrait = FirstOf(In(MapGroup::Portrait, all));
    seats.left = In(MapGroup::Own, all);
    const Numbers crowdedOut = MakeRoom(seats.left, all);

    const Numbers timed = In(MapGroup::Timed, all), offers = In(MapGroup::Offer, all);
    Numbers queue;
    const auto add = [&](const Numbers& members, size_t from, size_t to) {
        for (size_t i = from; i < std::min(to, members.size()); ++i)
            queue.push_back(members[i]);
    };
    add(timed, 0, 1);
    add(offers, 0, 1);
    add(timed, 1, timed.size());
    for (const Numbers& members : {In(MapGroup::Lasting, all), crowdedOut})
        add(members, 0, members.size());
    add(offers, 1, offers.size());
    const Numbers last = In(MapGroup::Last, all);
    add(last, 0, last.size());

    const auto seen = queue.begin() + std::ptrdiff_t(CountSeen(queue, all));
    seats.right.assign(queue.begin(), seen);
    seats.folded.assign(seen, queue.end());
    return seats;
}

} // namespace orbrush
