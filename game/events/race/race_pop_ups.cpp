#include "game/events/race/race_pop_ups.h"

#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/events/race/multiplayer_race_manager.h"
#include "game/events/race/race_reports.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/players/avatar_setter.h"
#include "game/players/player_data.h"
#include "game/players/player_row.h"
#include "game/players/profile_handler.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

using MultiplayerRace::BasePlayer;
using MultiplayerRace::PlayerType;

const ComponentName<MR_LeaderboardRowUI> ROW("MR_LeaderboardRowUI");
const ComponentName<MR_BeginPopUp> BEGIN("MR_BeginPopUp");
const ComponentName<MR_EndPopUp> END("MR_EndPopUp");
const ComponentName<MR_Leaderboard> LEADERBOARD("MR_Leaderboard");
const ComponentName<MR_PlayPopUp> PLAY("MR_PlayPopUp");

ObjectTemplate PopUp(const char* name) {
    return ZibAssetBundleManager::Instance()->GetMultiplayerRacePopUp(name);
}

std::string NameOf(const BasePlayer& player) {
    if (!ZibTesterTool::isTester())
        return player.playerName;
    return player.playerName + "(" + TypeOf<PlayerType>().Format(&player.playerType) + ")";
}

} // namespace

// --- A row

void MR_LeaderboardRowUI::Describe(Members& m) {
    Component::Describe(m);
    m.Add("row", &MR_LeaderboardRowUI::row).Required();
    ORBRUSH_MEMBERS(m, MR_LeaderboardRowUI, prize, prizeCount, goldenPlayerName);
}

void MR_LeaderboardRowUI::Add(const BasePlayer& player, int place) const {
    const bool isMe = player.playerType == PlayerType::Myself;
    const PlayerCard card =
        isMe ? ProfileHandler::Instance()->GetCard()
             : PlayerCard{.name = NameOf(player), .face = player.avtaarId, .country = player.Country};
    const Ref<PlayerRow> shown = row->AddCopy(card);
    shown->ShowPlace(place);
    if (place == 0) // before the race
        shown->place->GetObject().GetParent()->SetActive(false);
    if (isMe)
        shown->MarkAsOwn();
    if (isMe && goldenPlayerName && PlayerData::HasSeasonPass()()) {
        Text& name = *shown->name->GetObject().Get<Text>();
        name.fontMaterial = goldenPlayerName;
        name.color = WHITE;
    }
    const bool isKnown = isMe || MultiplayerRaceManager::IsTimeKnown();
    shown->score->Set(place == 0 ? "0" : isKnown ? std::to_string(player.currentLevel) : "...");
    const Ref<MR_LeaderboardRowUI> copy = shown->GetObject().Get<MR_LeaderboardRowUI>();
    if (!copy->prize)
        return;
    const int coins = MultiplayerRaceManager::PrizeOf(place);
    copy->prize->SetActive(coins > 0);
    copy->prize->GetParent()->SetActive(place > 0);
    copy->prizeCount->Set(std::to_string(coins));
}

void MR_LeaderboardRowUI::ShowStandings() const {
    Object& list = *GetObject().GetParent();
    for (int i = list.ChildCount() - 1; i >= 0; --i)
        if (&list.Child(i) != &GetObject())
            list.Child(i).Destroy();
    int place = 0;
    for (const BasePlayer& player : Race().GetLeaderboard())
        Add(player, ++place);
}

// --- Before the race

void MR_BeginPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_BeginPopUp, raceEndLevel, playerRows, tweener);
    m.Operation("StartRace", &MR_BeginPopUp::StartRace);
    m.Operation("CancelRace", &MR_BeginPopUp::CancelRace);
}

ShowAdPopup::Wait MR_BeginPopUp::Open() {
    return ShowAdPopup::UntilClosed(MapPopUps::Show(PopUp("RaceStartPopUp")));
}

void MR_BeginPopUp::OnStarted() {
    raceEndLevel->Set(TextStrings::GetFmt(rowIds::ID_RACE_TO_LEVEL, Race().GetRaceEndLevel()));
    for (const BasePlayer& player : Race().GetLeaderboard())
        if (player.playerType != PlayerType::Myself)
            playerRows->Add(player, 0);
    ZibFirebaseAnalytics::SendEventStartHit("Race");
}

void MR_BeginPopUp::StartRace() {
    Close(true);
}

void MR_BeginPopUp::CancelRace() {
    Close(false);
}

void MR_BeginPopUp::Close(bool takesPart) {
    if (std::exchange(isAnswered, true))
        return;
    const int startLevel = Race().GetRaceStartLevel();
    takesPart ? Race().SetBoolForNewRacePopUp() : Race().CancelNewRace();
    tweener->CloseDestroy();
    SendRaceBeginHit(takesPart, startLevel);
}

// --- After it

void MR_EndPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_EndPopUp, raceLosePanel, raceWinPanel, playerPositionTxt, prizeText, medal, face,
                     players, claim, tweener);
    m.Operation("OnCollectBtnClick", &MR_EndPopUp::OnCollectBtnClick);
}

ShowAdPopup::Wait MR_EndPopUp::Open() {
    return ShowAdPopup::UntilClosed(MapPopUps::Show(PopUp("RaceCompletePopUp")));
}

void MR_EndPopUp::OnStarted() {
    constexpr rowIds PLACES[] = {rowIds::ID_FIRST, rowIds::ID_SECOND, rowIds::ID_THIRD};
    const int place = Race().GetMyPositionInRace(), coins = MultiplayerRaceManager::PrizeOf(place);
    raceWinPanel->SetActive(coins > 0);
    raceLosePanel->SetActive(coins == 0);
    face->SetIconFromId(ProfileHandler::Instance()->GetCard().face);
    if (coins == 0)
        return players->ShowStandings();
    playerPositionTxt->Set(TextStrings::Get(PLACES[place - 1]) + "!");
    prizeText->Set(std::to_string(coins));
    medal->sprite = App().pictures->Find("faces/medal_" + std::to_string(place));
}

/// Closing the window is collecting, too.
void MR_EndPopUp::OnCollectBtnClick() {
    claim->SetInteractable(false);
    const std::optional<GiftReward> won = Race().OnRaceEnd();
    const auto close = [me = Ref<MR_EndPopUp>(this)] {
        if (me)
            me->tweener->CloseDestroy();
    };
    if (won)
        GiftManager::Instance()->GivePending(*won, prizeText->GetObject().Position(), close);
    else
        close();
}

// --- While it runs

void MR_Leaderboard::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_Leaderboard, reachLvlTxt, playerRows, noInternetUI, tweener);
    m.Operation("OpenPlayPopup", &MR_Leaderboard::OpenPlayPopup);
}

void MR_Leaderboard::Open() {
    MapPopUps::Show(PopUp("RaceLeaderboard"));
}

void MR_Leaderboard::OnEnabled() {
    reachLvlTxt->Set(TextStrings::GetFmt(rowIds::ID_REACH_LEVEL, Race().GetRaceEndLevel()));
    noInternetUI->SetActive(!MultiplayerRaceManager::IsTimeKnown());
    playerRows->ShowStandings();
}

void MR_Leaderboard::OpenPlayPopup() {
    tweener->Close();
    LevelSelectController::OpenLatestLevel();
}

// --- At a glance

void MR_PlayPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, MR_PlayPopUp, endLvl, players, tweener);
    m.Operation("Hide", &MR_PlayPopUp::Hide);
    m.Operation("Play", &MR_PlayPopUp::Play);
}

void MR_PlayPopUp::Open() {
    MapPopUps::Show(PopUp("RacePlayPopUp"))->Get<MR_PlayPopUp>()->Show();
}

void MR_PlayPopUp::Show() {
    if (!Race().IsRaceStarted())
        return Hide();
    endLvl->Set(TextStrings::GetFmt(rowIds::ID_REACH_LEVEL, Race().GetRaceEndLevel()));
    players->ShowStandings();
}

void MR_PlayPopUp::Hide() {
    tweener->Close();
}

void MR_PlayPopUp::Play() {
    Hide();
    LevelSelectController::OpenLatestLevel();
}

} // namespace orbrush
