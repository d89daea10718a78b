/*
 * Starts the particles by hand if the clock stands still at creation, then moves them on by real
 * time in each step for as long as the time scale is 0.
 */
#include "game/spare/ui/effects/unscaled_particle_system.h"

#include "engine/app/application.h"
#include "engine/motion/particles/particles.h"
#include "engine/object/component_type.h"

namespace orbrush {
static const ComponentName<UnscaledParticleSystem> UNSCALED_PARTICLE_SYSTEM("UnscaledParticleSystem");

void UnscaledParticleSystem::OnCreated() {
    // The object has to carry Particles, as the reference is used unchecked.
    ps = GetObject().Get<Particles>();
    if (App().clock.timeScale == 0)
        ps->Play();
}

void UnscaledParticleSystem::OnStep() {
    if (App().clock.timeScale == 0)
        ps->Simulate(App().clock.RealStep());
}

} // namespace orbrush
