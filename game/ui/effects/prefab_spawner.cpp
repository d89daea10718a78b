/*
 * Puts copies of templates below parent objects and gives each a SelfDestroy that ends it after
 * its life. Spawn makes new copies, or with DEACTIVATE first tries to show the old ones again.
 * Stop ends them early, while Clear destroys and forgets them. These three share myObjs; the
 * static functions keep no list and leave the copies to their caller.
 */
#include "game/ui/effects/prefab_spawner.h"

#include "engine/object/component_type.h"
#include "game/core/random.h"
#include "game/core/store/setting.h"
#include "game/ui/effects/particle_sorting.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<PrefabSpawner> PREFAB_SPAWNER("PrefabSpawner");

} // namespace

std::vector<IntegerType::Name> NamesOf(PrefabSpawner::SpawnType) {
    return {{"ALL", 0}, {"ANY", 1}};
}

void PrefabSpawner::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, PrefabSpawner, maxLife, spawnType, prefabToSpawn, killType,
                    autoSpawnStopWithEnable, spawnPositions, destroyFromSetting);
    members.Operation("Spawn", &PrefabSpawner::Spawn);
    members.Operation("Stop", &PrefabSpawner::Stop);
    members.Operation("Clear", &PrefabSpawner::Clear);
}

void PrefabSpawner::OnCreated() {
    if (destroyFromSetting && !ZibSetting::Instance()->userSetting.animationOn) {
        SetEnabled(false);
        GetObject().Destroy();
    }
}

void PrefabSpawner::OnEnabled() {
    if (autoSpawnStopWithEnable)
        Spawn();
}

void PrefabSpawner::OnDisabled() {
    if (autoSpawnStopWithEnable)
        Stop();
}

void PrefabSpawner::Spawn() {
    // Showing again skips the pick below, so with ANY the template that was picked first stays in
    // use for as long as its copies last.
    if (killType == SelfDestroy::DEACTIVATE && ShowAgain())
        return;
    std::vector<ObjectTemplate> templates = prefabToSpawn;
    // ANY picks once for the whole call, so each parent gets the same template: 3 templates and 2
    // parents give 2 copies, where ALL gives 6.
    if (spawnType == ANY)
        templates = {ZibRandom::pickRandom(prefabToSpawn)};
    const std::vector<Ref<Object>> parents =
        spawnPositions.empty() ? std::vector<Ref<Object>>{&GetObject()} : spawnPositions;
    // This replaces the list: with DESTROY, copies of an earlier Spawn are out of reach of Stop
    // and Clear and end by their own life.
    myObjs = SpawnPrefabs(templates, parents, killType, maxLife);
}

/// False when there are no copies, or no longer all of them.
bool PrefabSpawner::ShowAgain() {
    // One lost copy spoils the set: the others are destroyed too, the list becomes empty, and
    // Spawn builds them all anew.
    if (std::any_of(myObjs.begin(), myObjs.end(), [](auto& copy) { return !copy; }))
        Clear();
    for (const Ref<Object>& copy : myObjs) {
        // Set before the copy is activated again, since SelfDestroy reads its life when it is
        // enabled; a changed maxLife thus counts for old copies too.
        copy->Get<SelfDestroy>()->life = maxLife;
        copy->SetActive(false); // so that one that still shows begins anew, too
        copy->SetActive(true);
    }
    return !myObjs.empty();
}

void PrefabSpawner::Stop() {
    // The list is kept, so that hidden copies can be shown again by the next Spawn.
    for (const Ref<Object>& copy : myObjs)
        if (copy && killType == SelfDestroy::DEACTIVATE)
            copy->SetActive(false);
        else if (copy)
            copy->Destroy();
}

void PrefabSpawner::Clear() {
    for (const Ref<Object>& copy : myObjs)
        if (copy)
            copy->Destroy();
    myObjs.clear();
}

std::vector<Ref<Object>> PrefabSpawner::SpawnPrefabs(const std::vector<ObjectTemplate>& prefabs,
                                                     const std::vector<Ref<Object>>& parents,
                                                     SelfDestroy::KillType kill, float life) {
    std::vector<Ref<Object>> copies;
    for (const ObjectTemplate& prefab : prefabs)
        for (const Ref<Object>& parent : parents)
            copies.push_back(SpawnPrefab(prefab, *parent, kill, life));
    return copies;
}

Ref<Object> PrefabSpawner::SpawnPrefab(const ObjectTemplate& prefab, Object& parent,
                                       SelfDestroy::KillType kill, float life) {
    const Ref<Object> copy = prefab.Copy(&parent);
    // A failed copy is returned as null and still gets its place in the list of SpawnPrefabs.
    if (copy) { // in the very middle, whatever the template says
        copy->SetLocalPosition({});
        copy->SetLocalAngles({});
        copy->Add<SelfDestroy>().Initialize(life, kill);
        copy->Add<SetParticleSortingLayer>();
        copy->SetActive(true);
    }
    return copy;
}

} // namespace orbrush
