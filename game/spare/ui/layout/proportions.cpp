/*
 * Keeps borders and proportions of interface rectangles up to date. Changes set a flag, and the
 * next OnStep clears it and calls Refresh once, however many changes came before. SetBorder writes
 * offsets, while the two aspect classes work out width over height and pass it to Apply, which
 * sets the fitter on the same object.
 */
#include "game/spare/ui/layout/proportions.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "engine/ui/size_fitters.h"
#include "game/ui/layout/offsets.h"
#include "game/ui/layout/ui_lib.h"

namespace orbrush {
namespace {

const ComponentName<SetBorder> BORDER("SetBorder");
const ComponentName<SetAspectRatio> ASPECT("SetAspectRatio");
const ComponentName<SetTargetAspectRatio> TARGET_ASPECT("SetTargetAspectRatio");

} // namespace

void RefreshedComponent::Describe(Members& members) {
    Component::Describe(members);
    members.Operation("QueueRefresh", &RefreshedComponent::QueueRefresh);
}

void SetBorder::Describe(Members& members) {
    RefreshedComponent::Describe(members);
    ORBRUSH_MEMBERS(members, SetBorder, border, setHeaderOnly);
    members.Operation("SetNewBorder", &SetBorder::SetNewBorder);
}

void SetBorder::SetNewBorder(float newBorder) {
    // Writing the field directly would have no effect until something else queues a refresh.
    border = newBorder;
    QueueRefresh();
}

void SetBorder::Refresh() {
    // With a border of 100, the header case lowers the upper edge by 100 and leaves the other
    // three at zero; otherwise all four edges move inwards by 100.
    if (setHeaderOnly)
        SetOffsets(GetObject(), {0, 0}, {0, -border});
    else
        SetOffsets(GetObject(), {border, border}, {-border, -border});
}

void SetAspectRatio::Describe(Members& members) {
    RefreshedComponent::Describe(members);
}

void SetAspectRatio::Refresh() {
    const Picture& sprite = ZibUILib::GetImageSprite(*GetObject().Get<Image>());
    // A 200 x 100 picture gives 2. While there is no picture, the last ratio stays.
    if (sprite)
        Apply(sprite->Size().x / sprite->Size().y);
}

void SetAspectRatio::Apply(float ratio) {
    // A new ratio can change rectangles and so queue another refresh in SetTargetAspectRatio; an
    // equal ratio stops here without touching the fitter.
    if (ratio == existingRatio)
        return;
    existingRatio = ratio;
    GetObject().Get<AspectRatioFitter>()->aspectRatio = ratio;
}

void SetTargetAspectRatio::Describe(Members& members) {
    SetAspectRatio::Describe(members);
    ORBRUSH_MEMBERS(members, SetTargetAspectRatio, borderValueObj, targetImage);
}

void SetTargetAspectRatio::Refresh() {
    if (!targetImage)
        return;
    const Vec2 size = targetImage->GetObject().LocalRect().Size();
    // The border counts on both sides of each axis. A 300 x 100 target with a border of 50 becomes
    // 400 x 200, a ratio of 2 instead of 3.
    const float borders = borderValueObj ? 2 * borderValueObj->border : 0;
    Apply((size.x + borders) / (size.y + borders));
}

} // namespace orbrush
