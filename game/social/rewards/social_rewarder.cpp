#include "game/social/rewards/social_rewarder.h"

#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/event_manager.h"
#include "game/economy/app_config.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/map/show_ad_popup.h"
#include "game/services/adv_manager.h"
#include "game/services/reports/local_analytics.h"
#include "game/services/social/facebook_manager.h"
#include "game/social/friends/fb_app_request_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr float FIRST_LOGIN_HOURS = 24; // after the first start
constexpr size_t FEW_FRIENDS = 10;      // are no reason to pay for an invitation

bool IsReady(const char* timer) {
    return ZibEventManager::Instance()->IsReady(timer, true);
}

std::vector<int> PaymentsFor(RewardAction action) {
    switch (action) {
    case RewardAction::FB_LOGIN:
        return AppConfig::GoldGiftFbLogin.Get();
    case RewardAction::FB_INVITE:
        return AppConfig::GoldGiftFbInvite.Get();
    case RewardAction::FB_POST:
        return AppConfig::GoldGiftFbTwitterPost.Get();
    case RewardAction::WATCH_VIDEO:
        return AppConfig::GoldGiftRewardedVideo.Get();
    default:
        return {0};
    }
}

constexpr RewardAction OFFERED[] = {RewardAction::FB_LOGIN, RewardAction::FB_INVITE, RewardAction::FB_POST,
                                    RewardAction::WATCH_VIDEO};

} // namespace

EnumNames NamesOf(RewardAction) {
    return {{"FB_LOGIN", 0},     {"FB_INVITE", 1},   {"FB_POST", 2},
            {"TWITTER_POST", 3}, {"WATCH_VIDEO", 4}, {"INSTALL_APP", 5}};
}

void ZibSocialRewarder::Waiting::Describe(Members& m) {
    m.Add("coins", &Waiting::coins);
    m.Add("reason", &Waiting::reason);
}

void ZibSocialRewarder::Init() {
    FacebookManager::OnLogin.Add(this, &ZibSocialRewarder::OnFbLogin);
    FacebookManager::LoginSettled.Add(this, [] { RewardStatusChanged(); }); // friends are known by now
    ZibEventManager::Instance()->RegisterEventHours(FbLoginKey, FIRST_LOGIN_HOURS, FbLoginHours);
    SetCoinReward();
}

// --- What is on offer

bool ZibSocialRewarder::CanShowRewards() const {
    return UnlockManager::MaxLevelUnlocked() >= FIRST_LEVEL &&
           LocalAnalytics::GetDollarsInAppPurchase() < MOST_SPENT;
}

bool ZibSocialRewarder::IsRewardsAvailable() const {
    return CanShowRewards() && (CanRewardPostToFb() || CanRewardInvite() || CanShowVideo());
}

bool ZibSocialRewarder::IsAvailable(RewardAction action) const {
    switch (action) {
    case RewardAction::FB_LOGIN:
        return CanRewardFbLogin();
    case RewardAction::FB_INVITE:
        return CanRewardInvite();
    case RewardAction::FB_POST:
        return CanRewardPostToFb();
    case RewardAction::WATCH_VIDEO:
        return CanShowVideo();
    default:
        return false;
    }
}

bool ZibSocialRewarder::CanRewardFbLogin() const {
    return !FacebookManager::Instance()->HasGrantedFriendsPermissions() && IsReady(FbLoginKey);
}

bool ZibSocialRewarder::CanRewardInvite() const {
    const Ref<FbAppRequestManager> requests = FbAppRequestManager::Instance();
    return FacebookManager::Instance()->IsValidLogin() && IsReady(FbInviteKey) &&
           requests->LastInvitedHoursGap(FbInviteHours) && requests->ToFbArray(false).size() > FEW_FRIENDS;
}

bool ZibSocialRewarder::CanRewardPostToFb() const {
    return (AppConfig::TEST() || UnlockManager::MaxLevelUnlocked() >= FIRST_LEVEL) &&
           FacebookManager::Instance()->IsValidLogin() && IsReady(FbPostKey);
}

/// Who has paid a lot isn't asked to watch advertisements.
bool ZibSocialRewarder::CanShowVideo() const {
    const auto& premiumFactor = ShowAdPopup::Offers().premiumFactor;
    const bool isPremium = premiumFactor && premiumFactor() >= 1;
    return !isPremium && IsReady(socialRewardAdWatched) && AdvManager::HasRewardedVideo();
}

void ZibSocialRewarder::SetCoinReward() {
    for (const RewardAction action : OFFERED)
        coinRewards[action] = ZibRandom::pickRandom(PaymentsFor(action));
}

int ZibSocialRewarder::GetCoinReward(RewardAction action) const {
    const auto found = coinRewards.find(action);
    return found == coinRewards.end() ? 0 : found->second;
}

int ZibSocialRewarder::GetTotalRewardValue() const {
    int total = 0;
    for (const RewardAction action : OFFERED)
        total += IsAvailable(action) ? GetCoinReward(action) : 0;
    return total;
}

// --- Earning

void ZibSocialRewarder::Act(RewardAction action, int coins) {
    if (!IsAvailable(action))
        return;
    const Ref<FbAppRequestManager> requests = FbAppRequestManager::Instance();
    if (action == RewardAction::FB_LOGIN) {
        pendingFbLoginReward = coins;
        FacebookManager::Instance()->LoginWithFriendsPermission();
    } else if (action == RewardAction::FB_INVITE) {
        requests->InviteAll([=, this](bool isSuccess) { Invited(coins, isSuccess); });
    } else if (action == RewardAction::FB_POST) {
        requests->ShareMe([=, this](bool isSuccess) { Posted(coins, isSuccess); });
    } else {
        ShowVideo(coins);
    }
}

/// Also when the player signs in elsewhere: that is not paid, and can't be paid later.
void ZibSocialRewarder::OnFbLogin() {
    if (FacebookManager::Instance()->HasGrantedFriendsPermissions())
        RewardOnce(FbLoginKey, FbLoginHours, std::exchange(pendingFbLoginReward, 0),
                   ReasonLabel::SocialRewardFbLogin);
}

void ZibSocialRewarder::Invited(int coins, bool isSuccess) {
    if (isSuccess)
        RewardOnce(FbInviteKey, FbInviteHours, coins, ReasonLabel::SocialRewardFbInvite);
    else
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_SOCIAL_REWARD_FB_INVITE_ERROR));
}

void ZibSocialRewarder::Posted(int coins, bool isSuccess) {
    if (isSuccess)
        RewardOnce(FbPostKey, FbPostHours, coins, ReasonLabel::SocialRewardFbShare);
    else
        ZibToast::Instance()->Show(TextStrings::Get(rowIds::ID_SOCIAL_REWARD_FB_POST_ERROR));
}

void ZibSocialRewarder::ShowVideo(int coins) {
    // They wait from the moment in which the video has earned them, whatever happens to the game then.
    const auto earned = [=, this] {
        App().obscuredStore->Together([&] {
            ZibEventManager::Instance()->ResetRegisterEvent(socialRewardAdWatched, VIDEO_SECONDS);
            RewardUser(coins, ReasonLabel::RewardedVideo);
        });
    };
    AdvManager::ShowRewardedVideo(
        {"ShareScreen", "SocialRewarder"}, [] {}, nullptr, earned);
}

/// The wait for the next one begins in the same step, so that a kill neither loses a reward nor pays twice.
void ZibSocialRewarder::RewardOnce(const char* timer, float hours, int coins, ReasonLabel reason) {
    if (!IsReady(timer))
        return;
    App().obscuredStore->Together([&] {
        ZibEventManager::Instance()->ResetRegisterEventHours(timer, hours);
        RewardUser(coins, reason);
    });
}

// --- What waits

void ZibSocialRewarder::RewardUser(int coins, ReasonLabel reason) {
    if (coins <= 0)
        return;
    const Waiting before = GetWaiting();
    const bool isMixed = before.coins > 0 && before.reason != reason;
    ZibJsonConvert::SerializeObscuredPrefs(
        WAITING_KEY, Waiting{before.coins + coins, isMixed ? ReasonLabel::SocialRewardDefault : reason});
    RewardStatusChanged();
}

ZibSocialRewarder::Waiting ZibSocialRewarder::GetWaiting() const {
    return ZibJsonConvert::DeserializeObscuredPrefs<Waiting>(WAITING_KEY);
}

void ZibSocialRewarder::Collect() {
    const Waiting reward = GetWaiting();
    if (reward.coins <= 0)
        return;
    App().obscuredStore->Together([&] {
        App().obscuredStore->DeleteKey(WAITING_KEY);
        GiftManager::Instance()->AddGems(reward.coins, reward.reason);
    });
    RewardStatusChanged();
}

} // namespace orbrush
