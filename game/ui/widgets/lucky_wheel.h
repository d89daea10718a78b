#pragma once

#include "engine/object/component.h"

#include <functional>

namespace orbrush {

class ProgressBar_Controller_Radial;
class ZibAudioSource;

/// The prize wheel. Whoever shows it decides on the prize beforehand; the player presses and lets go, or the
/// screen spins it, and it comes to rest in the middle of that segment, however slowly the game is drawn.
///
///     wheel->Initialize(prize, nullptr, [=] { button->Hide(); }, [=](int segment) { ... });
///
/// Angles are those of the picture: it turns towards smaller ones, and segment 0 lies between 0 and 45
/// degrees.
class LuckyWheel final : public Component {
public:
    using Action = std::function<void()>;
    using Result = std::function<void(int segment)>;

    static constexpr int MAX_PRIZES = 8;
    static constexpr float FORCE_MULTIPLIER = 300; // degrees a second for each second that it was held
    static constexpr float MIN_PRESS_TIME = 0.5f, MAX_PRESS_TIME = 3; // seconds
    static constexpr float SPEED_RISE_TIME = 1, SPEED_DOWN_TIME = 4;  // seconds; the second up to twice that

    Ref<Object> wheelImage;                         // what turns
    Ref<Object> arrow;                              // kicked by the pegs
    Ref<ProgressBar_Controller_Radial> tapPowerBar; // may be missing
    bool EnableKick = true;
    bool CanSpin = false;

    /// `onStart` runs when a press begins, `onSpin` when the wheel begins to turn: without it, the wheel is
    /// silent.
    void Initialize(int expectedPrice, Action onStart, Action onSpin, Result onFinished);
    void TapDown();
    void TapUp();
    void SpinWithOutTap();
    bool isRotating() const { return rotationSpeed > 0; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Spin(float tapDelta);
    void StartStopping();
    void Brake();
    void WheelStopped();
    float GetAngle() const; // 0 to 360
    void SetAngle(float degrees);

    void LookAtPegs();
    static bool IsTouchingHook(float angle);
    static bool HasPegCome(float before, float after);
    void KickHook(bool on);

    void PlayWheelSound();
    void ShowPower(float part);

    float targetAngle = 60;
    float rotationSpeed = 0, topSpeed = 0; // degrees a second
    int rise = 0;                          // tween

    bool isStoppingWheel = false;
    double stopBegan = 0; // game time
    float stopSeconds = 0;
    float stopDistance = 0; // degrees

    bool isTapDown = false;
    double tapDownTime = 0; // real time
    bool isKicking = false;
    int kickId = 0;               // tween
    bool isWheelRotating = false; // it may sound
    Ref<ZibAudioSource> audioSource;
    Action OnStart, OnSpin;
    Result OnResult;
};

} // namespace orbrush
