#pragma once

#include "engine/object/object.h"
#include "game/core/asset_bundle_manager.h"

#include <vector>

namespace orbrush {

/// Puts copies of its templates below itself when it is created.
class PrefabInitializer final : public Component {
public:
    std::vector<ObjectTemplate> prefabsToInit;

    /// Seen by the same cameras as the parent.
    static Ref<Object> SpawnPrefab(const ObjectTemplate& prefab, Object& parent);

    void OnCreated() override;
    static void Describe(Members& members);
};

/// Shows an effect somewhere around itself: `click="ShowRandomPFX.InstanitaitePFX"`.
class ShowRandomPFX final : public Component {
public:
    ObjectTemplate pfxObject;

    void InstanitaitePFX();
    static void Describe(Members& members);
};

} // namespace orbrush
