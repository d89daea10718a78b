#include "game/core/time/event_manager.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/level/ending/pending_win.h"
#include "game/level/level_news.h"
#include "game/map/map_ui.h"
#include "game/services/adv_manager.h"
#include "game/services/fire.h"
#include "game/spare/core/spare_clock.h"
#include "game/wheels/spin_wheel_button.h"
#include "game/wheels/spin_wheel_in_game_ui.h"
#include "game/wheels/spin_wheels.h"
#include "platform/notifications/notifications.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/shop/purchase_fixture.h"

#include <algorithm>
#include <map>

namespace orbrush {
namespace {

class Wheels : public PurchaseTest {
protected:
    static constexpr int LEVEL = 33;
    static constexpr const char *DAILY = "SpinWheelUI", *PREMIUM = "SpinWheelUI_Premium";

    Wheels() { LetGreet({MapStep::SpinWheel}); }
    SpinWheels& Wheel() { return *SpinWheels::Instance(); }
    void OpenMap(int level = LEVEL) {
        Reach(level);
        ZibLoading::Instance()->ShowLevelLoadingEffect(Constants::Levels::MAP);
        ASSERT_TRUE(Arrives(Constants::Levels::MAP));
        StepSeconds(1.5);
    }
    void Appears(const std::string& thing, double seconds = 20) {
        ASSERT_TRUE(WaitFor([&] { return IsSeen(thing); }, seconds)) << thing << "\n"
                                                                     << DescribeScreen(false);
        StepSeconds(1);
    }
    bool IsReminderWaiting() {
        const std::vector<Notification>& all = app->Service<Notifications>().All();
        return std::ranges::any_of(all, [&](const Notification& each) {
            return each.title.find("Your free spin is ready!") != std::string::npos &&
                   each.fireTime > app->DeviceTime().ToUnix();
        });
    }
    void OfferNoPremium() { app->obscuredStore->SetBool("CanShowPremiumSpinWheel", false); }
    /// All that spins can bring, in one figure each.
    std::map<std::string, int> Wealth() {
        std::map<std::string, int> all{{"gems", ItemManager::Gems()}};
        for (BoostType boost :
             {BoostType::Bomb, BoostType::Magic, BoostType::ThunderBubble, BoostType::Fireball})
            all[std::to_string(int(boost))] = BoostManager::Instance()->GetBoostCount(boost);
        return all;
    }
};

TEST_F(Wheels, DrawByTheirWeights) {
    const auto draw = [](WheelKind kind) {
        std::map<int, int> drawn;
        for (int i = 0; i < 14000; ++i)
            ++drawn[WheelTable::DrawSegment(kind)];
        return drawn;
    };
    Reach(1);
    std::map<int, int> daily = draw(WheelKind::Daily);
    EXPECT_EQ(daily[0] + daily[1] + daily[4] + daily[6], 0) << "boosters that nobody can use yet";
    EXPECT_NEAR(daily[5], 14000 / 6, 250);
    Reach(60);
    daily = draw(WheelKind::Daily);
    EXPECT_NEAR(daily[0], 2000, 200) << "there are few";
    EXPECT_NEAR(daily[5], 1000, 150);
    BoostManager::Instance()->AddBoost(BoostType::Bomb, 6, false, ReasonLabel::Testing, false, 0);
    EXPECT_NEAR(draw(WheelKind::Daily)[0], 1077, 150);
    EXPECT_NEAR(draw(WheelKind::Paid)[3], 4200, 300);
}

TEST_F(Wheels, AFreeSpinIsPaidOnceWheneverTheGameDies) {
    OfferNoPremium();
    for (double dies : {0.0, 2.0, 9.5, 10.5, 12.0}) { // seconds after the press
        SCOPED_TRACE(dies);
        ZibEventManager::Instance()->DeRegisterEvent(SpinWheels::SPIN_WHEEL);
        OpenMap();
        Appears(DAILY);
        const auto before = Wealth();
        if (dies > 0) {
            Tap("SpinButton");
            StepSeconds(dies);
        }
        KillAndReturn();
        StepSeconds(4);
        EXPECT_EQ(ItemManager::Spins(), dies == 0) << "a spin that wasn't used is still there";
        const auto after = Wealth();
        int gains = 0;
        for (const auto& [name, count] : after) {
            EXPECT_GE(count, before.at(name)) << name;
            gains += count > before.at(name);
        }
        EXPECT_TRUE(dies == 0 ? gains == 0 : gains == 1 || gains == 2) << gains;
        EXPECT_TRUE(PendingGifts::All().empty());
        EXPECT_FALSE(IsSeen(DAILY)) << "once a day is enough";
        EXPECT_TRUE(dies == 0 || IsReminderWaiting());
        if (dies == 0)
            ItemManager::Instance()->SpendSpin(1);
    }
}

/// As by a damaged save, or a clock at the end of all dates.
TEST_F(Wheels, OpenAlsoWhenTheirFreeSpinIsDueForEver) {
    OfferNoPremium();
    SpareClock::ResetEventTo(SpinWheels::SPIN_WHEEL, 0, ZibUnbiasedTime::UtcNow());
    OpenMap();
    Appears(DAILY);
    EXPECT_EQ(ItemManager::Spins(), 1);
    StepSeconds(3);
    EXPECT_TRUE(IsSeen("SpinButton"));
}

TEST_F(Wheels, OpenOverTheMapFromTheGiftPage) {
    LetGreet({});
    OpenMap();
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    StepSeconds(2);
    app->world.Find<SpinWhellSpecialRewardItem>()->OnClick();
    Appears(DAILY);
    EXPECT_TRUE(MapUI::Instance()->IsMapUIActive()) << "the page would cover it";
}

TEST_F(Wheels, MoreSpinsCostMoreAndMoreUntilTheNextDay) {
    OfferNoPremium();
    app->obscuredStore->SetInt("Gems", 55);
    OpenMap();
    Appears(DAILY);
    Wheel().UseSpin();
    for (int price : {20, 30}) {
        EXPECT_EQ(Wheel().GetSpinPrice(1), price);
        const int gems = ItemManager::Gems();
        ASSERT_TRUE(Wheel().TryBuySpin(price));
        EXPECT_FALSE(Wheel().TryBuySpin(price)) << "one at a time";
        EXPECT_EQ(ItemManager::Gems(), gems - price);
        Wheel().UseSpin();
    }
    EXPECT_EQ(Wheel().GetSpinPrice(1.25f), 50);
    EXPECT_FALSE(Wheel().TryBuySpin(40)) << "5 are left";
    EXPECT_EQ(ItemManager::Gems(), 5);
    EXPECT_EQ(ItemManager::Spins(), 0);
    app->PassTime(TimeSpan::FromHours(25));
    EXPECT_TRUE(Wheel().GrantFreeSpin());
    EXPECT_EQ(Wheel().GetSpinPrice(1), 20);
}

TEST_F(Wheels, ABoughtSpinIsStillThereTheNextDayAndTheFreeOneFollows) {
    OfferNoPremium();
    app->obscuredStore->SetInt("Gems", 55);
    OpenMap();
    Appears(DAILY);
    Wheel().UseSpin();
    ASSERT_TRUE(Wheel().TryBuySpin(20));
    app->PassTime(TimeSpan::FromHours(25));
    EXPECT_FALSE(Wheel().GrantFreeSpin());
    Wheel().UseSpin();
    EXPECT_TRUE(Wheel().GrantFreeSpin());
    EXPECT_EQ(ItemManager::Spins(), 1);
}

TEST_F(Wheels, APremiumSpinThatIsPaidForLateTurnsAtTheNextVisit) {
    OpenMap();
    Appears(DAILY);
    Tap("SpinButton");
    Appears(PREMIUM);
    const int gems = ItemManager::Gems();
    Tap("Buy");
    EXPECT_FALSE(IsSeen("SpinWheelUI_Premium/CloseButton"));
    Books().Confirm(StorePayment::Refused);
    StepSeconds(1);
    EXPECT_EQ(ItemManager::Gems(), gems);
    Tap("PurchaseFailed/card/Ok");
    Tap("Buy");
    Books().Confirm(StorePayment::Tomorrow);
    Appears("SpinWheelUI_Premium/CloseButton");
    app->scenes.Load("Menu");
    StepSeconds(1);

    app->PassTime(TimeSpan::FromDays(1));
    StepSeconds(6);
    EXPECT_EQ(SpinWheels::Owed(WheelKind::Paid), 1);
    EXPECT_EQ(ItemManager::Gems(), gems + 100) << "the coins that come with it";
    KillAndReturn();
    EXPECT_TRUE(IsSeen(PREMIUM));
    ASSERT_TRUE(WaitFor([&] { return !IsSeen(PREMIUM); }, 25));
    EXPECT_EQ(SpinWheels::Owed(WheelKind::Paid), 0);
    EXPECT_EQ(ItemManager::Gems(), gems + 150) << "the first one is the jackpot";
    EXPECT_FALSE(Wheel().CanShowAutospin()) << "the offers rest for two days";
    KillAndReturn();
    EXPECT_EQ(ItemManager::Gems(), gems + 150);
}

TEST_F(Wheels, ThreeVideosEarnASpinAndALostOneCostsNothing) {
    OpenMap();
    Appears(DAILY);
    Tap("SpinWheelUI/CloseButton");
    StepSeconds(1);
    ItemManager::Instance()->SpendSpin(1);
    SpinWheels::SetPendingWheel(WheelKind::Video);
    Tap("SpinWheelButton");
    Appears(PREMIUM);
    ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    StepSeconds(1);
    Tap("Watch");
    StepSeconds(1);
    PressBack();
    StepSeconds(3);
    EXPECT_EQ(SpinWheels::AdsWatched(), 0);
    EXPECT_TRUE(IsSeen("SpinWheelUI_Premium/CloseButton"));

    app->obscuredStore->SetInt("AdsWatched", 2);
    ASSERT_TRUE(WaitFor([] { return AdvManager::HasRewardedVideo(); }));
    StepSeconds(1);
    Tap("Watch");
    ASSERT_TRUE(WaitFor([&] { return IsSeen("CollectButton"); }));
    const int gems = ItemManager::Gems();
    Tap("CollectButton");
    KillAndReturn();
    ASSERT_TRUE(IsSeen(PREMIUM)) << "it was earned";
    ASSERT_TRUE(WaitFor([&] { return !IsSeen(PREMIUM); }, 25));
    EXPECT_EQ(ItemManager::Gems(), gems + 20);
    EXPECT_FALSE(SpinWheels::IsAnyOwed());
}

TEST_F(Wheels, TheMakersLimitHowOftenThePremiumWheelIsOffered) {
    ASSERT_TRUE(WaitFor([] { return ZibFire::IsReady(); }));
    StepSeconds(1);
    RemoteConfig& remote = app->Service<RemoteConfig>();
    const auto offers = [&](const std::string& config) {
        remote.Activate({{"spin_wheel_config", config}});
        int count = 0;
        while (count < 12 && Wheel().OfferPremium() == WheelKind::Paid)
            ++count;
        return count;
    };
    EXPECT_EQ(offers("{}"), 12) << "there is no limit";
    EXPECT_EQ(offers(R"({"isOn":true,"isOnUnPaidusers":true})"), 5);
    Reach(200);
    EXPECT_EQ(Wheel().OfferPremium(), WheelKind::Video);

    LocalAnalytics::Instance()->LocalData.IapRevenue = LocalAnalytics::Instance()->LocalData.TierValue = 9;
    app->obscuredStore->SetInt("PremiumSpinWheelShownCount", 0);
    app->obscuredStore->SetInt("SpinPurchasedCount", 2);
    const std::string paid = R"({"isOn":true,"isOnPaidusers":true})";
    EXPECT_EQ(offers(paid), 3);
    app->PassTime(TimeSpan::FromDays(4));
    EXPECT_EQ(offers(paid), 0);
    app->PassTime(TimeSpan::FromDays(2));
    EXPECT_EQ(offers(paid), 3);
}

TEST_F(Wheels, ATenthLevelBringsOneThatWaitsUntilItIsTurnedOrClosed) {
    const auto owed = [] { return App().obscuredStore->GetInt(SpinWheelInGameUI::PP_OWED); };
    for (const auto& [level, count] : {std::pair{15, 0}, {16, 1}, {17, 1}, {26, 2}}) {
        Reach(level);
        PendingWin::Store({.level = level, .score = 1000, .stars = 1, .playCount = 1, .isNewest = true});
        PendingWin::Complete();
        EXPECT_EQ(owed(), count) << level;
    }
    app->scenes.Load("Map");
    StepSeconds(2);
    LevelNews::WinShown({});
    Appears("SpinWheelInGame/SpinButton");
    const int spins = ItemManager::Spins();
    Tap("SpinWheelInGame/SpinButton");
    EXPECT_EQ(owed(), 1);
    ASSERT_TRUE(WaitFor([&] { return !IsSeen("SpinWheelInGame"); }, 25));
    EXPECT_EQ(ItemManager::Spins(), spins) << "it needs none";
    LevelNews::WinShown({});
    Appears("SpinWheelInGame/CloseButton");
    Tap("SpinWheelInGame/CloseButton");
    EXPECT_EQ(owed(), 0) << "it does not come again";
}

} // namespace
} // namespace orbrush
