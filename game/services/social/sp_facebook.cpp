#include "game/services/social/sp_facebook.h"

#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/core/store/json_convert.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr const char* PROFILE =
    "/me?fields=id,name,first_name,last_name,email,gender,birthday,age_range,picture";
constexpr const char* OF_EACH = "first_name,id,last_name,name,link,locale,picture";

SocialNetwork& Network() {
    return App().Service<SocialNetwork>();
}

} // namespace

void SPFacebook::Init() {
    Network().Initialize([] { OnInitCompleteAction(); });
}

// --- Who

bool SPFacebook::IsLoggedIn() const {
    return Network().IsLoggedIn();
}

std::string SPFacebook::UserId() const {
    return IsLoggedIn() && s_CurrentUser ? s_CurrentUser->Id : "";
}

bool SPFacebook::HasFriendsPermission() const {
    return IsLoggedIn() && std::ranges::count(permissions, SocialNetwork::USER_FRIENDS) > 0;
}

std::vector<std::string> SPFacebook::IdsOf(const std::vector<SocialUser>& users) {
    std::vector<std::string> ids;
    for (const SocialUser& user : users)
        ids.push_back(user.Id);
    return ids;
}

// --- In and out

void SPFacebook::Login() {
    ZibFirebaseCrashlytics::LastActivity("SPFacebook.Login");
    OnLoginStarted();
    Network().LogIn({SocialNetwork::USER_FRIENDS, "email"}, [](const SocialResult& result) {
        ZibLog::Info("SPFacebook LoginCallback result: " +
                     std::string(result.isCancelled ? "cancelled " : "") + result.error);
        OnAuthCompleteAction(result);
    });
}

/// The next one to sign in has friends of their own.
void SPFacebook::Logout() {
    ZibFirebaseCrashlytics::LastActivity("SPFacebook.Logout");
    Network().LogOut();
    permissions.clear();
    friends.clear();
    ZibInvitableFriends.clear();
    s_CurrentUser.reset();
    OnLogOut();
}

// --- What the network knows

void SPFacebook::LoadPermissions() {
    ZibFirebaseCrashlytics::LastActivity("SPFacebook.LoadPermissions");
    const SocialToken* token = Network().CurrentToken();
    permissions = token ? token->Permissions : std::vector<std::string>();
}

void SPFacebook::LoadUserData() {
    if (!IsLoggedIn()) {
        ZibLog::Warn("Auth user before loadin data, fail event generated");
        return OnUserDataRequestCompleteAction({.error = "Nobody is signed in."});
    }
    ZibFirebaseCrashlytics::LastActivity("SPFacebook.LoadUserData");
    Network().Request(PROFILE, SocialNetwork::Method::GET,
                      [self = Ref<SPFacebook>(this)](const SocialResult& result) {
                          if (!self || !self->IsLoggedIn())
                              return;
                          if (result.Succeeded())
                              self->s_CurrentUser = ZibJsonConvert::Deserialize<SocialUser>(result.reply);
                          else
                              ZibLog::Warn(result.error);
                          OnUserDataRequestCompleteAction(result);
                      });
}

void SPFacebook::LoadPeople(const std::string& fields, int count, std::vector<SocialUser> SPFacebook::*into,
                            std::function<void(const SocialResult&)> done) {
    const std::string query =
        "/me?fields=" + fields + ".limit(" + std::to_string(count) + "){" + OF_EACH + "}";
    Network().Request(
        query, SocialNetwork::Method::GET, [=, self = Ref<SPFacebook>(this)](const SocialResult& result) {
            if (!self || !self->IsLoggedIn())
                return;
            std::vector<SocialUser>& known = (*self).*into;
            if (result.Succeeded())
                for (const SocialUser& user : ZibJsonConvert::Deserialize<SocialUserList>(result.reply).data)
                    if (std::ranges::find(known, user.Id, &SocialUser::Id) == known.end())
                        known.push_back(user);
            done(result);
        });
}

void SPFacebook::LoadFriendsInfo(int count) {
    LoadPeople("friends", count, &SPFacebook::friends,
               [](const SocialResult& result) { OnFriendsDataRequestCompleteAction(result); });
}

void SPFacebook::LoadInvitableFriends(int count) {
    LoadPeople("invitable_friends", count, &SPFacebook::ZibInvitableFriends, [](const SocialResult&) {});
}

} // namespace orbrush
