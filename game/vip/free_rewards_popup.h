#pragma once

#include "engine/base/date_time.h"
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
    DateTime offered; // who collects after midnight has the next day's still to come
    bool isCollectingReward = false;
};

} // namespace orbrush
