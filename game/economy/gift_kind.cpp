#include "game/economy/gift_kind.h"

#include "engine/reflect/describe.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/sprite_loader.h"

#include <map>

namespace orbrush {
namespace {

GiftKind Coins() {
    return {.take =
                [](const GiftReward& gift) {
                    ItemManager::Instance()->AddGems(gift.quantity, gift.reason);
                    return true;
                },
            .icon = [] { return SpriteLoader::Instance()->others.bonusLevelCoin; }};
}

GiftKind PiggyBankCoins() {
    return {.take = [](const GiftReward& gift) {
        return ItemManager::Instance()->AddPiggyGems(gift.quantity, gift.reason);
    }};
}

GiftKind Booster(BoostType boost) {
    return {.take =
                [boost](const GiftReward& gift) {
                    BoostManager::Instance()->AddBoost(boost, gift.quantity, false, gift.reason, true, 0);
                    return true;
                },
            .icon = [boost] { return SpriteLoader::Instance()->GetBoostIconSprite(boost); }};
}

struct GiftKinds {
    std::map<GiftType, GiftKind> kinds{{GiftType::GEMS, Coins()}, {GiftType::PIGGY_GEMS, PiggyBankCoins()}};
    GiftKinds() {
        for (const auto& [name, number] : NamesOf(GiftType()))
            if (const auto boost = ZibGiftExtensions::ToBoost(GiftType(number)))
                kinds[GiftType(number)] = Booster(*boost);
    }
};

} // namespace

void GiftKind::Add(GiftType type, GiftKind kind) {
    App().Service<GiftKinds>().kinds[type] = std::move(kind);
}

const GiftKind* GiftKind::Find(GiftType type) {
    const auto& kinds = App().Service<GiftKinds>().kinds;
    const auto found = kinds.find(type);
    return found == kinds.end() ? nullptr : &found->second;
}

} // namespace orbrush
