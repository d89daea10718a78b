#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/text/localization.h"

#include <string>
#include <vector>

namespace orbrush {

class ZibText;

enum class SubscriptionUIIconPos { TOP, BOTTOM, BOTH };
EnumNames NamesOf(SubscriptionUIIconPos);

/// A perk, as the offer shows it.
struct SubscriptionUIRewardData {
    std::string RewardName; // for who edits the list
    SubscriptionUIIconPos pos = SubscriptionUIIconPos::TOP;
    rowIds descID{};
    rowIds infoID{}; // what it is, at more length
    ObjectTemplate iconTemplate;

    static void Describe(Members& members);
};

/// All perks: resources/settings/SubscritionUIData.json.
struct SubscritionUIData {
    std::vector<SubscriptionUIRewardData> rewardsUIData;

    static SubscritionUIData Read();
    /// Puts them in another order each time, but those for the top first and those for the bottom last.
    const std::vector<SubscriptionUIRewardData>& GetItems();
    static void Describe(Members& members);
};

/// Where the offer shows one of them.
class SubscriptionUIRewardItem final : public Component {
public:
    Ref<Object> imageParent;
    Ref<ZibText> textDesc;

    void Show(const SubscriptionUIRewardData& perk);
    static void Describe(Members& members);
};

} // namespace orbrush
