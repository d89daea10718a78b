#include "game/map/map_world_manager.h"

#include "engine/draw/camera.h"
#include "game/core/log.h"
#include "game/core/scene_manager.h"
#include "game/map/map_world.h"
#include "game/map/select_level.h"
#include "game/map/side_map.h"
#include "game/services/constants.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<MapWorldManager> MAP_WORLD_MANAGER("MapWorldManager");
} // namespace

void MapWorldManager::Describe(Members& members) {
    Component::Describe(members);
    members.Add("eventCamera", &MapWorldManager::eventCamera);
}

int MapWorldManager::GetSceneIdFromWorld(int world) {
    return world <= 1 ? Constants::Levels::MAP_WORLD : (world - 1) % 2 + Constants::Levels::MAP_WORLD;
}

Ref<MapWorld> MapWorldManager::GetWorldFromId(int worldId) const {
    if (auto world = worlds.find(worldId); world != worlds.end())
        return world->second;
    ZibLog::Error("Returning null world:" + std::to_string(worldId));
    return nullptr;
}

Ref<SelectLevel> MapWorldManager::GetLevelButton(int level) const {
    return IsLevelLoaded(level) ? GetWorldFromId(GetWorldIdFromLevel(level))->GetLevel(level) : nullptr;
}

void MapWorldManager::GetLevelAsync(int level, LevelAction onLoaded) {
    if (SideMap::IsShown())
        return;
    const int world = GetWorldIdFromLevel(level);
    if (IsWorldLoaded(world)) {
        if (onLoaded)
            onLoaded(GetWorldFromId(world)->GetLevel(level));
    } else if (onLoaded) {
        GetWorldAsync(world, [level, onLoaded = std::move(onLoaded)](Ref<MapWorld> loaded) {
            onLoaded(loaded->GetLevel(level));
        });
    } else if (!IsAwaited(world)) {
        GetWorldAsync(world, nullptr);
    }
}

void MapWorldManager::GetWorldAsync(int world, WorldAction onWorldLoaded) {
    AddWorldIdToQueue(world, std::move(onWorldLoaded));
    LoadWorld();
}

void MapWorldManager::GetSideMapAsync(int scene, WorldAction onWorldLoaded) {
    StartRoutine(LoadSideMap(scene, std::move(onWorldLoaded)));
}

void MapWorldManager::AddWorldIdToQueue(int worldID, WorldAction onWorldLoaded) {
    worldIdQueue.push_back({worldID, std::move(onWorldLoaded)});
}

void MapWorldManager::LoadWorld() {
    if (worldIdQueue.empty())
        return ZibLog::Warn("No world to load");
    StartRoutine(LoadAllWorldsAsync());
}

void MapWorldManager::ForgetWorld(int worldId) {
    if (auto world = worlds.find(worldId); world != worlds.end()) {
        world->second->GetObject().Destroy();
        worlds.erase(world);
    }
}

bool MapWorldManager::IsAwaited(int worldId) const {
    return std::find(loadingWorlds.begin(), loadingWorlds.end(), worldId) != loadingWorlds.end() ||
           std::any_of(worldIdQueue.begin(), worldIdQueue.end(),
                       [=](auto& info) { return info.Id == worldId; });
}

Routine MapWorldManager::LoadAllWorldsAsync() {
    while (!worldIdQueue.empty()) {
        MapWorldLoadingInfo next = std::move(worldIdQueue.front());
        worldIdQueue.pop_front();
        co_await LoadWorldAsync(std::move(next));
    }
}

Routine MapWorldManager::LoadWorldAsync(MapWorldLoadingInfo info) {
    const int id = info.Id;
    auto isLoading = [=, this] {
        return std::find(loadingWorlds.begin(), loadingWorlds.end(), id) != loadingWorlds.end();
    };
    co_await Until([=] { return !isLoading(); }); // for somebody else
    while (!IsWorldLoaded(id)) {
        loadingWorlds.push_back(id);
        const bool isSideMap = SideMap::IsShown();
        const int scene = isSideMap ? SideMap::Now()->SceneIndex() : GetSceneIdFromWorld(id);
        const std::shared_ptr<SceneLoad> load = ZibSceneManager::LoadSceneAsyncAdditiveById(scene);
        co_await Until([=] { return load->isDone; });
        bool isHere = false;
        Guarded("a world of the map", [&] { isHere = TakeWorld(*load, id, isSideMap); });
        std::erase(loadingWorlds, id);
        if (!isHere)
            co_await RealSeconds(RETRY_TIME);
    }
    if (info.OnLoaded)
        Guarded("a call for a world of the map", [&] { info.OnLoaded(GetWorldFromId(id)); });
}

Routine MapWorldManager::LoadSideMap(int scene, WorldAction onWorldLoaded) {
    if (!IsWorldLoaded(SIDE_MAP)) {
        loadingWorlds.push_back(SIDE_MAP);
        const std::shared_ptr<SceneLoad> load = ZibSceneManager::LoadSceneAsyncAdditiveById(scene);
        co_await Until([=] { return load->isDone; });
        const bool isHere = TakeWorld(*load, SIDE_MAP, true);
        std::erase(loadingWorlds, SIDE_MAP);
        if (!isHere)
            co_return;
    }
    if (onWorldLoaded)
        onWorldLoaded(GetWorldFromId(SIDE_MAP));
}

/// Several scenes of one build index may be open at once, so it goes by the load, not by the index.
bool MapWorldManager::TakeWorld(const SceneLoad& load, int worldId, bool isSideMap) {
    if (load.failed || !load.scene) {
        ZibLog::Error("Can't load the map's scene " + load.name);
        return false;
    }
    const Ref<MapWorld> world = load.scene->Find<MapWorld>(true);
    if (world) {
        isSideMap ? world->Place(worldId, GetObject()) : world->SetWorldId(worldId, GetObject());
        worlds[worldId] = world;
    } else {
        ZibLog::Warn("There is no world in the map's scene " + load.name);
    }
    App().scenes.Unload(*load.scene);
    return bool(world);
}

void MapWorldManager::OnStarted() {
    if (!eventCamera)
        eventCamera = Camera::Main();
}

void MapWorldManager::OnDisabled() {
    StopRoutines();
    loadingWorlds.clear();
    worldIdQueue.clear();
}

} // namespace orbrush
