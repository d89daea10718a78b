#include "engine/ui/input_field.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/testers/tester_right.h"
#include "game/core/testers/tester_tool.h"
#include "game/level/level_start.h"
#include "game/progress/levels_config_downloader.h"
#include "game/progress/stored_grids.h"
#include "game/tools/windows/config_debug_console.h"
#include "game/tools/windows/service_calls.h"
#include "game/tools/windows/test_levels.h"
#include "tests/support/service_flow_fixture.h"

#include <algorithm>

namespace orbrush {
namespace {

/// Of somebody who is a tester, and has the console.
template <class Flow> class WindowTest : public Flow {
protected:
    WindowTest() {
        TesterRight::Source() = [] { return true; };
        ZibTesterTool::Instance()->TogglePlayerAsTester();
        this->Step(2);
    }
    template <class Window> Window& Open(const std::string& name) {
        for (const TesterCommands::Command& command : std::vector(TesterCommands::All()))
            if (command.group == "Windows" && command.name == name)
                TesterCommands::Run(command);
        this->Step(2);
        return *App().world.Find<Window>();
    }
};

class TesterWindows : public WindowTest<FlowTest> {
protected:
    static const LevelPlay::State& Played(int level) {
        static std::unique_ptr<LevelPlay> play;
        play = StartLevel({.level = level});
        return play->Get();
    }
};

/// Says what it is told to.
class SampleWindow final : public TesterWindow {
public:
    bool hasMore = false;
    std::string typed = "7";
    std::vector<std::string> pressed;

private:
    void Show() override {
        const auto offer = [&](const std::string& name) {
            if (Button(name))
                pressed.push_back(name);
        };
        offer("One");
        if (hasMore)
            offer("Two");
        Field(typed);
        offer("Three");
    }
};
const ComponentName<SampleWindow> SAMPLE("SampleWindow");

TEST_F(TesterWindows, AnswerEachPressOnceAndFollowWhatIsTold) {
    Object& frame = *app->templates.Make("tools/Window", &*ZibTesterTool::Instance()->debugConsole);
    SampleWindow& window = frame.Add<SampleWindow>();
    window.window = frame.Find("Window");
    window.opener = frame.Find("Opener");
    window.contents = frame.Find("Window/Sheet/List/Viewport/Content");
    window.Open();
    Tap("\"Three\"");
    Tap("\"One\"");
    EXPECT_EQ(window.pressed, (std::vector<std::string>{"Three", "One"}));
    window.hasMore = true;
    Tap("\"Two\"");
    Tap("\"Three\"");
    EXPECT_EQ(window.pressed, (std::vector<std::string>{"Three", "One", "Two", "Three"}));
    EXPECT_EQ(window.typed, "7") << "in a field that was made anew";
    InputField& field = *window.contents->GetBelow<InputField>();
    field.SetText("89");
    Step();
    EXPECT_EQ(window.typed, "89");
    window.typed = "";
    Step();
    EXPECT_EQ(field.Text(), "");
    window.Close();
    window.hasMore = false;
    Step();
    EXPECT_TRUE(IsSeen("OpenButton"));
    EXPECT_FALSE(IsSeen("\"Two\""));
}

TEST_F(TesterWindows, KnowTheConsolesCommandsByTheirNames) {
    Open<TestLevels>("Tester tool");
    EXPECT_FALSE(log.Saw("Nobody offers testers"));
    EXPECT_TRUE(IsSeen("\"Complete Level\""));
}

TEST_F(TesterWindows, ChooseTheTableOfLevels) {
    saves.Write("LocalLevels/GameLevelsConfig.csv", "version,2\nLevel\n20,11,22,33,5,1,2,3\n");
    ConfigDebugConsole& window = Open<ConfigDebugConsole>("Level source");
    const int builtIn = Played(20).allottedBubbles;
    ASSERT_NE(builtIn, 7);
    window.UseTable(ConfigDebugConsole::INTERNAL);
    EXPECT_EQ(window.errorStr, "Cloud CSV is not downloaded yet");
    EXPECT_EQ(Played(20).allottedBubbles, builtIn);
    window.DownloadInternalCsv();
    window.UseTable(ConfigDebugConsole::INTERNAL);
    EXPECT_EQ(Played(20).allottedBubbles, 7);
    EXPECT_GT(Played(21).allottedBubbles, 0) << "what the table lacks stays";
    window.UseTable(ConfigDebugConsole::LOCAL);
    EXPECT_EQ(Played(20).allottedBubbles, builtIn);

    app->obscuredStore->SetText(LevelsConfigDownloader::PP_KEY, "version,1\nLevel\n20,11,22,33,4,1,2\n");
    window.UseTable(ConfigDebugConsole::CLOUD);
    EXPECT_NE(window.errorStr.find(":3: the row has 7 fields"), std::string::npos) << window.errorStr;
    EXPECT_EQ(Played(20).allottedBubbles, builtIn);

    app->obscuredStore->SetText(LevelsConfigDownloader::PP_KEY, "version,999\nLevel\n20,11,22,33,5,1,1,3\n");
    for (const auto source : {ConfigDebugConsole::INTERNAL, ConfigDebugConsole::LOCAL}) {
        TesterRight::Source() = [] { return true; };
        Step(2);
        window.UseTable(source);
        TesterRight::Source() = [] { return false; };
        Step(2);
        EXPECT_EQ(Played(20).allottedBubbles, 6) << "players have their own";
    }
}

TEST_F(TesterWindows, LetSingleLevelsBeTried) {
    saves.Write("LocalLevels/config_level_data_21.txt", "0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0\n");
    ConfigDebugConsole& window = Open<ConfigDebugConsole>("Level source");
    const auto rows = [](int level) { return StartLevel({.level = level})->board.LowestRow(); };
    const int builtIn = rows(21);
    for (const auto& [from, to, isStored] : {std::tuple("", "22", false),
                                             {"0", "22", false},
                                             {"22", "20", false},
                                             {"x", "22", false},
                                             {"20", "22", true}}) {
        window.from = from;
        window.to = to;
        window.DownloadFromInternalFolder();
        EXPECT_EQ(StoredGrids::ContainsLevelData(21), isStored) << from << " to " << to;
    }
    EXPECT_FALSE(StoredGrids::ContainsLevelData(20));
    EXPECT_EQ(rows(21), builtIn) << "not asked for yet";
    StoredGrids::UseDownloadedLevel() = true;
    EXPECT_NE(rows(21), builtIn);
    EXPECT_NE(StartLevel({.level = 20}), nullptr) << "has no other";
    TesterRight::Source() = [] { return false; };
    Step(2);
    EXPECT_EQ(rows(21), builtIn);
}

using TesterServiceCalls = WindowTest<ServiceFlowTest>;

TEST_F(TesterServiceCalls, AreAnsweredAndTouchNobodysProgress) {
    ServiceCalls& window = Open<ServiceCalls>("Service calls");
    for (ServiceCalls::Sample& sample : window.samples)
        sample.isWanted = true;
    window.Start();
    ASSERT_TRUE(WaitFor([&] { return log.Saw("TestValidateOtpWrongAPI"); }));
    Step(2);
    window.OtpByUser = service.Code();
    ASSERT_TRUE(WaitFor([&] { return !window.IsRunning(); }));
    for (const ServiceCalls::Sample& sample : window.samples)
        EXPECT_TRUE(log.Saw("Success " + sample.name + ": ")) << sample.name;
    EXPECT_FALSE(log.Saw("\"Secret\""));
    EXPECT_EQ(service.Count("scores WHERE GameId = 'orbrush'"), 0);
    EXPECT_EQ(service.Count("scores WHERE GameId = 'orbrush-test'"), 5);
}

TEST_F(TesterServiceCalls, BringTablesAndGridsFromAnyAddress) {
    service.folder.Write("service/orbrush/gameconfig/GameLevelsConfig.csv",
                         "version,2\nLevel\n20,11,22,33,5,1,2,3\n");
    service.folder.Write("service/global/appversion.csv", "0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0,1,0\n");
    ConfigDebugConsole& window = Open<ConfigDebugConsole>("Level source");
    window.UseTable(ConfigDebugConsole::DOWNLOADED);
    EXPECT_EQ(window.errorStr, "Download the file first");
    window.configURL = service.Address() + "/orbrush/gameconfig/GameLevelsConfig.csv";
    window.DownloadUrlCsv();
    ASSERT_TRUE(WaitFor([&] { return window.errorStr == "File Downloaded"; }));
    window.UseTable(ConfigDebugConsole::DOWNLOADED);
    EXPECT_EQ(GlobalData::GetLevelConfig(20)->Balls, 7);

    window.levelURL = service.Address() + "/global/appversion.csv";
    window.DownloadUrlLevel();
    EXPECT_EQ(window.errorStr, "Which level is it?");
    window.levelNumber = "20";
    window.DownloadUrlLevel();
    EXPECT_TRUE(WaitFor([] { return StoredGrids::ContainsLevelData(20); }));
}

} // namespace
} // namespace orbrush
