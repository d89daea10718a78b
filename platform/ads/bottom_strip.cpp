#include "platform/ads/bottom_strip.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<BottomStrip> BOTTOM_STRIP("BottomStrip");

void BottomStrip::Describe(Members& m) {
    Component::Describe(m);
    m.Add("eye", &BottomStrip::eye).Required();
}

float BottomStrip::Part() {
    return HEIGHT / WIDTH / App().AspectRatio();
}

void BottomStrip::Cover(const Ref<Camera>& eye, float part) {
    const Ref<Camera> main = Camera::Main();
    if (!main)
        return;
    const Vec2 picture = App().ScreenSize(), low = main->PixelsToWorld({0, 0}),
               high = main->PixelsToWorld({picture.x, picture.y * part});
    eye->viewport = {0, 0, 1, part};
    eye->halfHeight = (high.y - low.y) / 2;
    eye->GetObject().SetPosition(Vec3((low + high) / 2));
}

} // namespace orbrush
