#pragma once

#include "engine/object/object.h"
#include "game/economy/gifts/gift_reward.h"

namespace orbrush {

class Image;
class ZibText;

/// What a VIP gets each day: coins, boosters and a ticket.
class SubscriptionFreeRewardsPopUp final : public Component {
public:
    Ref<Image> boosterIcon;
    Ref<ZibText> coinsTxt, boosterTxt, diceRollTicketTxt;
    Ref<Object> coin, booster, diceRollTicket; // from where they fly

    void Show();
    void CollectRewards();
    static void Describe(Members& members);

private:
    GiftType freeBooster{};
    bool isCollectingReward = false;
};

} // namespace orbrush
