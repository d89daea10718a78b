#pragma once

#include "engine/object/object.h"

#include <string>

namespace orbrush {

/// Reads where an element stands: at, size, anchor, pivot, inset, angle, scale, z. They are applied together,
/// since each means something only with the others.
class RectAttributes {
public:
    explicit RectAttributes(Object& object);
    /// False when the attribute is none of these, or is wrong: then the problem is told.
    bool Read(const std::string& name, const std::string& text, std::string& problem);
    void Apply();

private:
    bool ReadAnchor(const std::string& text, std::string& problem);

    Object& object;
    RectLayout layout;
    Vec3 place, angles, scale;
    Rect inset; // left, bottom, right, top
    bool isRect, hasPlace = false, hasInset = false, turned = false;
};

} // namespace orbrush
