#pragma once

#include "engine/motion/tween.h"
#include "engine/object/event.h"
#include "engine/object/object.h"

#include <functional>
#include <optional>
#include <vector>

namespace orbrush {

class ScrollButtonGroup;
class ZibScrollRect;

/// Leafs through the pages beside each other in a scroll view. Only tabs and code turn them: fingers belong
/// to what is on the pages. One without a tab only has a place between the others while code leads there.
class ScrollController : public Component {
public:
    static constexpr float MOVE_TIME = 0.5f;
    using Reached = std::function<void(int)>;

    Ref<ZibScrollRect> scrollRect;
    std::vector<Ref<Object>> childContentRect; // the pages
    bool updateContentRect = true;             // makes them as wide as the view
    int currentIndex = 2;
    std::optional<int> MoveIndex; // where the present move leads
    bool IsTweening = false;

    Event<int> aboutToReachNewPanel;
    Signal<int, int> onRechedNewPanel; // the page that was left, and the one that was reached

    /// Whatever is under way.
    void ForceGoToPanel(int newIndex, Reached callback = nullptr);
    void StopTween();
    void UpdatePanelsSize();
    Ref<ScrollButtonGroup> scrollButtonGroup() const;

    void OnStarted() override;
    void OnStep() override;
    void OnRectChanged() override;
    static void Describe(Members& members);

private:
    void TweenToPanel(int newPanelIndex, float duration, Reached callback);
    Vec2 PlaceOf(int index) const;
    void Place(int index, bool isNeeded);
    void OnTabChosen(int index) { ForceGoToPanel(index); }

    TweenHandle tween;
};

} // namespace orbrush
