#include "engine/base/text.h"
#include "engine/net/http_client.h"
#include "engine/store/row_file.h"
#include "engine/store/sealed_rows.h"
#include "game/core/kinds/boost_type.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/map/map_world_manager.h"
#include "game/progress/played_level.h"
#include "game/spare/services/spare_billing.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/popup_canvas.h"
#include "tests/game/shop/purchase_fixture.h"
#include "tests/support/power_cut.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <stdexcept>

using namespace orbrush;

TEST_F(PurchaseTest, IsGivenOnceWhereverTheGameIsKilled) {
    struct Case {
        const char* killed;
        std::function<void()> buy;
        int coins;
    };
    std::string orderId;
    const auto onlyNoteOrder = [&] { // the game doesn't hear of the payment any more
        Books().Completed = {};
        Books().Completed.Add([&](const StoreOrder& order) { orderId = order.id; });
    };
    const Case cases[] = {
        {"while the store asks", [&] { Ask(Ids::GOLD_M); }, 0},
        {"when it is paid", [&] { Ask(Ids::GOLD_M), onlyNoteOrder(), Books().Confirm(StorePayment::AtOnce); },
         250},
        {"when the game knows of it",
         [&] {
             Ask(Ids::GOLD_M), onlyNoteOrder(), Books().Confirm(StorePayment::AtOnce);
             TransactionHistory().UpdatePurchasedTransactions(orderId, Ids::GOLD_M);
         },
         250},
        {"while the coins fly", [&] { GoToMap(), Buy(Ids::GOLD_M), StepSeconds(0.2); }, 250},
        {"when they have arrived", [&] { GoToMap(), Buy(Ids::GOLD_M), StepSeconds(4); }, 250},
        {"while a payment is pending", [&] { Buy(Ids::GOLD_M, StorePayment::Tomorrow); }, 0},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.killed);
        const int before = ItemManager::Gems();
        const int64_t spent = LocalAnalytics::GetDollarsInAppPurchase();
        each.buy();
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems() - before, each.coins);
        EXPECT_EQ(LocalAnalytics::GetDollarsInAppPurchase() - spent, each.coins ? 5 : 0);
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems() - before, each.coins);
    }
}

/// The disk has what somebody has waited for; of what was written to the log later, a power cut leaves any
/// part.
TEST_F(PurchaseTest, OutlivesAPowerCutAtAnyMoment) {
    namespace fs = std::filesystem;
    GoToMap();
    const int before = ItemManager::Gems();
    const std::string log = saves / "obscured.db-wal";
    TemporaryFolder moments;
    std::vector<uintmax_t> safe; // of the log, at each moment
    const auto remember = [&] {
        const fs::path moment = moments / std::to_string(safe.size());
        safe.push_back(SizeOnDisk(log));
        fs::create_directory(moment);
        for (const fs::directory_entry& entry : fs::directory_iterator(saves.Path()))
            // A second copy that is just being written comes and goes, and nobody would read it.
            if (entry.path().string().find(".copy.new") == std::string::npos && entry.is_regular_file())
                fs::copy(entry, moment);
    };
    Ask(Ids::GOLD_M);
    remember();
    BillingManager::ProductAwarded.Add([&](const std::string&) { remember(); });
    Books().Confirm(StorePayment::AtOnce);
    for (const double seconds : {0.0, 0.3, 4.0}) {
        StepSeconds(seconds);
        remember();
    }
    for (size_t moment = 0; moment < safe.size(); ++moment)
        for (const unsigned part : {0, 2}) { // thirds
            SCOPED_TRACE(std::to_string(moment) + ", " + std::to_string(part));
            app->obscuredStore->Kill();
            app->plainStore->Kill();
            app.reset();
            for (const fs::directory_entry& entry : fs::directory_iterator(saves.Path()))
                if (entry.is_regular_file())
                    fs::remove(entry);
            for (const fs::directory_entry& entry : fs::directory_iterator(moments / std::to_string(moment)))
                fs::copy(entry, saves.Path());
            fs::resize_file(log, safe[moment] + (fs::file_size(log) - safe[moment]) * part / 3);
            app = Start();
            StartToHome(*app);
            StepSeconds(1);
            GoToMap();
            EXPECT_EQ(ItemManager::Gems(), before + (moment > 0 ? 250 : 0));
        }
}

TEST_F(PurchaseTest, IsNeitherLostNorDoubledByADamagedValue) {
    for (const char* damaged : {ItemManager::PP_KEY_GEMS, PendingGifts::PP_KEY_PENDING_GIFTS}) {
        GoToMap();
        const int before = ItemManager::Gems();
        Buy(Ids::GOLD_M);
        StepSeconds(4);
        app.reset();
        RowFile(saves / "obscured.db")
            .Put({SealedRows(ReadFile(saves / "secret").value()).KeyOf(damaged), "no value"});
        app = Start();
        StartToHome(*app);
        GoToMap();
        EXPECT_EQ(app->obscuredStore->Repair(), StoreRepair::Mended);
        EXPECT_EQ(ItemManager::Gems(), before + 250) << damaged;
    }
}

TEST_F(PurchaseTest, WhatFailsToBeGivenIsGivenWholeAtTheNextStart) {
    const int before = ItemManager::Gems();
    BillingManager::GiveBy(Ids::GOLD_M, [](const ZibPurchaseEventArgs&) {
        ItemManager::Instance()->AddGems(100, ReasonLabel::Purchased);
        throw std::runtime_error("half of it");
    });
    Buy(Ids::GOLD_M);
    EXPECT_EQ(ItemManager::Gems(), before);
    EXPECT_EQ(Billing().PastTransactions().With(PurchaseStatus::PURCHASED).size(), 1u);
    EXPECT_EQ(LocalAnalytics::GetDollarsInAppPurchase(), 0);
    for (int start = 0; start < 2; ++start) {
        KillAndReturn();
        EXPECT_EQ(ItemManager::Gems(), before + 250);
        EXPECT_EQ(LocalAnalytics::GetDollarsInAppPurchase(), 5);
    }
}

TEST_F(PurchaseTest, AReportThatIsRepeatedGivesNothing) {
    Buy(Ids::GOLD_S);
    GoToMap();
    const int coins = ItemManager::Gems();
    int news = 0;
    BillingManager::OnPurchasedSuccess.Add([&](const std::string&) { ++news; });
    BillingManager::ProductAwarded.Add([&](const std::string&) { ++news; });
    for (const auto& elsewhere :
         {std::function<void()>([] {}), std::function<void()>([&] { KillAndReturn(); })}) {
        elsewhere();
        Books().RepeatLastReport();
        StepSeconds(3);
        EXPECT_EQ(ItemManager::Gems(), coins);
        EXPECT_EQ(LocalAnalytics::GetDollarsInAppPurchase(), 1);
    }
    EXPECT_EQ(news, 0);
    EXPECT_FALSE(log.Saw("already awarded")) << "stores do that";
}

TEST_F(PurchaseTest, ALatePaymentIsToldAsPendingAndGivenWhenItComes) {
    Buy(Ids::GOLD_L, StorePayment::Tomorrow);
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Payment Pending\""));
    EXPECT_FALSE(IsSeen("PurchaseFailed"));
    EXPECT_FALSE(Billing().IsProcessing());
    const int before = ItemManager::Gems();
    GoToMap();
    app->PassTime(TimeSpan::FromHours(23));
    StepSeconds(5);
    EXPECT_EQ(ItemManager::Gems(), before);
    app->PassTime(TimeSpan::FromHours(2));
    StepSeconds(5);
    EXPECT_EQ(ItemManager::Gems(), before + 520);
}

TEST_F(PurchaseTest, WhoDoesNotPayIsToldOnceAndCanTryAgain) {
    for (int tries = 0; tries < 2; ++tries) {
        Ask(Ids::GOLD_S);
        Ask(Ids::GOLD_XXL); // a second press
        EXPECT_EQ(Books().OpenSheet()->product.sku, ZibBillingExtensions::Sku(Ids::GOLD_S));
        tries == 0 ? Books().Cancel() : Books().Confirm(StorePayment::Refused);
        EXPECT_TRUE(FrostOverlay::HasPopUp()) << "the screen below isn't bare meanwhile";
        StepSeconds(1);
        EXPECT_TRUE(IsSeen("PurchaseFailed"));
        Tap("PurchaseFailed/Ok");
        EXPECT_FALSE(IsSeen("PurchaseFailed"));
    }
    EXPECT_EQ(ItemManager::Gems(), ItemManager::FIRST_GEMS);
    EXPECT_FALSE(log.Saw("still processing"));
}

TEST_F(PurchaseTest, WhoLosesTheNetworkIsToldSo) {
    app->http->SetOnline(false);
    Ask(Ids::GOLD_S);
    StepSeconds(1);
    EXPECT_NE(DescribeScreen(false).find("Please connect to the internet"), std::string::npos);
    EXPECT_FALSE(IsSeen("PurchaseFailed"));
}

TEST_F(PurchaseTest, WithoutTheStoreNothingIsSoldUntilItIsBack) {
    app->http->SetOnline(false);
    RestartGame();
    app->http->SetOnline(false);
    Billing().ForceInit();
    StepSeconds(1);
    EXPECT_FALSE(BillingManager::IsBillingConnected());
    EXPECT_EQ(BillingManager::GetPrice(Ids::GOLD_S), "");
    Ask(Ids::GOLD_S);
    EXPECT_FALSE(Billing().IsProcessing());
    app->http->SetOnline(true);
    EXPECT_TRUE(WaitFor([] { return BillingManager::IsBillingConnected(); }, 60));
}

TEST_F(PurchaseTest, EveryProductHasItsPriceInEveryCountry) {
    const std::vector<InAppProduct>& products = ZibBillingSettings::Instance().inAppProducts;
    EXPECT_EQ(products.size(), 38u);
    for (const char* country : {"", "US", "DE", "JP", "IN", "VN", "SA"}) {
        Books().country = country;
        for (const InAppProduct& product : products) {
            const std::string price = BillingManager::GetPrice(product.productId);
            EXPECT_TRUE(std::ranges::any_of(price, [](char c) { return c >= '1' && c <= '9'; }))
                << product.productId;
            EXPECT_GT(BillingManager::GetTier(product.productId), 0);
        }
    }
    const std::map<std::string, std::string> prices{
        {"US", "$4.99"}, {"DE", "€4.99"}, {"JP", "¥750"}, {"VN", "₫125,000"}, {"XX", "$4.99"}};
    for (const auto& [country, price] : prices) {
        Books().country = country;
        EXPECT_EQ(BillingManager::GetPrice(Ids::GOLD_M), price);
    }
}

TEST_F(PurchaseTest, WhoOftenBuysTheSamePackGetsMoreWithTheNextOne) {
    Reach(11);
    const auto bombs = [] { return BoostManager::Instance()->GetBoostCount(BoostType::Bomb); };
    const auto buy = [&](std::initializer_list<const char*> packs) {
        const int before = bombs();
        for (const char* pack : packs)
            Buy(pack);
        return bombs() - before;
    };
    EXPECT_EQ(buy({Ids::GOLD_S, Ids::GOLD_S, Ids::GOLD_M}), 0);
    EXPECT_EQ(buy({Ids::GOLD_S, Ids::GOLD_S, Ids::GOLD_L, Ids::GOLD_S, Ids::GOLD_M}), 0);
    EXPECT_EQ(buy({Ids::GOLD_S, Ids::GOLD_S, Ids::MINI_BUNDLE, Ids::GOLD_S, Ids::GOLD_M}),
              2); // one of the bundle's
    EXPECT_EQ(buy({Ids::GOLD_M}), 0);
}

TEST_F(PurchaseTest, ASubscriptionRenewsUntilItIsCancelled) {
    const std::string plan = Ids::GOLDEN_SUBSCRIPTION;
    BillingManager::GiveBy(plan, [](const ZibPurchaseEventArgs&) {});
    EXPECT_FALSE(Billing().IsSubscribedTo(plan));
    Billing().PurchaseGoldenSubscription("Test");
    Books().Confirm(StorePayment::AtOnce);
    EXPECT_TRUE(Billing().IsSubscribedTo(plan));
    app->PassTime(TimeSpan::FromDays(16));
    EXPECT_TRUE(Billing().IsSubscribedTo(plan));
    EXPECT_NEAR(SpareBilling::GetRemainingTimeForSubscription(plan).TotalDays(), 5, 0.1);
    Books().CancelSubscription(ZibBillingExtensions::Sku(plan));
    EXPECT_TRUE(Billing().IsSubscribedTo(plan));
    EXPECT_TRUE(Billing().IsSubscriptionCancelled(plan));
    app->PassTime(TimeSpan::FromDays(6));
    EXPECT_FALSE(Billing().IsSubscribedTo(plan));
    EXPECT_TRUE(SpareBilling::IsSubscriptionExpired(plan));
}

/// The pass and the subscription are of no use twice.
TEST_F(PurchaseTest, WhatIsOnItsWayIsNotSoldAgain) {
    Reach(61);
    for (const char* product : {Ids::GOLDEN_PASS, Ids::GOLDEN_SUBSCRIPTION}) {
        SCOPED_TRACE(product);
        Buy(product, StorePayment::Tomorrow);
        StepSeconds(1);
        Tap("\"OK\"");
        StepSeconds(1);
        Ask(product);
        StepSeconds(1);
        EXPECT_FALSE(Books().OpenSheet());
        EXPECT_TRUE(IsSeen("\"Payment Pending\""));
        Tap("\"OK\"");
        StepSeconds(1);
    }
    Buy(Ids::GOLD_S, StorePayment::Tomorrow);
    Ask(Ids::GOLD_S);
    EXPECT_TRUE(Books().OpenSheet()) << "coins are";
}

TEST_F(PurchaseTest, WhatIsPaidWithoutANetworkIsToldAsPending) {
    const int before = ItemManager::Gems();
    Ask(Ids::GOLD_S);
    app->http->SetOnline(false);
    Books().Confirm(StorePayment::AtOnce);
    StepSeconds(1);
    EXPECT_TRUE(IsSeen("\"Payment Pending\""));
    EXPECT_EQ(ItemManager::Gems(), before);
    app->http->SetOnline(true);
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), before + 50);
}

TEST_F(PurchaseTest, OutlivesDamageToTheSavedGameBeforeTheNextStart) {
    const int before = ItemManager::Gems();
    Buy(Ids::GOLD_L);
    StepSeconds(1);
    app.reset();
    std::ofstream(saves / "obscured.db") << std::string(5000, 'x');
    app = Start();
    StartToHome(*app);
    EXPECT_EQ(ItemManager::Gems(), before + 520);
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), before + 520) << "once";
}

/// Else nothing closes it on the map, which has a page of its own for it.
TEST_F(PurchaseTest, TheShopOfALevelGoesWithTheLevel) {
    const Ref<PopupCanvas> popUps = PopupCanvas::Instance();
    PlayedLevel::Open(3);
    ZibLoading::Instance()->ShowLevelLoadingEffect(Constants::Levels::GAME);
    ASSERT_TRUE(Arrives(Constants::Levels::GAME));
    StepSeconds(3);
    popUps->Show(PopupType::DIAMOND_SHOP, "Test");
    StepSeconds(1);
    ASSERT_TRUE(popUps->IsStoreOpen());
    app->SetInBackground(true);
    app->SetInBackground(false);
    StepSeconds(1);
    EXPECT_FALSE(IsSeen("Settings")) << "above it";
    GoToMap();
    EXPECT_FALSE(popUps->IsStoreOpen());

    popUps->Show(PopupType::DIAMOND_SHOP, "Test"); // the map's page
    StepSeconds(1);
    MapWorldManager::Instance()->GetLevelAsync(500);
    StepSeconds(1);
    EXPECT_TRUE(popUps->IsStoreOpen()) << "more of the map has loaded";
}

TEST_F(PurchaseTest, DamagedBooksAreKeptAndTheirSecondCopyIsUsed) {
    const std::string file = (saves / StoreBooks::FILE_NAME).string();
    const int before = ItemManager::Gems();
    Buy(Ids::GOLD_S, StorePayment::Tomorrow);
    std::ofstream(file) << "{\"orders\": [{";
    RestartGame();
    StepSeconds(1);
    EXPECT_TRUE(std::filesystem::exists(file + ".damaged"));
    app->PassTime(TimeSpan::FromHours(25));
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), before + 50);
    for (const char* copy : {"", ".copy"})
        std::ofstream(file + copy) << "{";
    RestartGame();
    StepSeconds(1);
    Buy(Ids::GOLD_S);
    EXPECT_EQ(ItemManager::Gems(), before + 100) << "it opens all the same";
}
