/*
 * Copies templates below an object and places the copies. PrefabInitializer goes through its whole
 * list once, on creation, by way of SpawnPrefab, which is static and so needs no component to be
 * called. ShowRandomPFX makes one more copy on each call and moves it to a random spot.
 */
#include "game/spare/ui/effects/prefab_initializer.h"

#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<PrefabInitializer> PREFAB_INITIALIZER("PrefabInitializer");
const ComponentName<ShowRandomPFX> SHOW_RANDOM_PFX("ShowRandomPFX");
} // namespace

void PrefabInitializer::Describe(Members& members) {
    Component::Describe(members);
    members.Add("prefabsToInit", &PrefabInitializer::prefabsToInit);
}

void PrefabInitializer::OnCreated() {
    for (const ObjectTemplate& prefab : prefabsToInit)
        SpawnPrefab(prefab, GetObject());
}

Ref<Object> PrefabInitializer::SpawnPrefab(const ObjectTemplate& prefab, Object& parent) {
    const Ref<Object> copy = prefab.Copy(&parent);
    // A copy that could not be made is handed back empty, so a caller has to check before using
    // it.
    if (copy) {
        copy->SetLocalPosition({});
        copy->SetLocalAngles({});
        // The layer is set on the objects of the copy one by one, as setting it on the top one
        // alone would leave the rest on the template's layer.
        copy->Walk(false, [&](const Object& object) {
            const_cast<Object&>(object).layer = parent.layer;
            return true;
        });
    }
    return copy;
}

void ShowRandomPFX::Describe(Members& members) {
    Component::Describe(members);
    members.Add("pfxObject", &ShowRandomPFX::pfxObject);
    members.Operation("InstanitaitePFX", &ShowRandomPFX::InstanitaitePFX);
}

void ShowRandomPFX::InstanitaitePFX() {
    const Ref<Object> copy = pfxObject.Copy(&GetObject());
    if (!copy)
        return;
    // Switched on here, so that a template kept inactive still shows its copies.
    copy->SetActive(true);
    const Vec3 own = GetObject().LocalPosition();
    // With this object at (100, 50) and draws of 300 and -200 the copy gets the local position
    // (-200, 250, 0).
    copy->SetLocalPosition(
        {own.x - float(App().random.Range(-700, 700)), own.y - float(App().random.Range(-1000, 1000)), 0});
}

} // namespace orbrush
