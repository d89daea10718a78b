#include "game/social/rewards/social_rewards_ui.h"

#include "game/core/string_lib.h"
#include "game/economy/buy_dialog.h"
#include "game/map/map_pop_ups.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_room.h"
#include "game/services/adv_manager.h"
#include "game/services/social/facebook_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/popup_asset_loader.h"
#include "game/ui/text/communicator.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

namespace orbrush {
namespace {

const ComponentName<SocialRewardActionButton> ACTION_BUTTON("SocialRewardActionButton");
const ComponentName<CollectReward> COLLECT_REWARD("CollectReward");
const ComponentName<SocialRewardsPopUp> POP_UP("SocialRewardsPopUp");
const ComponentName<FreeSocialRewardsButton> MAP_BUTTON("FreeSocialRewardsButton");

ZibSocialRewarder& Rewarder() {
    return *ZibSocialRewarder::Instance();
}

} // namespace

// --- One thing to do

void SocialRewardActionButton::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("action", &SocialRewardActionButton::action);
    ORBRUSH_REQUIRED(m, SocialRewardActionButton, rewardQuantity, rewardImage, tickObj);
}

void SocialRewardActionButton::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    InitGems();
}

void SocialRewardActionButton::InitGems() {
    reward = Rewarder().GetCoinReward(action);
    Check();
}

/// One reward at a time: the next can be earned when this one was collected.
void SocialRewardActionButton::Check() {
    const bool isDone =
        action == RewardAction::FB_LOGIN && FacebookManager::Instance()->HasGrantedFriendsPermissions();
    SetInteractable(reward > 0 && Rewarder().IsAvailable(action) && !Rewarder().IsRewardPending());
    rewardImage->SetActive(!isDone);
    tickObj->SetActive(isDone);
    rewardQuantity->Set(isDone ? TextStrings::Get(rowIds::ID_COLLECTED)
                               : ZibStringLib::getNumberString(reward, false));
}

void SocialRewardActionButton::OnClick() {
    ZibButtonInteractable::OnClick();
    if (!BuyDialog::Instance()->ShowEnableInternet())
        Rewarder().Act(action, reward);
}

// --- What was earned

void CollectReward::Describe(Members& m) {
    ZibButtonInteractable::Describe(m);
    m.Add("quantity", &CollectReward::quantity).Required();
}

void CollectReward::Check() {
    GetObject().SetActive(Rewarder().IsRewardPending());
    quantity->Set(TextStrings::Get(rowIds::ID_COLLECT) + " +" +
                  ZibStringLib::getNumberString(Rewarder().GetWaiting().coins, false));
}

void CollectReward::OnClick() {
    ZibButtonInteractable::OnClick();
    Rewarder().Collect();
}

// --- The list

void SocialRewardsPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SocialRewardsPopUp, socialButtons, rewarderCollectBtn, invitation);
}

void SocialRewardsPopUp::OnCreated() {
    ZibSocialRewarder::RewardStatusChanged.Add(this, &SocialRewardsPopUp::Check);
    AdvManager::VideosChanged.Add(this, &SocialRewardsPopUp::Check);
}

void SocialRewardsPopUp::OnEnabled() {
    invitation->Set(Communicator::FbInviteDialog());
    rewarderCollectBtn->Check();
}

void SocialRewardsPopUp::Check() {
    for (const Ref<SocialRewardActionButton>& each : socialButtons)
        each->Check();
    rewarderCollectBtn->Check();
}

// --- On the map

void FreeSocialRewardsButton::Describe(Members& m) {
    CancelAutoPlayButton::Describe(m);
    m.Add("state", &FreeSocialRewardsButton::state).Required();
}

void FreeSocialRewardsButton::JoinMap() {
    MapRoom::Join({.button = TEMPLATE, .group = MapGroup::Last});
}

void FreeSocialRewardsButton::OnStarted() {
    CancelAutoPlayButton::OnStarted();
    ZibSocialRewarder::RewardStatusChanged.Add(this, &FreeSocialRewardsButton::CheckRewardsAvailable);
    AdvManager::VideosChanged.Add(this, &FreeSocialRewardsButton::CheckRewardsAvailable);
    CheckRewardsAvailable();
}

void FreeSocialRewardsButton::CheckRewardsAvailable() {
    if (Rewarder().IsRewardPending()) {
        GetObject().SetActive(true);
        return state->ShowReady(rowIds::ID_COLLECT);
    }
    const bool isAvailable = Rewarder().IsRewardsAvailable();
    if (isAvailable)
        Rewarder().SetCoinReward();
    const int total = isAvailable ? Rewarder().GetTotalRewardValue() : 0;
    GetObject().SetActive(total > 0);
    state->ShowLabel("+" + ZibStringLib::getNumberString(total, false));
}

void FreeSocialRewardsButton::OnClick() {
    CancelAutoPlayButton::OnClick();
    MapPopUps::Show(PopUpAssetLoader::GetStorePopup("SocialRewardsUI"));
}

} // namespace orbrush
