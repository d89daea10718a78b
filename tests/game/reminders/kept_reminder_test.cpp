#include "game/reminders/kept_reminder.h"

#include "tests/game/reminders/reminder_fixture.h"

namespace orbrush {
namespace {

struct Regatta : ZibSingleton<Regatta> {
    int hours = 3; // until it ends
    KeptReminder reminder{"Regatta.NotificationId", [this] {
                              return hours > 0
                                         ? LocalNotifications::Instance()->ScheduleRaceStart(hours * 3600)
                                         : LocalNotifications::NONE;
                          }};
    void Init() override { reminder.KeepFor(*this); }
};

TEST_F(ReminderTest, OneReminderIsKeptForAFeature) {
    const auto hours = [&] {
        std::vector<int> all;
        for (const Notification& each : Desktop().All())
            all.push_back(int(std::round(HoursUntil(each))));
        return all;
    };
    const auto start = [&] {
        Regatta::Instance();
        Reminders(); // takes all back
    };
    start();
    StepSeconds(2);
    EXPECT_EQ(hours(), std::vector{3});
    Regatta::Instance()->hours = 5;
    Regatta::Instance()->reminder.Schedule();
    EXPECT_EQ(hours(), std::vector{5});

    StartAgain();
    EXPECT_TRUE(Regatta::Instance()->reminder.IsPending()) << "from before";
    start();
    StepSeconds(2);
    EXPECT_EQ(hours(), std::vector{3});
    Regatta::Instance()->hours = 0;
    Regatta::Instance()->reminder.Schedule();
    EXPECT_EQ(hours(), std::vector<int>{});
    EXPECT_FALSE(Regatta::Instance()->reminder.IsPending());

    Regatta::Instance()->hours = 3;
    Regatta::Instance()->reminder.Schedule();
    StartAgain();
    Reminders(); // on the same day nobody is asked for permission: all are taken back before features begin
    Regatta::Instance();
    StepSeconds(2);
    EXPECT_EQ(hours(), std::vector{3});
}

struct Picnic : ZibSingleton<Picnic> {
    KeptReminder reminder{"Picnic.NotificationId",
                          [] { return LocalNotifications::Instance()->ScheduleRaceStart(3600); },
                          KeptReminder::AFTER_A_VISIT};
    void Init() override { reminder.KeepFor(*this); }
};

TEST_F(ReminderTest, WhatComesAfterAVisitIsPutOffByTheNextOneAndComesOnce) {
    const auto isWaitingAfter = [this](int minutes) {
        app->PassTime(TimeSpan::FromMinutes(minutes));
        StartAgain();
        Picnic::Instance();
        Reminders();
        StepSeconds(2);
        return !Desktop().All().empty();
    };
    Picnic::Instance()->reminder.Schedule();
    ASSERT_TRUE(isWaitingAfter(40));
    EXPECT_NEAR(HoursUntil(Desktop().All()[0]), 1, 0.01);
    EXPECT_FALSE(isWaitingAfter(61)) << "it has come";
    EXPECT_FALSE(isWaitingAfter(1));
    Picnic::Instance()->reminder.Schedule();
    EXPECT_TRUE(isWaitingAfter(1)) << "the next one";
}

} // namespace
} // namespace orbrush
