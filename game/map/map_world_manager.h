#pragma once

#include "game/core/singleton.h"
#include "game/core/unlock_levels.h"

#include <deque>
#include <functional>
#include <map>
#include <vector>

namespace orbrush {

class Camera;
class MapWorld;
class SelectLevel;
struct SceneLoad;

/// A world that somebody waits for.
struct MapWorldLoadingInfo {
    int Id = 0;
    std::function<void(Ref<MapWorld>)> OnLoaded; // may be empty
};

/// The map is a tower of worlds with 24 levels each. They are made of two scenes in turn, when the camera
/// comes near; each becomes a child of this object, in its place.
class MapWorldManager : public ZibSingletonScene<MapWorldManager> {
public:
    static constexpr float WORLD_Y_SIZE = 43; // before the map is scaled to the screen
    static constexpr int WORLD_SIZE = UnlockLevels::WORLD_SIZE;
    static constexpr int SIDE_MAP = 20; // the id of an event's, which is there without any other

    using LevelAction = std::function<void(Ref<SelectLevel>)>;
    using WorldAction = std::function<void(Ref<MapWorld>)>;

    Ref<Camera> eventCamera;             // the main one unless set
    std::map<int, Ref<MapWorld>> worlds; // that are loaded, by their ids
    std::vector<int> loadingWorlds;
    std::deque<MapWorldLoadingInfo> worldIdQueue;

    static int GetWorldIdFromLevel(int level) { return (level - 1) / WORLD_SIZE + 1; }
    static int GetSceneIdFromWorld(int world);

    bool IsWorldLoaded(int worldId) const { return worlds.contains(worldId); }
    bool IsLevelLoaded(int level) const { return IsWorldLoaded(GetWorldIdFromLevel(level)); }
    Ref<MapWorld> GetWorldFromId(int worldId) const;
    /// Null while its world isn't loaded.
    Ref<SelectLevel> GetLevelButton(int level) const;

    /// At once when its world is there, else when it has come. Never while a side map is shown.
    void GetLevelAsync(int level, LevelAction onLoaded = nullptr);
    void GetWorldAsync(int world, WorldAction onWorldLoaded);
    void GetSideMapAsync(int scene, WorldAction onWorldLoaded);
    void AddWorldIdToQueue(int worldID, WorldAction onWorldLoaded);
    void LoadWorld();
    /// Lets a world go that nobody sees. It is loaded anew when it is needed.
    void ForgetWorld(int worldId);

    void OnStarted() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static constexpr float RETRY_TIME = 1; // seconds after a load that has failed

    bool IsAwaited(int worldId) const;
    Routine LoadAllWorldsAsync();
    Routine LoadWorldAsync(MapWorldLoadingInfo info);
    Routine LoadSideMap(int scene, WorldAction onWorldLoaded);
    bool TakeWorld(const SceneLoad& load, int worldId, bool isSideMap);
};

} // namespace orbrush
