/*
 * Works out for each event of a step the game time at which it is to be seen. Of() goes through
 * the events in their order, and TimeOf() picks the rule by their kind. The latest pop and blast
 * are remembered from step to step, so later steps can wait for them.
 */
#include "game/board/view/event_times.h"

#include <algorithm>
#include <limits>

namespace orbrush {
namespace {

constexpr float LANDING_BEAT = 0.05f; // the eye must see where the shot has come to rest
constexpr float RIPPLE = 0.09f;       // seconds in which a blast goes on by a world unit
constexpr float NEIGHBOUR = 0.55f;    // no farther away is its middle

bool IsBlast(const BoardEvent& event) {
    return event.kind == BoardEvent::BombStarted || event.kind == BoardEvent::ThunderStruck ||
           event.kind == BoardEvent::ThunderVertical;
}

} // namespace

std::vector<double> EventTimes::Of(const std::vector<BoardEvent>& events, double time) {
    now = time;
    double newestBlast = lastBlast;
    std::vector<double> times;
    for (const BoardEvent& event : events) {
        times.push_back(TimeOf(event, events));
        // Set within the loop, so that falls further on in the same list already wait for this
        // pop.
        if (event.kind == BoardEvent::Popped)
            lastPop = std::max(lastPop, times.back());
        if (!IsBlast(event))
            continue;
        newestBlast = std::max(newestBlast, times.back());
        blastFrom = event.position;
    }
    lastBlast = newestBlast; // what it hits comes with the next step
    return times;
}

double EventTimes::TimeOf(const BoardEvent& event, const std::vector<BoardEvent>& events) const {
    if (event.isHidden)
        return now;
    // Looks through the whole step, also at events further on, and gives `now` if none fits. The
    // call back into TimeOf() ends there, because pops never come here themselves.
    const auto firstPop = [&](auto isMeant) {
        double first = std::numeric_limits<double>::max();
        for (const BoardEvent& other : events)
            if (other.kind == BoardEvent::Popped && isMeant(other))
                first = std::min(first, TimeOf(other, events));
        return first == std::numeric_limits<double>::max() ? now : first;
    };
    switch (event.kind) {
    case BoardEvent::Popped:
    case BoardEvent::BirdFreed:
    case BoardEvent::ShotsChanged:
    case BoardEvent::ItemCollected:
        return event.cause == PopCause::Fall ? TimeOfFall(event) : TimeOfPop(event);
    case BoardEvent::Fell:
        return TimeOfFall(event);
    case BoardEvent::ThunderStruck:
    case BoardEvent::ThunderVertical:
    case BoardEvent::BombStarted:
        return firstPop([&](const BoardEvent& pop) { return pop.bubble == event.bubble; });
    case BoardEvent::Thawed:
        return firstPop(
            [&](const BoardEvent& pop) { return (pop.position - event.position).Length() < NEIGHBOUR; });
    default:
        return now + event.delay;
    }
}

double EventTimes::TimeOfPop(const BoardEvent& event) const {
    const bool isBlown = event.cause == PopCause::Bomb, isStruck = event.cause == PopCause::Thunder;
    // Only pops by a bomb or thunder wait for the blast. With `now` 10, a blast at 10.3, no delay
    // and 2 units between, a bomb's pop comes at 10.3 + 0.05 + 0.18 = 10.53.
    const double begin = isBlown || isStruck ? std::max(now, lastBlast) : now;
    const float ripple = isBlown ? RIPPLE * (event.position - blastFrom).Length() : 0;
    return begin + event.delay + LANDING_BEAT + ripple;
}

double EventTimes::TimeOfFall(const BoardEvent& event) const {
    // The last pop may be from an earlier step: with `now` 10 and a pop due at 10.4, the fall
    // waits until 10.4.
    return std::max(now + event.delay, lastPop);
}

} // namespace orbrush
