#pragma once

#include "engine/draw/picture.h"
#include "engine/object/routine.h"
#include "game/core/singleton.h"

#include <functional>

namespace orbrush {

class Image;
class Particles;
class Skeleton;

/// A present that opens by itself and shows what is in it.
class GiftBox final : public Component {
public:
    using Action = std::function<void()>;
    static constexpr float WAIT = 1.25f, LOOK = 1.1f; // seconds: before it opens, and at what was in it

    // --- Set in the template
    Ref<Skeleton> boxAnim; // "Idle", "Open", "Opened"
    Ref<Image> reward;     // comes out of it
    Ref<Particles> blast;

    void AutoGiftBox(const Picture& rewardSprite, Action callback);
    /// Without a picture: the first when it is open, for what flies out of it, the second at the end.
    void AutoGiftBox(Action onReveal, Action onEnd);

    static void Describe(Members& members);

private:
    Routine Open(Picture rewardSprite, Action onReveal, Action onEnd);
};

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
