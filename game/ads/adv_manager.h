#pragma once

namespace orbrush {

/// Advertisements. There are none yet.
class AdvManager {
public:
    /// What the makers' service says the player has bought; 0 until it was asked.
    static float GlobalTierValue() { return 0; }
};

enum class AdLocation { QUEST_COMPLETE, SPIN_WHEEL, LOCAL_GIFT };

class AdvLocationManager {
public:
    /// Whether one will be shown.
    static bool ShowAd(AdLocation location, float delay) { return false; }
};

} // namespace orbrush
