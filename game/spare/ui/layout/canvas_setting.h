#pragma once

#include "engine/object/component.h"
#include "engine/object/object.h"

#include <optional>

namespace orbrush {

class Camera;
class Canvas;

/// Lets a canvas keep its width on tall screens and its height on broad ones.
class SetCanvasSetting : public Component {
public:
    void ValidateMatching();
    void OnEnabled() override { ValidateMatching(); }
    void OnScreenResized() override { ValidateMatching(); }

private:
    std::optional<float> ownMatch; // for screens between the two
};

/// Shows more of the world on screens taller than 16:9, so that its width stays the same.
class CameraOrthoSizeCtrl : public Component {
public:
    float baseOrthoSize = 4;
    bool useMainCamera = false;
    Ref<Camera> camera;
    bool forceCameraUpdate = false;

    void OnCreated() override;
    void OnScreenResized() override { OnCreated(); }
    static void Describe(Members& members);

private:
    std::optional<float> ownHalfHeight; // the camera's, on usual screens
};

/// Between places in the world and on a canvas, both counted from the middle of the view.
class CanvasWorldUtility {
public:
    static Vec2 WorldToCanvasPoint(Vec2 world, const Canvas& canvas, const Camera& camera);
    static Vec3 CanvasToWorldPoint(Vec2 point, const Canvas& canvas, const Camera& camera);
};

} // namespace orbrush
