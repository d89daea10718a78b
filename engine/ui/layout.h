#pragma once

#include "engine/object/component.h"

#include <vector>

/// Rows, columns and grids place their children; fitters give their own object its size. All of it happens
/// once a frame, after the late steps, from the outermost inwards: first the widths, then the heights, which
/// may hang on them. What has not changed is left alone, so that a child of a row can still be animated.
namespace orbrush {

/// Along one axis: what a thing needs at least, what it likes, and its share of what is left over.
struct LayoutSize {
    float minimum = 0, preferred = 0, flexible = 0;
};
constexpr int ACROSS = 0, UPWARDS = 1; // the two axes

/// A component that knows how large its object would like to be.
class LayoutItem {
public:
    virtual ~LayoutItem() = default;
    virtual LayoutSize WantedSize(int axis) const = 0;
};

/// What an object would like to be: what its LayoutElement says, or the most that its other components want.
LayoutSize WantedSize(const Object& object, int axis);

/// A component that takes part in the layout of each frame.
class LayoutPart : public Component {
public:
    void OnEnabled() override;
    /// May size its own object. Everything below has been measured along this axis.
    virtual void Measure(int axis) {}
};

class Layout {
public:
    void Step();
    /// Lays out at once, for those who need the sizes in this step: from the outermost that has a say in this
    /// object's size to all that is below it.
    void Rebuild(Object& object);

private:
    friend class LayoutPart;
    std::vector<Ref<LayoutPart>> parts;
};

} // namespace orbrush
