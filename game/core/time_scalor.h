#pragma once

#include "game/core/singleton.h"

#include <vector>

namespace orbrush {

/// Stops and restarts game time. Calls nest: time goes on when every StopTime had its StartTime.
class TimeScalor : public ZibSingleton<TimeScalor> {
public:
    void StopTime();
    void StartTime();
    /// Does nothing unless the player's feature allows it.
    void SetAnimationSpeed(float speedMultiplier);
    /// Also for what stands still now, and goes on later.
    void BackToNormalSpeed();
    bool IstimeScalingEnable = false;

    /// What was last set here.
    float CurrentTimeScale() const { return currentTimeScale; }

private:
    void Set(float scale);

    std::vector<float> prevTime;
    float currentTimeScale = 1;
};

} // namespace orbrush
