#pragma once

#include "engine/reflect/type.h"
#include "engine/ui/insets.h"
#include "engine/ui/layout.h"

#include <vector>

namespace orbrush {

enum class Alignment { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
std::vector<IntegerType::Name> NamesOf(Alignment);

/// Places its children. Derive from it, or from RowLayout, for an order of your own: Measure tells what all
/// of them want, Arrange places them.
class LayoutGroup : public LayoutPart, public LayoutItem {
public:
    Insets padding;
    Alignment alignment = Alignment::TopLeft;
    bool mirrored = false; // all of it the other way round: for who reads from right to left

    virtual void Arrange(int axis) = 0;
    /// Whether it decides on its children's sizes, not only on their places.
    virtual bool Controls(int axis) const = 0;
    LayoutSize WantedSize(int axis) const override { return wanted[axis]; }

    /// Active children that don't ask to be left out.
    const std::vector<Object*>& Children() const { return children; }
    void FindChildren();
    /// The next Arrange places every child, also those that have been moved since.
    void ForgetPlaces();

    static void Describe(Members& members);

protected:
    /// Puts a child at a distance from the left or the top, in units.
    void Place(size_t child, int axis, float start, float size);
    float Size(int axis) const;
    float PaddingBefore(int axis) const; // left or top
    float Padding(int axis) const;       // both sides
    /// Where something of that length starts, padding apart, so that it is aligned.
    float StartOf(int axis, float length) const;
    float AlignmentFactor(int axis) const; // 0 at the left and top, 1 at the right and bottom

    LayoutSize wanted[2];

private:
    struct Spot {
        Ref<Object> child;
        float start, size;
    };
    std::vector<Object*> children; // of this frame
    std::vector<Spot> spots[2];
};

/// A side of a rectangle's size.
float SizeAlong(const Object& object, int axis);

} // namespace orbrush
