/*
 * Shows a typed code one character to a box and watches for the same code arriving on this
 * machine. Begin sets the address and starts afresh; from then on OnStep redraws the boxes from
 * the hidden input and looks for a letter at intervals. A code that is found is kept apart from
 * the typed text until TakeLetter copies it over.
 */
#include "game/accounts/mail/code_field.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"
#include "engine/ui/input_field.h"
#include "game/backend/zibas.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "platform/accounts/letter_box.h"
#include "platform/notifications/notifications.h"

namespace orbrush {
namespace {

const ComponentName<CodeField> CODE_FIELD("CodeField");

Notifications& Desktop() {
    return App().Service<Notifications>();
}

} // namespace

void CodeField::Describe(Members& m) {
    Component::Describe(m);
    m.Add("input", &CodeField::input).Required();
    m.Add("boxes", &CodeField::boxes).Required();
    m.Add("letter", &CodeField::letter).Required();
    m.Add("letterText", &CodeField::letterText).Required();
    m.Operation("TakeLetter", &CodeField::TakeLetter);
}

void CodeField::Begin(const std::string& address) {
    email = address;
    code.clear();
    // Makes the next step look at once instead of waiting out the interval.
    nextLook = 0;
    letter->SetActive(false);
    Clear();
}

void CodeField::Clear() {
    input->SetText("");
    input->Focus();
}

// An answer without a case of its own is explained as invalid input. Whether the code was typed
// matters only when there were too many tries.
void CodeField::Explain(CodeAnswer answer, bool isTyped) {
    rowIds reason = rowIds::ID_INPUT_INVALID;
    if (answer == CodeAnswer::Unreachable)
        reason = Zibas::IsReachable() ? rowIds::ID_TRY_AGAIN : rowIds::ID_NO_INTERNET;
    else if (answer == CodeAnswer::Enough)
        reason = isTyped ? rowIds::ID_CODE_SPOILT : rowIds::ID_TRY_AGAIN;
    ZibToast::Instance()->ShowAtOnce(TextStrings::Get(reason));
}

std::string CodeField::Code() const {
    return input->Text().size() == CODE_LENGTH ? input->Text() : "";
}

void CodeField::TakeLetter() {
    // Replaces whatever has been typed so far.
    input->SetText(code);
}

void CodeField::OnStep() {
    // With 12 typed and the input focused, the boxes show 1, 2, an underscore as the cursor, and
    // then nothing.
    for (size_t i = 0; i < boxes.size(); ++i)
        boxes[i]->Set(i < input->Text().size()                          ? input->Text().substr(i, 1)
                      : input->IsFocused() && i == input->Text().size() ? "_"
                                                                        : "");
    if (App().clock.realTime >= nextLook)
        LookForLetter();
}

void CodeField::LookForLetter() {
    nextLook = App().clock.realTime + LOOKS;
    const std::string found = LetterBox::FindCode(email);
    // The same letter may be found at every look. Without the comparison it would be announced
    // again each half second.
    if (found.empty() || found == code)
        return;
    code = found;
    const std::string text = TextStrings::GetFmt(rowIds::ID_CODE_ARRIVED, code);
    letterText->Set(text);
    letter->SetActive(true);
    // Before the new number overwrites the old one, which is needed to cancel the earlier
    // notification.
    TakeBackNotification();
    notification = Desktop().Send({.title = "Orbrush",
                                   .text = text,
                                   .smallIcon = "notify_icon_small",
                                   .largeIcon = "gameicon",
                                   .fireTime = Desktop().Now()});
}

void CodeField::TakeBackNotification() {
    // The number is set to 0 as it is read, so a second call finds nothing to cancel.
    if (const int old = std::exchange(notification, 0))
        Desktop().Cancel(old);
}

void CodeField::OnDisabled() {
    TakeBackNotification();
}

} // namespace orbrush
