#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/draw/draw_part.h"
#include "engine/draw/material.h"

namespace orbrush {

class Painter;

/// Whatever can be seen. On a canvas it is drawn in the tree's order and fills the object's rectangle;
/// elsewhere, or when it names a sorting layer, it is sorted by that, by `order` and by its depth.
class Graphic : public DrawPart {
public:
    Color color;
    MaterialRef<Material> material;
    bool smooth = false;     // stands between pixels, a little softer: for what drifts slowly
    bool isHitTarget = true; // touches end here; off for what merely decorates
    SortingLayer sortingLayer;
    int order = 0;

    /// Draws in the object's own space.
    virtual void Draw(Painter& painter) = 0;
    /// What it fills at most, in the object's own space: nothing outside needs to be drawn.
    virtual Rect Bounds() const;
    /// Whether a touch at that point of the world meets it.
    virtual bool Contains(Vec2 world) const;

    /// Fades in game time; it multiplies with the colour's own opacity.
    void FadeTo(float opacity, float seconds);
    float Fade() const;

    void AddTo(DrawList& list, const DrawState& state) override;
    static void Describe(Members& members);

private:
    float fadedFrom = 1, fadedTo = 1;
    double fadeBegin = 0, fadeEnd = 0;
};

} // namespace orbrush
