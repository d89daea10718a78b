#pragma once

#include "engine/motion/curve.h"
#include "game/core/asset_bundle_manager.h"
#include "game/core/singleton.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// Shows the bursts of a board. Each effect hides itself when it is over, and its copy is used again.
class BubblePfxSpawner final : public ZibSingletonScene<BubblePfxSpawner> {
public:
    static constexpr float BOMB_BLAST_WAIT = 0.5f, BOMB_BLAST_REACH = 1;
    static constexpr int FIRST_BURSTS = 15;

    ObjectTemplate bubbleBurstParticle, bombBurstParticle, rainbowParticle, frostParticle, chainParticle,
        thunderHitParticle, bubbleBlackHole;
    std::vector<Color> bubbleBurstColors;      // by colour - 1
    std::vector<Gradient> bubbleBurstGradient; // the same over the life of a burst
    int MushroomBubbleColorId = 0;

    /// `index` is the colour - 1. Nothing for a moment after a bomb and near it, where the blast covers it.
    Ref<Object> SpawnColoredParticleEffect(int index, Vec2 spawnPosition);
    Ref<Object> SpawnBombParticleEffect(Vec2 spawnPosition);
    Ref<Object> SpawnFrostBurstParticleEffect(Vec2 at) { return Show(frostParticle, at); }
    Ref<Object> SpawnChainBreakParticleEffect(Vec2 at) { return Show(chainParticle, at); }
    Ref<Object> SpawnThunderBurstParticleEffect(Vec2 spawnPosition);
    Ref<Object> SpawnBlackHoleEffect(Vec2 at) { return Show(bubbleBlackHole, at); }
    Ref<Object> SpawnRainbowParticleEffect(Vec2 spawnPosition);

    /// Any effect that hides itself when it is over.
    Ref<Object> Show(const ObjectTemplate& effect, Vec2 at);
    Color BurstColor(int index) const;

    void OnStarted() override;
    static void Describe(Members& members);

private:
    Ref<Object> AddCopy(const ObjectTemplate& effect);

    std::map<std::string, std::vector<Ref<Object>>> pool;
    std::vector<std::vector<Picture>> pops; // by colour - 1
    bool canSpawnNormalBubblePfx = true;
    Vec2 lastBlast;
};

} // namespace orbrush
