/*
 * Shows burst effects at points of the board, using copies kept in a pool under the path of their
 * template. Show() takes a copy that is inactive or has AddCopy() make one, so a copy is free
 * again as soon as it is switched off. OnStarted() must have run before coloured bursts appear,
 * since it loads their frames. A bomb leaves its place and a flag behind, which hold back coloured
 * bursts near it until a delay is over.
 */
#include "game/board/view/bubble_pfx_spawner.h"

#include "engine/draw/pictures.h"
#include "engine/motion/particles/particles.h"
#include "game/board/view/bubble_holder.h"
#include "game/ui/sound/base_manager.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<BubblePfxSpawner> BUBBLE_PFX_SPAWNER("BubblePfxSpawner");
constexpr int COLORS = 7, POP_FRAMES = 5;
} // namespace

void BubblePfxSpawner::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BubblePfxSpawner, bubbleBurstParticle, bombBurstParticle, rainbowParticle,
                    frostParticle, chainParticle, thunderHitParticle, bubbleBlackHole, bubbleBurstColors,
                    bubbleBurstGradient, MushroomBubbleColorId);
}

void BubblePfxSpawner::OnStarted() {
    // Colours count from 1 but `pops` from 0: the frames of colour 3 are at pops[2].
    for (int color = 1; color <= COLORS; ++color) {
        std::vector<Picture>& frames = pops.emplace_back();
        for (int frame = 1; frame <= POP_FRAMES; ++frame)
            frames.push_back(App().pictures->Find("pop/" + std::string(BubbleHolder::ColorName(color)) + "_" +
                                                  std::to_string(frame)));
    }
    for (int i = 0; i < FIRST_BURSTS; ++i)
        AddCopy(bubbleBurstParticle);
}

Ref<Object> BubblePfxSpawner::AddCopy(const ObjectTemplate& effect) {
    Ref<Object> copy = effect.Copy(&GetObject());
    if (copy) {
        // Switched off before it joins the pool, so that Show() finds it free. A failed copy is
        // not kept.
        copy->SetActive(false);
        pool[effect.Path()].push_back(copy);
    }
    return copy;
}

Ref<Object> BubblePfxSpawner::Show(const ObjectTemplate& effect, Vec2 at) {
    if (!effect)
        return nullptr;
    std::vector<Ref<Object>>& copies = pool[effect.Path()];
    auto free =
        std::find_if(copies.begin(), copies.end(), [](auto& copy) { return copy && !copy->IsActive(); });
    // AddCopy() pushes into this same vector, so `free` must not be used after it.
    Ref<Object> shown = free != copies.end() ? *free : AddCopy(effect);
    if (shown) {
        // Placed before it is switched on, so that it doesn't start where it was last shown.
        shown->SetPosition(at);
        shown->SetActive(true);
    }
    return shown;
}

Color BubblePfxSpawner::BurstColor(int index) const {
    return index >= 0 && index < int(bubbleBurstColors.size()) ? bubbleBurstColors[size_t(index)] : WHITE;
}

Ref<Object> BubblePfxSpawner::SpawnColoredParticleEffect(int index, Vec2 spawnPosition) {
    const bool isCovered =
        !canSpawnNormalBubblePfx && (spawnPosition - lastBlast).Length() < BOMB_BLAST_REACH;
    if (isCovered || index < 0 || index >= int(pops.size()))
        return nullptr;
    Ref<Object> burst = Show(bubbleBurstParticle, spawnPosition);
    if (!burst)
        return burst;
    // The bubble's own splash, and drops in its colour.
    const std::vector<Ref<Particles>> parts = burst->GetAllBelow<Particles>();
    for (size_t i = 0; i < parts.size(); ++i) {
        // The order of the parts matters: the first gets the frames of the pop, the others are
        // tinted. This is done at each burst, as the copy may have had another colour before.
        if (i == 0) {
            parts[i]->sprites = pops[size_t(index)];
            continue;
        }
        parts[i]->color = BurstColor(index);
        if (index < int(bubbleBurstGradient.size()))
            parts[i]->colorOverLife = bubbleBurstGradient[size_t(index)];
    }
    return burst;
}

Ref<Object> BubblePfxSpawner::SpawnBombParticleEffect(Vec2 spawnPosition) {
    canSpawnNormalBubblePfx = false;
    lastBlast = spawnPosition;
    // A second bomb starts the wait anew. With bombs at 0 and 0.3 s, coloured bursts return at 0.8
    // s, not at 0.5 s.
    CancelDelays();
    Delay(BOMB_BLAST_WAIT, [this] { canSpawnNormalBubblePfx = true; });
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.bombPop, 1);
    return Show(bombBurstParticle, spawnPosition);
}

Ref<Object> BubblePfxSpawner::SpawnThunderBurstParticleEffect(Vec2 spawnPosition) {
    if (BaseManager::HasInstance())
        BaseManager::Instance()->PlayOneShot(BaseManager::Instance()->sfxBoosts.thunderPop, 1);
    return Show(thunderHitParticle, spawnPosition);
}

Ref<Object> BubblePfxSpawner::SpawnRainbowParticleEffect(Vec2 spawnPosition) {
    Ref<Object> rainbow = Show(rainbowParticle, spawnPosition);
    // This id counts from 1 as well: 3 takes the colour at index 2, and 0 falls back to the first.
    const Color color = BurstColor(std::max(MushroomBubbleColorId - 1, 0));
    if (rainbow)
        for (const Ref<Particles>& part : rainbow->GetAllBelow<Particles>())
            part->startColors.assign(1, color);
    return rainbow;
}

} // namespace orbrush
