#include "game/accounts/connect/login_issue_popup.h"

#include "game/accounts/login/fire_auth_manager.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/accounts/mail/registration.h"
#include "game/services/social/facebook_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {
namespace {
const ComponentName<LoginIssueInfoPopup> LOGIN_ISSUE("LoginIssueInfoPopup");

/// That of the login that has led here.
std::string AddressInQuestion() {
    for (const char* provider : {SignInDesk::GOOGLE, SignInDesk::FACEBOOK})
        if (const ProviderAccount* account = App().Service<SignInDesk>().Current(provider))
            return account->Email;
    return {};
}
} // namespace

void LoginIssueInfoPopup::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, LoginIssueInfoPopup, loginTxt, emailBtn, googleBtn, fbBtn, tweener);
    m.Operation("SigninWithEmail", &LoginIssueInfoPopup::SigninWithEmail);
    m.Operation("SigninWithGoogle", &LoginIssueInfoPopup::SigninWithGoogle);
    m.Operation("SigninWithFacebook", &LoginIssueInfoPopup::SigninWithFacebook);
    m.Operation("Close", &LoginIssueInfoPopup::Close);
}

void LoginIssueInfoPopup::JoinAccounts() {
    ZibFireAuthManager::onLoginIssue.Add(&LoginIssueInfoPopup::Open);
}

void LoginIssueInfoPopup::Open(const std::vector<std::string>& providers) {
    const auto has = [&](MyLoginProvider provider) {
        return std::ranges::count(providers, NameOf(provider)) > 0;
    };
    PopUps::Show(PopUpAssetLoader::GetMultipleLoginIssuePopUp())
        ->Get<LoginIssueInfoPopup>()
        ->Init(has(MyLoginProvider::EMAIL), has(MyLoginProvider::GOOGLE), has(MyLoginProvider::FACEBOOK));
}

void LoginIssueInfoPopup::Init(bool email, bool google, bool facebook) {
    const struct {
        Ref<Object> button;
        bool isShown;
        rowIds name;
    } WAYS[] = {{googleBtn, google, rowIds::ID_GOOGLE},
                {emailBtn, email, rowIds::ID_EMAIL},
                {fbBtn, facebook, rowIds::ID_FACEBOOK}};
    std::string names;
    for (const auto& way : WAYS) {
        way.button->SetActive(way.isShown);
        if (way.isShown)
            names += (names.empty() ? "" : " " + TextStrings::Get(rowIds::ID_OR) + " ") +
                     TextStrings::Get(way.name);
    }
    loginTxt->Set(names);
}

void LoginIssueInfoPopup::SigninWithEmail() {
    RegistrationHandler::Open(AddressInQuestion());
    Close();
}

void LoginIssueInfoPopup::SigninWithGoogle() {
    SocialLoginManager::Instance()->SignInToGoogle();
    Close();
}

void LoginIssueInfoPopup::SigninWithFacebook() {
    FacebookManager::Instance()->Login();
    Close();
}

/// The log-in that has led here won't be gone on with, nor at the next start.
void LoginIssueInfoPopup::Close() {
    MailLoginManager::Instance()->DeleteMailLoginSaveData();
    if (!ZibFireAuthManager::Instance()->IsLinked(MyLoginProvider::GOOGLE))
        SocialLoginManager::Instance()->SignOutFromGoogle();
    tweener->CloseDestroy();
}

} // namespace orbrush
