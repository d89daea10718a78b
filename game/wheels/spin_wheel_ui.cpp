#include "game/wheels/spin_wheel_ui.h"

#include "engine/motion/animator/animator.h"
#include "engine/store/preference_store.h"
#include "game/core/extensions.h"
#include "game/core/time/event_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/item_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/animation_event_listener.h"
#include "game/wheels/spin_wheel_ui_premium.h"
#include "game/wheels/spin_wheels.h"

namespace orbrush {
namespace {
const ComponentName<SpinWheelUI> SPIN_WHEEL_UI("SpinWheelUI");
constexpr const char* PRICE_KEY = "SPIN_PRICE_KEY"; // of the last offer. Only noted: nobody reads it
constexpr float COINS_STAY = 1.5f, REST = 1;        // seconds
} // namespace

void SpinWheelUI::Describe(Members& m) {
    MapWheel::Describe(m);
    ORBRUSH_REQUIRED(m, SpinWheelUI, buySpinButton, nextFreeSpinText, buySpinPrice, redBuySpinPrice,
                     coinUIObj);
    m.Operation("BuySpinClicked", &SpinWheelUI::BuySpinClicked);
    m.Operation("CloseSpinWheel", &SpinWheelUI::CloseSpinWheel);
}

void SpinWheelUI::OnStarted() {
    animator->GetObject().Get<AnimationEventListener>()->onAnimationEvent.Add(
        this, &SpinWheelUI::OnAnimationFinish);
    configAdjustFactor = AppConfig::ConfigAdjustFactor();
    ShowTable(WheelKind::Daily);
    Check();
}

void SpinWheelUI::Check() {
    SpinWheels::Instance()->GrantFreeSpin();
    const bool hasSpin = ItemManager::Spins() > 0;
    buySpinButton->SetActive(!hasSpin);
    spinButton->SetActive(hasSpin);
    if (!hasSpin)
        return ShowOffer();
    const int segment = WheelTable::DrawSegment(WheelKind::Daily);
    Arm(segment, table.PrizeOf(segment));
    Delay(COINS_STAY, [this] { ShowCoins(ItemManager::Spins() < 1 && !IsSpinning()); });
    ShowWait();
}

void SpinWheelUI::ShowOffer() {
    const int price = SpinWheels::Instance()->GetSpinPrice(configAdjustFactor);
    const bool isRich = ItemManager::Gems() >= price;
    for (const Ref<ZibText>& text : {buySpinPrice, redBuySpinPrice})
        text->Set(std::to_string(price));
    App().plainStore->SetText(PRICE_KEY, std::to_string(price));
    buySpinPrice->GetObject().SetActive(isRich);
    redBuySpinPrice->GetObject().SetActive(!isRich);
    ShowCoins(true);
    ShowWait();
}

void SpinWheelUI::ShowCoins(bool on) {
    if (on == coinUIObj->GetObject().IsActive())
        return;
    on ? coinUIObj->Show() : coinUIObj->CloseDisable();
}

void SpinWheelUI::ZibUpdate() {
    !IsSpinning() && SpinWheels::IsFreeSpinDue() ? Check() : ShowWait();
}

void SpinWheelUI::ShowWait() {
    const bool isWaiting = ItemManager::Spins() < 1 && !IsSpinning();
    nextFreeSpinText->GetObject().GetParent()->SetActive(isWaiting);
    if (isWaiting)
        nextFreeSpinText->Set(
            TextStrings::GetFmt(rowIds::ID_WHEEL_FREE_SPIN,
                                ZibExtensions::ToZibString(
                                    ZibEventManager::Instance()->GetTimeRemaining(SpinWheels::SPIN_WHEEL))));
}

void SpinWheelUI::BuySpinClicked() {
    const Ref<SpinWheels> wheels = SpinWheels::Instance();
    if (wheels->TryBuySpin(wheels->GetSpinPrice(configAdjustFactor)))
        return Check();
    PopupCanvas::Instance()->Show(PopupType::DIAMOND_SHOP, "SpinWheel");
    CloseSpinWheel();
}

void SpinWheelUI::Spend() {
    SpinWheels::Instance()->UseSpin();
}

// --- After the prize

void SpinWheelUI::OnGiftRewarded() {
    const WheelKind offered = SpinWheels::Instance()->OfferPremium();
    if (offered != WheelKind::Daily)
        return ShowPremiumSpinWheel(offered);
    Delay(REST, [this] {
        SetSpinning(false);
        Check();
    });
}

void SpinWheelUI::ShowPremiumSpinWheel(WheelKind kind) {
    SpinWheels::Instance()->ShowPremiumWheel(
        *GetObject().GetParent(), onClose, kind,
        [this](SpinWheelUIPremium& wheel) { premiumSpinwheel = &wheel; });
    animator->SetEnabled(true);
    animator->SetTrigger("HandOver");
}

void SpinWheelUI::OnAnimationFinish(int) {
    ShowCoins(false);
    premiumSpinwheel->Show();
    spinUITween->CloseDestroy();
}

void SpinWheelUI::CloseSpinWheel() {
    ShowCoins(false);
    Leave();
}

} // namespace orbrush
