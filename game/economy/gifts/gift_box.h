#pragma once

#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>

namespace orbrush {

class Image;
class Particles;
class Skeleton;
class ZibText;

/// A present that waits, shakes, opens and shows what is in it.
class GiftBox final : public Component {
public:
    using Action = std::function<void()>;
    static constexpr float WAIT = 1.25f, LOOK = 1.1f; // seconds: before it opens, and at what was in it

    // --- Set in the template
    Ref<Skeleton> boxAnim;           // "Idle", "Open", "Opened"
    Ref<Image> reward;               // comes out of it
    Ref<ZibText> rewardQuantityText; // on the reward; may be missing
    Ref<Particles> blast;            // for what the player wins
    Ref<Object> light;               // likewise; may be missing

    // --- One of several, for the player to choose from
    void SetReward(const GiftReward& gift);
    void Reset();
    void Spawn(float liveliness = 1);
    void ShowUncollectedReward() { StartRoutine(Open(false)); }
    /// Until it can be seen what is in it.
    Routine Open(bool isWon);
    void HideReward();
    void ShowReward();

    // --- By itself
    void AutoGiftBox(const Picture& rewardSprite, Action callback);
    /// Without a picture: the first when it is open, for what flies out of it, the second at the end.
    void AutoGiftBox(Action onReveal, Action onEnd);

    static void Describe(Members& members);

private:
    Routine OpenByItself(Picture rewardSprite, Action onReveal, Action onEnd);
};

} // namespace orbrush
