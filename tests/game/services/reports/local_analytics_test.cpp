#include "game/services/reports/local_analytics.h"

#include "engine/net/http_client.h"
#include "engine/store/obscured_store.h"
#include "game/core/store/json_convert.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/update_manager.h"
#include "game/spare/services/spare_records.h"
#include "tests/support/game_fixture.h"

#include <algorithm>
#include <filesystem>

namespace orbrush {
namespace {

class LocalRecord : public GameTest {
protected:
    LocalAnalytics& Record() { return *LocalAnalytics::Instance(); }
    LocalAnalytics::Data& Data() { return Record().LocalData; }

    void BeAway(double seconds) {
        app->SetInBackground(true);
        app->ShiftDeviceTime(TimeSpan::FromSeconds(seconds));
        app->SetInBackground(false);
    }
};

TEST_F(LocalRecord, BeginsWithTheFirstStart) {
    EXPECT_EQ(Data().NumUniqueDays, 1);
    EXPECT_EQ(Data().InstallationDate, startsAt);
    EXPECT_TRUE(SpareRecords::IsFirstSession());
    EXPECT_TRUE(LocalAnalytics::IsNewFreshUser());
    StepSeconds(101);
    EXPECT_FALSE(LocalAnalytics::IsNewFreshUser());
    EXPECT_TRUE(LocalAnalytics::IsNewFreshUser(300));
    const std::string text = ZibJsonConvert::Serialize(Data());
    EXPECT_TRUE(text.starts_with(R"({"NumUniqueDays":1,"SessionCount":0,"TotalPlayTimeMin":)")) << text;
    EXPECT_NE(text.find(R"("LastPurchasedDate":"0001-01-01T00:00:00","NumCustomEvents":0)"), text.npos)
        << text;
}

TEST_F(LocalRecord, AFirstStartWithAWrongClockMakesNobodyAVeteran) {
    app.reset();
    for (const auto& [year, hasNetwork] : {std::pair(2021, true), {1970, false}}) {
        std::filesystem::remove(saves / "obscured.db");
        std::filesystem::remove(saves / "obscured.db.copy");
        startsAt = DateTime::Of(year, 1, 1, 0, 0, 0, DateKind::Utc);
        app = Start();
        app->http->SetOnline(hasNetwork);
        ZibUpdateManager::Instance();
        ZibUnbiasedTime::Instance();
        Record();
        StepSeconds(3);
        app->End();
        startsAt = trueTime;
        app.reset();
        app = Start();
        EXPECT_EQ(Data().InstallationDate.Year(), 2026) << year;
        app.reset();
    }
    app = Start();
}

/// His anniversaries would be years away.
TEST_F(LocalRecord, WhoBeganOnAFastClockIsNewOnceTheTimeIsKnown) {
    for (const int daysAgo : {-2000, 40}) {
        Data().InstallationDate = trueTime - TimeSpan::FromDays(daysAgo);
        Record().Store();
        app->End();
        startsAt = trueTime;
        app.reset();
        app = Start();
        ZibUpdateManager::Instance();
        ZibUnbiasedTime::Instance();
        Record();
        StepSeconds(3);
        Record().Store();
        EXPECT_EQ(int((trueTime - Data().InstallationDate).TotalDays()), std::max(daysAgo, 0));
    }
}

/// How long the player was away, and whether that began a new session.
TEST_F(LocalRecord, ALookIntoAnotherWindowIsNoNewSession) {
    Record();
    int64_t sessions = 1; // the first one ends when the window is left first
    for (auto [seconds, isNew] :
         {std::pair(10, false), {199, false}, {200, true}, {5, false}, {86400, true}}) {
        BeAway(seconds);
        EXPECT_EQ(Record().IsContinuedSession(), !isNew) << seconds;
        EXPECT_EQ(Data().SessionCount, sessions) << seconds;
        sessions += isNew;
    }
    EXPECT_EQ(Data().NumUniqueDays, 1) << "days are counted when the game starts";
    app->SetInBackground(true);
    Restart(); // closed from afar
    EXPECT_EQ(Data().SessionCount, sessions) << "left and ended is one end";
    EXPECT_EQ(Data().NumUniqueDays, 2);
}

TEST_F(LocalRecord, WhoeverIsToldFirstOfAReturnKnowsHowLongItWas) {
    bool wasContinued = true;
    struct Early : Component {
        std::function<void()> ask;
        void OnPause(bool paused) override {
            if (!paused)
                ask();
        }
    };
    OpenScene().Add("early").Add<Early>().ask = [&] { wasContinued = Record().IsContinuedSession(); };
    Record();
    BeAway(500);
    EXPECT_FALSE(wasContinued);
}

TEST_F(LocalRecord, AKillCostsNoMoreThanAMinute) {
    Record();
    StepSeconds(150);
    Record().ReportLevelPlay(12);
    StepSeconds(59);
    Kill();
    EXPECT_NEAR(Data().TotalPlayTimeMin, 2.5, 0.01);
    EXPECT_EQ(Data().SessionCount, 1) << "it was one all the same";
    StepSeconds(30);
    BeAway(5);
    StepSeconds(30);
    Restart();
    EXPECT_NEAR(Data().TotalPlayTimeMin, 3.5, 0.01) << "no second counts twice";
    EXPECT_EQ(Data().SessionCount, 2);
    EXPECT_EQ(Data().MaxLevelPlayed, 12);
}

TEST_F(LocalRecord, OnlyRealLevelsAreTheHighest) {
    for (int level : {3, 0, 50001, 2})
        Record().ReportLevelPlay(level);
    EXPECT_EQ(Data().NumTimesLevelPlayed, 4);
    EXPECT_EQ(Data().MaxLevelPlayed, 3);
}

TEST_F(LocalRecord, ADamagedRecordBeginsAnew) {
    app->obscuredStore->SetText(LocalAnalytics::PP_KEY_DATA, "{\"NumUniqueDays\":");
    EXPECT_EQ(Data().NumUniqueDays, 1);
    EXPECT_FALSE(log.lines.empty());
}

TEST_F(LocalRecord, AnOlderCopyIsAddedOnce) {
    LocalAnalytics::Data cloud;
    Data().IapRevenue = 1;
    Record().RetrievedFromCloud(cloud); // never began
    cloud = {.NumUniqueDays = 20,
             .TierValue = 5,
             .IapRevenue = 9,
             .InstallationDate = startsAt + TimeSpan::FromDays(1),
             .MaxLevelPlayed = 60000,
             .LastPurchasedDate = startsAt};
    Record().RetrievedFromCloud(cloud); // younger
    EXPECT_EQ(Data().NumUniqueDays, 1);
    cloud.InstallationDate = startsAt - TimeSpan::FromDays(90);
    for (int time : {1, 2}) {
        Record().RetrievedFromCloud(cloud);
        EXPECT_EQ(Data().NumUniqueDays, 21) << time;
        EXPECT_EQ(Data().IapRevenue, 10) << time;
    }
    EXPECT_TRUE(LocalAnalytics::IsPaidUser());
    EXPECT_EQ(Data().MaxLevelPlayed, 0);
    EXPECT_EQ(Data().LastPurchasedDate, startsAt);
    Kill();
    EXPECT_EQ(Data().InstallationDate, cloud.InstallationDate);
}

} // namespace
} // namespace orbrush
