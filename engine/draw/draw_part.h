#pragma once

#include "engine/draw/sorting_layer.h"
#include "engine/object/component.h"

namespace orbrush {

class Canvas;
class DrawList;

/// What an object passes on to everything below it while the list of what is to be drawn is made.
struct DrawState {
    const Canvas* canvas = nullptr;
    int layer = 0; // sorting layer's index
    int order = 0;
    float z = 0;
    float alpha = 1;
    int clip = -1;        // of DrawList::clips
    bool interactable = true;
    bool blocksTouches = true;
};

/// A component that is drawn, or that changes how it and what is below it are drawn.
class DrawPart : public Component {
public:
    /// Called on all parts of an object before any of them is added.
    virtual void Pass(DrawState& state, DrawList& list) const {}
    virtual void AddTo(DrawList& list, const DrawState& state) {}
};

} // namespace orbrush
