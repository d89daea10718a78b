#include "game/ui/popup/confirmation_popup.h"

#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {

static const ComponentName<ConfirmationPopupElement> CONFIRMATION_POPUP_ELEMENT("ConfirmationPopupElement");

void ConfirmationPopupElement::Describe(Members& members) {
    Component::Describe(members);
    members.Add("descriptionText", &ConfirmationPopupElement::descriptionText).Required();
    members.Add("headingText", &ConfirmationPopupElement::headingText).Required();
    members.Add("tweener", &ConfirmationPopupElement::tweener).Required();
    members.Operation("OnAcceptButtonPress", &ConfirmationPopupElement::OnAcceptButtonPress);
    members.Operation("OnDeclineButtonPress", &ConfirmationPopupElement::OnDeclineButtonPress);
}

void ConfirmationPopupElement::OnAcceptButtonPress() {
    confirmationPopup->OnAcceptButtonPress();
}
void ConfirmationPopupElement::OnDeclineButtonPress() {
    confirmationPopup->OnDeclineButtonPress();
}

void ConfirmationPopup::Init(rowIds headingID, rowIds descriptionID, Action accept, Action cancel) {
    if (!element)
        MakeElement();
    element->headingText->Set(TextStrings::Get(headingID));
    element->descriptionText->Set(TextStrings::Get(descriptionID));
    acceptAction = std::move(accept);
    cancelAction = std::move(cancel);
}

void ConfirmationPopup::MakeElement() {
    const Ref<Object> parent = PopupCanvas::Instance()->GetObject().Find(PopupCanvas::CONTAINER);
    const Ref<Object> copy = PopUpAssetLoader::GetConfirmationPopup().Copy(parent.Get());
    copy->ResetPlacement();
    element = copy->Get<ConfirmationPopupElement>();
    element->Init(this);
}

void ConfirmationPopup::Show() {
    isOpen = true;
    element->GetObject().SetAsLastSibling(); // above the pop-up that asks
    element->tweener->Show();
}

void ConfirmationPopup::Close() {
    isOpen = false;
    element->tweener->Close();
}

/// Once only, though the buttons can still be touched while it closes.
void ConfirmationPopup::Answer(const Action& action) {
    if (!std::exchange(isOpen, false))
        return;
    if (const Action now = action) // it may ask the next question
        now();
    if (!isOpen)
        Close();
}

} // namespace orbrush
