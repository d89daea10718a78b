#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/wheels/wheel_screen.h"

#include <functional>

namespace orbrush {

class Animator;

/// What the daily and the premium wheel have in common: both are opened from the map, which goes on when they
/// are closed, and list what their jackpot holds.
class MapWheel : public WheelScreen {
public:
    std::function<void()> onClose;

    // --- Set in the template
    ObjectTemplate jackpotReward; // a row a gift
    Ref<Object> jackpotRewardParent;
    Ref<Animator> animator; // of the whole screen

    void Show();

    static void Describe(Members& members);

protected:
    void ShowTable(WheelKind kind);
    /// Closes the screen, tells who has opened it, and is gone.
    void Leave();
};

} // namespace orbrush
