#include "game/level/hud/particle_attractor.h"

#include "engine/motion/particles/particles.h"
#include "engine/motion/smoothing.h"
#include "game/level/game_scene_controller.h"

namespace orbrush {
namespace {
const ComponentName<ParticleAttractorLinear> PARTICLE_ATTRACTOR_LINEAR("ParticleAttractorLinear");
const ComponentName<ParticleAttractorLinearSpawner>
    PARTICLE_ATTRACTOR_LINEAR_SPAWNER("ParticleAttractorLinearSpawner");
} // namespace

void ParticleAttractorLinear::Describe(Members& members) {
    Component::Describe(members);
    members.Add("ps", &ParticleAttractorLinear::ps).Required();
    ORBRUSH_MEMBERS(members, ParticleAttractorLinear, offset, target, speed);
}

void ParticleAttractorLinear::StartParticleAttractor(Ref<Object> newTarget) {
    ps->GetObject().SetActive(true);
    const Vec3 place = newTarget->Position();
    newTarget->SetPosition({place.x, place.y, GetObject().Position().z});
    target = newTarget;
    startAttractor = true;
}

void ParticleAttractorLinear::OnStep() {
    if (!startAttractor || !target)
        return;
    const Vec2 goal = (target->Position() + offset).XY();
    const float step = speed * App().clock.GameStep();
    bool hasArrived = false;
    for (Particle& particle : ps->Live()) {
        particle.position = MoveTowards(particle.position, goal, step);
        hasArrived = hasArrived || particle.position == goal;
    }
    if (hasArrived)
        LightUpScore();
}

void ParticleAttractorLinear::LightUpScore() {
    const Ref<Particles> light =
        GameSceneController::HasInstance() ? GameSceneController::Instance()->scoreParticle : nullptr;
    if (light && !light->IsPlaying())
        light->Play();
}

void ParticleAttractorLinearSpawner::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ParticleAttractorLinearSpawner, particleAttractorLinear, MaxInstanceNeeded);
}

void ParticleAttractorLinearSpawner::OnStarted() {
    for (int i = 0; i < MaxInstanceNeeded; ++i) {
        const Ref<Object> copy = particleAttractorLinear.Copy(&GetObject());
        copy->SetActive(false);
        particleAttractorLinears.push_back(copy->Get<ParticleAttractorLinear>());
    }
}

Ref<ParticleAttractorLinear> ParticleAttractorLinearSpawner::GetParticleAttractor() {
    for (const Ref<ParticleAttractorLinear>& attractor : particleAttractorLinears)
        if (attractor && !attractor->GetObject().IsActive()) {
            attractor->GetObject().SetActive(true);
            return attractor;
        }
    return nullptr;
}

} // namespace orbrush
