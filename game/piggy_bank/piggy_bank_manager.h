#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/events/kit/event_record.h"
#include "game/reminders/kept_reminder.h"

namespace orbrush {

/// What is saved of the event.
struct PiggyBankModel {
    DateTime StartTime, EndTime; // none before the first event
    float Coins = 0;             // whole ones count
    bool piggyUnlockPopUpShown = false, piggyFullPopUpShown = false, piggyEventEndPopUpShown = false;

    static void Describe(Members& members);
    void Initialize(); // begins now
    void AddCoins(float coin) { Coins += coin; }
    bool IsEnded() const;
};

/// For three days a part of all coins that the player spends comes back into the piggy bank of the event.
/// From a least amount on it can be bought, as often as it fills; what is in it at the end is offered once
/// more. The event comes while the gold piggy bank is closed.
class PiggyBankManager final : public ZibSingleton<PiggyBankManager> {
public:
    static constexpr int PIGGY_BANK_BUTTON_LEVEL = 11;
    static constexpr const char *PIGGY_READY_KEY = "PiggyBankManager.IsPiggyReady",
                                *PIGGY_BANK_MODEL_KEY = "PiggyBankManager.PiggyBankModel",
                                *PIGGY_BANK_NOTIFICATION_ID_KEY = "PiggyBankManager.NotificationId";
    static constexpr float EVENT_TIMER_HOUR = 72, EVENT_GAP_TIMER_HOUR = 48;

    static constexpr Notice<> OnPiggyEventStart;
    static constexpr Notice<> OnPiggyBankPurchased;

    // --- What there is
    bool IsModelActive() const { return model.has_value(); }
    bool IsPiggyLive() const { return model.IsLive(); }
    bool IsPiggyPurchaseValid() const { return model && model->Coins >= float(GetMinimumRequiredCoins()); }
    bool IsPiggyHalfFull() const { return model && model->Coins > float(GetMinimumRequiredCoins()); }
    bool IsPiggyFull() const { return model && model->Coins >= float(GetMaximumPiggyCoins()); }
    bool IsPiggyFullPopUpShown() const { return model && model->piggyFullPopUpShown; }
    bool IsPiggyUnlockPopUpShown() const { return model && model->piggyUnlockPopUpShown; }
    /// An event is over, and the player has not answered yet whether to buy what it has left.
    bool CanPurchaseOldPiggyDeal() const;
    /// There is none, and nothing keeps the next one.
    bool CanStart() const;
    static int GetMinimumRequiredCoins();
    static int GetMaximumPiggyCoins();
    int GetCollectedCoins() const { return model ? int(model->Coins) : 0; }
    /// How many percent of what is spent come back now.
    int GetRate() const { return IsPiggyHalfFull() ? LATER_RATE : RATE; }
    DateTime GetStartDate() const { return model ? model->StartTime : DateTime(); }
    TimeSpan GetTimeRemaining() const { return model.TimeLeft(); }
    int NetCoinsAdded = 0; // since they were last shown

    // --- What happens to it
    /// Begins an event, unless one is live or has left an offer.
    void Initialize();
    void AddCoins(int coinsSpent);
    void SetPiggyUnlockStatus();
    void SetPiggyFullPopUpShown();
    /// What the event has left was bought or declined: it is gone, and the next event rests.
    void SetPiggyEndPopUpShown();
    void ResetNetCoinsAdded() { NetCoinsAdded = 0; }
    void OnPiggyPurchaseSuccess();
    void EmptyPiggyBank();

    void Init() override;

private:
    static constexpr int RATE = 20, LATER_RATE = 10; // percent, up to the least amount and above it
    int ScheduleNotification();

    EventRecord<PiggyBankModel> model{PIGGY_BANK_MODEL_KEY}; // none before the first event
    KeptReminder reminder{PIGGY_BANK_NOTIFICATION_ID_KEY, [this] { return ScheduleNotification(); }};
};

inline PiggyBankManager& Bank() {
    return *PiggyBankManager::Instance();
}

} // namespace orbrush
