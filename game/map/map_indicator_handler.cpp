#include "game/map/map_indicator_handler.h"

#include "game/core/asset_bundle_manager.h"
#include "game/core/kinds/theme_code.h"
#include "game/core/log.h"
#include "game/core/scene_manager.h"
#include "game/map/level_select_controller.h"
#include "game/map/map_camera_control.h"
#include "game/services/constants.h"
#include "game/ui/images/duplicate_image.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<MapIndicatorHandler> MAP_INDICATOR_HANDLER("MapIndicatorHandler");

std::string LowerCase(std::string text) {
    std::transform(text.begin(), text.end(), text.begin(),
                   [](unsigned char c) { return char(std::tolower(c)); });
    return text;
}

} // namespace

void MapIndicatorHandler::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, MapIndicatorHandler, levelSelectController, mapCameraControl,
                     mapCharacterIconParent);
    members.Add("middleScreenMapCharacterIconParent",
                &MapIndicatorHandler::middleScreenMapCharacterIconParent);
    members.Operation("HomeButtonClicked", &MapIndicatorHandler::HomeButtonClicked);
}

void MapIndicatorHandler::UpdateMapIcons() {
    const ThemeCode theme = ThemeCode::Regular;
    themeName = TypeOf<ThemeCode>().Format(&theme);
    const Ref<ZibAssetBundleManager> bundles = ZibAssetBundleManager::Instance();
    auto make = [&](const char* initials, const Ref<Object>& parent, const char* complaint) -> Ref<Object> {
        const ObjectTemplate icon = bundles->GetPrefab(initials + themeName, LowerCase(themeName));
        if (!icon)
            ZibLog::Error(complaint);
        return icon ? icon.Copy(parent.Get()) : nullptr;
    };
    const Ref<Object> middleIcon = make(MIDDLE_SCREEN_INDICATOR_INITIALS, middleScreenMapCharacterIconParent,
                                        "Middle screen squirl icon is null");
    const Ref<Object> mapIcon =
        middleIcon ? make(MAP_INDICATOR_INITIALS, mapCharacterIconParent, "Map icon is null") : nullptr;
    if (!mapIcon)
        return;
    mapCameraControl->UpdateMapIconReferences(*middleIcon, *mapIcon);
    levelSelectController->UpdateMapIconReferences(mapIcon, &mapIcon->Child(0));
    const Ref<DuplicateImage> copy = middleIcon->GetBelow<DuplicateImage>(true);
    if (const Ref<Object> photo = mapIcon->FindBelow("Photo"); photo && copy)
        copy->UpdateReferenceImage(*photo);
}

void MapIndicatorHandler::HomeButtonClicked() {
    ZibSceneManager::LoadSceneAsync(Constants::Levels::MENU);
}

} // namespace orbrush
