#pragma once

#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

class ScrollButtonGroup;
enum class MapScreen;

/// To join: the map, with news at the tab of a page.
/// Has the tabs of the map's pages tell of news, until the player has been there. A feature says once what
/// there is to look for, and announces what has begun:
///
///     IconAttentionGrabberHandler::Join(MapScreen::TOURNEY, ZibasTournamentManager::CanShowTourneyUI);
///     IconAttentionGrabberHandler::Announce(MapScreen::TOURNEY);
///
/// The event page joins for all of its events. What is to be had on the gift page calls again on each visit.
class IconAttentionGrabberHandler final : public ZibSingletonScene<IconAttentionGrabberHandler> {
public:
    // In the player's saves, for what was announced and not yet looked at.
    static constexpr const char *EVENTS_PREVIOUSLY_ACTIVATED = "EventsActivated",
                                *TOURNEY_EVENT_PREVIOUSLY_ACTIVATED = "TourneyEventActivated",
                                *GIFT_PREVIOUSLY_AVAILABLE = "GiftAvailable";

    static void Join(MapScreen tab, std::function<bool()> hasNews);
    static void Announce(MapScreen tab);
    /// The player has been there.
    static void SetAlertToInactive(MapScreen tab);

    Ref<ScrollButtonGroup> tabs;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    Routine CallForNewGifts();
    void CheckActive(MapScreen tab);
};

} // namespace orbrush
