#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"
#include "game/ui/effects/self_destroy.h"

#include <vector>

namespace orbrush {

/// Shows effects for a while: all of its templates, or any one of them, at each of its places.
class PrefabSpawner final : public Component {
public:
    enum SpawnType { ALL, ANY };

    float maxLife = 5; // seconds
    SpawnType spawnType = ALL;
    std::vector<ObjectTemplate> prefabToSpawn;
    SelfDestroy::KillType killType = SelfDestroy::DESTROY; // DEACTIVATE uses the same copies again
    bool autoSpawnStopWithEnable = false;
    std::vector<Ref<Object>> spawnPositions; // parents of the copies; none: itself
    bool destroyFromSetting = false;         // not for players who have switched animations off

    void Spawn();
    void Stop();
    void Clear();

    /// Each template below each parent, template by template.
    static std::vector<Ref<Object>> SpawnPrefabs(const std::vector<ObjectTemplate>& prefabs,
                                                 const std::vector<Ref<Object>>& parents,
                                                 SelfDestroy::KillType kill, float life);
    static Ref<Object> SpawnPrefab(const ObjectTemplate& prefab, Object& parent, SelfDestroy::KillType kill,
                                   float life);

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    bool ShowAgain();

    std::vector<Ref<Object>> myObjs; // of the last spawn
};

std::vector<IntegerType::Name> NamesOf(PrefabSpawner::SpawnType);

} // namespace orbrush
