#include "engine/app/desktop_calls.h"
#include "platform/notifications/notifications.h"
#include "platform/notifications/program/reminders.h"
#include "platform/push/push_messages.h"
#include "tests/support/game_fixture.h"
#include "tests/support/happens.h"
#include "tests/support/session_bus_fixture.h"

#include <chrono>

namespace orbrush {
namespace {

class RemindersOnDesktop : public SessionBusTest {
protected:
    TemporaryFolder folder;
    NotificationFile file{folder.Path()};

    static double Now() {
        return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
    }
    void Schedule(const std::string& title, double fireTime) {
        file.Change([&](NotificationList& list) {
            list.all.push_back({.title = title,
                                .text = "You & <me>",
                                .smallIcon = "notify_icon_small",
                                .largeIcon = "gameicon",
                                .fireTime = fireTime,
                                .id = ++list.lastId});
        });
    }
};

TEST_F(RemindersOnDesktop, ComeOnceAndInTime) {
    Schedule("An hour late", Now() - 3600);
    Schedule("Days late", Now() - 2 * 86400);
    Schedule("Soon", Now() + 1.5);
    StandInDesktop desktop(StandInDesktop::Dismiss);
    Reminders(folder.Path()).Run(); // to the end, since nothing else is to come
    EXPECT_EQ(desktop.Shown(), (std::vector<std::string>{"An hour late | You &amp; &lt;me&gt;",
                                                         "Soon | You &amp; &lt;me&gt;"}));
    EXPECT_TRUE(file.Read().all.empty());
    EXPECT_EQ(file.Read().opened, 0);
    Reminders(folder.Path()).Run();
    EXPECT_EQ(desktop.Shown().size(), 2u);
}

TEST_F(RemindersOnDesktop, FollowATestersClock) {
    Schedule("Tomorrow", Now() + 86400);
    file.Change([](NotificationList& list) { list.clockIsAhead = 86400; });
    StandInDesktop desktop(StandInDesktop::Press);
    Reminders(folder.Path()).Run();
    EXPECT_EQ(desktop.Shown().size(), 1u);
    EXPECT_EQ(file.Read().opened, 1) << "the game is to know what brought the player";
}

TEST_F(RemindersOnDesktop, AreTakenUpWhenTheirProgramWasKilled) {
    Schedule("Seen", Now() - 60);
    StandInDesktop desktop(StandInDesktop::Press);
    const auto wasShownBy = [&](const std::string& session) {
        file.Change([&](NotificationList& list) {
            list.all[0].shownAs = 7;
            list.shownBy = session;
        });
    };
    SessionBus bus;
    wasShownBy(DesktopNotifications(bus).Session());
    desktop.KeepPressing(7);
    Reminders(folder.Path()).Run();
    EXPECT_EQ(file.Read().opened, 1);
    EXPECT_TRUE(desktop.Shown().empty());

    Schedule("Seen yesterday", Now() - 86400);
    wasShownBy("another session");
    Reminders(folder.Path()).Run();
    EXPECT_TRUE(file.Read().all.empty());
    EXPECT_EQ(file.Read().opened, 1) << "that number now belongs to somebody else's";
}

/// Whatever folders the player has, systemd reads them as they are.
TEST(ReminderAlarm, IsWrittenForSystemd) {
    EXPECT_NE(Alarm::TimerText({1798189200.2, 1798275600})
                  .find("OnCalendar=2026-12-25 09:00:01 UTC\n"
                        "OnCalendar=2026-12-26 09:00:00 UTC\n"),
              std::string::npos);
    setenv("XDG_DATA_HOME", "/a \"b\"\\%h", 1);
    const std::string service = Alarm::ServiceText("/my games/$HOME/%n\nExecStart=x");
    unsetenv("XDG_DATA_HOME");
    EXPECT_NE(service.find(R"(Environment="XDG_DATA_HOME=/a \"b\"\\%%h")"), std::string::npos) << service;
    EXPECT_NE(service.find(R"(ExecStart=:"/my games/$HOME/%%n\nExecStart=x")"), std::string::npos) << service;
}

TEST(ReminderClock, IsMovedWithTheGames) {
    TemporaryFolder saves;
    ApplicationOptions options;
    options.saves = options.secrets = saves.Path();
    Application app(options);
    app.Service<Notifications>().ReachDesktop();
    app.ShiftDeviceTime(TimeSpan::FromHours(25));
    app.Step();
    EXPECT_NEAR(app.Service<Notifications>().File().Read().clockIsAhead, 25 * 3600, 5);
}

class GameOnDesktop : public SessionBusTest {
protected:
    /// What another program of the player does, while the game goes on.
    static void Meanwhile(const std::function<void(SessionBus&)>& call) {
        std::atomic<bool> isDone = false;
        std::thread other([&] {
            SessionBus bus;
            call(bus);
            isDone = true;
        });
        while (!isDone)
            App().Step();
        other.join();
    }
    static int Send(SessionBus& bus, const std::string& value) {
        return sd_bus_call_method(bus.Get(), SessionBus::GAME, SessionBus::GAME_PATH, "org.orbrush.Push",
                                  "Send", nullptr, nullptr, "a{ss}", 2, "AdminGift", value.c_str(), "Other",
                                  "x");
    }
};

TEST_F(GameOnDesktop, IsReachedByItsPlayerOnly) {
    TemporaryFolder saves;
    ApplicationOptions options;
    options.saves = options.secrets = saves.Path();
    Application app(options);
    Meanwhile([](SessionBus& bus) { EXPECT_FALSE(bus.BringGameForward()) << "none runs"; });
    app.Service<SessionBus>().BecomeGame();
    app.Service<PushMessages>().Listen(app.Service<SessionBus>());
    std::vector<std::pair<std::string, std::string>> received;
    app.Service<PushMessages>().MessageReceived.Add(
        [&](const PushMessage& message) { received = message.data; });

    app.SetInBackground(true);
    Meanwhile([](SessionBus& bus) {
        // The game's name is known a moment after it has asked for it.
        EXPECT_TRUE(Happens([&] { return bus.BringGameForward(); }));
    });
    EXPECT_TRUE(app.Service<DesktopCalls>().wantsToBeInFront);

    Meanwhile([](SessionBus& bus) { EXPECT_LT(Send(bus, std::string(5000, 'x')), 0); });
    EXPECT_TRUE(received.empty()) << "too long";
    Meanwhile([](SessionBus& bus) { EXPECT_GE(Send(bus, "{}"), 0); });
    EXPECT_EQ(received,
              (std::vector<std::pair<std::string, std::string>>{{"AdminGift", "{}"}, {"Other", "x"}}));
}

} // namespace
} // namespace orbrush
