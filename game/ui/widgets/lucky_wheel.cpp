/*
 * Spins a wheel to a segment that was fixed beforehand. Initialize sets the target and permits a
 * spin; a press and its release, or SpinWithOutTap, lead to Spin. There a tween raises the speed,
 * and at its end StartStopping plans the way to the target. OnStep turns the wheel at that speed,
 * then hands over to Brake, which ends on the target and reports the segment through WheelStopped.
 */
#include "game/ui/widgets/lucky_wheel.h"

#include "engine/motion/tween.h"
#include "game/core/audio_source.h"
#include "game/services/constants.h"
#include "game/ui/sound/base_manager.h"
#include "game/ui/widgets/progress_bars.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

const ComponentName<LuckyWheel> LUCKY_WHEEL("LuckyWheel");

constexpr float SEGMENT = 360.0f / LuckyWheel::MAX_PRIZES;
constexpr float QUARTER = 90;
constexpr float PRESS_TIME_WITHOUT_TAP = 2.5f;
constexpr int MOST_EXTRA_TURNS = 9;

constexpr float hookPositions[] = {0, 90, 180, 270};
constexpr float hookWidthHalf = 10;
constexpr float hookHitTime = 0.06f;
constexpr float KICKED = 15; // degrees

} // namespace

void LuckyWheel::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, LuckyWheel, wheelImage, arrow);
    ORBRUSH_MEMBERS(members, LuckyWheel, tapPowerBar, EnableKick);
    members.Operation("TapDown", &LuckyWheel::TapDown);
    members.Operation("TapUp", &LuckyWheel::TapUp);
    members.Operation("SpinWithOutTap", &LuckyWheel::SpinWithOutTap);
}

void LuckyWheel::OnCreated() {
    audioSource = GetObject().Get<ZibAudioSource>();
}
void LuckyWheel::OnEnabled() {
    rotationSpeed = 0;
}

// Without the cancelling, the end of the rise could still start the braking on a disabled wheel.
// The speed is cleared when it is enabled again.
void LuckyWheel::OnDisabled() {
    App().tweens.Cancel(rise);
    isStoppingWheel = isTapDown = isWheelRotating = false;
}

void LuckyWheel::Initialize(int expectedPrice, Action onStart, Action onSpin, Result onFinished) {
    OnStart = std::move(onStart);
    OnSpin = std::move(onSpin);
    OnResult = std::move(onFinished);
    // The middle of the segment: prize 2 gives 2.5 * 45 = 112.5 degrees. Numbers outside 0 to 7
    // are moved to the nearest end.
    targetAngle = (float(std::clamp(expectedPrice, 0, MAX_PRIZES - 1)) + 0.5f) * SEGMENT;
    rotationSpeed = 0;
    CanSpin = true;
    if (!tapPowerBar)
        return;
    if (!Constants::Levels::IsGame())
        tapPowerBar->GetObject().SetActive(true);
    // The bar limits its range to 1, so it takes shares of a full press and not seconds. The value
    // is set afterwards, because changing the range rescales it.
    tapPowerBar->SetMaxRange(MAX_PRESS_TIME);
    ShowPower(0.01f);
}

// --- The player's press

void LuckyWheel::TapDown() {
    if (!CanSpin)
        return;
    // A second press without a release in between counts as the release.
    if (isTapDown)
        return TapUp();
    tapDownTime = App().clock.realTime;
    isTapDown = true;
    if (OnStart)
        OnStart();
}

void LuckyWheel::TapUp() {
    // Does nothing without a press before it, since the exchange finds the flag down.
    if (CanSpin && std::exchange(isTapDown, false) && !isRotating())
        Spin(float(App().clock.realTime - tapDownTime));
}

void LuckyWheel::SpinWithOutTap() {
    if (OnStart)
        OnStart();
    // As if held for 2.5 seconds, so the top speed is 750 degrees a second.
    Spin(PRESS_TIME_WITHOUT_TAP);
}

void LuckyWheel::ShowPower(float part) {
    if (tapPowerBar)
        tapPowerBar->SetCurValue(part);
}

// --- The spin

void LuckyWheel::Spin(float tapDelta) {
    // Each further spin by tapping needs CanSpin set again, as Initialize does.
    CanSpin = isTapDown = false;
    if (OnSpin) {
        isWheelRotating = true;
        OnSpin();
        PlayWheelSound();
    }
    // Between 150 and 900 degrees a second; a press of 1.2 seconds gives 360.
    topSpeed =
        (tapDelta < MIN_PRESS_TIME ? MIN_PRESS_TIME : std::min(tapDelta, MAX_PRESS_TIME)) * FORCE_MULTIPLIER;
    rise = Tween(this)
               .Value(0.0f, topSpeed, SPEED_RISE_TIME, [this](float speed) { rotationSpeed = speed; })
               .OnComplete([this] { StartStopping(); })
               .Id();
}

/// Decides on the way to the target: as many whole turns more as take less than twice SPEED_DOWN_TIME.
void LuckyWheel::StartStopping() {
    // The added turn keeps the distance positive when the target lies above the present angle.
    // Slowing evenly from topSpeed to rest takes 2 * distance / topSpeed. From 200 degrees to
    // 112.5 at 600 a second, the shortest way is 447.5; five more turns make 2247.5 in 7.49
    // seconds, and a sixth would pass 8. The shortest way is accepted however long it takes.
    const float shortest = GetAngle() - targetAngle + 360;
    for (int turns = 0; turns <= MOST_EXTRA_TURNS; ++turns) {
        const float distance = shortest + 360 * float(turns), seconds = 2 * distance / topSpeed;
        if (turns > 0 && seconds >= 2 * SPEED_DOWN_TIME)
            break;
        stopDistance = distance;
        stopSeconds = seconds;
    }
    stopBegan = App().clock.gameTime;
    isStoppingWheel = true;
}

void LuckyWheel::OnStep() {
    if (isTapDown && !isRotating())
        ShowPower(float(App().clock.realTime - tapDownTime) / MAX_PRESS_TIME);
    if (!isRotating())
        return;
    // Kept from before the move, because HasPegCome needs both ends of the step.
    const float before = GetAngle();
    if (isStoppingWheel)
        Brake();
    else
        SetAngle(before - rotationSpeed * App().clock.GameStep());
    if (isWheelRotating && HasPegCome(before, GetAngle()))
        PlayWheelSound();
    if (EnableKick)
        LookAtPegs();
}

/// By the time that has passed, not step by step, so that no slow step can carry it into another segment.
void LuckyWheel::Brake() {
    // The share of time left: speed falls with it, the distance left with its square. Halfway
    // through, the wheel has half its speed and a quarter of the way to go. At the start the
    // formula gives the angle it already has, so nothing jumps.
    const float left = 1 - float(App().clock.gameTime - stopBegan) / stopSeconds;
    if (left > 0) {
        rotationSpeed = topSpeed * left;
        return SetAngle(targetAngle + stopDistance * left * left);
    }
    // Speed and flag are cleared before WheelStopped, so that OnResult may prepare or start the
    // next spin.
    SetAngle(targetAngle);
    rotationSpeed = 0;
    isStoppingWheel = false;
    WheelStopped();
}

void LuckyWheel::WheelStopped() {
    if (tapPowerBar)
        tapPowerBar->GetObject().SetActive(false);
    isWheelRotating = false;
    // 112.5 / 45 is cut to 2, the prize asked for. The limit catches an angle that rounds to 360,
    // which would give 8.
    const int segment = std::min(int(GetAngle() / SEGMENT), MAX_PRIZES - 1);
    if (OnResult)
        OnResult(segment);
}

float LuckyWheel::GetAngle() const {
    // fmod keeps the sign, so -30 has to be lifted to 330.
    const float angle = std::fmod(wheelImage->LocalAngles().z, 360.0f);
    return angle < 0 ? angle + 360 : angle;
}

void LuckyWheel::SetAngle(float degrees) {
    wheelImage->SetLocalAngles({0, 0, std::fmod(degrees, 360.0f)});
}

// --- The pointer

void LuckyWheel::LookAtPegs() {
    // Acts on a change only; otherwise every step would restart the arrow's tween.
    if (const bool isTouching = IsTouchingHook(GetAngle()); isTouching != isKicking)
        KickHook(isTouching);
}

bool LuckyWheel::IsTouchingHook(float angle) {
    return std::any_of(std::begin(hookPositions), std::end(hookPositions), [&](float hook) {
        return angle > hook - hookWidthHalf && angle < hook + hookWidthHalf;
    });
}

/// Also when it went by between two steps.
bool LuckyWheel::HasPegCome(float before, float after) {
    // Measured as a turn downwards, so a step from 5 to 350 counts as 15 degrees and not as a jump
    // over the wheel. The borders lie at 10, 100, 190 and 280: going from 105 to 95, the count
    // falls from 1 to 0.
    const float turned = std::fmod(before - after + 360, 360.0f);
    const auto pegsUntil = [](float angle) { return std::floor((angle - hookWidthHalf) / QUARTER); };
    return pegsUntil(before) != pegsUntil(before - turned);
}

void LuckyWheel::KickHook(bool on) {
    isKicking = on;
    // A kick still under way would pull against the new one.
    App().tweens.Cancel(kickId);
    kickId = Tween(arrow).Rotate(on ? KICKED : 0, hookHitTime).Id();
}

// --- Its sound

void LuckyWheel::PlayWheelSound() {
    if (const Ref<BaseManager> sounds = BaseManager::Instance(); sounds && audioSource)
        audioSource->Play(sounds->sfxUI.spinWheel, 1, false);
}

} // namespace orbrush
