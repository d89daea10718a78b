/*
 * Reads the attributes that place an object and sets them on it. The constructor starts from the
 * object's present values, Read changes these copies one attribute at a time, and Apply writes
 * them back at the end. Any of size, pivot, anchor and inset makes Apply set a layout, even on an
 * object that had no rect.
 */
#include "engine/scene/rect_attributes.h"

#include "engine/base/parse.h"
#include "engine/reflect/describe.h"

#include <map>

namespace orbrush {
namespace {

struct Anchor {
    Vec2 min, max, pivot;
};

// y grows upwards, so 1 is the top. Where min and max differ on an axis, the rect stretches along
// it.
const std::map<std::string, Anchor, std::less<>>& Anchors() {
    static const std::map<std::string, Anchor, std::less<>> anchors{
        {"center", {{.5f, .5f}, {.5f, .5f}, {.5f, .5f}}},
        {"top", {{.5f, 1}, {.5f, 1}, {.5f, 1}}},
        {"bottom", {{.5f, 0}, {.5f, 0}, {.5f, 0}}},
        {"left", {{0, .5f}, {0, .5f}, {0, .5f}}},
        {"right", {{1, .5f}, {1, .5f}, {1, .5f}}},
        {"top-left", {{0, 1}, {0, 1}, {0, 1}}},
        {"top-right", {{1, 1}, {1, 1}, {1, 1}}},
        {"bottom-left", {{0, 0}, {0, 0}, {0, 0}}},
        {"bottom-right", {{1, 0}, {1, 0}, {1, 0}}},
        {"stretch", {{0, 0}, {1, 1}, {.5f, .5f}}},
        {"stretch-top", {{0, 1}, {1, 1}, {.5f, 1}}},
        {"stretch-bottom", {{0, 0}, {1, 0}, {.5f, 0}}},
        {"stretch-middle", {{0, .5f}, {1, .5f}, {.5f, .5f}}},
        {"stretch-left", {{0, 0}, {0, 1}, {0, .5f}}},
        {"stretch-right", {{1, 0}, {1, 1}, {1, .5f}}},
        {"stretch-center", {{.5f, 0}, {.5f, 1}, {.5f, .5f}}},
    };
    return anchors;
}

} // namespace

RectAttributes::RectAttributes(Object& object)
    : object(object), place(object.HasRect() ? Vec3(object.AnchoredPosition()) : object.LocalPosition()),
      angles(object.LocalAngles()), scale(object.LocalScale()), isRect(object.HasRect()) {
    if (isRect)
        layout = object.GetLayout();
}

bool RectAttributes::ReadAnchor(const std::string& text, std::string& problem) {
    auto known = Anchors().find(text);
    if (known != Anchors().end()) {
        layout.anchorMin = known->second.min;
        layout.anchorMax = known->second.max;
        layout.pivot = known->second.pivot;
        // On a stretched axis the size is zeroed, and the pivot was replaced above, so "size" and
        // "pivot" count only when read after a named anchor. "stretch-top" drops the x of an
        // earlier size and keeps its y.
        if (layout.anchorMin.x != layout.anchorMax.x)
            layout.sizeDelta.x = 0;
        if (layout.anchorMin.y != layout.anchorMax.y)
            layout.sizeDelta.y = 0;
        return true;
    }
    Rect corners;
    if (!ParseText(corners, text, problem)) {
        problem = "\"" + text + "\" is no anchor: top-left, center, stretch ... or four numbers from 0 to 1";
        return false;
    }
    // The Rect merely carries four numbers: its width and height are the max corner, not a size.
    // Pivot and size stay as they are.
    layout.anchorMin = {corners.x, corners.y};
    layout.anchorMax = {corners.width, corners.height};
    return true;
}

bool RectAttributes::Read(const std::string& name, const std::string& text, std::string& problem) {
    if (name == "at")
        return hasPlace = true, ParseText(place, text, problem);
    if (name == "angle") {
        turned = true;
        return TypeOf<float>().Parse(&angles.z, text, problem);
    }
    if (name == "angles")
        return turned = true, ParseText(angles, text, problem);
    if (name == "scale") {
        turned = true;
        // A text with a space is read as a vector; a single number such as "2" becomes 2, 2, 2.
        if (text.find(' ') != text.npos)
            return ParseText(scale, text, problem);
        if (!TypeOf<float>().Parse(&scale.x, text, problem))
            return false;
        scale = {scale.x, scale.x, scale.x};
        return true;
    }
    if (name == "size")
        return isRect = true, ParseText(layout.sizeDelta, text, problem);
    if (name == "pivot")
        return isRect = true, ParseText(layout.pivot, text, problem);
    if (name == "anchor")
        return isRect = true, ReadAnchor(text, problem);
    if (name == "inset")
        return isRect = hasInset = true, ParseText(inset, text, problem);
    // An unknown name leaves `problem` untouched.
    return false;
}

void RectAttributes::Apply() {
    if (isRect) {
        if (hasPlace)
            layout.position = place.XY();
        if (hasInset) { // distances from the anchors' lines, as one measures a margin
            // Worked out here because the pivot may be read after the inset. With low 10, 20, high
            // 30, 40 and pivot .5, .5 the size is -40, -60 and the position -10, -10. This
            // replaces the x and y of "at".
            const Vec2 low{inset.x, inset.y}, high{inset.width, inset.height};
            layout.sizeDelta = -(low + high);
            layout.position = low - (low + high) * layout.pivot;
        }
        object.SetLayout(layout);
        // The layout takes only x and y, so depth is set afterwards, with x and y read back from
        // the object.
        if (hasPlace && place.z != 0)
            object.SetLocalPosition({object.LocalPosition().x, object.LocalPosition().y, place.z});
    } else if (hasPlace) {
        object.SetLocalPosition(place);
    }
    // Both are written together; the one that wasn't given goes back as the constructor found it.
    if (turned) {
        object.SetLocalAngles(angles);
        object.SetLocalScale(scale);
    }
}

} // namespace orbrush
