#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/reminders/kept_reminder.h"
#include "game/season_pass/pass_progress.h"

#include <optional>
#include <vector>

namespace orbrush {

struct WonLevel;

/// The season pass: a ladder of rewards that the player climbs by gold pins, which come with levels won at
/// the first try. Everybody has the free rewards; the pass that is bought opens a second one on each tier.
class PassManager : public ZibSingleton<PassManager> {
public:
    static constexpr const char* PP_PLAYER_PROGRESS_KEY = "PassManager.PlayerProgress";
    static constexpr const char* PP_PAID_SEASONS = "PassManager.PaidSeasons";

    static constexpr Notice<> OnEventStart;
    static constexpr Notice<> OnEventEnd;
    static constexpr Notice<> OnPassPurchased;
    static constexpr Notice<> OnRewardCollected;
    static constexpr Notice<int> OnTierChange;    // the new one, unless all are passed
    static constexpr Notice<int> MarkRewardTaken; // the tier

    // --- The season
    static DateTime Now();
    static PassSeason Season() { return PassSeason::Of(Now()); }
    static int TotalTiers() { return Season().Tiers(); }
    static DateTime EventEndTime() { return Season().End(); }
    static TimeSpan GetTimeRemaining() { return EventEndTime() - Now(); }
    static bool IsEventLive();
    static bool IsEventLocked();

    // --- The player
    const PlayerPassProgress& Progress() const { return playerProgress; }
    bool IsPassPurchased() const { return playerProgress.IsPassPurchased; }
    /// Live, and the player has been told.
    bool IsRunning() const;
    bool IsCurrentTierReady() const { return playerProgress.IsCurrentTierReady(Day()); }
    TimeSpan GetTimeRemainingForTierUnlock() const;
    bool CanCollect(int tier, bool isPaid) const { return playerProgress.CanCollect(tier, isPaid, Day()); }
    bool IsRewardAvailable() const { return IsEventLive() && playerProgress.IsRewardAvailable(Day()); }

    // --- What happens
    void StartEvent();
    void AddGoldPin(int level, bool isFirstPinTaken);
    void IncrementKeys(); // for testers
    /// Gives the rewards of a tier, each flying from its place, and opens the next tier. Nothing happens when
    /// they can't be had, or not any more.
    /// Another device of the player may have had them; then the tier is only passed.
    void Collect(int tier, bool isPaid, const std::vector<GiftManager::StartPosition>& from = {});
    /// A video was watched for the free rewards of a tier: they are had without another one, also when the
    /// game ends first.
    void KeepVideo(int tier);
    bool IsVideoSeen(int tier) const;
    /// The pass is paid for. Its first reward flies from firstRewardFrom.
    void OnPassPurchaseSuccess();
    GiftManager::StartPosition firstRewardFrom;
    /// The season for which the player has paid last, if it is still to come and he hasn't been told. Telling
    /// him is up to the caller.
    std::optional<PassSeason> TakeNextPaidSeason();

    // --- What the map shows when it opens
    bool CanShowEventStartPopUp() const { return IsEventLive() && !playerProgress.IsEventStartNotified; }
    bool CanShowEventEndPopUp() const { return !IsEventLocked() && playerProgress.IsEndUntold(Day()); }
    /// The season whose end is to be told: this one, or the last, which was over before the player came.
    std::optional<PlayerPassProgress> EndedSeason() const;
    /// The player is told of that.
    void FinishEvent();

    /// For the player's record in the cloud: this device's share of it, and what comes back. The accounts
    /// build the one whenever they upload, and call the other with each record that they have loaded.
    static PassData DataForServer();
    void DataRetrievedFromServer(const PassData& data);

    void Init() override;

private:
    void JoinTesters();
    int Day() const;
    void MapOpened();
    void LevelWon(const WonLevel& won);
    void CheckForNewEvent();
    void BeginSeason();
    /// All that was earned in the first so many tiers: it is paid without a tap.
    void PassUncollected(int tiers);
    void PassTier(int tier, bool isPaid, const std::vector<GiftReward>& gifts,
                  const std::vector<GiftManager::StartPosition>& from);
    int ScheduleSeasonPassNotification();
    void SaveLocal() const;

    PlayerPassProgress playerProgress;
    KeptReminder reminder{"PassManager.NotificationId", [this] { return ScheduleSeasonPassNotification(); }};
};

} // namespace orbrush
