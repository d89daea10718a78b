#include "game/map/gate_opening.h"

#include "engine/motion/animator/animator.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "game/core/audio_source.h"
#include "game/economy/unlock_manager.h"
#include "game/progress/map_messages.h"
#include "game/ui/effects/prefab_spawner.h"

namespace orbrush {
namespace {
const ComponentName<GateOpening> GATE_OPENING("GateOpening");
} // namespace

void GateOpening::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, GateOpening, lightSpawner, childSpawner, unlock);
    members.Add("opening", &GateOpening::opening);
    ORBRUSH_REQUIRED(members, GateOpening, gate, lock);
}

void GateOpening::SetRegion(int region) {
    const bool isToBeSeen = region == UnlockManager::GetUnlockingGateRegion() && !MapMessages::IsGateOpened();
    state = UnlockManager::IsGateUnlocked(region) && !isToBeSeen ? State::Open : State::Closed;
    ShowState();
    // Behind the last level there is nothing to keep closed.
    GetObject().SetActive(UnlockManager::GateLevel(region) <= UnlockManager::LAST_LEVEL);
}

void GateOpening::Open() {
    if (state != State::Closed)
        return;
    state = State::Opening;
    if (IsActiveAndEnabled())
        StartRoutine(OpenDoors());
}

void GateOpening::OnEnabled() {
    ShowState();
    if (state == State::Opening)
        StartRoutine(OpenDoors());
}

void GateOpening::OnDisabled() {
    StopRoutines();
}

void GateOpening::ShowState() {
    gate->SetEnabled(true);
    gate->Play(IsOpen() ? "Open" : "Closed");
}

Routine GateOpening::OpenDoors() {
    gate->SetEnabled(false);
    lock->Play();
    co_await Seconds(OPEN_TIME);
    lightSpawner->Spawn();
    co_await Seconds(LIGHT_MAGIC_TIME);
    gate->SetEnabled(true);
    gate->Play("Opening");
    unlock->Play();
    co_await Seconds(OPEN_TIME);
    state = State::Open;
    MapMessages::GateOpened();
    childSpawner->Spawn();
}

} // namespace orbrush
