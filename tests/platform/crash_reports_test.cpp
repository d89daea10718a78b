#include "game/spare/core/spare_crash_trail.h"
#include "platform/crash_reports/crash_reports.h"

#include "engine/base/text.h"
#include "game/core/crashlytics.h"
#include "game/core/log.h"
#include "game/reports/google_analytics.h"
#include "platform/crash_reports/discretion.h"
#include "tests/support/game_fixture.h"

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

namespace orbrush {
namespace {

std::vector<std::string> ReportsIn(const std::filesystem::path& folder, const std::string& kind) {
    std::vector<std::string> texts;
    for (const auto& entry : std::filesystem::directory_iterator(folder / CrashReports::FOLDER))
        if (entry.path().filename().string().starts_with(kind))
            texts.push_back(ReadFile(entry.path()).value_or(""));
    return texts;
}

void Throw() {
    throw std::runtime_error("no such bubble");
}

/// A game in a process of its own, which dies for real.
class DyingGame : public testing::Test {
protected:
    TemporaryFolder saves;

    std::unique_ptr<Application> Start() {
        ApplicationOptions options;
        options.resources = ProjectFolder() + "/resources";
        options.baked = ProjectFolder() + "/build/baked";
        options.saves = options.secrets = saves.Path();
        options.makeTransport = [] { return MakeStandInWorld([] { return App().DeviceTime(); }); };
        return std::make_unique<Application>(options);
    }
    /// Gives the signal that ended it, or 0.
    int Run(const std::function<void()>& die) {
        const pid_t child = fork();
        if (child == 0) {
            SetLogToTerminal(LogLevel::Error, false);
            std::unique_ptr<Application> game = Start();
            game->Service<CrashReports>().CatchCrashes();
            ZibGoogleAnalytics::Instance();
            game->Step();
            ZibFirebaseCrashlytics::LastUIPopup("RewardPopUp");
            ZibFirebaseCrashlytics::SendLog("opened by someone@example.org");
            die();
            _exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        return WIFSIGNALED(status) ? WTERMSIG(status) : 0;
    }
};

TEST_F(DyingGame, LeavesAReportOfWhatKilledIt) {
    const struct {
        std::function<void()> die;
        int signal;
        const char* reason;
    } DEATHS[] = {
        {[] { *reinterpret_cast<volatile int*>(8) = 1; }, SIGSEGV, "Crash: SIGSEGV"},
        {[]() noexcept { Throw(); }, SIGABRT, "no such bubble"},
        {[] { std::abort(); }, SIGABRT, "Crash: SIGABRT"},
    };
    for (const auto& [die, signal, reason] : DEATHS) {
        EXPECT_EQ(Run(die), signal);
        Start()->Service<CrashReports>(); // makes it readable
        const std::vector<std::string> reports = ReportsIn(saves.Path(), "crash");
        ASSERT_EQ(reports.size(), 1u);
        for (const std::string part : {reason, "LastUIPopup = RewardPopUp", "BuildVersion = 4.8-240",
                                       "opened by (address)", "Stack:\n    at "})
            EXPECT_NE(reports[0].find(part), std::string::npos) << part << " in\n" << reports[0];
        std::filesystem::remove_all(saves / CrashReports::FOLDER);
    }
}

TEST_F(DyingGame, HasReportedItsErrorsBefore) {
    EXPECT_EQ(Run([] {
                  ZibLog::Error("a broken level");
                  Guarded("the map", [] { throw std::runtime_error("no way"); });
                  raise(SIGKILL);
              }),
              SIGKILL);
    const std::vector<std::string> reports = ReportsIn(saves.Path(), "error");
    ASSERT_EQ(reports.size(), 2u);
    const std::string both = reports[0] + reports[1];
    for (const char* part : {"Error: a broken level", "Error: the map: no way", "LastUIPopup = RewardPopUp"})
        EXPECT_NE(both.find(part), std::string::npos) << part;
}

class ErrorReports : public GameTest {
protected:
    size_t Count() { return ReportsIn(saves.Path(), "error").size(); }
};

TEST_F(ErrorReports, AreHeldBackWhenTheyRepeatTheLastOne) {
    ZibGoogleAnalytics::Instance();
    ZibLog::Error("before the first frame");
    Step();
    EXPECT_EQ(Count(), 0u);
    const auto error = [](const char* text) { Log(LogLevel::Error, text, "    at Somewhere\n"); };
    error("one");
    error("ONE");
    EXPECT_EQ(Count(), 1u);
    error("two");
    error("one");
    ZibLog::Warn("only a warning");
    EXPECT_EQ(Count(), 3u);
    for (int i = 0; i < 30; ++i)
        error(("number " + std::to_string(i)).c_str());
    EXPECT_EQ(Count(), CrashReports::KEPT_REPORTS);
    app->ShiftDeviceTime(TimeSpan::FromDays(-30));
    error("after the clock was set back");
    const std::vector<std::string> reports = ReportsIn(saves.Path(), "error");
    EXPECT_EQ(reports.size(), CrashReports::KEPT_REPORTS);
    EXPECT_TRUE(std::ranges::any_of(
        reports, [](const std::string& each) { return each.find("was set back") != each.npos; }));
}

TEST_F(ErrorReports, KeepTheLastStepsOfAdvertisements) {
    for (int i = 1; i <= 21; ++i)
        SpareCrashTrail::SetAdActivity("Video", "Step" + std::to_string(i), "Net");
    const std::string steps = app->Service<CrashReports>().Keys().at("AdActivity");
    EXPECT_TRUE(steps.starts_with("[\"Video : Net : Step2\",")) << steps;
    EXPECT_TRUE(steps.ends_with("Step21\"]")) << steps;
}

TEST(Discretion, LeavesOutWhoThePlayerIs) {
    std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
    home.erase(home.find_last_not_of('/') + 1);
    if (home.empty())
        home = "/home/ann";
    char machine[256] = "";
    gethostname(machine, sizeof machine - 1);
    const std::pair<std::string, std::string> TEXTS[] = {
        {"mail to ann@" + std::string(machine) + ".example.org", "mail to (address)"},
        {home + "/.local/share/1.db is full", "~/.local/share/1.db is full"},
        {"/home/ann/level.txt", "~/level.txt"},
        {"mail to ann.lee@mail.example.org", "mail to (address)"},
        {"no answer from 192.168.0.17", "no answer from (address)"},
        {"https://ann:pw@host.example/a?id=4", "https://host.example/a"},
        {"Authorization: Bearer abc.def", "Authorization: (secret) (secret)"},
        {"token=xyz&level=5", "token=(secret)&level=5"},
        {"got eyJhbGciOiJIUzI1NiIsInR5cCI6.eyJzdWIi.sIg", "got (secret)"},
        {"key AKIAIOSFODNN7EXAMPLE", "key (secret)"},
        {"my password is hunter2", "my password is (secret)"},
        {"Level 12 at 2026-05-04T10:00:00Z has no BubbleBoard",
         "Level 12 at 2026-05-04T10:00:00Z has no BubbleBoard"},
    };
    for (const auto& [text, discreet] : TEXTS)
        EXPECT_EQ(Discreet(text, 200), discreet);
    EXPECT_EQ(Discreet("mail ann.lee@mail.example.org", 15), "mail (address)") << "not half an address";
    EXPECT_LE(Discreet(std::string(1'000'000, 'x'), 2000).size(), 2000u);
}

} // namespace
} // namespace orbrush
