#include "game/level/cannon/cannon_manager.h"

#include "engine/object/component_type.h"
#include "game/board/bubble.h"

namespace orbrush {

static const ComponentName<CannonManager> CANNON_MANAGER("CannonManager");

void CannonManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("normalPFX", &CannonManager::normalPFX);
    m.Add("firePFX", &CannonManager::firePFX);
    m.Add("bombPFX", &CannonManager::bombPFX);
    m.Add("rainbowPFX", &CannonManager::rainbowPFX);
    m.Add("thunderPFX", &CannonManager::thunderPFX);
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
