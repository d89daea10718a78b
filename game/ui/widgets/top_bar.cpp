#include "game/ui/widgets/top_bar.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<TopBar> TOP_BAR("TopBar");
} // namespace

void TopBar::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, TopBar, sortingLayerName, sortingOrder);
}

void TopBar::OnCreated() {
    AssignReferences();
    Reset();
}

void TopBar::AssignReferences() {
    myCanvas = GetObject().Get<Canvas>();
    rayCaster = GetObject().Get<CanvasGroup>();
}

void TopBar::SetTouchable(bool on) {
    if (rayCaster)
        rayCaster->blocksTouches = on;
}

void TopBar::ShowGift() {
    if (!GetObject().IsActiveInTree())
        GetObject().SetActive(true);
    ++counter;
    if (!myCanvas) {
        AssignReferences();
        Reset();
    }
    myCanvas->overrideSorting = true;
    myCanvas->sortingLayer = sortingLayerName;
    myCanvas->order = sortingOrder;
    SetTouchable(false);
}

void TopBar::Reset() {
    counter = std::max(counter - 1, 0);
    if (counter > 0)
        return;
    if (!myCanvas)
        AssignReferences();
    myCanvas->overrideSorting = false;
    SetTouchable(true);
}

} // namespace orbrush
