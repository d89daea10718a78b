#include "game/profile/profile_btn.h"

#include "game/economy/unlock_manager.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/profile/customization_item_unlock_manager.h"
#include "game/profile/player_info_panel.h"
#include "game/profile/profile_tour.h"

namespace orbrush {
namespace {
const ComponentName<ProfileBtn> BUTTON("ProfileBtn");
} // namespace

void ProfileBtn::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    m.Add("state", &ProfileBtn::state).Required();
}

void ProfileBtn::JoinMap() {
    MapRoom::Join({.button = "profile/ProfileBtn", .group = MapGroup::Portrait, .isLive = CanShowNewProfile});
    ShowAdPopup::Ask(MapStep::ProfileTutorial, ProfileTour::Offer);
}

bool ProfileBtn::CanShowNewProfile() {
    return UnlockManager::MaxLevelUnlocked() > LAST_LEVEL_WITHOUT;
}

void ProfileBtn::OnEnabled() {
    CancelAutoPlayButton::OnEnabled();
    const Ref<CustomizationItemUnlockManager> newItems = CustomizationItemUnlockManager::Instance();
    newItems->NotifyPlayerForNewItem.Add(this, &ProfileBtn::ShowRedAlertForNewItem);
    ShowRedAlertForNewItem(newItems->IsAnyNewItemAvailable());
}

void ProfileBtn::OnDisabled() {
    CancelAutoPlayButton::OnDisabled();
    if (CustomizationItemUnlockManager::HasInstance())
        CustomizationItemUnlockManager::Instance()->NotifyPlayerForNewItem.Remove(
            this, &ProfileBtn::ShowRedAlertForNewItem);
}

void ProfileBtn::ShowRedAlertForNewItem(bool show) {
    show ? state->ShowReady() : state->ShowLabel("");
}

void ProfileBtn::OnClick() {
    CancelAutoPlayButton::OnClick();
    PlayerInfoPanel::Open();
}

} // namespace orbrush
