#include "game/ui/input/small_buttons.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {

const ComponentName<DuplicateButton> DUPLICATE("DuplicateButton");
const ComponentName<ButtonEventBinder> EVENT_BINDER("ButtonEventBinder");
const ComponentName<EscapePresses> ESCAPE_PRESSES("EscapePresses");
const ComponentName<ButtonBgChanger> BACKGROUND_CHANGER("ButtonBgChanger");

} // namespace

// --- DuplicateButton

void DuplicateButton::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    ORBRUSH_MEMBERS(members, DuplicateButton, dupButton, addDelay, timeIndependent, delayTime);
}

void DuplicateButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (addDelay)
        Tween(this).After(delayTime, [this] { Fire(); }).SetRealTime(timeIndependent);
    else
        Fire();
}

void DuplicateButton::Fire() {
    if (dupButton && dupButton->IsInteractable())
        dupButton->FireClick();
}

// --- ButtonEventBinder

void ButtonEventBinder::Describe(Members& members) {
    Component::Describe(members);
    members.Add("button", &ButtonEventBinder::button).Required();
}

void ButtonEventBinder::OnStarted() {
    if (!isBound)
        button->SetInteractable(false);
}

void ButtonEventBinder::BindEvent(std::function<void()> onClick, float delay) {
    isBound = true;
    button->SetInteractable(false);
    button->AddOnClick(std::move(onClick));
    Tween(this)
        .After(delay,
               [this] {
                   button->SetInteractable(true);
                   button->GetObject().SetActive(true);
               })
        .SetRealTime();
}

// --- EscapePresses

void EscapePresses::Escaped() {
    if (const Ref<Button> button = GetObject().Get<Button>(); button && button->IsInteractable())
        button->Click();
}

void EscapePresses::OnEnabled() {
    ZibEscape::Instance()->Add(this);
}

void EscapePresses::OnDisabled() {
    if (ZibEscape::HasInstance())
        ZibEscape::Instance()->Remove(this);
}

// --- ButtonBgChanger

void ButtonBgChanger::Describe(Members& members) {
    ZibButtonBase::Describe(members);
    ORBRUSH_REQUIRED(members, ButtonBgChanger, m_Image, m_text);
    ORBRUSH_MEMBERS(members, ButtonBgChanger, btnActiveSprite, btnInactiveSprite, orangeText, greenText);
}

void ButtonBgChanger::ShowPressedUI(bool show) {
    m_Image->sprite = show ? btnActiveSprite : btnInactiveSprite;
    m_text->fontMaterial = show ? greenText : orangeText;
}

} // namespace orbrush
