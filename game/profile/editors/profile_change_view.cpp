#include "game/profile/editors/profile_change_view.h"

#include "engine/object/component_type.h"
#include "game/tournament/screens/tourney_popup_manager.h" // over all pages of the map
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {

static const ComponentName<ProfileChangeView> PROFILE_CHANGE_VIEW("ProfileChangeView");

void ProfileChangeView::Describe(Members& m) {
    Component::Describe(m);
    m.Operation("ChangeName", &ProfileChangeView::ChangeName);
    m.Operation("ChangeFlag", &ProfileChangeView::ChangeFlag);
    m.Operation("OnPlayerAvtarEditClick", &ProfileChangeView::OnPlayerAvtarEditClick);
}

void ProfileChangeView::OpenName() {
    TourneyPopUpManager::Show(PopUpAssetLoader::GetNameEditorPopup());
}

void ProfileChangeView::OpenFlag() {
    TourneyPopUpManager::Show(PopUpAssetLoader::GetTourneyFlagPopUp());
}

void ProfileChangeView::OpenAvatar() {
    TourneyPopUpManager::Show(PopUpAssetLoader::GetAvtaarSelectionPopup());
}

} // namespace orbrush
