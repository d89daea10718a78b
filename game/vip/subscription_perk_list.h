#pragma once

#include "game/core/asset_bundle_manager.h"
#include "game/text/localization.h"

#include <vector>

namespace orbrush {

class ZibText;

enum class SubscriptionUIIconPos { TOP, BOTTOM, BOTH };
EnumNames NamesOf(SubscriptionUIIconPos);

/// A perk, as the offer shows it.
struct SubscriptionUIRewardData {
    SubscriptionUIIconPos pos = SubscriptionUIIconPos::TOP;
    rowIds descID{};
    ObjectTemplate iconTemplate;

    static void Describe(Members& members);
};

/// All perks: resources/settings/SubscritionUIData.json.
struct SubscritionUIData {
    std::vector<SubscriptionUIRewardData> rewardsUIData;

    /// In another order each time, but those for the top first and those for the bottom last.
    std::vector<SubscriptionUIRewardData> GetItems() const;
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
