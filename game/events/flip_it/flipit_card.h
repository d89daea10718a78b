#pragma once

#include "engine/object/component.h"
#include "engine/object/routine.h"
#include "game/events/flip_it/flip_it_run.h"

#include <functional>
#include <vector>

namespace orbrush {

class Image;
class ZibText;

/// Boosters of one type: on a card, and where they are collected.
class FlipItGift final : public Component {
public:
    Ref<Image> icon, slot; // a card's gifts have no slot
    Ref<ZibText> count;

    /// None yet leaves a shadow of them.
    void Set(GiftType type, int quantity);
    /// In a list of what is there: those that aren't leave no gap.
    static void ShowCollected(const std::vector<Ref<FlipItGift>>& slots,
                              const std::vector<GiftReward>& gifts);
    static void Describe(Members& members);
};

/// One of the three on the table.
class FlipitCard final : public Component {
public:
    Ref<Object> back, face, skull;
    Ref<Image> backPicture;
    std::vector<Ref<FlipItGift>> gifts;

    void ResetCard(const std::string& look);
    void Reveal(const FlipItFace& shown);
    void FlipBack();
    /// The gift with that number flies off to where such ones are collected.
    void MoveGift(size_t number, const FlipItGift& to, std::function<void()> onArrived);

    static void Describe(Members& members);

private:
    void Rotate(std::function<void()> onFlip);
    void SetReward(const std::vector<GiftReward>& rewards);
};

} // namespace orbrush
