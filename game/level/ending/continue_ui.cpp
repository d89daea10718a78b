#include "game/level/ending/continue_ui.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "engine/object/component_type.h"
#include "engine/store/obscured_store.h"
#include "engine/ui/button.h"
#include "game/board/level_play.h"
#include "game/core/audio_source.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/economy/app_config.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/item_manager.h"
#include "game/economy/paid_continues.h"
#include "game/economy/reason_label.h"
#include "game/economy/subscription_manager.h"
#include "game/economy/unlock_manager.h"
#include "game/economy/unused_purchases.h"
#include "game/level/ending/continue_offer.h"
#include "game/level/ending/gold_pin_rush_banner_info.h"
#include "game/level/ending/level_defeat.h"
#include "game/level/ending/perks_info_on_game_lose.h"
#include "game/level/extra_shots.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_play_monitor.h"
#include "game/progress/global_data.h"
#include "game/progress/played_level.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/config/fire_config.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/countdown_timer.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ContinueUI> CONTINUE_UI("ContinueUI");

void ContinueUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ContinueUI, myTweener, TimerUI, CloseContinue, timer, title, description, costText,
                     CostText_Red, rewardedAd, videoBubbleText, offer, pinWarning, ContinueCloseBtn,
                     perksInfo, audioSource);
    m.Operation("ContinuePressed", &ContinueUI::ContinuePressed);
    m.Operation("FreeContinuePressed", &ContinueUI::FreeContinuePressed);
    m.Operation("RewardedVideoPressed", &ContinueUI::RewardedVideoPressed);
    m.Operation("OnPurchase", &ContinueUI::OnPurchase);
    m.Operation("SubscriptionBuyPopUp", &ContinueUI::SubscriptionBuyPopUp);
    m.Operation("ClosePressed", &ContinueUI::ClosePressed);
}

void ContinueUI::OnEnabled() {
    ItemManager::GemsChanged.Add(this, &ContinueUI::ShowCost);
    BillingManager::ProductAwarded.Add(this, &ContinueUI::OnPurchaseAwarded);
    AdvManager::VideosChanged.Add(this, &ContinueUI::CheckVisibility);
    SubscriptionManager::OnSubscriptionPurchased.Add(this, &ContinueUI::ShowOffer);
}

// --- The price: each continue is dearer than the one before, and high levels begin higher up

void ContinueUI::LevelStarted() {
    continueCounter = 0;
    for (const int level : {200, 400, 600, 800})
        continueCounter += GlobalData::Level() > level;
}

int ContinueUI::PriceOf(int step) {
    const float price = ZibFireConfig::CONTINUE_PRICE_MULTI * AppConfig::ConfigAdjustFactor() *
                        float(AppConfig::ContinueCost[size_t(step)]);
    return int(std::min(price, float(AppConfig::MAX_CONTINUE_COST)));
}

void ContinueUI::ShowCost() {
    const bool canPay = ItemManager::Gems() >= continuePrice;
    costText->GetObject().SetActive(canPay);
    CostText_Red->GetObject().SetActive(!canPay);
    perksInfo->ShowCost(continuePrice, canPay);
}

// --- Showing

void ContinueUI::ShowUI(bool enabled) {
    if (enabled)
        return Open();
    timer->Stop();
    audioSource->Stop();
    perksInfo->Hide();
    if (GetObject().IsActive())
        myTweener->Close();
}

void ContinueUI::Open() {
    const LevelPlay& play = Level().Play();
    const int bubbles = int(play.board.getBubbleList().size()), rows = play.board.GetNumberOfRemainingRows();
    isClose = bubbles < CLOSE_BUBBLES || rows < CLOSE_ROWS;
    currentUI = isClose ? UI::CloseContinue : UI::TimerUI;
    isLeaving = isBuying = false;
    IsVIP = VIPOfferPeriod() == App().obscuredStore->GetInt(VIPAccessViewCountString) + 1;
    App().obscuredStore->SetInt(PP_KEY_TOTAL_CONTINUE_COUNT,
                                App().obscuredStore->GetInt(PP_KEY_TOTAL_CONTINUE_COUNT) + 1);
    SetStyle();
    ZibFirebaseAnalytics::SendContinueEvent("ContinueShow", "none", continuePrice, isClose, bubbles, rows);
    LevelPlayMonitor::Instance()->ContinueShown(continuePrice);
    LetClose(true);
    timer->StartTimer(CONTINUE_TIME, [this] { ClosePressed(); });
    audioSource->Play(BaseManager::Instance()->sfxUI.continuePopUp, 0.5f, true);
    myTweener->GetObject().SetActive(true);
    myTweener->Show([this] { CheckVisibility(); });
}

/// A video may come while the player thinks about it.
void ContinueUI::CheckVisibility() {
    if (currentUI == UI::None || rewardedAd->GetObject().IsActive() || !CanShowRewardedVideo())
        return;
    rewardedAd->GetObject().SetActive(true);
    if (rewardedAd->IsActiveAndEnabled()) // else the second panel asks
        rewardedAd->Show();
    perksInfo->ShowVideo(videoBubbles);
    ZibFirebaseAnalytics::SetContinueBallsViewHit("ContinueUI");
}

void ContinueUI::SetStyle() {
    continuePrice = PriceOf(continueCounter);
    videoBubbles = AppConfig::CONTINUE_REWARDED_VIDEO_BALLS[size_t(
        App().random.Range(0, int(AppConfig::CONTINUE_REWARDED_VIDEO_BALLS.size())))];
    TimerUI->SetActive(!isClose);
    CloseContinue->SetActive(isClose);
    title->Set(TextStrings::Get(isClose ? rowIds::ID_NEAR_MISS_CONTINUE : rowIds::ID_OUT_OF_BUBBLES));
    description->Set(TextStrings::GetFmt(rowIds::ID_CONTINUE_DESCRIPTION,
                                         "<size=60><color=#FACF00FF>" +
                                             std::to_string(AppConfig::CONTINUE_BALLS) + "</color></size>"));
    costText->Set(std::to_string(continuePrice));
    CostText_Red->Set(std::to_string(continuePrice));
    videoBubbleText->Set("+" + std::to_string(videoBubbles));
    rewardedAd->GetObject().SetActive(false);
    perksInfo->HideVideo();
    ShowPinWarning();
    ShowOffer();
    ShowCost();
}

void ContinueUI::ShowPinWarning() {
    const std::optional<int> streak = GoldPinRushBannerInfo::StreakAtStake();
    pinWarning->SetActive(PlayedLevel::Now().Kind().HasStakes() &&
                          (streak || Level().LevelClearedInFirstAttempt()));
    pinWarning->Find("Picture")->Get<Image>()->sprite =
        streak ? GoldPinRushBannerInfo::Shield(*streak) : App().pictures->Find("stakes/gold_pin");
    pinWarning->Find("Line")->Get<ZibText>()->Set(
        TextStrings::Get(streak ? rowIds::ID_CONTINUE_LOSS_WARNING : rowIds::ID_CONTINUE_ONLY_LOSS_WARNING));
}

void ContinueUI::ShowOffer() {
    const int freeContinues = PaidContinues::Count() + SubscriptionManager::Instance()->FreeContinueCount();
    const bool canBecomeVIP = IsVIP && SubscriptionManager::CanShowSubscriptionInShop();
    for (const Ref<ContinueOffer>& each : {offer, perksInfo->offer})
        each->Show(freeContinues, canBecomeVIP);
}

/// At each so many-th time that the player gives up a level; 0 and -1: never.
int ContinueUI::VIPOfferPeriod() {
    return ZibTesterTool::isTester() ? EnhancedDebugTool::Now().ContinueIAP
                                     : int(ZibFireConfig::OUT_OF_BOX_OFFER);
}

void ContinueUI::CountDeclined() {
    const int period = VIPOfferPeriod(), count = App().obscuredStore->GetInt(VIPAccessViewCountString) + 1;
    App().obscuredStore->SetInt(VIPAccessViewCountString, period == 0 ? count : count % period);
}

bool ContinueUI::CanShowRewardedVideo() const {
    return AdvManager::HasRewardedVideo() && videoContinueCounter < AppConfig::MAX_VIDEO_CONTINUE_NORMAL &&
           GlobalData::Level() >= UnlockManager::CONTINUE_REWARDED_VIDEO() &&
           LocalAnalytics::GetDollarsInAppPurchase() <= AppConfig::CONTINUE_REW_VIDEO_MAX_PURCHASE_AMOUNT &&
           Level().defeat->ContinueCount() == 0;
}

void ContinueUI::LetClose(bool on) {
    ContinueCloseBtn->interactable = on;
    perksInfo->LetClose(on);
}

// --- Going on

void ContinueUI::Continue(ContinueWay way, int price) {
    if (way != ContinueWay::Video) { // which brings its own shots
        ExtraShots::Add(AppConfig::CONTINUE_BALLS);
        continueCounter = std::min(continueCounter + 1, int(AppConfig::ContinueCost.size()) - 1);
    }
    currentUI = UI::None;
    Level().defeat->GameContinued(way, price, isClose);
}

/// Not twice, and not once the player has declined.
bool ContinueUI::CanGoOn() const {
    return Level().gameEnded && !isLeaving;
}

void ContinueUI::ContinuePressed() {
    if (!CanGoOn())
        return;
    const bool isPaid = ItemManager::Instance()->Buy(continuePrice, ReasonLabel::ContinueBuy, true, [this] {
        UnusedPurchases::AddPriceOfShots(continuePrice);
    });
    if (!isPaid) {
        timer->Stop(); // while the player gets some
        return PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "Continue");
    }
    LevelPlayMonitor::Instance()->ContinuePurchased(continuePrice);
    Continue(ContinueWay::Gems, continuePrice);
}

void ContinueUI::FreeContinuePressed() {
    if (!CanGoOn())
        return;
    if (PaidContinues::Count() > 0)
        return UsePaidContinue();
    const Ref<SubscriptionManager> subscription = SubscriptionManager::Instance();
    if (subscription->FreeContinueCount() == 0)
        return;
    App().obscuredStore->Together([&] {
        subscription->UseFreeContinue();
        UnusedPurchases::AddContinue(FreeContinue::OfVIP);
    });
    Continue(ContinueWay::Free, 0);
}

void ContinueUI::OnPurchase() {
    if (!CanGoOn())
        return;
    timer->Stop(); // also while the player reads why nothing can be bought
    if (BuyDialog::Instance()->ShowEnableBilling(false))
        return;
    isBuying = true;
    BillingManager::Instance()->Purchase(BillingManager::Ids::LEVEL_CONTINUE, "LevelContinue_LevelContinue");
}

/// Whoever becomes one has time to use it.
void ContinueUI::SubscriptionBuyPopUp() {
    if (!CanGoOn())
        return;
    timer->Stop();
    SubscriptionManager::ShowSubscriptionBuyPopUp("Continue");
}

/// One that comes in later, for another level, waits until the player wants it.
void ContinueUI::OnPurchaseAwarded(const std::string& productId) {
    if (productId != BillingManager::Ids::LEVEL_CONTINUE || currentUI == UI::None || !Level().gameEnded)
        return;
    isBuying ? UsePaidContinue() : SetStyle();
}

void ContinueUI::UsePaidContinue() {
    App().obscuredStore->Together([] {
        PaidContinues::Use();
        UnusedPurchases::AddContinue(FreeContinue::Paid);
    });
    Continue(ContinueWay::Purchase, continuePrice);
}

/// After a video that wasn't watched the player can still decline.
void ContinueUI::RewardedVideoPressed() {
    if (!CanGoOn())
        return;
    timer->Stop();
    audioSource->Stop();
    rewardedAd->GetObject().SetActive(false);
    perksInfo->HideVideo();
    LetClose(false);
    ZibFirebaseAnalytics::SetContinueBallsClickHit("ContinueShow");
    const auto added = [this] {
        ZibFirebaseAnalytics::SetContinueBallsCompletedHit("ContinueShow");
        ++videoContinueCounter;
        LevelPlayMonitor::Instance()->ContinuedByVideo(videoBubbles);
        if (Level().gameEnded) // else the player has paid in the same moment
            Continue(ContinueWay::Video, continuePrice);
    };
    const auto missed = [self = Ref<ContinueUI>(this)] {
        if (self)
            self->LetClose(true);
    };
    const auto isStillHere = [self = Ref<ContinueUI>(this)] {
        return self && self->currentUI != UI::None && self->CanGoOn();
    };
    ExtraShots::Watch({"InGame_Level_End", "Continue"}, videoBubbles, added, missed, isStillHere);
}

// --- Or not

void ContinueUI::Leave(PlaneTweener& panel, std::function<void()> onClosed) {
    if (isLeaving)
        return;
    isLeaving = true;
    panel.Close([this, onClosed = std::move(onClosed)] {
        isLeaving = false;
        onClosed();
    });
}

void ContinueUI::ClosePressed() {
    if (isLeaving)
        return;
    timer->Stop();
    if (currentUI == UI::TimerUI || currentUI == UI::CloseContinue) {
        currentUI = UI::PerksLoseUI;
        Leave(*myTweener, [this] { perksInfo->Show(*this); });
    } else if (currentUI == UI::PerksLoseUI) {
        currentUI = UI::None;
        audioSource->Stop();
        CountDeclined();
        LevelPlayMonitor::Instance()->ContinueDeclined(continuePrice);
        Level().defeat->GameOverAfterContinue();
    }
}

} // namespace orbrush
