#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"
#include "engine/motion/path.h"
#include "game/board/bubble.h"

#include <optional>
#include <vector>

namespace orbrush {

class BubbleBoardView;

/// The snake that winds from bubble to bubble. What it has crept over bursts behind its tail.
class SnakeFigure final : public Graphic {
public:
    static constexpr float MOVE_DELAY = 0.3125f; // seconds from one bubble to the next
    static constexpr float TAIL_DELAY = 2.5f;    // seconds by which the tail follows the head

    Picture head, bite, body, tail;

    void Begin(BubbleBoardView& newView, Vec2 from);
    void Add(BubbleRef bubble) { bubbles.push_back(bubble); }

    SnakeFigure() { isHitTarget = false; }
    void OnLateStep() override;
    void Draw(Painter& painter) override;
    Rect Bounds() const override { return {-20, -20, 40, 40}; }
    static void Describe(Members& members);

private:
    void DrawAt(Painter& painter, const Picture& picture, float place, std::optional<float> slice = {}) const;

    Ref<BubbleBoardView> view;
    std::vector<BubbleRef> bubbles;
    Vec2 start;
    Path way; // through the bubbles, as they stand now
    float time = 0;
};

} // namespace orbrush
