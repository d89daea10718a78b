#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// How fast the game runs for a tester. It stays so when a scene sets its own speed back to normal.
class TesterSpeed final : public ZibSingletonSafe<TesterSpeed> {
public:
    int SpeedStepUp = 2;
    float SpeedMaxTimeScale = 99;
    float SpeedBtn_doubleTapTimeThreshold = 0.3f; // seconds of real time

    void Set(float multiplier);
    /// Each time two steps faster. Twice quickly at normal speed: a quarter of it, to look closely.
    void SpeedX() { SpeedUpFrom(Speed()); }
    /// The same from standstill: back to normal, or to a quarter.
    void Tap() { SpeedUpFrom(1 - float(SpeedStepUp)); }
    /// Comes before each time while the button is held: the date runs, too. Long: straight to the fastest.
    void GoOn(bool isLong);
    /// 1, 2, 4, 8, 16 and back.
    void OnSpeedUPClicked();
    int GameSpeed() const { return m_GameSpeed; }

    void OnStep() override;
    void OnDisabled() override; // with the console
    static void Describe(Members& members);

private:
    static float Speed();
    void SpeedUpFrom(float speed);
    static void Apply(float multiplier);
    static constexpr double SHORTEST_GAP = 0.08; // between two taps that count

    double SpeedBtn_lastClickTime = -1;
    int SpeedBtn_tapCount = 0;
    int m_GameSpeed = 1;
};

} // namespace orbrush
