#include "game/map/map_icon_parts.h"

#include "engine/draw/camera.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {
namespace {
const ComponentName<SetMapIconScale> SET_MAP_ICON_SCALE("SetMapIconScale");
const ComponentName<MyCamVisibility> MY_CAM_VISIBILITY("MyCamVisibility");
} // namespace

/// Nobody can sign in yet.
void SetMapIconScale::Check() {
    GetObject().SetLocalScale(NON_FB_SCALE);
    GetObject().SetLocalPosition({0, NON_FB_OFFSET, 0});
}

void MyCamVisibility::OnStarted() {
    ZibTween::Instance()->DelayFrame([self = Ref<MyCamVisibility>(this)] {
        if (self)
            self->Check();
    });
}

void MyCamVisibility::Check() {
    const float y = Camera::Main()->WorldToViewport(GetObject().Position().XY()).y;
    ShowMe(y > -1.5f && y < 2);
}

void MyCamVisibility::ShowMe(bool show) {
    if (!first && show == isVisbile)
        return;
    first = false;
    isVisbile = show;
    VisibilityChanged();
}

} // namespace orbrush
