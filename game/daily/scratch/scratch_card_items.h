#pragma once

#include "engine/draw/material.h"
#include "engine/object/routine.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"

#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// One thing on a scratch card.
class ScratchCardItem final : public Component {
public:
    // --- Set in the template
    Ref<Image> imageReward, imageBg;
    Ref<ZibText> textCounter;
    MaterialRef<Material> normalMaterial, highlightMaterial;
    Ref<Object> rewardParent; // what moves

    GiftReward gift;

    void Set(const GiftReward& newGift);
    /// If it is of the kind that wins, it lights up and flies to `middle`.
    void HighLightItem(GiftType type, Vec3 middle);

    static void Describe(Members& members);

private:
    Routine MoveRewardsToCenter(Vec3 middle);
    void Wear(const MaterialRef<Material>& material);
};

class ScratchCardItemsHandler final : public Component {
public:
    std::vector<Ref<ScratchCardItem>> scratchCardItems; // row by row

    void SetGifts(const std::vector<GiftReward>& gifts);
    void HighlightRewards(GiftType type);

    static void Describe(Members& members);
};

/// What was won on it, in all.
class ScratchCardWinView final : public Component {
public:
    Ref<Image> imageReward;
    Ref<ZibText> textQunatity;

    void Show(GiftType type, int quantity);

    static void Describe(Members& members);
};

} // namespace orbrush
