#include "game/map/map_camera_control.h"

#include "engine/draw/camera.h"
#include "game/map/level_select_controller.h"
#include "game/map/side_map.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {
const ComponentName<MapCameraControl> MAP_CAMERA_CONTROL("MapCameraControl");
constexpr float MOVED = 1e-5f;
constexpr const char* POINTER = "Pointer"; // the part of the copy that points up
} // namespace

void MapCameraControl::Describe(Members& members) {
    Component::Describe(members);
    members.Add("levelSelectController", &MapCameraControl::levelSelectController).Required();
    members.Add("offset", &MapCameraControl::offset);
    members.Add("targetCamera", &MapCameraControl::targetCamera).Required();
    members.Add("iconPosition", &MapCameraControl::iconPosition);
}

void MapCameraControl::UpdateMapIconReferences(Object& midScreenIcon, const Object& mainIcon) {
    movingPlayerIndicator = midScreenIcon.Get<TweenMe>();
    buttonInteractable = midScreenIcon.Get<ZibButtonInteractable>();
    playerIndicator = &mainIcon.Child(0).Child(0);
    UpdateValues();
}

void MapCameraControl::UpdateValues() {
    oldPosition = FromIcon();
    isOutOfView = IsIconOutOfView();
}

void MapCameraControl::OnStarted() {
    if (movingPlayerIndicator)
        movingPlayerIndicator->GetObject().SetActive(false);
    if (buttonInteractable)
        buttonInteractable->AddOnClick([this] { OnClickMovingIcon(); });
    UpdateValues();
}

void MapCameraControl::OnClickMovingIcon() {
    levelSelectController->MoveCameraToIndicator();
}

void MapCameraControl::Clear() {
    outTween.Cancel();
    inTween.Cancel();
    outTween = inTween = {};
}

/// Either may have moved: the icon walks by itself, too.
Vec2 MapCameraControl::FromIcon() const {
    return GetObject().Position().XY() - (playerIndicator ? playerIndicator->Position().XY() : Vec2());
}

/// On a side map it isn't missed.
bool MapCameraControl::IsIconOutOfView() const {
    return playerIndicator && !SideMap::IsShown() &&
           (playerIndicator->Position().XY() + offset - GetObject().Position().XY()).Length() >
               targetCamera->halfHeight;
}

void MapCameraControl::OnLateStep() {
    if ((FromIcon() - oldPosition).Length() < MOVED || !movingPlayerIndicator)
        return;
    oldPosition = FromIcon();
    if (isOutOfView == IsIconOutOfView())
        return;
    isOutOfView = !isOutOfView;
    isOutOfView ? GoOut() : GoBack();
}

void MapCameraControl::GoOut() {
    if (outTween.Id())
        return;
    Clear();
    PointToIcon();
    movingPlayerIndicator->GetObject().SetPosition(playerIndicator->Position());
    movingPlayerIndicator->Show();
    outTween = Travel(iconPosition);
}

void MapCameraControl::GoBack() {
    if (inTween.Id())
        return;
    Clear();
    inTween = Travel(playerIndicator);
    movingPlayerIndicator->CloseDisable();
}

/// A part of what is left in each step, so that it finds a goal that moves.
TweenHandle MapCameraControl::Travel(Ref<Object> to) {
    const Ref<Object> icon = &movingPlayerIndicator->GetObject();
    return Tween(this)
        .Value(0.0f, 1.0f, TWEEN_TIME,
               [icon, to](float part) {
                   if (icon && to)
                       icon->SetPosition(Lerp(icon->Position(), to->Position(), part));
               })
        .SetRealTime();
}

void MapCameraControl::PointToIcon() {
    const bool isAbove = playerIndicator->Position().y > GetObject().Position().y;
    if (const Ref<Object> pointer = movingPlayerIndicator->GetObject().FindBelow(POINTER))
        pointer->SetLocalAngles({0, 0, isAbove ? 0.0f : 180.0f});
}

} // namespace orbrush
