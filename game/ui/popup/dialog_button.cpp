#include "game/ui/popup/dialog_button.h"

#include "engine/object/component_type.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<ZibDialogButton> ZIB_DIALOG_BUTTON("ZibDialogButton");

void ZibDialogButton::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    members.Add("myText", &ZibDialogButton::myText).Required();
}

void ZibDialogButton::Set(const std::string& text, std::function<void(const std::string&)> whenClicked) {
    myText->Set(text);
    onClick = std::move(whenClicked);
}

void ZibDialogButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (onClick)
        onClick(myText->Get());
}

} // namespace orbrush
