#pragma once

#include "game/core/singleton.h"

#include <optional>

namespace orbrush {

class Camera;

/// Puts black bars beside the picture of windows that are taller or broader than any screen is laid out for.
class ViewPortRectManager : public ZibSingleton<ViewPortRectManager> {
public:
    static constexpr float TALLEST = 2.2f, BROADEST = 1.3f; // height / width
    static constexpr float TALLEST_PHONE = 20.0f / 9;       // filled whole: bars would be a few pixels thin

    bool needAdjustment = false;
    std::optional<Vec2> position, size; // of what is left for the main camera, as parts of the window
    Ref<Camera> blackCam;

    /// What the bars leave of the window, in pixels.
    static Vec2 ShownSize();
    static float ShownRatio() { return ShownSize().y / ShownSize().x; } // height / width

    void Init() override;
    void OnScreenResized() override;
    void CalculateViewPortRect(bool force = false);
    void SetCameraViewport();

private:
    void OnSceneLoaded(Scene&, bool) { SetCameraViewport(); }
};

} // namespace orbrush
