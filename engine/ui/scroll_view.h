#pragma once

#include "engine/object/component.h"
#include "engine/object/event.h"
#include "engine/reflect/type.h"
#include "engine/ui/pointer_events.h"

#include <vector>

namespace orbrush {

class Scrollbar;

/// What happens at the ends: nothing holds it, it comes back, or it stops.
enum class ScrollMovement { Free, Elastic, Clamped };
std::vector<IntegerType::Name> NamesOf(ScrollMovement);

/// Moves its content under the finger. A drag across its own direction goes to the scroll view around it.
class ScrollView : public Component,
                   public IPotentialDrag,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag,
                   public IScroll {
public:
    Ref<Object> content;
    Ref<Object> viewport; // none: this object
    bool horizontal = false, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f; // seconds to come back
    bool inertia = true;
    float deceleration = 0.135f; // the part of its speed that is left after a second
    float wheelStep = 120;       // units for a notch
    Ref<Scrollbar> horizontalBar, verticalBar;
    Event<Vec2> valueChanged; // the normalised position
    Vec2 velocity;            // units a second

    void StopMovement();
    /// 0 0 shows the lower left end of the content, 1 1 the upper right one.
    Vec2 NormalizedPosition() const;
    void SetNormalizedPosition(Vec2 position);
    void SetNormalizedPosition(int axis, float position);
    /// Scrolls only as far as needed to see all of something in the content.
    void Reveal(const Object& thing, float margin = 0);
    bool IsDragged() const { return isDragged; }
    /// For whoever has moved the content under a finger: the drag goes on from there.
    void ContinueDragFromHere();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateStep() override;
    void OnPotentialDrag(PointerData& pointer) override;
    void OnBeginDrag(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    void OnEndDrag(PointerData& pointer) override;
    void OnScroll(PointerData& pointer) override;
    static void Describe(Members& members);

protected:
    Ref<ScrollView> Around() const; // the next one above
    virtual void SetContentPosition(Vec2 position);

private:
    const Object& View() const { return viewport ? *viewport : GetObject(); }
    Rect ContentArea() const;              // in the viewport's space, at least as large as that
    Vec2 Overshoot(Vec2 moved = {}) const; // what it takes to close the gap at an end
    void Glide(float seconds);
    void ShowBars();
    void BarMoved(int axis, float position);

    bool isDragged = false;
    Ref<ScrollView> handedTo;    // this drag is another one's
    Vec2 contentStart;           // when the drag began
    Vec2 fingerStart, fingerNow; // in the viewport's space
    Vec2 lastPosition;
    Vec2 wheelLeft; // still to go
    Rect lastArea;
    Vec2 lastView;
};

} // namespace orbrush
