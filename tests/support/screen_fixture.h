#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "tests/support/game_fixture.h"

namespace orbrush {

/// A game of 720 x 1280 pixels with a canvas of the same size, and fingers to touch it.
class ScreenTest : public GameTest {
protected:
    Scene& scene = OpenScene();
    Object& camera = AddCamera();
    Object& canvas = AddCanvas();

    Object& AddCamera() {
        Object& object = scene.Add("Camera");
        object.Add<Camera>();
        return object;
    }
    Object& AddCanvas() {
        Object& object = scene.Add("Canvas");
        object.Add<Canvas>();
        return object;
    }

    /// A rectangle with its lower left corner there, in pixels.
    Object& AddBox(Object& parent, std::string name, float x, float y, float width, float height) {
        Object& box = parent.AddChild(std::move(name));
        box.SetLayout({{0, 0}, {0, 0}, {0, 0}, {x, y}, {width, height}});
        return box;
    }
    Object& AddImage(Object& parent, std::string name, float x, float y, float width, float height) {
        Object& box = AddBox(parent, std::move(name), x, y, width, height);
        box.Add<Image>();
        return box;
    }

    void Press(Vec2 place, int finger = 0) {
        app->input.TouchDown(finger, place);
        Step();
    }
    void Release(Vec2 place, int finger = 0) {
        app->input.TouchUp(finger, place);
        Step();
    }
    void Tap(Vec2 place) {
        Press(place);
        Release(place);
    }
    /// Evenly, one move in each step.
    void MoveFinger(Vec2 from, Vec2 to, int steps) {
        for (int i = 1; i <= steps; ++i) {
            app->input.TouchMove(0, Lerp(from, to, float(i) / float(steps)));
            Step();
        }
    }
    void Drag(Vec2 from, Vec2 to, int steps = 10) {
        Press(from);
        MoveFinger(from, to, steps);
        Release(to);
    }
};

} // namespace orbrush
