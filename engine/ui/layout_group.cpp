/*
 * The common ground of the groups: it collects the children that take part, works out where their
 * block starts, and puts each in its place. FindChildren must run before Place, as it sizes the
 * lists of remembered spots that Place indexes. Starts are counted from the left and from the top.
 */
#include "engine/ui/layout_group.h"

#include "engine/object/object.h"
#include "engine/reflect/describe.h"
#include "engine/ui/layout_element.h"

namespace orbrush {

// The numbers are read as row * 3 + column by AlignmentFactor, so their order matters.
std::vector<IntegerType::Name> NamesOf(Alignment) {
    return {{"top-left", 0}, {"top", 1},         {"top-right", 2}, {"left", 3},        {"center", 4},
            {"right", 5},    {"bottom-left", 6}, {"bottom", 7},    {"bottom-right", 8}};
}

float SizeAlong(const Object& object, int axis) {
    const Vec2 size = object.LocalRect().Size();
    return axis == ACROSS ? size.x : size.y;
}

void LayoutGroup::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, LayoutGroup, padding, alignment);
}

void LayoutGroup::FindChildren() {
    children.clear();
    Object& object = GetObject();
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        Object& child = object.Child(i);
        if (!child.IsActive() || !child.HasRect())
            continue;
        Ref<LayoutElement> element = child.Get<LayoutElement>();
        if (!element || !element->IsEnabled() || !element->ignoreLayout)
            children.push_back(&child);
    }
    // Keeps the spots of earlier frames; Place checks the child too, in case another one has moved
    // to this index.
    for (auto& list : spots)
        list.resize(children.size());
}

void LayoutGroup::ForgetPlaces() {
    for (auto& list : spots)
        list.clear();
}

void LayoutGroup::Place(size_t index, int axis, float start, float size) {
    if (axis == ACROSS && mirrored)
        start = Size(ACROSS) - start - size;
    Object& child = *children[index];
    // Compares with the last spot, not with the present position, so a child that is being
    // animated is left where it is. A size changed from outside is set again.
    Spot& spot = spots[axis][index];
    if (spot.child == &child && spot.start == start && spot.size == size && SizeAlong(child, axis) == size)
        return;
    spot = {&child, start, size};

    const Vec2 corner{0, 1};
    RectLayout layout = child.GetLayout();
    if (layout.anchorMin != corner || layout.anchorMax != corner) {
        // With stretched anchors sizeDelta is only the difference to the parent, so the real size
        // is taken over before the anchors meet in the corner. This keeps the other axis as it
        // was.
        layout.sizeDelta = child.LocalRect().Size();
        layout.anchorMin = layout.anchorMax = corner;
    }
    if (axis == ACROSS) {
        layout.sizeDelta.x = size;
        layout.position.x = start + size * layout.pivot.x;
    } else {
        layout.sizeDelta.y = size;
        // The position is that of the pivot, and down is negative: start 10, size 40 and a pivot
        // in the middle give -30.
        layout.position.y = -(start + size * (1 - layout.pivot.y));
    }
    child.SetLayout(layout);
}

float LayoutGroup::Size(int axis) const {
    return SizeAlong(GetObject(), axis);
}
float LayoutGroup::PaddingBefore(int axis) const {
    return axis == ACROSS ? padding.left : padding.top;
}
float LayoutGroup::Padding(int axis) const {
    return axis == ACROSS ? padding.Sum().x : padding.Sum().y;
}

float LayoutGroup::AlignmentFactor(int axis) const {
    const int place = int(alignment);
    // "right" is 5: 5 % 3 = 2 gives 1 across, the far end, and 5 / 3 = 1 gives 0.5 upwards, the
    // middle.
    return float(axis == ACROSS ? place % 3 : place / 3) / 2;
}

float LayoutGroup::StartOf(int axis, float length) const {
    // With a size of 300, a padding of 10 on both sides and a length of 200, 80 are left over;
    // centered, the block starts at 10 + 40 = 50. Content that is too long makes the rest negative
    // and, centered, sticks out on both sides.
    return PaddingBefore(axis) + (Size(axis) - Padding(axis) - length) * AlignmentFactor(axis);
}

} // namespace orbrush
