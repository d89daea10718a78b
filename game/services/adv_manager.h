#pragma once

#include <functional>
#include <string>

namespace orbrush {

/// Advertisements. There are none yet.
class AdvManager {
public:
    /// What the makers' service says the player has bought; 0 until it was asked.
    static float GlobalTierValue() { return 0; }

    /// Something on this device keeps advertisements away.
    static bool IsAnyAdBlocker() { return false; }

    /// Whether there is a video to watch for a reward. Who asks has one loaded.
    static bool HasRewardedVideo() { return false; }
    /// Ends with one of the two calls: the video was watched, or it was not.
    static void ShowRewardedVideo(const std::string& placement, const std::function<void()>& onReward,
                                  const std::function<void()>& onFailure) {
        onFailure();
    }
};

enum class AdLocation { QUEST_COMPLETE, SPIN_WHEEL, LOCAL_GIFT };

class AdvLocationManager {
public:
    /// Whether one will be shown.
    static bool ShowAd(AdLocation location, float delay) { return false; }
};

} // namespace orbrush
