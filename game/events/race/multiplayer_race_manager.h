#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/kit/event_record.h"
#include "game/events/race/race_record.h"
#include "game/reminders/kept_reminder.h"

#include <optional>

namespace orbrush {

/// Every thirty levels the player can race four others to a level further on. Who they are and how fast was
/// drawn before it began; from then on only the clock moves them.
class MultiplayerRaceManager : public ZibSingleton<MultiplayerRaceManager> {
public:
    using BasePlayer = MultiplayerRace::BasePlayer;
    static constexpr const char *LOCAL_DATA = "MultiplayerRaceManager.LocalData",
                                *TOP_COUNTRIES = "MultiplayerRaceManager.TopCountries",
                                *TOTAL_RACES = "MultiplayerRaceManager.TotalRaces",
                                *COOLDOWN = "MultiplayerRaceManager.RaceCoolDownTime",
                                *NOTIFICATION_ID = "MultiplayerRace.NotificationId";

    static constexpr Notice<> OnRaceStart;
    static constexpr Notice<> OnRaceDataRefresh; // also when it is over

    bool IsRaceStarted() const;
    bool IsRaceEnded() const { return localData && localData->HasPlayersFinishedRace(); }
    bool IsNewRacePopUpPending() const;

    int GetRaceStartLevel() const { return localData ? localData->RaceStartLevel : 0; }
    int GetRaceEndLevel() const { return localData ? localData->RaceEndLevel : 0; }
    /// The player among the rivals, the first place first.
    std::vector<BasePlayer> GetLeaderboard() const;
    int GetMyPositionInRace() const;
    int RankSeen = 0; // by the player on the map, in this run of the game
    /// What a place wins, or 0.
    static int PrizeOf(int place);
    /// Whether it is known where the rivals are.
    static bool IsTimeKnown();

    void CheckForNewRace();
    void SetBoolForNewRacePopUp(); // the player takes part
    void CancelNewRace();
    /// The prize is the player's from now on; gives it when there is one. The next race has to wait.
    std::optional<GiftReward> OnRaceEnd();
    /// It has ended while the map was open: its flag, rivals and button go, and the next visit tells how.
    void LeaveMap();
    /// The player has seen the rivals where they are now.
    void RivalsSeen();
    /// By whom the world is led: rivals come from their countries.
    void OnGlobalLeaderboardRefresh(const std::vector<std::string>& countries);

    void Init() override;
    void RefreshPause() override;

private:
    void JoinLevels();
    void JoinMap();
    void MapOpened();
    void Remind();
    int ScheduleReminder() const;
    int LevelsLeft() const;
    void CoolDown();
    static std::vector<std::string> Countries();

    EventRecord<MultiplayerRace::MultiplayerRaceData> localData{LOCAL_DATA};
    int raceCancelledForEndLvl = -1; // in this run of the game
    KeptReminder reminder{NOTIFICATION_ID, [this] { return ScheduleReminder(); },
                          KeptReminder::AFTER_A_VISIT};
};

inline MultiplayerRaceManager& Race() {
    return *MultiplayerRaceManager::Instance();
}

} // namespace orbrush
