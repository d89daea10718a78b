#pragma once

#include "engine/reflect/describe.h"

namespace orbrush {

/// How often the premium wheel is offered.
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

} // namespace orbrush
