#include "engine/draw/canvas.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/draw_list.h"
#include "engine/draw/screen.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <cmath>

namespace orbrush {
namespace {

const ComponentName<Canvas> CANVAS("Canvas");
const ComponentName<CanvasGroup> CANVAS_GROUP("CanvasGroup");
const ComponentName<RectMask> RECT_MASK("RectMask");

bool Nearly(float a, float b) {
    return std::abs(a - b) <= 1e-5f * std::max(1.0f, std::abs(b));
}

} // namespace

void Canvas::Describe(Members& members) {
    DrawPart::Describe(members);
    members.Add("reference", &Canvas::reference);
    members.Add("match", &Canvas::match);
    members.Add("camera", &Canvas::camera);
    members.Add("inWorld", &Canvas::inWorld);
    members.Add("overrideSorting", &Canvas::overrideSorting);
    members.Add("sortingLayer", &Canvas::sortingLayer);
    members.Add("order", &Canvas::order);
}

void Canvas::OnEnabled() {
    App().screen->Register(*this);
    Fit();
}

bool Canvas::IsRoot() const {
    const Object* above = GetObject().GetParent();
    return !above || !above->GetAbove<Canvas>();
}

void Canvas::Fit() {
    if (inWorld || !IsRoot())
        return;
    const Ref<Camera> eye = camera ? camera : Camera::Main();
    if (!eye)
        return;
    const Vec2 view = eye->ViewSize();
    const Vec2 fitting = view * Vec2{1 / reference.x, 1 / reference.y}; // world units to a unit of ours
    const float scale = match < 0
                            ? std::min(fitting.x, fitting.y)
                            : std::exp(Lerp(std::log(fitting.x), std::log(fitting.y), Clamp(match, 0, 1)));
    Object& object = GetObject();
    const Vec2 size = view / scale;
    const RectLayout now = object.HasRect() ? object.GetLayout() : RectLayout{.sizeDelta = {}};
    if (!Nearly(now.sizeDelta.x, size.x) || !Nearly(now.sizeDelta.y, size.y) || !object.HasRect())
        object.SetLayout({.position = now.position, .sizeDelta = size});
    if (object.LocalScale().x != scale)
        object.SetLocalScale(scale);
    const Vec3 middle = eye->GetObject().Position(), place = object.Position();
    if (middle.x != place.x || middle.y != place.y)
        object.SetPosition({middle.x, middle.y, place.z});
}

void Canvas::Pass(DrawState& state, DrawList&) const {
    if (!state.canvas || overrideSorting) {
        state.layer = sortingLayer ? sortingLayer.index : 0;
        state.order = order;
    }
    if (!state.canvas)
        state.z = GetObject().Position().z;
    state.canvas = this;
}

void CanvasGroup::Describe(Members& members) {
    DrawPart::Describe(members);
    members.Add("alpha", &CanvasGroup::alpha);
    members.Add("interactable", &CanvasGroup::interactable);
    members.Add("blocksTouches", &CanvasGroup::blocksTouches);
    members.Add("ignoreParentGroups", &CanvasGroup::ignoreParentGroups);
}

void CanvasGroup::Pass(DrawState& state, DrawList&) const {
    if (ignoreParentGroups) {
        state.alpha = 1;
        state.interactable = state.blocksTouches = true;
    }
    state.alpha *= alpha;
    state.interactable = state.interactable && interactable;
    state.blocksTouches = state.blocksTouches && blocksTouches;
}

void RectMask::Describe(Members& members) {
    DrawPart::Describe(members);
    members.Add("margin", &RectMask::margin);
}

Rect RectMask::Area() const {
    const Rect rect = GetObject().LocalRect();
    return {rect.x + margin.x, rect.y + margin.y, rect.width - margin.x - margin.width,
            rect.height - margin.y - margin.height};
}

void RectMask::Pass(DrawState& state, DrawList& list) const {
    state.clip = list.AddClip(GetObject(), Area(), state.clip);
}

} // namespace orbrush
