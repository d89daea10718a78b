#include "engine/draw/graphic.h"

#include "engine/app/application.h"
#include "engine/draw/draw_list.h"
#include "engine/object/object.h"
#include "engine/reflect/describe.h"

namespace orbrush {

void Graphic::Describe(Members& members) {
    DrawPart::Describe(members);
    members.Add("color", &Graphic::color);
    members.Add("material", &Graphic::material);
    members.Add("smooth", &Graphic::smooth);
    members.Add("isHitTarget", &Graphic::isHitTarget);
    members.Add("sortingLayer", &Graphic::sortingLayer);
    members.Add("order", &Graphic::order);
}

Rect Graphic::Bounds() const {
    return GetObject().LocalRect();
}

bool Graphic::Contains(Vec2 world) const {
    return Bounds().Contains(GetObject().ToLocal(world));
}

void Graphic::FadeTo(float opacity, float seconds) {
    fadedFrom = Fade();
    fadedTo = opacity;
    fadeBegin = App().clock.gameTime;
    fadeEnd = fadeBegin + seconds;
}

float Graphic::Fade() const {
    if (fadedFrom == fadedTo)
        return fadedTo;
    const double now = App().clock.gameTime;
    return now >= fadeEnd ? fadedTo
                          : Lerp(fadedFrom, fadedTo, float((now - fadeBegin) / (fadeEnd - fadeBegin)));
}

void Graphic::AddTo(DrawList& list, const DrawState& inherited) {
    DrawState state = inherited;
    if (!state.canvas || sortingLayer) {
        state.layer = sortingLayer ? sortingLayer.index : 0;
        state.order = order;
        state.z = GetObject().Position().z;
    }
    state.alpha *= Fade();
    list.Add(*this, state);
}

} // namespace orbrush
