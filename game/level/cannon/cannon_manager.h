#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// What burns, sparks or glitters around the cannon's mouth while a booster is loaded.
class CannonManager final : public Component {
public:
    Ref<Object> normalPFX, firePFX, bombPFX, rainbowPFX, thunderPFX;

    /// For the bubble that is loaded now.
    void UpdateCannonPFX(int bubbleId);

    static void Describe(Members& members);

private:
    Ref<Object> currentPFX;
};

} // namespace orbrush
