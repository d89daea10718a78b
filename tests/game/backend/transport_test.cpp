/*
 * Runs the game's backend calls over real HTTP, against a service that can be told to misbehave,
 * and checks what the caller gets to see. A call runs as a routine of a component and leaves its
 * answer in result, so a test has to step the game until the answer is there. The tests on plain
 * Backend need no such service: they read replies from text, check addresses, start a service of
 * the game's own and follow when records are fetched.
 */
#include "engine/base/file_lock.h"
#include "engine/net/curl_transport.h"
#include "game/backend/api_auth.h"
#include "game/backend/service_call.h"
#include "game/backend/zibas.h"
#include "game/core/net/addresses.h"
#include "game/core/net/reachability.h"
#include "game/core/time/unbiased_time.h"
#include "game/core/update_manager.h"
#include "platform/back_end/service_line.h"
#include "tests/support/game_fixture.h"
#include "tests/support/happens.h"
#include "tests/support/service_fixture.h"

#include <csignal>
#include <filesystem>
#include <optional>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>

namespace orbrush {
namespace {

struct TestAnswer : APIResponse<TestAnswer> {
    std::string Secret = "none";
    static void Describe(Members& m) {
        APIResponse::Describe(m);
        m.Add("Secret", &TestAnswer::Secret);
    }
};

struct CallOwner : Component {};

/// A game whose network is the real one.
struct Backend : GameTest {
    Backend() {
        makeTransport = [] { return std::make_unique<CurlTransport>(); };
        Restart();
        ZibasAPI::Instance();
    }
    // A wait in vain is noted as a failure but does not stop the test, so code after it must cope
    // with that.
    void StepUntil(const std::function<bool()>& done) {
        EXPECT_TRUE(Happens(done, [this] { Step(); })) << "waited in vain";
    }
    ServiceLine& Line() { return app->Service<ServiceLine>(); }
};

/// With a service, and an account at it.
struct BackendCalls : Backend {
    TestService service;
    ServicePlayer player{service};
    Component& owner = OpenScene().Add("Owner").Add<CallOwner>();

    BackendCalls() {
        std::filesystem::copy(service.Secrets() + "/service_key.json", saves / "service_key.json");
        Line().Open(service.Address());
    }
    void SignIn() { Line().caller = {player.userId, player.session}; }

    using Result = CallAnswer<TestAnswer>;
    std::optional<Result> result;
    // The old result goes first, or a wait would end at once with the answer of the call before.
    // The routine belongs to owner and ends with it.
    void Call(const char* path, const std::string& json) {
        result.reset();
        owner.StartRoutine(
            CallService<TestAnswer>(path, json, [this](const Result& answer) { result = answer; }));
    }
    Result CallAndWait(const char* path, const std::string& json = "{}") {
        Call(path, json);
        StepUntil([&] { return result.has_value(); });
        return result.value_or(Result());
    }
};

// Linux lists children by the thread that started them, so the lists of all threads are put
// together.
std::vector<pid_t> Children() {
    std::vector<pid_t> children;
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        std::ifstream list(thread.path() / "children");
        for (pid_t child; list >> child;)
            children.push_back(child);
    }
    return children;
}

// Tries the lock without waiting. The FileLock is a temporary, so a lock that was free is let go
// again when the expression ends.
bool IsFree(const std::string& serviceFolder) {
    return FileLock(serviceFolder + "/lock", FileLock::GIVES_UP).IsHeld();
}

} // namespace

// The call is started before anybody is signed in: it waits instead of failing, and goes out by
// itself once the caller is set.
TEST_F(BackendCalls, WaitForTheAccount) {
    Call(ZibasAPI::LOAD_SCORE_API, ToRequestJson(APIRequest()));
    StepSeconds(10);
    EXPECT_FALSE(result) << "without an account nothing leaves";
    SignIn();
    StepUntil([&] { return result.has_value(); });
    EXPECT_TRUE(result->arrived) << result->text;
    EXPECT_EQ(result->text, R"({"Scores":[],"nextMaxLevel":0})");
    EXPECT_TRUE(Zibas::IsInitialized());
    EXPECT_FALSE(Zibas::IsAuthConnected());
    for (const std::string& secret : {player.session, player.userId})
        EXPECT_FALSE(log.Saw(secret));
}

TEST_F(BackendCalls, SurviveWhateverTheServiceDoes) {
    SignIn();
    // One second lies between the two delays below: 0.2 seconds arrives in time, 3 seconds does
    // not.
    Line().timeoutSeconds = 1;
    struct {
        ServiceJson trouble;
        // Three stages, each needing the one before: a reply came, its text could be read, it
        // reports success. A refusal with code 0 still fails the last one, because of its error
        // text.
        bool arrives, isRead, succeeds;
    } const CASES[] = {
        {{{"Kind", "delay"}, {"Seconds", 0.2}}, true, true, true},
        {{{"Kind", "delay"}, {"Seconds", 3}}, false, false, false},
        {{{"Kind", "status"}, {"Code", 500}}, false, false, false},
        {{{"Kind", "refuse"}, {"Code", 2}, {"Text", "no"}}, true, true, false},
        {{{"Kind", "refuse"}, {"Code", 0}, {"Text", "no"}}, true, true, false},
        {{{"Kind", "broken"}}, true, false, false},
        {{{"Kind", "empty"}}, true, false, false},
        {{{"Kind", "deep"}}, true, false, false},
        {{{"Kind", "drop"}}, false, false, false},
        {{{"Kind", "endless"}}, false, false, false},
    };
    for (auto each : CASES) {
        each.trouble["Path"] = "/AccountAPI/current";
        service.Ask(each.trouble);
        const Result answer = CallAndWait("/AccountAPI/current");
        EXPECT_EQ(answer.arrived, each.arrives) << each.trouble << answer.text;
        EXPECT_EQ(answer.reply.has_value(), each.isRead) << each.trouble;
        EXPECT_EQ(bool(answer), each.succeeds) << each.trouble;
    }
    // Nothing was ordered for this call, so trouble must not outlast the call it was meant for.
    EXPECT_TRUE(CallAndWait("/AccountAPI/current").arrived) << "the trouble is over";
}

TEST_F(BackendCalls, AreDoneOnceThoughTheReplyIsLost) {
    SignIn();
    service.Ask({{"Path", "/ScoreAPI/save"}, {"Kind", "drop"}, {"After", true}});
    EXPECT_FALSE(
        CallAndWait(ZibasAPI::SAVE_SCORE_API, R"({"Scores":[{"LevelId":3,"ScoreValue":70}]})").arrived);
    // Asked directly of the service: the score is stored although the game was told that nothing
    // arrived. A failed answer is no proof that nothing was done.
    EXPECT_EQ(player.Call("/ScoreAPI/get").json["Scores"].size(), 1u);
}

TEST_F(BackendCalls, EndWithTheirOwner) {
    SignIn();
    service.Ask({{"Path", "/ScoreAPI/get"}, {"Kind", "delay"}, {"Seconds", 0.3}});
    Call(ZibasAPI::LOAD_SCORE_API, "{}");
    Step(5);
    owner.GetObject().SetActive(false);
    // Real time, twice the delay of 0.3 seconds, so the reply is due before the next frames could
    // hand it over.
    std::this_thread::sleep_for(std::chrono::milliseconds(600));
    Step(5);
    EXPECT_FALSE(result);
}

TEST_F(Backend, ReadsRepliesAsTheServiceMeansThem) {
    struct {
        const char* text;
        bool isRead, succeeds;
    } const CASES[] = {
        {R"({"Status":0})", true, true},
        {R"({"status":0,"ErrorMessage":null,"ServerTime":"2026-05-04T10:00:00Z","New":{"a":[1]}})", true,
         true},
        {R"({"Status":0,"ErrorMessage":"no"})", true, false},
        {R"({"status":2,"IsSuccess":true})", true, false},
        {R"({"Status":{}})", false, false},
        {"null", false, false},
        {"[]", false, false},
        {"", false, false},
        {R"({"Status":0} more)", false, false},
    };
    // Names match with a small or a capital first letter, and unknown members are passed over.
    // Status 0 with an error text is read but is no success, and IsSuccess in the text does not
    // outweigh status 2.
    for (const auto& each : CASES) {
        const auto read = TestAnswer::FromJson(each.text);
        EXPECT_EQ(read.has_value(), each.isRead) << each.text;
        EXPECT_EQ(read && read->IsSuccess(), each.succeeds) << each.text;
    }
    // A null leaves the member at its default.
    EXPECT_EQ(TestAnswer::FromJson(R"({"Secret":null})")->Secret, "none");
    EXPECT_EQ(ToRequestJson(APIRequest()), R"({"GameId":"orbrush","PlayerId":""})");
    EXPECT_FALSE(APIRequest().IsValid());
}

TEST_F(Backend, SendsNothingInTheClearToOtherMachines) {
    for (const char* address :
         {"http://service.example", "http://127.0.0.1.example", "http://127.0.0.1:80@example.org"}) {
        Line().Open(address);
        EXPECT_EQ(Line().Address(), "") << address;
    }
    Line().Open("https://service.example");
    EXPECT_EQ(Line().Address(), "https://service.example");
}

TEST_F(Backend, StartsItsOwnServiceAndEndsIt) {
    const std::string folder = saves / "service";
    const std::vector<std::string> words{"--data", folder, "--secrets", saves.Path()};
    std::optional<HttpReply> reply;
    const auto ask = [&] {
        reply.reset();
        Line().Post("/AccountAPI/anonymous", ServiceJson{{"Session", ServicePlayer::DrawSession()}}.dump(),
                    [&](const HttpReply& got) { reply = got; });
    };
    // Sent while there is no address yet: the request has to wait for the service that OpenOwn
    // starts.
    ask();
    Line().OpenOwn(words);
    StepUntil([&] { return reply.has_value(); });
    EXPECT_TRUE(reply->Succeeded()) << reply->errorText;
    const std::string address = Line().Address();

    // A lone player has a network by it, and the time.
    Addresses::Get().timeSites = {"http://127.0.0.1:1"}; // nobody is there
    ZibUpdateManager::Instance();
    ZibReachability::Instance();
    ZibUnbiasedTime::Instance();
    StepUntil(
        [] { return ZibReachability::Instance()->IsReachable() && ZibUnbiasedTime::IsNetworkTimeUpdated(); });
    EXPECT_FALSE(ZibReachability::Instance()->IsOffline());

    // It dies: the game is offline for a while, and then the service is back at its old address.
    app->clock.realTime = 0; // on a busy machine it has run for so long that it would be back at once
    for (const pid_t child : Children())
        kill(child, SIGKILL);
    StepUntil([&] { return Line().Address().empty(); });
    // Asked while the service is down. After a few frames there may be a failed reply or none;
    // both count as no success.
    ask();
    Step(5);
    EXPECT_FALSE(reply.value_or(HttpReply()).Succeeded());
    StepUntil([&] { return !Line().Address().empty(); });
    EXPECT_EQ(Line().Address(), address);
    EXPECT_FALSE(IsFree(folder));

    // Whoever else was started by the game and lives on doesn't keep it alive.
    char sleep[] = "sleep", seconds[] = "20";
    char* program[] = {sleep, seconds, nullptr};
    pid_t sleeper = 0;
    // A new process inherits each descriptor that is not marked close-on-exec, so sleep would hold
    // on to such a one while the game ends.
    ASSERT_EQ(posix_spawnp(&sleeper, "sleep", nullptr, nullptr, program, environ), 0);
    app.reset();
    EXPECT_TRUE(Happens([&] { return IsFree(folder); }));
    kill(sleeper, SIGKILL);
    waitpid(sleeper, nullptr, 0);
    app = Start();
}

TEST_F(Backend, FetchesRecordsWhenTheyMayBeOld) {
    const Ref<Zibas> zibas = Zibas::Instance();
    std::vector<bool> loads;
    Zibas::LoadRecords.Add([&](bool first) { loads.push_back(first); });
    zibas->RefreshData(true);
    EXPECT_TRUE(loads.empty()) << "an anonymous account has nothing there";
    Line().caller = {"somebody", "session", true};
    zibas->RefreshData(true);
    // The records count as fresh for about 300 seconds: at 299 a pause loads nothing, at 301 it
    // does. The flag tells the first load from the later one.
    StepSeconds(299);
    zibas->RefreshPause();
    EXPECT_EQ(loads, std::vector{true});
    StepSeconds(2);
    zibas->RefreshPause();
    EXPECT_EQ(loads, (std::vector{true, false}));
}

} // namespace orbrush
