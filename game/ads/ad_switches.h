#pragma once

#include "game/services/config/remote_value.h"

namespace orbrush {

/// The makers can switch off all advertisements at once, and each kind by itself.
extern const RemoteSwitch ENABLE_ANY_ADS;

/// On only while any advertisements are.
class RemoteAdSwitch : public RemoteSwitch {
public:
    using RemoteSwitch::RemoteSwitch;
    operator bool() const { return GetBool() && ENABLE_ANY_ADS; }
};
extern const RemoteAdSwitch ENABLE_INTERSTITIAL_ADS, ENABLE_REWARD_VIDEO_ADS, ENABLE_GAME_BANNER_ADS;

} // namespace orbrush
