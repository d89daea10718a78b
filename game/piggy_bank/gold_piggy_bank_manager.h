#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/economy/item_manager.h"
#include "game/reminders/kept_reminder.h"

#include <optional>
#include <vector>

namespace orbrush {

class LevelPlay;
class Scene;
struct WonLevel;

/// What is saved of the bank. Its names are those of the players' saves.
struct GoldPiggyBankModel {
    int Coins = 0, MaxCoin = 0;
    bool IsExpiredShown = false; // the last offer was declined: another bank follows when this one has closed
    bool IsFree = false;         // the first one
    bool IsHighlightedForFull = false; // the full free bank was found
    bool IsCoinCollected = false;      // another bank follows
    DateTime AvailableDuration;        // a full bank can be bought until then; none is set at first

    GoldPiggyBankModel() = default;
    GoldPiggyBankModel(int coins, int maxCoin, bool isFree)
        : Coins(coins), MaxCoin(maxCoin), IsFree(isFree) {}
    static void Describe(Members& members);

    void AddCoins(int coins);
    void SetAvailability(double durationInSecond);
    bool IsFull() const { return Coins >= MaxCoin; }
    bool HasWindow() const { return AvailableDuration.ticks > TimeSpan::FromDays(1).ticks; }
    bool IsExpired() const;
};

/// The gold piggy bank collects coins with each newly won level. The first one is a present and nearly full;
/// all others are sold, from halfway on. A full one waits for an hour, offers itself a last time, and then
/// closes for a day. While the piggy bank of the event is live (PiggyBankManager), this one rests.
class GoldPiggyBankManager final : public ZibSingleton<GoldPiggyBankManager> {
public:
    static constexpr const char *PIGGY_READY_KEY = "GoldPiggyBankManager.IsPiggyReady",
                                *PIGGY_BANK_MODEL_KEY = "GoldPiggyBankManager.PiggyBankModel",
                                *PIGGY_BANK_NOTIFICATION_ID_KEY = "GoldPiggyBankManager.NotificationId",
                                *BANK_NUMBER_KEY = "GoldPiggyBankManager.BankNumber";
    static constexpr const char* COINS = "PiggyCoins"; // of a won level
    static constexpr float BANK_CLOSE_DURATION_HOUR = 24, EXPIRE_DURATION_HOUR = 1;

    static constexpr Notice<> OnPiggyBankPurchased;
    static constexpr Notice<> OnNewPiggyBankInitialized;
    static constexpr Notice<> onCloseBank;

    // --- What there is
    static bool IsBankOpen();
    static bool IsUnlocked();
    bool IsFreePiggyBank() const { return model && model->IsFree; }
    bool IsPiggyBankFull() const { return IsBankOpen() && IsOnlyPiggyFull(); }
    bool IsOnlyPiggyFull() const { return model && model->IsFull(); } // open or not
    bool IsHighlightedForFull() const { return model && model->IsHighlightedForFull; }
    bool IsClosingTimerStart() const { return model && model->HasWindow(); }
    bool IsExpired() const { return IsClosingTimerStart() && model->IsExpired(); }
    bool IsFinalOfferSaw() const { return IsClosingTimerStart() && model->IsExpiredShown; }
    bool WillBeClosed(DateTime then) const;
    static int BankNumber(); // another for each bank
    int CollectedCoin() const { return model ? model->Coins : 0; }
    int MaxCoinToCollect() const { return model ? model->MaxCoin : 0; }
    bool CanBreakPiggy() const;
    TimeSpan GetRemainingAvailability() const;
    /// That a new level brings.
    static int CoinsFor(int stars);
    /// What the last won level has brought, until the map opens.
    int GetCoinsAdded() const { return coinAdded; }
    int PreviousCoins() const { return previousCount; }
    /// What the last purchase has paid, once.
    int TakeLastRewardedCoins() { return std::exchange(lastRewardedCoins, 0); }

    // --- What happens to it
    void SetCoinsToBeAdded(int stars);
    void AddCoinsBaseOnStar(int stars);
    /// False while there is no bank at all.
    bool AddCoins(int coins);
    void SetFullHighlight(bool show);
    /// The last offer was declined.
    void CloseBank();
    /// The present: its coins, which are pending from then on.
    std::vector<GiftReward> BreakFreeBank();
    /// So many of its coins belong to the player now; an empty bank follows.
    void OnPiggyPurchaseSuccess(int rewardedCoins);
    void CreateNewPiggyBank(int startCoin, int maxCoin, bool free);

    void Init() override;
    void OnStep() override;

private:
    ItemManager::PiggyState State() const;
    void Check();
    void CreateNextBank();
    void BeginWindowWhenFull();
    void MapOpened();
    void OnLevelKept(const LevelPlay& play, WonLevel& won);
    void OnNewestWon(const WonLevel& won);
    int ScheduleNotification();
    void SaveData() const;

    std::optional<GoldPiggyBankModel> model; // none until the bank has been open at a check
    KeptReminder reminder{PIGGY_BANK_NOTIFICATION_ID_KEY, [this] { return ScheduleNotification(); }};
    int coinAdded = 0, previousCount = 0, lastRewardedCoins = 0;
    bool isOpen = false; // when it was looked at last
    double lookAgainAt = 0;
};

inline GoldPiggyBankManager& GoldBank() {
    return *GoldPiggyBankManager::Instance();
}

} // namespace orbrush
