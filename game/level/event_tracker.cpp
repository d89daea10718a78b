#include "game/level/event_tracker.h"

#include "engine/app/application.h"
#include "engine/object/guard.h"
#include "game/progress/global_data.h"

#include <map>
#include <optional>
#include <vector>

namespace orbrush {
namespace {

struct Follower {
    EventTracker::Event event;
    std::optional<double> levelStart{}; // in game time, when it was live then
};
struct Followers {
    std::map<std::string, std::vector<Follower>> followers; // by the kind of level
};

template <class F> void ForEachLive(F call) {
    if (GlobalData::IsBonusWorldLevel() || !GlobalData::IsValidLevel())
        return;
    for (Follower& each : App().Service<Followers>().followers[PlayedLevel::Now().Kind().Name()])
        Guarded("an event's clock", [&] {
            if (each.event.isLive())
                call(each);
        });
}

} // namespace

void EventTracker::Follow(const std::string& levelKind, Event event) {
    App().Service<Followers>().followers[levelKind].push_back({std::move(event)});
}

void EventTracker::OnLevelStart() {
    for (auto& [kind, followers] : App().Service<Followers>().followers)
        for (Follower& each : followers)
            each.levelStart.reset();
    ForEachLive([](Follower& each) { each.levelStart = App().clock.gameTime; });
}

void EventTracker::OnLevelEnd() {
    ForEachLive([](Follower& each) {
        if (const std::optional<double> start = std::exchange(each.levelStart, {}))
            each.event.addTime(int(App().clock.gameTime - *start));
    });
}

} // namespace orbrush
