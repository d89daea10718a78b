#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/object/component.h"

namespace orbrush {

class Canvas;
class CanvasGroup;

/// The counters at the upper edge. While rewards fly there it stands above all pop-ups and lets touches
/// through.
class TopBar final : public Component {
public:
    SortingLayer sortingLayerName{"UI"};
    int sortingOrder = 103;

    /// Stays raised until each call had its Reset.
    void ShowGift();
    void Reset();
    void AssignReferences();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void SetTouchable(bool on);

    Ref<Canvas> myCanvas;
    Ref<CanvasGroup> rayCaster; // decides whether touches end here
    int counter = 0;
};

} // namespace orbrush
