#include "game/ui/layout/reading_order.h"

#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/layout_group.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <utility>

namespace orbrush {
namespace {

const ComponentName<ReadingOrder> READING_ORDER("ReadingOrder");

void TurnPlace(Object& object) {
    RectLayout layout = object.GetLayout();
    layout.anchorMin.x = 1 - std::exchange(layout.anchorMax.x, 1 - layout.anchorMin.x);
    layout.pivot.x = 1 - layout.pivot.x;
    layout.position.x = -layout.position.x;
    object.SetLayout(layout);
}

void TurnAlignment(Text& text) {
    const bool followsAlready = text.wrap && text.GetObject().Get<ZibText>(); // a paragraph does so by itself
    if (text.align == TextAlign::Right)
        text.align = TextAlign::Left;
    else if (text.align == TextAlign::Left && !followsAlready)
        text.align = TextAlign::Right;
}

/// In its place: what is mirrored reaches to the other side of its pivot.
void TurnPicture(Object& object) {
    const Vec3 scale = object.LocalScale();
    object.SetLocalScale({-scale.x, scale.y, scale.z});
    RectLayout layout = object.GetLayout();
    layout.pivot.x = 1 - layout.pivot.x;
    object.SetLayout(layout);
}

void TurnContent(Object& object) {
    const Ref<LayoutGroup> group = object.Get<LayoutGroup>();
    if (group)
        group->mirrored = !group->mirrored;
    if (const Ref<Text> text = object.Get<Text>())
        TurnAlignment(*text);
    for (size_t i = 0; i < object.ChildCount(); ++i) {
        Object& child = object.Child(i);
        const Ref<LayoutElement> wish = child.Get<LayoutElement>();
        if (child.HasRect() && (!group || (wish && wish->ignoreLayout)))
            TurnPlace(child);
        if (!child.Get<ReadingOrder>())
            TurnContent(child);
    }
}

} // namespace

void ReadingOrder::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, ReadingOrder, turnsPicture, isTurned);
}

void ReadingOrder::OnCreated() {
    TextStrings::LanguageChanged.Add(this, &ReadingOrder::Follow);
    Follow();
}

void ReadingOrder::Follow() {
    if (std::exchange(isTurned, TextStrings::IsRTL()) == isTurned)
        return;
    if (turnsPicture)
        TurnPicture(GetObject());
    else
        TurnContent(GetObject());
}

} // namespace orbrush
