#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/subscription_perks.h"

#include <optional>
#include <string>

namespace orbrush {

/// The VIP subscription: a plan that is paid for week by week. Whether the player has it is known by the
/// store alone; what they have got of its perks is kept here. Whoever has a perk for VIPs asks
/// IsGoldenSubscriptionActive(). The screens lie in game/vip.
class SubscriptionManager : public ZibSingleton<SubscriptionManager> {
public:
    // --- Who is a VIP. One who has cancelled stays it until the week that was paid for is over.
    static bool IsGoldenSubscriptionActive();
    static bool IsSubscribed();               // and the next week will be paid for, too
    static DateTime GetSubscriptionEndTime(); // of the week under way; the smallest date without a plan
    static constexpr Notice<> OnSubscriptionPurchased;
    static constexpr Notice<> OnSubscriptionExpired; // or was cancelled

    // --- The offer: on Mondays, Wednesdays and Fridays, and in the shop always
    static bool CanShowSubscriptionInShop();
    static bool CanUserBuySubscription();
    /// Whether the map has a button for it: on the day on which the offer was shown.
    bool CanUserPurchaseToday() const;
    bool CanShowBuyPopUp() const;
    void BuyPopUpShown();
    static constexpr Notice<> OnIntroShown;
    /// Opens the offer, wherever the player is. `source` tells who asks.
    static void ShowSubscriptionBuyPopUp(const std::string& source) { BuyPopUpWanted(source); }
    static constexpr Notice<const std::string&> BuyPopUpWanted;

    // --- Perks
    int FreeContinueCount() const; // that are left today
    void UseFreeContinue();
    void GiveBackFreeContinues(int count);
    bool IsFreeRewardReady() const;
    /// Belongs into one step of the store with the gifts themselves. They are those of the day on which they
    /// were `offered`.
    void FreeRewardsCollected(DateTime offered = ZibUnbiasedTime::UtcNow());
    DateTime NextRewardTime() const { return perks ? perks->NextRewardAvailableTime : DateTime(); }

    // --- The player's record in the cloud: whoever builds it takes this along, and hands back what it held
    /// {0, 0}, which says nothing, for who is no VIP, and until the cloud's own record or a purchase has been
    /// seen: it would write over a better one.
    SubscriptionServerObject DataForServer() const;
    /// What was used up here or on another device today is used up.
    void DataRetrievedFromServer(const SubscriptionServerObject& record);

    void Init() override;
    void RefreshPause() override { Watch(); }

private:
    static constexpr const char* PP_PERKS = "SubscriptionManager.Perks";
    static constexpr const char* PP_PLAN_PURCHASE_DAY = "SubscriptionManager.PlanPurchaseDay";
    static constexpr const char* PP_POP_UP_SHOW_DAY = "SubscriptionManager.PopUpShowDay";
    enum class Standing { None, Ends, GoesOn };
    static Standing StandingNow();

    static bool IsEnabled();
    void BuyGoldenPlan();
    void PlanPurchaseSuccess(const std::string& productId);
    void Watch();
    void ShortenRewardWait();
    void SavePerks() const;

    std::optional<SubscriptionPerks> perks;
    DateTime planCanBeBoughtTillDate; // the end of the day on which the map last showed the offer
    Standing standing = Standing::None;
    bool canSyncDataToServer = false;
};

} // namespace orbrush
