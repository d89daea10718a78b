#pragma once

#include "game/core/singleton.h"
#include "game/text/localization.h"

#include <functional>
#include <string>

namespace orbrush {

class Image;
class ZibText;

/// What a live event has on the event page. Its template is a card, best a <use> of map/EventStrip, whose
/// picture is as wide as the page, or of map/EventCard, which has room for more.
struct EventPanel {
    std::string panel;            // the template: "race/RacePanel"
    int order = 0;                // the lower one first
    std::function<bool()> isLive; // it is seen as long as this holds
};

/// What players may look forward to as long as they haven't reached its level.
struct ComingEvent {
    int level = 0;
    rowIds name{};
    std::string picture; // "events/race"
};

/// To join: the map, with a live event on its page, and with what comes next.
/// The map's page for live events, and for what comes next. An event joins once, when its manager begins:
///
///     EventsPanelManager::Join({.panel = "race/RacePanel", .isLive = IsRaceStarted});
///     EventsPanelManager::Announce({RACE_UNLOCK_LEVEL, rowIds::ID_RACE, "events/race"});
///
/// When it starts, IconAttentionGrabberHandler::Announce has the page's tab tell so.
class EventsPanelManager final : public ZibSingletonScene<EventsPanelManager> {
public:
    static void Join(EventPanel panel);
    /// Of several the next one is told.
    static void Announce(const ComingEvent& event);
    static bool IsAnyLive();

    Ref<Object> panels;        // where the cards stand
    Ref<Object> eventsNotifgo; // a dot on the tab while there are events that the player hasn't seen
    Ref<Object> upcomingEventBanner;
    Ref<Image> upcomingEventPicture;
    Ref<ZibText> upcomingEventName, upcomingEventLevel;
    Ref<Object> comingSoonText; // in the banner's place when nothing is known, nor going on

    int totalActiveEvents = 0;

    void UpdateTotalEvents();
    void UpdateUpcomingEventBanner();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    struct Standing {
        std::string name;
        std::function<bool()> isLive;
        Ref<Object> panel;
    };
    std::vector<Standing> standings;
};

} // namespace orbrush
