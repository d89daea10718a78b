#pragma once

#include "engine/reflect/describe.h"
#include "game/services/config/remote_record.h"

namespace orbrush {

/// How often the premium wheel is offered. The makers can change it from afar.
struct SpinWheelConfig {
    bool isOn = false;
    bool isOnUnPaidusers = false;
    bool isOnPaidusers = false;
    int unPaidNumberOfTimes = 3;
    int unPaidNumberOfDays = 20;
    int paidNumberOfTimes = 3;
    int paidNumberOfDays = 5;

    static void Describe(Members& m) {
        ORBRUSH_MEMBERS(m, SpinWheelConfig, isOn, isOnUnPaidusers, isOnPaidusers, unPaidNumberOfTimes,
                        unPaidNumberOfDays, paidNumberOfTimes, paidNumberOfDays);
    }
};
extern const RemoteRecord<SpinWheelConfig> SPIN_WHEEL_CONFIG;

} // namespace orbrush
