#include "game/level/event_tracker.h"

#include "engine/app/application.h"
#include "engine/object/guard.h"
#include "game/progress/global_data.h"

#include <map>
#include <vector>

namespace orbrush {
namespace {
struct Followers {
    std::map<std::string, std::vector<EventTracker::Event>> events; // by the kind of level
};
} // namespace

void EventTracker::Follow(const std::string& levelKind, Event event) {
    App().Service<Followers>().events[levelKind].push_back(std::move(event));
}

void EventTracker::OnLevelStart() {
    TellAll(&Event::startSessionTimer);
}
void EventTracker::OnLevelEnd() {
    TellAll(&Event::stopSessionTimer);
}

void EventTracker::TellAll(std::function<void()> Event::*operation) {
    if (GlobalData::IsBonusWorldLevel() || !GlobalData::IsValidLevel())
        return;
    const std::string kind = PlayedLevel::Now().Kind().Name();
    for (const Event& event : std::vector(App().Service<Followers>().events[kind]))
        Guarded("an event's clock", [&] {
            if (event.isLive())
                (event.*operation)();
        });
}

} // namespace orbrush
