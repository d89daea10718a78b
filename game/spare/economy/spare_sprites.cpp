#include "game/spare/economy/spare_sprites.h"

#include "game/core/kinds/boost_type.h"
#include "game/core/kinds/bubble_type.h"
#include "game/core/kinds/gift_type.h"
#include "game/core/log.h"
#include "game/economy/gifts/gift_kind.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/economy/sprite_loader.h"

namespace orbrush {

Picture SpareSprites::GetSpecialBubbleSprite(BubbleType bubbleType) {
    switch (bubbleType) {
    case BubbleType::THUNDERBALL:
        return SpriteLoader::Instance()->specialbubbleSprites.thunderBall;
    case BubbleType::STAR_BUBBLE:
        return SpriteLoader::Instance()->specialbubbleSprites.starBubble;
    case BubbleType::SKELETON_BUBBLE:
        return SpriteLoader::Instance()->specialbubbleSprites.skeletonBubble;
    case BubbleType::SMILEY_BUBBLE:
        return SpriteLoader::Instance()->specialbubbleSprites.smileyBubble;
    default:
        return {};
    }
}

Picture SpareSprites::GetBoostButtonSprite(BoostType boostType) {
    switch (boostType) {
    case BoostType::ThunderBubble:
        return SpriteLoader::Instance()->boostButton.thunderBubble;
    case BoostType::Bomb:
        return SpriteLoader::Instance()->boostButton.bomb;
    case BoostType::Magic:
        return SpriteLoader::Instance()->boostButton.color;
    default:
        return {};
    }
}

Picture SpareSprites::GetQuestGiftIcon(GiftType type) {
    const GiftKind* kind = GiftKind::Find(type);
    if (kind && kind->questIcon)
        return kind->questIcon();
    if (kind && kind->icon && !ZibGiftExtensions::ToBoost(type))
        return kind->icon();
    ZibLog::Error("GiftManager.GetQuestGiftIcon: Unknown gift Icon : " + NameOf(type));
    return SpriteLoader::Instance()->questBoostIcon.locked;
}

} // namespace orbrush
