#include "game/level/cannon/cannon_manager.h"

#include "engine/object/component_type.h"
#include "game/board/bubble.h"

namespace orbrush {

static const ComponentName<CannonManager> CANNON_MANAGER("CannonManager");

void CannonManager::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, CannonManager, normalPFX, firePFX, bombPFX, rainbowPFX, thunderPFX);
}

void CannonManager::UpdateCannonPFX(int bubbleId) {
    const Ref<Object> wanted = bubbleId == BubbleIds::THUNDER    ? thunderPFX
                               : bubbleId == BubbleIds::MAGIC    ? rainbowPFX
                               : bubbleId == BubbleIds::BOMB     ? bombPFX
                               : bubbleId == BubbleIds::FIREBALL ? firePFX
                                                                 : normalPFX;
    if (wanted == currentPFX)
        return;
    if (currentPFX)
        currentPFX->SetActive(false);
    if (wanted)
        wanted->SetActive(true);
    currentPFX = wanted;
}

} // namespace orbrush
