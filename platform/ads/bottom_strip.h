#pragma once

#include "engine/object/component.h"

namespace orbrush {

class Camera;

/// Keeps a canvas over the lower edge of the whole picture, whatever the game's own camera shows there.
/// Fingers find it where it is seen.
class BottomStrip final : public Component {
public:
    static constexpr float HEIGHT = 120, WIDTH = 720; // units, of which the width fills the picture's

    Ref<Camera> eye; // that of the canvas

    /// Its height as a part of the picture's.
    static float Part();
    /// Has the camera show that part of the whole picture, from below, and there what the game's own would.
    static void Cover(const Ref<Camera>& eye, float part);

    void OnEnabled() override { Cover(eye, Part()); }
    void OnLateStep() override { Cover(eye, Part()); }
    static void Describe(Members& members);
};

} // namespace orbrush
