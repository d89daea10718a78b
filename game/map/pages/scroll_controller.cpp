/*
 * Shows one of several pages lying side by side by moving a scroll view's normalized position. A
 * chosen tab or other code calls ForceGoToPanel, which drops the present move and starts a tween;
 * when that ends, currentIndex changes and the listeners hear of it. Place decides which pages are
 * active, UpdatePanelsSize lines those up, and PlaceOf turns a page into a scroll position, so a
 * page must be placed before its position is asked for.
 */
#include "game/map/pages/scroll_controller.h"

#include "engine/app/application.h"
#include "engine/motion/curve.h"
#include "engine/object/component_type.h"
#include "game/map/map_ui.h"
#include "game/map/pages/panel_button.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/map/pages/scroll_rect_helper.h"
#include "game/ui/touch/scroll_rect.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<ScrollController> SCROLL_CONTROLLER("ScrollController");
} // namespace

void ScrollController::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, ScrollController, scrollRect, childContentRect);
    ORBRUSH_MEMBERS(members, ScrollController, updateContentRect, currentIndex, aboutToReachNewPanel);
}

Ref<ScrollButtonGroup> ScrollController::scrollButtonGroup() const {
    return MapUI::Instance()->scrollButtonGroup;
}

void ScrollController::OnStarted() {
    scrollButtonGroup()->onSelectedButtonChange.Add(this, &ScrollController::OnTabChosen);
    for (int page = 0; page < int(childContentRect.size()); ++page)
        Place(page, false);
    // Place lays the pages out only when it switches one, so this call covers the case that none
    // was.
    UpdatePanelsSize();
}

void ScrollController::OnStep() {
    // Repeated in each step, so the view doesn't stay enabled if something else turns it on.
    scrollRect->SetEnabled(false);
}

void ScrollController::OnRectChanged() {
    UpdatePanelsSize();
}

void ScrollController::UpdatePanelsSize() {
    if (updateContentRect) {
        const float width = scrollRect->GetObject().LocalRect().width;
        for (const Ref<Object>& page : childContentRect)
            page->SetSize({width, page->LocalRect().height});
        float end = 0;
        // Inactive pages take no room. With a width of 720 and pages 0, 2 and 3 active, they start
        // at 0, 720 and 1440, and the content becomes 2160 wide.
        for (const Ref<Object>& page : childContentRect)
            if (page->IsActive())
                page->SetAnchoredPosition({std::exchange(end, end + width), 0});
        scrollRect->content->SetSize({end, scrollRect->content->LocalRect().height});
    }
    scrollRect->SetNormalizedPosition(PlaceOf(MoveIndex.value_or(currentIndex)));
}

void ScrollController::Place(int index, bool isNeeded) {
    const bool hasTab = scrollButtonGroup()->panelButtons.at(size_t(index))->GetObject().IsActive();
    Object& page = *childContentRect.at(size_t(index));
    if (page.IsActive() == (isNeeded || hasTab))
        return;
    page.SetActive(!page.IsActive());
    UpdatePanelsSize();
}

Vec2 ScrollController::PlaceOf(int index) const {
    const Object& view = scrollRect->GetObject();
    return ScrollRectHelper::GetScrollRectNormalizePosition(*scrollRect, view, *scrollRect->content, view,
                                                            *childContentRect.at(size_t(index)), true);
}

void ScrollController::ForceGoToPanel(int newIndex, Reached callback) {
    StopTween();
    TweenToPanel(newIndex, MOVE_TIME, std::move(callback));
}

void ScrollController::StopTween() {
    IsTweening = false;
    MoveIndex.reset();
    tween.Cancel();
}

void ScrollController::TweenToPanel(int index, float duration, Reached callback) {
    if (IsTweening)
        return;
    aboutToReachNewPanel(index);
    // Comes before MoveIndex is set: a page that appears here shifts the row, and UpdatePanelsSize
    // must then keep the view on currentIndex. Otherwise it would jump to the goal and leave the
    // tween no way to go.
    Place(index, true);
    MoveIndex = index;
    IsTweening = true;
    scrollRect->StopMovement();
    const Vec2 to = PlaceOf(index);
    tween = Tween(this)
                .Value(scrollRect->NormalizedPosition(), to, duration,
                       [this](Vec2 place) { scrollRect->SetNormalizedPosition(place); })
                .SetEase(Ease::OutCubic)
                .OnComplete([this, index, to, callback = std::move(callback)] {
                    MoveIndex.reset();
                    IsTweening = false;
                    scrollRect->SetNormalizedPosition(to);
                    scrollRect->UpdateContentRectPosition();
                    const int left = std::exchange(currentIndex, index);
                    // A move to the page that is already current must not hide it, even if it has
                    // no tab. currentIndex is new by now, so a layout done by Place keeps the view
                    // there.
                    if (left != index)
                        Place(left, false);
                    onRechedNewPanel(left, index);
                    if (callback)
                        callback(index);
                });
}

} // namespace orbrush
