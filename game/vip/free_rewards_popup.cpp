#include "game/vip/free_rewards_popup.h"

#include "engine/draw/image.h"
#include "engine/store/obscured_store.h"
#include "game/core/random.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/reason_label.h"
#include "game/economy/subscription_manager.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/text/zib_text.h"
#include "game/vip/vip_reminders.h"
#include "game/vip/vip_reports.h"

namespace orbrush {
namespace {

using Amounts = SubscriptionConstants;

const ComponentName<SubscriptionFreeRewardsPopUp> FREE_REWARDS("SubscriptionFreeRewardsPopUp");

void Report(const char* result) {
    SendSubscriptionRewardEvent(result, int(SUBSCRIPTION_VERSION));
}

} // namespace

void SubscriptionFreeRewardsPopUp::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SubscriptionFreeRewardsPopUp, boosterIcon, coinsTxt, boosterTxt, diceRollTicketTxt,
                     coin, booster, diceRollTicket);
    m.Operation("CollectRewards", &SubscriptionFreeRewardsPopUp::CollectRewards);
}

void SubscriptionFreeRewardsPopUp::Show() {
    offered = ZibUnbiasedTime::UtcNow();
    freeBooster = ZibRandom::pickRandom(GiftType::BOMB, GiftType::COLORFUL, GiftType::THUNDER);
    boosterIcon->sprite = GiftManager::GetGiftIcon(freeBooster);
    for (const auto& [text, count] : {std::pair(coinsTxt, Amounts::GoldenPlanFreeCoins),
                                      {boosterTxt, Amounts::GoldenPlanFreeBoosters},
                                      {diceRollTicketTxt, Amounts::DiceRollTicket}})
        text->Set("x" + std::to_string(count));
    Report("View");
}

void SubscriptionFreeRewardsPopUp::CollectRewards() {
    if (std::exchange(isCollectingReward, true))
        return;
    const auto give = [](GiftType kind, int count, const Ref<Object>& from) {
        GiftManager::Instance()->GiveGift(GiftReward(kind, count, ReasonLabel::SubscriptionFreeRewards),
                                          from->Position());
    };
    App().obscuredStore->Together([&] {
        SubscriptionManager::Instance()->FreeRewardsCollected(offered);
        give(GiftType::DICEROLL_TICKETS, Amounts::DiceRollTicket, diceRollTicket);
        give(GiftType::GEMS, Amounts::GoldenPlanFreeCoins, coin);
        give(freeBooster, Amounts::GoldenPlanFreeBoosters, booster);
    });
    VipReminders::Instance()->ScheduleNotifications();
    Report("Claim");
    GetObject().Get<PlaneTweener>()->CloseDestroy();
}

} // namespace orbrush
