#include "game/core/time_scalor.h"

namespace orbrush {

void TimeScalor::Set(float scale) {
    currentTimeScale = App().clock.timeScale = scale;
}

void TimeScalor::StopTime() {
    prevTime.push_back(App().clock.timeScale);
    Set(0);
}

void TimeScalor::StartTime() {
    const float scale = prevTime.empty() ? 1 : prevTime.back();
    if (!prevTime.empty())
        prevTime.pop_back();
    Set(scale);
}

void TimeScalor::SetAnimationSpeed(float speedMultiplier) {
    if (IstimeScalingEnable)
        Set(speedMultiplier);
}

void TimeScalor::BackToNormalSpeed() {
    for (float& scale : prevTime)
        scale = scale > 0;
    Set(App().clock.timeScale > 0);
}

} // namespace orbrush
