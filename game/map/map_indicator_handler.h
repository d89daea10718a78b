#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

class LevelSelectController;
class MapCameraControl;

/// Brings the player's icon onto the map, and its copy that leads back to it.
class MapIndicatorHandler : public Component {
public:
    static constexpr const char* MAP_INDICATOR_INITIALS = "MapCharacterIcon_";
    static constexpr const char* MIDDLE_SCREEN_INDICATOR_INITIALS = "PlayerIcon[Off]_";

    Ref<LevelSelectController> levelSelectController;
    Ref<MapCameraControl> mapCameraControl;
    Ref<Object> mapCharacterIconParent, middleScreenMapCharacterIconParent;
    std::string resourcePath, themeName;

    void UpdateMapIcons();
    void HomeButtonClicked();

    void OnEnabled() override { UpdateMapIcons(); }
    static void Describe(Members& members);
};

} // namespace orbrush
