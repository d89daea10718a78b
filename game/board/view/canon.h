#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// The cannon's barrel: turns to where the player aims, jumps back with a shot, and stands up again after a
/// while.
class Canon final : public Component {
public:
    static constexpr float MIN_ANGLE = 32, MAX_ANGLE = 148;

    void RotateCanon(float angle); // 90 is upright
    void ResetCanon(float delay);
    void Recoil() { recoil = 1; }

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    bool isResting = false, inDelay = false;
    double startTime = 0;
    float delayDuration = 0;
    float recoil = 0; // 1 right after a shot
    Vec3 place;
};

} // namespace orbrush
