#include "game/economy/gifts/gift_kind.h"

#include "engine/draw/pictures.h"
#include "engine/reflect/describe.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/boost_manager.h"
#include "game/economy/dice_tickets.h"
#include "game/economy/gem_counter.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"

#include <map>

namespace orbrush {
namespace {

using Pictures = SpriteCatalogue::QuestBoostIconSprites;

/// Its place on the screen of flying gifts.
std::function<GiftWay(const GiftUI&)> Way(Ref<MoveMe> GiftUI::*mover, Ref<Object> GiftUI::*destination) {
    return [=](const GiftUI& screen) { return GiftWay{screen.*mover, screen.*destination}; };
}

GiftKind Coins() {
    return {.take =
                [](const GiftReward& gift) {
                    ItemManager::Instance()->AddGems(gift.quantity, gift.reason);
                    return true;
                },
            .icon = [] { return SpriteLoader::Instance()->others.bonusLevelCoin; },
            .questIcon = [] { return SpriteLoader::Instance()->questBoostIcon.goldGems; },
            .way =
                [](const GiftUI& screen) {
                    const Ref<Object> counter = GemCounter::SignInSight(screen.GetObject());
                    return GiftWay{screen.gemMover, counter ? counter : screen.gemDestination};
                }};
}

GiftKind PiggyBankCoins() {
    return {.take =
                [](const GiftReward& gift) {
                    return ItemManager::Instance()->AddPiggyGems(gift.quantity, gift.reason);
                },
            .way = Way(&GiftUI::gemMover, &GiftUI::eventDestination)};
}

GiftKind Booster(BoostType boost) {
    return {.take =
                [boost](const GiftReward& gift) {
                    BoostManager::Instance()->AddBoost(boost, gift.quantity, false, gift.reason, true, 0);
                    return true;
                },
            .icon = [boost] { return SpriteLoader::Instance()->GetBoostIconSprite(boost); }};
}

GiftKind TicketsForDice() {
    return {.take =
                [](const GiftReward& gift) {
                    DiceTickets::Gift(NameOf(gift.reason), gift.quantity);
                    return true;
                },
            .icon = [] { return App().pictures->Find("map/ticket"); }};
}

struct GiftKinds {
    std::map<GiftType, GiftKind> kinds{{GiftType::GEMS, Coins()},
                                       {GiftType::PIGGY_GEMS, PiggyBankCoins()},
                                       {GiftType::DICEROLL_TICKETS, TicketsForDice()}};
    GiftKinds() {
        for (const auto& [name, number] : NamesOf(GiftType()))
            if (const auto boost = ZibGiftExtensions::ToBoost(GiftType(number)))
                kinds[GiftType(number)] = Booster(*boost);
        Show(GiftType::BOMB, &Pictures::bomb, &GiftUI::bombMover, &GiftUI::bombDestination);
        Show(GiftType::COLORFUL, &Pictures::color, &GiftUI::colorfulMover, &GiftUI::colorfulDestination);
        Show(GiftType::FIREBALL, &Pictures::fireball, &GiftUI::fireballMover, &GiftUI::fireballDestination);
        Show(GiftType::THUNDER, &Pictures::thunder, &GiftUI::thunderMover, &GiftUI::thunderDestination);
    }
    /// The boosters that have a seat.
    void Show(GiftType type, Picture Pictures::*questIcon, Ref<MoveMe> GiftUI::*mover,
              Ref<Object> GiftUI::*destination) {
        kinds[type].questIcon = [=] { return SpriteLoader::Instance()->questBoostIcon.*questIcon; };
        kinds[type].way = Way(mover, destination);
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

std::vector<GiftReward> GiftKind::OnlyKnown(std::vector<GiftReward> gifts) {
    std::erase_if(gifts, [](const GiftReward& gift) { return !Find(gift.type); });
    return gifts;
}

} // namespace orbrush
