/*
 * Keeps a pile of shown canvases in which the newest lies in front and takes the touches. Showing
 * lifts a canvas into a common layer and remembers its former order; hiding gives that order back
 * and wakes the next one down. A canvas that is not blockable leaves the touches of the others
 * alone.
 */
#include "game/spare/ui/popup/blockable_canvas.h"

#include "engine/draw/canvas.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<ZibBlockableCanvas> ZIB_BLOCKABLE_CANVAS("ZibBlockableCanvas");

// --- One canvas

void ZibBlockableCanvas::Describe(Members& members) {
    Component::Describe(members);
    members.Operation("Show", &ZibBlockableCanvas::Show);
    members.Operation("Hide", &ZibBlockableCanvas::Hide);
}

void ZibBlockableCanvas::DeActive() {
    GetObject().GetOrAdd<CanvasGroup>().blocksTouches = false;
}
void ZibBlockableCanvas::Active() {
    GetObject().GetOrAdd<CanvasGroup>().blocksTouches = true;
}

SortOrder ZibBlockableCanvas::GetOrder() {
    const Ref<Canvas> canvas = GetObject().Get<Canvas>();
    return {canvas->sortingLayer.Name(), canvas->order};
}

void ZibBlockableCanvas::SetOrder(SortOrder val) {
    const Ref<Canvas> canvas = GetObject().Get<Canvas>();
    canvas->order = val.sortingOrder;
    // An empty name stands for the default layer.
    canvas->sortingLayer = val.sortingLayer.empty() ? SortingLayer() : SortingLayer(val.sortingLayer);
}

void ZibBlockableCanvas::Show() {
    ZibBlockableCanvasManager::Instance()->Add(*this);
}

void ZibBlockableCanvas::Hide() {
    if (ZibBlockableCanvasManager::HasInstance())
        ZibBlockableCanvasManager::Instance()->Remove(*this);
}

// --- All of them

IBlockableCanvas* ZibBlockableCanvasManager::Top() {
    std::erase(canvasList, nullptr); // went with their scene
    return canvasList.empty() ? nullptr : canvasList.back().Get();
}

void ZibBlockableCanvasManager::Forget(IBlockableCanvas& canvas) {
    std::erase_if(canvasList, [&](auto& known) { return known == &canvas; });
}

// A canvas may be added again while it is shown. It can then be the top that is switched off here,
// so Active has to come last.
void ZibBlockableCanvasManager::Add(IBlockableCanvas& canvas) {
    if (IBlockableCanvas* top = Top(); top && canvas.IsBlockable())
        top->DeActive();
    Forget(canvas);
    // Keeps the first entry: on a second showing GetOrder would give the lifted order.
    prevOrder.try_emplace(Ref<IBlockableCanvas>(&canvas).Id(), canvas.GetOrder());
    // The index only grows: canvases get 1 and 2, and the first gets 3 when it is shown again.
    canvas.SetOrder({LAYER_NAME, ++index});
    canvasList.push_back(&canvas);
    canvas.Active();
}

void ZibBlockableCanvasManager::Remove(IBlockableCanvas& canvas) {
    canvas.DeActive();
    if (auto before = prevOrder.find(Ref<IBlockableCanvas>(&canvas).Id()); before != prevOrder.end()) {
        canvas.SetOrder(before->second);
        prevOrder.erase(before);
    }
    // Must come before Top, or the canvas being removed could be found there and switched on
    // again.
    Forget(canvas);
    if (IBlockableCanvas* top = Top(); top && canvas.IsBlockable())
        top->Active();
}

} // namespace orbrush
