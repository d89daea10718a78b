#pragma once

#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/accounts/login/login_provider.h"
#include "game/core/singleton.h"
#include "platform/accounts/identity_pool.h"

#include <memory>
#include <string>
#include <vector>

namespace orbrush {

/// Who the player was before there were accounts: an id that the service gives for his logins elsewhere. It
/// still follows the player's log-ins, so that what is kept under that id can be found.
class ZibasLogin : public ZibSingleton<ZibasLogin> {
public:
    static constexpr const char* PP_KEY_CACHED_CREDENTIALS = "ZibasLogin.PP_KEY_CACHED_CREDENTIALS";
    static constexpr const char *EVENT_KEY_FB_LOGIN = "ZibasLogin.FbLogin",
                                *EVENT_KEY_GOOGLE_LOGIN = "ZibasLogin.GoogleLogin";
    static constexpr float LOGIN_HOURS = 120; // a log-in that the player didn't make is passed on so seldom
    static constexpr float FIRST_DELAY = 2, LONGEST_DELAY = 30; // before it is tried again; it doubles

    /// The player has an id.
    static constexpr Notice<> OnZibasLogin;
    static constexpr Notice<> OnZibasLogout;

    const std::string& CognitoId() const { return cached.CognitoId; }
    bool IsAuthLoggedIn() const;
    /// Whether that login has a part in the id.
    bool HasAuth(MyLoginProvider provider) const;

    void LogoutProvider(MyLoginProvider provider);
    void LogoutAll();

    void Init() override;
    void AppIsQuiting() override;
    void RefreshPause() override;

private:
    struct CachedCognitoCredentials {
        std::string AccessKeyId, SecretAccessKey, SessionToken, CognitoId;
        std::vector<std::string> LoginProviders;
        void AddLogin(const std::string& provider);
        void RemoveLogin(const std::string& provider) { std::erase(LoginProviders, provider); }
        static void Describe(Members& members);
    };

    void FbLoggedIn();
    void GoogleLoggedIn();
    void LoginProvider(MyLoginProvider provider);
    void AddProvider(MyLoginProvider provider);
    void RemoveProvider(MyLoginProvider provider);
    void SwitchProvider(MyLoginProvider provider);
    void RefreshCredentialsAsync(MyLoginProvider provider);
    void Arrived(const IdentityPool::Credentials& credentials, MyLoginProvider provider);
    void Refused(const std::string& message, MyLoginProvider provider);
    void RefreshCredentialsFailure(MyLoginProvider provider);
    void UpdateCachedCredentials();

    CachedCognitoCredentials cached;
    std::unique_ptr<IdentityPool> credentials = std::make_unique<IdentityPool>();
    TweenHandle getCognitoTween; // until it is tried again
    float getCognitoTweenDelay = FIRST_DELAY;
};

} // namespace orbrush
