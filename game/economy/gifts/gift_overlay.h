#pragma once

#include "game/core/singleton.h"
#include "game/economy/gifts/gift_box.h"

namespace orbrush {

/// Shows over the whole scene what the player has won (the template "rewards/GiftOverlay"):
///
///     GiftOverlay::Instance()->Show(icon, [=] { ... });
///
/// It only shows: what was won is pending meanwhile, and handed out by whoever asked for this.
class GiftOverlay final : public ZibSingletonScene<GiftOverlay> {
public:
    using Action = GiftBox::Action;

    Ref<Object> giftBoxParent;
    Ref<GiftBox> giftBox;

    void Show(const Picture& rewardSprite, Action callback);
    /// Without a picture; `callback` comes as soon as the box is open.
    void Show(Action callback);
    Vec3 GiftPosition() const { return giftBox->GetObject().Position(); }

    static void Describe(Members& members);
};

} // namespace orbrush
