#pragma once

#include "game/map/room/cancel_auto_play_button.h"
#include "game/social/rewards/social_rewarder.h"

#include <vector>

namespace orbrush {

class MapButtonState;
class ZibText;

/// One thing to do, with the coins that it brings.
class SocialRewardActionButton final : public ZibButtonInteractable {
public:
    RewardAction action = RewardAction::FB_LOGIN;
    Ref<ZibText> rewardQuantity;
    Ref<Object> rewardImage, tickObj; // the coin, and the check in its place when it was earned for good

    void InitGems();
    void Check();
    void OnEnabled() override;
    void OnClick() override;
    static void Describe(Members& members);

private:
    int reward = 0;
};

/// Takes what was earned. Seen while there is something.
class CollectReward final : public ZibButtonInteractable {
public:
    Ref<ZibText> quantity;

    void Check();
    void OnClick() override;
    static void Describe(Members& members);
};

/// The list of things to do for coins.
class SocialRewardsPopUp final : public Component {
public:
    std::vector<Ref<SocialRewardActionButton>> socialButtons;
    Ref<CollectReward> rewarderCollectBtn;
    Ref<ZibText> invitation; // a few words, other ones each time

    void OnCreated() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Check();
};

/// The way there, on the map: tells how many coins there are to earn, or that some wait.
class FreeSocialRewardsButton final : public CancelAutoPlayButton {
public:
    static constexpr const char* TEMPLATE = "social/RewardsButton";

    Ref<MapButtonState> state;

    static void JoinMap();
    void CheckRewardsAvailable();
    void OnClick() override;

    void OnStarted() override;
    static void Describe(Members& members);

private:
};

} // namespace orbrush
