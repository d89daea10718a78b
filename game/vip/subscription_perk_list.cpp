#include "game/vip/subscription_perk_list.h"

#include "game/core/extensions.h"
#include "game/core/store/json_convert.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"

#include <algorithm>

namespace orbrush {

static const ComponentName<SubscriptionUIRewardItem> REWARD_ITEM("SubscriptionUIRewardItem");

EnumNames NamesOf(SubscriptionUIIconPos) {
    return {{"TOP", 0}, {"BOTTOM", 1}, {"BOTH", 2}};
}

void SubscriptionUIRewardData::Describe(Members& m) {
    m.Add("RewardName", &SubscriptionUIRewardData::RewardName);
    m.Add("pos", &SubscriptionUIRewardData::pos);
    m.Add("descID", &SubscriptionUIRewardData::descID);
    m.Add("infoID", &SubscriptionUIRewardData::infoID);
    m.Add("iconTemplate", &SubscriptionUIRewardData::iconTemplate);
}

void SubscritionUIData::Describe(Members& m) {
    m.Add("rewardsUIData", &SubscritionUIData::rewardsUIData);
}

SubscritionUIData SubscritionUIData::Read() {
    return ZibJsonConvert::ReadResource<SubscritionUIData>("settings/SubscritionUIData.json")
        .value_or(SubscritionUIData());
}

const std::vector<SubscriptionUIRewardData>& SubscritionUIData::GetItems() {
    const auto row = [](const SubscriptionUIRewardData& perk) {
        using enum SubscriptionUIIconPos;
        return perk.pos == TOP ? 0 : perk.pos == BOTH ? 1 : 2;
    };
    ZibExtensions::Shuffle(rewardsUIData);
    std::ranges::stable_sort(rewardsUIData, {}, row);
    return rewardsUIData;
}

void SubscriptionUIRewardItem::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, SubscriptionUIRewardItem, imageParent, textDesc);
}

void SubscriptionUIRewardItem::Show(const SubscriptionUIRewardData& perk) {
    textDesc->Set(TextStrings::Get(perk.descID));
    perk.iconTemplate.Copy(&*imageParent);
}

} // namespace orbrush
