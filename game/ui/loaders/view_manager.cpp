#include "game/ui/loaders/view_manager.h"

#include "game/core/store/json_convert.h"

namespace orbrush {

static const ComponentName<ViewManager> VIEW_MANAGER("ViewManager");

void GameViewLoop::Describe(Members& m) {
    m.Add("name", &GameViewLoop::name);
    m.Add("levelButton", &GameViewLoop::levelButton);
    m.Add("bgSprite", &GameViewLoop::bgSprite);
    m.Add("bgMusic", &GameViewLoop::bgMusic);
}

void ViewManager::Init() {
    if (auto views = ZibJsonConvert::ReadResource<std::vector<GameViewLoop>>("settings/game_views.json"))
        gameViewsLoop = *std::move(views);
}

} // namespace orbrush
