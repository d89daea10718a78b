/*
 * Fits an object to its content, to a proportion or to its parent, one axis for each call of
 * Measure(). ContentSizeFitter treats the two axes separately; the other two act in only one of
 * the calls and leave the other without effect. Sizes and scales are set only when they differ
 * from the present ones, so a layout that already fits is not touched again.
 */
#include "engine/ui/size_fitters.h"

#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<ContentSizeFitter> CONTENT("ContentSizeFitter");
static const ComponentName<AspectRatioFitter> ASPECT("AspectRatioFitter");
static const ComponentName<CoverFitter> COVER("CoverFitter");

std::vector<IntegerType::Name> NamesOf(SizeFit) {
    return {{"keep", 0}, {"minimum", 1}, {"preferred", 2}};
}
std::vector<IntegerType::Name> NamesOf(AspectMode) {
    return {{"none", 0},
            {"width-sets-height", 1},
            {"height-sets-width", 2},
            {"fit-in-parent", 3},
            {"cover-parent", 4}};
}

void ContentSizeFitter::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ContentSizeFitter, width, height);
}

void ContentSizeFitter::Measure(int axis) {
    const SizeFit fit = axis == ACROSS ? width : height;
    if (fit == SizeFit::Keep)
        return;
    const LayoutSize wanted = WantedSize(GetObject(), axis);
    const float length = fit == SizeFit::Minimum ? wanted.minimum : wanted.preferred;
    // Starts from the present size, so that the other axis keeps its length.
    Vec2 size = GetObject().LocalRect().Size();
    float& side = axis == ACROSS ? size.x : size.y;
    if (side == length)
        return;
    side = length;
    GetObject().SetSize(size);
}

void AspectRatioFitter::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, AspectRatioFitter, mode, aspectRatio);
}

void AspectRatioFitter::Measure(int axis) {
    Object& object = GetObject();
    const Vec2 now = object.LocalRect().Size();
    Vec2 size = now;
    // The ratio is a divisor below, and a negative one would give negative lengths.
    if (aspectRatio <= 0)
        return;
    if (mode == AspectMode::WidthSetsHeight && axis == UPWARDS) {
        size.y = size.x / aspectRatio;
    } else if (mode == AspectMode::HeightSetsWidth && axis == ACROSS) {
        size.x = size.y * aspectRatio;
    } else if (mode >= AspectMode::FitInParent && axis == ACROSS && object.GetParent()) {
        const Vec2 room = object.GetParent()->LocalRect().Size();
        // In a parent of 400 by 300 with a ratio of 2, the full height would need a width of 600,
        // more than there is. FitInParent therefore takes the width and gives 400 by 200;
        // CoverParent takes the height and gives 600 by 300.
        const bool asWide = (room.x < room.y * aspectRatio) == (mode == AspectMode::FitInParent);
        size = asWide ? Vec2{room.x, room.x / aspectRatio} : Vec2{room.y * aspectRatio, room.y};
    }
    if ((size - now).Length() > 0.001f)
        object.SetSize(size);
}

void CoverFitter::Measure(int axis) {
    Object& object = GetObject();
    if (axis != ACROSS || !object.GetParent())
        return;
    const Vec2 room = object.GetParent()->LocalRect().Size(), own = object.LocalRect().Size();
    // The larger quotient wins so that both sides are covered: 100 by 50 in a parent of 150 by 100
    // needs 1.5 and 2, and gets 2. The 1 keeps a small parent from shrinking it.
    const float scale = std::max({1.0f, room.x / own.x, room.y / own.y});
    if (object.LocalScale().x != scale)
        object.SetLocalScale(scale);
}

} // namespace orbrush
