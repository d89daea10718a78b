#include "game/spare/vip/perk_info.h"

#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

#include <algorithm>
#include <map>

namespace orbrush {

std::vector<SubscriptionUIRewardData> PerkInfo::GetBottomUIItems(const SubscritionUIData& perks) {
    constexpr size_t TOP_ITEMS = 3;
    const std::vector<SubscriptionUIRewardData>& all = perks.rewardsUIData;
    return {all.begin() + std::min(TOP_ITEMS, all.size()), all.end()};
}

rowIds PerkInfo::GetInfoID(const SubscritionUIData& perks, int index) {
    const std::vector<SubscriptionUIRewardData>& all = perks.rewardsUIData;
    return index >= 0 && index < int(all.size()) ? all[size_t(index)].infoID : rowIds::ID_BONUS_REWARD;
}

std::string PerkInfo::GetRewardInfoString(const std::string& number) {
    static const std::map<std::string, rowIds> ROWS = {
        {"1", rowIds::ID_NO_FORCED_ADS},      {"2", rowIds::ID_ONE_FREE_CONTINUE},
        {"3", rowIds::ID_FREE_REWARDS_DAILY}, {"4", rowIds::ID_SILVER_ICON_INFO},
        {"5", rowIds::ID_SILVER_BANNER_INFO}, {"6", rowIds::ID_TWO_FREE_CONTINUE},
        {"7", rowIds::ID_GOLDEN_ICON_INFO},   {"8", rowIds::ID_GOLDEN_BANNER_INFO},
        {"9", rowIds::ID_DICEROLL_TKTS_INFO}, {"10", rowIds::ID_VIP_CHALLENGE_INFO}};
    const auto found = ROWS.find(number);
    return found == ROWS.end() ? "" : TextStrings::Get(found->second);
}

} // namespace orbrush
