#pragma once

#include "game/core/asset_bundle_manager.h"

namespace orbrush {

/// The tournament's windows, which lie over the map's pages. There is one of each.
class TourneyPopUpManager {
public:
    /// From then on the player is in.
    static Ref<Object> ShowWelcomePopUp();
    static void ShowTourneyMessageUI(const std::string& msg);
    static void ShowNoNetworkPopUp();
    static void ShowHelpPopUp();
    /// Nothing when no prize is due.
    static Ref<Object> ShowRewardPopUp();

    static Ref<Object> Show(const ObjectTemplate& window);
    /// The prizes that are shown are the player's, whether he has taken them or not.
    static void GiveTourneyReward();
    static void HideAll(); // at once
};

} // namespace orbrush
