#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Frees what it can when the device runs short of memory, and tells features that they should do with less.
class ZibLowMemoryTrigger : public ZibSingleton<ZibLowMemoryTrigger> {
public:
    Signal<> OnLowMemoryEvent;

    /// Whether a warning came less than so many seconds ago.
    bool IsLowMemory(float seconds) const;
    /// Since the last warning, by the device's clock.
    double GetGapSeconds() const;

    void OnLowMemory() override;

private:
    DateTime timeLowMemory;
};

} // namespace orbrush
