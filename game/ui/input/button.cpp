#include "game/ui/input/button.h"

#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/core/log.h"
#include "game/ui/sound/base_manager.h"

namespace orbrush {
namespace {

const ComponentName<ZibButtonBase> BASE("ZibButtonBase");
const ComponentName<ZibButtonInteractable> INTERACTABLE("ZibButtonInteractable");
const ComponentName<ZibEscapeButton> ESCAPE("ZibEscapeButton");

constexpr float CLICK_VOLUME = 0.3f;

} // namespace

// --- ZibButtonBase

void ZibButtonBase::OnCreated() {
    button = GetObject().Get<Button>();
}

void ZibButtonBase::OnEnabled() {
    if (!button)
        button = GetObject().Get<Button>();
    if (!button)
        return ZibLog::Error(GetObject().name + " - please attach button");
    button->click.Add(this, &ZibButtonBase::OnClick);
}

void ZibButtonBase::OnDisabled() {
    if (button)
        button->click.Remove(this, &ZibButtonBase::OnClick);
}

void ZibButtonBase::OnClick() {
    if (BaseManager::HasInstance()) {
        const Ref<BaseManager> sounds = BaseManager::Instance();
        sounds->CreatePlayAudioObject(sounds->sfxUI.button, CLICK_VOLUME);
    }
    const std::vector<AddedAction> now = dynamicActions; // one may add or remove others
    for (const AddedAction& action : now)
        Guarded("a click on " + GetObject().name, action.run);
}

int ZibButtonBase::AddOnClick(Action toAct) {
    if (!toAct)
        return 0;
    dynamicActions.push_back({++lastAction, std::move(toAct)});
    return lastAction;
}

void ZibButtonBase::RemoveOnClick(int action) {
    std::erase_if(dynamicActions, [&](const AddedAction& known) { return known.number == action; });
}

// --- ZibButtonInteractable

void ZibButtonInteractable::Describe(Members& members) {
    ZibButtonBase::Describe(members);
    members.Add("time", &ZibButtonInteractable::time);
    members.Operation("FireClick", &ZibButtonInteractable::FireClick);
    members.Operation("SetInteractable", &ZibButtonInteractable::SetInteractable);
}

void ZibButtonInteractable::OnEnabled() {
    ZibButtonBase::OnEnabled();
    SetInteractable(true);
}

void ZibButtonInteractable::SetInteractable(bool on) {
    if (!button)
        return;
    button->SetInteractable(on);
    button->Unlock();
}

void ZibButtonInteractable::FireClick() {
    button->Click();
}

void ZibButtonInteractable::OnClick() {
    ZibButtonBase::OnClick();
    if (!button)
        return;
    button->Lock();
    Tween(button).After(time, [button = button] { button->Unlock(); }).SetRealTime();
}

// --- ZibEscapeButton

void ZibEscapeButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    ZibEscape::Instance()->Add(this);
}

void ZibEscapeButton::OnDisabled() {
    ZibButtonInteractable::OnDisabled();
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

void ZibEscapeButton::Escaped() {
    if (IsInteractable())
        FireClick();
}

} // namespace orbrush
