#include "game/economy/game_store_data.h"

#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/unlock_manager.h"

namespace orbrush {

void GameStoreData::Describe(Members& m) {
    m.Add("MaxLevelUnlocked", &GameStoreData::MaxLevelUnlocked);
    m.Add("Gems", &GameStoreData::Gems);
    m.Add("Spin", &GameStoreData::Spin);
    m.Add("Boosts", &GameStoreData::Boosts);
}

void GameStoreData::Initialize() {
    MaxLevelUnlocked = UnlockManager::MaxLevelUnlocked();
    Gems = ItemManager::Gems();
    Spin = ItemManager::Spins();
    Boosts = BoostManager::Instance()->Purchased();
}

} // namespace orbrush
