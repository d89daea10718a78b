#include "game/ads/ad_reports.h"
#include "game/core/kinds/boost_type.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "game/spare/services/reports/spare_reports.h"
#include "platform/analytics/analytics.h"
#include "platform/crash_reports/crash_reports.h"
#include "tests/support/game_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using Hits = ZibFirebaseAnalytics;

const PaidProduct PACK{
    .transactionId = "T1", .productId = "GemLarge", .name = "Gems", .source = "Shop", .revenueShare = 6.5};
const AdPlacement PLACE{.Placement = "Continue", .UIName = "Button", .Type = "X", .ViewCount = 2};

const ToldReport HITS[] = {
    {[] { Hits::SendEventHit("Google", "Login", ""); }, R"(Login Name="Google" Result="")"},
    {[] { Hits::SendButtonHit("Tab", "MapButton", "EVENT"); },
     R"(Button Name="Tab" Category="MapButton" Result="EVENT")"},
    {[] { Hits::SendButtonHit("Quest", "MapButton", ""); }, R"(Button Name="Quest" Category="MapButton")"},
    {[] { Hits::SendScreenView("Game-7"); }, R"(screen_view screen_name="Game-7")"},
    {[] { Hits::SendGoalHit("COMPLETE_LEVEL_0025", 1.5); }, "GOAL_COMPLETE_LEVEL_0025 value=1.5"},
    {[] { Hits::SendRewardedAdCancelledHit("Video", "Unity", PLACE); },
     R"(ad_cancelled ad_platform="Admob" ad_source="Unity" ad_format="Video" UI.Name="Button" Placement="Continue")"
     R"( Category="X" ViewCount=2 Source="Unity" Type="Video" Name="X-Continue-Button")"},
    {[] { Hits::SendLevelStartHit(7, 8, 20, "Gameplay"); },
     R"(level_start level=7 ReportingLevel="0007" ActualLevel="0008" Type="Gameplay" Balls=20 LevelSet="Normal")"},
    {[] { Hits::SendLevelMonitorHit(LEVEL_REPORT, false); },
     R"(level_up level=9000012 ReportingLevel="9000012" ActualLevel="0012" Result="Win" GoldPinRush=1 PlayCount=3)"
     R"( Balls=31 Score=4200 Stars=2 Time=62.5 CrossPromo="WithCrossPromo" value=4.99 LevelSet="Normal")"},
    {[] { Hits::SendContinueEvent("ContinueShow", "none", 40, true, 9, 2); },
     R"(Continue_V4 Category="ContinueShow" Name="none" Type="SoClose" Coins=40 BoardBalls=9 BoardRows=2)"},
    {[] { Hits::SendMissingBubble(7, 99); }, "missing_bubble special_id=99 level=7"},
    {[] { Hits::SendCurrencyAddedHit(5, "QuestGift"); },
     R"(earn_virtual_currency virtual_currency_name="Gems" Name="Gems" Source="QuestGift" Coins=5 value=5)"
     R"( LevelSet="Normal")"},
    {[] { Hits::SendCurrencySpendHit(5, "ContinueBuy"); },
     R"(spend_virtual_currency virtual_currency_name="Gems" Name="Gems" Source="ContinueBuy" Coins=5 value=5)"
     R"( LevelSet="Normal")"},
    {[] { Hits::SendBoostAddedHit(BoostType::Bomb, "LocalGift", 2, 30); },
     R"(earn_virtual_currency virtual_currency_name="Boost_Bomb" Name="Boost_Bomb" Source="LocalGift" Coins=30)"
     R"( value=2 LevelSet="Normal")"},
    {[] { Hits::SendBoostSpendHit(BoostType::Bomb); },
     R"(spend_virtual_currency virtual_currency_name="Boost_Bomb" Name="Boost_Bomb" value=1 LevelSet="Normal")"},
    {[] { Hits::SendInAppPaidHit(PACK); },
     R"(iap_paid transaction_id="T1" item_id="GemLarge" Name="Gems" Source="Shop" value=6.5 currency="USD")"
     R"( LevelSet="Normal")"},
    {[] { Hits::SendInAppCurrency(PACK); },
     R"(currency_purchase transaction_id="T1" item_id="GemLarge" Name="Gems" Source="Shop" value=6.5 currency="USD")"},
    {[] { Hits::SendPurchaseFailed("a", "Shop", "b"); },
     R"(PurchaseFailed Name="a" Source="Shop" CurrentProductId="b")"},
    {[] { Hits::SendEventStartHit("Race"); }, R"(Event_Shown Name="Race")"},
    {[] { Hits::SendEventBeginHit("Duel", false, 50); }, R"(Duel Result="Cancel" Category="Start_50")"},
    {[] { Hits::SendEventFinishHit("KeyRush", 3, 10, "Lost"); },
     R"(Event_Finish Name="KeyRush" Progress="3" Target="10" Result="Lost")"},
    {[] { Hits::SendEventEndHit({.eventName = "Candy", .eventType = "Timed"}); },
     R"(Event_End Name="Candy" EventType="Timed")"},
    {[] {
         Hits::SendEventEndHit({.eventName = "Candy",
                                .eventType = "Timed",
                                .result = "Win",
                                .other = "o",
                                .playTime = 0,
                                .levelsPlayed = 1,
                                .taskDone = 2,
                                .totalTask = 4,
                                .completionRate = 0});
     },
     R"(Event_End Name="Candy" EventType="Timed" PlayTime=0 LevelsPlayed=1 TaskDone=2 TotalTask=4 CompletionRate=0.0)"
     R"( Result="Win" Other="o")"},
    {[] { Hits::SendLoginHit("Google"); }, R"(sign_up source_platform="Google")"},
    {[] { Hits::SendProfileItemPurchasedEvent("Avatar", "a7"); },
     R"(Profile_Item_Unlocked Name="Avatar" ID="a7")"},
    {[] { Hits::SendLocalNotificationClickEvent("Come back", "EN"); },
     R"(Notification Name="Come back" Type="EN" Result="Clicked")"},
    {[] { Hits::SendLocalNotificationViewEvent("Come back", "EN"); },
     R"(Notification Name="Come back" Type="EN" Result="Viewed")"},
    {[] { Hits::SendLowMemoryHit("e", "Map", "Admob"); },
     R"(LowMemory Category="e" Name="Map" Source="Admob")"},
    {[] { Hits::SetContinueBallsViewHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetContinueBallsClickHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="Win")"},
    {[] { Hits::SetContinueBallsCompletedHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="WinCompleted")"},
};

// What nobody sends today.
const ToldReport SPARE_HITS[] = {
    {[] { SpareReports::SendContentSelected("a", "b", 3); },
     R"(select_content content_type="a" item_id="b" value=3)"},
    {[] { SpareReports::SendBonusWorldMonitorHit(5, 1.5, 0); },
     "BonusWorld_LevelUp Score=5 Time=1.5 value=0.0"},
    {[] { SpareReports::SendWagerEntered(50, 5); }, "Wager Coin_Spend=50 Max_Level=5"},
    {[] { SpareReports::SendWinScreenOpenHit("Meter"); },
     R"(win_screen status="Open" win_popup_type="Meter")"},
    {[] { SpareReports::SendWinScreenExitHit("Tap", "Meter"); },
     R"(win_screen status="Closed" exit_win_menu_text="Tap" win_popup_type="Meter")"},
    {[] { SpareReports::SendWatchAnotherAdCompleteHit(false, 7); },
     R"(WatchAnotherAdOnContinuePopup Result="AdRejected" LevelName=7)"},
    {[] { SpareReports::SendWatchAnotherAdShowHit(7); }, "WatchAnotherAdOnContinuePopupShow LevelName=7"},
    {[] { SpareReports::SendExtraMovesAddedHit("Shop", 5, 10); },
     R"(earn_virtual_currency virtual_currency_name="ExtraMoves" Name="ExtraMoves" Source="Shop" Coins=10 value=5)"
     R"( LevelSet="Normal")"},
    {[] { SpareReports::SendLanternBoostCreated(BoostType::Bomb, "c"); },
     R"(Lantern Category="c" Name="Bomb")"},
    {[] { SpareReports::SendPurchaseHit(2, "GemLarge", 10); },
     R"(Purchase Name="GemLarge" Category=10 Type=2)"},
    {[] { SpareReports::SendEventRatingHit("Race", "5"); }, R"(event_rating event_name="Race" rating="5")"},
    {[] { SpareReports::SendRateUIHit("Stars", "Hello", "Later"); },
     R"(RateUI Name="Stars" Type="Hello" Result="Later")"},
    {[] { SpareReports::SendEnableInternetPopUpHit("5", "2"); },
     R"(EnableInternetPopUp CloseTime="5" AdSkipCounter="2" GameStartTime="0" DeviceTime="2026-05-04T10:00:00")"},
    {[] { SpareReports::SendLogHit("text", "stack", "Error"); },
     R"(ErrorLogs Type="Error" Name="text" Source="stack")"},
    {[] { SpareReports::SetRewardScreenMeterViewHit("P"); },
     R"(ABTest Category="MapRewardScreenMeter" Name="P" Type="None" Result="Viewed")"},
    {[] { SpareReports::SetEndlessTressureABTest("P"); },
     R"(ABTest Category="EndlessTressure" Name="P" Type="None" Result="Viewed")"},
    {[] { SpareReports::SetEndlessTressureButtonABTest("P", "Left"); },
     R"(ABTest Category="EndlessTressure" Name="P" Type="None" Result="Left")"},
};

class Reports : public GameTest {
protected:
    Reports() { StartPlatform(*app); }
    const std::vector<AnalyticsEvent>& Events() { return app->Service<Analytics>().Events(); }
};

TEST_F(Reports, EveryHitIsToldLetterForLetter) {
    ExpectTold(*app, HITS);
    ExpectTold(*app, SPARE_HITS);
    EXPECT_EQ(app->Service<Analytics>().userProperties.at("sign_up_method"), "Google");
    Hits::SendGoalHit("PAID_USER");
    EXPECT_EQ(ToText(Events().back()), "GOAL_PAID_USER");
}

TEST_F(Reports, AnAdvertisementThatIsPaidForIsToldUpToFourTimes) {
    OpenScene();
    for (const char* place : {"Continue", "WinScreen", "WINPOPUP_SPINWHEEL_REWARD"})
        Hits::SendAdPaidHit({AdFormat::Video, "Unity", {.Placement = place}, 0.02, "Exact"});
    std::string names;
    for (const AnalyticsEvent& event : Events()) {
        names += event.name + " ";
        EXPECT_EQ(event.parameters.size(), 13 + COMMON_FACTS);
    }
    const std::string three = "ad_paid_new ad_paid ad_paid_Video ", four = three + "ad_paid_winscreen ";
    EXPECT_EQ(names, three + four + four);
    EXPECT_NE(ToText(Events()[0], COMMON_FACTS)
                  .find(R"(Name="-Continue-" Result="Exact" currency="USD" value=0.02)"),
              std::string::npos);
}

TEST_F(Reports, TheGateIsClosedUntilThePlatformIsReadyAndForWhoIsLeftOut) {
    OpenScene();
    for (bool isReady : {false, true}) {
        ZibFire::State() = {true, isReady};
        Hits::SetAutoCollection(false); // means nothing before the platform is there
        EXPECT_EQ(app->Service<Analytics>().isCollecting, !isReady);
        Hits::SendEventStartHit("Race");
        Hits::Log("app_open");
        Hits::SetUserProperty("a", "b");
        AdReports::SendAdLoading("Video");
    }
    EXPECT_TRUE(Events().empty() && app->Service<Analytics>().userProperties.empty());
    EXPECT_TRUE(app->Service<CrashReports>().Lines().back().ends_with("Video : SendAdLoading : Admob"))
        << "trouble with advertisements shows all the same";
    Hits::SetAutoCollection(true);
    AdReports::SendAdLoading("Banner");
    EXPECT_TRUE(Events().empty());
    Hits::Log("app_open");
    EXPECT_EQ(Events().size(), 1u);
}

TEST_F(Reports, LongNamesAndTextsAreCutBetweenLetters) {
    OpenScene();
    const std::string letters(98, 'x'), fox = "\U0001F98A"; // which takes two units
    Hits::Log("long", {{std::string(41, 'n'), "a"}, {"b", letters + "yz"}, {"c", letters + fox}});
    EXPECT_EQ(ToText(Events().back(), COMMON_FACTS),
              "long " + std::string(40, 'n') + "=\"a\" b=\"" + letters + "y\" c=\"" + letters + "\"");
    EXPECT_TRUE(log.Saw("Invalid parameter name length: 41 for : nnn"));
}

TEST_F(Reports, TheFileKeepsItsSizeAndWholeLines) {
    EventLog& events = app->Service<Analytics>();
    const AnalyticsEvent big{"big", {{"text", std::string(5000, 'x')}, {"n", 1}, {"n", 0.5}}};
    for (size_t written = 0; written < 2 * EventLog::LONGEST_FILE; written += 5000)
        events.Log(big);
    events.Log({"last \"one\"", {}});
    std::ifstream file(events.File());
    size_t size = 0, lines = 0;
    std::string line, last;
    for (; std::getline(file, line); last = line, ++lines) {
        size += line.size() + 1;
        EXPECT_NO_THROW(Json::Parse(line));
    }
    EXPECT_GT(size, EventLog::LONGEST_FILE / 3);
    EXPECT_LE(size, EventLog::LONGEST_FILE);
    EXPECT_GT(lines, 50u);
    EXPECT_EQ(last, R"({"time":"2026-05-04T10:00:00Z","event":"last \"one\"","parameters":{}})");

    std::filesystem::create_directory(events.File() + ".new"); // so that it can't be shortened
    for (size_t written = 0; written < 2 * EventLog::LONGEST_FILE; written += 5000)
        events.Log(big);
    EXPECT_LE(std::filesystem::file_size(events.File()), EventLog::LONGEST_FILE);
}

} // namespace
} // namespace orbrush
