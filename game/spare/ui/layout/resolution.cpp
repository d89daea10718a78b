/*
 * Adapts visibility, positions, gaps and scale to the screen's shape, when a component is enabled
 * or started and again on each resize. ShapeFactor is the shared blend, where 0 gives the tablet's
 * values and 1 the phone's. Most results are worked out afresh from the settings, but
 * MultiResolution changes the present scale and so must first take its former stretch back.
 */
#include "game/spare/ui/layout/resolution.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "engine/ui/grid_layout.h"
#include "engine/ui/row_layout.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/motion/zib_tween.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<ResolutionItem> ITEM("ResolutionItem");
const ComponentName<ResolutionLayout> LAYOUT("ResolutionLayout");
const ComponentName<ResolutionPositioner> POSITIONER("ResolutionPositioner");
const ComponentName<MultiResolution> MULTI("MultiResolution");
const ComponentName<DynamicLayoutSpacing> SPACING("DynamicLayoutSpacing");

// A grid takes both gaps, a row just the horizontal one, and other kinds of group are left
// unchanged.
void SetGaps(LayoutGroup& group, Vec2 gaps) {
    if (auto* grid = dynamic_cast<GridLayout*>(&group))
        grid->spacing = gaps;
    else if (auto* row = dynamic_cast<RowLayout*>(&group))
        row->spacing = gaps.x;
}

float ShapeFactor() {
    // Clamped so that screens beyond either end get that end's values instead of overshooting
    // them.
    return Clamp(ZibUILib::GetMyLerpResolution(), 0, 1);
}

} // namespace

// --- ResolutionItem

void ResolutionItem::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ResolutionItem, threshold, minObj, maxObj);
}

void ResolutionItem::OnEnabled() {
    // AspectRatio is height over width, so it is inverted to compare with the threshold. At 0.74,
    // a 3:4 tablet (0.75) is broad and a 9:16 phone (0.5625) is not.
    const bool isBroad = 1 / App().AspectRatio() >= threshold;
    if (minObj)
        minObj->SetActive(!isBroad);
    if (maxObj)
        maxObj->SetActive(isBroad);
}

// --- ResolutionLayout

void ResolutionLayout::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ResolutionLayout, minPosition, maxPosition, minSpacing, maxSpacing, layoutGroup);
}

void ResolutionLayout::OnEnabled() {
    // Gaps and position use the same factor and so move together: at 0.5, spacings of 10 and 30
    // give 20. The z of the positions is dropped.
    SetGaps(*layoutGroup, Lerp(minSpacing, maxSpacing, ShapeFactor()));
    layoutGroup->GetObject().SetAnchoredPosition(Lerp(minPosition, maxPosition, ShapeFactor()).XY());
}

// --- ResolutionPositioner

void ResolutionPositioner::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ResolutionPositioner, iphonePos, ipadPos, element);
}

void ResolutionPositioner::OnEnabled() {
    Object& moved = element ? *element : GetObject();
    // The tablet's place comes first because a factor of 0 stands for the tablet.
    moved.SetAnchoredPosition(Lerp(ipadPos, iphonePos, ShapeFactor()));
}

// --- MultiResolution

void MultiResolution::Stretch() {
    // The width that a 480 x 800 shape has at the screen's height, 0.6 of it. A 1080 x 2400 screen
    // gives 1440, hence a stretch of 1080 / 1440 = 0.75.
    const float baseRatio = BASE_WIDTH / BASE_HEIGHT * App().ScreenSize().y;
    Vec3 scale = GetObject().LocalScale();
    // Divides by the old stretch while storing the new one, so repeated resizes do not pile up.
    // Going from 0.75 to 1, a scale of 1.5 becomes 2 and is then multiplied by 1.
    scale.x /= std::exchange(percentScale, App().ScreenSize().x / baseRatio);
    scale.x *= percentScale;
    GetObject().SetLocalScale(scale);
}

// --- DynamicLayoutSpacing

void DynamicLayoutSpacing::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DynamicLayoutSpacing, layoutGroup, minSpacingPercentage, maxSpacingPercentage);
}

void DynamicLayoutSpacing::OnEnabled() {
    // The width is read at the end of the frame, after other work of this frame has had its chance
    // to change it. The component may be gone by then, so its Ref is tested first.
    ZibTween::Instance()->DelayEndFrame([self = Ref<DynamicLayoutSpacing>(this)] {
        if (self)
            self->SetSpacing();
    });
}

void DynamicLayoutSpacing::SetSpacing() {
    const float width = layoutGroup->GetObject().LocalRect().width;
    // A width of 600 gives a gap of -5.4, and 1000 gives 40; exactly 700 takes the larger share.
    // The vertical gap is set to 0, which matters for a grid.
    SetGaps(*layoutGroup,
            {width * (width < THRESHOLD_WIDTH ? minSpacingPercentage : maxSpacingPercentage), 0});
}

} // namespace orbrush
