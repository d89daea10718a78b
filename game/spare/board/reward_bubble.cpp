#include "game/spare/board/reward_bubble.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/progress/global_data.h"

namespace orbrush {

static const ComponentName<RewardBubble> REWARD_BUBBLE("RewardBubble");

void RewardBubble::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, RewardBubble, bubbleSpriteRenderer, itemSpriteRenderer, flies, highlight);
}

void RewardBubble::SetSprites(const Picture& bubbleSprite, const Picture&) {
    bubbleSpriteRenderer->sprite = bubbleSprite;
    BubbleProps(GlobalData::IsDragonLevel());
}

void RewardBubble::ItemLayers(int bubble, int item) {
    bubbleSpriteRenderer->order = bubble;
    itemSpriteRenderer->order = item;
}

void RewardBubble::BubbleProps(bool setActive) {
    if (flies)
        flies->SetActive(setActive);
}

} // namespace orbrush
