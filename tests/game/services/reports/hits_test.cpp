#include "game/core/kinds/boost_type.h"
#include "game/services/fire.h"
#include "game/services/reports/analytics.h"
#include "platform/analytics/analytics.h"
#include "platform/crash_reports/crash_reports.h"
#include "tests/support/game_fixture.h"
#include "tests/support/reports.h"

namespace orbrush {
namespace {

using Hits = ZibFirebaseAnalytics;

struct Hit {
    std::function<void()> send;
    const char* told;
};

const LevelReport LEVEL{.levelNum = 9000012,
                        .actualLvl = 12,
                        .balls = 31,
                        .score = 4200,
                        .stars = 2,
                        .resultValue = "Win",
                        .duration = 62.5f,
                        .revenue = 4.99,
                        .playCount = 3};
const PaidProduct PACK{
    .transactionId = "T1", .productId = "GemLarge", .name = "Gems", .source = "Shop", .revenueShare = 6.5};
const AdPlacement PLACE{.Placement = "Continue", .UIName = "Button", .Type = "X", .ViewCount = 2};

const Hit HITS[] = {
    {[] { Hits::SendEventHit("Google", "Login", ""); }, R"(Login Name="Google" Result="")"},
    {[] { Hits::SendButtonHit("Tab", "MapButton", "EVENT"); },
     R"(Button Name="Tab" Category="MapButton" Result="EVENT")"},
    {[] { Hits::SendButtonHit("Quest", "MapButton", ""); }, R"(Button Name="Quest" Category="MapButton")"},
    {[] { Hits::ThemeCharacterSelected("Nova", "ThemeCharacterSelected"); },
     R"(ThemeCharacterSelected Name="Nova")"},
    {[] { Hits::SendScreenView("Game-7"); }, R"(screen_view screen_name="Game-7")"},
    {[] { Hits::SendContentSelected("a", "b", 3); },
     R"(select_content content_type="a" item_id="b" value=3)"},
    {[] { Hits::SendGoalHit("COMPLETE_LEVEL_0025", 1.5); }, "GOAL_COMPLETE_LEVEL_0025 value=1.5"},

    {[] { Hits::SendRewardedAdCancelledHit("Video", "Unity", PLACE); },
     R"(ad_cancelled ad_platform="Admob" ad_source="Unity" ad_format="Video" UI.Name="Button" Placement="Continue")"
     R"( Category="X" ViewCount=2 Source="Unity" Type="Video" Name="X-Continue-Button")"},
    {[] { Hits::SendAdLoadError("Banner", "Unity", "none"); },
     R"(ad_load_error Category="Admob" Source="Unity" Type="Banner" Result="none")"},
    {[] { Hits::SendAdViewErrorHit("Banner", "Unity", "none"); },
     R"(ad_view_error Type="Banner" Source="Unity" Result="none")"},
    {[] { Hits::SendAdLoading("Video"); }, R"(ad_loading Category="Admob" Type="Video")"},
    {[] { Hits::SendAdLoaded("Interstitial", "Unity"); },
     R"(ad_loaded Category="Admob" Source="Unity" Type="Interstitial")"},
    {[] { Hits::SendAdShow("Banner", "Unity"); },
     R"(ad_shown Category="Admob" Source="Unity" Type="Banner")"},
    {[] { Hits::SendAdOpened("Banner", "Unity"); },
     R"(ad_opened Category="Admob" Source="Unity" Type="Banner")"},
    {[] { Hits::SendAdClosed("Banner", "Unity"); },
     R"(ad_closed Category="Admob" Source="Unity" Type="Banner")"},
    {[] { Hits::SendAdClicked("Banner", "Unity"); },
     R"(ad_clicked Category="Admob" Source="Unity" Type="Banner")"},
    {[] { Hits::SendCrossPromoClickHit("App", "Icon", "i", "n", "Map"); },
     R"(CrossPromoClicked Category="App" Type="Icon" Name="i" Other="n" Source="Map")"},

    {[] { Hits::SendLevelStartHit(7, 8, 20, "Gameplay"); },
     R"(level_start level=7 ReportingLevel="0007" ActualLevel="0008" Type="Gameplay" Balls=20 LevelSet="Normal")"},
    {[] { Hits::SendLevelMonitorHit(LEVEL, false); },
     R"(level_up level=9000012 ReportingLevel="9000012" ActualLevel="0012" Result="Win" GoldPinRush=1 PlayCount=3)"
     R"( Balls=31 Score=4200 Stars=2 Time=62.5 CrossPromo="WithCrossPromo" value=4.99 LevelSet="Normal")"},
    {[] { Hits::SendLoveTalesLevelHit(2, 4, LEVEL); },
     R"(LoveTales_LevelUp ReportingLevel="9000012" ActualLevel="0012" Name="2.4" Result="Win" Balls=31 Score=4200)"
     R"( Time=62.5 value=4.99)"},
    {[] { Hits::SendWagerLevelHit(3, LEVEL, "x2"); },
     R"(Wager_Levelup ReportingLevel="9000012" ActualLevel="0012" Name="Wager_3" Result="Win" Balls=31 Score=4200)"
     R"( Time=62.5 ModeType="x2" value=4.99)"},
    {[] { Hits::SendBonusWorldMonitorHit(5, 1.5, 0); }, "BonusWorld_LevelUp Score=5 Time=1.5 value=0.0"},
    {[] { Hits::SendWinScreenOpenHit("Meter"); }, R"(win_screen status="Open" win_popup_type="Meter")"},
    {[] { Hits::SendWinScreenExitHit("Tap", "Meter"); },
     R"(win_screen status="Closed" exit_win_menu_text="Tap" win_popup_type="Meter")"},
    {[] { Hits::SendContinueEvent("ContinueShow", "none", 40, true, 9, 2); },
     R"(Continue_V4 Category="ContinueShow" Name="none" Type="SoClose" Coins=40 BoardBalls=9 BoardRows=2)"},
    {[] { Hits::SendWatchAnotherAdCompleteHit(false, 7); },
     R"(WatchAnotherAdOnContinuePopup Result="AdRejected" LevelName=7)"},
    {[] { Hits::SendWatchAnotherAdShowHit(7); }, "WatchAnotherAdOnContinuePopupShow LevelName=7"},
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
    {[] { Hits::SendExtraMovesAddedHit("Shop", 5, 10); },
     R"(earn_virtual_currency virtual_currency_name="ExtraMoves" Name="ExtraMoves" Source="Shop" Coins=10 value=5)"
     R"( LevelSet="Normal")"},
    {[] { Hits::SendLanternBoostCreated(BoostType::Bomb, "c"); }, R"(Lantern Category="c" Name="Bomb")"},
    {[] { Hits::SendInAppPaidHit(PACK); },
     R"(iap_paid transaction_id="T1" item_id="GemLarge" Name="Gems" Source="Shop" value=6.5 currency="USD")"
     R"( LevelSet="Normal")"},
    {[] { Hits::SendInAppCurrency(PACK); },
     R"(currency_purchase transaction_id="T1" item_id="GemLarge" Name="Gems" Source="Shop" value=6.5 currency="USD")"},
    {[] { Hits::SendPurchaseHit(2, "GemLarge", 10); }, R"(Purchase Name="GemLarge" Category=10 Type=2)"},
    {[] { Hits::SendPurchaseFailed("a", "Shop", "b"); },
     R"(PurchaseFailed Name="a" Source="Shop" CurrentProductId="b")"},

    {[] { Hits::SendEventStartHit("Race"); }, R"(Event_Shown Name="Race")"},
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
    {[] { Hits::SendRaceBeginHit(true, 120); }, R"(Race Result="RaceBegin" Category="Start_120")"},
    {[] { Hits::SendRaceFinishHit(120, 130, 2, "Win"); },
     R"(Event_Finish Name="Race" EventStartLevel="120" EventFinishLevel="130" Rank="2" Result="Win")"},
    {[] { Hits::SendRaceHit("2", 130, 60, 90.5); },
     R"(Race Result="2" Category="Finish_130" Time=60.0 ActualTime=90.5)"},
    {[] { Hits::SendStarDuelBeginHit(true, 50); }, R"(StarDuel Result="Begin" Category="Start_50")"},
    {[] { Hits::SendGoldPinDuelBeginHit(false, 50); }, R"(GoldPinDuel Result="Cancel" Category="Start_50")"},
    {[] { Hits::SendCatchTheThiefBeginHit(true, 50); },
     R"(TreassureDash Result="Begin" Category="Start_50")"},
    {[] { Hits::SetDiceRollAddTicket("Shop", 2); }, R"(DiceRollAddTicket Placement="Shop" value=2)"},
    {[] { Hits::DiceRollTicketPurchase(); }, R"(DiceRollTicketPurchase DiceRollIapOnly="IAPOnly")"},
    {[] { Hits::SendWagerEntered(50, 5); }, "Wager Coin_Spend=50 Max_Level=5"},
    {[] { Hits::SendWagerResult(2, 100, 5, "Won"); },
     R"(Wager Attempts=2 Max_Level=5 Coin_Won=100 Result="Won")"},
    {[] { Hits::SendCollectibleEventFinishHit(30, 40, 7); },
     R"(Event_Finish Name="CollectibleEvent" EventStartLevel="30" EventFinishLevel="40" Progress="7")"},
    {[] { Hits::SendLoveTalesEntered(1); }, R"(LoveTales level=0 Name="1.0")"},
    {[] { Hits::SendLoveTalesMapVersion("V1"); }, R"(LoveTales Name="V1")"},
    {[] { Hits::SendDoublePiggyBankHit(true); }, R"(GoldPiggyBank Result="GoldPiggyShown")"},
    {[] { Hits::SendDoublePiggyBankPurchaseHit("Bought", 90); },
     R"(GoldPiggyBank Result="Bought" Category=90)"},
    {[] { Hits::SendTourneyResult("t", 12, 3, 4, 50); },
     R"(tourney_result tourney_id="t" stars="12" league_id=3 league_rank="4" global_rank="50")"},
    {[] { Hits::SendTourneyResult("t", 12, 0, 0, 50); },
     R"(tourney_result tourney_id="t" stars="12" global_rank="50")"},
    {[] { Hits::SendEventRatingHit("Race", "5"); }, R"(event_rating event_name="Race" rating="5")"},
    {[] { Hits::SendDeadUserGiftHit(14, "gift"); }, R"(DeadUserGift inactive_days="14" reward="gift")"},

    {[] { Hits::SendFtueClanEvent("Step2"); }, R"(Clan Name="Step2")"},
    {[] { Hits::SendClanCreateEvent("Open"); }, R"(Clan Name="Create" ClanType="Open")"},
    {[] { Hits::SendClanJoinEvent("Closed"); }, R"(Clan Name="Join" ClanType="Closed")"},
    {[] { Hits::SendClanLeaveEvent(); }, R"(Clan Name="Leave")"},
    {[] { Hits::SendGiftRequestInChatEvent(); }, R"(Clan Name="Request")"},
    {[] { Hits::SendGiveHelpInChatEvent(); }, R"(Clan Name="Help")"},
    {[] { Hits::SendClaimInChatEvent(); }, R"(Clan Name="Claim")"},
    {[] { Hits::SendChatEvent(); }, R"(Clan Name="Send")"},

    {[] { Hits::SendLoginHit("Google"); }, R"(sign_up source_platform="Google")"},
    {[] { Hits::SendShareHit("Win", "7"); }, R"(Share Name="7" Category="Win")"},
    {[] { Hits::SendProfileItemPurchasedEvent("Avatar", "a7"); },
     R"(Profile_Item_Unlocked Name="Avatar" ID="a7")"},
    {[] { Hits::SendSubscriptionPopupEvent("View", 2, "Map"); },
     R"(Vip_Subscription Result="View" UI.Name="V2" Category="Map")"},
    {[] { Hits::SendSubscriptionRewardEvent("Claim", 2); }, R"(Vip_Reward Result="Claim" UI.Name="V2")"},
    {[] { Hits::SendSubscriptionEvent("Buy"); }, R"(Subscription Result="Buy")"},
    {[] { Hits::SendRateUIHit("Stars", "Hello", "Later"); },
     R"(RateUI Name="Stars" Type="Hello" Result="Later")"},
    {[] { Hits::SendLocalNotificationClickEvent("Come back", "EN"); },
     R"(Notification Name="Come back" Type="EN" Result="Clicked")"},
    {[] { Hits::SendLocalNotificationViewEvent("Come back", "EN"); },
     R"(Notification Name="Come back" Type="EN" Result="Viewed")"},
    {[] { Hits::SendLowMemoryHit("e", "Map", "Admob"); },
     R"(LowMemory Category="e" Name="Map" Source="Admob")"},
    {[] { Hits::SendEnableInternetPopUpHit("5", "2"); },
     R"(EnableInternetPopUp CloseTime="5" AdSkipCounter="2" GameStartTime="0" DeviceTime="2026-05-04T10:00:00")"},
    {[] { Hits::SendLogHit("text", "stack", "Error"); },
     R"(ErrorLogs Type="Error" Name="text" Source="stack")"},

    {[] { Hits::SetPreLevelFreeBoostViewHit("P"); },
     R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetPreLevelFreeBoostClickHit("P"); },
     R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="Win")"},
    {[] { Hits::SetPreLevelFreeBoostCompletedHit("P"); },
     R"(ABTest Category="PreLevelFreeBoostUI" Name="P" Type="None" Result="WinCompleted")"},
    {[] { Hits::SetPreLevelViewHit("P"); },
     R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetPreLevelClickHit("P"); },
     R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="Win")"},
    {[] { Hits::SetPreLevelCompletedHit("P"); },
     R"(ABTest Category="PreLevelVideoUI" Name="P" Type="None" Result="WinCompleted")"},
    {[] { Hits::SetContinueBallsViewHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetContinueBallsClickHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="Win")"},
    {[] { Hits::SetContinueBallsCompletedHit("P"); },
     R"(ABTest Category="ContinueBalls" Name="P" Type="None" Result="WinCompleted")"},
    {[] { Hits::SetWinLvlRewardedViewHit("P", "T"); },
     R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="Viewed")"},
    {[] { Hits::SetWinLvlRewardedClickHit("P", "T"); },
     R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="Win")"},
    {[] { Hits::SetWinLvlRewardedCompletedHit("P", "T"); },
     R"(ABTest Category="WinLvlRewardedUI" Name="P" Type="T" Result="WinCompleted")"},
    {[] { Hits::SetRateUIViewHit("P"); }, R"(ABTest Category="RateUI" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetRateUIClickHit("P", "Lose"); },
     R"(ABTest Category="RateUI" Name="P" Type="None" Result="Lose")"},
    {[] { Hits::SetRewardScreenMeterViewHit("P"); },
     R"(ABTest Category="MapRewardScreenMeter" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetEndlessTressureABTest("P"); },
     R"(ABTest Category="EndlessTressure" Name="P" Type="None" Result="Viewed")"},
    {[] { Hits::SetEndlessTressureButtonABTest("P", "Left"); },
     R"(ABTest Category="EndlessTressure" Name="P" Type="None" Result="Left")"},
};

class Reports : public GameTest {
protected:
    Reports() { StartPlatform(*app); }
    const std::vector<AnalyticsEvent>& Events() { return app->Service<Analytics>().Events(); }
};

TEST_F(Reports, EveryHitIsToldLetterForLetter) {
    OpenScene();
    for (const Hit& hit : HITS) {
        const size_t before = Events().size();
        hit.send();
        ASSERT_EQ(Events().size(), before + 1) << hit.told;
        EXPECT_EQ(ToText(Events().back(), COMMON_FACTS), hit.told);
    }
    EXPECT_EQ(app->Service<Analytics>().userProperties.at("sign_up_method"), "Google");
    Hits::DiceRollTicketSpent();
    Hits::SendGoalHit("PAID_USER");
    EXPECT_EQ(ToText(Events().end()[-2]) + " " + ToText(Events().back()), "TicketSpent GOAL_PAID_USER");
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
        Hits::SendAdLoading("Video");
    }
    EXPECT_TRUE(Events().empty() && app->Service<Analytics>().userProperties.empty());
    EXPECT_TRUE(app->Service<CrashReports>().Lines().back().ends_with("Video : SendAdLoading : Admob"))
        << "trouble with advertisements shows all the same";
    Hits::SetAutoCollection(true);
    Hits::SendAdLoading("Banner");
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
