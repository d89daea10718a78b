#pragma once

#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"

#include <cmath>

namespace orbrush {

/// More of ZibUnbiasedTime and ZibEventManager.
struct SpareClock {
    /// How many seconds the device's clock is ahead.
    static double GetNtpTimeOffset() {
        return (App().DeviceTime() - ZibUnbiasedTime::UtcNow()).TotalSeconds();
    }
    static double DaysMyClockIsAhead() { return std::nearbyint(GetNtpTimeOffset() / 86400 * 100) / 100; }
    /// A timer that is ready then, in place of any other of that name.
    static void ResetEventTo(const std::string& name, float lifeTime, DateTime nextHit) {
        ZibEventManager::Instance()->DeRegisterEvent(name);
        ZibEventManager::Instance()->RegisterEventDateTime(name, lifeTime, nextHit);
    }
};

} // namespace orbrush
