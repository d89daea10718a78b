#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/sprite_catalogue.h"

namespace orbrush {

/// How the levels of one region of the map look and sound.
struct GameViewLoop {
    std::string name;
    LevelButtonTheme levelButton = LevelButtonTheme::Blue_Button;
    std::string bgSprite, bgMusic;
};

/// The looks of the regions, which come round again along the map.
class ViewManager : public ZibSingletonSafe<ViewManager> {
public:
    std::vector<GameViewLoop> gameViewsLoop;
};

} // namespace orbrush
