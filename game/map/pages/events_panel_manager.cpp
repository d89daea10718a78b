#include "game/map/pages/events_panel_manager.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/store/preference_store.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_room.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

const ComponentName<EventsPanelManager> EVENTS_PANEL_MANAGER("EventsPanelManager");

constexpr float TICK = 0.5f; // seconds between two looks at what is live

struct JoinedEvents {
    std::vector<EventPanel> panels;
    std::map<int, ComingEvent> coming; // by their level
};

bool IsLive(const std::function<bool()>& isLive) {
    bool live = false;
    Guarded("an event of the map", [&] { live = isLive(); });
    return live;
}

// An event that is over is new the next time.
std::string SeenKey(const std::string& event) {
    return "EventsPanelManager.Seen." + event;
}
bool IsSeen(const std::string& event) {
    return App().plainStore->GetBool(SeenKey(event));
}
void SetSeen(const std::string& event, bool isSeen) {
    if (IsSeen(event) != isSeen)
        App().plainStore->SetBool(SeenKey(event), isSeen);
}

} // namespace

void EventsPanelManager::Describe(Members& members) {
    Component::Describe(members);
    members.Add("panels", &EventsPanelManager::panels).Required();
    members.Add("eventsNotifgo", &EventsPanelManager::eventsNotifgo);
    ORBRUSH_REQUIRED(members, EventsPanelManager, upcomingEventBanner, upcomingEventPicture,
                     upcomingEventName, upcomingEventLevel, comingSoonText);
}

void EventsPanelManager::Join(EventPanel panel) {
    std::vector<EventPanel>& all = App().Service<JoinedEvents>().panels;
    const auto after = std::upper_bound(all.begin(), all.end(), panel.order,
                                        [](int order, const EventPanel& b) { return order < b.order; });
    all.insert(after, std::move(panel));
}

void EventsPanelManager::Announce(const ComingEvent& event) {
    App().Service<JoinedEvents>().coming[event.level] = event;
}

bool EventsPanelManager::IsAnyLive() {
    const std::vector<EventPanel>& all = App().Service<JoinedEvents>().panels;
    return std::any_of(all.begin(), all.end(), [](const EventPanel& each) { return IsLive(each.isLive); });
}

void EventsPanelManager::OnStarted() {
    for (const EventPanel& each : App().Service<JoinedEvents>().panels)
        standings.push_back({each.panel, each.isLive, App().templates.Make(each.panel, &*panels)});
    UpdateTotalEvents();
}

void EventsPanelManager::UpdateTotalEvents() {
    totalActiveEvents = 0;
    bool isAnyNew = false;
    const bool isPageOpen = MapUI::HasInstance() && MapUI::Instance()->selectedScreen == MapScreen::EVENT;
    for (const Standing& each : standings) {
        const bool live = each.panel && IsLive(each.isLive);
        totalActiveEvents += live;
        isAnyNew |= live && !IsSeen(each.name);
        SetSeen(each.name, live && (isPageOpen || IsSeen(each.name)));
        if (each.panel)
            each.panel->SetActive(live);
    }
    panels->SetActive(totalActiveEvents > 0);
    if (eventsNotifgo)
        eventsNotifgo->SetActive(isAnyNew);
    UpdateUpcomingEventBanner();
    Delay(TICK, [this] { UpdateTotalEvents(); });
}

void EventsPanelManager::UpdateUpcomingEventBanner() {
    const std::map<int, ComingEvent>& coming = App().Service<JoinedEvents>().coming;
    const auto next = coming.upper_bound(UnlockManager::MaxLevelUnlocked());
    const bool isKnown = next != coming.end();
    upcomingEventBanner->SetActive(isKnown);
    const bool isAnyOnMap = MapRoom::HasInstance() && MapRoom::Instance()->HasEvent(); // most have no card
    comingSoonText->SetActive(!isKnown && totalActiveEvents == 0 && !isAnyOnMap);
    if (!isKnown)
        return;
    const auto& [level, event] = *next;
    upcomingEventPicture->sprite = App().pictures->Find(event.picture);
    upcomingEventName->Set(TextStrings::Get(event.name));
    upcomingEventLevel->Set(UnlockManager::TellUnlockLevel(level));
}

} // namespace orbrush
