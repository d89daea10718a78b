#include "game/events/race/race_rivals.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "game/economy/unlock_manager.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/race/race_pop_ups.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_figure.h"
#include "game/map/show_ad_popup.h"
#include "game/players/avatar_setter.h"
#include "game/ui/text/zib_text.h"

#include <map>

namespace orbrush {
namespace {

using MultiplayerRace::BasePlayer;
using MultiplayerRace::PlayerType;

const ComponentName<MR_MapIcon> ICON("MR_MapIcon");
const ComponentName<MR_MapIconCanvas> CANVAS("MR_MapIconCanvas");
const ComponentName<RaceFlag> FLAG("RaceFlag");

constexpr Vec2 ON_THE_BUTTON{0, 0.2f}, BESIDE_THE_PLAYER{0.72f, 0.05f};

} // namespace

// --- One rival

void MR_MapIcon::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_MapIcon, figure, body, iconFrame, iconBase, face, counterBg, countTxt);
    m.Operation("OnFaceClick", &MR_MapIcon::OnFaceClick);
}

void MR_MapIcon::SetFrame(int avatar, int place) {
    const std::string metal = place == 1 ? "gold" : place == 2 ? "silver" : place == 3 ? "bronze" : "none";
    iconFrame->sprite = App().pictures->Find("events/race/frame_" + metal);
    iconBase->sprite = App().pictures->Find("events/race/feet_" + metal);
    face->SetIconFromId(avatar);
    UpdateCounter(0);
}

void MR_MapIcon::UpdateCounter(int count) {
    counterBg->SetActive(count > 0);
    countTxt->Set("+" + std::to_string(count));
}

void MR_MapIcon::OnFaceClick() {
    MR_PlayPopUp::Open();
}

// --- All of them

void MR_MapIconCanvas::ShowFriendsIcon() {
    if (!LevelSelectController::HasInstance())
        return;
    Object& standing = *LevelSelectController::Instance()->standing;
    if (!standing.Get<MR_MapIconCanvas>())
        standing.Add<MR_MapIconCanvas>();
}

void MR_MapIconCanvas::OnStarted() {
    MultiplayerRaceManager::OnRaceDataRefresh.Add(this, &MR_MapIconCanvas::MakeIcons);
    MakeIcons();
}

void MR_MapIconCanvas::MakeIcons() {
    for (const Ref<MR_MapIcon>& icon : rivalIcons)
        icon->GetObject().Destroy();
    rivalIcons.clear();
    if (!Race().IsRaceStarted())
        return;
    int place = 0;
    for (const BasePlayer& player : Race().GetLeaderboard()) {
        ++place;
        if (player.playerType == PlayerType::Myself)
            continue;
        const Ref<MR_MapIcon> icon =
            MapFigure::Make("race/Rival", player.lastLevel)->GetObject().Get<MR_MapIcon>();
        icon->SetFrame(player.avtaarId, place);
        rivalIcons.push_back(icon);
    }
    CleanUpPlayerIcons();
    StartRoutine(MoveRaceRivalsToDestination());
}

/// One after the other, when the player has been greeted.
Routine MR_MapIconCanvas::MoveRaceRivalsToDestination() {
    constexpr float BETWEEN_RIVALS = 0.75f;
    co_await Until(
        [] { return ShowAdPopup::HasInstance() && ShowAdPopup::Instance()->CanMoveLevelIndicator(); });
    size_t next = 0;
    for (const BasePlayer& player : Race().GetLeaderboard()) {
        if (player.playerType == PlayerType::Myself || next == rivalIcons.size())
            continue;
        const Ref<MR_MapIcon> icon = rivalIcons[next++];
        if (icon->figure->Level() >= player.currentLevel)
            continue;
        icon->body->SetActive(true);
        icon->UpdateCounter(0);
        icon->figure->HopTo(player.currentLevel, [this] { CleanUpPlayerIcons(); });
        co_await Seconds(BETWEEN_RIVALS);
    }
    Race().RivalsSeen();
}

/// Of several on one level the first in the race is seen, and tells how many stand behind.
void MR_MapIconCanvas::CleanUpPlayerIcons() {
    std::map<int, std::pair<Ref<MR_MapIcon>, int>> seen; // by level, with how many more there are
    for (const Ref<MR_MapIcon>& icon : rivalIcons) {
        const int level = icon->figure->Level();
        icon->figure->offset = level == UnlockManager::MaxLevelUnlocked() ? BESIDE_THE_PLAYER : ON_THE_BUTTON;
        const auto [first, isFirst] = seen.try_emplace(level, icon, 0);
        icon->body->SetActive(isFirst);
        if (!isFirst)
            first->second.first->UpdateCounter(++first->second.second);
        else
            icon->UpdateCounter(0);
    }
}

// --- The flag

void RaceFlag::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("OnFlagClick", &RaceFlag::OnFlagClick);
}

void RaceFlag::OnFlagClick() {
    MR_Leaderboard::Open();
}

} // namespace orbrush
