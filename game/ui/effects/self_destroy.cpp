/*
 * Starts a countdown when the component starts and at each later enabling, then destroys or hides
 * the object. Initialize only stores its values, which count from the next Kickoff.
 */
#include "game/ui/effects/self_destroy.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

namespace orbrush {
namespace {
const ComponentName<SelfDestroy> SELF_DESTROY("SelfDestroy");
} // namespace

std::vector<IntegerType::Name> NamesOf(SelfDestroy::KillType) {
    return {{"DESTROY", 0}, {"DEACTIVATE", 1}};
}

void SelfDestroy::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, SelfDestroy, life, killType);
}

void SelfDestroy::Initialize(float newLife, KillType newKillType) {
    life = newLife;
    killType = newKillType;
}

void SelfDestroy::OnStarted() {
    isStarted = true;
    Kickoff();
}

void SelfDestroy::OnEnabled() {
    // An enabling before OnStarted begins no countdown, so Initialize can still set life and kill
    // type first.
    if (isStarted)
        Kickoff();
}

void SelfDestroy::Kickoff() {
    if (killType == DESTROY)
        return GetObject().Destroy(life);
    CancelDelays(); // of a life that was ended early
    Delay(life, [this] { DeActivateMe(); });
}

void SelfDestroy::DeActivateMe() {
    GetObject().SetActive(false);
}

} // namespace orbrush
