#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

class Particles;

/// Pulls an effect's particles to a target: the points of a bubble that fly to the score, which lights up
/// when they arrive.
class ParticleAttractorLinear final : public Component {
public:
    Ref<Particles> ps; // whose particles live in the world: inWorld="true"
    Vec3 offset;       // from the target
    Ref<Object> target;
    float speed = 5; // units a second

    void StartParticleAttractor() { StartParticleAttractor(target); }
    void StartParticleAttractor(Ref<Object> newTarget);

    void OnStep() override;
    static void Describe(Members& members);

private:
    static void LightUpScore();
    bool startAttractor = false;
};

/// Lends the level its attractors. One is free again when its object is switched off, which its template does
/// itself.
class ParticleAttractorLinearSpawner final : public ZibSingletonScene<ParticleAttractorLinearSpawner> {
public:
    ObjectTemplate particleAttractorLinear;
    int MaxInstanceNeeded = 15;

    /// None while all are in use.
    Ref<ParticleAttractorLinear> GetParticleAttractor();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    std::vector<Ref<ParticleAttractorLinear>> particleAttractorLinears;
};

} // namespace orbrush
