#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/reason_label.h"

#include <map>

namespace orbrush {

/// What a player can do for a few coins.
enum class RewardAction { FB_LOGIN, FB_INVITE, FB_POST, TWITTER_POST, WATCH_VIDEO, INSTALL_APP };
EnumNames NamesOf(RewardAction);

/// Pays players who have come far and spent little for telling others of the game: for signing in to the
/// social network, for inviting friends, for a post; and for a video. What was earned waits until the player
/// collects it, however many rewards that are, and also when the game ends before.
class ZibSocialRewarder : public ZibSingleton<ZibSocialRewarder> {
public:
    // Timers
    static constexpr const char *socialRewardAdWatched = "socialRewardAdWatched",
                                *FbLoginKey = "SocialRewarder.FbLoginKey",
                                *FbInviteKey = "SocialRewarder.FbInviteKey",
                                *FbPostKey = "SocialRewarder.FbPostKey";
    static constexpr float FbLoginHours = 1000, FbInviteHours = 48, FbPostHours = 120, VIDEO_SECONDS = 300;
    static constexpr int FIRST_LEVEL = 50, MOST_SPENT = 25; // dollars: from there on there are none
    static constexpr const char* WAITING_KEY = "SocialRewarder.Waiting";

    // --- What is on offer
    bool CanShowRewards() const;
    bool IsRewardsAvailable() const; // signing in alone doesn't count
    bool IsAvailable(RewardAction action) const;
    /// Draws what each of them pays from now on.
    void SetCoinReward();
    int GetCoinReward(RewardAction action) const;
    int GetTotalRewardValue() const;

    /// Begins one that is available. That many coins come when it has gone well.
    void Act(RewardAction action, int coins);

    // --- What waits
    struct Waiting {
        int coins = 0;
        ReasonLabel reason = ReasonLabel::SocialRewardDefault;
        static void Describe(Members& members);
    };
    Waiting GetWaiting() const;
    bool IsRewardPending() const { return GetWaiting().coins > 0; }
    void Collect();
    /// A reward has come or was collected, or something else can be done now.
    static constexpr Notice<> RewardStatusChanged;

    void Init() override;

private:
    bool CanRewardFbLogin() const;
    bool CanRewardInvite() const;
    bool CanRewardPostToFb() const;
    bool CanShowVideo() const;
    void OnFbLogin();
    void Invited(int coins, bool isSuccess);
    void Posted(int coins, bool isSuccess);
    void ShowVideo(int coins);
    void RewardOnce(const char* timer, float hours, int coins, ReasonLabel reason);
    void RewardUser(int coins, ReasonLabel reason);

    std::map<RewardAction, int> coinRewards;
    int pendingFbLoginReward = 0; // when the player signs in because of it
};

} // namespace orbrush
