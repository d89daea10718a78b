#include "game/spare/map/item_effect_manager.h"

#include "game/spare/map/map_reward_controller.h"

namespace orbrush {

static const ComponentName<ItemEffectManager> ITEM_EFFECT_MANAGER("ItemEffectManager");

void ItemEffectManager::Describe(Members& m) {
    Component::Describe(m);
    m.Add("piggyController", &ItemEffectManager::piggyController).Required();
    m.Add("raidController", &ItemEffectManager::raidController).Required();
    m.Add("keyController", &ItemEffectManager::keyController).Required();
    m.Add("starController", &ItemEffectManager::starController).Required();
    m.Add("goldPinController", &ItemEffectManager::goldPinController).Required();
    m.Add("piggyDestination", &ItemEffectManager::piggyDestination);
    m.Add("raidDestination", &ItemEffectManager::raidDestination);
    m.Add("keyDestination", &ItemEffectManager::keyDestination);
    m.Add("tourneyDestination", &ItemEffectManager::tourneyDestination);
    m.Add("seasonPassDestination", &ItemEffectManager::seasonPassDestination);
    m.Add("starDuelDestination", &ItemEffectManager::starDuelDestination);
    m.Add("prismTide", &ItemEffectManager::prismTide);
}

void ItemEffectManager::OnStarted() {
    for (const Ref<MapRewardController>& unused : {piggyController, raidController})
        unused->GetObject().SetActive(false);
}

} // namespace orbrush
