#include "game/events/race/race_button.h"

#include "engine/draw/image.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/economy/unlock_manager.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/race/race_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/players/player_row.h"
#include "game/services/reports/analytics.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<MultiplayerRaceBtn> BUTTON("MultiplayerRaceBtn");
const ComponentName<MR_EventOverlay> OVERLAY("MR_EventOverlay");

} // namespace

void MultiplayerRaceBtn::OnStarted() {
    MapEventButton::OnStarted();
    MultiplayerRaceManager::OnRaceStart.Add(this, &MultiplayerRaceBtn::ShowOrHide);
    MultiplayerRaceManager::OnRaceDataRefresh.Add(this, &MultiplayerRaceBtn::ShowOrHide);
    ShowOrHide();
}

void MultiplayerRaceBtn::ShowOrHide() {
    if (ShowWhile(Race().IsRaceStarted()))
        ShowRank();
}

void MultiplayerRaceBtn::ZibUpdate() {
    Race().IsRaceStarted() ? ShowRank() : Race().LeaveMap();
}

/// A better place than on the last visit is greeted as soon as the player looks, a worse one comes silently.
void MultiplayerRaceBtn::ShowRank() {
    int& seen = Race().RankSeen;
    const int now = Race().GetMyPositionInRace();
    const bool isBetter = now < seen;
    if (!isBetter || ShowAdPopup::Instance()->CanMoveLevelIndicator())
        seen = now;
    state->ShowLabel(std::to_string(seen) + "/" + std::to_string(MultiplayerRace::TotalPlayers));
    if (!isBetter || seen != now || MapRoom::Instance()->SeenFor(&GetObject()) != &GetObject())
        return;
    state->GetObject().FindBelow("Picture")->Get<ClipPlayer>()->Play("gain");
    BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxReward.boostAdded, 0.6f);
}

void MultiplayerRaceBtn::OnClick() {
    ZibFirebaseAnalytics::SendButtonHit("Race", "MapButton", "");
    MR_Leaderboard::Open();
}

void MR_EventOverlay::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_EventOverlay, progress, rankText, medal);
    m.Operation("OpenLeaderboard", &MR_EventOverlay::OpenLeaderboard);
}

void MR_EventOverlay::OnEnabled() {
    ZibUpdater::OnEnabled();
    ZibUpdate();
}

void MR_EventOverlay::ZibUpdate() {
    progress->Set(std::to_string(UnlockManager::MaxLevelUnlocked()) + "/" +
                  std::to_string(Race().GetRaceEndLevel()));
    PlayerRow::ShowPlace(Race().GetMyPositionInRace(), *rankText, *medal);
}

void MR_EventOverlay::OpenLeaderboard() {
    MapUI::Instance()->OnMap(MR_Leaderboard::Open);
}

} // namespace orbrush
