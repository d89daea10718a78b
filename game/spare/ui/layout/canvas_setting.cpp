/*
 * Fits a canvas and a camera to the screen's shape and converts points between the two. Both
 * components remember the value they found before first changing it, so that a later resize can
 * return to it. Aspect ratios here are height over width.
 */
#include "game/spare/ui/layout/canvas_setting.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "game/ui/layout/ui_lib.h"

namespace orbrush {
namespace {

const ComponentName<SetCanvasSetting> CANVAS_SETTING("SetCanvasSetting");
const ComponentName<CameraOrthoSizeCtrl> CAMERA_SIZE("CameraOrthoSizeCtrl");

// Both are rounded up: an exact 16:9 screen (1.77778) stays just under TALL and keeps its own
// match, while an exact 4:3 one (1.33333) counts as broad.
constexpr float TALL = 1.7778f, BROAD = 1.3334f;

} // namespace

void SetCanvasSetting::ValidateMatching() {
    const float ratio = App().AspectRatio();
    const Ref<Canvas> canvas = GetObject().Get<Canvas>();
    // Read just once, because after the first pass the canvas may hold a 0 or 1 written here.
    if (!ownMatch)
        ownMatch = canvas->match;
    canvas->match = ratio >= TALL ? 0 : ratio <= BROAD ? 1 : *ownMatch;
}

void CameraOrthoSizeCtrl::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, CameraOrthoSizeCtrl, baseOrthoSize, useMainCamera, camera, forceCameraUpdate);
}

void CameraOrthoSizeCtrl::OnCreated() {
    const bool isTall = ZibUILib::ScreenAspectRatio() == ZibUILib::MORE_IPHONE;
    // On a usual screen there is nothing to do until a tall one has changed the camera; from then
    // on this goes through to restore the stored height.
    if (!(isTall || ownHalfHeight) || !(forceCameraUpdate || ZibUILib::IsIphoneX()))
        return;
    const Ref<Camera> eye = useMainCamera ? Camera::Main() : camera;
    if (!ownHalfHeight)
        ownHalfHeight = eye->halfHeight;
    // The visible half width is the half height divided by the ratio, so a half height that grows
    // with the ratio keeps the width at baseOrthoSize / IPHONE_RES.
    eye->halfHeight = isTall ? App().AspectRatio() * baseOrthoSize / ZibUILib::IPHONE_RES : *ownHalfHeight;
}

Vec2 CanvasWorldUtility::WorldToCanvasPoint(Vec2 world, const Canvas& canvas, const Camera& camera) {
    return world * canvas.reference / (2 * camera.halfHeight);
}

Vec3 CanvasWorldUtility::CanvasToWorldPoint(Vec2 point, const Canvas& canvas, const Camera& camera) {
    const float height = 2 * camera.halfHeight;
    return {point.x * height / canvas.reference.x, point.y * height / canvas.reference.y,
            camera.GetObject().Position().z};
}

} // namespace orbrush
