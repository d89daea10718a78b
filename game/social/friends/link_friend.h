#pragma once

#include "game/backend/records.h"

#include <optional>
#include <string>
#include <vector>

namespace orbrush {

/// A name that somebody else chose, for texts in which signs like "<b>" mean something.
std::string PlainName(std::string name);

/// A gift that a link brings to the one who is linked to.
struct LinkReward {
    enum LinkRewardType { LEVEL = 0 };
    enum TaskStatus { PENDING = 0, COMPLETED = 1, AWARDED = 2 };
    int rewardType = LEVEL, Level = 0, Coins = 0, taskStatus = PENDING;
    bool operator==(const LinkReward&) const = default;
    static void Describe(Members& members);
};

/// One player has made another one a friend. Faces are avatar numbers.
struct LinkFriend {
    std::string GameId, UserId, FriendId, UserDp = "0", FriendDp, UserName, FriendName;
    bool IsReferral = false; // the friend has brought the player
    int UserLevel = 0;
    std::optional<std::vector<LinkReward>> FriendRewards;

    bool IsValid() const { return !GameId.empty() && !UserId.empty() && !FriendId.empty(); }
    bool IsSameLink(const LinkFriend& other) const {
        return UserId == other.UserId && FriendId == other.FriendId;
    }
    /// From this player.
    static LinkFriend FromMe(const std::string& friendId, const std::string& name, const std::string& dp);
    static void Describe(Members& members);
};

/// What the device knows of them.
struct LocalLinkFriendData {
    std::optional<LinkFriend> ReferralLinkFriend; // who has brought this player
    std::vector<LinkFriend> LinkFriends;
    std::vector<std::string> CurrentSuccessFulReferals; // players who were brought, and paid for
    bool IsAlreadyReferred = false;                     // the player was welcomed
    bool IsRewarded = false;                            // and has got the gift
    static void Describe(Members& members);
};

struct GetLinkFriendsRequest {
    std::string GameId, UserId;
    bool IsValid() const { return !GameId.empty() && !UserId.empty(); }
    static void Describe(Members& members);
};
struct GetLinkFriendsResponse : APIResponse<GetLinkFriendsResponse> {
    std::vector<LinkFriend> linkFriends;
    static void Describe(Members& members);
};
struct SaveLinkFriendResponse : APIResponse<SaveLinkFriendResponse> {
    std::optional<LinkFriend> linkFriend;
    static void Describe(Members& members);
};

} // namespace orbrush
