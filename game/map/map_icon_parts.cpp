#include "game/map/map_icon_parts.h"

#include "engine/draw/camera.h"
#include "game/ui/motion/zib_tween.h"

namespace orbrush {
namespace {
const ComponentName<SetMapIconScale> SET_MAP_ICON_SCALE("SetMapIconScale");
} // namespace

/// Nobody can sign in yet.
void SetMapIconScale::Check() {
    GetObject().SetLocalScale(NON_FB_SCALE);
    GetObject().SetLocalPosition({0, NON_FB_OFFSET, 0});
}

} // namespace orbrush
