#pragma once

#include "game/core/singleton.h"
#include "platform/social_network/social_network.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// What the game knows of the social network: who the player is there, what the game may do, and the friends.
/// Others sign in and out through FacebookManager.
class SPFacebook : public ZibSingleton<SPFacebook> {
public:
    // Each after it has happened; a profile or friends that couldn't be had come as a result with an error.
    static Signal<>& OnInitCompleteAction() { return News().initialized; }
    static Signal<>& OnLoginStarted() { return News().loginStarted; }
    static Signal<>& OnLogOut() { return News().loggedOut; }
    static Signal<const SocialResult&>& OnAuthCompleteAction() { return News().authComplete; }
    static Signal<const SocialResult&>& OnUserDataRequestCompleteAction() { return News().userLoaded; }
    static Signal<const SocialResult&>& OnFriendsDataRequestCompleteAction() { return News().friendsLoaded; }

    std::vector<std::string> permissions;
    std::optional<SocialUser> s_CurrentUser; // none until the profile is here
    std::vector<SocialUser> friends;         // who play, too
    std::vector<SocialUser> ZibInvitableFriends;

    bool IsLoggedIn() const;
    std::string UserId() const;
    bool HasFriendsPermission() const;
    std::optional<SocialUser> GetFriendById(const std::string& id) const;
    std::vector<std::string> friendsIds() const { return IdsOf(friends); }
    std::vector<std::string> InvitableFriendsIds() const { return IdsOf(ZibInvitableFriends); }
    /// Where a face can be downloaded; empty for who has none.
    std::string GetProfilePicUrl(const SocialUser& user) const;

    void Login();
    void Logout();
    void LoadPermissions();
    void LoadUserData();
    void LoadFriendsInfo(int count);
    void LoadInvitableFriends(int count);

    void Init() override;

private:
    struct Notices {
        Signal<> initialized, loginStarted, loggedOut;
        Signal<const SocialResult&> authComplete, userLoaded, friendsLoaded;
    };
    static Notices& News() { return App().Service<Notices>(); }
    static std::vector<std::string> IdsOf(const std::vector<SocialUser>& users);
    void LoadPeople(const std::string& fields, int count, std::vector<SocialUser> SPFacebook::*into,
                    std::function<void(const SocialResult&)> done);
};

} // namespace orbrush
