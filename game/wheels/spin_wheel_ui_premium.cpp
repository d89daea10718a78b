#include "game/wheels/spin_wheel_ui_premium.h"

#include "engine/motion/animator/animator.h"
#include "engine/store/obscured_store.h"
#include "game/core/time/event_manager.h"
#include "game/economy/buy_dialog.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/services/adv_manager.h"
#include "game/services/billing_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/animation_event_listener.h"
#include "game/ui/widgets/lucky_wheel.h"
#include "game/wheels/spin_wheels.h"

namespace orbrush {
namespace {

const ComponentName<SpinWheelUIPremium> SPIN_WHEEL_UI_PREMIUM("SpinWheelUIPremium");

constexpr int PURCHASE_BONUS = 100;                 // coins
constexpr float BEFORE_SPIN = 0.5f, AFTER_GIFT = 1; // seconds

struct ShownWheel {
    Ref<SpinWheelUIPremium> wheel;
};

} // namespace

void SpinWheelUIPremium::Describe(Members& m) {
    MapWheel::Describe(m);
    ORBRUSH_REQUIRED(m, SpinWheelUIPremium, buttonAdSpin, buttonPurchaseButton, priceText, adsCounter,
                     timerObject, timerText, titleText, specialRewardPoint);
    m.Operation("BuySpinClicked", &SpinWheelUIPremium::BuySpinClicked);
    m.Operation("OnWatchAdClicked", &SpinWheelUIPremium::OnWatchAdClicked);
    m.Operation("CloseSpinWheel", &SpinWheelUIPremium::CloseSpinWheel);
}

void SpinWheelUIPremium::OnStarted() {
    App().Service<ShownWheel>().wheel = this;
    BillingManager::OnPurchasedFailed.Add(this, &SpinWheelUIPremium::OnPurchaseFailed);
    animator->GetObject().Get<AnimationEventListener>()->onAnimationEvent.Add(
        this, &SpinWheelUIPremium::OnAnimationEvent);
    titleText->Set(TextStrings::Get(rowIds::ID_JACKPOT_WHEEL));
    if (kind == WheelKind::Video)
        SpinWheels::Instance()->BeginVideos();
    UpdateUI();
    LookForOwedSpin();
}

void SpinWheelUIPremium::UpdateUI() {
    ShowTable(kind);
    ZibUpdate();
}

/// Only what can be had now can be pressed.
void SpinWheelUIPremium::ZibUpdate() {
    const bool isOffered = !IsSpinning() && !SpinWheels::IsAnyOwed(), isVideo = kind == WheelKind::Video;
    buttonPurchaseButton->GetObject().SetActive(isOffered && !isVideo);
    buttonAdSpin->GetObject().SetActive(isOffered && isVideo);
    priceText->Set(BillingManager::GetPrice(SpinWheels::PREMIUM_SPIN));
    adsCounter->Set(std::to_string(SpinWheels::AdsWatched()) + "/" +
                    std::to_string(SpinWheels::totalNumberOfAdsToWatch));
    const bool isWaiting =
        ShowTimeLeft(timerText, ZibEventManager::Instance()->GetTimeRemaining(SpinWheels::AD_COOLDOWN));
    timerObject->SetActive(isOffered && isVideo && isWaiting);
    if (isVideo && !isAsking)
        buttonAdSpin->SetInteractable(!isWaiting && AdvManager::HasRewardedVideo());
}

/// While the player waits for a store or a video, there is no other way out than its answer.
void SpinWheelUIPremium::HoldToOffer(bool on) {
    isAsking = on;
    close->SetInteractable(!on);
    close->GetObject().SetActive(!on);
    buttonPurchaseButton->SetInteractable(!on);
    buttonAdSpin->SetInteractable(!on);
}

// --- For money

void SpinWheelUIPremium::BuySpinClicked() {
    if (BuyDialog::Instance()->ShowEnableBilling(false) || !BillingManager::IsBillingConnected() ||
        IsSpinning())
        return;
    HoldToOffer(true);
    BillingManager::Instance()->Purchase(SpinWheels::PREMIUM_SPIN, "SpinWheel_IAP");
}

void SpinWheelUIPremium::OnPurchaseFailed() {
    if (isAsking)
        HoldToOffer(false);
}

void SpinWheelUIPremium::GivePurchaseBonus() {
    const Ref<SpinWheelUIPremium> wheel = App().Service<ShownWheel>().wheel;
    const bool isSeen = wheel && wheel->GetObject().IsActiveInTree();
    const GiftReward coins(GiftType::GEMS, PURCHASE_BONUS, ReasonLabel::Paid_SpinWheel);
    GiftManager::Instance()->GiveGiftsInBurst(
        {coins},
        isSeen ? std::vector{GiftManager::StartPosition(wheel->specialRewardPoint->Position())}
               : std::vector<GiftManager::StartPosition>(),
        [wheel] {
            if (wheel)
                wheel->LookForOwedSpin();
        });
}

// --- For videos

void SpinWheelUIPremium::OnWatchAdClicked() {
    const Ref<SpinWheelUIPremium> self(this);
    const auto back = [self] {
        if (!self)
            return;
        self->HoldToOffer(false);
        self->ZibUpdate();
        self->LookForOwedSpin();
    };
    const auto keep = [] { App().obscuredStore->Together([] { SpinWheels::Instance()->VideoWatched(); }); };
    HoldToOffer(true);
    AdvManager::ShowRewardedVideo({"MapRewardScreen", "SpinWheel"}, back, back, keep);
}

// --- The spin

void SpinWheelUIPremium::LookForOwedSpin() {
    if (IsSpinning())
        return;
    for (WheelKind owed : {WheelKind::Paid, WheelKind::Video})
        if (SpinWheels::Owed(owed) > 0)
            return SpinOwed(owed);
}

void SpinWheelUIPremium::SpinOwed(WheelKind owed) {
    HoldToOffer(false);
    SetSpinning(true);
    kind = owed;
    UpdateUI();
    spinButton->SetActive(false);
    Delay(BEFORE_SPIN, [this] {
        const int segment = SpinWheels::Instance()->DrawPremium(kind);
        Arm(segment, table.PrizeOf(segment));
        wheel->SpinWithOutTap();
        animator->SetTrigger("Spin");
    });
}

void SpinWheelUIPremium::Spend() {
    SpinWheels::Instance()->UsePremiumSpin(kind);
}

void SpinWheelUIPremium::OnWheelStopped(int) {
    animator->SetTrigger("WheelStopped");
}

void SpinWheelUIPremium::OnGiftRewarded() {
    Delay(AFTER_GIFT, [this] {
        if (!SpinWheels::IsAnyOwed())
            return CloseSpinWheel();
        SetSpinning(false);
        LookForOwedSpin();
    });
}

// --- Leaving

void SpinWheelUIPremium::CloseSpinWheel() {
    SetSpinning(true); // nothing can be pressed any more
    ZibUpdate();
    animator->SetTrigger("Exit");
}

void SpinWheelUIPremium::OnAnimationEvent(int) {
    Leave();
}

void SpinWheelUIPremium::OnDestroyed() {
    if (App().Service<ShownWheel>().wheel == this)
        App().Service<ShownWheel>().wheel = nullptr;
    MapWheel::OnDestroyed();
}

} // namespace orbrush
