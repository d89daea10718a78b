#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"

namespace orbrush {

class Camera;
class LevelSelectController;
class TweenMe;
class ZibButtonInteractable;

/// Goes with the camera. While the player's icon is out of sight, a copy of it rests at the screen's edge and
/// leads back to it.
class MapCameraControl : public Component {
public:
    static constexpr float TWEEN_TIME = 0.45f; // of the copy's way

    Ref<LevelSelectController> levelSelectController;
    Vec2 offset; // of what must be seen, from the icon
    Ref<Camera> targetCamera;
    Ref<Object> iconPosition; // where the copy rests

    void UpdateMapIconReferences(Object& midScreenIcon, const Object& mainIcon);
    void UpdateValues();
    void OnClickMovingIcon();
    void Clear();

    void OnStarted() override;
    void OnDisabled() override { Clear(); }
    void OnLateStep() override;
    static void Describe(Members& members);

private:
    Vec2 FromIcon() const;
    bool IsIconOutOfView() const;
    void GoOut();
    void GoBack();
    TweenHandle Travel(Ref<Object> to);
    void PointToIcon();

    Ref<TweenMe> movingPlayerIndicator; // the copy
    Ref<ZibButtonInteractable> buttonInteractable;
    Ref<Object> playerIndicator; // the icon's marker
    TweenHandle outTween, inTween;
    Vec2 oldPosition;
    bool isOutOfView = false;
};

} // namespace orbrush
