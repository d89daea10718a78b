#pragma once

#include "engine/app/scene_loader.h"

#include <memory>

namespace orbrush {

/// Starts scene loads, and remembers from where the player comes.
class ZibSceneManager {
public:
    /// Build indices: where the player was when the last load began, and where it leads. 0 at the start.
    static int PreSceneIndex();
    static int CurrSceneIndex();

    /// In place of all open scenes: `co_await Until([=] { return load->isDone; })`.
    static std::shared_ptr<SceneLoad> LoadSceneAsync(int sceneBuildIndex);
    /// In addition to them.
    static std::shared_ptr<SceneLoad> LoadSceneAsyncAdditiveById(int sceneId);
};

} // namespace orbrush
