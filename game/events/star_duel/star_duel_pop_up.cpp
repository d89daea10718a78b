#include "game/events/star_duel/star_duel_pop_up.h"

#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/random.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/events/star_duel/duel_look.h"
#include "game/events/star_duel/star_duel_controller.h"
#include "game/events/star_duel/star_duel_reports.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_pop_ups.h"
#include "game/players/avatar_setter.h"
#include "game/players/player_card.h"
#include "game/players/profile_handler.h"
#include "game/services/reports/analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

using StarDuel::EventType;

const ComponentName<StarDuelProgressPopUp> POP_UP("StarDuelProgressPopUp");

constexpr float ROPE = 250;      // between the hands
constexpr float KNOTS_WAY = 140; // so that no hand hides it

} // namespace

void StarDuelProgressPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, StarDuelProgressPopUp, tweener, look, titleText, bannerText, description, timerText,
                     playerName, opponentName, prizeText, playerAvtaarSetter, opponentAvtaarSetter,
                     playerCrown, opponentCrown, player, opponent, m_BarSeperator, playerProgressBar, playBtn,
                     FreeBtn, PaidBtn, collectBtn, lostBtn, infoBtn, chestRef, testersInfoObj, botType,
                     starsInfo);
    m.Operation("OnPlayBtnClick", &StarDuelProgressPopUp::OnPlayBtnClick);
    m.Operation("FreeAndStartEvent", &StarDuelProgressPopUp::FreeAndStartEvent);
    m.Operation("PaidAndRestartEvent", &StarDuelProgressPopUp::PaidAndRestartEvent);
    m.Operation("CollectRewards", &StarDuelProgressPopUp::CollectRewards);
    m.Operation("ShowInfoPanel", &StarDuelProgressPopUp::ShowInfoPanel);
    m.Operation("Close", &StarDuelProgressPopUp::Close);
}

ShowAdPopup::Wait StarDuelProgressPopUp::Open(View view) {
    const Ref<Object> popUp =
        MapPopUps::Show(ZibAssetBundleManager::Instance()->GetEventPopUp("StarDuelProgressPopUp"));
    popUp->Get<StarDuelProgressPopUp>()->Show(view);
    return ShowAdPopup::UntilClosed(popUp);
}

// --- What is seen

void StarDuelProgressPopUp::Show(View newView) {
    view = newView;
    kind =
        Duel().Event_Type() != EventType::None ? Duel().Event_Type() : StarDuelController::GetCurrentEvent();
    isAnswered = isExplaining = false;
    if (view == View::Progress) // from either hand the knot is pulled to where it belongs
        MoveKnot(ZibRandom::getRandomBool() ? 1 : 0);
    SetData();
    const bool isWon = Duel().IsWon();
    playBtn->SetActive(view == View::Progress);
    FreeBtn->SetActive(view == View::Start);
    PaidBtn->SetActive(view == View::PaidStart);
    collectBtn->SetActive(view == View::End && isWon);
    lostBtn->SetActive(view == View::End && !isWon);
    infoBtn->SetActive(view == View::Progress);
    description->Set(Description());
    for (const Ref<Object>& side : {player, opponent})
        side->SetAngle(0);
    if (view == View::End)
        End(isWon ? opponent : player);
    if (view == View::Start)
        ZibFirebaseAnalytics::SendEventStartHit(kind == EventType::GoldPinDuel ? "GoldPinDuelEvent"
                                                                               : "StarDuelEvent");
    ZibUpdate();
}

void StarDuelProgressPopUp::SetData() {
    const bool isNew = view == View::Start || view == View::PaidStart;
    const PlayerCard me = ProfileHandler::Instance()->GetCard();
    playerName->Set(me.name);
    playerAvtaarSetter->SetIconFromId(me.face);
    opponentName->Set(isNew ? "?" : Duel().Opponent().Name);
    opponentAvtaarSetter->GetObject().SetActive(!isNew);
    opponentAvtaarSetter->SetIconFromId(Duel().Opponent().AvtaarId);
    titleText->Set(TextStrings::Get(Of(rowIds::ID_STAR_DUEL, rowIds::ID_GOLD_PIN_DUEL)));
    bannerText->Set(
        TextStrings::Get(Of(rowIds::ID_STAR_DUEL_START_HEADING, rowIds::ID_GOLD_DUEL_START_HEADING)));
    prizeText->Set(std::to_string(view == View::Start ? StarDuelController::FREE_PRIZE : Duel().Prize()));
    look->Show(kind);
    SetProgressBar();
}

/// In the end the winner has the crown, also when the player has more but won no new level.
void StarDuelProgressPopUp::SetProgressBar() {
    const int mine = Duel().PlayerStars(), theirs = Duel().OpponentStars();
    const bool isOpen = view != View::Start && view != View::PaidStart && mine != theirs;
    const bool isMine = view == View::End ? Duel().IsWon() : mine > theirs;
    playerCrown->SetActive(isOpen && isMine);
    opponentCrown->SetActive(isOpen && !isMine);
    const float share = isOpen ? float(mine) / float(mine + theirs) : 0.5f;
    Tween(this)
        .Value(shownShare, share, std::abs(share - shownShare), [this](float now) { MoveKnot(now); })
        .SetDelay(0.5f)
        .SetRealTime();
}

void StarDuelProgressPopUp::MoveKnot(float share) {
    shownShare = share;
    const float fromMiddle = KNOTS_WAY * (share - 0.5f);
    m_BarSeperator->SetAnchoredPosition({fromMiddle, m_BarSeperator->AnchoredPosition().y});
    playerProgressBar->SetSize({ROPE / 2 + fromMiddle, playerProgressBar->LocalRect().Size().y});
}

rowIds StarDuelProgressPopUp::Of(rowIds starDuel, rowIds goldPinDuel) const {
    return kind == EventType::GoldPinDuel ? goldPinDuel : starDuel;
}

std::string StarDuelProgressPopUp::Explanation() const {
    return TextStrings::Get(Of(rowIds::ID_STAR_DUEL_START_INFO, rowIds::ID_GOLD_PIN_DUEL_START_INFO));
}

std::string StarDuelProgressPopUp::Description() const {
    const std::string& name = Duel().Opponent().Name;
    switch (view) {
    case View::Progress:
        return Duel().IsBotAhead()
                   ? TextStrings::GetFmt(
                         Of(rowIds::ID_STAR_DEUL_BEHIND_MSG, rowIds::ID_GOLD_PIN_DEUL_BEHIND_MSG), name)
                   : TextStrings::GetFmt(
                         Of(rowIds::ID_STAR_DEUL_AHEAD_MSG, rowIds::ID_GOLD_PIN_DEUL_AHEAD_MSG), name);
    case View::End:
        return Duel().IsWon() ? TextStrings::Get(rowIds::ID_STAR_DUEL_WON_MSG)
                              : TextStrings::GetFmt(rowIds::ID_STAR_DUEL_LOSE_MSG, name);
    default:
        return Explanation();
    }
}

/// The loser sits down in the grass.
void StarDuelProgressPopUp::End(const Ref<Object>& loser) {
    constexpr float LEANS_BACK = 32, SECONDS = 0.6f;
    Tween(loser)
        .Rotate(loser == player ? LEANS_BACK : -LEANS_BACK, SECONDS)
        .SetEase(Ease::OutBounce)
        .SetDelay(0.9f);
}

void StarDuelProgressPopUp::ShowTestersInfo() {
    const bool isTester = ZibTesterTool::isTester() && view == View::Progress;
    testersInfoObj->SetActive(isTester);
    if (!isTester)
        return;
    botType->Set("Type :" + TypeOf<StarDuel::BotType>().Format(&Duel().Opponent().Type));
    starsInfo->Set("P :[" + std::to_string(Duel().PlayerStars()) + "] / O :[" +
                   std::to_string(Duel().OpponentStars()) + "]");
}

void StarDuelProgressPopUp::ZibUpdate() {
    ShowTestersInfo();
    const bool isRunning = Duel().IsEventLive() && view == View::Progress;
    timerText->GetObject().GetParent()->SetActive(isRunning);
    if (isRunning)
        ShowTimeLeft(timerText, Duel().GetRemainingTime());
    else if (view == View::Progress && GetObject().IsActive())
        tweener->Close(); // it is over: the next visit to the map tells how
}

// --- What the player answers

void StarDuelProgressPopUp::ReportAnswer(bool takesPart) const {
    const int level = UnlockManager::MaxLevelUnlocked();
    kind == EventType::GoldPinDuel ? SendGoldPinDuelBeginHit(takesPart, level)
                                   : SendStarDuelBeginHit(takesPart, level);
}

void StarDuelProgressPopUp::CloseAndPlay() {
    Leave();
    LevelSelectController::ShowPlayDialog(UnlockManager::MaxLevelUnlocked());
}

void StarDuelProgressPopUp::Leave() {
    isAnswered = true;
    tweener->Close();
}

void StarDuelProgressPopUp::OnPlayBtnClick() {
    CloseAndPlay();
}

void StarDuelProgressPopUp::FreeAndStartEvent() {
    if (isAnswered)
        return;
    Duel().StartEvent(false, kind);
    ReportAnswer(true);
    CloseAndPlay();
}

void StarDuelProgressPopUp::PaidAndRestartEvent() {
    if (isAnswered)
        return;
    if (Duel().PayAndStart()) {
        ReportAnswer(true);
        return CloseAndPlay();
    }
    Leave();
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "");
}

void StarDuelProgressPopUp::CollectRewards() {
    if (isAnswered)
        return;
    isAnswered = true;
    const std::optional<GiftReward> prize = Duel().FinishEvent(false);
    const auto close = [me = Ref<StarDuelProgressPopUp>(this)] {
        if (me)
            me->tweener->Close(OfferAnotherRound);
    };
    if (prize)
        GiftManager::Instance()->GivePending(*prize, chestRef->Position(), close);
    else
        close();
}

void StarDuelProgressPopUp::OfferAnotherRound() {
    if (Duel().CanShowPaidEventPopUp() && ShowAdPopup::HasInstance())
        Open(View::PaidStart);
}

/// In place of how it stands, and back.
void StarDuelProgressPopUp::ShowInfoPanel() {
    isExplaining = !isExplaining;
    description->Set(isExplaining ? Explanation() : Description());
}

void StarDuelProgressPopUp::Close() {
    if (isAnswered)
        return;
    switch (view) {
    case View::Start:
        ReportAnswer(false);
        Duel().CancelEvent();
        break;
    case View::PaidStart:
        Duel().FinishEvent(true);
        break;
    case View::End:
        return CollectRewards();
    case View::Progress:
        break;
    }
    Leave();
}

} // namespace orbrush
