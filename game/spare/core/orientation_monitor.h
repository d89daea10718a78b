#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Tells when the game's picture becomes wider than high, or the other way round.
class DeviceOrientationMonitor : public ZibSingleton<DeviceOrientationMonitor> {
public:
    enum Orientation { NONE, LANDSCAPE, PORTRAIT };
    Orientation orientation = NONE;
    Signal<> OrientationChanged;

    void OnStep() override;
};

} // namespace orbrush
