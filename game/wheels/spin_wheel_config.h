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
        m.Add("isOn", &SpinWheelConfig::isOn);
        m.Add("isOnUnPaidusers", &SpinWheelConfig::isOnUnPaidusers);
        m.Add("isOnPaidusers", &SpinWheelConfig::isOnPaidusers);
        m.Add("unPaidNumberOfTimes", &SpinWheelConfig::unPaidNumberOfTimes);
        m.Add("unPaidNumberOfDays", &SpinWheelConfig::unPaidNumberOfDays);
        m.Add("paidNumberOfTimes", &SpinWheelConfig::paidNumberOfTimes);
        m.Add("paidNumberOfDays", &SpinWheelConfig::paidNumberOfDays);
    }
};
extern const RemoteRecord<SpinWheelConfig> SPIN_WHEEL_CONFIG;

} // namespace orbrush
