#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// How far an object's lower left and upper right corner are from where its anchors put them.
inline void SetOffsets(Object& object, Vec2 lowerLeft, Vec2 upperRight) {
    RectLayout layout = object.HasRect() ? object.GetLayout() : RectLayout();
    layout.sizeDelta = upperRight - lowerLeft;
    layout.position = lowerLeft + layout.sizeDelta * layout.pivot;
    object.SetLayout(layout);
}

/// Stretches an object over the whole of its parent, or further by offsets.
inline void Stretch(Object& object, Vec2 lowerLeft = {}, Vec2 upperRight = {}) {
    RectLayout layout = object.HasRect() ? object.GetLayout() : RectLayout();
    layout.anchorMin = {0, 0};
    layout.anchorMax = {1, 1};
    object.SetLayout(layout);
    SetOffsets(object, lowerLeft, upperRight);
}

} // namespace orbrush
