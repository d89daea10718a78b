#pragma once

namespace orbrush {

/// Whom the game shows advertisements that they didn't ask for: nobody who has ever paid.
struct AdAudience {
    /// From 0, who never paid, to 1: by what was bought on this device, and what the makers' service knows.
    static float GetPremimumFactor();
    static bool IsPremiumUser();
    static bool CanShowAds();
    /// The device runs short of memory.
    static bool AreAdsDisabled();
};

} // namespace orbrush
