#pragma once

#include "service/wire/call.h"

namespace orbrush::service {

// Operations of /LinkFriendsAPI/: who has become whose friend, and who has brought whom.

/// All links from and to the player. A friend whom the player has brought carries a gift for him, but only
/// for one of his devices: they all would pay it out.
Reply GetLinks(const Call& call);
/// Saving one again renews its names and faces.
Reply SaveLink(const Call& call);

/// Those of them who have a login of that provider, as the social network describes its people.
Reply LinkedFriends(const Call& call, const std::string& provider);

} // namespace orbrush::service
