#pragma once

#include "game/core/singleton.h"
#include "game/economy/gift_reward.h"

#include <functional>

namespace orbrush {

class Particles;
class Skeleton;

/// A gift box that opens over the darkened map and hands out what is in it (the template "rewards/MapGift").
class MapGiftAnimation : public ZibSingletonScene<MapGiftAnimation> {
public:
    Ref<Skeleton> boxAnim;
    Ref<Object> overlay; // fades in and out with the box and the shade behind it
    Ref<Particles> blastPFX;

    /// `box` is the figure that opens: the same as where the player has won it.
    /// Should the map be left before the box is open, the gift comes when it is opened again.
    void StartGiftAnimation(const GiftReward& reward, std::function<void()> onComplete,
                            const std::string& box = "gift");

    static void Describe(Members& members);

private:
    Routine Open(GiftReward reward, std::function<void()> onComplete);
    void HandOut(const GiftReward& reward, std::function<void()> onComplete);
};

} // namespace orbrush
