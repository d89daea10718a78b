#include "game/spare/level/vertical_boost_button.h"

#include "engine/draw/image.h"
#include "engine/object/component_type.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/spare/ui/popup/tween_size.h"

namespace orbrush {

static const ComponentName<VerticalBoostButton> VERTICAL_BOOST_BUTTON("VerticalBoostButton");

void VerticalBoostButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("myTweener", &VerticalBoostButton::myTweener).Required();
    m.Add("closeButton", &VerticalBoostButton::closeButton).Required();
    m.Add("icon", &VerticalBoostButton::icon).Required();
    m.Add("open", &VerticalBoostButton::open);
    m.Add("close", &VerticalBoostButton::close);
}

bool VerticalBoostButton::IsVisible() const {
    return myTweener && myTweener->GetObject().IsActive();
}

void VerticalBoostButton::LetShoot(bool canShoot) {
    if (!GameplayController::HasInstance())
        return;
    GameplayController& level = *GameplayController::Instance();
    if (canShoot)
        return level.UnlockTouch(TouchLock::Other);
    const bool wasFree = level.IsGameTouchActive();
    level.LockTouch(TouchLock::Other);
    level.gameSceneController->EnableBoostButtons(wasFree); // those of the panel
}

void VerticalBoostButton::Check() {
    const bool isOpen = IsVisible();
    LetShoot(!isOpen);
    closeButton->SetActive(isOpen);
    icon->sprite = isOpen ? close : open;
}

void VerticalBoostButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!IsVisible()) {
        myTweener->GetObject().SetActive(true);
        myTweener->ShowAnimated();
        return Check();
    }
    icon->sprite = open;
    myTweener->Hide(true, [self = Ref<VerticalBoostButton>(this)] {
        if (!self)
            return;
        self->myTweener->GetObject().SetActive(false);
        self->Check();
    });
}

void VerticalBoostButton::OnCreated() {
    ZibButtonInteractable::OnCreated();
    myTweener->GetObject().SetActive(false);
}

void VerticalBoostButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    Check();
}

/// A level goes on without it.
void VerticalBoostButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    LetShoot(true);
}

} // namespace orbrush
