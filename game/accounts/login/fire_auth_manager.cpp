#include "game/accounts/login/fire_auth_manager.h"

#include "engine/store/obscured_store.h"
#include "game/accounts/login/social_login_manager.h"
#include "game/accounts/mail/mail_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/string_lib.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics_manager.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/confirmation_popup.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

using Problem = Accounts::Problem;

Accounts& Service() {
    return App().Service<Accounts>();
}

void Log(const std::string& message) {
    ZibLog::Info("[ZibFireAuthManager] " + message);
}

std::string Word(Problem problem) {
    return TypeOf<Problem>().Format(&problem);
}

/// Somebody else has the login, or its address. A network that fails says nothing of the kind, and must never
/// move the player to another account.
bool IsInUse(Problem problem) {
    return problem == Problem::LoginOfAnother || problem == Problem::EmailOfAnother ||
           problem == Problem::LoginPresent;
}

bool HasOtherLogins(Problem problem) {
    return problem == Problem::WrongPassword || problem == Problem::EmailOfAnother ||
           problem == Problem::OtherLogins;
}

Credential ByEmail(const std::string& email, const std::string& password) {
    return {.Provider = Accounts::PASSWORD, .Email = email, .Password = password};
}

} // namespace

void ZibFireAuthManager::Init() {
    ReportFacts::All().identities[Constants::Firebase::UserProperties::FIRE_AUTH_ID] = Zibas::FireAuthId;
    Service().StateChanged.Add(this, &ZibFireAuthManager::AuthStateChanged);
    Service().Confirmed.Add(this, &ZibFireAuthManager::FinishLogin);
    AuthStateChanged();
    FinishLogin();
    StartFirebaseAuth();
    ZibReachability::InternetAvailable.Add(this, [] { Service().TryAgain(); });
    FacebookManager::OnLogin.Add(this, &ZibFireAuthManager::FbLogin);
    FacebookManager::OnLogout.Add(this, &ZibFireAuthManager::FbLogout);
    SPFacebook::OnLogOut.Add(this, [] { App().obscuredStore->DeleteKey(FACEBOOK_TOKEN); });
    SocialLoginManager::OnGoogleLogin().Add(this, &ZibFireAuthManager::GoogleLogin);
    SocialLoginManager::OnGoogleLogout().Add(this, &ZibFireAuthManager::GoogleLogout);
    MailLoginManager::Instance();
    MailLoginManager::OnLoginStarted.Add(this, &ZibFireAuthManager::MailLogin);
    MailLoginManager::OnLogout.Add(this, &ZibFireAuthManager::MailLogout);
}

// --- Who is signed in

std::string ZibFireAuthManager::UserId() const {
    return Service().CurrentUser() ? Service().CurrentUser()->UserId : "";
}

bool ZibFireAuthManager::IsLinked(MyLoginProvider provider) const {
    const auto& user = Service().CurrentUser();
    return user && std::ranges::count(user->Providers, provider, GetMyLoginProvider) > 0;
}

bool ZibFireAuthManager::IsAuthLoggedIn() const {
    return Service().CurrentUser() && Service().CurrentUser()->HasLogin();
}

std::string ZibFireAuthManager::LastSuccessLogin() {
    return App().obscuredStore->GetText(LAST_LOGIN, NameOf(MyLoginProvider::ANONYMOUS));
}

/// The account asks on by itself until somebody answers.
void ZibFireAuthManager::StartFirebaseAuth() {
    if (IsLoggedIn())
        return;
    Service().SignInAnonymously([self = Ref<ZibFireAuthManager>(this)](Problem problem) {
        if (problem != Problem::None)
            ZibLog::Warn("SignInAnonymously encountered an error: " + Word(problem));
        else if (self)
            self->LoginSuccess(MyLoginProvider::ANONYMOUS);
    });
}

void ZibFireAuthManager::AuthStateChanged() {
    const std::string now = UserId();
    if (now.empty() || now == userID)
        return;
    userID = now;
    Log("Another account: with a login: " + TrueOrFalse(IsAuthLoggedIn()));
    if (Zibas::HasInstance())
        Zibas::Instance()->UserLoggedOut(); // which also begins anew for an account with a login
    if (ZibFireAnalyticsManager::HasInstance())
        ZibFireAnalyticsManager::Instance()->SetFirebaseUserProperties();
}

void ZibFireAuthManager::LoginSuccess(MyLoginProvider provider) {
    Delay(0, [provider] {
        Log("LoginSuccess " + NameOf(provider));
        App().obscuredStore->SetText(LAST_LOGIN, NameOf(provider));
        if (provider != MyLoginProvider::ANONYMOUS)
            onLogin();
    });
}

/// The account has a login of which nobody has heard: the reply was lost, or the game was left at once.
void ZibFireAuthManager::FinishLogin() {
    Delay(0, [this] {
        if (!IsAuthLoggedIn())
            return LinkKnownLogin();
        if (std::ranges::any_of(Service().CurrentUser()->Providers, [](const std::string& provider) {
                return IsLastLogin(GetMyLoginProvider(provider));
            }))
            return;
        for (const MyLoginProvider provider :
             {MyLoginProvider::FACEBOOK, MyLoginProvider::GOOGLE, MyLoginProvider::EMAIL})
            if (IsLinked(provider))
                return Linked(provider);
    });
}

/// The player had signed in to Facebook or Google, and left the game before the account that belongs to it
/// was reached. Both tell of who is still signed in before anybody listens here, so we ask.
void ZibFireAuthManager::LinkKnownLogin() {
    if (!Service().IsConfirmed())
        return;
    const Ref<FacebookManager> facebook = FacebookManager::Instance();
    const bool isSomebodyElses = !App().obscuredStore->GetText(FACEBOOK_TOKEN).empty();
    if (facebook->IsValidLogin() && facebook->IsSilentLogin() && !isSomebodyElses)
        FbLogin();
    else if (SocialLoginManager::Instance()->IsSilentGoogleLogin())
        GoogleLogin();
}

// --- Signing in somewhere

bool ZibFireAuthManager::CanBeginLinking() {
    if (IsLoggedIn())
        return true;
    StartFirebaseAuth();
    ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TRY_AGAIN));
    return false;
}

void ZibFireAuthManager::FbLogin() {
    const Ref<FacebookManager> facebook = FacebookManager::Instance();
    if (facebook->IsValidLogin() && !IsLinked(MyLoginProvider::FACEBOOK))
        SignInUsingCredential({.Provider = SignInDesk::FACEBOOK, .Token = facebook->TokenString()},
                              MyLoginProvider::FACEBOOK);
}

void ZibFireAuthManager::GoogleLogin() {
    const Ref<SocialLoginManager> logins = SocialLoginManager::Instance();
    if (logins->IsValidGoogleLogin() && !IsLinked(MyLoginProvider::GOOGLE))
        SignInUsingCredential({.Provider = SignInDesk::GOOGLE, .Token = logins->GoogleAuthToken()},
                              MyLoginProvider::GOOGLE);
}

void ZibFireAuthManager::SignInUsingCredential(const Credential& credential, MyLoginProvider provider) {
    if (!CanBeginLinking())
        return;
    Service().Link(credential, [self = Ref<ZibFireAuthManager>(this), credential, provider](Problem problem) {
        if (!self)
            return;
        if (IsInUse(problem))
            return self->GoToAccountOf(credential, provider);
        if (problem != Problem::None)
            return self->LinkFailed(problem, provider);
        self->Linked(provider);
        self->TryLinkEmail(provider);
    });
}

/// The id stays, so nobody else hears that there is a login now.
void ZibFireAuthManager::Linked(MyLoginProvider provider) {
    if (Zibas::HasInstance())
        Zibas::Instance()->Activate();
    LoginSuccess(provider);
}

void ZibFireAuthManager::GoToAccountOf(const Credential& credential, MyLoginProvider provider) {
    Service().SignIn(
        credential, [self = Ref<ZibFireAuthManager>(this), credential, provider](Problem problem) {
            if (!self)
                return;
            if (problem == Problem::None) {
                self->LoginSuccess(provider);
                return self->TryLinkEmail(provider);
            }
            ZibLog::Warn("error linking- " + Word(problem));
            if (!HasOtherLogins(problem))
                return self->LinkFailed(problem, provider);
            if (provider == MyLoginProvider::FACEBOOK)
                App().obscuredStore->SetText(FACEBOOK_TOKEN, credential.Token);
            if (const ProviderAccount* account = App().Service<SignInDesk>().Current(credential.Provider))
                self->FetchProviderAndShowInfoPopup(account->Email, credential);
        });
}

/// Back to where the player can press the button again.
void ZibFireAuthManager::LinkFailed(Problem problem, MyLoginProvider provider) {
    if (IsLinked(provider))
        return; // another try was faster
    ZibLog::Warn("Linking " + NameOf(provider) + " has failed: " + Word(problem));
    if (provider == MyLoginProvider::GOOGLE)
        SocialLoginManager::Instance()->SignOutFromGoogle();
    else if (provider == MyLoginProvider::FACEBOOK)
        FacebookManager::Instance()->Logout();
    ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TRY_AGAIN));
}

void ZibFireAuthManager::FetchProviderAndShowInfoPopup(const std::string& email,
                                                       const Credential& credential) {
    Service().FetchProviders(email, credential, [](const std::vector<std::string>& providers) {
        std::vector<std::string> names;
        for (const std::string& provider : providers)
            names.push_back(NameOf(GetMyLoginProvider(provider)));
        onLoginIssue(names);
    });
}

// --- What belongs together is linked, so that each of the player's logins leads to the same account

void ZibFireAuthManager::TryLinkEmail(MyLoginProvider provider) {
    if (IsEmailLoggedIn()) {
        if (provider == MyLoginProvider::GOOGLE)
            TryLinkingConnectedLoginToFacebook();
        return;
    }
    const std::string email = Service().CurrentUser()->Email;
    if (email.empty())
        return Log("The account has no e-mail address");
    MailLoginManager::Instance()->GetSecretKeyAPI(
        email, [self = Ref<ZibFireAuthManager>(this), email, provider](const std::string& password) {
            Service().Link(ByEmail(email, password), [self, provider](Problem problem) {
                if (problem != Problem::None)
                    return ZibLog::Warn("Linking Email Failed " + Word(problem));
                Log("Email Linked with " + NameOf(provider) + " - Successfully");
                if (self && provider != MyLoginProvider::FACEBOOK)
                    self->TryLinkingConnectedLoginToFacebook();
            });
        });
}

void ZibFireAuthManager::TryLinkingConnectedLoginToFacebook() {
    const std::string token = FacebookManager::Instance()->TokenString();
    if (token.empty() || IsLinked(MyLoginProvider::FACEBOOK))
        return;
    Service().Link({.Provider = SignInDesk::FACEBOOK, .Token = token}, [](Problem problem) {
        Log(problem == Problem::None ? "FB link success" : "FB link not success");
        if (problem == Problem::None)
            App().obscuredStore->DeleteKey(FACEBOOK_TOKEN);
    });
}

// --- By e-mail

void ZibFireAuthManager::MailLogin() {
    if (const auto login = MailLoginManager::Instance()->Pending())
        SignInWithEmail(login->email, login->authToken);
}

void ZibFireAuthManager::SignInWithEmail(const std::string& email, const std::string& password) {
    if (!CanBeginLinking())
        return;
    const Credential credential = ByEmail(email, password);
    Service().Link(credential, [self = Ref<ZibFireAuthManager>(this), credential](Problem problem) {
        if (!self)
            return;
        if (problem == Problem::None)
            return self->Linked(MyLoginProvider::EMAIL);
        if (problem == Problem::LoginPresent)
            return self->GoToAccountOfEmail(credential);
        if (!IsInUse(problem)) {
            ZibLog::Warn("Linking the e-mail has failed: " + Word(problem));
            return ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TRY_AGAIN));
        }
        self->StartRoutine(self->AskToChangeAccount(credential));
    });
}

/// Not in a level, where the player may be by now.
Routine ZibFireAuthManager::AskToChangeAccount(Credential credential) {
    co_await Until([] {
        return !Constants::Levels::IsGame() &&
               (!ZibLoading::HasInstance() || ZibLoading::Instance()->IsSnowFlakeHidden());
    });
    const Ref<ConfirmationPopup> question = ConfirmationPopup::Instance();
    question->Init(
        rowIds::ID_INFO, rowIds::ID_EMAIL_LINK_INFO,
        [self = Ref<ZibFireAuthManager>(this), credential] {
            if (self)
                self->GoToAccountOfEmail(credential);
        },
        [] { MailLoginManager::Instance()->DeleteMailLoginSaveData(); });
    question->Show();
}

/// A new one begins when there is none yet.
void ZibFireAuthManager::GoToAccountOfEmail(const Credential& credential) {
    Service().SignIn(credential, [self = Ref<ZibFireAuthManager>(this), credential](Problem problem) {
        if (!self)
            return;
        if (problem == Problem::None) {
            self->LoginSuccess(MyLoginProvider::EMAIL);
            return self->TryLinkingConnectedLoginToFacebook();
        }
        ZibLog::Warn("SignInWithEmailAndPassword error " + Word(problem));
        if (!HasOtherLogins(problem))
            return ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_TRY_AGAIN));
        ZibFirebaseCrashlytics::SendLog("SignInWithEmailAndPassword " + Word(problem));
        self->FetchProviderAndShowInfoPopup(credential.Email, credential);
    });
}

// --- Signing out

void ZibFireAuthManager::FbLogout() {
    if (IsLinked(MyLoginProvider::FACEBOOK))
        Logout();
}

void ZibFireAuthManager::GoogleLogout() {
    if (IsLinked(MyLoginProvider::GOOGLE))
        Logout();
}

void ZibFireAuthManager::MailLogout() {
    if (IsEmailLoggedIn())
        Logout();
}

/// Also there where the account's logins come from, or the next start would bring it back.
void ZibFireAuthManager::Logout() {
    Log(">>Logout called");
    const bool isFacebookOfIt =
        IsLinked(MyLoginProvider::FACEBOOK) || !App().obscuredStore->GetText(FACEBOOK_TOKEN).empty();
    Service().SignOut();
    if (isFacebookOfIt)
        FacebookManager::Instance()->Logout();
    SocialLoginManager::Instance()->SignOutFromGoogle();
    LoginSuccess(MyLoginProvider::ANONYMOUS);
    onLogout();
    StartFirebaseAuth();
}

} // namespace orbrush
