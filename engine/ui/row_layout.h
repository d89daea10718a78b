#pragma once

#include "engine/ui/layout_group.h"

namespace orbrush {

/// Children side by side. With control it gives them the width or height that they want, shrunk to their
/// minimum when there is little room; with expand they share what is left over.
class RowLayout : public LayoutGroup {
public:
    float spacing = 0;
    bool controlWidth = false, controlHeight = false;
    bool expandWidth = false, expandHeight = false;
    bool reverse = false; // the last child first

    void Measure(int axis) override;
    void Arrange(int axis) override;
    bool Controls(int axis) const override { return axis == ACROSS ? controlWidth : controlHeight; }
    static void Describe(Members& members);

protected:
    virtual int MainAxis() const { return ACROSS; }

private:
    LayoutSize SizeOf(const Object& child, int axis) const;
    void ArrangeAlong(int axis);
    void ArrangeBeside(int axis);
};

/// Children below each other.
class ColumnLayout : public RowLayout {
protected:
    int MainAxis() const override { return UPWARDS; }
};

} // namespace orbrush
