#pragma once

#include "engine/draw/draw_list.h"
#include "engine/draw/pixels.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

class Camera;
class Canvas;
class ColorGrading;
class Materials;
class Painter;
class World;
struct ApplicationOptions;

/// The game's picture, and what is needed to make it.
class Screen {
public:
    Screen(World& world, const ApplicationOptions& options);
    ~Screen();

    /// What a player would see now.
    const Pixels& Draw();
    /// What can be drawn of it without a halt. What has to be made first comes with one of the next pictures.
    /// When nobody does anything, slow moves are drawn less often.
    const Pixels& DrawInTime(bool isCalm = false);
    static constexpr double CALM_AFTER = 1; // seconds without a touch
    /// What of the picture was painted anew by the last call of either.
    const std::vector<PixelArea>& Painted() const;
    /// Whether the last picture lacked nothing.
    bool IsComplete() const;
    /// The last picture that was drawn.
    const Pixels& Shown() const { return shown; }
    /// False when it has that size already.
    bool Resize(PictureSize size);
    bool SavePng(const std::string& file);

    /// What can be seen in this step, for whoever looks for what lies under a finger.
    const DrawList& Visible();
    /// The pictures have other sizes now.
    void ForgetSizes();
    /// To be called when the objects have moved on: what can be seen is worked out anew.
    void Forget() { isListMade = false; }
    Ref<Camera> MainCamera();

    const std::vector<std::string> sortingLayers; // from the back to the front
    const std::unique_ptr<Materials> materials;

    void Register(Camera& camera);
    void Register(Canvas& canvas);

private:
    void Prepare();
    void DrawAll();
    const Pixels& DrawSettled();
    void DrawCamera(const Camera& camera);
    void Recolour(const ColorGrading& grading, const PixelArea& view);

    World& world;
    Pixels shown;
    DrawList list;
    std::unique_ptr<Painter> painter;
    std::vector<Ref<Camera>> cameras;
    std::vector<Ref<Canvas>> canvases;
    Ref<Camera> mainCamera;
    bool isListMade = false; // since the last step
    bool isStarting = false; // a new scene, whose objects need as long for it as a picture takes
};

} // namespace orbrush
