#include "game/map/map_icon_parts.h"

#include "game/services/social/facebook_manager.h"

namespace orbrush {
namespace {
const ComponentName<SetMapIconScale> SET_MAP_ICON_SCALE("SetMapIconScale");
} // namespace

void SetMapIconScale::OnCreated() {
    FacebookManager::OnLogin.Add(this, &SetMapIconScale::Check);
}

void SetMapIconScale::Check() {
    const bool isSignedIn = FacebookManager::Instance()->IsLoggedIn();
    GetObject().SetLocalScale(isSignedIn ? FB_SCALE : NON_FB_SCALE);
    GetObject().SetLocalPosition({0, isSignedIn ? FB_OFFSET : NON_FB_OFFSET, 0});
}

} // namespace orbrush
