#pragma once

#include "game/services/social/sp_facebook.h"

#include <optional>
#include <string>

namespace orbrush {

/// More of FacebookManager and SPFacebook.
struct SpareNetwork {
    /// Empty until the profile is here.
    static std::string GetMyFirstName();
    static std::optional<SocialUser> GetFriendById(const std::string& id);
    /// Where a face can be downloaded; empty for who has none.
    static std::string GetProfilePicUrl(const SocialUser& user);
};

} // namespace orbrush
