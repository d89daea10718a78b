#include "game/level/ending/touch_detector.h"

#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time_scalor.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/ui/touch/touch_input.h"

namespace orbrush {
namespace {

const ComponentName<TouchDetector> TOUCH_DETECTOR("TouchDetector");

constexpr float HURRY = 2.2f; // times the usual speed

struct First {
    Ref<TouchDetector> detector;
};

} // namespace

void TouchDetector::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TouchDetector, CheckOnlyInGamePlay, timeOffset, distanceOffset,
                    TouchResetOffset);
}

Ref<TouchDetector> TouchDetector::instance() {
    return App().Service<First>().detector;
}

void TouchDetector::OnCreated() {
    if (!instance())
        App().Service<First>().detector = this;
}

bool TouchDetector::CheckTimeGapOnTouch(float ResetTime) const {
    return App().clock.gameTime - timeCounter < ResetTime;
}

void TouchDetector::OnLateStep() {
    if (!TimeScalor::HasInstance() || !TimeScalor::Instance()->IstimeScalingEnable)
        return;
    const bool hasLevelEnded = GameplayController::HasInstance() && GameplayController::Instance()->gameEnded;
    if (ZibTouchInput::IsTouchStart(0) && hasLevelEnded)
        Tapped(ZibTouchInput::GetTouchPosition(0));
    else if (touchCount == 1 && !CheckTimeGapOnTouch(TouchResetOffset))
        touchCount = 0;
}

void TouchDetector::Tapped(Vec2 place) {
    if (touchCount == 0) {
        touchCount = 1;
        touchPoint = place;
        deltaPos = 0;
        timeCounter = App().clock.gameTime;
        SkipAnimation();
    } else if (touchCount == 1 && CheckTimeGapOnTouch(timeOffset)) {
        deltaPos = (place - touchPoint).Length();
        if (CheckTouchPos(deltaPos))
            SkipAnimation();
    }
}

void TouchDetector::SkipAnimation() {
    bool mayHurry = true;
    LevelNews::MayHurry(mayHurry);
    if (!mayHurry)
        return;
    if (GameplayController::HasInstance()) {
        GameplayController::Instance()->showUIWithoutAnimation = true;
        GameplayController::Instance()->canSkipStarAnimation = true;
    }
    if (TimeScalor::HasInstance()) {
        const bool isTestersSpeed =
            ZibTesterTool::isTester() && EnhancedDebugTool::Now().testIsTimeScalingEnable;
        TimeScalor::Instance()->SetAnimationSpeed(isTestersSpeed ? EnhancedDebugTool::Now().SpeedMultiplier
                                                                 : HURRY);
    }
}

} // namespace orbrush
