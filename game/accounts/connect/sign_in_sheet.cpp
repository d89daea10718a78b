#include "game/accounts/connect/sign_in_sheet.h"

#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "game/accounts/mail/code_field.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/accounts/mail/registration.h"
#include "game/core/store/setting.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "platform/accounts/sign_in_desk.h"

namespace orbrush {
namespace {

const ComponentName<SignInSheet> SIGN_IN_SHEET("SignInSheet");

SignInDesk& Desk() {
    return App().Service<SignInDesk>();
}

rowIds TitleFor(const std::string& provider) {
    return provider == SignInDesk::FACEBOOK ? rowIds::ID_SIGN_IN_FACEBOOK
           : provider == SignInDesk::GOOGLE ? rowIds::ID_GOOGLE_SIGN_IN_TEXT
                                            : rowIds::ID_LOGIN;
}

} // namespace

void SignInSheet::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SignInSheet, tweener, title, info, name, email, addressPage, codePage, accountPage,
                     address, code, friends, showFriends, works, confirm);
    m.Operation("Confirm", &SignInSheet::Confirm);
    m.Operation("UseAnother", &SignInSheet::UseAnother);
    m.Operation("Cancel", &SignInSheet::Cancel);
}

void SignInSheet::Ask() {
    const SignInDesk::Question& question = *Desk().OpenQuestion();
    title->Set(TextStrings::Get(TitleFor(question.provider)));
    friends->SetActive(!question.permissions.empty());
    Open(Desk().Known() ? Account : Address);
}

void SignInSheet::Open(Page newPage) {
    page = newPage;
    addressPage->SetActive(page == Address);
    codePage->SetActive(page == Code);
    accountPage->SetActive(page == Account);
    info->Set(TextStrings::Get(page == Address ? rowIds::ID_ENTER_MAIL
                               : page == Code  ? rowIds::ID_CODE_DESC
                                               : rowIds::ID_NETWORK_STAND_IN));
    if (page == Address)
        address->Focus();
    else if (page == Code)
        code->Begin(address->Text());
    else if (const ProviderAccount* known = Desk().Known()) {
        name->Set(known->Name);
        email->Set(known->Email);
    }
}

void SignInSheet::Confirm() {
    if (page == Account) {
        auto permissions = Desk().OpenQuestion()->permissions;
        if (!showFriends->IsOn())
            std::erase(permissions, "user_friends");
        return works->IsOn() ? Desk().Confirm(permissions) : Desk().Fail();
    }
    if (std::exchange(isBusy, true))
        return;
    confirm->SetInteractable(false);
    const auto done = [self = Ref<SignInSheet>(this)](CodeAnswer answer) {
        if (self && self->isBusy)
            self->StepDone(answer);
    };
    patience = Tween(this)
                   .After(MailLoginManager::PATIENCE, [this] { StepDone(CodeAnswer::Unreachable); })
                   .SetRealTime();
    if (page == Address && RegistrationHandler::IsValidEmail(address->Text()))
        Desk().SendCode(address->Text(), done);
    else if (page == Code && !code->Code().empty())
        Desk().CheckCode(address->Text(), code->Code(), ZibSetting::Instance()->userSetting.GetAvtaarName(),
                         done);
    else
        StepDone(CodeAnswer::Wrong);
}

void SignInSheet::StepDone(CodeAnswer answer) {
    isBusy = false;
    patience.Cancel();
    confirm->SetInteractable(true);
    if (answer == CodeAnswer::Done)
        return Open(page == Address ? Code : Account);
    CodeField::Explain(answer, page == Code);
    if (page == Code && answer == CodeAnswer::Enough)
        Open(Address); // which sends another
    else if (page == Code && answer == CodeAnswer::Wrong)
        code->Clear();
    else if (page == Address)
        address->Focus();
}

void SignInSheet::UseAnother() {
    Desk().ForgetKnown();
    Open(Address);
}

void SignInSheet::Cancel() {
    Desk().Cancel();
}

// --- Wherever it is needed

void SignInSheets::Init() {
    Desk().QuestionChanged.Add(this, &SignInSheets::Refresh);
}

void SignInSheets::Refresh() {
    if (const Ref<SignInSheet> old = std::exchange(sheet, nullptr))
        old->tweener->Close([canvas = canvas] { canvas->Destroy(); });
    if (!Desk().OpenQuestion())
        return;
    canvas = App().templates.Make("accounts/SignInSheet");
    canvas->KeepAcrossScenes();
    ZibToast::Instance()->sheet = canvas;
    sheet = canvas->GetBelow<SignInSheet>(true);
    sheet->tweener->Show();
    sheet->Ask();
}

} // namespace orbrush
