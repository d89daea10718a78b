#include "game/accounts/connect/connect_ui.h"

#include "engine/store/obscured_store.h"
#include "game/accounts/login/fire_auth_manager.h"
#include "game/accounts/login/login_reporter.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/accounts/mail/registration.h"
#include "game/backend/zibas.h"
#include "game/map/show_ad_popup.h"
#include "game/services/social/facebook_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {
const ComponentName<LoginButton> LOGIN_BUTTON("LoginButton");
const ComponentName<FBConnectUI> CONNECT_UI("FBConnectUI");
const ComponentName<ConnectButton> CONNECT_BUTTON("ConnectButton");

/// Also when the provider itself has forgotten the player, as it does after a lost reply.
bool IsAccountBy(MyLoginProvider provider) {
    return ZibFireAuthManager::HasInstance() && ZibFireAuthManager::Instance()->IsLinked(provider) &&
           ZibFireAuthManager::Instance()->IsLastLogin(provider);
}

/// A login whose address belongs to another account isn't this one's: the way on leads by that account.
bool IsGoogleConnected() {
    return IsAccountBy(MyLoginProvider::GOOGLE) ||
           (SocialLoginManager::Instance()->IsGoogleLoggedIn() && ZibFireAuthManager::HasInstance() &&
            ZibFireAuthManager::Instance()->IsLinked(MyLoginProvider::GOOGLE));
}

bool HasLogin() {
    const auto& user = App().Service<Accounts>().CurrentUser();
    return user && user->HasLogin();
}
} // namespace

void LoginButton::Describe(Members& m) {
    Component::Describe(m);
    m.Add("buttonTxt", &LoginButton::buttonTxt).Required();
    ORBRUSH_MEMBERS(m, LoginButton, login, logout);
}

void LoginButton::Show(bool isShown, bool isSignedIn) {
    buttonTxt->Set(TextStrings::Get(isSignedIn ? logout : login));
    GetObject().SetActive(isShown);
}

void FBConnectUI::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, FBConnectUI, fbButton, googleButton, mailButton, orGameObj, reward, coinText,
                     themePlane);
    m.Operation("FbLogin", &FBConnectUI::FbLogin);
    m.Operation("GoogleLogin", &FBConnectUI::GoogleLogin);
    m.Operation("LoginByMail", &FBConnectUI::LoginByMail);
    m.Operation("Close", &FBConnectUI::Close);
}

void FBConnectUI::OnEnabled() {
    ZibFireAuthManager::onLogin.Add(this, &FBConnectUI::Close);
    ZibFireAuthManager::onLogout.Add(this, &FBConnectUI::Close);
    ZibFireAuthManager::onLoginIssue.Add(this, [this](const std::vector<std::string>&) { Close(); });
    FacebookManager::OnLogout.Add(this, &FBConnectUI::UpdateUI); // also of who had no account there
    coinText->Set(TextStrings::GetFmt(rowIds::ID_FBCONNECT_COIN, ZibLoginReporter::REWARD));
    reward->SetActive(ZibLoginReporter::HasReward());
    UpdateUI();
}

void FBConnectUI::UpdateUI() {
    // Its account is somebody else's: the way on leads by another login.
    const bool isFacebookInUse = !App().obscuredStore->GetText(ZibFireAuthManager::FACEBOOK_TOKEN).empty();
    const bool fb = IsAccountBy(MyLoginProvider::FACEBOOK) ||
                    (FacebookManager::Instance()->IsValidLogin() && !isFacebookInUse),
               google = IsGoogleConnected(), mail = IsAccountBy(MyLoginProvider::EMAIL),
               nobody = !fb && !google && !mail;
    fbButton->Show(fb || (nobody && !isFacebookInUse), fb);
    googleButton->Show(google || nobody, google);
    mailButton->Show(mail || nobody, mail);
    orGameObj->SetActive((mail || nobody) && (fb || google || nobody));
}

// --- The buttons

bool FBConnectUI::IsOnline() {
    const bool isOnline = Zibas::IsReachable();
    if (!isOnline)
        ZibToast::Instance()->ShowAtOnce(TextStrings::Get(rowIds::ID_NO_INTERNET));
    return isOnline;
}

void FBConnectUI::FbLogin() {
    const Ref<FacebookManager> facebook = FacebookManager::Instance();
    if (!IsOnline())
        return;
    if (facebook->IsLoggedIn())
        facebook->Logout();
    else if (IsAccountBy(MyLoginProvider::FACEBOOK))
        ZibFireAuthManager::Instance()->Logout();
    else
        facebook->Login();
}

void FBConnectUI::GoogleLogin() {
    if (IsOnline())
        IsGoogleConnected() ? ZibFireAuthManager::Instance()->Logout()
                            : SocialLoginManager::Instance()->SignInToGoogle();
}

void FBConnectUI::LoginByMail() {
    const Ref<MailLoginManager> mail = MailLoginManager::Instance();
    if (IsOnline())
        mail->IsValidLogin() ? mail->Logout() : RegistrationHandler::Open();
}

void FBConnectUI::Close() {
    ZibFireAuthManager::onLogin.RemoveAllOf(this);
    ZibFireAuthManager::onLogout.RemoveAllOf(this);
    ZibFireAuthManager::onLoginIssue.RemoveAllOf(this);
    themePlane->CloseDestroy();
}

void FBConnectUI::JoinMap() {
    ShowAdPopup::Offers().socialSignIn = {
        .isAvailable = [] { return !HasLogin() && !FacebookManager::Instance()->IsLoggedIn(); },
        .show = [] { PopupCanvas::Instance()->ShowFbConnectUIPopUp(); }};
}

// --- The way there

void ConnectButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("done", &ConnectButton::done).Required();
}

void ConnectButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    App().Service<Accounts>().StateChanged.Add(this, &ConnectButton::Check);
    Check();
}

void ConnectButton::Check() {
    done->SetActive(HasLogin());
}

void ConnectButton::OnClick() {
    ZibButtonInteractable::OnClick();
    PopupCanvas::Instance()->ShowFbConnectUIPopUp();
}

} // namespace orbrush
