#pragma once

#include "game/core/singleton.h"
#include "game/core/unlock_levels.h"

#include <cstdint>

namespace orbrush {

/// What the game knows of how this player has played and paid: on how many days, for how long, how far, for
/// how much. It is saved when a level begins, when the window is left and once in every minute of play, so
/// that a kill costs no more than that. Who changes the record calls Store.
///
/// A session lasts until the player was away for more than a moment.
class LocalAnalytics : public ZibSingleton<LocalAnalytics> {
public:
    struct Data { // in this order and by these names it also travels to the player's other devices
        int64_t NumUniqueDays = 0;
        int64_t SessionCount = 0; // that have ended
        double TotalPlayTimeMin = 0;
        int64_t TierValue = 0; // of all purchases, as the shop classes them
        double IapRevenue = 0, AdRevenue = 0;
        DateTime InstallationDate;
        int64_t MaxLevelPlayed = 0, NumTimesLevelPlayed = 0;
        int LevelsConfigVersion = 0; // of the level table with which the player began
        DateTime LastPurchasedDate;
        int64_t NumCustomEvents = 0;
        DateTime LastAdSeenDate, LastSessionTime;
        int64_t InterstitialSeen = 0, RewardedSeen = 0, BannerSeen = 0;

        static void Describe(Members& members);
    };
    Data LocalData;
    void Store();

    static constexpr double CONTINUED_SESSION_SEC = 200;
    static constexpr const char* PP_KEY_DATA = "LocalAnalytics.Data";
    static constexpr const char* PP_KEY_REWARED_BY_VIDEO = "LocalAnalytics.IsRewardVideoSeen";
    static constexpr const char* PP_IS_SESSION_OPEN = "LocalAnalytics.IsSessionOpen";
    static constexpr const char* PP_DAYS_OF_TRAVEL = "LocalAnalytics.DaysOfTravel";
    // By the device's clock:
    static constexpr const char* kFirstSessionTime = "LocalAnalytics.FirstSession";
    static constexpr const char* kLastSessionStart = "LocalAnalytics.LastSessionStart";
    static constexpr const char* kLastSessionEnd = "LocalAnalytics.LastSessionEnd";
    static constexpr const char* kLastSessionStartTime = "LocalAnalytics.LastSessionStartTime";

    /// The player was away for a moment only. Can be asked as soon as the window is back.
    bool IsContinuedSession();

    // --- News for the record
    void ReportLevelPlay(int level);
    /// Adds what an older copy knows, once: from then on both began on the same date.
    void RetrievedFromCloud(const Data& cloud);
    /// For a tester who travels in time. The real count comes back when the travel ends.
    void test_changeUniqueDays(int uniqueDaysPlay);
    void ResetFreshUser(); // the account was deleted

    // --- What others want to know
    static int64_t ValidateLevel(int64_t level) {
        return level >= 1 && level <= UnlockLevels::LAST_LEVEL ? level : 0;
    }
    static DateTime GetNowTime() { return App().DeviceTime(); }
    /// Whether the game was opened for the first time less than that many seconds ago.
    static bool IsNewFreshUser(double maxTime = 100);
    static bool IsRewardedVideoSeen();
    static void SetRewardedVideoSeen(bool wasSeen);
    static int64_t GetDollarsInAppPurchase() { return Known().TierValue; }
    static bool IsPaidUser() { return Known().TierValue > 0; }
    static double GetTotalDollarsValue() { return Known().IapRevenue + Known().AdRevenue; }
    static int64_t GetAppSessionCount() { return Known().SessionCount; }
    static double GetTotalTimePlayed() { return Known().TotalPlayTimeMin; }
    static double GetTotalDaysPlayed() { return double(Known().NumUniqueDays); }
    static DateTime GetFirstSessionTime();

    TimeSpan GetTimeSinceLastSession() const { return GetNowTime() - lastSessionTimeStart; }
    DateTime GetLastSessionCloseTime() const { return lastSessionTimeClose; }
    // Seconds: of play since the window came back, and since the game started, and those including pauses.
    double GetSessionPlayTimeFromLastResumeInSeconds() const { return App().clock.gameTime - startTime; }
    double GetSessionPlayTimeInSeconds() const { return App().clock.gameTime - origStartTime; }
    double GetSessionPlayTimeInRealtimeSeconds() const {
        return App().clock.realTime - origStartTimeExcludingBgTime;
    }
    static std::string GetGameStartTimeInString();

    void Init() override;
    void Save() override;
    void RefreshPause() override { ComeBack(); }
    void OnStep() override;

private:
    static Data& Known() { return Instance()->LocalData; }
    static Data NewRecord();
    void CountDay();
    void ComeBack();

    bool isDateUnsure = false; // the record began before anybody could tell the time
    int daysOfTravel = 0;      // how many of the unique days nobody has played
    bool isContinued = false, isSessionCounted = false, isAway = false;
    double startTime = 0, origStartTime = 0, countedUntil = 0; // in game time
    double origStartTimeExcludingBgTime = 0, exitTime = 0;     // in real time
    DateTime exitDate;                                         // of the same moment
    DateTime lastSessionTimeStart, lastSessionTimeClose;       // of the session before
};

} // namespace orbrush
