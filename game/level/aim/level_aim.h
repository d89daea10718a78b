#pragma once

#include "engine/object/object.h"

namespace orbrush {

class ArrowController;
class Canon;
class TouchArea;

/// Turns touches into aims and shots, in one of two ways that the player chooses (`tapToShoot` of the
/// settings):
/// - the line shows while a finger is on the field and points at it; lifting the finger shoots;
/// - the line always shows, and a finger that moves turns it; a short tap shoots along it.
/// A finger that rests below the cannon for a while aims, too: the shot then goes the other way, as from a
/// sling.
class LevelAim final : public Component {
public:
    /// Seconds; also how long a finger must rest below the cannon.
    static constexpr float AIM_ANIMATION_DELAY = 0.64f;
    static constexpr float HIDE_TOP_HUD_DELAY = 0.18f;
    static constexpr float SHOOT_TOUCH_TIME_DIFF = 0.2f; // a shorter touch is a tap
    /// Above the cannon's mouth: there lie points mirrored from below.
    static constexpr float DOWN_TOUCH_HEIGHT = 0.95f;

    // --- Set in the scene
    /// The field, what is below the cannon, and the next bubble.
    Ref<TouchArea> upperTouchArea, lowerTouchArea, swapBubbleArea;
    Ref<ArrowController> shootArrow;
    Ref<Canon> barrel;
    Ref<Object> reboundAimHelper; // shows where to aim, until the first shot

    /// Once in each step in which the level can be played.
    void ReadTouches();
    /// The loaded bubble has come to the cannon's mouth: a finger that waits for it aims at once.
    void LoadingBubbleReached();
    /// The player has chosen the other way, or there is something new in the cannon.
    void OnAimSettingUpdate();

    void CancelAim();
    void ShootBubble(Vec2 target);
    void ShootBubble(float angle, Vec2 touchPoint);
    bool IsUsingAimBooster = false; // the line tells where the shot will land
    static bool TapToShoot();
    float Angle() const { return angle; } // of the line, in degrees

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void TouchBegan(Vec2 touch, int finger);
    void TouchMoved(Vec2 touch, int finger);
    void TouchEnded(Vec2 touch, int finger);
    void StartAim(const Ref<TouchArea>& area, Vec2 touch);
    void UpdateAim(Vec2 touch);
    void ShowAim();
    void HideAim();
    void ChooseLength();
    void ForgetTouch();
    void UpdateTopHud();
    Vec2 DirectionTo(Vec2 touch) const;
    Vec2 Mirrored(Vec2 touch) const;

    float angle = 90;
    bool usingArrow = false; // the player aims
    bool displayingArrow = false;
    Ref<TouchArea> lastTouchedArea; // where the aim began
    Vec2 touchLastPos;
    double touchDownTime = 0;                  // 0: no finger is down
    bool isTouchBeganFromCannonBottom = false; // a finger rests below the cannon, not long enough yet
    bool hasSwapped = false;                   // the finger that is down, which does nothing else then
    Vec2 targetUp;                             // where the finger was seen from the cannon
    bool wasCannonReady = false;
};

} // namespace orbrush
