#pragma once

#include "engine/base/vector.h"

namespace orbrush {

class Object;
class ScrollView;

/// Where a scroll view must be so that something in it is in the middle.
class ScrollRectHelper {
public:
    static Vec2 GetScrollRectNormalizePosition(const ScrollView& scrollRect,
                                               const Object& scrollRectTransform, const Object& content,
                                               const Object& viewPort, const Object& target, bool center);
    /// The middle of a rectangle, or its pivot.
    static Vec2 GetWidgetWorldPoint(const Object& target, bool center);
    static Vec2 GetWorldPointInWidget(const Object& target, Vec2 worldPoint);
};

} // namespace orbrush
