/*
 * Passes scene loads on to the application's loader and keeps the last two build indices in a
 * service of the application.
 */
#include "game/core/scene_manager.h"

#include "engine/app/application.h"

namespace orbrush {
namespace {
struct SceneIndices {
    int previous = 0, current = 0;
};
} // namespace

int ZibSceneManager::PreSceneIndex() {
    return App().Service<SceneIndices>().previous;
}
int ZibSceneManager::CurrSceneIndex() {
    return App().Service<SceneIndices>().current;
}

std::shared_ptr<SceneLoad> ZibSceneManager::LoadSceneAsync(int sceneBuildIndex) {
    // Must come before Load, while the scene being left is still the active one. An additive load
    // doesn't touch the indices.
    App().Service<SceneIndices>() = {App().world.ActiveScene().buildIndex, sceneBuildIndex};
    return App().scenes.Load(sceneBuildIndex);
}

std::shared_ptr<SceneLoad> ZibSceneManager::LoadSceneAsyncAdditiveById(int sceneId) {
    return App().scenes.Load(sceneId, true);
}

} // namespace orbrush
