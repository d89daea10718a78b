#pragma once

#include "engine/object/object.h"

namespace orbrush {

class BubbleBoardView;

/// Fits the level's scene to the screen, whatever its shape.
class LevelStage final : public Component {
public:
    Ref<Object> ground; // all that stands around the cannon
    Ref<BubbleBoardView> view;

    void OnCreated() override { Fit(); }
    void OnScreenResized() override;
    static void Describe(Members& members);

private:
    void Fit();
    float shift = 0; // of the ground
};

} // namespace orbrush
