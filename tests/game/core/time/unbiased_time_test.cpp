#include "game/core/time/unbiased_time.h"

#include "engine/net/curl_transport.h"
#include "engine/net/http_client.h"
#include "engine/net/stand_in_transport.h"
#include "engine/store/obscured_store.h"
#include "game/core/net/addresses.h"
#include "game/core/net/reachability.h"
#include "game/core/update_manager.h"
#include "game/spare/core/spare_clock.h"
#include "platform/back_end/service_line.h"
#include "tests/support/game_fixture.h"
#include "tests/support/happens.h"
#include "tests/support/https_server.h"
#include "tests/support/tester.h"

#include <algorithm>

namespace orbrush {
namespace {

using namespace std::chrono_literals;

class TrustedClock : public GameTest {
protected:
    TrustedClock() {
        ZibReachability::InternetAvailable.Add([this] { notices += "+"; });
        ZibReachability::InternetNotAvailable.Add([this] { notices += "-"; });
    }
    void Begin() {
        ZibUpdateManager::Instance(); // as in the first scene
        ZibUnbiasedTime::Instance();
        ZibReachability::Instance();
    }
    /// How far the trusted clock is from the truth, in seconds.
    double Error() const {
        const DateTime truth = trueTime + TimeSpan::FromSeconds(app->clock.realTime);
        return (ZibUnbiasedTime::UtcNow() - truth).TotalSeconds();
    }
    std::string notices;
};

TEST_F(TrustedClock, SeesThroughAMovedDeviceClock) {
    app->ShiftDeviceTime(TimeSpan::FromDays(3));
    EXPECT_NEAR(Error(), 3 * 86400, 1); // before there is a clock
    Begin();
    StepSeconds(1);
    EXPECT_TRUE(ZibUnbiasedTime::IsNetworkTimeUpdated());
    EXPECT_NEAR(Error(), 0, 1.1); // sites tell whole seconds
    EXPECT_EQ(SpareClock::DaysMyClockIsAhead(), 3);
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString().substr(0, 16), "2026-05-04T10:00");
    EXPECT_EQ(ZibUnbiasedTime::Today(), ZibUnbiasedTime::Now().Date()) << "midnight";
    EXPECT_EQ(notices, "+");

    app->ShiftDeviceTime(TimeSpan::FromDays(-10)); // between two answers
    EXPECT_NEAR(Error(), 0, 1.1);
    StepSeconds(201);
    EXPECT_NEAR(Error(), 0, 1.1);
    app->ShiftDeviceTime(TimeSpan::FromDays(1));
    app->SetInBackground(true);
    StepSeconds(3600);
    app->SetInBackground(false);
    StepSeconds(1);
    EXPECT_NEAR(Error(), 0, 1.1);
    EXPECT_EQ(notices, "+");
}

TEST_F(TrustedClock, CountsOnFromTheLastGoodAnswerUntilTheMachineIsStartedAnew) {
    Begin();
    StepSeconds(1);
    app->http->SetOnline(false);
    app->ShiftDeviceTime(TimeSpan::FromDays(2));
    StepSeconds(300); // a request has failed
    EXPECT_FALSE(ZibUnbiasedTime::IsNetworkTimeUpdated());
    EXPECT_NEAR(Error(), 0, 1.1);

    const auto restart = [&] {
        Restart();
        app->http->SetOnline(false);
        Begin();
        StepSeconds(1);
    };
    restart();
    EXPECT_FALSE(ZibUnbiasedTime::IsNetworkTimeUpdated());
    EXPECT_NEAR(Error(), 0, 1.1);
    app->PassTime(TimeSpan::FromHours(9)); // the machine slept
    EXPECT_NEAR(Error(), 9 * 3600, 1.1);

    machineClock = {"another time", {}};
    app->End();
    app.reset();
    app = Start();
    app->http->SetOnline(false);
    Begin();
    EXPECT_EQ(ZibUnbiasedTime::UtcNow(), app->DeviceTime());
}

/// Else events that run would seem to lie in the future, and be moved to where they are long over.
TEST_F(TrustedClock, AMachineThatBeginsInThePastIsNotBelieved) {
    for (const bool hasInternet : {true, false}) { // else the service alone has told the time
        if (!hasInternet) {
            Addresses::Get().timeSites.clear();
            app->Service<ServiceLine>().Open("https://service");
        }
        Begin();
        StepSeconds(1);
        ASSERT_TRUE(ZibUnbiasedTime::IsNetworkTimeUpdated());
        const DateTime before = ZibUnbiasedTime::UtcNow();
        app->End();
        app.reset();
        startsAt = startsAt - TimeSpan::FromDays(3);
        machineClock.start += ", and anew";
        machineClock.running = {};
        app = Start();
        app->http->SetOnline(false);
        Begin();
        EXPECT_NEAR((ZibUnbiasedTime::UtcNow() - before).TotalSeconds(), 0, 1.1);
        app->http->SetOnline(true);
    }
}

/// Answers with the date at which it was asked, whenever the game takes the reply.
class PromptServer : public StandInTransport {
public:
    PromptServer()
        : StandInTransport([](const HttpRequest& request) {
              return HttpReply{.status = 200, .headers = request.headers};
          }) {}
    void Start(int id, const HttpRequest& request) override {
        StandInTransport::Start(id, {.headers = {{"Date", FormatHttpDate(App().DeviceTime())}}});
    }
};

TEST_F(TrustedClock, AReplyFromBeforeALongPauseIsNotTaken) {
    makeTransport = [] { return std::make_unique<PromptServer>(); };
    app.reset();
    app = Start();
    Begin();
    Step(2); // asked, not answered
    app->SetInBackground(true);
    StepSeconds(3600);
    app->SetInBackground(false);
    for (int frame = 0; frame < 30; ++frame) {
        Step();
        EXPECT_NEAR(Error(), 0, 1.1);
    }
}

TEST_F(TrustedClock, WithoutANetworkItIsTheDevicesAndAsksLessAndLess) {
    app->ShiftDeviceTime(TimeSpan::FromDays(1));
    app->http->SetOnline(false);
    Begin();
    std::vector<double> failures;
    const int listener = AddLogListener([&](LogLevel, const std::string& text, const std::string&) {
        if (text.find("Failed to get timeoffset") != text.npos)
            failures.push_back(app->clock.realTime);
    });
    StepSeconds(600);
    RemoveLogListener(listener);
    ASSERT_EQ(failures.size(), 6u);
    const double waits[] = {20, 50, 100, 200, 200};
    for (int i = 0; i < 5; ++i)
        EXPECT_NEAR(failures[size_t(i) + 1] - failures[size_t(i)], waits[i], 1.1);
    for (const std::string& site : Addresses::Get().timeSites)
        EXPECT_TRUE(log.Saw("No network. at " + site));
    EXPECT_NEAR(Error(), 86400, 1);
    EXPECT_FALSE(ZibUnbiasedTime::IsNetworkTimeUpdated());
    EXPECT_TRUE(ZibReachability::Instance()->IsOffline());
    EXPECT_TRUE(ZibReachability::Instance()->IsAirplaneMode(60));
    EXPECT_EQ(notices.find('+'), std::string::npos);

    app->http->SetOnline(true);
    StepSeconds(1); // asks at once, whatever it would have waited
    EXPECT_TRUE(ZibReachability::Instance()->IsReachable());
    EXPECT_EQ(notices.back(), '+');
    EXPECT_NEAR(Error(), 0, 1.1);
}

TEST_F(TrustedClock, ReadsTheDateOfAnyReply) {
    const struct {
        const char* header;
        const char* date; // empty: refused
    } CASES[] = {
        {"Wed, 06 May 2026 08:49:37 GMT", "2026-05-06T08:49:37"},
        {"Mon, 29 Feb 2028 23:59:59 GMT", "2028-02-29T23:59:59"},
        {"Fri, 06 NOV 2026 08:49:37 GMT", "2026-11-06T08:49:37"},
        {"Fri, 06 Foo 2026 08:49:37 GMT", ""},
        {"Sun, 06 Nov 1994 08:49:37 GMT", ""}, // a site that has lost its time; the last good answer stays
        {"Sun, 31 Nov 2026 08:49:37 GMT", ""},
        {"Sun, 06 Nov 2026 24:49:37 GMT", ""},
        {"Sun, 06 Nov 2026 08:49:60 GMT", ""},
        {"Sun, 06 Nov 2026", ""},
        {"Sun, 06 Nov 2026 at nine o'clock", ""},
        {"", ""},
    };
    app->http->SetOnline(false);
    Begin();
    Step(2);
    std::string lastGood;
    for (auto& [header, date] : CASES) {
        ZibUnbiasedTime::Instance()->GotResponseFromZibasServer(
            "https://any", {.status = 200, .headers = {{"Date", header}}});
        EXPECT_EQ(ZibUnbiasedTime::IsNetworkTimeUpdated() || !*date, true) << header;
        if (*date)
            lastGood = date;
        EXPECT_EQ(ZibUnbiasedTime::UtcIsoString(), lastGood) << header;
    }
}

TEST_F(TrustedClock, TestersCanGoBackToTheDevicesTime) {
    app->ShiftDeviceTime(TimeSpan::FromDays(3));
    Begin();
    StepSeconds(1);
    app->obscuredStore->SetBool("LTUT_TestKey", true);
    EXPECT_NEAR(Error(), 0, 1.1) << "they aren't a tester";
    MakeTester();
    EXPECT_NEAR(Error(), 3 * 86400, 1);
    app->obscuredStore->SetBool("TimeChangedTestKey", true);
    app->obscuredStore->SetText("dateAndTimeLastSessionTime", "\"2030-12-24T18:00:00\"");
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString(), "2030-12-24T18:00:00");
}

/// Against real servers on this machine.
class TrustedClockOnline : public GameTest {
protected:
    void Trust(const HttpsServer& server) {
        app.reset();
        makeTransport = [file = server.AuthorityFile()] { return std::make_unique<CurlTransport>(file); };
        app = Start();
        ZibUpdateManager::Instance();
    }
    bool WaitFor(const std::function<bool()>& done) {
        return Happens(done, [this] { Step(); });
    }
};

TEST_F(TrustedClockOnline, GoesFromSiteToSiteUntilOneTellsTheTime) {
    using enum HttpsServer::Certificate;
    const auto answer = [](const HttpsServer::Request& request) -> HttpsServer::Reply {
        if (request.method != "HEAD")
            return {.status = 500};
        if (request.path == "/slow")
            return {.delay = 60s};
        if (request.path == "/broken")
            return {.status = 503};
        return {.headers = {{"Date", request.path == "/old" ? "Sun, 06 Nov 1994 08:49:37 GMT"
                                                            : "Tue, 05 May 2026 10:00:30 GMT"}}};
    };
    HttpsServer good(answer), expired(answer, Expired), stranger(answer, UnknownAuthority);
    Trust(good);
    Addresses::Get().timeSites = {expired.Url(),    stranger.Url(),    good.Url("/broken"),
                                  good.Url("/old"), good.Url("/slow"), good.Url()};
    ZibUnbiasedTime::Instance()->PING_TIMEOUT = 3; // a busy machine needs more than one to agree on a key
    for (const std::string& site : Addresses::Get().timeSites) {
        const bool isLast = site == good.Url();
        EXPECT_TRUE(WaitFor([&] {
            return log.Saw((isLast ? "GMT at " : "Failed to get timeoffset at ") + site) ||
                   ZibUnbiasedTime::IsNetworkTimeUpdated();
        }));
        EXPECT_EQ(ZibUnbiasedTime::IsNetworkTimeUpdated(), isLast) << site;
        if (!isLast)
            ZibUnbiasedTime::Instance()->PingTimeServerNow(false);
    }
    EXPECT_EQ(ZibUnbiasedTime::UtcIsoString().substr(0, 16), "2026-05-05T10:00");
}

TEST_F(TrustedClockOnline, AServiceInAHouseWithoutInternetIsANetworkToo) {
    HttpsServer service([](const HttpsServer::Request& request) -> HttpsServer::Reply {
        if (request.path == "/hangs")
            return {.delay = 60s};
        if (request.path == "/fails" || request.path == "/2")
            return {.status = 503};
        return {.headers = {{"Date", "Tue, 05 May 2026 10:00:30 GMT"}}};
    });
    for (const char* first : {"/fails", "/hangs"}) {
        Trust(service);
        Addresses::Get().timeSites = {service.Url(first), service.Url("/2")};
        app->Service<ServiceLine>().Open(service.Url());
        ZibUnbiasedTime::Instance()->PING_TIMEOUT = 60; // nobody waits that long for the first
        ZibReachability::Instance();
        EXPECT_TRUE(WaitFor([] { return ZibReachability::Instance()->IsReachable(); })) << first;
        EXPECT_TRUE(ZibUnbiasedTime::IsNetworkTimeUpdated()) << first;
        EXPECT_FALSE(log.Saw("at " + service.Url("/2"))) << first;
    }
}

} // namespace
} // namespace orbrush
