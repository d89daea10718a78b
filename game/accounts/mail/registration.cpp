#include "game/accounts/mail/registration.h"

#include "engine/object/component_type.h"
#include "engine/ui/input_field.h"
#include "game/accounts/mail/code_field.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/input/button.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <regex>

namespace orbrush {
namespace {
const ComponentName<RegistrationHandler> REGISTRATION_HANDLER("RegistrationHandler");
} // namespace

void RegistrationHandler::Describe(Members& m) {
    Component::Describe(m);
    m.Add("tweener", &RegistrationHandler::tweener).Required();
    m.Add("info", &RegistrationHandler::info).Required();
    m.Add("address", &RegistrationHandler::address).Required();
    m.Add("code", &RegistrationHandler::code).Required();
    m.Add("okButton", &RegistrationHandler::okButton).Required();
    m.Operation("OnNextButtonPressed", &RegistrationHandler::OnNextButtonPressed);
    m.Operation("Close", &RegistrationHandler::Close);
}

void RegistrationHandler::Open(const std::string& knownAddress) {
    const auto registration =
        PopUps::Show(PopUpAssetLoader::GetMailConnectPopUp())->Get<RegistrationHandler>();
    registration->address->SetText(knownAddress);
    registration->Show();
}

bool RegistrationHandler::IsValidEmail(const std::string& email) {
    static const std::regex FORM(R"(^[a-zA-Z0-9_.+-]+@[a-zA-Z0-9-]+\.[a-zA-Z0-9.-]+$)");
    return email.size() <= 254 && std::regex_match(email, FORM);
}

void RegistrationHandler::Show() {
    MailLoginManager::Instance()->OnRequestComplete =
        [self = Ref<RegistrationHandler>(this)](CodeAnswer answer) {
            if (self)
                self->OnStepComplete(answer);
        };
    SetSecondScreen(Email);
}

void RegistrationHandler::SetSecondScreen(RegSecondScreen screen) {
    secondScreen = screen;
    info->Set(TextStrings::Get(screen == Email ? rowIds::ID_ENTER_MAIL : rowIds::ID_CODE_DESC));
    address->GetObject().SetActive(screen == Email);
    code->GetObject().SetActive(screen == Verification);
    screen == Email ? address->Focus() : code->Begin(email);
}

void RegistrationHandler::OnNextButtonPressed() {
    if (std::exchange(isBusy, true))
        return;
    okButton->SetInteractable(false);
    secondScreen == Email ? Register() : Verify();
}

void RegistrationHandler::Register() {
    email = address->Text();
    IsValidEmail(email) ? MailLoginManager::Instance()->SendOtpAPI(email) : HandleError(CodeAnswer::Wrong);
}

void RegistrationHandler::Verify() {
    code->Code().empty() ? HandleError(CodeAnswer::Wrong)
                         : MailLoginManager::Instance()->ValidateOtpUserAPI(email, code->Code());
}

void RegistrationHandler::HandleError(CodeAnswer problem) {
    const bool isTyped = secondScreen == Verification;
    CodeField::Explain(problem, isTyped);
    SetReady();
    if (isTyped && problem == CodeAnswer::Enough)
        SetSecondScreen(Email); // which sends another
    else if (isTyped && problem == CodeAnswer::Wrong)
        code->Clear();
    else if (!isTyped)
        address->Focus();
}

void RegistrationHandler::SetReady() {
    isBusy = false;
    okButton->SetInteractable(true);
}

void RegistrationHandler::OnStepComplete(CodeAnswer answer) {
    if (answer != CodeAnswer::Done)
        return HandleError(answer);
    SetReady();
    secondScreen == Email ? SetSecondScreen(Verification) : Close();
}

void RegistrationHandler::Close() {
    tweener->CloseDestroy();
}

} // namespace orbrush
