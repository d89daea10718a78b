/*
 * Opens a web page through the browser service when the button on the same object is clicked; the
 * second component has a registered name but no code of its own.
 */
#include "game/spare/ui/input/small_buttons.h"

#include "engine/object/component_type.h"
#include "platform/browser/browser.h"

namespace orbrush {
namespace {

const ComponentName<URL_Button> URL("URL_Button");
const ComponentName<PlusOneButton> PLUS_ONE("PlusOneButton");

} // namespace

void URL_Button::Describe(Members& members) {
    Component::Describe(members);
    members.Add("m_URL", &URL_Button::m_URL);
}

void URL_Button::OnStarted() {
    // Hooked up once, at start; the object must already have a Button.
    GetObject().Get<Button>()->click.Add(this, &URL_Button::Open);
}

void URL_Button::Open() {
    App().Service<Browser>().Open(m_URL);
}

} // namespace orbrush
