#pragma once

#include "game/core/singleton.h"
#include "game/ui/loaders/sprite_catalogue.h"

#include <string>
#include <vector>

namespace orbrush {

/// A place on the map: how levels there look and sound, and the level buttons of the region that is its turn.
struct GameViewLoop {
    std::string name;
    LevelButtonTheme levelButton = LevelButtonTheme::Blue_Button;
    std::string bgSprite; // a template of the folder "backdrops"
    std::string bgMusic;  // a track
    static void Describe(Members& members);
};

/// Levels that lie in one land of the map, up to this one.
struct MapLand {
    int lastLevel = 0;
    std::string view;  // the name of a GameViewLoop
    std::string music; // in place of the view's own
    static void Describe(Members& members);
};

/// The looks of the regions, which come round again along the map: resources/settings/game_views.json.
/// The map's pictures show several lands in a region; map_lands.json beside it tells where each begins.
class ViewManager : public ZibSingletonSafe<ViewManager> {
public:
    std::vector<GameViewLoop> gameViewsLoop;

    std::vector<MapLand> mapLands; // they come round again, too

    /// The place of gameViewsLoop in which a level is played; -1 when there is none.
    int ViewOfLevel(int level) const;
    /// Its track; empty when there is no such place.
    std::string MusicOfLevel(int level) const;

    void Init() override;
    static void Describe(Members& members) { Component::Describe(members); }

private:
    const MapLand* LandOfLevel(int level) const;
};

} // namespace orbrush
