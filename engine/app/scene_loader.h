#pragma once

#include "engine/object/signal.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

class Scene;
class Templates;
class World;

/// A load that goes on: `co_await Until([=] { return load->isDone; })`.
struct SceneLoad {
    std::string name;
    int buildIndex = -1;
    bool additive = false;
    float progress = 0;
    bool isDone = false;
    bool failed = false;
    bool allowActivation = true; // while false it waits at 0.9
    Scene* scene = nullptr;      // when done
};

/// Opens and closes scenes between frames, so that no caller loses the ground it stands on.
class SceneLoader {
public:
    SceneLoader(World& world, Templates& templates) : world(world), templates(templates) {}

    std::shared_ptr<SceneLoad> Load(int buildIndex, bool additive = false);
    std::shared_ptr<SceneLoad> Load(const std::string& name, bool additive = false);
    void Unload(Scene& scene);

    Signal<Scene&, bool> Loaded; // the scene, and whether it was added to others
    Signal<Scene&> ActiveChanged;

    /// Between two frames.
    void Step();
    /// Whether the last step has changed the whole screen: nothing on it has started yet.
    bool HasJustOpened() const { return hasJustOpened; }

private:
    void Open(SceneLoad& load);

    World& world;
    Templates& templates;
    std::vector<std::shared_ptr<SceneLoad>> loads;
    std::vector<Scene*> leaving;
    bool hasJustOpened = false;
};

} // namespace orbrush
