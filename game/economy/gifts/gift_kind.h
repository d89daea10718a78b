#pragma once

#include "engine/draw/picture.h"
#include "engine/object/ref.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <vector>

namespace orbrush {

class GiftUI;
class MoveMe;
class Object;

/// What flies when a gift is given, and where to.
struct GiftWay {
    Ref<MoveMe> mover; // a copy of it
    Ref<Object> destination;
};

/// To join: the economy, with a gift of a new kind: its owner, its icons, its flight.
/// Who takes a kind of gift, and what it looks like. Coins and boosters are known from the start; a feature
/// that brings a kind of its own says so when its manager begins:
///
///     GiftKind::Add(GiftType::AVATAR,
///                   {.take = [](const GiftReward& gift) { return Unlock(gift.CustomItemId); }});
struct GiftKind {
    std::function<bool(const GiftReward&)> take;         // false when the owner can't take it
    std::function<Picture()> icon = {};                  // without one it has the picture of a present
    std::function<Picture()> questIcon = {};             // on the cards of quests; without one, the same
    std::function<Picture(const GiftReward&)> look = {}; // where no two look the same: what flies
    /// What is missing here is the usual way: its icon flies to the player's portrait.
    std::function<GiftWay(const GiftUI&)> way = {};

    static void Add(GiftType type, GiftKind kind);
    /// None while nobody has said that such gifts are theirs.
    static const GiftKind* Find(GiftType type);
    /// Without those that are nobody's: tables from elsewhere also name lives, which this game hasn't got.
    static std::vector<GiftReward> OnlyKnown(std::vector<GiftReward> gifts);
};

} // namespace orbrush
