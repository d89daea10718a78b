#include "game/economy/reason_label.h"
#include "game/level/boosters/buy_boost_item_ui.h"
#include "game/map/level_select_controller.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/economy/economy_fixture.h"

namespace orbrush {
namespace {

TEST(BuyBoostItem, LargePacksAreCheaperByThePiece) {
    for (auto [each, count, price] : {std::tuple(25, 1, 25),
                                      {25, 3, 75},
                                      {25, 5, 115},
                                      {25, 10, 225},
                                      {25, 20, 450},
                                      {30, 9, 255},
                                      {30, 4, 120}})
        EXPECT_EQ(BuyBoostItemUI::GetCost(each, count), price) << each << " x " << count;
}

class BuyBoostRow : public EconomyTest {};

TEST_F(BuyBoostRow, TellsWhetherThePlayerCanPay) {
    TextStrings::Instance();
    Wallet();
    BuyBoostItemUI& row = *app->templates.Make("level/BoosterPack")->Get<BuyBoostItemUI>();
    int pressed = -1;
    row.Pressed.Add([&](int, int price) { pressed = price; });
    row.count = 5;
    row.Set({}, 25, BoostType::Bomb);
    EXPECT_TRUE(row.redCostText->GetObject().IsActive());
    EXPECT_EQ(row.redCostText->Get(), "115");
    Wallet().AddGems(15, ReasonLabel::Testing);
    EXPECT_FALSE(row.redCostText->GetObject().IsActive());
    row.OnClick();
    EXPECT_EQ(pressed, 115);

    Reach(7);
    LevelSelectController::QueuedLevel() = 7;
    row.count = 2;
    row.Set({}, 25, BoostType::Magic);
    EXPECT_EQ(row.costText->Get(), "Free");
    EXPECT_EQ(row.Price(), 0);
}

} // namespace
} // namespace orbrush
