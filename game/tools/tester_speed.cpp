#include "game/tools/tester_speed.h"

#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/time_scalor.h"
#include "game/tools/tester_clock.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<TesterSpeed> TESTER_SPEED("TesterSpeed");

void AllowScaling(bool on) {
    EnhancedDebugTool::Now().testIsTimeScalingEnable = TimeScalor::Instance()->IstimeScalingEnable = on;
}

} // namespace

void TesterSpeed::Describe(Members& m) {
    Component::Describe(m);
    m.Add("SpeedStepUp", &TesterSpeed::SpeedStepUp);
    m.Add("SpeedMaxTimeScale", &TesterSpeed::SpeedMaxTimeScale);
    m.Add("SpeedBtn_doubleTapTimeThreshold", &TesterSpeed::SpeedBtn_doubleTapTimeThreshold);
}

void TesterSpeed::Apply(float multiplier) {
    if (!EnhancedDebugTool::Now().testIsTimeScalingEnable)
        return;
    TimeScalor::Instance()->IstimeScalingEnable = true;
    TimeScalor::Instance()->SetAnimationSpeed(multiplier < 0 ? 1 : multiplier);
}

void TesterSpeed::Set(float multiplier) {
    AllowScaling(true);
    Apply(EnhancedDebugTool::Now().SpeedMultiplier = multiplier);
    if (multiplier == 1)
        AllowScaling(false);
}

float TesterSpeed::Speed() {
    return EnhancedDebugTool::Now().SpeedMultiplier;
}

void TesterSpeed::GoOn(bool isLong) {
    TesterClock::SetOut();
    EnhancedDebugTool::EventDataChanges(true);
    if (!isLong)
        return;
    SpeedBtn_tapCount = 0;
    SpeedBtn_lastClickTime = -1;
    EnhancedDebugTool::Now().SpeedMultiplier = SpeedMaxTimeScale - float(SpeedStepUp);
}

void TesterSpeed::SpeedUpFrom(float speed) {
    const double now = App().clock.realTime, gap = now - SpeedBtn_lastClickTime;
    if (SpeedBtn_lastClickTime >= 0 && gap < SHORTEST_GAP)
        return;
    const bool isQuick = SpeedBtn_lastClickTime >= 0 && gap < SpeedBtn_doubleTapTimeThreshold;
    SpeedBtn_lastClickTime = now;
    if (isQuick && App().clock.timeScale == 1) {
        const int taps = SpeedBtn_tapCount++;
        if (taps == 1)
            return Set(0.25f);
        if (taps == 2)
            speed = 0;
    } else {
        SpeedBtn_tapCount = 1;
    }
    speed = std::min((speed == 1 ? 0 : speed) + float(SpeedStepUp), SpeedMaxTimeScale);
    Set(std::max(speed, 1.0f));
}

void TesterSpeed::OnSpeedUPClicked() {
    m_GameSpeed = m_GameSpeed < 16 ? m_GameSpeed * 2 : 1;
    AllowScaling(true);
    TimeScalor::Instance()->SetAnimationSpeed(float(m_GameSpeed));
}

void TesterSpeed::OnDisabled() {
    if (!IsMe() || !TimeScalor::HasInstance())
        return;
    m_GameSpeed = 1;
    AllowScaling(false);
    TimeScalor::Instance()->BackToNormalSpeed();
}

void TesterSpeed::OnStep() {
    if (App().clock.timeScale == 1 && EnhancedDebugTool::Now().SpeedMultiplier != 0)
        Apply(EnhancedDebugTool::Now().SpeedMultiplier);
}

} // namespace orbrush
