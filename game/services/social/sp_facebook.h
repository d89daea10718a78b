#pragma once

#include "engine/object/notice.h"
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
    static constexpr Notice<> OnInitCompleteAction;
    static constexpr Notice<> OnLoginStarted;
    static constexpr Notice<> OnLogOut;
    static constexpr Notice<const SocialResult&> OnAuthCompleteAction;
    static constexpr Notice<const SocialResult&> OnUserDataRequestCompleteAction;
    static constexpr Notice<const SocialResult&> OnFriendsDataRequestCompleteAction;

    std::vector<std::string> permissions;
    std::optional<SocialUser> s_CurrentUser; // none until the profile is here
    std::vector<SocialUser> friends;         // who play, too
    std::vector<SocialUser> ZibInvitableFriends;

    bool IsLoggedIn() const;
    std::string UserId() const;
    bool HasFriendsPermission() const;
    std::vector<std::string> friendsIds() const { return IdsOf(friends); }
    std::vector<std::string> InvitableFriendsIds() const { return IdsOf(ZibInvitableFriends); }

    void Login();
    void Logout();
    void LoadPermissions();
    void LoadUserData();
    void LoadFriendsInfo(int count);
    void LoadInvitableFriends(int count);

    void Init() override;

private:
    static std::vector<std::string> IdsOf(const std::vector<SocialUser>& users);
    void LoadPeople(const std::string& fields, int count, std::vector<SocialUser> SPFacebook::*into,
                    std::function<void(const SocialResult&)> done);
};

} // namespace orbrush
