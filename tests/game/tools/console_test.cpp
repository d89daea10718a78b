#include "engine/draw/text.h"
#include "game/ads/ad_testers.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/unbiased_time.h"
#include "game/economy/app_config.h"
#include "game/tools/debug_console.h"
#include "game/tools/long_press_button.h"
#include "game/tools/tester_clock.h"
#include "game/tools/tester_speed.h"
#include "tests/game/screens/flow_fixture.h"
#include "tests/support/game_fixture.h"
#include "tests/support/tester.h"

namespace orbrush {
namespace {

class TesterConsole : public GameTest {
protected:
    PointerData finger;
    int runs = 0;
    TesterCommands::Command command{.name = "Count", .run = [this] { ++runs; }};

    TesterConsole() {
        OpenScene();
        MakeTester();
        Object& console = Console();
        DebugConsole& tools = console.Add<DebugConsole>();
        tools.openConsoleButton = &console.AddChild("Open");
        tools.debugToast = &console.AddChild("Toast");
        tools.toastText = &tools.debugToast->Add<Text>();
        tools.debugToast->SetActive(false);
        console.Add<TesterSpeed>();
        JoinAdTesters();
    }
    static Object& Console() { return *ZibTesterTool::Instance()->debugConsole; }
    void TakeRight() {
        TesterRight::Source() = [] { return false; };
        Step();
    }
    static const TesterCommands::Command& Find(const std::string& name) {
        for (const TesterCommands::Command& each : TesterCommands::All())
            if (each.name == name)
                return each;
        throw std::runtime_error("no command " + name);
    }
};

TEST_F(TesterConsole, RunsNothingForWhoIsNoTester) {
    TesterCommands::Run(command);
    EXPECT_EQ(runs, 1);
    TesterCommands::Run(Find(" RM: "));
    EXPECT_TRUE(TestRewardMultiplier());
    TesterCommands::Run(Find("Theme"));
    (AppConfig::TEST)() = true;
    TakeRight();
    TesterCommands::Run(command);
    TesterCommands::Run(Find("ContinueIAP"));
    EXPECT_EQ(runs, 1);
    EXPECT_EQ(EnhancedDebugTool::Now().ContinueIAP, 3);
    EXPECT_FALSE(TestRewardMultiplier());
    EXPECT_FALSE((AppConfig::TEST)());
    EXPECT_FALSE(SeasonalPackManager::ThemeForTest());
    TesterRight::Source() = [] { return true; };
    Step();
    EXPECT_FALSE(TestRewardMultiplier()) << "what was switched has ended with the right";
}

TEST_F(TesterConsole, TellsTheStepsOfItsCycles) {
    const struct {
        const char* name;
        std::vector<std::string> labels;
    } CYCLES[] = {
        {"WSAE", {"WSAE : Normal", "WSAE : VariantA", "WSAE : VariantB", "WSAE : Normal"}},
        {"Subscription",
         {"Subscription : V1", "Subscription : V2", "Subscription : V3", "Subscription : V1"}},
        {"ContinueIAP", {"ContinueIAP 3", "ContinueIAP 4", "ContinueIAP 5"}},
        {"Day Diff", {"Day Diff0", "Day Diff15", "Day Diff30"}},
        {"Theme", {"Theme", "Regular", "Christmas", "Valentines", "Halloween", "Easter", "Regular"}},
        {"Speed", {"Speed : 1X", "Speed : 2X", "Speed : 4X", "Speed : 8X", "Speed : 16X", "Speed : 1X"}},
        {"Zone", {"UT", "LT", "UT"}},
    };
    for (const auto& [name, labels] : CYCLES)
        for (const std::string& label : labels) {
            EXPECT_EQ(Find(name).label(), label);
            TesterCommands::Run(Find(name));
        }
}

TEST_F(TesterConsole, GoesOnWhileAButtonIsHeld) {
    std::vector<bool> befores;
    command.hold = {.toast = [](int times) { return "+" + std::to_string(times); },
                    .before = [&](bool isLong) { befores.push_back(isLong); }};
    EnableLongPressButton& button = Console().AddChild("Button").Add<EnableLongPressButton>();
    button.command = command;
    const DebugConsole& console = *DebugConsole::Instance();
    const auto hold = [&](double seconds) {
        button.OnPointerDown(finger);
        StepSeconds(seconds);
        button.OnPointerUp(finger);
        button.Click();
    };
    hold(0.4);
    EXPECT_EQ(runs, 1);
    EXPECT_TRUE(befores.empty());
    EXPECT_FALSE(console.debugToast->IsActive());
    hold(0.8);
    EXPECT_GT(runs, 15);
    EXPECT_EQ(console.toastText->text, "+" + std::to_string(runs - 1)) << "with the one at its end";
    EXPECT_FALSE(befores.back());
    EXPECT_TRUE(console.debugToast->IsActive());
    StepSeconds(1.6);
    EXPECT_FALSE(console.debugToast->IsActive());
    hold(1.2);
    EXPECT_TRUE(befores.back());
}

TEST_F(FlowTest, NobodyJoinsTwiceWhenATesterBeginsAnew) {
    const size_t count = TesterCommands::All().size();
    StartGame(*app);
    Step(10);
    ASSERT_TRUE(WaitFor([&] { return HasStarted(*app); }));
    EXPECT_EQ(TesterCommands::All().size(), count);
}

TEST_F(TesterConsole, HurriesTheGameWhileSpeedIsHeld) {
    const TesterCommands::Command& speed = Find("Speed UP");
    const auto now = [] { return EnhancedDebugTool::Now().SpeedMultiplier; };
    StepSeconds(1);
    TesterClock::GoTo(DateTime::Of(2020, 1, 1));
    speed.hold.before(false);
    TesterCommands::Run(speed);
    EXPECT_EQ(now(), 2);
    EXPECT_TRUE(EnhancedDebugTool::IsTravelling()) << "the date hurries, too";
    EXPECT_EQ(ZibUnbiasedTime::UtcNow().Date(), startsAt.Date()) << "from where it was";
    speed.hold.before(true);
    TesterCommands::Run(speed);
    EXPECT_EQ(now(), 99);
    StepSeconds(1);
    speed.hold.tap();
    EXPECT_EQ(now(), 1);
    StepSeconds(0.2);
    speed.hold.tap();
    EXPECT_EQ(now(), 0.25f);
    StepSeconds(1);
    speed.hold.tap();
    EXPECT_EQ(now(), 1);
}

} // namespace
} // namespace orbrush
