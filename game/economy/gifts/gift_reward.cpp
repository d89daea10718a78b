#include "game/economy/gifts/gift_reward.h"

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/reason_label.h"
#include "game/economy/sprite_loader.h"

namespace orbrush {

#define ORBRUSH_AS_TEXT(...) #__VA_ARGS__
#define ORBRUSH_LIST_AS_TEXT(...) ORBRUSH_AS_TEXT(__VA_ARGS__) // once the list is written out

EnumNames NamesOf(ReasonLabel) {
    EnumNames names;
    for (std::string_view name : Split(ORBRUSH_LIST_AS_TEXT(ORBRUSH_REASON_LABELS), ','))
        names.push_back({std::string(Trim(name)), int64_t(names.size())});
    return names;
}

GiftReward::GiftReward() : Id(NewGuid()) {}

GiftReward::GiftReward(GiftType type, int quantity, ReasonLabel reason)
    : Id(NewGuid()), type(type), quantity(quantity), reason(reason) {}

void GiftReward::Describe(Members& m) {
    m.Add("Id", &GiftReward::Id);
    m.Add("type", &GiftReward::type);
    m.Add("quantity", &GiftReward::quantity);
    m.Add("reason", &GiftReward::reason);
    m.Add("CustomItemId", &GiftReward::CustomItemId);
}

std::string GiftReward::ToString() const {
    return "[" + NameOf(type) + ":" + std::to_string(quantity) + ":" + NameOf(reason) + "]";
}

std::string GiftReward::GetRewardText() const {
    return quantity < 2 || ZibGiftExtensions::IsInfiniteTypeGift(type) ? "" : std::to_string(quantity);
}

std::optional<BoostType> ZibGiftExtensions::ToBoost(GiftType type) {
    switch (type) {
    case GiftType::BOMB:
        return BoostType::Bomb;
    case GiftType::COLORFUL:
        return BoostType::Magic;
    case GiftType::ARROW:
        return BoostType::Arrow;
    case GiftType::FIREBALL:
        return BoostType::Fireball;
    case GiftType::SNAKE:
        return BoostType::Snake;
    case GiftType::FREEZE:
        return BoostType::Freeze;
    case GiftType::SUPER_BOMB:
        return BoostType::SuperBomb;
    case GiftType::PARACHUTE:
        return BoostType::Parachute;
    case GiftType::SHEILD:
        return BoostType::Sheild;
    case GiftType::DOUBLE_KEY:
        return BoostType::DoubleCollectiable;
    case GiftType::THUNDER:
        return BoostType::ThunderBubble;
    default:
        return {};
    }
}

std::optional<GiftType> ZibGiftExtensions::OfBoost(BoostType boost) {
    for (const auto& [name, number] : NamesOf(GiftType()))
        if (ToBoost(GiftType(number)) == boost)
            return GiftType(number);
    return {};
}

Picture ZibGiftExtensions::GiftIcon(GiftType type) {
    const GiftKind* kind = GiftKind::Find(type);
    const Picture icon = kind && kind->icon ? kind->icon() : Picture();
    return icon ? icon : SpriteLoader::Instance()->others.adminGift;
}

} // namespace orbrush
