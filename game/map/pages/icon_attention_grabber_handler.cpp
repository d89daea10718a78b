#include "game/map/pages/icon_attention_grabber_handler.h"

#include "engine/store/obscured_store.h"
#include "game/map/map_ui.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/panel_button.h"
#include "game/map/pages/scroll_button_group.h"

#include <vector>

namespace orbrush {
namespace {

const ComponentName<IconAttentionGrabberHandler> HANDLER("IconAttentionGrabberHandler");

struct News {
    std::vector<std::pair<MapScreen, std::function<bool()>>> all = {
        {MapScreen::EVENT, EventsPanelManager::IsAnyLive}};
};

const char* FlagOf(MapScreen tab) {
    switch (tab) {
    case MapScreen::EVENT:
        return IconAttentionGrabberHandler::EVENTS_PREVIOUSLY_ACTIVATED;
    case MapScreen::TOURNEY:
        return IconAttentionGrabberHandler::TOURNEY_EVENT_PREVIOUSLY_ACTIVATED;
    case MapScreen::GIFT:
        return IconAttentionGrabberHandler::GIFT_PREVIOUSLY_AVAILABLE;
    default:
        return nullptr;
    }
}

void SetFlag(MapScreen tab, bool on) {
    const char* flag = FlagOf(tab);
    if (flag && App().obscuredStore->GetBool(flag) != on)
        App().obscuredStore->SetBool(flag, on);
}

int CountNews(MapScreen tab) {
    int count = 0;
    for (const auto& [of, hasNews] : App().Service<News>().all)
        if (of == tab)
            Guarded("news of the map", [&] { count += hasNews(); });
    return count;
}

} // namespace

void IconAttentionGrabberHandler::Describe(Members& members) {
    Component::Describe(members);
    members.Add("tabs", &IconAttentionGrabberHandler::tabs).Required();
}

void IconAttentionGrabberHandler::Join(MapScreen tab, std::function<bool()> hasNews) {
    App().Service<News>().all.emplace_back(tab, std::move(hasNews));
}

void IconAttentionGrabberHandler::Announce(MapScreen tab) {
    SetFlag(tab, true);
    if (HasInstance())
        Instance()->CheckActive(tab);
}

void IconAttentionGrabberHandler::SetAlertToInactive(MapScreen tab) {
    SetFlag(tab, false);
}

void IconAttentionGrabberHandler::OnStarted() {
    for (MapScreen tab : {MapScreen::EVENT, MapScreen::GIFT, MapScreen::TOURNEY})
        CheckActive(tab);
    StartRoutine(CallForNewGifts());
}

/// One may fall due while the player looks at the map.
Routine IconAttentionGrabberHandler::CallForNewGifts() {
    constexpr double PAUSE = 2; // seconds
    for (int known = CountNews(MapScreen::GIFT);;) {
        co_await RealSeconds(PAUSE);
        const int now = CountNews(MapScreen::GIFT);
        if (now > known && MapUI::HasInstance() && MapUI::Instance()->selectedScreen != MapScreen::GIFT)
            CheckActive(MapScreen::GIFT);
        known = now;
    }
}

void IconAttentionGrabberHandler::CheckActive(MapScreen tab) {
    const bool isUnseen = tab == MapScreen::GIFT || App().obscuredStore->GetBool(FlagOf(tab));
    if (isUnseen && CountNews(tab) > 0)
        tabs->HighLightButton(int(tab), true);
}

} // namespace orbrush
