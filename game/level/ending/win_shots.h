#pragma once

#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "game/core/asset_bundle_manager.h"

namespace orbrush {

class Canon;
class ParticleAttractorLinearSpawner;

/// The shots that are left after a victory: each flies off as a firework, and its points fly to the score.
class WinShots final : public Component {
public:
    // --- Set in the scene
    Ref<Canon> barrel;
    ObjectTemplate firework;
    Ref<ParticleAttractorLinearSpawner> points;

    /// One after the other, until none is left, or until the player is in a hurry: then the rest count at
    /// once.
    Routine FireAll();

    static void Describe(Members& members);

private:
    void Fire();
    void Burst(int color, int reward, Vec2 at);
    void GiveRest();

    int bubblePFXReached = 0; // that are still on their way
    int burst = 0;
};

} // namespace orbrush
