#pragma once

#include "engine/motion/tween.h"
#include "game/ads/ad_audience.h"
#include "game/ads/ad_network.h"
#include "game/core/singleton.h"
#include "game/services/adv_manager.h"

namespace orbrush {

/// Stands behind the door of AdvManager: starts the service, keeps a video at hand, shows it, and sees to it
/// that the player gets what was promised for it, once.
class AdDirector : public ZibSingleton<AdDirector>, public IAdvManager {
public:
    bool HasRewardedVideo() override;
    void ShowRewardedVideo(const AdPlacement& location, Action rewardPlayer, Action onRewardFail,
                           Action keepReward, Question isStillWanted) override;
    VideoObstacle WhyNoVideo() const override;
    void AskForConsent() override;
    bool IsAdRequestInProgress() const override { return isAdRequestInProgress; }
    bool CanShowAds() const override { return AdAudience::CanShowAds(); }
    bool ShowAd(AdLocation location, float delay) override;

    /// One after the other: whether nothing speaks against loading one now.
    bool CanLoad() const;
    bool IsAdShowing() const { return isAdShowing; }
    double LastRewardedShown() const { return lastRewardedShown; } // real time

    // The screen is somebody else's for a while: the game is silent and stands still.
    void Prepare();
    void AdOpen();
    void AdClosed();
    /// The same for a tester's video, with the question for its reward.
    void FakeAdClose();

    void Init() override;
    void RefreshPause() override;

private:
    // Seconds before the next one is fetched; the last ones: after none was to be had.
    static constexpr float FIRST_CACHE = 15, NEXT_CACHE = 2, RETRY_CACHE = 30;
    static constexpr float REWARD_CHECK = 1; // after a video, in which its reward may still come

    /// What was promised for a video.
    struct Promise {
        int showing = 0;
        Action toReward, adCloseWithoutReward, toKeep;
        Question isStillWanted;
        bool awardReward = false; // it was watched to its end
    };

    Routine AskWhenSceneIsSeen(); // for consent
    Routine Begin();
    void OnInitialized();
    void CacheVideo(float delay);

    void VideoOpened(AdNetwork network);
    void VideoEarned(int showing);
    void VideoEarnedLate();
    void VideoClosed(AdNetwork network);
    void VideoFailedToShow(AdNetwork network, const std::string& error);
    void VideoPaid(AdNetwork network, double revenue, const std::string& precision);
    void Settle(const std::string& network);

    bool isInited = false;
    bool isVideoWanted = false; // somebody has asked for one, perhaps before the service was there
    bool isAdShowing = false;
    double lastRewardedShown = 0;
    bool isAdRequestInProgress = false;
    int RewardedVideoAdCounter = 0; // in this session
    AdPlacement rewardedVideoLastLocation;
    Promise promise;
    Promise unkept; // the last one that ended without a reward, which may still come
    TweenHandle cacheVideo;
};

} // namespace orbrush
