/*
 * Lays out every tree of groups that holds an active part. Step climbs from each part to the
 * outermost object that no group arranges, and lays out each such top once. Along one axis Measure
 * goes from the children up, so that a group knows what its content wants, and Arrange goes from
 * the top down, so that each group divides a size that is already settled. Widths are finished
 * before heights are measured. Rebuild does the same at once for a single object's surroundings.
 */
#include "engine/ui/layout.h"

#include "engine/app/application.h"
#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/layout_group.h"

#include <algorithm>
#include <tuple>

namespace orbrush {
namespace {

LayoutGroup* GroupOf(const Object& object) {
    Ref<LayoutGroup> group = object.Get<LayoutGroup>();
    return group && group->IsActiveAndEnabled() ? group.Get() : nullptr;
}

// A switched-off LayoutElement has no say, so its `ignoreLayout` doesn't free the object from the
// group.
bool IsArrangedByParent(const Object& object) {
    const Object* parent = object.GetParent();
    if (!parent || !GroupOf(*parent))
        return false;
    Ref<LayoutElement> element = object.Get<LayoutElement>();
    return !element || !element->IsEnabled() || !element->ignoreLayout;
}

Object& OutermostArranged(Object& object) {
    Object* top = &object;
    while (IsArrangedByParent(*top))
        top = top->GetParent();
    return *top;
}

int DepthOf(const Object& object) {
    int depth = 0;
    for (const Object* above = object.GetParent(); above; above = above->GetParent())
        ++depth;
    return depth;
}

void Measure(Object& object, int axis) {
    if (LayoutGroup* group = GroupOf(object)) {
        // The list is made in the pass for the widths and used again for the heights, so ACROSS
        // has to come first.
        if (axis == ACROSS)
            group->FindChildren();
        for (Object* child : group->Children())
            Measure(*child, axis);
        group->Measure(axis);
    }
    // Otherwise a fitter on the child and the group above would both set this size, and undo each
    // other's work each frame.
    if (IsArrangedByParent(object) && GroupOf(*object.GetParent())->Controls(axis))
        return; // its size is decided above
    for (auto& component : object.Components())
        if (auto* part = component->As<LayoutPart>();
            part && part->IsActiveAndEnabled() && !part->As<LayoutGroup>())
            part->Measure(axis);
}

void Arrange(Object& object, int axis) {
    LayoutGroup* group = GroupOf(object);
    if (!group)
        return;
    group->Arrange(axis);
    for (Object* child : group->Children())
        Arrange(*child, axis);
}

void LayOut(Object& top) {
    // A failure is logged and ends only this tree; the other tops are still laid out.
    try {
        for (int axis : {ACROSS, UPWARDS}) {
            Measure(top, axis);
            Arrange(top, axis);
        }
    } catch (...) {
        LogCaught("the layout of " + top.Path());
    }
}

/// Pictures and texts tell their own size; a picture that is stretched between its borders only needs room
/// for those.
LayoutSize WantedSizeOf(const Component& component, int axis) {
    auto along = [&](Vec2 size) { return axis == ACROSS ? size.x : size.y; };
    // Compares the exact type, which makes the cast below valid.
    if (&component.GetType() == &ComponentTypeOf<Text>())
        return {0, along(static_cast<const Text&>(component).PreferredSize()), 0};
    if (&component.GetType() == &ComponentTypeOf<Image>()) {
        auto& image = static_cast<const Image&>(component);
        if (const Picture& sprite = image.ShownSprite())
            return {0,
                    along(sprite->HasBorders() && image.keepBorders ? sprite->BorderSize() : sprite->Size()),
                    0};
    }
    if (auto* item = component.As<LayoutItem>())
        return item->WantedSize(axis);
    return {};
}

} // namespace

LayoutSize WantedSize(const Object& object, int axis) {
    LayoutSize size;
    // Applied after the loop, so that its values win wherever it stands among the components.
    const LayoutElement* element = nullptr;
    for (auto& component : object.Components()) {
        if (!component->IsEnabled())
            continue;
        const LayoutSize wanted = WantedSizeOf(*component, axis);
        size.minimum = std::max(size.minimum, wanted.minimum);
        size.preferred = std::max(size.preferred, wanted.preferred);
        size.flexible = std::max(size.flexible, wanted.flexible);
        if (&component->GetType() == &ComponentTypeOf<LayoutElement>())
            element = static_cast<const LayoutElement*>(component.get());
    }
    if (element) {
        auto set = [&](float& value, float width, float height) {
            if (const float given = axis == ACROSS ? width : height; given >= 0)
                value = given;
        };
        set(size.minimum, element->minWidth, element->minHeight);
        set(size.preferred, element->preferredWidth, element->preferredHeight);
        set(size.flexible, element->flexibleWidth, element->flexibleHeight);
    }
    // If a text wants 80 and the element says preferred 50 and minimum 60, the result is 60.
    size.preferred = std::max(size.minimum, size.preferred);
    return size;
}

void LayoutPart::OnEnabled() {
    App().layout.parts.push_back(this);
}

void Layout::Step() {
    std::vector<std::tuple<int, uint32_t, Object*>>
        tops; // by depth, then in an order that is always the same
    // Parts leave the list here, not when they are disabled or destroyed, so an entry may be stale
    // until the next step.
    std::erase_if(parts, [](auto& part) { return !part || !part->IsActiveAndEnabled(); });
    for (auto& part : parts) {
        Object& top = OutermostArranged(part->GetObject());
        // Outer tops come first, since the size of an inner one may hang on them. The slot orders
        // those of equal depth, so the result doesn't depend on the order in which parts were
        // enabled.
        tops.emplace_back(DepthOf(top), top.Slot(), &top);
    }
    std::sort(tops.begin(), tops.end());
    // Several parts often lead to the same top; sorting has put these entries side by side.
    tops.erase(std::unique(tops.begin(), tops.end()), tops.end());
    for (auto& [depth, slot, top] : tops)
        LayOut(*top);
}

void Layout::Rebuild(Object& object) {
    Object& outermost = OutermostArranged(object);
    // Forgotten places make Place set each child again, even one that was moved since and whose
    // numbers haven't changed.
    for (auto& group : outermost.GetAllBelow<LayoutGroup>())
        group->ForgetPlaces();
    outermost.Walk(false, [](const Object& below) {
        // What a group arranges is reached through its top; anything else below is a top of its
        // own.
        if (!IsArrangedByParent(below))
            LayOut(const_cast<Object&>(below));
        return true;
    });
}

} // namespace orbrush
