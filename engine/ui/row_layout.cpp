/*
 * Lays out children in a row or a column, one axis at a time. Measure adds up their sizes along
 * the main axis and takes the largest across it, and stores the sum in wanted. Arrange reads that
 * sum again to share out the room, so Measure must have run for the axis before. SizeOf serves
 * both, which keeps them in agreement.
 */
#include "engine/ui/row_layout.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<RowLayout> ROW("RowLayout");
static const ComponentName<ColumnLayout> COLUMN("ColumnLayout");

void RowLayout::Describe(Members& members) {
    LayoutGroup::Describe(members);
    ORBRUSH_MEMBERS(members, RowLayout, spacing, controlWidth, controlHeight, expandWidth, expandHeight,
                    reverse);
}

LayoutSize RowLayout::SizeOf(const Object& child, int axis) const {
    const float now = SizeAlong(child, axis);
    // A child that isn't controlled counts with its present size as minimum and preferred alike,
    // so it can't shrink.
    LayoutSize size = Controls(axis) ? orbrush::WantedSize(child, axis) : LayoutSize{now, now, 0};
    if (axis == ACROSS ? expandWidth : expandHeight)
        size.flexible = std::max(size.flexible, 1.0f);
    return size;
}

void RowLayout::Measure(int axis) {
    LayoutSize total;
    for (const Object* child : Children()) {
        const LayoutSize size = SizeOf(*child, axis);
        if (axis == MainAxis()) {
            total.minimum += size.minimum + spacing;
            total.preferred += size.preferred + spacing;
            total.flexible += size.flexible;
        } else {
            total.minimum = std::max(total.minimum, size.minimum);
            total.preferred = std::max(total.preferred, size.preferred);
            total.flexible = std::max(total.flexible, size.flexible);
        }
    }
    // There is none after the last.
    const float surplus = axis == MainAxis() && !Children().empty() ? spacing : 0;
    // Three children of 50 with a spacing of 10 and a padding of 20 add up to 180, less the last
    // 10, plus 20: 190.
    total.minimum += Padding(axis) - surplus;
    total.preferred = std::max(total.minimum, total.preferred + Padding(axis) - surplus);
    wanted[axis] = total;
}

void RowLayout::Arrange(int axis) {
    axis == MainAxis() ? ArrangeAlong(axis) : ArrangeBeside(axis);
}

void RowLayout::ArrangeAlong(int axis) {
    const LayoutSize& total = wanted[axis];
    const float surplus = Size(axis) - total.preferred;
    float at = PaddingBefore(axis), perFlexible = 0;
    // Flexible children take the whole surplus, so alignment matters only when there are none. A
    // surplus of 100 over weights of 1 and 3 gives 25 and 75.
    if (surplus > 0 && total.flexible > 0)
        perFlexible = surplus / total.flexible;
    else if (surplus > 0)
        at = StartOf(axis, total.preferred - Padding(axis));
    const float room = total.preferred - total.minimum;
    // How far the children get from minimum to preferred. With 100 and 200 in total and a size of
    // 150 it is 0.5. Below the minimum it stays 0 and the children run over the edge.
    const float grown = room > 0 ? Clamp((Size(axis) - total.minimum) / room, 0, 1) : 0;

    for (size_t i = 0; i < Children().size(); ++i) {
        const size_t index = reverse ? Children().size() - 1 - i : i;
        const LayoutSize size = SizeOf(*Children()[index], axis);
        const float length = Lerp(size.minimum, size.preferred, grown) + size.flexible * perFlexible;
        const float own = Controls(axis) ? length : SizeAlong(*Children()[index], axis);
        // An uncontrolled child keeps its size inside its cell: 50 in a cell of 80, centred,
        // starts 15 further on.
        Place(index, axis, at + (length - own) * AlignmentFactor(axis), own);
        at += length + spacing;
    }
}

void RowLayout::ArrangeBeside(int axis) {
    const float inner = Size(axis) - Padding(axis);
    for (size_t i = 0; i < Children().size(); ++i) {
        const LayoutSize size = SizeOf(*Children()[i], axis);
        const float most = size.flexible > 0 ? Size(axis) : size.preferred;
        // A flexible child fills the inner room, others stop at their preferred size. The minimum
        // holds even where it doesn't fit.
        const float length = std::max(size.minimum, std::min(inner, most));
        const float own = Controls(axis) ? length : SizeAlong(*Children()[i], axis);
        Place(i, axis, StartOf(axis, length) + (length - own) * AlignmentFactor(axis), own);
    }
}

} // namespace orbrush
