#include "game/level/event_tracker.h"

#include "engine/app/application.h"
#include "engine/object/guard.h"
#include "game/events/love_tale/love_tale_handler.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/progress/global_data.h"

#include <map>
#include <vector>

namespace orbrush {
namespace {
struct Followers {
    std::map<EventTracker::Levels, std::vector<EventTracker::Event>> events;
};
} // namespace

void EventTracker::Follow(Levels levels, Event event) {
    App().Service<Followers>().events[levels].push_back(std::move(event));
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
    const Levels levels = LoveTaleHandler::IsInProgress()     ? LoveTale
                          : WagerEventManager::IsWagerLevel() ? Wager
                                                              : Usual;
    for (const Event& event : std::vector(App().Service<Followers>().events[levels]))
        Guarded("an event's clock", [&] {
            if (event.isLive())
                (event.*operation)();
        });
}

} // namespace orbrush
