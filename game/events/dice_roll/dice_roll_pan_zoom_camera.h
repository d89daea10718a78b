#pragma once

#include "engine/motion/tween.h"
#include "engine/object/component.h"
#include "engine/ui/pointer_events.h"

#include <optional>

namespace orbrush {

struct Touch;

/// Looks at the fair, which is broader than the screen: a finger drags it sideways, two make it smaller or
/// larger, and while the pawn walks it follows him. What stands in front moves less.
class DiceRollPanZoomCamera final : public Component, public IBeginDrag, public IDrag, public IScroll {
public:
    static constexpr float zoomOutMin = 0.6f, zoomOutMax = 1;

    Ref<Object> board;
    Ref<Object> inFront;
    float share = 0.4f; // of the way that it moves along
    bool canMoveCamera = true;

    /// Brings a place of the board to the middle of the screen, as far as there is board.
    void SetCameraToPawn(Vec2 place, float seconds);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateStep() override;
    void OnBeginDrag(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    void OnScroll(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    float Scale() const;
    float Held(float x) const; // so that the screen stays full
    void MoveTo(float x);
    void Zoom(float increment);
    float FingerX(const PointerData& pointer) const;
    void Grab(const PointerData& pointer);
    void Pinch(const PointerData& pointer, const Touch& other);

    std::optional<float> grabbed; // where the one finger holds the board
    TweenHandle slide;
};

} // namespace orbrush
