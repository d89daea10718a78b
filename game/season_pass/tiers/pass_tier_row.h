#pragma once

#include "engine/object/component.h"

namespace orbrush {

class PassRewardItem;
class ZibText;

/// A tier of the pass: its number on the way down, with the free rewards on the left and the paid ones on the
/// right.
class PassTierRow final : public Component {
public:
    static constexpr float HEIGHT = 186;

    Ref<PassRewardItem> FreeRewards, PaidRewards;
    Ref<ZibText> tierCount;
    Ref<Object> welcome;             // in place of the number of tier 0
    Ref<Object> blueArrow;           // around the number of the current tier
    Ref<Object> passed;              // of the way, in gold
    Ref<Object> tierReadyTimerPanel; // the time until the free rewards can be had
    Ref<ZibText> tierReadyTimer;
    Ref<Object> blackShadow, lockGO; // of a tier that isn't reached
    Ref<Object> tickGO;              // in place of the number, when all is taken

    void SetData(int tier);
    void ShowTierReadyTimer();
    /// The mark comes down from the tier before.
    void MoveArrow();

    static void Describe(Members& members);
};

} // namespace orbrush
