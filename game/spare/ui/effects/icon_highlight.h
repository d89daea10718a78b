#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"

namespace orbrush {

/// Fits a highlight, and the texture of its material, to the shape of the screen.
class IconHighlightController final : public Component {
public:
    // "min" is for phones of 16:9 and longer, "max" for tablets of 4:3.
    Vec2 minTiling{-5.58f, 10.25f}, maxTiling{-6.3f, 8.75f};
    Vec2 minOffset, maxOffset;
    Vec2 minOverlayAnchor, maxOverlayAnchor;

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    static void Describe(Members& members);
};

} // namespace orbrush
