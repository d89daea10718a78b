#include "game/economy/app_config.h"
#include "game/economy/gifts/kind_names.h"
#include "game/economy/reason_label.h"
#include "game/level/boosters/level_boosters.h"
#include "game/map/level_select_controller.h"
#include "game/progress/global_data.h"
#include "game/spare/economy/spare_boosts.h"
#include "game/ui/text/text_strings.h"
#include "tests/game/economy/economy_fixture.h"

#include <set>

namespace orbrush {
namespace {

class BoostersTest : public EconomyTest {
protected:
    using Selection = std::vector<BoostType>;
    void Own(BoostType boost, int count) {
        Boosters().AddBoost(boost, count, false, ReasonLabel::Testing, false, 0);
    }
};

TEST_F(BoostersTest, ReadsEveryCountThatItKnows) {
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Freeze), 1);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Bomb), 0);
    Store().SetText(BoostManager::PP_KEY, R"({"Bomb":7,"Lantern":3,"14":2,"8":5,"Arrow":"many","Sheild":0})");
    Kill();
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Bomb), 7);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Fireball), 2);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Sheild), 0);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Freeze), 1);
    EXPECT_EQ(Store().GetText(BoostManager::PP_KEY).find("Lantern"), std::string::npos);
}

TEST_F(BoostersTest, BuyingIsOneStep) {
    Wallet();
    Boosters();
    // The game dies as soon as the gems are gone, but before the boosters are there.
    ItemManager::GemsChanged.Add([&] { Store().Kill(); });
    EXPECT_TRUE(Boosters().BuyBoost(BoostType::Bomb, 3, 60));
    Kill();
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Bomb), 0);

    EXPECT_TRUE(Boosters().BuyBoost(BoostType::Bomb, 3, 60));
    EXPECT_FALSE(Boosters().BuyBoost(BoostType::Bomb, 3, 60));
    Kill();
    EXPECT_EQ(ItemManager::Gems(), 40);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Bomb), 3);
}

TEST_F(BoostersTest, OnlyTheFirstPackOfABoosterIsFree) {
    Wallet();
    LevelSelectController::QueuedLevel() = 30;
    Reach(31);
    EXPECT_TRUE(Boosters().BuyBoost(BoostType::Bomb, 2, 0));
    EXPECT_EQ(ItemManager::Gems(), 50);
    EXPECT_TRUE(log.Saw("Price is zero"));
    Reach(30);
    EXPECT_TRUE(Boosters().BuyBoost(BoostType::Bomb, 2, 0));
    EXPECT_EQ(ItemManager::Gems(), 50);
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Bomb), 4);
}

TEST_F(BoostersTest, TheSelectionIsPaidWhenTheLevelBegins) {
    Own(BoostType::Arrow, 1);
    Boosters().AddFreeAwardedBoost(BoostType::Magic);
    Boosters().TogglePreLevelBoost(BoostType::Arrow);
    EXPECT_TRUE(Boosters().IsFreeBoost(BoostType::Magic));
    Boosters().MarkPreLevelBoostUsed();
    EXPECT_EQ(Boosters().GetBoostCount(BoostType::Arrow), 0);
    EXPECT_FALSE(Boosters().IsFreeBoost(BoostType::Magic));
    EXPECT_EQ(Boosters().preLevelBoosts, (Selection{BoostType::Magic, BoostType::Arrow}))
        << "the level still has to play them";

    Boosters().TogglePreLevelBoost(BoostType::Freeze);
    EXPECT_EQ(Boosters().preLevelBoosts, Selection{BoostType::Freeze})
        << "the bonus world has boosters of its own";
    Boosters().TogglePreLevelBoost(BoostType::Bomb);
    EXPECT_TRUE(log.Saw("Asking me to activate boost : Bomb before level started.."));
    Boosters().CheckForValidBoost(false);
    EXPECT_FALSE(SpareBoosts::IsAnyPreLevelBoostActivated());
}

TEST_F(BoostersTest, TheSelectionEndsAtHome) {
    Boosters().AddFreeAwardedBoost(BoostType::PlusBalls);
    Scene& map = app->world.AddScene("Map", 4);
    app->scenes.Loaded(map, false);
    EXPECT_TRUE(SpareBoosts::IsAnyPreLevelBoostActivated());
    Scene& home = app->world.AddScene("Home", 3);
    app->scenes.Loaded(home, false);
    EXPECT_FALSE(SpareBoosts::IsAnyPreLevelBoostActivated());
}

TEST_F(BoostersTest, RandomBoostersAreOfUse) {
    Reach(10);
    Boosters().AddFreeAwardedBoost(BoostType::ThunderBubble);
    std::set<BoostType> seen;
    for (int i = 0; i < 50; ++i)
        seen.insert(
            LevelBoosters::GetRandomBoost({BoostType::Bomb, BoostType::Magic, BoostType::ThunderBubble}));
    EXPECT_EQ(seen, std::set{BoostType::Magic});
    EXPECT_EQ(LevelBoosters::GetRandomBoost({BoostType::Bomb}), BoostType::None);
}

TEST_F(BoostersTest, EveryBoosterHasItsWordsAndClass) {
    TextStrings::Instance();
    EXPECT_EQ(Extensions::GetName(BoostType::PlusBalls).find("{0}"), std::string::npos);
    EXPECT_NE(Extensions::GetDescription(BoostType::Freeze).find("10"), std::string::npos);
    EXPECT_EQ(Extensions::GetName(BoostType::Bomb_Board), Extensions::GetName(BoostType::Bomb));
    for (const auto& [name, number] : static_cast<const IntegerType&>(TypeOf<BoostType>()).names) {
        const BoostType boost = BoostType(number);
        const bool isNone = boost == BoostType::None || boost == BoostType::ThreeBomber;
        EXPECT_EQ(Extensions::IsSpecific(boost), !isNone) << name;
        EXPECT_EQ(Extensions::GetName(boost).empty(), isNone) << name;
    }
    EXPECT_TRUE(Extensions::IsPreLevelBoost(BoostType::ThunderBubble));
    EXPECT_TRUE(Extensions::IsGameplayBoost(BoostType::ThunderBubble));
}

} // namespace
} // namespace orbrush
