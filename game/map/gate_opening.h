#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"

namespace orbrush {

class Animator;
class PrefabSpawner;
class ZibAudioSource;

/// A gate between two regions of the map. Shown, it opens: first a light, then the gate, then what was behind
/// it.
class GateOpening : public Component {
public:
    static constexpr float OPEN_TIME = 2, LIGHT_MAGIC_TIME = 1.2f; // seconds

    Ref<PrefabSpawner> lightSpawner, childSpawner;
    Ref<ZibAudioSource> unlock, opening;

    void OnEnabled() override;
    static void Describe(Members& members);

private:
    Routine Open();
    Ref<Animator> gate;
};

} // namespace orbrush
