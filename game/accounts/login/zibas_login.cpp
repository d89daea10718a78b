#include "game/accounts/login/zibas_login.h"

#include "game/accounts/login/social_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/services/social/facebook_manager.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

struct IdentityRequest {
    std::map<std::string, std::string> Logins;
    static void Describe(Members& m) { m.Add("Logins", &IdentityRequest::Logins); }
};

} // namespace

struct ZibasLogin::IdentityReply : ServiceAnswer {
    std::string IdentityId, AccessKeyId, SecretAccessKey, SessionToken;
    static void Describe(Members& m) {
        ServiceAnswer::Describe(m);
        m.Add("IdentityId", &IdentityReply::IdentityId);
        m.Add("AccessKeyId", &IdentityReply::AccessKeyId);
        m.Add("SecretAccessKey", &IdentityReply::SecretAccessKey);
        m.Add("SessionToken", &IdentityReply::SessionToken);
    }
};

void ZibasLogin::CachedCognitoCredentials::Describe(Members& m) {
    m.Add("AccessKeyId", &CachedCognitoCredentials::AccessKeyId);
    m.Add("SecretAccessKey", &CachedCognitoCredentials::SecretAccessKey);
    m.Add("SessionToken", &CachedCognitoCredentials::SessionToken);
    m.Add("CognitoId", &CachedCognitoCredentials::CognitoId);
    m.Add("LoginProviders", &CachedCognitoCredentials::LoginProviders);
}

void ZibasLogin::Init() {
    cached = ZibJsonConvert::DeserializeObscuredPrefs<CachedCognitoCredentials>(PP_KEY_CACHED_CREDENTIALS);
    Zibas::Old() = {CognitoId(), IsAuthLoggedIn()};
    ReportFacts::All().identities[Constants::Firebase::UserProperties::ZIBAS_ID] = [] {
        return Zibas::Old().id;
    };
    FacebookManager::OnLogin().Add(this, &ZibasLogin::FbLoggedIn);
    FacebookManager::OnLogout().Add(this, [this] { LogoutProvider(SignInDesk::FACEBOOK); });
    SocialLoginManager::OnPlayGamesLogin().Add(this, &ZibasLogin::GoogleLoggedIn);
    SocialLoginManager::OnPlayGamesLogout().Add(this, [this] { LogoutProvider(SignInDesk::GOOGLE); });
}

void ZibasLogin::UpdateCachedCredentials() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_CACHED_CREDENTIALS, cached);
    Zibas::Old() = {CognitoId(), IsAuthLoggedIn()};
}

void ZibasLogin::FbLoggedIn() {
    const Ref<FacebookManager> facebook = FacebookManager::Instance();
    if (facebook->IsValidLogin() &&
        (!facebook->IsSilentLogin() || ZibEventManager::Instance()->IsReady(EVENT_KEY_FB_LOGIN, true)))
        LoginProvider(SignInDesk::FACEBOOK, facebook->TokenString(), EVENT_KEY_FB_LOGIN);
}

void ZibasLogin::GoogleLoggedIn() {
    const Ref<SocialLoginManager> services = SocialLoginManager::Instance();
    if (services->IsValidPlayGamesLogin() &&
        (!services->IsSilentPlayGamesLogin() ||
         ZibEventManager::Instance()->IsReady(EVENT_KEY_GOOGLE_LOGIN, true)))
        LoginProvider(SignInDesk::GOOGLE, services->PlayGamesAuthToken(), EVENT_KEY_GOOGLE_LOGIN);
}

void ZibasLogin::LoginProvider(const std::string& provider, const std::string& token, const char* event) {
    logins[provider] = token;
    AskService<IdentityReply>("/AccountAPI/identity", IdentityRequest{logins},
                              [self = Ref<ZibasLogin>(this), provider, event](const IdentityReply& reply) {
                                  if (self)
                                      self->Arrived(reply, provider, event);
                              });
}

/// After a failure the log-in is passed on again at the next start.
void ZibasLogin::Arrived(const IdentityReply& reply, const std::string& provider, const char* event) {
    if (!reply.Succeeded() || reply.IdentityId.empty()) {
        ZibLog::Warn("GetCredentialsAsync.ERROR : " + reply.ErrorMessage);
        const std::string token = std::exchange(logins[provider], {});
        logins.erase(provider);
        if (reply.ErrorMessage.find("Logins don't match") != std::string::npos &&
            provider == SignInDesk::FACEBOOK && !logins.empty()) {
            ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_SWITCHING_USER_ACCOUNT));
            LogoutAll();
            LoginProvider(provider, token, event);
        }
        return;
    }
    ZibEventManager::Instance()->ResetRegisterEventHours(event, LOGIN_HOURS);
    ZibFirebaseCrashlytics::SendLog("RefreshCredentialsAsync " + provider);
    cached.AccessKeyId = reply.AccessKeyId;
    cached.SecretAccessKey = reply.SecretAccessKey;
    cached.SessionToken = reply.SessionToken;
    cached.CognitoId = reply.IdentityId;
    for (const auto& [name, token] : logins)
        if (std::ranges::count(cached.LoginProviders, name) == 0)
            cached.LoginProviders.push_back(name);
    UpdateCachedCredentials();
    Zibas::Instance()->Activate();
    OnZibasLogin()();
}

/// The id stays: what is kept under it can still be fetched.
void ZibasLogin::LogoutProvider(const std::string& provider) {
    logins.erase(provider);
    if (std::erase(cached.LoginProviders, provider) > 0)
        UpdateCachedCredentials();
}

void ZibasLogin::LogoutAll() {
    ZibLog::Warn("Logging out from Zibas");
    logins.clear();
    cached = {};
    UpdateCachedCredentials();
    Zibas::Instance()->UserLoggedOut();
    OnZibasLogout()();
}

} // namespace orbrush
