#include "game/shop/sales/sale_manager.h"
#include "game/ui/popup/popup_canvas.h"
#include "tests/game/shop/purchase_fixture.h"

using namespace orbrush;
using SaleInfo = DailySale::SaleInfo;

class SalesTest : public PurchaseTest {
protected:
    void Run(float percent, double minutes = 30) {
        const DateTime now = app->DeviceTime();
        DailySale::Add(SaleInfo(percent, SaleInfo::IN_APP_BONUS, now - TimeSpan::FromMinutes(1),
                                now + TimeSpan::FromMinutes(minutes)));
    }
};

TEST_F(SalesTest, ASaleRunsFromItsStartToItsEnd) {
    const DateTime now = app->DeviceTime();
    const TimeSpan hour = TimeSpan::FromHours(1);
    const auto isActive = [](DateTime start, DateTime end) {
        return SaleInfo(5, SaleInfo::IN_APP_BONUS, start, end).IsActive();
    };
    EXPECT_TRUE(isActive(now - hour, now + hour));
    EXPECT_FALSE(isActive(now, now + hour));
    EXPECT_FALSE(isActive(now - hour, now));
    for (auto [given, kept] : {std::pair(7.5f, 8.0f), {6.5f, 6.0f}})
        EXPECT_EQ(SaleInfo(given, SaleInfo::IN_APP_BONUS, now, 1).sale, kept);

    Run(10);
    Run(11);
    Run(11, 60);
    EXPECT_EQ(SaleManager::GetIAPSale(), 11);
    EXPECT_NEAR(SaleManager::GetIAPSaleInfo()->TimeRemaining().TotalSeconds(), 1800, 1);
    app->PassTime(TimeSpan::FromHours(2));
    EXPECT_FALSE(SaleManager::IsIAPSaleOn());
}

TEST_F(SalesTest, CoinsAreMoreButSeasonPacksStayAsTheyAre) {
    const auto coins = [&](const char* product, bool excludeSale) {
        return Billing().GetRewardNumber(product, excludeSale).Gold;
    };
    Run(5);
    EXPECT_EQ(coins(Ids::GOLD_S, false), 52);
    EXPECT_EQ(coins(Ids::MEGA_BUNDLE, false), 209);
    EXPECT_EQ(Billing().GetDiscountPercentage(Ids::GOLD_S, false), 4);
    EXPECT_EQ(Billing().GetDiscountPercentage(Ids::GOLD_XXL, false), 5);
    const int before = ItemManager::Gems();
    Buy(Ids::GOLD_S);
    EXPECT_EQ(ItemManager::Gems(), before + 52);
    Buy(Ids::DEAL_PACK_1);
    EXPECT_EQ(ItemManager::Gems(), before + 352);
    Buy(Ids::GOLD_S, StorePayment::Tomorrow);
    app->PassTime(TimeSpan::FromDays(1));
    StepSeconds(2);
    EXPECT_FALSE(SaleManager::IsIAPSaleOn());
    EXPECT_EQ(ItemManager::Gems(), before + 404) << "what was promised";
}

TEST_F(SalesTest, ALatePaymentBringsWhatWasShownWhateverIsTriedMeanwhile) {
    Run(10);
    Buy(Ids::GOLD_M, StorePayment::Tomorrow);
    app->PassTime(TimeSpan::FromHours(1));
    Ask(Ids::GOLD_M); // without a sale
    Books().Cancel();
    Buy(Ids::GOLD_M, StorePayment::Tomorrow);
    const int before = ItemManager::Gems();
    app->PassTime(TimeSpan::FromHours(23.5));
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), before + 275);
    app->PassTime(TimeSpan::FromHours(1));
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), before + 275 + 250);
}

TEST_F(SalesTest, AnOpenShopShowsWhatItSellsAsSalesComeAndGo) {
    GoToMap();
    PopupCanvas::Instance()->ShowStoreUI("");
    StepSeconds(3);
    for (int sale = 0; sale < 2; ++sale) {
        EXPECT_TRUE(IsSeen("\"250\""));
        Run(10);
        StepSeconds(4);
        EXPECT_TRUE(IsSeen("\"275\""));
        EXPECT_TRUE(IsSeen("GemMedium/Face/Badge"));
        app->PassTime(TimeSpan::FromHours(1));
        StepSeconds(0.1);
        EXPECT_FALSE(IsSeen("\"275\""));
        EXPECT_FALSE(IsSeen("GemMedium/Face/Badge"));
    }
}

TEST_F(SalesTest, APlannedSaleIsThereForWhoReturnsInTime) {
    const std::vector<SaleInfo> planned = SaleManager::Instance()->GetFutureSales({22, 72});
    EXPECT_NEAR((planned[1].end - planned[1].start).TotalSeconds(), 3 * 3600, 1);
    app->PassTime(TimeSpan::FromHours(23));
    RestartGame();
    EXPECT_GE(SaleManager::GetIAPSale(), int(planned[0].sale));
    app->PassTime(TimeSpan::FromHours(10));
    EXPECT_FALSE(SaleManager::IsIAPSaleOn());
}
