#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

namespace orbrush {

class LayoutGroup;

// What looks different between a broad tablet and a tall phone. "min" is the tablet's, "max" the phone's,
// unless told otherwise; screens between them lie between.

/// One object on narrow screens, another on broad ones.
class ResolutionItem : public Component {
public:
    float threshold = 0.74f;    // width / height
    Ref<Object> minObj, maxObj; // below it, and from it on

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    static void Describe(Members& members);
};

/// The place of a row, column or grid, and the gaps in it.
class ResolutionLayout : public Component {
public:
    Vec3 minPosition, maxPosition;
    Vec2 minSpacing, maxSpacing;
    Ref<LayoutGroup> layoutGroup;

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    static void Describe(Members& members);
};

class ResolutionPositioner : public Component {
public:
    Vec2 iphonePos, ipadPos;
    Ref<Object> element; // its own object unless set

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    static void Describe(Members& members);
};

/// Stretches something that was drawn for 480 x 800 to the screen's width.
class MultiResolution : public Component {
public:
    static constexpr float BASE_WIDTH = 480, BASE_HEIGHT = 800;
    void OnStarted() override { Stretch(); }
    void OnScreenResized() override { Stretch(); }

private:
    void Stretch();
    float percentScale = 1; // by how much it is stretched now
};

/// Gaps that are a part of the group's width; narrow groups overlap a little.
class DynamicLayoutSpacing : public Component {
public:
    static constexpr float THRESHOLD_WIDTH = 700;
    Ref<LayoutGroup> layoutGroup;
    float minSpacingPercentage = -0.009f, maxSpacingPercentage = 0.04f;

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
    static void Describe(Members& members);

private:
    void SetSpacing();
};

} // namespace orbrush
