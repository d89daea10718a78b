#include "engine/draw/camera.h"

#include "engine/app/application.h"
#include "engine/draw/screen.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cmath>

namespace orbrush {
namespace {
const ComponentName<Camera> CAMERA("Camera");
const ComponentName<ColorGrading> COLOR_GRADING("ColorGrading");
} // namespace

void Camera::Describe(Members& members) {
    Component::Describe(members);
    members.Add("halfHeight", &Camera::halfHeight);
    members.Add("depth", &Camera::depth);
    members.Add("layers", &Camera::layers);
    members.Add("clears", &Camera::clears);
    members.Add("clearColor", &Camera::clearColor);
    members.Add("viewport", &Camera::viewport);
    members.Add("isMain", &Camera::isMain);
}

void ColorGrading::Describe(Members& members) {
    Component::Describe(members);
    members.Add("below", &ColorGrading::below);
    members.Add("lookup", &ColorGrading::lookup);
    members.Add("blendLookup", &ColorGrading::blendLookup);
    members.Add("blend", &ColorGrading::blend);
}

void Camera::OnEnabled() {
    App().screen->Register(*this);
}

Ref<Camera> Camera::Main() {
    return App().screen->MainCamera();
}

PixelArea Camera::PictureArea() const {
    const float width = App().ScreenSize().x, height = App().ScreenSize().y;
    const Vec2 low = viewport.Min(), high = viewport.Max();
    return {int(std::lround(low.x * width)), int(std::lround((1 - high.y) * height)),
            int(std::lround(high.x * width)), int(std::lround((1 - low.y) * height))};
}

Vec2 Camera::ViewSize() const {
    const PixelArea area = PictureArea();
    return {2 * halfHeight * float(area.Width()) / float(std::max(1, area.Height())), 2 * halfHeight};
}

Rect Camera::ViewRect() const {
    const Vec2 size = ViewSize(), corner = GetObject().Position().XY() - size / 2;
    return {corner.x, corner.y, size.x, size.y};
}

Matrix Camera::ToPicture() const {
    const PixelArea area = PictureArea();
    const Matrix& place = GetObject().ToWorld();
    const float scale = float(area.Height()) / (2 * halfHeight);
    return {scale,
            0,
            0,
            -scale,
            (area.left + area.right) / 2.0 - place.tx * scale,
            (area.top + area.bottom) / 2.0 + place.ty * scale};
}

Vec2 Camera::WorldToPixels(Vec2 world) const {
    const Vec2 place = ToPicture().Apply(world);
    return {place.x, App().ScreenSize().y - place.y};
}

Vec2 Camera::PixelsToWorld(Vec2 pixels) const {
    return ToPicture().Inverse().Apply({pixels.x, App().ScreenSize().y - pixels.y});
}

Vec2 Camera::WorldToViewport(Vec2 world) const {
    const Rect view = ViewRect();
    return {(world.x - view.x) / view.width, (world.y - view.y) / view.height};
}

} // namespace orbrush
