#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/sprite_catalogue.h"

#include <string>
#include <vector>

namespace orbrush {

/// How the levels of one region of the map look and sound.
struct GameViewLoop {
    std::string name;
    LevelButtonTheme levelButton = LevelButtonTheme::Blue_Button;
    std::string bgSprite; // a template of the folder "backdrops"
    std::string bgMusic;  // a track
    static void Describe(Members& members);
};

/// The looks of the regions, which come round again along the map: resources/settings/game_views.json.
class ViewManager : public ZibSingletonSafe<ViewManager> {
public:
    std::vector<GameViewLoop> gameViewsLoop;

    void Init() override;
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
