#pragma once

#include "engine/app/application.h"
#include "engine/draw/pictures.h"

#include <memory>
#include <string>

namespace orbrush {

/// More of ZibSceneManager and ZibAssetBundleManager.
struct SpareLoads {
    /// A scene in addition to those that are open.
    static std::shared_ptr<SceneLoad> LoadSceneAsyncAdditive(const std::string& sceneName) {
        return App().scenes.Load(sceneName, true);
    }
    /// A level view's backdrop.
    static Picture GetGameBg(const std::string& name) { return App().pictures->Find("backdrop/" + name); }
};

} // namespace orbrush
