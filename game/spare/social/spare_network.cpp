/*
 * Looks up the player and friends in the data that SPFacebook holds, without sending requests.
 * GetProfilePicUrl builds an address for the player and for friends, and falls back on the user's
 * own PictureUrl for others.
 */
#include "game/spare/social/spare_network.h"

#include "game/core/net/addresses.h"

#include <algorithm>

namespace orbrush {

std::string SpareNetwork::GetMyFirstName() {
    const SPFacebook& network = *SPFacebook::Instance();
    return network.IsLoggedIn() && network.s_CurrentUser ? network.s_CurrentUser->FirstName : "";
}

std::optional<SocialUser> SpareNetwork::GetFriendById(const std::string& id) {
    const std::vector<SocialUser>& friends = SPFacebook::Instance()->friends;
    const auto found = std::ranges::find(friends, id, &SocialUser::Id);
    // Returns a copy, which stays valid when the friends list changes.
    return found == friends.end() ? std::nullopt : std::optional(*found);
}

std::string SpareNetwork::GetProfilePicUrl(const SocialUser& user) {
    const std::string me = SPFacebook::Instance()->UserId();
    // The check for an empty id keeps a user without an id from passing for a player who isn't
    // known yet.
    const bool isKnown = (!me.empty() && me == user.Id) || GetFriendById(user.Id);
    return isKnown ? Addresses::Get().socialNetwork + "/" + user.Id + "/picture?width=128&height=128"
                   : user.PictureUrl;
}

} // namespace orbrush
