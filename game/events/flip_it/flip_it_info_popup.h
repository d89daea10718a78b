#pragma once

#include "engine/object/component.h"

namespace orbrush {

class FlipItTierProgress;
class PlaneTweener;

/// How the cards are played.
class FlipItInfoPopup final : public Component {
public:
    Ref<PlaneTweener> tweener;
    Ref<FlipItTierProgress> tierProgress;

    static void Open();
    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
