#pragma once

#include "engine/base/date_time.h"
#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/reminders/kept_reminder.h"

#include <functional>
#include <string>

namespace orbrush {

enum class ReasonLabel;

/// To join: the economy, with something that is paid for with coins.
/// The wallet: gems, which players know as coins, and spins of the wheel. Every change is in the store when
/// its call returns. Whoever sells something says how it is given:
///
///     ItemManager::Instance()->Buy(50, ReasonLabel::StarDuel, true, [this] { StartEvent(true); });
class ItemManager : public ZibSingleton<ItemManager> {
public:
    static constexpr const char* PP_KEY_GEMS = "Gems";
    static constexpr const char* PP_KEY_SPINS = "Spins";
    static constexpr const char* PP_KEY_EARNING_BY_LEVEL = "ItemManager.EarningByLevel_";
    static constexpr int FIRST_GEMS = 100;

    static int Gems();
    static int Spins();
    static constexpr Notice<> GemsChanged;
    /// So many were spent. Fewer than none: what they were spent on was not used, and they came back.
    static constexpr Notice<int> GemsSpend;
    static constexpr Notice<> SpinsChanged;

    /// For the gifts alone. Whoever gives coins does so by the GiftManager, which lets them fly and loses
    /// none.
    void AddGems(int count, ReasonLabel reasonLabel);
    /// Whoever has a piggy bank says how it is, and how coins get into it.
    enum class PiggyState { Locked, Present, Open, Full }; // a present isn't open to others' coins
    struct Piggy {
        std::function<PiggyState()> state = [] { return PiggyState::Locked; };
        /// As far as can be foreseen.
        std::function<bool(DateTime)> willBeClosed = [](DateTime) { return true; };
        std::function<bool(int)> addCoins = [](int) { return false; }; // false when it takes none
    };
    static Piggy& PiggyBank() { return App().Service<Piggy>(); }
    /// Another one, or it has opened, closed or become full.
    static constexpr Notice<> PiggyBankChanged;
    /// Into the piggy bank. False when there is none.
    bool AddPiggyGems(int count, ReasonLabel reasonLabel);
    /// Pays and gives what it buys in one step, so that neither a kill nor a fault can part them in the
    /// player's saves. False, and nothing is done, when there are too few gems. The toast tells so.
    bool Buy(int price, ReasonLabel reasonLabel, bool showToast, const std::function<void()>& give);
    bool Buy(int price, const std::string& reasonLabel, bool showToast, const std::function<void()>& give);
    /// The same for gems that buy nothing, or in a step of the caller's.
    bool TrySpendGems(int count, ReasonLabel reasonLabel, bool showToast);
    bool TrySpendGems(int count, const std::string& reasonLabel, bool showToast);
    /// Some that were spent on what wasn't used (see UnusedPurchases).
    void GiveBack(int count) { Spend(-count); }
    bool HaveEnoughGems(int count, ReasonLabel reasonLabel, bool showToast) const;
    /// Some fly in. What is to tell of earlier ones is told with them: beside these it would read as theirs.
    void GemsAreComing();
    /// While an offer is seen, nothing tells of gems that came in: it would lie over it, or read as its pay.
    void KeepQuietBeside(Object& offer);

    /// Only while there are none.
    void AddSpin(int count, bool resetNotification);
    void SpendSpin(int count);
    /// Reminds of the next free one, in place of any earlier reminder.
    void ScheduleSpinWheelNotification();

    /// How many gems were earned by playing while that level was the current one.
    static int GetEarningByLevel(int level);

    // Rewards that come by the clock wait until it can be trusted.
    static bool IsUnbiasedTimeReady();

    void Init() override;

private:
    void SetGems(int64_t gems);
    void Spend(int count);
    void SetSpins(int64_t spins);
    static void SetEarningByLevel(int value);
    /// Once the coins have arrived where the player sees them; what comes meanwhile is told with them.
    void TellOfGems(int count);
    void TakeBackLastToast() const;
    static void TellOfLowGems();

    static int RemindOfSpin();

    KeptReminder spinReminder{"ItemManager.SpinNotificationId", RemindOfSpin};
    int64_t untoldGems = 0;
    TweenHandle telling;
    std::string toldLast;
    Ref<Object> offerOfGems;
};

} // namespace orbrush
