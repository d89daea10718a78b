#pragma once

#include "game/accounts/login/login_provider.h"
#include "game/core/singleton.h"
#include "platform/accounts/service_calls.h"

#include <map>
#include <string>
#include <vector>

namespace orbrush {

/// Who the player was before there were accounts: an id that the service gives for a login elsewhere. It
/// still follows the player's log-ins, so that what is kept under that id can be found.
class ZibasLogin : public ZibSingleton<ZibasLogin> {
public:
    static constexpr const char* PP_KEY_CACHED_CREDENTIALS = "ZibasLogin.PP_KEY_CACHED_CREDENTIALS";
    static constexpr const char *EVENT_KEY_FB_LOGIN = "ZibasLogin.FbLogin",
                                *EVENT_KEY_GOOGLE_LOGIN = "ZibasLogin.GoogleLogin";
    static constexpr float LOGIN_HOURS = 120; // a log-in that the player didn't make is passed on so seldom

    static Signal<>& OnZibasLogin() { return App().Service<Notices>().login; }
    static Signal<>& OnZibasLogout() { return App().Service<Notices>().logout; }

    const std::string& CognitoId() const { return cached.CognitoId; }
    bool IsAuthLoggedIn() const { return !CognitoId().empty() && !cached.LoginProviders.empty(); }

    void LogoutProvider(const std::string& provider);
    void LogoutAll();

    void Init() override;

private:
    struct Notices {
        Signal<> login, logout;
    };
    struct CachedCognitoCredentials {
        std::string AccessKeyId, SecretAccessKey, SessionToken, CognitoId;
        std::vector<std::string> LoginProviders;
        static void Describe(Members& members);
    };
    struct IdentityReply;

    void FbLoggedIn();
    void GoogleLoggedIn();
    void LoginProvider(const std::string& provider, const std::string& token, const char* event);
    void Arrived(const IdentityReply& reply, const std::string& provider, const char* event);
    void UpdateCachedCredentials();

    CachedCognitoCredentials cached;
    std::map<std::string, std::string> logins; // tokens by provider
};

} // namespace orbrush
