/*
 * Leads the player through one daily gift, from building the tiles to the way back to the map.
 * Show starts Open, which collects after a pause when a gift is due; ZibUpdate does so when the
 * wait runs out on an open page. Both go through CollectReward to GetReward, which marks the gift
 * as taken, gives it and passes ResetGiftTimerForNextDay on as a callback. From there comes a
 * scratch card or the next day's tile, then perhaps the double-up offer. isRewarding and
 * isPopupClosing keep these steps from running twice for one gift; Open and
 * ShowAnimationForNextDay clear them.
 */
#include "game/daily/daily_login_rewards_pop_up.h"

#include "engine/motion/animator/animator.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/scroll_view.h"
#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/daily/daily_login_manager.h"
#include "game/daily/daily_reward_info.h"
#include "game/daily/scratch/scratch_card_handler.h"
#include "game/daily/video_panels.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/unlock_manager.h"
#include "game/map/map_ui.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/report_names.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/frost_overlay.h"

namespace orbrush {
namespace {

const ComponentName<DailyLoginRewardsPopUp> POP_UP("DailyLoginRewardsPopUp");

// Seconds
constexpr float TO_BUILD = 0.1f, TO_LIGHT_UP = 0.2f, TO_BE_READY = 0.3f, TO_COLLECT = 1, TO_GIVE = 0.3f;
constexpr float AFTER_CARD = 1, AFTER_NEXT_DAY = 1.3f, AFTER_WEEK = 2;

} // namespace

void DailyLoginRewardsPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DailyLoginRewardsPopUp, dailyRewards, giftButton, parentRewardSection, word);
    m.Operation("CollectReward", &DailyLoginRewardsPopUp::CollectReward);
}

bool DailyLoginRewardsPopUp::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= DailyLoginManager::DAILY_LOGIN_UNLOCK_LEVEL;
}

bool DailyLoginRewardsPopUp::IsOnPage() {
    return MapUI::HasInstance() && MapUI::Instance()->selectedScreen == MapScreen::GIFT;
}

bool DailyLoginRewardsPopUp::IsInSight() {
    return IsOnPage() && !FrostOverlay::HasPopUp();
}

/// Who swipes past the page sees it as it stands.
void DailyLoginRewardsPopUp::OnStarted() {
    if (!IsUnlocked())
        return HideGO();
    ShowGO();
    UpdateUI(LoginDays::SetCounter());
}

void DailyLoginRewardsPopUp::ShowButton(bool on) {
    giftButton->GetObject().SetActive(on);
    word->SetActive(!on);
}

void DailyLoginRewardsPopUp::ShowGO() {
    GetObject().SetActive(true);
    parentRewardSection->SetActive(true);
    ShowButton(isRewardReady);
}

void DailyLoginRewardsPopUp::HideGO() {
    ShowButton(false);
    parentRewardSection->SetActive(false);
    GetObject().SetActive(false);
}

void DailyLoginRewardsPopUp::Show() {
    if (!IsUnlocked())
        return HideGO();
    // Set before ShowGO, which picks the button by it, and before Open, since ZibUpdate collects
    // by itself only while this is false.
    isRewardReady = LoginDays::IsRewardReady();
    ShowGO();
    StartRoutine(Open());
}

Routine DailyLoginRewardsPopUp::Open() {
    co_await Seconds(TO_BUILD);
    // Asked again, as the wait may have run out during TO_BUILD.
    isRewardReady = LoginDays::IsRewardReady();
    ShowButton(isRewardReady);
    readyToCollectGift = isPopupClosing = isRewarding = false;
    UpdateUI(LoginDays::SetCounter());
    if (!isRewardReady)
        Tile(currentDayOfWeek).ShowTimerObject();
    // Comes after UpdateUI, whose Reset rebinds the animator. Counted from the start of Open, the
    // tile lights up at 0.1 + 0.2 = 0.3 s, can be collected at 0.6 s and, if due, is collected at
    // 1.1 s. TO_COLLECT has to stay above TO_LIGHT_UP + TO_BE_READY, or CollectReward would find
    // readyToCollectGift false and return.
    Delay(TO_LIGHT_UP, [this] { Tile(currentDayOfWeek).animationObject->SetTrigger("GiftReady"); });
    Delay(TO_LIGHT_UP + TO_BE_READY, [this] { readyToCollectGift = true; });
    if (!isRewardReady)
        co_return;
    DailyRewardDoubleUp::CanOffer(); // has a video loaded
    co_await Seconds(TO_COLLECT);
    CollectReward();
}

// With day 3 current, tiles 1 and 2 show as collected, 3 as ready and the rest as locked. A week
// may have fewer days than there are tiles; those beyond it get no gifts set.
void DailyLoginRewardsPopUp::UpdateUI(int setCounter) {
    currentDayOfWeek = LoginDays::CurrentDay();
    DailyLoginGifts = LoginDays::GetDailyLoginGifts(setCounter);
    for (int day = 1; day <= int(dailyRewards.size()); ++day) {
        DailyRewardInfo& tile = Tile(day);
        tile.Reset();
        if (day <= int(DailyLoginGifts.size()))
            tile.SetRewards(day, DailyLoginGifts[size_t(day - 1)]);
        if (day < currentDayOfWeek)
            tile.ShowRewardCollectedUI();
        else if (day == currentDayOfWeek)
            tile.ShowRewardReadyUI();
        else
            tile.ShowRewardLockedUI();
    }
}

/// A page that stands open collects by itself when the time has come. Elsewhere on the map the gift waits for
/// the player.
void DailyLoginRewardsPopUp::ZibUpdate() {
    const TimeSpan left = LoginDays::TimeLeft();
    // Zero still counts as waiting, just as in IsRewardReady, so the tile and GetReward agree on
    // the moment.
    if (left.TotalSeconds() >= 0)
        return Tile(currentDayOfWeek).SetTimer(ZibExtensions::ToZibString(left));
    // The exchange comes last, so the flag stays false while a pop-up covers the page, and the
    // gift is collected when the view is clear. Once true, it keeps later frames from collecting
    // again.
    if (IsInSight() && readyToCollectGift && !std::exchange(isRewardReady, true))
        CollectReward();
}

// Two calls within TO_GIVE both schedule GetReward, where isRewarding lets only the first one
// through.
void DailyLoginRewardsPopUp::CollectReward() {
    if (!readyToCollectGift)
        return;
    ShowButton(false);
    Tile(currentDayOfWeek).CollectReward();
    Delay(TO_GIVE, [this] { GetReward(); });
}

/// What is due is saved in one step with the word that it was taken, the prize of the scratch card, too.
void DailyLoginRewardsPopUp::GetReward() {
    // TO_GIVE has passed since the collecting, so all is asked anew. For a player who has left the
    // page meanwhile the gift stays due, since nothing is marked yet.
    if (isPopupClosing || isRewarding || !IsOnPage() || !LoginDays::IsRewardReady())
        return;
    isRewarding = true;
    if (currentDayOfWeek > int(DailyLoginGifts.size()) ||
        DailyLoginGifts[size_t(currentDayOfWeek - 1)].empty())
        return ZibLog::Error(
            "DailyLoginGifts is null, invalid, or Gifts for the current day is null. CurrentDayOfWeek: " +
            std::to_string(currentDayOfWeek));
    // Kept apart from currentDayOfWeek and DailyLoginGifts, which UpdateUI moves on while the card
    // and the offer still need what was taken.
    takenDay = currentDayOfWeek;
    takenGifts = DailyLoginGifts[size_t(takenDay - 1)];
    const Vec3 place = Tile(takenDay).GetObject().Position();
    const auto done = [self = Ref<DailyLoginRewardsPopUp>(this)] {
        if (self)
            self->ResetGiftTimerForNextDay();
    };
    App().obscuredStore->Together([&] {
        isLastGift = LoginDays::MarkRewardTaken();
        // Days 5, 10 and so on bring a card. Its prize is drawn here, before the card is seen, so
        // it is already pending when ShowScratchCard opens that same card.
        if (takenDay % TILES_TO_CARD == 0)
            PendingGifts::Add({Card().Initialize()});
        if (takenGifts.size() == 1)
            GiftManager::Instance()->GiveGift(takenGifts.front(), place, done);
        else
            GiftManager::Instance()->GiveGifts(takenGifts, done);
    });
    ZibFirebaseAnalytics::SendEventHit("GetReward", Constants::Analytics::DailyReward::CATEGORY,
                                       "Day " + std::to_string(LoginDays::CurrentDay()));
}

void DailyLoginRewardsPopUp::ResetGiftTimerForNextDay() {
    // A second call for the same gift ends here.
    if (std::exchange(isPopupClosing, true))
        return;
    Tile(takenDay).ShowRewardCollectedUI();
    if (takenDay % TILES_TO_CARD == 0)
        ShowScratchCard();
    else
        StartRoutine(ShowAnimationForNextDay());
}

void DailyLoginRewardsPopUp::ShowScratchCard() {
    // The prize is given even when this page is gone; only the way on depends on self.
    Card().Show([self = Ref<DailyLoginRewardsPopUp>(this)](const GiftReward& prize) {
        GiftManager::Instance()->GivePending(prize);
        if (self)
            self->Delay(AFTER_CARD, [self] { self->StartRoutine(self->ShowAnimationForNextDay()); });
    });
}

ScratchCardHandler& DailyLoginRewardsPopUp::Card() {
    if (!scratchCardHandler) // a card serves once
        scratchCardHandler =
            App().templates.Make("daily/ScratchCardScreen")->GetBelow<ScratchCardHandler>(true);
    return *scratchCardHandler;
}

Routine DailyLoginRewardsPopUp::ShowAnimationForNextDay() {
    // The full week stays in view for a while before UpdateUI replaces it; MarkRewardTaken has
    // already moved the set counter on.
    if (isLastGift)
        co_await Seconds(AFTER_WEEK);
    UpdateUI(LoginDays::SetCounter());                    // of the next week, maybe
    // With isRewardReady false, ZibUpdate can collect once more when the next wait ends;
    // readyToCollectGift stays true from Open.
    isRewardReady = isRewarding = isPopupClosing = false; // the page may stay open until tomorrow
    DailyRewardInfo& next = Tile(currentDayOfWeek);
    next.ShowNewDayUnlockedUI();
    next.ShowTimerObject();
    // Fills the timer at once, so that it does not show an old text until the next update.
    ZibUpdate();
    next.animationObject->SetTrigger("Play");
    co_await Seconds(AFTER_NEXT_DAY);
    CheckDoubleUp();
}

/// Over what he has opened meanwhile the player gets no offer.
void DailyLoginRewardsPopUp::CheckDoubleUp() {
    if (!IsInSight() || !DailyRewardDoubleUp::CanOffer())
        return ReturnToMap();
    if (!doubleUp)
        doubleUp = App().templates.Make("daily/DoubleUpScreen")->GetBelow<DailyRewardDoubleUp>(true);
    doubleUp->Show(takenGifts, [self = Ref<DailyLoginRewardsPopUp>(this)] {
        if (self)
            self->ReturnToMap();
    });
}

/// Unless the player has gone elsewhere, or came to see what else there is.
void DailyLoginRewardsPopUp::ReturnToMap() const {
    if (!MapUI::HasInstance())
        return ZibLog::Error("CheckDoubleUp: MapUI.Instance is null.");
    if (isLedHere && IsOnPage())
        MapUI::Instance()->ShowPanel(MapScreen::MAP);
}

// Refreshes currentDayOfWeek at once and scrolls a frame later. Without a ScrollView above this
// object nothing moves.
Routine DailyLoginRewardsPopUp::RepositionWindowAsPerReward() {
    currentDayOfWeek = LoginDays::CurrentDay();
    co_await NextFrame();
    if (const Ref<ScrollView> m_MainWindow = GetObject().GetAbove<ScrollView>())
        m_MainWindow->Reveal(GetObject());
}

} // namespace orbrush
