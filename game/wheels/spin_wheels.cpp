#include "game/wheels/spin_wheels.h"

#include "engine/store/obscured_store.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/app_config.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/wheels/spin_wheel_button.h"
#include "game/wheels/spin_wheel_config.h"
#include "game/wheels/spin_wheel_in_game_ui.h"
#include "game/wheels/spin_wheel_ui.h"
#include "game/wheels/spin_wheel_ui_premium.h"

#include <algorithm>

namespace orbrush {
namespace {

// In the player's saves.
constexpr const char *BUY_INDEX = "SpinWheelUI.buyIndex", *PENDING_WHEEL = "CurrentSpinWheelShownToUser",
                     *WHEEL_INDEX = "CurrentSpinWheelIndex", *CAN_SHOW_PREMIUM = "CanShowPremiumSpinWheel",
                     *LAST_SHOWN = "LastPremiumSpinShownTime", *SHOWN_COUNT = "PremiumSpinWheelShownCount",
                     *ADS_WATCHED = "AdsWatched", *PURCHASED = "SpinPurchased",
                     *AD_SPIN_BOUGHT = "AdSpinBought", *PURCHASED_COUNT = "SpinPurchasedCount";

PreferenceStore& Store() {
    return *App().obscuredStore;
}
ZibEventManager& Timers() {
    return *ZibEventManager::Instance();
}
bool IsReady(const char* timer) {
    return Timers().IsReady(timer, true);
}
std::string OwedKey(WheelKind kind) {
    return "SpinWheels.Owed" + NameOf(kind);
}
const char* FirstKey(WheelKind kind) {
    return kind == WheelKind::Paid ? PURCHASED : AD_SPIN_BOUGHT;
}
void Count(const char* key) {
    Store().SetInt(key, Store().GetInt(key) + 1);
}

struct ShownScreens {
    std::vector<Ref<Object>> screens;
};

/// Not one of the PopUps, which open as soon as they are made: the premium wheel waits until the daily one
/// has handed over to it.
Ref<Object> Open(const char* name, const char* shownAs, Object& parent) {
    const Ref<Object> screen = ZibAssetBundleManager::Instance()->GetPopUp2(name).Copy(&parent);
    screen->name = shownAs;
    std::vector<Ref<Object>>& screens = App().Service<ShownScreens>().screens;
    std::erase_if(screens, [](const Ref<Object>& each) { return !each; });
    screens.push_back(screen);
    return screen;
}

} // namespace

const RemoteRecord<SpinWheelConfig> SPIN_WHEEL_CONFIG("spin_wheel_config");

void SpinWheels::Join() {
    Instance();
    SpinWheelButton::JoinMap();
    SpinWheelInGameUI::JoinLevels();
    BillingManager::GiveBy(PREMIUM_SPIN, [](const ZibPurchaseEventArgs&) {
        Owe(WheelKind::Paid, 1);
        SpinWheelUIPremium::GivePurchaseBonus();
    });
}

bool SpinWheels::IsUnlocked() {
    return UnlockManager::MaxLevelUnlocked() >= SPIN_WHEEL_UNLOCK_LEVEL;
}

bool SpinWheels::HasSpin() {
    return IsAnyOwed() || ItemManager::Spins() > 0 || IsReady(SPIN_WHEEL);
}

// --- Opening

void SpinWheels::AllowPremium() {
    Store().SetBool(CAN_SHOW_PREMIUM, true);
}

bool SpinWheels::IsAnyShown() {
    return std::ranges::any_of(App().Service<ShownScreens>().screens,
                               [](const Ref<Object>& each) { return bool(each); });
}

bool SpinWheels::CanShowAutospin() const {
    if (!IsUnlocked())
        return false;
    return TestSpinWheel() || (IsReady(SPIN_WHEEL) && IsReady(PREMIUM_COOLDOWN));
}

Ref<Object> SpinWheels::ShowSpinWheel(Object& parent, Action callback, bool isTestSpin) {
    for (WheelKind kind : {WheelKind::Paid, WheelKind::Video})
        if (Owed(kind) > 0) // the daily spin can wait
            return ShowPremiumWheel(parent, std::move(callback), kind);
    if (isTestSpin)
        Timers().DeRegisterEvent(SPIN_WHEEL);
    Store().Together([&] {
        if (!GrantFreeSpin())
            return;
        Timers().DeRegisterEvent(AD_SPIN_COOLDOWN);
        Store().SetInt(ADS_WATCHED, 0);
    });
    const WheelKind pending = PendingWheel();
    const bool wasOpened = Store().GetInt(WHEEL_INDEX) == 1;
    if (ItemManager::Spins() < 1 && IsReady(PREMIUM_COOLDOWN) && wasOpened && pending != WheelKind::Daily)
        return ShowPremiumWheel(parent, std::move(callback), pending);
    SetPendingWheel(WheelKind::Daily);
    Store().SetInt(WHEEL_INDEX, 1);

    const Ref<Object> screen = Open("SpinWheelUI_2", "SpinWheelUI", parent);
    const Ref<SpinWheelUI> wheel = screen->Get<SpinWheelUI>();
    wheel->onClose = std::move(callback);
    wheel->Show();
    return screen;
}

Ref<Object> SpinWheels::ShowPremiumWheel(Object& parent, Action callback, WheelKind kind,
                                         PremiumWheel spinWheel) {
    const Ref<Object> screen = Open("SpinWheelUI_Premium", "SpinWheelUI_Premium", parent);
    const Ref<SpinWheelUIPremium> wheel = screen->Get<SpinWheelUIPremium>();
    wheel->onClose = std::move(callback);
    wheel->kind = kind;
    if (spinWheel)
        spinWheel(*wheel);
    else
        wheel->Show();
    return screen;
}

// --- The daily wheel

int SpinWheels::BuyIndex() {
    return Store().GetInt(BUY_INDEX);
}

void SpinWheels::SetBuyIndex(int index) {
    Store().SetInt(BUY_INDEX, index);
}

bool SpinWheels::IsFreeSpinDue() {
    const bool isBoughtLeft = ItemManager::Spins() > 0 && BuyIndex() > 0;
    return IsReady(SPIN_WHEEL) && !isBoughtLeft;
}

bool SpinWheels::GrantFreeSpin() {
    if (!IsFreeSpinDue())
        return false;
    Store().Together([this] {
        Timers().ResetRegisterEventHours(SPIN_WHEEL, SPINWHEEL_EVENT_HOURS);
        SetBuyIndex(0);
        ItemManager::Instance()->AddSpin(1, true);
    });
    return true;
}

int SpinWheels::GetSpinPrice(float configAdjustFactor) const {
    const auto& ladder = AppConfig::SPIN_WHEEL_COST.Get();
    const size_t step = std::min(size_t(std::max(BuyIndex(), 0)), ladder.size() - 1);
    return int(configAdjustFactor * float(ladder.at(step)));
}

bool SpinWheels::TryBuySpin(int price) {
    ItemManager& wallet = *ItemManager::Instance();
    return ItemManager::Spins() < 1 && wallet.Buy(price, ReasonLabel::SpinWheelBuy, true, [&] {
        SetBuyIndex(BuyIndex() + 1);
        wallet.AddSpin(1, false);
    });
}

void SpinWheels::UseSpin() {
    ItemManager::Instance()->SpendSpin(1);
    if (BuyIndex() > 0)
        return;
    Timers().ResetRegisterEventHours(SPIN_WHEEL, SPINWHEEL_EVENT_HOURS); // a day from now, not from the grant
    ItemManager::Instance()->ScheduleSpinWheelNotification();
}

// --- When the premium wheel is offered

WheelKind SpinWheels::PendingWheel() {
    return WheelKind(std::clamp(Store().GetInt(PENDING_WHEEL), 0, int(WheelKind::Video)));
}

void SpinWheels::SetPendingWheel(WheelKind kind) {
    Store().SetInt(PENDING_WHEEL, int(kind));
}

WheelKind SpinWheels::OfferPremium() {
    WheelKind offered = WheelKind::Daily;
    if (IsReady(PREMIUM_COOLDOWN) && CanShowAdBasedPremiumSpin())
        offered = WheelKind::Video;
    else if (IsReady(PREMIUM_COOLDOWN) && CanShowPremiumSpinToUser()) {
        AddPremiumSpinShownCounter();
        offered = WheelKind::Paid;
    }
    if (offered != WheelKind::Daily)
        SetPendingWheel(offered);
    return offered;
}

bool SpinWheels::CanShowPremiumSpinToUser() const {
    const SpinWheelConfig config = SPIN_WHEEL_CONFIG;
    if (!Store().GetBool(CAN_SHOW_PREMIUM, true))
        return false;
    if (!config.isOn)
        return true;
    const int shown = Store().GetInt(SHOWN_COUNT);
    if (LocalAnalytics::Instance()->LocalData.IapRevenue <= 0)
        return shown < maxPremiumSpinToShowToNonPayingUser;
    if (!config.isOnPaidusers || Store().GetInt(PURCHASED_COUNT) < 2 || shown < config.paidNumberOfTimes)
        return true;
    const DateTime last = StoredWait(LAST_SHOWN);
    if (last == DateTime() || (ZibUnbiasedTime::UtcNow() - last).TotalDays() < config.paidNumberOfDays)
        return false;
    Store().SetInt(SHOWN_COUNT, 0);
    return true;
}

void SpinWheels::AddPremiumSpinShownCounter() {
    const SpinWheelConfig config = SPIN_WHEEL_CONFIG;
    const bool isPaid = LocalAnalytics::IsPaidUser();
    const bool isCounted =
        isPaid ? config.isOnPaidusers && Store().GetInt(PURCHASED_COUNT) >= 2 : config.isOnUnPaidusers;
    if (!config.isOn || !isCounted)
        return;
    Store().Together([&] {
        Count(SHOWN_COUNT);
        if (Store().GetInt(SHOWN_COUNT) == (isPaid ? config.paidNumberOfTimes : config.unPaidNumberOfTimes))
            ZibObscuredPrefs::SetDate(LAST_SHOWN, ZibUnbiasedTime::UtcNow());
    });
}

bool SpinWheels::CanShowAdBasedPremiumSpin() const {
    return UnlockManager::IsNPSpecialUser() &&
           Store().GetInt(SHOWN_COUNT) >= maxPremiumSpinToShowToNonPayingUser && IsReady(AD_SPIN_COOLDOWN);
}

// --- What it costs

int SpinWheels::AdsWatched() {
    return Store().GetInt(ADS_WATCHED);
}

void SpinWheels::BeginVideos() {
    if (AdsWatched() >= totalNumberOfAdsToWatch && Owed(WheelKind::Video) == 0)
        Store().SetInt(ADS_WATCHED, 0);
}

void SpinWheels::VideoWatched() {
    Count(ADS_WATCHED);
    Timers().ResetRegisterEvent(AD_COOLDOWN, AD_SECONDS);
    if (AdsWatched() != totalNumberOfAdsToWatch)
        return;
    Timers().ResetRegisterEventHours(AD_SPIN_COOLDOWN, AD_SPIN_HOURS);
    Owe(WheelKind::Video, 1);
}

int SpinWheels::Owed(WheelKind kind) {
    return Store().GetInt(OwedKey(kind));
}

void SpinWheels::Owe(WheelKind kind, int count) {
    Store().SetInt(OwedKey(kind), Owed(kind) + count);
}

int SpinWheels::DrawPremium(WheelKind kind) const {
    return Store().GetBool(FirstKey(kind)) ? WheelTable::DrawSegment(kind) : WheelTable::JackpotSegment(kind);
}

void SpinWheels::UsePremiumSpin(WheelKind kind) {
    Owe(kind, -1);
    SetPendingWheel(WheelKind::Daily);
    Store().SetBool(FirstKey(kind), true);
    if (kind != WheelKind::Paid)
        return;
    Timers().ResetRegisterEventHours(PREMIUM_COOLDOWN, PREMIUM_HOURS);
    Count(PURCHASED_COUNT);
    Store().SetInt(SHOWN_COUNT, 0);
}

// --- For testers

void SpinWheels::Init() {
    TesterCommands::AddSwitch("Gifts", "SpinWheel\n", TestSpinWheel, TesterPage::Player);
}

} // namespace orbrush
