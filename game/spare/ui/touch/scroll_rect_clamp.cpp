/*
 * Watches a scrolling list and switches a fixed copy of one row on or off, depending on how far
 * the content has moved. The check runs on each scroll event while the component is enabled, or
 * when CheckClamping is called from outside.
 */
#include "game/spare/ui/touch/scroll_rect_clamp.h"

#include "engine/object/component_type.h"
#include "engine/ui/scroll_view.h"

namespace orbrush {
namespace {
const ComponentName<ScrollRectClamp> SCROLL_RECT_CLAMP("ScrollRectClamp");
} // namespace

void ScrollRectClamp::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_REQUIRED(members, ScrollRectClamp, Content, Reference);
    members.Add("ScrollViewPort", &ScrollRectClamp::ScrollViewPort);
    ORBRUSH_REQUIRED(members, ScrollRectClamp, ClampedButton, ClampingScrollRect);
    ORBRUSH_MEMBERS(members, ScrollRectClamp, Rank, spacing, topGap, CanClamp);
}

void ScrollRectClamp::OnStarted() {
    ReferenceHeight = Reference->LocalRect().height;
    ClampedButton->SetActive(false);
}

void ScrollRectClamp::OnEnabled() {
    ClampingScrollRect->valueChanged.Add(this, &ScrollRectClamp::OnScroll);
}
void ScrollRectClamp::OnDisabled() {
    // The list may already be destroyed when this is disabled.
    if (ClampingScrollRect)
        ClampingScrollRect->valueChanged.Remove(this, &ScrollRectClamp::OnScroll);
}

void ScrollRectClamp::CheckClamping() {
    ReferenceHeight = Reference->LocalRect().height;
    const float row = ReferenceHeight + spacing;
    NumberOfitems = (Content->GetParent()->LocalRect().height - topGap) / row;
    // With a height of 90 and spacing of 30 a row takes 120. If 600 remain below topGap, 5 rows
    // fit, and for Rank 8 the copy shows while y is below 960 - 600 - 30 = 330.
    ClampedButton->SetActive(Content->AnchoredPosition().y <
                             row * float(Rank) - row * NumberOfitems - spacing);
}

} // namespace orbrush
