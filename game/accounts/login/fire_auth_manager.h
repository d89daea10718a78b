#pragma once

#include "engine/object/notice.h"
#include "game/accounts/login/login_provider.h"
#include "game/core/singleton.h"
#include "platform/accounts/accounts.h"

#include <string>
#include <vector>

namespace orbrush {

/// The player's account. Every install begins with an anonymous one. When the player signs in somewhere, that
/// login is linked to the account, which keeps its id; a login that belongs to another account leads there.
class ZibFireAuthManager : public ZibSingleton<ZibFireAuthManager> {
public:
    static constexpr const char* LAST_LOGIN = "lastLoginKey";
    static constexpr const char* FACEBOOK_TOKEN = "fbTokenPPKey"; // kept while its account is somebody else's

    /// After every sign-in but an anonymous one.
    static constexpr Notice<> onLogin;
    static constexpr Notice<> onLogout;
    /// The login's address has an account already; these are the names of the providers that lead there.
    static constexpr Notice<const std::vector<std::string>&> onLoginIssue;

    std::string UserId() const;
    bool IsLoggedIn() const { return !UserId().empty(); }
    bool IsLinked(MyLoginProvider provider) const;
    /// More than anonymous.
    bool IsAuthLoggedIn() const;
    bool IsEmailLoggedIn() const { return IsLinked(MyLoginProvider::EMAIL); }
    // These two are known from the last run, too, before there is an instance.
    static std::string LastSuccessLogin();
    static bool IsLastLogin(MyLoginProvider provider) { return LastSuccessLogin() == NameOf(provider); }

    void SignInWithEmail(const std::string& email, const std::string& password);
    /// Signs the whole account out; a fresh anonymous one begins.
    void Logout();

    void Init() override;

private:
    void StartFirebaseAuth();
    void AuthStateChanged();
    bool CanBeginLinking();
    void FbLogin();
    void FbLogout();
    void GoogleLogin();
    void GoogleLogout();
    void MailLogin();
    void MailLogout();

    void SignInUsingCredential(const Credential& credential, MyLoginProvider provider);
    void GoToAccountOf(const Credential& credential, MyLoginProvider provider);
    void GoToAccountOfEmail(const Credential& credential);
    void Linked(MyLoginProvider provider);
    void LinkFailed(Accounts::Problem problem, MyLoginProvider provider);
    void FetchProviderAndShowInfoPopup(const std::string& email, const Credential& credential);
    void TryLinkEmail(MyLoginProvider provider);
    void TryLinkingConnectedLoginToFacebook();
    void LoginSuccess(MyLoginProvider provider);
    void FinishLogin();
    void LinkKnownLogin();
    Routine AskToChangeAccount(Credential credential);

    std::string userID; // that others have heard of
};

} // namespace orbrush
