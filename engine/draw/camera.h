#pragma once

#include "engine/base/color.h"
#include "engine/base/vector.h"
#include "engine/draw/material.h"
#include "engine/draw/pixels.h"
#include "engine/draw/sorting_layer.h"
#include "engine/object/component.h"

#include <limits>

namespace orbrush {

/// Looks straight at the world. "Pixels" are those of the game's picture, from its lower left corner, as
/// touches have them; "viewport" places go from 0 to 1 in what this camera shows.
class Camera final : public Component {
public:
    float halfHeight = 4; // of what it shows, in world units
    float depth = 0;      // later cameras draw over earlier ones
    int layers = -1;      // a bit for each object layer that it sees
    bool clears = true;
    Color clearColor{0, 0, 0, 1};
    Rect viewport{0, 0, 1, 1}; // its part of the picture
    bool isMain = true;

    /// The one that the game is seen through: the first that is active and main; null when there is none.
    static Ref<Camera> Main();

    Vec2 ViewSize() const; // in world units
    Rect ViewRect() const;
    Vec2 WorldToPixels(Vec2 world) const;
    Vec2 PixelsToWorld(Vec2 pixels) const;
    Vec2 WorldToViewport(Vec2 world) const;

    /// For the painter, whose pixels count from the upper left.
    Matrix ToPicture() const;
    PixelArea PictureArea() const;

    void OnEnabled() override;
    static void Describe(Members& members);
};

/// Recolours what the camera on its object shows, by the `mix` of one material or between two.
class ColorGrading final : public Component {
public:
    SortingLayer below; // only what lies below that layer; none: all
    MaterialRef<Material> lookup, blendLookup;
    float blend = 0;

    int Limit() const { return below ? below.index : std::numeric_limits<int>::max(); }
    static void Describe(Members& members);
};

} // namespace orbrush
