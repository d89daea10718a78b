#include "game/spare/vip/perk_info.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "tests/support/game_fixture.h"

using namespace orbrush;

class Perks : public GameTest {};

TEST_F(Perks, StandInAnotherOrderEachTimeButNeverUpsideDown) {
    using enum SubscriptionUIIconPos;
    SubscritionUIData data;
    for (const auto& [name, pos] : {std::pair("a", TOP), {"b", BOTTOM}, {"c", BOTH}, {"d", TOP}})
        data.rewardsUIData.push_back({.RewardName = name, .pos = pos});
    std::set<std::string> orders;
    for (int i = 0; i < 50; ++i) {
        std::string order;
        for (const SubscriptionUIRewardData& perk : data.GetItems())
            order += perk.RewardName;
        orders.insert(order);
        Step(); // the order hangs on the time
    }
    EXPECT_EQ(orders, (std::set<std::string>{"adcb", "dacb"}));
    ASSERT_EQ(PerkInfo::GetBottomUIItems(data).size(), 1u);
    EXPECT_EQ(PerkInfo::GetBottomUIItems(data)[0].RewardName, "b");
}

TEST_F(Perks, AreExplained) {
    TextStrings::Instance();
    SubscritionUIData data = SubscritionUIData::Read();
    ASSERT_GE(data.rewardsUIData.size(), 6u);
    EXPECT_EQ(PerkInfo::GetInfoID(data, 0), rowIds::ID_NO_FORCED_ADS);
    for (const int outside : {-1, int(data.rewardsUIData.size())})
        EXPECT_EQ(PerkInfo::GetInfoID(data, outside), rowIds::ID_BONUS_REWARD);
    EXPECT_EQ(PerkInfo::GetRewardInfoString("6"), "Two free continues every day");
    EXPECT_EQ(PerkInfo::GetRewardInfoString("11"), "");
}
