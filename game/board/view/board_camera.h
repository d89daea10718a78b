#pragma once

#include "engine/object/component.h"
#include "game/board/board_space.h"

namespace orbrush {

/// Keeps the whole width of the board in view, however narrow the screen is. The height that it shows at 9 :
/// 16 lets the bubbles' pictures stand on the screen as they were baked.
class BoardCamera final : public Component {
public:
    static constexpr float HALF_WIDTH = 2.34f, HALF_HEIGHT = 4.16f; // world units, at least

    /// On screens that are taller than usual the board hangs higher and the cannon stands lower.
    static BoardSpace FittedSpace();
    /// Of what is seen of the world.
    static float HalfHeight();

    void OnEnabled() override;
    void OnScreenResized() override { OnEnabled(); }
};

} // namespace orbrush
