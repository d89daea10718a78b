#pragma once

#include "engine/base/vector.h"
#include "engine/draw/draw_part.h"

namespace orbrush {

class Camera;

/// Holds what is laid out in units of a 720 x 1280 picture. A canvas at the top of its tree fills its
/// camera's view and moves with it, so all places are places in the one world; one below another may be
/// sorted apart from it.
class Canvas final : public DrawPart {
public:
    Vec2 reference{720, 1280};
    /// Which side of the picture has the reference's length: 0 the width, 1 the height, between them a
    /// mixture. Below 0: whichever shows all of the reference.
    float match = -1;
    Ref<Camera> camera;           // none: the main camera
    bool inWorld = false;         // stays where it is put, in its own size
    bool overrideSorting = false; // a canvas below another is sorted by its own layer and order
    SortingLayer sortingLayer;
    int order = 0;

    /// Puts it before its camera. Done before each picture and when it is enabled.
    void Fit();
    bool IsRoot() const; // no canvas above

    void OnEnabled() override;
    void Pass(DrawState& state, DrawList& list) const override;
    static void Describe(Members& members);
};

/// Fades, and closes to touches, all that is below.
class CanvasGroup final : public DrawPart {
public:
    float alpha = 1;
    bool interactable = true;
    bool blocksTouches = true;
    bool ignoreParentGroups = false;

    void Pass(DrawState& state, DrawList& list) const override;
    static void Describe(Members& members);
};

/// Shows what is below only within its own rectangle.
class RectMask final : public DrawPart {
public:
    Rect margin; // left, bottom, right, top: how much further inside

    Rect Area() const; // in the object's space
    void Pass(DrawState& state, DrawList& list) const override;
    static void Describe(Members& members);
};

} // namespace orbrush
