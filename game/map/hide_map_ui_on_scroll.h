#pragma once

#include "game/core/updater.h"

#include <deque>

namespace orbrush {

class TweenMe;

/// Takes the bars away while the player looks around: scrolls fast, or holds a finger on the map. What is at
/// the sides goes only for a finger.
class HideMapUIOnScroll : public ZibUpdater {
public:
    static constexpr float FRAME_TIME = 0.1f;
    static constexpr size_t MAX_QUEUE_SIZE = 4;
    static constexpr float UPPER_THRESHOLD = 23, LOWER_THRESHOLD = 1; // units a second
    static constexpr float LONG_PRESS_TIME = 0.25f;

    Ref<TweenMe> TopHUD, BottomHUD, LeftHUD, RightHUD;
    bool IsHUDActive = true;

    void HideHUD() { Toggle(false); }
    void ShowHUD() { Toggle(true); }
    void ShowLeftRightHUD(bool isMapActive);

    void OnCreated() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Toggle(bool on);
    static float CameraHeight();

    std::deque<float> speedQueue; // of the last ticks
    float TimeComparer = 0;       // how long a finger has been down
    float prevY = 0;
    bool leftRightActive = true;
};

} // namespace orbrush
