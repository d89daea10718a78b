#include "game/social/friends/link_friend.h"

#include "game/backend/zibas.h"
#include "game/core/store/setting.h"
#include "game/services/social/facebook_manager.h"

namespace orbrush {

std::string PlainName(std::string name) {
    std::erase_if(name, [](unsigned char letter) { return letter < ' ' || letter == '<' || letter == '>'; });
    return name;
}

void LinkReward::Describe(Members& m) {
    m.Add("rewardType", &LinkReward::rewardType);
    m.Add("Level", &LinkReward::Level);
    m.Add("Coins", &LinkReward::Coins);
    m.Add("taskStatus", &LinkReward::taskStatus);
}

LinkFriend LinkFriend::FromMe(const std::string& friendId, const std::string& name, const std::string& dp) {
    return {.GameId = Zibas::GameId(),
            .UserId = Zibas::FireAuthId(),
            .FriendId = friendId,
            .UserDp = std::to_string(ZibSetting::Instance()->userSetting.AvtaarId),
            .FriendDp = dp,
            .UserName = FacebookManager::Instance()->GetMyName(),
            .FriendName = name};
}

void LinkFriend::Describe(Members& m) {
    m.Add("GameId", &LinkFriend::GameId);
    m.Add("UserId", &LinkFriend::UserId);
    m.Add("FriendId", &LinkFriend::FriendId);
    m.Add("UserDp", &LinkFriend::UserDp);
    m.Add("FriendDp", &LinkFriend::FriendDp);
    m.Add("UserName", &LinkFriend::UserName);
    m.Add("FriendName", &LinkFriend::FriendName);
    m.Add("IsReferral", &LinkFriend::IsReferral);
    m.Add("UserLevel", &LinkFriend::UserLevel);
    m.Add("FriendRewards", &LinkFriend::FriendRewards);
}

void LocalLinkFriendData::Describe(Members& m) {
    m.Add("ReferralLinkFriend", &LocalLinkFriendData::ReferralLinkFriend);
    m.Add("LinkFriends", &LocalLinkFriendData::LinkFriends);
    m.Add("CurrentSuccessFulReferals", &LocalLinkFriendData::CurrentSuccessFulReferals);
    m.Add("IsAlreadyReferred", &LocalLinkFriendData::IsAlreadyReferred);
    m.Add("IsRewarded", &LocalLinkFriendData::IsRewarded);
}

void GetLinkFriendsRequest::Describe(Members& m) {
    m.Add("GameId", &GetLinkFriendsRequest::GameId);
    m.Add("UserId", &GetLinkFriendsRequest::UserId);
}
void GetLinkFriendsResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("linkFriends", &GetLinkFriendsResponse::linkFriends);
}
void SaveLinkFriendResponse::Describe(Members& m) {
    APIResponse::Describe(m);
    m.Add("linkFriend", &SaveLinkFriendResponse::linkFriend);
}

} // namespace orbrush
