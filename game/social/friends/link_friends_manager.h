#pragma once

#include "engine/motion/tween.h"
#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/social/friends/link_friend.h"

namespace orbrush {

/// The player's friends in the game: who was invited by whom. A new player who comes by a friend's invitation
/// gets a gift for connecting, and so does the friend.
class ZibasLinkFriendsManager : public ZibSingleton<ZibasLinkFriendsManager> {
public:
    static constexpr const char* SAVE_PATH_LOCAL_DATA = "linkFriendData";
    static constexpr const char* EVENT_FETCH_FRIENDS = "ZibasLinkFriendsManager.EVENT_FETCH_FRIENDS";
    static constexpr int ReferalReward = 10; // gems
    static constexpr size_t MAX_REFERAL_CAP = 20;

    static constexpr Notice<const std::vector<LinkFriend>&> LinkFriendsUpdated;
    static constexpr Notice<const LinkFriend&> ReferalFriendUpdated;

    void GetLinkFriendsNow();
    const std::vector<LinkFriend>& GetLocalLinkFriends() const { return local.LinkFriends; }
    void CreateLinkFriend(const std::string& friendId, const std::string& friendName,
                          const std::string& friendDp);

    // --- Who has brought this player
    const std::optional<LinkFriend>& GetReferalFriend() const { return local.ReferralLinkFriend; }
    void SaveReferalFriendWithId(const std::string& friendId, const std::string& friendName,
                                 const std::string& dp);
    /// Only the first one counts.
    bool IsValidReferralRequest(const std::string& friendId) const;
    bool IsAlreadyReferred() const { return local.IsAlreadyReferred; }
    void SetReferralStatus(bool isAlreadyReferred);
    bool GetReferalTaskStatus() const { return local.IsRewarded; }

    // --- Whom this player has brought
    bool CanRewardGift(const std::string& userId) const;
    bool CanCollectReferalReward(const std::string& userId) const;
    void AddToRewardedList(const std::string& userId);

    void Init() override;
    void RefreshPause() override;

private:
    Routine DelayedRefresh();
    void LinksArrived(const std::vector<LinkFriend>& serverList);
    void UpdateUnsyncedFriends(const std::vector<LinkFriend>& serverList);
    void SendUnknown(const std::vector<LinkFriend>& serverList);
    void CreateFriendNow(const LinkFriend& link);
    void Tell(const LinkFriend& link) const;
    void OnUserDataLoaded();
    bool IsReferralGiftDue() const;
    bool IsNotRewarded(const std::string& userId) const;
    void SaveToLocal();

    LocalLinkFriendData local;
    TweenHandle firstRefresh;
    RoutineHandle delayedRefresh;
    std::vector<std::string> sentAgain; // friends whose links the service didn't know
};

} // namespace orbrush
