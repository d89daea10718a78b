#include "game/profile/editors/profile_editors.h"

#include "game/map/map_pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"

namespace orbrush {

void ProfileEditors::OpenName() {
    MapPopUps::Show(PopUpAssetLoader::GetNameEditorPopup());
}

void ProfileEditors::OpenFlag() {
    MapPopUps::Show(PopUpAssetLoader::GetTourneyFlagPopUp());
}

void ProfileEditors::OpenAvatar() {
    MapPopUps::Show(PopUpAssetLoader::GetAvtaarSelectionPopup());
}

} // namespace orbrush
