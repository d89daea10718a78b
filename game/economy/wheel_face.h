#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"

#include <vector>

namespace orbrush {

struct GiftReward;

/// What stands on a prize wheel: a gift a segment. Part of the template "rewards/GiftWheel", beside its
/// LuckyWheel.
class WheelFace final : public Component {
public:
    // --- Set in the template
    std::vector<Ref<Object>> prizes; // <wheel-prize>, clockwise from the top
    Ref<Object> light;               // over a segment that is won
    Ref<Object> jackpot;             // below the segment that holds one

    void Show(const std::vector<GiftReward>& gifts);
    /// The wheel has stopped there.
    void Celebrate(int segment);
    /// Where the segment's gift is on the screen.
    Vec3 PlaceOf(int segment) const;
    void PutLightOut();

    static void Describe(Members& members);

private:
    Ref<Object> IconOf(int segment) const;
};

} // namespace orbrush
