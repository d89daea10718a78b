#pragma once

#include "engine/object/object.h"
#include "game/board/board_space.h"

namespace orbrush {

class BubbleBoardView;

/// Fits the level's scene to the screen, whatever its shape.
class LevelStage final : public Component {
public:
    Ref<Object> ground; // all that stands around the cannon
    Ref<BubbleBoardView> view;

    /// Where the board and the cannon stand in this level, on this screen.
    static BoardSpace Space();
    /// The height of the top bar's lower edge.
    static float TopBarEdge();

    void OnCreated() override { Fit(); }
    void OnScreenResized() override;
    static void Describe(Members& members);

private:
    void Fit();
    float shift = 0; // of the ground
};

} // namespace orbrush
