#include "engine/store/obscured_store.h"
#include "game/core/store/preferences.h"
#include "game/core/time/event_manager.h"
#include "game/core/time/interval.h"
#include "game/core/time/mended_dates.h"
#include "game/core/time/unbiased_time.h"
#include "game/spare/core/interval.h"
#include "game/spare/core/spare_clock.h"
#include "game/spare/core/zib_time.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class Timers : public GameTest {
protected:
    static ZibEventManager& Table() { return *ZibEventManager::Instance(); }
    static double HoursLeft(const std::string& name) { return Table().GetTimeRemaining(name).TotalHours(); }
    std::string Stored() const { return app->obscuredStore->GetText("PPKey"); }
};

TEST_F(Timers, OutliveTheGame) {
    Table();
    EXPECT_EQ(Stored(), "{}");
    Table().RegisterEvent("Spin", 0.5f, 86400);
    EXPECT_EQ(Stored(), R"({"Spin":{"lifeTime":86400.0,"nextHit":"2026-05-04T10:00:00.5Z"}})");
    EXPECT_FALSE(Table().IsReady("Spin", true));
    app->obscuredStore->Kill();
    app.reset();
    startsAt = startsAt + TimeSpan::FromHours(60);
    app = Start();
    EXPECT_TRUE(Table().IsReady("Spin", false));
    EXPECT_EQ(Table().GetReadyCount("Spin"), 3);
    Table().ResetEvent("Spin");
    EXPECT_NEAR(HoursLeft("Spin"), 24, 0.01);
}

TEST_F(Timers, AreNotReadyForAMovedDeviceClock) {
    ZibUnbiasedTime::Instance();
    Table().ResetRegisterEventHours("Gift", 12);
    app->ShiftDeviceTime(TimeSpan::FromDays(1));
    app->SetInBackground(true); // to the device's settings and back
    app->SetInBackground(false);
    StepSeconds(1);
    EXPECT_FALSE(Table().IsReady("Gift", true));
    EXPECT_NEAR(HoursLeft("Gift"), 12, 0.01);
}

TEST_F(Timers, DontWaitYearsForAClockThatWentBack) {
    const DateTime today = startsAt;
    const auto startAt = [&](DateTime time) {
        app->obscuredStore->Kill();
        app.reset();
        startsAt = time;
        app = Start();
    };
    startAt(today + TimeSpan::FromDays(3650));
    Table().ForceRegisterEvent("Settings", 12 * 3600);
    startAt(today);
    EXPECT_FALSE(Table().IsReady("Settings", true));
    startAt(today + TimeSpan::FromHours(13));
    EXPECT_TRUE(Table().IsReady("Settings", false));
}

TEST_F(Timers, KeepTheirLifetimeUnlessForced) {
    Table().RegisterEventHours("a", 0, 24);
    EXPECT_TRUE(Table().IsReady("a", false));
    Table().RegisterEventHours("a", 5, 5);
    EXPECT_TRUE(Table().IsReady("a", false));
    Table().ResetRegisterEventHours("a", 12);
    EXPECT_NEAR(HoursLeft("a"), 24, 0.01);
    Table().ForceRegisterEvent("a", 3600);
    EXPECT_NEAR(HoursLeft("a"), 1, 0.01);
    Table().NowEvent("a");
    EXPECT_TRUE(Table().IsReady("a", false));
    SpareClock::ResetEventTo("a", 7200, ZibUnbiasedTime::UtcNow() + TimeSpan::FromHours(1));
    EXPECT_NEAR(HoursLeft("a"), 1, 0.01);
    Table().RegisterEventHours("long first wait", 48, 24);
    EXPECT_NEAR(HoursLeft("long first wait"), 24, 0.01);

    Table().DeRegisterEvent("a");
    EXPECT_TRUE(Table().IsReady("a", true));
    EXPECT_FALSE(Table().IsEventRegistered("a"));
    EXPECT_EQ(HoursLeft("a"), 0);
    Table().ResetEvent("a");
    EXPECT_TRUE(log.Saw("Please register event first: a"));
}

TEST_F(Timers, IntervalsHoldBothEnds) {
    const Interval rounded(2.5, 3.5);
    EXPECT_EQ(rounded.start, 2);
    EXPECT_EQ(rounded.end, 4);
    bool seen[3] = {};
    for (int i = 0; i < 100; ++i) {
        const int picked = rounded.PickRandom();
        ASSERT_TRUE(rounded.Contains(picked));
        seen[picked - 2] = true;
    }
    EXPECT_TRUE(seen[0] && seen[1] && seen[2]);
    EXPECT_EQ(Interval(5, 3).Size(), -2);
    EXPECT_TRUE(log.Saw("Invalid interval: (5,3)"));

    const DateInterval christmas(2026, 12, 24, 2026, 12, 26);
    EXPECT_TRUE(christmas.Contains(DateTime::Of(2026, 12, 26, 23, 59, 59)));
    EXPECT_FALSE(christmas.Contains(DateTime::Of(2026, 12, 27)));
    EXPECT_FALSE(christmas.IsLive());
    EXPECT_TRUE(DateInterval(2026, 5, 4, 2026, 5, 4).IsLive());
    EXPECT_EQ(ZibTime::ToUnixTime(ZibTime::FromUnixTime(1777888800123)), 1777888800123);
}

TEST_F(Timers, DatesOfAWrongClockAreMended) {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    const TimeSpan day = TimeSpan::FromDays(1), year = TimeSpan::FromDays(365);
    DateTime start = now + year, end = start + day;
    EXPECT_TRUE(MendClock(start, end));
    EXPECT_EQ(start, now);
    EXPECT_EQ(end, now + day);
    EXPECT_FALSE(MendClock(start, end));
    DateTime next = now + year;
    EXPECT_TRUE(MendWait(next, day));
    EXPECT_EQ(next, now + day);
    EXPECT_FALSE(MendWait(next, day));

    ZibObscuredPrefs::SetDate("Next", now + year);
    EXPECT_EQ(StoredWait("Next", day), now + day);
    StepSeconds(60);
    EXPECT_EQ(StoredWait("Next", day), now + day) << "the wait goes on";
    EXPECT_EQ(StoredWait("Unknown"), DateTime());

    for (const auto& [then, isLongAgo] :
         {std::pair(DateTime(), true), {now - day - day, true}, {now, false}, {now + year, true}})
        EXPECT_EQ(IsLongAgo(then, now, day), isLongAgo) << FormatText(then);
}

} // namespace
} // namespace orbrush
