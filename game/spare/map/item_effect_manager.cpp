#include "game/spare/map/item_effect_manager.h"

#include "game/spare/map/map_reward_controller.h"

namespace orbrush {

static const ComponentName<ItemEffectManager> ITEM_EFFECT_MANAGER("ItemEffectManager");

void ItemEffectManager::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, ItemEffectManager, piggyController, raidController, keyController, starController,
                     goldPinController);
    ORBRUSH_MEMBERS(m, ItemEffectManager, piggyDestination, raidDestination, keyDestination,
                    tourneyDestination, seasonPassDestination, starDuelDestination, prismTide);
}

void ItemEffectManager::OnStarted() {
    for (const Ref<MapRewardController>& unused : {piggyController, raidController})
        unused->GetObject().SetActive(false);
}

} // namespace orbrush
