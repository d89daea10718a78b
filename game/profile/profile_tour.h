#pragma once

#include "engine/object/component.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/map/show_ad_popup.h"

#include <vector>

namespace orbrush {

/// Shows the player around in the profile, once: a hint at each tab, and faces and a first frame at the end.
/// It lies over the whole pop-up meanwhile.
class ProfileTour final : public Component {
public:
    Ref<Object> statsTutObj, achievementTutObj, customizeTutObj;

    /// Points at the portrait on the map, which leads into the tour.
    static ShowAdPopup::Wait Offer();

    void Begin();
    void ShowAchievementTutorial();
    void ShowCustomizeTutorial();
    void GiveFreeAvatarAndFrames();

    static std::vector<GiftReward> GetFreeRewardsAfterTutorial();
    static void Describe(Members& members);

private:
    void ShowHint(const Ref<Object>& hint);
};

} // namespace orbrush
