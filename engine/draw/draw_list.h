#pragma once

#include "engine/base/vector.h"
#include "engine/draw/draw_part.h"

#include <vector>

namespace orbrush {

class Graphic;
class World;

/// All that can be seen, from the back to the front, with what it has inherited.
class DrawList {
public:
    struct Item {
        Ref<Graphic> graphic;
        DrawState state;
    };
    struct Clip { // a rectangle in a space of its own, within another clip
        Matrix toWorld;
        Rect rect;
        int outer;
    };

    void Make(const World& world);

    const std::vector<Item>& Items() const { return items; }
    const std::vector<Clip>& Clips() const { return clips; }
    /// Whether a point of the world is not cut off.
    bool IsInClip(int clip, Vec2 world) const;
    /// The frontmost thing that a touch at that point meets; null when there is none.
    const Item* Hit(Vec2 world) const;

    // For the parts that are asked while it is made
    void Add(Graphic& graphic, const DrawState& state);
    int AddClip(const Object& object, const Rect& rect, int outer);

private:
    void Visit(const Object& object, DrawState state);
    void Sort();

    std::vector<Item> items;
    std::vector<Clip> clips;
};

} // namespace orbrush
