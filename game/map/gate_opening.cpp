#include "game/map/gate_opening.h"

#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"
#include "game/ui/effects/prefab_spawner.h"

namespace orbrush {
namespace {
const ComponentName<GateOpening> GATE_OPENING("GateOpening");
} // namespace

void GateOpening::Describe(Members& members) {
    Component::Describe(members);
    members.Add("lightSpawner", &GateOpening::lightSpawner);
    members.Add("childSpawner", &GateOpening::childSpawner);
    members.Add("unlock", &GateOpening::unlock);
    members.Add("opening", &GateOpening::opening);
}

void GateOpening::OnEnabled() {
    gate = GetObject().Get<Animator>();
    gate->SetEnabled(false);
    StartRoutine(Open());
}

Routine GateOpening::Open() {
    co_await Seconds(OPEN_TIME);
    lightSpawner->Spawn();
    co_await Seconds(LIGHT_MAGIC_TIME);
    gate->SetEnabled(true);
    unlock->Play();
    co_await Seconds(OPEN_TIME);
    childSpawner->Spawn();
}

} // namespace orbrush
