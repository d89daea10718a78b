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
    m.Add("music", &MapLand::music);
}

const MapLand* ViewManager::LandOfLevel(int level) const {
    if (mapLands.empty() || level < 1)
        return nullptr;
    const int place = (level - 1) % mapLands.back().lastLevel + 1;
    return &*std::ranges::find_if(mapLands, [=](const MapLand& l) { return place <= l.lastLevel; });
}

int ViewManager::ViewOfLevel(int level) const {
    const MapLand* land = LandOfLevel(level);
    if (!land)
        return -1;
    const auto view = std::ranges::find(gameViewsLoop, land->view, &GameViewLoop::name);
    return view == gameViewsLoop.end() ? -1 : int(view - gameViewsLoop.begin());
}

std::string ViewManager::MusicOfLevel(int level) const {
    const int view = ViewOfLevel(level);
    if (view < 0)
        return "";
    const std::string& own = LandOfLevel(level)->music;
    return own.empty() ? gameViewsLoop[size_t(view)].bgMusic : own;
}

void ViewManager::Init() {
    if (auto views = ZibJsonConvert::ReadResource<std::vector<GameViewLoop>>("settings/game_views.json"))
        gameViewsLoop = *std::move(views);
    if (auto lands = ZibJsonConvert::ReadResource<std::vector<MapLand>>("settings/map_lands.json"))
        mapLands = *std::move(lands);
}

} // namespace orbrush
