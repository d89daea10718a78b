#include "game/spare/map/my_cam_visibility.h"

#include "engine/draw/camera.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {

static const ComponentName<MyCamVisibility> MY_CAM_VISIBILITY("MyCamVisibility");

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
