#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/tournament/tournament_rewards.h"
#include "game/tournament/tourney_reminders.h"
#include "game/tournament/waiting_stars.h"

namespace orbrush {

class LevelPlay;
struct WonLevel;

/// Players compare the stars that they win in a week: each in a league, and all with the whole world. The
/// makers' service keeps the boards. The game tells it of better stars, asks for the boards now and then, and
/// pays for the final ranks, once.
///
/// The tournament that the player was in is held until its prizes are paid; then comes the one that runs.
class ZibasTournamentManager final : public ZibSingletonUpdater<ZibasTournamentManager> {
public:
    static constexpr const char *TOURNEY_UNLOCK_KEY = "ZibasTourneyManager.IsTourneyUnlocked",
                                *PP_TOURNEY_INFO = "Tourney.PP_TOURNEY_INFO",
                                *PP_TOURNEY_SCORE = "Tourney.PP_TOURNEY_SCORE",
                                *PP_PAID_PRIZE = "Tourney.PP_PAID_PRIZE";
    static constexpr double DEFAULT_REFRESH_SECONDS = 3600;
    static constexpr float UPDATE_REFRESH_SEC = 60;

    static constexpr Notice<> OnPrizeAvailable;
    static constexpr Notice<> OnLeaderboardRefresh;

    // --- Can be asked at any time
    static bool IsTourneyEnable();
    /// Whether the player has been shown into it.
    static bool GetIsTourneyUnlocked();
    static void SetIsTourneyUnlocked();
    static bool CanShowTourneyUI() { return IsTourneyEnable() && GetIsTourneyUnlocked(); }
    static TimeSpan GetOnGoingTourneyRemainingTime(); // below zero: it is over
    static int GetOngoingTourneyLeagueRank();
    static bool IsRewardPending();

    // --- The boards
    std::optional<TourneyLeaderboard> globalLb;
    std::optional<TourneyLeagueLeaderboard> leagueLb; // with the player's newest stars
    bool IsMyScoreOldOnLeaderboard = false;           // the service didn't have them yet
    bool IsLeagueLbValid() const { return leagueLb && !leagueLb->IsTableEmpty(); }
    bool IsFetching() const { return isFetchingLeaderboard; }
    int GetStarOfPlayer() const;

    /// Asks for them, unless that was done within so many seconds.
    void RefreshLeaderboard(double gapSeconds);
    /// The same, at once when the tournament is over or unknown.
    void RefreshWhenDue();
    void OnTourneyButtonTapped() { RefreshLeaderboard(IsMyScoreOldOnLeaderboard ? 1 : 30); }

    // --- The prizes
    enum class Board { League, Global };
    std::optional<Prize> LeaguePrize, GlobalPrize; // won, and not paid yet
    /// These boards' prizes are the player's, as those gifts. They are pending from then on. The last one
    /// ends the tournament.
    void Pay(const std::vector<Board>& boards, std::vector<GiftReward>& gifts);
    /// In the meantime the boards stay as they are.
    void OnAwardPopUpOpen() { isAwardPopUpOpen = true; }
    void OnAwardPopUpClosed();

    const std::optional<TourneyInfo>& Tourney() const { return tourney; }
    bool IsClientEnded() const;
    void ClearAllData();

    static constexpr int STARS_OF_LEVEL = 3;
    /// As if so many levels had been won that nobody has. The service takes no more of them in one call.
    void WinTestLevels(int count);

    void Init() override;
    void ZibUpdate() override;

private:
    void NoteTime(const LevelPlay&, WonLevel& won);
    void ReportTourneyScore(const WonLevel& won);
    void TellStars(const WonLevel&) { UploadTourneyScore(); }
    void IdentityChanged();

    void ApplyBoards(GetLeaderboardResponse reply);
    void FindPrizes();
    void CorrectLeagueBoard();
    bool IsInvalidScore() const;

    void UploadTourneyScore();
    bool CanUpload();
    void ApplyScore(const SaveTourneyScoreResponse& reply);

    void OnPrizeAwarded();
    void EndTourney();
    void ForgetTourney();

    std::optional<TourneyInfo> tourney;
    std::optional<TourneyScore> score;
    WaitingStars waiting;
    TourneyReminders reminders;
    DateTime lastRefreshLeaderboard;
    bool isServerEnded = false;
    bool isFetchingLeaderboard = false, isUploadingScore = false, isAwardPopUpOpen = false;
    bool mustTellAgain = true; // of waiting stars: the service may not have heard of them
    int testLevels = 0;        // that were won so far
};

inline ZibasTournamentManager& Tournament() {
    return *ZibasTournamentManager::Instance();
}

EnumNames NamesOf(ZibasTournamentManager::Board);

} // namespace orbrush
