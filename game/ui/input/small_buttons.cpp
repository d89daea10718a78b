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
    members.Add("dupButton", &DuplicateButton::dupButton);
    members.Add("addDelay", &DuplicateButton::addDelay);
    members.Add("timeIndependent", &DuplicateButton::timeIndependent);
    members.Add("delayTime", &DuplicateButton::delayTime);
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
    members.Add("m_Image", &ButtonBgChanger::m_Image).Required();
    members.Add("m_text", &ButtonBgChanger::m_text).Required();
    members.Add("btnActiveSprite", &ButtonBgChanger::btnActiveSprite);
    members.Add("btnInactiveSprite", &ButtonBgChanger::btnInactiveSprite);
    members.Add("orangeText", &ButtonBgChanger::orangeText);
    members.Add("greenText", &ButtonBgChanger::greenText);
}

void ButtonBgChanger::ShowPressedUI(bool show) {
    m_Image->sprite = show ? btnActiveSprite : btnInactiveSprite;
    m_text->fontMaterial = show ? greenText : orangeText;
}

} // namespace orbrush
