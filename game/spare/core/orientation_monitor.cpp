#include "game/spare/core/orientation_monitor.h"

namespace orbrush {

void DeviceOrientationMonitor::OnStep() {
    const Orientation now = App().AspectRatio() < 1 ? LANDSCAPE : PORTRAIT;
    if (std::exchange(orientation, now) != now)
        OrientationChanged();
}

} // namespace orbrush
