#pragma once

#include "engine/draw/picture.h"
#include "engine/object/object.h"

namespace orbrush {

class SpriteRenderer;

/// How a bubble with a reward in it looks.
class RewardBubble final : public Component {
public:
    // --- Set in the template
    Ref<SpriteRenderer> bubbleSpriteRenderer, itemSpriteRenderer;
    Ref<Object> flies;     // around it, where a dragon is; may be none
    Ref<Object> highlight; // while bubbles of its colour are lit up

    /// The item keeps the picture that it has in the template.
    void SetSprites(const Picture& bubbleSprite, const Picture& itemSprite);
    void ItemLayers(int bubble, int item);
    void BubbleProps(bool setActive);

    static void Describe(Members& members);
};

} // namespace orbrush
