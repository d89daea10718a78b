#include "game/profile/profile_tour.h"

#include "engine/draw/canvas.h"
#include "engine/store/obscured_store.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_overlay.h"
#include "game/map/map_ui.h"
#include "game/players/customization_data.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/player_info_panel.h"
#include "game/profile/profile_btn.h"
#include "game/ui/tutorial/tutorial_overlay.h"

namespace orbrush {
namespace {

const ComponentName<ProfileTour> TOUR("ProfileTour");

GiftReward Gift(GiftType type, int id) {
    GiftReward gift(type);
    gift.SetCustomItemId(id);
    return gift;
}

} // namespace

void ProfileTour::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ProfileTour, statsTutObj, achievementTutObj, customizeTutObj);
    m.Operation("ShowAchievementTutorial", &ProfileTour::ShowAchievementTutorial);
    m.Operation("ShowCustomizeTutorial", &ProfileTour::ShowCustomizeTutorial);
    m.Operation("GiveFreeAvatarAndFrames", &ProfileTour::GiveFreeAvatarAndFrames);
}

ShowAdPopup::Wait ProfileTour::Offer() {
    const Ref<ProfileBtn> button = App().world.Find<ProfileBtn>();
    if (!button || !MapUI::HasInstance() || CustomizationItemUnlockManager::IsTutorialShown())
        return ShowAdPopup::NOTHING;
    MapUI::Instance()->GetObject().Get<Canvas>()->Fit(); // the camera may have jumped since the last picture
    TutorialOverlay::Instance()->Show({.position = button->GetObject().Position(), .button = button});
    return [wasOpen = false]() mutable {
        const bool isOpen = bool(App().world.Find<PlayerInfoPanel>());
        const bool isOver = wasOpen && !isOpen;
        wasOpen |= isOpen;
        return isOver;
    };
}

void ProfileTour::Begin() {
    GetObject().SetActive(true);
    GetObject().GetAbove<PlayerInfoPanel>()->closeButton->SetActive(false);
    ShowHint(statsTutObj);
}

void ProfileTour::ShowHint(const Ref<Object>& hint) {
    for (const Ref<Object>& each : {statsTutObj, achievementTutObj, customizeTutObj})
        each->SetActive(each == hint);
}

void ProfileTour::ShowAchievementTutorial() {
    ShowHint(achievementTutObj);
    GetObject().GetAbove<PlayerInfoPanel>()->ShowAchievements();
}

void ProfileTour::ShowCustomizeTutorial() {
    ShowHint(customizeTutObj);
    GetObject().GetAbove<PlayerInfoPanel>()->ShowCustomizationPanel();
}

/// They are the player's from the moment in which the present opens, and then the tour is over, too.
void ProfileTour::GiveFreeAvatarAndFrames() {
    ShowHint(nullptr);
    GiftOverlay::Instance()->Show([this] {
        App().obscuredStore->Together([] {
            GiftManager::Instance()->GiveGiftsInBurst(GetFreeRewardsAfterTutorial(),
                                                      {GiftOverlay::Instance()->GiftPosition()});
            CustomizationItemUnlockManager::FinishTutorial();
        });
        GetObject().GetAbove<PlayerInfoPanel>()->closeButton->SetActive(true);
        GetObject().SetActive(false);
    });
}

std::vector<GiftReward> ProfileTour::GetFreeRewardsAfterTutorial() {
    std::vector<GiftReward> gifts;
    for (const AvatarInfo& avatar : CustomizationData::Instance().FreeAvatars)
        gifts.push_back(Gift(GiftType::AVATAR, avatar.uniqueid));
    gifts.push_back(Gift(GiftType::PROFILE_FRAME, 0));
    return gifts;
}

} // namespace orbrush
