#pragma once

#include "engine/object/notice.h"
#include "game/core/random.h"
#include "game/core/singleton.h"
#include "game/reminders/notification_message.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace orbrush {

enum class DuelKind { StarDuel = 1, GoldPinDuel = 2 };

/// A sale that is still to come. Only those that give something are told.
struct ComingSale {
    DateTime start; // by the device's clock
    std::string title, message;
};

/// What the notifications ask features about, which leave word here how to.
struct NotificationSources {
    std::function<std::string()> playerName = [] { return ""; }; // of an account
    /// The sales that begin in so many hours each.
    std::function<std::vector<ComingSale>(const std::vector<int>& hours)> futureSales = [](auto&) {
        return std::vector<ComingSale>();
    };
    static NotificationSources& All() { return App().Service<NotificationSources>(); }
};

/// Reminders that the desktop shows, also while the game is closed.
///
/// A feature keeps the id that a Schedule... gives: -1 when the player has switched reminders off, or none
/// can be shown. Each start of the game takes all of them back; who listens to NotificationCancel then
/// forgets its ids and schedules anew. Texts and icons: resources/settings/reminders.json.
class LocalNotifications final : public ZibSingleton<LocalNotifications> {
public:
    static constexpr int NONE = -1;

    // --- What features remind of, in so many seconds
    /// By the name of its texts; a message of the feature's takes the place of theirs. The functions below
    /// say no more than that name: a new feature needs none.
    int ScheduleReminder(const std::string& name, int seconds,
                         const std::optional<std::string>& message = {});
    int ScheduleTourneyStart(int seconds) { return ScheduleReminder("TourneyStart", seconds); }
    int ScheduleTourneyEnd(int seconds) { return ScheduleReminder("TourneyEnd", seconds); }
    int ScheduleTourneyEndWarning(int seconds) { return ScheduleReminder("TourneyEndWarning", seconds); }
    int ScheduleRaceStart(int seconds) { return ScheduleReminder("RaceStart", seconds); }
    int ScheduleRaceHalfWay(int seconds) { return ScheduleReminder("RaceHalfWay", seconds); }
    int ScheduleStarDuelStart(int seconds, DuelKind kind) { return ScheduleDuel("Start", seconds, kind); }
    int ScheduleStarDuelBotInLead(int seconds, DuelKind kind) {
        return ScheduleDuel("BotInLead", seconds, kind);
    }
    int ScheduleStarDuelGeneral(int seconds, DuelKind kind) { return ScheduleDuel("General", seconds, kind); }
    int ScheduleCatchTheThief(int seconds) { return ScheduleReminder("CatchTheThief", seconds); }
    int ScheduleCatchTheThiefHalfEventFinish(int seconds) {
        return ScheduleReminder("CatchTheThiefHalf", seconds);
    }
    int SchedulePrismTide(int seconds) { return ScheduleReminder("PrismTide", seconds); }
    int ScheduleSpinWheel(int seconds) { return ScheduleReminder("SpinWheel", seconds); }
    int SchedulePiggyBank(int seconds) { return ScheduleReminder("PiggyBank", seconds); }
    int ScheduleCoinBonanza(int seconds) { return ScheduleReminder("CoinBonanza", seconds); }
    int ScheduleWager(int seconds, const std::string& message) {
        return ScheduleReminder("Wager", seconds, message);
    }
    int ScheduleSeasonPass(int seconds) { return ScheduleReminder("SeasonPass", seconds); }
    int RemindToBecomeVipOnMonday(int seconds) { return ScheduleReminder("VipMonday", seconds); }
    int RemindToBecomeVipOnWednesday(int seconds) { return ScheduleReminder("VipWednesday", seconds); }
    int RemindToBecomeVipOnFriday(int seconds) { return ScheduleReminder("VipFriday", seconds); }
    int RemindToGetVipRewards(int seconds) { return ScheduleReminder("VipRewards", seconds); }
    int RemindToUseVipTkts(int seconds) { return ScheduleReminder("VipTickets", seconds); }
    int RemindVipAccessEndingNextDay(int seconds) { return ScheduleReminder("VipEndsTomorrow", seconds); }
    int RemindVipAccessEndingToday(int seconds) { return ScheduleReminder("VipEndsToday", seconds); }

    /// For who has texts of its own.
    int Schedule(NotificationMessage message);
    static NotificationMessage GetTextNotificationMessage(int pendingSeconds, const std::string& title,
                                                          const std::string& message);

    // --- Taking them back
    void CancelLocalNotification(int id);
    void CancelAllLocalNotifications();
    static constexpr Notice<> NotificationCancel;
    /// All were taken back in this run: ids from before count no more.
    bool IsNotificationInitializeInThisSession = false;

    // --- The game's own
    /// Takes all back, and asks a player who stays away to come again. For when the switch was turned or
    /// another language chosen, too.
    void Restart();
    Routine ScheduleMissYouNotifications(std::vector<int> pendingHours);
    Routine ScheduleSaleNotifications(std::vector<ComingSale> saleList);

    // --- A gift for who comes back at once
    static constexpr const char* PP_KEY_IMMEDIATE_NOTI = "LocalNotifications.ImmideateNotification";
    static constexpr const char* PP_KEY_NOTI_REDEEMED = "LocalNotifications.Redeemed";
    static int ImmediateNotificationId();
    static void SetImmediateNotificationRedeemed(bool wasRedeemed);
    /// The player came by it, and is to get the gift.
    static bool& ImmediateNotifOpen() { return App().Service<Shared>().isOpenedByGift; }

    // --- For testers
    bool isTest = false; // each reminder comes in ten seconds
    void ForceInit() { Init(); }
    void DummyMissYou() { StartRoutine(ScheduleMissYouNotifications({1, 2, 3})); }
    int ScheduleBigBannerNotification();

    void Init() override;
    void OnStep() override;
    void RefreshPause() override { CheckOpenNotificationId(); }

private:
    struct Shared { // is there before the manager, and after it
        bool isOpenedByGift = false;
    };
    static constexpr const char *SMALL_ICON = "notify_icon_small", *GAME_ICON = "gameicon";

    int ScheduleDuel(const std::string& moment, int seconds, DuelKind kind);
    static NotificationMessage GetPictureNotificationMessage(int pendingSeconds, const std::string& title,
                                                             const std::string& message,
                                                             const std::string& largeBanner);
    static bool CanAddEmoji() { return ZibRandom::getRandomWeightageBool(75); }
    static bool IsSwitchedOff();
    static bool IsLowEndDevice();

    Routine StartPass();
    Routine AskForPermission();
    static void RegisterChannel();
    Routine StartScheduling();
    void CheckOpenNotificationId();
    void OnNotificationIdLoaded(int id);

    RoutineHandle scheduling;
    DateTime lastInitTime; // by the device's clock
};

} // namespace orbrush
