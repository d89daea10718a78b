#pragma once

#include "game/wheels/wheel_screen.h"

namespace orbrush {

/// A wheel for nothing, once: it comes after every tenth new level, when the stars have landed. Who leaves
/// the level before it has turned finds it after the next win; who closes it has declined.
class SpinWheelInGameUI final : public WheelScreen {
public:
    static constexpr int FIRST_LEVEL = 16, EVERY = 10;
    static constexpr const char* PP_OWED = "SpinWheelInGameUI.Owed";

    static void JoinLevels();
    void Decline();
    void CloseSpinWheel();

    void OnStarted() override;
    static void Describe(Members& members);

private:
    static void ShowAfterStars();
    void EnableSpin();
    int GetSection(GiftType gift) const;
    void Spend() override;
    void OnGiftRewarded() override { MoveOut(); }
    void MoveOut();
};

} // namespace orbrush
