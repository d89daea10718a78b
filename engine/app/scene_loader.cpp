#include "engine/app/scene_loader.h"

#include "engine/base/log.h"
#include "engine/object/world.h"
#include "engine/scene/templates.h"

#include <algorithm>

namespace orbrush {

std::shared_ptr<SceneLoad> SceneLoader::Load(int buildIndex, bool additive) {
    std::shared_ptr<SceneLoad> load = Load(templates.SceneName(buildIndex), additive);
    load->buildIndex = buildIndex;
    return load;
}

std::shared_ptr<SceneLoad> SceneLoader::Load(const std::string& name, bool additive) {
    auto load = std::make_shared<SceneLoad>();
    load->name = name;
    load->additive = additive;
    loads.push_back(load);
    return load;
}

void SceneLoader::Unload(Scene& scene) {
    leaving.push_back(&scene);
}

void SceneLoader::Step() {
    hasJustOpened = false;
    for (Scene* scene : std::exchange(leaving, {}))
        if (std::any_of(world.Scenes().begin(), world.Scenes().end(),
                        [&](auto& open) { return open.get() == scene; }))
            world.RemoveScene(*scene);

    for (const std::shared_ptr<SceneLoad>& load : std::vector(loads)) {
        load->progress = 0.9f;
        if (load->allowActivation)
            Open(*load);
    }
    std::erase_if(loads, [](auto& load) { return load->isDone; });
}

void SceneLoader::Open(SceneLoad& load) {
    if (load.name.empty() || templates.SceneIndex(load.name) == -1) {
        LogError("there is no scene " + (load.name.empty() ? std::to_string(load.buildIndex) : load.name));
        load.failed = load.isDone = true;
        return;
    }
    if (!load.additive)
        while (!world.Scenes().empty())
            world.RemoveScene(*world.Scenes().back());

    Scene& scene = world.AddScene(load.name, templates.SceneIndex(load.name));
    load.buildIndex = scene.buildIndex;
    templates.Build(load.name, scene);
    load.scene = &scene;
    load.progress = 1;
    load.isDone = true;
    hasJustOpened = hasJustOpened || !load.additive;
    Loaded(scene, load.additive);
    if (!load.additive)
        ActiveChanged(scene);
}

} // namespace orbrush
