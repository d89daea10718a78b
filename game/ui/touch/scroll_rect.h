#pragma once

#include "engine/ui/scroll_view.h"

namespace orbrush {

enum class SwipeDirection { Left, Right, Up, Down };
std::vector<IntegerType::Name> NamesOf(SwipeDirection);

/// A scroll view that gives drags across its own direction to another one, and tells of quick swipes.
class ZibScrollRect final : public ScrollView {
public:
    Ref<ScrollView> Parent;
    bool swipe = false;           // tells of swipes
    float minSwipeThreshold = 50; // pixels
    float timeTreshold = 0.3f;    // seconds of real time

    Event<PointerData&> onBeginDrag, onDrag, onEndDrag;
    /// Where the content is leafed to: a finger that goes right turns to what lies left.
    Event<SwipeDirection> onSwipe;

    /// Whether the present drag is the parent's.
    bool RouteToParent() const { return routeToParent && Parent; }
    /// For whoever has moved the content under a finger: the drag goes on from there.
    void UpdateContentRectPosition() { ContinueDragFromHere(); }

    void OnPotentialDrag(PointerData& pointer) override;
    void OnBeginDrag(PointerData& pointer) override;
    void OnDrag(PointerData& pointer) override;
    void OnEndDrag(PointerData& pointer) override;
    static void Describe(Members& members);

private:
    void CheckSwipe(Vec2 pointerUpPos);

    bool routeToParent = false;
    Vec2 pointerDownPos;
    double pointerDownTime = 0;
};

} // namespace orbrush
