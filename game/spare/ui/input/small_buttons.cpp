#include "game/spare/ui/input/small_buttons.h"

#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/object/component_type.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {

const ComponentName<ButtonBgChanger> BACKGROUND_CHANGER("ButtonBgChanger");
const ComponentName<URL_Button> URL("URL_Button");
const ComponentName<PlusOneButton> PLUS_ONE("PlusOneButton");

} // namespace

// --- ButtonBgChanger

void ButtonBgChanger::Describe(Members& members) {
    ZibButtonBase::Describe(members);
    members.Add("m_Image", &ButtonBgChanger::m_Image).Required();
    members.Add("m_text", &ButtonBgChanger::m_text).Required();
    members.Add("btnActiveSprite", &ButtonBgChanger::btnActiveSprite);
    members.Add("btnInactiveSprite", &ButtonBgChanger::btnInactiveSprite);
    members.Add("orangeText", &ButtonBgChanger::orangeText);
    members.Add("greenText", &ButtonBgChanger::greenText);
    members.Operation("ShowPressedUI", &ButtonBgChanger::ShowPressedUI);
}

void ButtonBgChanger::ShowPressedUI(bool show) {
    m_Image->sprite = show ? btnActiveSprite : btnInactiveSprite;
    m_text->fontMaterial = show ? greenText : orangeText;
}

void ButtonBgChanger::IsInteractable(bool interact) {
    button->SetInteractable(interact);
}

// --- URL_Button

void URL_Button::Describe(Members& members) {
    Component::Describe(members);
    members.Add("m_URL", &URL_Button::m_URL);
}

void URL_Button::OnStarted() {
    GetObject().Get<Button>()->click.Add(this, &URL_Button::Open);
}

void URL_Button::Open() {
    App().Service<Browser>().Open(m_URL);
}

} // namespace orbrush
