#include "game/core/testers/enhanced_debug_tool.h"
#include "game/economy/app_config.h"
#include "game/reminders/pending_notifications.h"
#include "game/spare/reminders/gift_reminder.h"
#include "game/spare/reminders/spare_reminders.h"
#include "game/text/row_ids.h"
#include "game/ui/text/communicator.h"
#include "platform/analytics/analytics.h"
#include "tests/game/reminders/reminder_fixture.h"
#include "tests/support/reports.h"
#include "tests/support/tester.h"

#include <algorithm>

namespace orbrush {
namespace {

class ComeBack : public ReminderTest {
protected:
    std::vector<double> Hours() const {
        std::vector<double> hours;
        for (const Notification& each : Desktop().All())
            hours.push_back(std::round(HoursUntil(each) * 10) / 10);
        return hours;
    }
    std::vector<std::string> Reported() const {
        std::vector<std::string> hits;
        for (const AnalyticsEvent& event : App().Service<Analytics>().Events())
            if (event.name == "Notification")
                hits.push_back(ToText(event, COMMON_FACTS));
        return hits;
    }
};

TEST_F(ComeBack, IsAskedOfWhoStaysAway) {
    NotificationSources::All().futureSales = [](const std::vector<int>& hours) {
        std::vector<ComingSale> sales;
        for (const int each : hours)
            sales.push_back({App().DeviceTime() + TimeSpan::FromHours(each), "20% Bonus Now", "Psst!"});
        return sales;
    };
    Reminders();
    StepSeconds(10.5);
    EXPECT_TRUE(Hours().empty());
    StepSeconds(1);
    EXPECT_EQ(Hours(), (std::vector<double>{25}));
    StepSeconds(5);
    EXPECT_EQ(Hours(), (std::vector<double>{25, 48, 360, 22, 72}));
    std::vector<std::string> texts = Communicator::GetMissYouNotificationText();
    for (int i = 0; i < 3; ++i) {
        const Notification asked = Desktop().All()[size_t(i)];
        EXPECT_EQ(asked.title, "Orbrush");
        EXPECT_EQ(std::erase(texts, asked.text), 1u) << "not one, or heard before: " << asked.text;
    }
    EXPECT_EQ(Plain(Desktop().All()[3]), "20% Bonus Now | Psst! | currency");

    StartAgain();
    Reminders();
    EXPECT_TRUE(Hours().empty()) << "who is here isn't away";
    ZibSetting::Instance()->userSetting.notificationOn = false;
    StepSeconds(20);
    EXPECT_TRUE(Hours().empty());
    ZibSetting::Instance()->userSetting.notificationOn = true;
    Reminders().Restart();
    StepSeconds(20);
    EXPECT_EQ(Hours().size(), 3u);
}

TEST_F(ComeBack, IsAskedInTheLanguageThatWasChosenLast) {
    Reminders();
    StepSeconds(20);
    ASSERT_EQ(Hours().size(), 3u);
    TextStrings::Instance()->Initialize("DE");
    StepSeconds(20);
    ASSERT_EQ(Hours().size(), 3u);
    const std::vector<std::string> german = Communicator::GetMissYouNotificationText();
    for (const Notification& each : Desktop().All())
        EXPECT_NE(std::ranges::find(german, each.text), german.end()) << each.text;
}

TEST_F(ComeBack, IsScheduledOnceInAWhile) {
    int cancelled = 0;
    LocalNotifications::NotificationCancel.Add([&] { ++cancelled; });
    Desktop().permission = Notifications::Permission::RequestPending;
    Reminders();
    StepSeconds(5);
    EXPECT_EQ(cancelled, 0) << "the player is still being asked";
    Desktop().permission = Notifications::Permission::Denied; // the desktop's own affair
    StepSeconds(1);
    EXPECT_EQ(cancelled, 1);
    EXPECT_TRUE(Reminders().IsNotificationInitializeInThisSession);
    EXPECT_EQ(Desktop().channels.at("zib_pro_orbrush").group, "Main");

    Reminders().ForceInit();
    EXPECT_EQ(cancelled, 1);
    app->PassTime(TimeSpan::FromMinutes(16));
    Reminders().ForceInit();
    EXPECT_EQ(cancelled, 2);
    EXPECT_EQ(Desktop().permissionRequests, 1);
    app->PassTime(TimeSpan::FromHours(25));
    Reminders().ForceInit();
    EXPECT_EQ(Desktop().permissionRequests, 2);
}

TEST_F(ComeBack, ComesAtOnceForTesters) {
    Reminders().isTest = true;
    Reminders().DummyMissYou();
    StepSeconds(3.5);
    Reminders().ScheduleBigBannerNotification();
    ASSERT_EQ(Desktop().All().size(), 4u);
    for (const Notification& each : Desktop().All())
        EXPECT_LE(HoursUntil(each) * 3600, 10);
    EXPECT_EQ(Plain(Desktop().All()[3]), "Please come | Come Back | gameicon");
}

TEST_F(ComeBack, FollowsATesterThroughTime) {
    Reminders();
    Desktop().ReachDesktop();
    MakeTester();
    EnhancedDebugTool::IS_DEVICE_TIME.Set(true);
    EnhancedDebugTool::changeSystemDate.Set(true);
    const auto ahead = [] { return Desktop().File().Read().clockIsAhead; };
    EnhancedDebugTool::SetDateAndTime(App().DeviceTime().ToLocal());
    Step(2);
    const double before = ahead();
    EnhancedDebugTool::SetDateAndTime(App().DeviceTime().ToLocal() + TimeSpan::FromHours(25));
    const int waiting = Reminders().ScheduleRaceStart(3600);
    Step(2);
    EXPECT_NEAR(ahead() - before, 25 * 3600, 5);
    const auto secondsUntil = [&](int id) {
        return Desktop().File().Read().Find(id)->fireTime - App().DeviceTime().ToUnix() - ahead() + before;
    };
    EXPECT_NEAR(secondsUntil(waiting), 0, 5) << "the jump has passed it, so it is due, not a day late";
    EXPECT_NEAR(secondsUntil(Reminders().ScheduleRaceStart(600)), 600, 5) << "from the tester's date on";
}

TEST_F(ComeBack, HasATextForEachTitle) {
    const std::vector<std::string> texts = SpareReminders::GetNewMissYouNotificationText();
    const std::vector<std::string> titles = SpareReminders::GetNewMissYouNotificationTitle();
    ASSERT_EQ(texts.size(), 5u);
    ASSERT_EQ(titles.size(), 5u);
    EXPECT_EQ(titles[2] + " | " + texts[1], TextStrings::Get(rowIds::ID_NOTI_TITLE_13) + " 🤟 | " +
                                                TextStrings::Get(rowIds::ID_NOTI_MSG_12) + " 🍗 🍜");
}

TEST_F(ComeBack, IsReportedWithWhatBroughtThePlayer) {
    Reminders();
    StepSeconds(11);
    Reminders().CancelAllLocalNotifications();
    Reminders().ScheduleRaceStart(60);
    const int pressed = Reminders().ScheduleRaceHalfWay(120);
    Reminders().ScheduleCoinBonanza(7200);
    Reminders().CancelLocalNotification(Reminders().ScheduleWager(90, "Nobody saw this"));
    app->PassTime(TimeSpan::FromMinutes(5));
    Desktop().File().Change([&](NotificationList& list) { list.opened = pressed; });
    StartAgain();
    Reminders();
    StepSeconds(5);
    EXPECT_TRUE(Reported().empty()) << "nobody hears it yet";
    StartPlatform(*app);
    StepSeconds(3);
    EXPECT_EQ(
        Reported(),
        (std::vector<std::string>{
            R"(Notification Name="[Text]: The race is heating up! - Your rivals race on. Hurry to the finish!" Type="English" Result="Clicked")",
            R"(Notification Name="A new race has begun. Can you get there first?" Type="English" Result="Viewed")"}));
    StartAgain();
    StartPlatform(*app);
    Reminders();
    StepSeconds(5);
    EXPECT_TRUE(Reported().empty());
}

TEST_F(ComeBack, CanBeForAGift) {
    GiftReminder::Instance()->ImmediateNotificationMessages = {"One for you", "Another one"};
    GiftReminder::Instance()->ScheduleImmediateNotifications();
    EXPECT_EQ(GiftReminder::ImmediateNotificationNumber(), 0) << "not in the first minute";

    StepSeconds(30);
    std::vector<std::string> seen;
    for (int time = 0; time < 4; ++time) {
        app->PassTime(TimeSpan::FromMinutes(1));
        Reminders().CancelAllLocalNotifications();
        GiftReminder::Instance()->ScheduleImmediateNotifications();
        if (!Desktop().All().empty())
            seen.push_back(Plain(Desktop().All()[0]));
    }
    std::sort(seen.begin(), seen.begin() + 2);
    EXPECT_EQ(seen,
              (std::vector<std::string>{"Free Gift | Another one | gift", "Free Gift | One for you | gift",
                                        "Free Gift | One for you | gift"}));
    EXPECT_EQ(GiftReminder::ImmediateNotificationNumber(), 3);
}

TEST_F(ComeBack, BringsTheGiftThatWasPromised) {
    GiftReminder::Instance()->ImmediateNotificationMessages = {"One for you"};
    ZibSetting::Instance()->userSetting.notificationOn = false;
    app->PassTime(TimeSpan::FromMinutes(1));
    GiftReminder::Instance()->ScheduleImmediateNotifications();
    EXPECT_EQ(GiftReminder::ImmediateNotificationNumber(), 0) << "what wasn't sent doesn't count";
    ZibSetting::Instance()->userSetting.notificationOn = true;
    app->PassTime(TimeSpan::FromMinutes(1));
    GiftReminder::Instance()->ScheduleImmediateNotifications();
    StepSeconds(3);
    app->PassTime(TimeSpan::FromMinutes(6));
    const int gift = LocalNotifications::ImmediateNotificationId();
    for (const auto& [pressed, isGift] :
         {std::pair(gift, true), std::pair(gift, false), std::pair(4711, false)}) {
        AppConfig::ImmediateNotifOpen() = false;
        Desktop().File().Change([=](NotificationList& list) { list.opened = pressed; });
        Reminders().RefreshPause();
        EXPECT_EQ(AppConfig::ImmediateNotifOpen(), isGift) << "once, and for this one only";
    }
}

TEST_F(ComeBack, RemembersWhichOnePromisedSomething) {
    const auto pending = [] { return ZibLocalNotificationManager::Instance(); };
    pending()->SaveNotificationLocal(7, "A", "B", 60, false);
    pending()->SaveNotificationLocal(8, "C", "D", 7200, true);
    StepSeconds(2.1);
    app->PassTime(TimeSpan::FromMinutes(5));
    StartAgain();
    EXPECT_EQ(pending()->LoadPendingNotifications(false).size(), 1u);
    EXPECT_EQ(pending()->LoadPendingNotifications(true).size(), 2u);
    pending()->CancelLocalNotification(7);
    StepSeconds(2.1);
    ASSERT_EQ(pending()->LoadPendingNotifications(true).size(), 1u);
    EXPECT_EQ(pending()->LoadPendingNotifications(true)[0].title, "C");

    const ZibLocalNotificationTemplate read = SpareReminders::FromText("7|||A|||B|||0|||False");
    EXPECT_EQ(SpareReminders::SerializedString(read), "N3x8fEF8fHxCfHx8MHx8fEZhbHNl");
}

} // namespace
} // namespace orbrush
