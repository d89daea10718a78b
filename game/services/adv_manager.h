#pragma once

#include "engine/object/notice.h"
#include "game/services/reports/revenue.h"

#include <functional>

namespace orbrush {

/// Moments at which the game itself may show an advertisement.
enum class AdLocation { QUEST_COMPLETE, SPIN_WHEEL, LOCAL_GIFT, MAP_FORCE, MENU_SCREEN };

/// Why there is no video to watch. Loading: it will come. SwitchedOff: by the player; NotOffered: by the
/// makers.
enum class VideoObstacle { Loading, SwitchedOff, NotOffered, Offline, Blocker, Declined };

/// Who shows advertisements: game/ads, when it has joined.
class IAdvManager {
public:
    using Action = std::function<void()>;
    using Question = std::function<bool()>;
    virtual ~IAdvManager() = default;
    virtual bool HasRewardedVideo() = 0;
    virtual void ShowRewardedVideo(const AdPlacement& location, Action rewardPlayer, Action onRewardFail,
                                   Action keepReward, Question isStillWanted) = 0;
    virtual VideoObstacle WhyNoVideo() const = 0;
    virtual void AskForConsent() = 0;
    virtual bool IsAdRequestInProgress() const = 0;
    virtual bool CanShowAds() const = 0;
    virtual bool ShowAd(AdLocation location, float delay) = 0;
};

/// To join: the economy, with anything else that a video brings.
/// The door to advertisements, for whoever gives something for a video or has a moment to spare. As long as
/// nobody stands behind it, there are none.
///
///     button->SetActive(AdvManager::HasRewardedVideo()); // again when VideosChanged tells
///     AdvManager::ShowRewardedVideo({"Quest_Refresh"}, [=] { quest->Refresh(); });
///
/// What a video earns is the player's when it has been seen to its end, also if the game ends before the
/// player is back. For gifts VideoGift sees to that (game/economy), for shots ExtraShots (game/level).
class AdvManager {
public:
    using Action = IAdvManager::Action;
    using Question = IAdvManager::Question;

    /// Whether there is a video to watch for a reward. Who asks has one loaded.
    static bool HasRewardedVideo();
    /// While there is none. NoVideo tells it to the player (game/ui/popup).
    static VideoObstacle WhyNoVideo();
    /// For who has declined advertisements, and now wants a video.
    static void AskForConsent();
    /// Ends with one of the first two calls, a moment after the player is back: the video was watched, or it
    /// was not. `keepReward` comes before `rewardPlayer`, while the video still fills the screen: it puts
    /// into the store what must not be lost.
    ///
    /// Some videos tell of their end only when the player is long back, after `onRewardFail`. `keepReward`
    /// comes then, too; and `rewardPlayer`, if `isStillWanted` says that the player is where it is of use.
    static void ShowRewardedVideo(const AdPlacement& location, Action rewardPlayer,
                                  Action onRewardFail = nullptr, Action keepReward = nullptr,
                                  Question isStillWanted = nullptr);
    /// Whether this player sees advertisements that he didn't ask for. Who has ever paid doesn't.
    static bool CanShowAds();
    /// A video has come, or one was seen.
    static constexpr Notice<> VideosChanged;
    /// One was watched to its end, for whatever reward.
    static constexpr Notice<> OnRewardedVideoAdSeen;
    /// A reward was told so late that nobody waits for it any more. What it earned is kept.
    static constexpr Notice<> RewardLeft;
    /// From the wish for a video until its reward: the player's eyes are elsewhere.
    static bool IsAdRequestInProgress();

    /// What the makers' service says the player has bought; 0 until it was asked.
    static float& GlobalTierValue();
    /// Who has served the last advertisement that filled the screen; "None" until it is there.
    static std::string& LastAdNetwork();
    /// Something on this device keeps advertisements away.
    static bool& IsAnyAdBlocker();

    /// Breaks that the player has sat through; whoever asks for patience begins again at 0.
    static constexpr const char* INTERSTITIAL_CLOSED_COUNT = "AdvManager.InterstitialClosedCount";
    static int InterstitialClosedCount();
    static void SetInterstitialClosedCount(int count);

    static void Join(const Ref<IAdvManager>& manager);
};

class AdvLocationManager {
public:
    /// Whether one was asked for. It may still not come.
    static bool ShowAd(AdLocation location, float delay);
};

} // namespace orbrush
