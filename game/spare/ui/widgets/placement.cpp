/*
 * Sets the drawing layer or the height of template objects. Layers are assigned at the start or
 * when a flag is raised, while heights are worked out anew each time the object is enabled, from
 * the main camera or from the screen's proportions. Both height components change only the local
 * y.
 */
#include "game/spare/ui/widgets/placement.h"

#include "engine/app/application.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/core/string_lib.h"

namespace orbrush {
namespace {
const ComponentName<SetLayerOrder> SET_LAYER_ORDER("SetLayerOrder");
const ComponentName<SetSpriterSortingLayer> SET_SPRITER_SORTING_LAYER("SetSpriterSortingLayer");
const ComponentName<SetPosToCamera> SET_POS_TO_CAMERA("SetPosToCamera");
const ComponentName<SetSquirrelPositionOffset> SET_SQUIRREL_POSITION_OFFSET("SetSquirrelPositionOffset");
const ComponentName<SetScale> SET_SCALE("SetScale");

void SetLocalY(Object& object, float y) {
    // The present x and z are read back and written again, so only the height changes.
    const Vec3 place = object.LocalPosition();
    object.SetLocalPosition({place.x, y, place.z});
}
} // namespace

void SetLayerOrder::OnStarted() {
    // The graphic is used without a check, so this component needs one on the same object. Layer
    // and order from the template are overwritten.
    const Ref<Graphic> renderer = GetObject().Get<Graphic>();
    renderer->sortingLayer = "UI";
    renderer->order = 7;
}

void SetSpriterSortingLayer::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, SetSpriterSortingLayer, updateNow, sortingLayer);
}

void SetSpriterSortingLayer::Set() {
    for (const Ref<SpriteRenderer>& sprite : GetObject().GetAllBelow<SpriteRenderer>()) {
        const std::string state = "Sr enabled = " + TrueOrFalse(sprite->IsEnabled());
        ZibLog::Dbg(state);
        sprite->sortingLayer = sortingLayer;
        ZibLog::Dbg(state);
    }
    // Lowering the flag here makes one request cause one pass over the sprites, not one on every
    // step. A direct call to Set also answers a waiting request.
    updateNow = false;
}

void SetSpriterSortingLayer::OnStep() {
    if (updateNow)
        Set();
}

void SetPosToCamera::FollowY(const Object& dest) {
    // Both heights are local, so the two objects are level only if their parents agree in height
    // and scale.
    SetLocalY(GetObject(), dest.LocalPosition().y);
}

void SetPosToCamera::OnEnabled() {
    // The height is taken once per showing and does not follow later camera moves. Without a main
    // camera the object stays where it is.
    if (const Ref<Camera> camera = Camera::Main())
        FollowY(camera->GetObject());
}

void SetSquirrelPositionOffset::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, SetSquirrelPositionOffset, IPAD_DES, IPHONE_DES);
}

void SetSquirrelPositionOffset::OnEnabled() {
    // A ratio of 1.5 lies halfway between the two, so the default heights give -0.39. Screens
    // beyond either end are clamped and get -0.28 or -0.5, not something further out.
    const float part = Clamp((App().AspectRatio() - ipad) / (iphone - ipad), 0, 1);
    SetLocalY(GetObject(), Lerp(IPAD_DES, IPHONE_DES, part));
}

void SetScale::Describe(Members& members) {
    Component::Describe(members);
    members.Add("scale", &SetScale::scale);
}

} // namespace orbrush
