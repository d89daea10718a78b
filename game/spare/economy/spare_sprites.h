#pragma once

#include "engine/draw/picture.h"

namespace orbrush {

enum class BoostType;
enum class BubbleType;
enum class GiftType;

/// More of SpriteLoader: pictures of the catalogue, or an empty one.
struct SpareSprites {
    static Picture GetSpecialBubbleSprite(BubbleType bubbleType);
    static Picture GetBoostButtonSprite(BoostType boostType);
    static Picture GetQuestGiftIcon(GiftType type);
};

} // namespace orbrush
