#include "game/social/friends/link_friends_manager.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/store/obscured_store.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/core/log.h"
#include "game/core/net/reachability.h"
#include "game/core/store/json_convert.h"
#include "game/core/string_lib.h"
#include "game/core/time/event_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/progress/level_player_prefs.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/social/facebook_manager.h"
#include "game/services/social/sp_facebook.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr float DELAY_FETCH = 2, DELAY_REFRESH = 10; // seconds
constexpr float REFRESH_HOURS_FRIENDS = 6;

bool Has(const std::vector<LinkFriend>& links, const LinkFriend& link) {
    return std::ranges::any_of(links, [&](const LinkFriend& each) { return each.IsSameLink(link); });
}

/// Tells players apart in reports, where ids of accounts have no place.
std::string ShortName(const std::string& userId) {
    return ToHex(Sha256(userId)).substr(0, 6);
}

} // namespace

void ZibasLinkFriendsManager::Init() {
    Zibas::OnDataLoaded.Add(this, &ZibasLinkFriendsManager::OnUserDataLoaded);
    Zibas::OnConnected.Add(this, &ZibasLinkFriendsManager::OnUserDataLoaded);
    // The friend is told the player's name, which may come last.
    SPFacebook::OnUserDataRequestCompleteAction.Add(this,
                                                    [this](const SocialResult&) { OnUserDataLoaded(); });
    local = ZibJsonConvert::DeserializeObscuredPrefs<LocalLinkFriendData>(SAVE_PATH_LOCAL_DATA);
    firstRefresh = Tween(this).After(DELAY_FETCH, [this] { RefreshPause(); }).SetRealTime();
    if (!local.LinkFriends.empty())
        LinkFriendsUpdated(local.LinkFriends);
}

void ZibasLinkFriendsManager::SaveToLocal() {
    ZibJsonConvert::SerializeObscuredPrefs(SAVE_PATH_LOCAL_DATA, local);
}

// --- The service's list

void ZibasLinkFriendsManager::RefreshPause() {
    firstRefresh.Cancel();
    if (LocalAnalytics::Instance()->IsContinuedSession())
        return;
    delayedRefresh.Stop();
    delayedRefresh = StartRoutine(DelayedRefresh());
}

Routine ZibasLinkFriendsManager::DelayedRefresh() {
    co_await RealSeconds(DELAY_REFRESH);
    if (ZibEventManager::Instance()->IsReady(EVENT_FETCH_FRIENDS, true))
        GetLinkFriendsNow();
}

void ZibasLinkFriendsManager::GetLinkFriendsNow() {
    const GetLinkFriendsRequest request{Zibas::GameId(), Zibas::FireAuthId()};
    if (ZibReachability::Instance()->IsOffline() || !request.IsValid())
        return;
    StartRoutine(CallService<GetLinkFriendsResponse>(
        ZibasAPI::GET_LINK_FRIENDS_API, request, [this](const auto& answer) {
            ZibLog::Warn("~~~GetLinkFriends: Success= " + TrueOrFalse(answer.arrived));
            answer.LogRefusal("GetLinkFriends");
            if (answer) // else the next look comes soon
                LinksArrived(answer->linkFriends);
        }));
}

void ZibasLinkFriendsManager::LinksArrived(const std::vector<LinkFriend>& serverList) {
    ZibEventManager::Instance()->ResetRegisterEventHours(EVENT_FETCH_FRIENDS, REFRESH_HOURS_FRIENDS);
    SendUnknown(serverList);
    if (!serverList.empty())
        UpdateUnsyncedFriends(serverList);
}

void ZibasLinkFriendsManager::UpdateUnsyncedFriends(const std::vector<LinkFriend>& serverList) {
    for (const LinkFriend& link : serverList) {
        const auto known = std::ranges::find_if(
            local.LinkFriends, [&](const LinkFriend& each) { return each.IsSameLink(link); });
        if (known == local.LinkFriends.end())
            local.LinkFriends.push_back(link);
        else if (link.FriendRewards) // it comes only once, and may not be collected yet
            known->FriendRewards = link.FriendRewards;
    }
    SaveToLocal();
    LinkFriendsUpdated(local.LinkFriends);
}

/// Some were made while the network was away, and a friend may wait for a gift. Once a run is enough.
void ZibasLinkFriendsManager::SendUnknown(const std::vector<LinkFriend>& serverList) {
    for (const LinkFriend& link : local.LinkFriends) {
        const bool isMine = link.UserId == Zibas::FireAuthId();
        if (!isMine || Has(serverList, link) || std::ranges::count(sentAgain, link.FriendId) > 0)
            continue;
        sentAgain.push_back(link.FriendId);
        CreateFriendNow(link);
    }
}

void ZibasLinkFriendsManager::CreateFriendNow(const LinkFriend& link) {
    if (ZibReachability::Instance()->IsOffline() || !link.IsValid())
        return ZibLog::Info("~~~~create link friend failed, offline? not valid friend?");
    StartRoutine(CallService<SaveLinkFriendResponse>(ZibasAPI::SAVE_LINK_FRIENDS_API, link,
                                                     [this](const auto& answer) {
                                                         answer.LogRefusal("CreateLinkFriendNow");
                                                         if (answer)
                                                             GetLinkFriendsNow();
                                                     }));
}

void ZibasLinkFriendsManager::CreateLinkFriend(const std::string& friendId, const std::string& friendName,
                                               const std::string& friendDp) {
    const LinkFriend link = LinkFriend::FromMe(friendId, friendName, friendDp);
    local.LinkFriends.push_back(link);
    SaveToLocal();
    CreateFriendNow(link);
    Tell(link);
}

void ZibasLinkFriendsManager::Tell(const LinkFriend& link) const {
    ZibFirebaseAnalytics::SendEventHit(ShortName(link.FriendId) + " has invited" + ShortName(link.UserId),
                                       "LinkFriend", link.IsReferral ? "val: 1" : "val: 0");
}

// --- Who has brought this player

bool ZibasLinkFriendsManager::IsValidReferralRequest(const std::string& friendId) const {
    return !local.ReferralLinkFriend || local.ReferralLinkFriend->FriendId.empty() || friendId.empty() ||
           local.ReferralLinkFriend->FriendId == friendId;
}

void ZibasLinkFriendsManager::SaveReferalFriendWithId(const std::string& friendId,
                                                      const std::string& friendName, const std::string& dp) {
    local.ReferralLinkFriend = LinkFriend::FromMe(friendId, friendName, dp);
    local.ReferralLinkFriend->IsReferral = true;
    SaveToLocal();
    ReferalFriendUpdated(*local.ReferralLinkFriend);
}

void ZibasLinkFriendsManager::SetReferralStatus(bool isAlreadyReferred) {
    local.IsAlreadyReferred = isAlreadyReferred;
    SaveToLocal();
}

bool ZibasLinkFriendsManager::IsReferralGiftDue() const {
    return !FacebookManager::Instance()->GetMyName().empty() &&
           LevelPlayerPrefs::GetMaxUnlockedLevel() <= 1 && local.ReferralLinkFriend &&
           local.ReferralLinkFriend->FriendId != Zibas::FireAuthId() && !local.IsRewarded &&
           !Constants::Levels::IsGame();
}

/// The gift, and that it was given, reach the store in one step. The link goes out until the service has it.
void ZibasLinkFriendsManager::OnUserDataLoaded() {
    if (!IsReferralGiftDue())
        return;
    const LinkFriend& from = *local.ReferralLinkFriend;
    LinkFriend link = LinkFriend::FromMe(from.FriendId, from.FriendName, from.FriendDp);
    link.IsReferral = true;
    link.FriendRewards = {{.Coins = ReferalReward}};
    App().obscuredStore->Together([&] {
        local.IsRewarded = true;
        local.LinkFriends.push_back(link);
        SaveToLocal();
        GiftManager::Instance()->GiveGift(
            GiftReward(GiftType::GEMS, ReferalReward, ReasonLabel::FriendReferal_Accept));
    });
    Tell(link);
    CreateFriendNow(link);
}

// --- Whom this player has brought

bool ZibasLinkFriendsManager::IsNotRewarded(const std::string& userId) const {
    return std::ranges::count(local.CurrentSuccessFulReferals, userId) == 0;
}

bool ZibasLinkFriendsManager::CanRewardGift(const std::string& userId) const {
    const bool hasGift = std::ranges::any_of(local.LinkFriends, [&](const LinkFriend& link) {
        return link.UserId == userId && link.FriendRewards && !link.FriendRewards->empty();
    });
    return FacebookManager::Instance()->IsLoggedIn() && hasGift && IsNotRewarded(userId);
}

bool ZibasLinkFriendsManager::CanCollectReferalReward(const std::string& userId) const {
    return IsNotRewarded(userId) && local.CurrentSuccessFulReferals.size() < MAX_REFERAL_CAP &&
           !Constants::Levels::IsGame();
}

void ZibasLinkFriendsManager::AddToRewardedList(const std::string& userId) {
    local.CurrentSuccessFulReferals.push_back(userId);
    SaveToLocal();
}

} // namespace orbrush
