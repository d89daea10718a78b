#include "game/core/time/unbiased_time.h"
#include "game/economy/buy_dialog.h"
#include "game/services/seasonal_pack_manager.h"
#include "game/shop/packs/pack_theme_item.h"
#include "game/spare/services/season_queries.h"
#include "game/spare/shop/pack_banner_texts.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/environment.h"

using namespace orbrush;
using Packs = SeasonalPackManager;

class PacksTest : public PurchaseTest {
protected:
    PacksTest() { LetGreet({MapStep::ThemePack, MapStep::WelcomePack}); }
    Packs& Seasons() { return *Packs::Instance(); }
    void GoTo(DateTime date) {
        app->PassTime(date - ZibUnbiasedTime::UtcNow());
        Seasons().Refresh();
    }
};

TEST_F(PacksTest, TheSeasonFollowsTheCalendar) {
    int changes = 0;
    Packs::onThemeChange.Add([&] { ++changes; });
    const auto at = [](int month, int day, int hour = 12) {
        return DateTime::Of(2026, month, day, hour, 0, 0, DateKind::Utc);
    };
    for (const auto& [date, season] : {std::pair(at(9, 30), ThemeCode::Regular),
                                       {at(10, 1), ThemeCode::Halloween},
                                       {at(11, 1, 23), ThemeCode::Halloween},
                                       {at(11, 2, 1), ThemeCode::Regular},
                                       {at(12, 1), ThemeCode::Christmas},
                                       {at(12, 31), ThemeCode::Christmas}}) {
        GoTo(date);
        EXPECT_EQ(Seasons().season, season) << FormatText(date);
    }
    EXPECT_EQ(changes, 3);
    {
        const Environment newYork({{"TZ", "America/New_York"}}); // where it is still morning
        EXPECT_LT(Seasons().GetChristmasSaleTimeRemaining(), TimeSpan::FromHours(12));
    }
    app->PassTime(TimeSpan::FromHours(13)); // while the map stands open
    EXPECT_EQ(Seasons().GetSaleTimeRemaining(Packs::CHRISTMAS), "");
    Packs::ThemeForTest() = ThemeCode::Easter;
    Seasons().Refresh();
    EXPECT_EQ(Seasons().season, ThemeCode::Easter);
}

TEST_F(PacksTest, TheNextOfferFollowsWhatBecameOfTheLastOne) {
    const auto next = [](int step, int ignored, bool bought) {
        ThemePack last(step, 0, ignored, 1, ThemeCode::Valentines);
        last.purchased = bought;
        const ThemePack offer = last.Next(1, ThemeCode::Valentines);
        return std::pair(offer.BillingId, offer.NotPurchasedCount);
    };
    EXPECT_EQ(next(1, 0, false), std::pair(0, 1));
    EXPECT_EQ(next(0, 1, false), std::pair(0, 2));
    EXPECT_EQ(next(1, 0, true), std::pair(2, 1));
    EXPECT_EQ(next(2, 1, true), std::pair(2, 1));
    EXPECT_EQ(next(2, 3, false), std::pair(2, 4));
    EXPECT_EQ(next(2, 4, false), std::pair(1, 1));
}

TEST_F(PacksTest, ASeasonsOfferEndsWhenItIsBought) {
    Reach(30);
    Packs::ThemeForTest() = ThemeCode::Valentines;
    GoToMap();
    ASSERT_TRUE(Seasons().IsPackLive());
    EXPECT_EQ(Seasons().GetThemePackBillingId(), Ids::DEAL_PACK_2);
    EXPECT_TRUE(IsSeen("ValentinesPack2"));
    Tap("ValentinesPack2/Card/Buy");
    Books().Confirm(StorePayment::AtOnce);
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("ValentinesPack2"));
    EXPECT_FALSE(Seasons().IsPackLive());
    app->PassTime(TimeSpan::FromDays(1.5));
    Seasons().CheckCurrentThemePack();
    EXPECT_FALSE(Seasons().IsPackLive());
    app->PassTime(TimeSpan::FromDays(1));
    Seasons().CheckCurrentThemePack();
    EXPECT_EQ(Seasons().GetThemePackBillingId(), Ids::DEAL_PACK_3);
}

TEST_F(PacksTest, AnOfferOfAWrongDateGivesWayToTodays) {
    Reach(30);
    Packs::ThemeForTest() = ThemeCode::Valentines;
    for (const double days : {0, 365, -365}) {
        app->PassTime(TimeSpan::FromDays(days));
        EXPECT_FALSE(Seasons().IsPackLive());
        GoToMap();
        EXPECT_TRUE(Seasons().IsPackLive());
        EXPECT_LE(Seasons().CurrentPackRemaingTime().TotalDays(), 1);
    }
}

TEST_F(PacksTest, APaymentThatComesBeforeTheMapIsSeenCountsForItsOffer) {
    Reach(30);
    Packs::ThemeForTest() = ThemeCode::Valentines;
    GoToMap();
    Buy(Ids::DEAL_PACK_2, StorePayment::Tomorrow);
    app->PassTime(TimeSpan::FromHours(25));
    KillAndReturn();
    ASSERT_TRUE(Seasons().CurrentThemePackData);
    EXPECT_TRUE(Seasons().CurrentThemePackData->purchased);
}

TEST_F(PacksTest, AnOfferSellsWhatItShows) {
    Reach(40);
    GoToMap();
    for (const char* product : {Ids::GOLD_L, Ids::WELCOME_PACK}) {
        BuyDialog::Instance()->BuyItem(product, "", "", false, "Test");
        StepSeconds(4); // a new pack can't be closed at once
        Tap("ZibDialog/Buy");
        ASSERT_TRUE(Books().OpenSheet());
        EXPECT_EQ(Books().OpenSheet()->product.sku, ZibBillingExtensions::Sku(product));
        Books().Confirm(StorePayment::AtOnce);
        StepSeconds(1);
    }
    EXPECT_TRUE(Packs::IsPackPurchased(Packs::WELCOME));
    EXPECT_EQ(BuyDialog::Instance()->GetProbableProductSkuPacks(), Ids::PREMIUM_PACK);
}

TEST_F(PacksTest, TellHowManyLikeThem) {
    struct Case {
        std::string (*line)();
        BannerNumber friends;
        bool isKept, isInPercent;
    };
    const Case cases[] = {
        {SpecialPackExtras::GetWelcomePackBannerText,
         {"SpecialPackExtras.WelcomeFrndNum", 5, 11},
         true,
         true},
        {PackBannerTexts::GetPremiumPackBannerText, PackBannerTexts::PremFrndNum, true, true},
        {PackBannerTexts::GetChristmasPackBannerText, PackBannerTexts::ChrisFrndNum, false, false},
    };
    for (const Case& each : cases) {
        std::set<bool> hasPercent;
        for (int i = 0; i < 40; ++i)
            hasPercent.insert(each.line().find('%') != std::string::npos);
        EXPECT_EQ(hasPercent.size(), each.isInPercent ? 2u : 1u);
        EXPECT_EQ(app->obscuredStore->GetInt(each.friends.key) > 0, each.isKept);
    }
}

TEST_F(PacksTest, KnowWhenTheyWereSeen) {
    EXPECT_FALSE(SeasonQueries::GetPackSeenTime(Packs::PREMIUM));
    Packs::SetPackSeen(Packs::PREMIUM);
    ASSERT_TRUE(SeasonQueries::GetPackSeenTime(Packs::PREMIUM));
    EXPECT_EQ(SeasonQueries::GetPackSeenTime(Packs::PREMIUM)->Date(), ZibUnbiasedTime::UtcNow().Date());
}
