#pragma once

#include "engine/object/routine.h"
#include "game/core/singleton.h"

#include <optional>

namespace orbrush {

class Camera;
class Object;
class Scene;

/// Windows that are taller or broader than any screen is laid out for have bars beside their picture: black
/// ones, and from when a scene is first seen on, its own colours.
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
    void OnSceneLoaded(Scene&, bool);
    Routine FillBars();
    void StretchBars();
    RoutineHandle filling;
    Ref<Object> bars;
};

} // namespace orbrush
