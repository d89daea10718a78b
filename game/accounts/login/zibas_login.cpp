/*
 * Keeps the player's id from the identity pool in step with his Facebook and leaderboard-service
 * logins. A log-in notice leads through LoginProvider, which adds the token to the live pool
 * object, to RefreshCredentialsAsync, whose reply ends in Arrived or, for a refusal, in Refused
 * and a later retry. Two states are held side by side: the pool object has the logins and tokens
 * of this run, while the cached record has the id and the provider names that outlive it. A change
 * to the cached record has to end in UpdateCachedCredentials, which stores it and passes the id
 * on.
 */
#include "game/accounts/login/zibas_login.h"

#include "game/accounts/login/social_login_manager.h"
#include "game/backend/zibas.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/reports/report_facts.h"
#include "game/services/reports/report_names.h"
#include "game/services/social/facebook_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>

namespace orbrush {
namespace {

/// As the pool calls it; empty for what it doesn't know.
std::string GetProviderString(MyLoginProvider provider) {
    switch (provider) {
    case MyLoginProvider::FACEBOOK:
        return SignInDesk::FACEBOOK;
    case MyLoginProvider::GOOGLE:
        return SignInDesk::GOOGLE;
    default:
        return "";
    }
}

/// What proves the player to the pool. Google's part is done by the service with the leaderboards.
std::string TokenOf(MyLoginProvider provider) {
    switch (provider) {
    case MyLoginProvider::FACEBOOK:
        return FacebookManager::Instance()->TokenString();
    case MyLoginProvider::GOOGLE:
        return SocialLoginManager::Instance()->PlayGamesAuthToken();
    default:
        return "";
    }
}

// Whatever isn't Facebook shares the Google timer.
const char* TimerOf(MyLoginProvider provider) {
    return provider == MyLoginProvider::FACEBOOK ? ZibasLogin::EVENT_KEY_FB_LOGIN
                                                 : ZibasLogin::EVENT_KEY_GOOGLE_LOGIN;
}

bool IsDue(MyLoginProvider provider) {
    return ZibEventManager::Instance()->IsReady(TimerOf(provider), true);
}

} // namespace

// The names given here are the keys of the stored record. With one renamed, what earlier runs have
// saved under it is no longer found.
void ZibasLogin::CachedCognitoCredentials::Describe(Members& m) {
    m.Add("AccessKeyId", &CachedCognitoCredentials::AccessKeyId);
    m.Add("SecretAccessKey", &CachedCognitoCredentials::SecretAccessKey);
    m.Add("SessionToken", &CachedCognitoCredentials::SessionToken);
    m.Add("CognitoId", &CachedCognitoCredentials::CognitoId);
    m.Add("LoginProviders", &CachedCognitoCredentials::LoginProviders);
}

void ZibasLogin::CachedCognitoCredentials::AddLogin(const std::string& provider) {
    if (std::ranges::count(LoginProviders, provider) == 0)
        LoginProviders.push_back(provider);
}

void ZibasLogin::Init() {
    // Loaded first, since CognitoId and IsAuthLoggedIn in the next statement read from it.
    cached = ZibJsonConvert::DeserializeObscuredPrefs<CachedCognitoCredentials>(PP_KEY_CACHED_CREDENTIALS);
    Zibas::Old() = {CognitoId(), IsAuthLoggedIn()};
    ReportFacts::All().identities[Constants::Firebase::UserProperties::ZIBAS_ID] = [] {
        return Zibas::Old().id;
    };
    FacebookManager::OnLogin.Add(this, &ZibasLogin::FbLoggedIn);
    FacebookManager::OnLogout.Add(this, [this] { LogoutProvider(MyLoginProvider::FACEBOOK); });
    SocialLoginManager::OnPlayGamesLogin().Add(this, &ZibasLogin::GoogleLoggedIn);
    SocialLoginManager::OnPlayGamesLogout().Add(this, [this] { LogoutProvider(MyLoginProvider::GOOGLE); });
}

void ZibasLogin::AppIsQuiting() {
    // So that no retry starts while the game is closing.
    getCognitoTween.Cancel();
}

void ZibasLogin::RefreshPause() {
    // FbLoggedIn checks for itself whether there is a valid login and whether it is due, so
    // calling it without a new log-in does no harm.
    if (!LocalAnalytics::Instance()->IsContinuedSession())
        FbLoggedIn();
}

bool ZibasLogin::IsAuthLoggedIn() const {
    // The id alone isn't enough, because RemoveProvider leaves it in place. After the only login
    // is removed, CognitoId still has its value but this is false.
    return !CognitoId().empty() && !(credentials->Logins().empty() && cached.LoginProviders.empty());
}

bool ZibasLogin::HasAuth(MyLoginProvider provider) const {
    const std::string name = GetProviderString(provider);
    // Both are asked: after a start the pool object has no logins yet and only the cached names
    // tell, while a login just added isn't among the cached names until Arrived.
    return std::ranges::count(cached.LoginProviders, name) > 0 || credentials->Logins().contains(name);
}

void ZibasLogin::UpdateCachedCredentials() {
    ZibJsonConvert::SerializeObscuredPrefs(PP_KEY_CACHED_CREDENTIALS, cached);
    Zibas::Old() = {CognitoId(), IsAuthLoggedIn()};
}

void ZibasLogin::FbLoggedIn() {
    const Ref<FacebookManager> facebook = FacebookManager::Instance();
    // A log-in that the player made in this run is passed on at once; a silent one waits until its
    // timer is due.
    if (facebook->IsValidLogin() && (!facebook->IsSilentLogin() || IsDue(MyLoginProvider::FACEBOOK)))
        LoginProvider(MyLoginProvider::FACEBOOK);
}

void ZibasLogin::GoogleLoggedIn() {
    const Ref<SocialLoginManager> services = SocialLoginManager::Instance();
    if (services->IsValidPlayGamesLogin() &&
        (!services->IsSilentPlayGamesLogin() || IsDue(MyLoginProvider::GOOGLE)))
        LoginProvider(MyLoginProvider::GOOGLE);
}

void ZibasLogin::LoginProvider(MyLoginProvider provider) {
    ZibLog::Info("Provider Added: " + NameOf(provider));
    // A new log-in starts again with the short delay, even if earlier failures had stretched it to
    // the longest.
    getCognitoTweenDelay = FIRST_DELAY;
    AddProvider(provider);
    RefreshCredentialsAsync(provider);
}

void ZibasLogin::AddProvider(MyLoginProvider provider) {
    // Without a token the pool object stays as it is, and the refresh that follows goes on with
    // the other logins, if there are any.
    if (const std::string token = TokenOf(provider); !token.empty())
        credentials->AddLogin(GetProviderString(provider), token);
}

/// The id stays: what is kept under it can still be fetched.
void ZibasLogin::RemoveProvider(MyLoginProvider provider) {
    credentials->RemoveLogin(GetProviderString(provider));
    cached.RemoveLogin(GetProviderString(provider));
    UpdateCachedCredentials();
}

/// The login belongs to another id than the player's: from now on he is that one.
void ZibasLogin::SwitchProvider(MyLoginProvider provider) {
    ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_SWITCHING_USER_ACCOUNT), 4);
    // Must come before AddProvider: it replaces the pool object, and a login added earlier would
    // go with the old one.
    LogoutAll();
    AddProvider(provider);
}

void ZibasLogin::RefreshCredentialsAsync(MyLoginProvider provider) {
    // This attempt takes the place of a retry that is still waiting.
    getCognitoTween.Cancel();
    if (credentials->Logins().empty())
        return; // the pool knows nobody without a login
    credentials->GetCredentials(
        [this, provider](const IdentityPool::Credentials& reply) { Arrived(reply, provider); },
        [this, provider](const IdentityPool::Failure& failure) {
            ZibLog::Warn(failure.message + " : GetCredentialsAsync.ERROR : ");
            ZibFirebaseCrashlytics::SendLog(failure.message + " : GetCredentialsAsync.ERROR");
            if (failure.isAnswer)
                Refused(failure.message, provider);
        });
}

void ZibasLogin::Arrived(const IdentityPool::Credentials& reply, MyLoginProvider provider) {
    // Only now: a login that didn't get through is passed on again at the next start.
    ZibEventManager::Instance()->ResetRegisterEventHours(TimerOf(provider), LOGIN_HOURS);
    ZibFirebaseCrashlytics::SendLog("RefreshCredentialsAsync " + NameOf(provider));
    getCognitoTweenDelay = FIRST_DELAY;
    cached.AccessKeyId = reply.AccessKeyId;
    cached.SecretAccessKey = reply.SecretAccessKey;
    cached.SessionToken = reply.SessionToken;
    cached.CognitoId = reply.identityId;
    // Names are added to those already cached, not put in their place, and AddLogin skips
    // duplicates. With Facebook cached and both logins in the pool object, the record ends with
    // two names. The tokens aren't kept.
    for (const auto& [name, token] : credentials->Logins())
        cached.AddLogin(name);
    // Before Activate and the notice, so that whoever reacts to them finds the new id.
    UpdateCachedCredentials();
    Zibas::Instance()->Activate();
    OnZibasLogin();
}

// Picks the remedy by the wording of the refusal. An invalid token costs only that login. When the
// login conflicts with the present identity, Facebook takes the player over to the other id, while
// Google's login is dropped and the present id stays. A forbidden identity is left for a new one
// with either login. Other messages change nothing and are simply tried again.
void ZibasLogin::Refused(const std::string& message, MyLoginProvider provider) {
    const auto says = [&](const char* words) { return message.find(words) != std::string::npos; };
    if (message.starts_with("Invalid login token"))
        RemoveProvider(provider);
    else if (message.starts_with("Cannot merge these identities") || says("Logins don't match"))
        provider == MyLoginProvider::FACEBOOK ? SwitchProvider(provider) : RemoveProvider(provider);
    else if (says("is forbidden"))
        SwitchProvider(provider);
    // Last, because SwitchProvider goes through LogoutAll, which would cancel a retry planned
    // earlier. If the refused login was the only one, the retry finds no logins and ends there.
    RefreshCredentialsFailure(provider);
}

void ZibasLogin::RefreshCredentialsFailure(MyLoginProvider provider) {
    getCognitoTween.Cancel();
    getCognitoTween = Tween(this)
                          .After(getCognitoTweenDelay,
                                 [this, provider] {
                                     // Doubled when the wait is over, not when it is planned: the
                                     // waits in a row of refusals are 2, 4, 8, 16 and then 30
                                     // seconds, as 32 is cut to the longest. Arrived and
                                     // LoginProvider set it back to 2.
                                     getCognitoTweenDelay = std::min(getCognitoTweenDelay * 2, LONGEST_DELAY);
                                     RefreshCredentialsAsync(provider);
                                 })
                          .SetRealTime();
}

void ZibasLogin::LogoutProvider(MyLoginProvider provider) {
    // Spares a write to the store when the login had no part in the id.
    if (HasAuth(provider))
        RemoveProvider(provider);
}

void ZibasLogin::LogoutAll() {
    ZibLog::Warn("Logging out from Zibas");
    getCognitoTween.Cancel();
    // A fresh pool object is how all live logins are dropped at once.
    credentials = std::make_unique<IdentityPool>();
    cached = {};
    // Stored and passed on while the record is empty, so listeners to the log-out no longer find
    // the old id.
    UpdateCachedCredentials();
    Zibas::Instance()->UserLoggedOut();
    OnZibasLogout();
}

} // namespace orbrush
