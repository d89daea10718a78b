#pragma once

#include "engine/base/vector.h"
#include "engine/object/component.h"
#include "engine/reflect/type.h"

#include <vector>

namespace orbrush {

enum class AreaShape { Box, Circle, Polygon };
std::vector<IntegerType::Name> NamesOf(AreaShape);

/// A part of the world that can be touched: a level's place on the map, the half of the board where one aims.
/// Listeners beside or above it hear of touches as those of a canvas do, as long as no canvas is in the way.
class TouchArea final : public Component {
public:
    AreaShape shape = AreaShape::Box;
    Vec2 offset;              // of its middle from the object
    Vec2 size{1, 1};          // of the box
    float radius = 0.5f;      // of the circle
    std::vector<Vec2> points; // of the polygon
    int order = 0;            // the higher one is met first, then the one in front, then the one drawn later

    bool Contains(Vec2 world) const;
    Vec2 Middle() const; // in the world
    /// The frontmost active area at a place; null when there is none.
    static Ref<TouchArea> At(Vec2 world);

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
