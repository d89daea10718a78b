#include "game/ui/loaders/view_manager.h"

#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ViewManager> VIEW_MANAGER("ViewManager");

void GameViewLoop::Describe(Members& m) {
    m.Add("name", &GameViewLoop::name);
    m.Add("levelButton", &GameViewLoop::levelButton);
    m.Add("bgSprite", &GameViewLoop::bgSprite);
    m.Add("bgMusic", &GameViewLoop::bgMusic);
}

void MapLand::Describe(Members& m) {
    m.Add("lastLevel", &MapLand::lastLevel);
    m.Add("view", &MapLand::view);
}

int ViewManager::ViewOfLevel(int level) const {
    if (mapLands.empty() || level < 1)
        return -1;
    const int place = (level - 1) % mapLands.back().lastLevel + 1;
    const auto land = std::ranges::find_if(mapLands, [=](const MapLand& l) { return place <= l.lastLevel; });
    const auto view = std::ranges::find(gameViewsLoop, land->view, &GameViewLoop::name);
    return view == gameViewsLoop.end() ? -1 : int(view - gameViewsLoop.begin());
}

void ViewManager::Init() {
    if (auto views = ZibJsonConvert::ReadResource<std::vector<GameViewLoop>>("settings/game_views.json"))
        gameViewsLoop = *std::move(views);
    if (auto lands = ZibJsonConvert::ReadResource<std::vector<MapLand>>("settings/map_lands.json"))
        mapLands = *std::move(lands);
}

} // namespace orbrush
