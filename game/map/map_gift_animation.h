#pragma once

#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"

#include <functional>
#include <string>
#include <vector>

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
    /// The same for gifts that are pending already (PendingGifts).
    void OpenPending(std::vector<GiftReward> gifts, std::function<void()> onComplete, const std::string& box);

    static bool IsShown() { return HasInstance() && Instance()->overlay->IsActive(); }

    static void Describe(Members& members);

private:
    Routine Open(std::vector<GiftReward> gifts, std::function<void()> onComplete);
    void HandOut(std::vector<GiftReward> gifts, std::function<void()> onComplete);
};

} // namespace orbrush
