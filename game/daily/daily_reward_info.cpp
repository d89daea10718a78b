/*
 * Draws one day's tile by switching its parts on and off; it keeps no state of its own about the
 * day. The pop-up calls Reset first, then SetRewards, then one of the collected, ready or locked
 * looks, so each look only has to change what differs from the reset tile.
 */
#include "game/daily/daily_reward_info.h"

#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {
const ComponentName<DailyRewardInfo> DAILY_REWARD_INFO("DailyRewardInfo");
constexpr int MINUTES = 60; // of an hour
} // namespace

void DailyRewardInfo::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, DailyRewardInfo, animationObject, Day, textTimer, headerBg, RewardCount, RewardIcon,
                     CollectedTick, counter, goTimerObject);
    ORBRUSH_MEMBERS(m, DailyRewardInfo, extraGiftIcons, normalDayTxtColor, collectedDayTxtColor);
}

// Undoes what an earlier day or week left on the tile, the animation included, since tiles are
// used again for the next week.
void DailyRewardInfo::Reset() {
    animationObject->Rebind();
    Day->GetObject().SetActive(false);
    Day->SetColor(normalDayTxtColor);
    ShowHeader(false);
    CollectedTick->SetActive(false);
    goTimerObject->SetActive(false);
    counter->SetActive(true);
}

void DailyRewardInfo::SetRewards(int dayCount, const std::vector<GiftReward>& gifts) {
    Day->GetObject().SetActive(true);
    Day->Set(TextStrings::GetFmt(rowIds::ID_DAY, dayCount));
    // No gifts at all count as "not one" too: the extra icons show and front() is never reached on
    // an empty list.
    const bool isOne = gifts.size() == 1;
    counter->SetActive(isOne);
    for (const Ref<Object>& icon : extraGiftIcons)
        icon->SetActive(!isOne);
    if (!isOne)
        return;
    const GiftReward& gift = gifts.front();
    // Lives are kept in minutes and shown in whole hours: 120 gives "+2h", and 90 gives "+1h", as
    // the division drops the rest.
    RewardCount.at(0)->Set(gift.type == GiftType::INFINITE_LIFE
                               ? "+" + std::to_string(gift.quantity / MINUTES) + "h"
                               : std::to_string(gift.quantity));
    RewardIcon.at(0)->sprite = GiftManager::GetGiftIcon(gift.type);
}

void DailyRewardInfo::ShowDay(Color colour) {
    Day->GetObject().SetActive(true);
    Day->SetColor(colour);
}

void DailyRewardInfo::ShowRewardCollectedUI() {
    CollectedTick->SetActive(true);
    ShowDay(collectedDayTxtColor);
    ShowHeader(true);
}

// The same look as a locked tile; the pop-up sets the current one apart with the timer and the
// animation.
void DailyRewardInfo::ShowRewardReadyUI() {
    ShowRewardLockedUI();
}

void DailyRewardInfo::ShowRewardLockedUI() {
    ShowHeader(false);
    ShowDay(normalDayTxtColor);
}

void DailyRewardInfo::ShowNewDayUnlockedUI() {
    ShowHeader(false);
}

void DailyRewardInfo::ShowTimerObject() {
    goTimerObject->SetActive(true);
}

void DailyRewardInfo::CollectReward() {
    goTimerObject->SetActive(false);
}

} // namespace orbrush
