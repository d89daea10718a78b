#include "game/economy/subscription_manager.h"

#include "engine/motion/tween.h"
#include "engine/store/obscured_store.h"
#include "game/core/extensions.h"
#include "game/core/store/json_convert.h"
#include "game/core/store/preferences.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/mended_dates.h"
#include "game/economy/unlock_manager.h"
#include "game/services/billing_manager.h"
#include "game/services/config/fire_config.h"

namespace orbrush {
namespace {

constexpr const char* PLAN = BillingManager::Ids::GOLDEN_SUBSCRIPTION;
constexpr float WATCH_GAP = 1; // seconds

TimeSpan RewardGap() {
    return ZibTesterTool::isTester() ? TimeSpan::FromSeconds(30) : TimeSpan::FromDays(1);
}

bool IsOfferDay(DateTime date) {
    enum { Monday = 1, Wednesday = 3, Friday = 5 };
    const int day = date.DayOfWeek();
    return day == Monday || day == Wednesday || day == Friday;
}

} // namespace

void SubscriptionManager::Init() {
    perks = ZibJsonConvert::DeserializeObscuredPrefs<std::optional<SubscriptionPerks>>(PP_PERKS);
    ShortenRewardWait();
    planCanBeBoughtTillDate = StoredWait(PP_POP_UP_SHOW_DAY, TimeSpan::FromDays(1));
    BillingManager::GiveBy(PLAN, [](const ZibPurchaseEventArgs&) { Instance()->BuyGoldenPlan(); });
    BillingManager::ProductAwarded.Add(this, &SubscriptionManager::PlanPurchaseSuccess);
    Tween(this).After(WATCH_GAP, [this] { Watch(); }).SetRepeat(-1).SetRealTime();
}

// --- Who is a VIP

bool SubscriptionManager::IsEnabled() {
    return ZibTesterTool::isTester() || ZibFireConfig::ENABLE_SUBSCRIPTIONS;
}

SubscriptionManager::Standing SubscriptionManager::StandingNow() {
    if (!BillingManager::HasInstance() || !UnlockManager::IsSubscriptionUnlocked() ||
        !BillingManager::Instance()->IsSubscribedTo(PLAN))
        return Standing::None;
    return BillingManager::Instance()->IsSubscriptionCancelled(PLAN) ? Standing::Ends : Standing::GoesOn;
}

bool SubscriptionManager::IsGoldenSubscriptionActive() {
    return StandingNow() != Standing::None;
}

bool SubscriptionManager::IsSubscribed() {
    return StandingNow() == Standing::GoesOn;
}

DateTime SubscriptionManager::GetSubscriptionEndTime() {
    return IsGoldenSubscriptionActive() ? BillingManager::Instance()->GetExpiryDateForSubscription(PLAN)
                                        : DateTime();
}

/// The store doesn't tell by itself when a plan ends. Nor does a new device know of perks that were bought on
/// an old one.
void SubscriptionManager::Watch() {
    const Standing now = StandingNow();
    if (now != Standing::None && !perks)
        BuyGoldenPlan();
    ShortenRewardWait();
    if (std::exchange(standing, now) > now)
        OnSubscriptionExpired();
}

// --- The offer

bool SubscriptionManager::CanShowSubscriptionInShop() {
    return IsEnabled() && UnlockManager::IsSubscriptionUnlocked() && !IsGoldenSubscriptionActive();
}

bool SubscriptionManager::CanUserBuySubscription() {
    return CanShowSubscriptionInShop() &&
           (IsOfferDay(ZibUnbiasedTime::UtcNow()) || ZibTesterTool::isTester());
}

bool SubscriptionManager::CanUserPurchaseToday() const {
    return CanUserBuySubscription() &&
           ZibUnbiasedTime::UtcNow().DayOfWeek() == planCanBeBoughtTillDate.DayOfWeek();
}

bool SubscriptionManager::CanShowBuyPopUp() const {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    const bool wasShown = planCanBeBoughtTillDate != DateTime();
    return CanUserBuySubscription() &&
           (!wasShown ||
            (planCanBeBoughtTillDate < now && planCanBeBoughtTillDate.DayOfWeek() != now.DayOfWeek()));
}

void SubscriptionManager::BuyPopUpShown() {
    planCanBeBoughtTillDate = ZibExtensions::EndOfDay(ZibUnbiasedTime::UtcNow());
    ZibObscuredPrefs::SetDate(PP_POP_UP_SHOW_DAY, planCanBeBoughtTillDate);
    OnIntroShown();
}

// --- Buying

/// A plan that the store reports once more, say after a new installation, gives nothing twice.
void SubscriptionManager::BuyGoldenPlan() {
    const DateTime bought = BillingManager::Instance()->GetPurchaseDateForSubscription(PLAN);
    if (perks && ZibObscuredPrefs::GetDate(PP_PLAN_PURCHASE_DAY) == bought)
        return;
    perks = SubscriptionPerks::From(ZibUnbiasedTime::UtcNow());
    App().obscuredStore->Together([&] {
        ZibObscuredPrefs::SetDate(PP_PLAN_PURCHASE_DAY, bought);
        SavePerks();
    });
}

void SubscriptionManager::PlanPurchaseSuccess(const std::string& productId) {
    if (productId != PLAN)
        return;
    canSyncDataToServer = true;
    Watch();
    OnSubscriptionPurchased();
}

// --- Perks

void SubscriptionManager::SavePerks() const {
    ZibJsonConvert::SerializeObscuredPrefs(PP_PERKS, perks);
}

int SubscriptionManager::FreeContinueCount() const {
    return perks && IsEnabled() && IsGoldenSubscriptionActive()
               ? perks->FreeContinuesLeft(ZibUnbiasedTime::UtcNow())
               : 0;
}

void SubscriptionManager::UseFreeContinue() {
    if (!perks)
        return;
    perks->UseFreeContinue(ZibUnbiasedTime::UtcNow());
    SavePerks();
}

/// Of today: another day has brought new ones.
void SubscriptionManager::GiveBackFreeContinues(int count) {
    if (!perks)
        return;
    perks->GiveBackFreeContinues(count, ZibUnbiasedTime::UtcNow());
    SavePerks();
}

bool SubscriptionManager::IsFreeRewardReady() const {
    return perks && IsEnabled() && IsGoldenSubscriptionActive() &&
           perks->FreeRewardsReady(ZibUnbiasedTime::UtcNow());
}

void SubscriptionManager::FreeRewardsCollected(DateTime offered) {
    if (!perks)
        return;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    if (ZibTesterTool::isTester())
        perks = SubscriptionPerks::From(now); // with new continues, too
    else
        perks->RewardCollected(offered);
    perks->NextRewardAvailableTime = now + RewardGap();
    SavePerks();
}

/// When the clock went back, the last reward was taken on a day that is still to come.
void SubscriptionManager::ShortenRewardWait() {
    if (perks && MendWait(perks->NextRewardAvailableTime, RewardGap()))
        SavePerks();
}

// --- The cloud

SubscriptionServerObject SubscriptionManager::DataForServer() const {
    if (!canSyncDataToServer || !perks)
        return {};
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return {{perks->FreeContinuesLeft(now), now.DayOfWeek()}};
}

/// A record of another day tells nothing of today.
void SubscriptionManager::DataRetrievedFromServer(const SubscriptionServerObject& record) {
    canSyncDataToServer = true;
    const DateTime now = ZibUnbiasedTime::UtcNow();
    const auto [count, day] = record.FreeContinuesInfo;
    const bool isUnknown = count == 0 && day == 0;
    if (!perks || isUnknown || day != now.DayOfWeek() || count < 0 || count >= perks->FreeContinuesLeft(now))
        return;
    perks->FreeContinuesInfo = record.FreeContinuesInfo;
    perks->continuesDate = now.Date();
    SavePerks();
}

} // namespace orbrush
