#include "game/services/social/facebook_manager.h"

#include "engine/object/routine.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/services/social/sp_facebook.h"

namespace orbrush {
namespace {

constexpr int MOST_FRIENDS = 100;
constexpr float SETTLING_TIME = 1.5f; // seconds

const SocialToken* Token() {
    return App().Service<SocialNetwork>().CurrentToken();
}

/// Also to the crash reports, since much of what goes wrong later begins here.
void TellOf(const std::string& what, const SocialResult& result) {
    if (result.Succeeded())
        return ZibLog::Info("Facebook " + what + " Data loaded successfully");
    const std::string problem = "Failed to load Facebook " + what + " data: " + result.error;
    ZibLog::Error(problem);
    ZibFirebaseCrashlytics::SendLog(problem);
}

} // namespace

void FacebookManager::Init() {
    SPFacebook::OnInitCompleteAction.Add(this, &FacebookManager::OnInit);
    ZibLog::Dbg(SPFacebook::Instance()->GetObject().name);
}

void FacebookManager::OnInit() {
    SPFacebook::OnInitCompleteAction.Remove(this, &FacebookManager::OnInit);
    if (IsLoggedIn())
        Login();
}

bool FacebookManager::IsLoggedIn() const {
    return App().Service<SocialNetwork>().IsLoggedIn();
}

std::string FacebookManager::UserId() const {
    return Token() ? Token()->UserId : "";
}

std::string FacebookManager::TokenString() const {
    return Token() ? Token()->TokenString : "";
}

bool FacebookManager::IsValidLogin() const {
    return !UserId().empty() && !TokenString().empty();
}

bool FacebookManager::HasGrantedFriendsPermissions() const {
    return IsValidLogin() && SPFacebook::Instance()->HasFriendsPermission();
}

std::string FacebookManager::GetMyName() const {
    const auto& user = SPFacebook::Instance()->s_CurrentUser;
    return IsLoggedIn() && user ? user->Name : "";
}

// --- In and out

void FacebookManager::Login() {
    IsValidLogin() ? LoggedIn() : AskToSignIn();
}

void FacebookManager::LoginWithFriendsPermission() {
    HasGrantedFriendsPermissions() ? LoggedIn() : AskToSignIn();
}

void FacebookManager::AskToSignIn() {
    isSilent = false;
    SPFacebook::OnAuthCompleteAction.Add(this, &FacebookManager::OnAuth);
    SPFacebook::Instance()->Login();
}

void FacebookManager::OnAuth(const SocialResult& result) {
    const std::string reason = result.isCancelled ? "cancelled" : result.error;
    ZibFirebaseCrashlytics::SendLog("Facebook login with reason " + reason);
    if (result.Succeeded() && IsValidLogin())
        LoggedIn();
    else
        ZibLog::Warn("Failed to Facebook log in:" + reason);
}

void FacebookManager::Logout() {
    if (!IsLoggedIn())
        return;
    SPFacebook::Instance()->Logout();
    OnLogout();
}

// --- After a log-in

void FacebookManager::LoggedIn() {
    ZibReachability::InternetAvailable.Remove(this, &FacebookManager::LoggedIn);
    if (ZibReachability::Instance()->IsOffline())
        return ZibReachability::InternetAvailable.Add(this, &FacebookManager::LoggedIn);
    if (!IsLoggedIn())
        return; // signed out while there was no network
    SPFacebook::Instance()->LoadPermissions();
    StartRoutine(AfterLogin());
    OnLogin();
}

Routine FacebookManager::AfterLogin() {
    SPFacebook::OnUserDataRequestCompleteAction.Add(this, &FacebookManager::OnUserDataLoaded);
    SPFacebook::OnFriendsDataRequestCompleteAction.Add(this, &FacebookManager::OnFriendsDataLoaded);
    SPFacebook::Instance()->LoadUserData();
    SPFacebook::Instance()->LoadFriendsInfo(MOST_FRIENDS);
    SPFacebook::Instance()->LoadInvitableFriends(MOST_FRIENDS);
    co_await RealSeconds(SETTLING_TIME);
    LoginSettled();
}

void FacebookManager::OnUserDataLoaded(const SocialResult& result) {
    SPFacebook::OnUserDataRequestCompleteAction.Remove(this, &FacebookManager::OnUserDataLoaded);
    TellOf("User", result);
}

void FacebookManager::OnFriendsDataLoaded(const SocialResult& result) {
    SPFacebook::OnFriendsDataRequestCompleteAction.Remove(this, &FacebookManager::OnFriendsDataLoaded);
    TellOf("Friends", result);
    if (!result.Succeeded()) // else they would be missing until the next start
        ZibReachability::InternetAvailable.Add(this, &FacebookManager::LoggedIn);
}

} // namespace orbrush
