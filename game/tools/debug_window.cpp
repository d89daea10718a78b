#include "game/tools/debug_window.h"

#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/toggle.h"
#include "game/board/level_play.h"
#include "game/core/log.h"
#include "game/core/scene_manager.h"
#include "game/core/testers/enhanced_debug_tool.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/version.h"
#include "game/level/boosters/booster_placer.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"
#include "game/services/reports/analytics_manager.h"
#include "game/tools/debug_console.h"
#include "game/tools/tester_clock.h"
#include "game/tools/tester_levels.h"
#include "game/tools/tester_speed.h"
#include "game/ui/popup/toast.h"
#include "game/ui/popup/zib_loading.h"

#include <charconv>
#include <cstdio>
#include <set>

namespace orbrush {
namespace {

const ComponentName<DebugWindow> DEBUG_WINDOW("DebugWindow");
constexpr int SHOTS = 5;
constexpr size_t TOOLS_IN_ROW = 3;

/// What is no number counts as 0.
int NumberIn(const Ref<InputField>& field) {
    int number = 0;
    std::from_chars(field->Text().data(), field->Text().data() + field->Text().size(), number);
    return number;
}

std::string Readable(DateTime date) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    char text[64];
    std::snprintf(text, sizeof text, "%s %04d-%02d-%02d  %02d:%02d:%02d", DAYS[date.DayOfWeek()], date.Year(),
                  date.Month(), date.Day(), date.Hour(), date.Minute(), date.Second());
    return text;
}

std::string Readable(float number) {
    char text[16];
    std::snprintf(text, sizeof text, "%g", double(number));
    return text;
}

void Tell(const std::string& text) {
    ZibToast::Instance()->Show(text);
    ZibLog::Info(text);
}

/// In the last row of a column, or in a new one.
Ref<Text> AddTool(Object& column, const std::string& name, std::function<void()> run) {
    Ref<Object> row = column.ChildCount() > 0 ? &column.Child(column.ChildCount() - 1) : nullptr;
    if (!row || row->ChildCount() == TOOLS_IN_ROW)
        row = App().templates.Make("tools/Tools", &column);
    const Ref<Object> tool = App().templates.Make("tools/Tool", &*row);
    tool->name = name;
    tool->Get<Button>()->click.Add(&*tool->Get<Button>(), std::move(run));
    const Ref<Text> label = tool->Find("Face/Label")->Get<Text>();
    label->SetText(name);
    return label;
}

Ref<GameplayController> Level() {
    return Constants::Levels::IsGame() && GameplayController::HasInstance() &&
                   GameplayController::Instance()->HasPlay()
               ? GameplayController::Instance()
               : nullptr;
}

} // namespace

void DebugWindow::Describe(Members& m) {
    Component::Describe(m);
    m.Add("version", &DebugWindow::version).Required();
    m.Add("resolution", &DebugWindow::resolution).Required();
    m.Add("date", &DebugWindow::date).Required();
    m.Add("zone", &DebugWindow::zone).Required();
    m.Add("speedUp", &DebugWindow::speedUp).Required();
    m.Add("gameSpeed", &DebugWindow::gameSpeed).Required();
    m.Add("changeDate", &DebugWindow::changeDate).Required();
    m.Add("dayDifference", &DebugWindow::dayDifference).Required();
    m.Add("analytics", &DebugWindow::analytics).Required();
    m.Add("oldUser", &DebugWindow::oldUser).Required();
    m.Add("timeField", &DebugWindow::timeField).Required();
    m.Add("levelField", &DebugWindow::levelField).Required();
    m.Add("GameSceneObjects", &DebugWindow::GameSceneObjects).Required();
    m.Add("card", &DebugWindow::card).Required();
    m.Operation("ShowFeatures", &DebugWindow::ShowFeatures);
    m.Operation("ChangeDate", &DebugWindow::ChangeDate);
    m.Operation("SetDayDifference", &DebugWindow::SetDayDifference);
    m.Operation("OnLTUTClicked", &DebugWindow::OnLTUTClicked);
    m.Operation("SetTimeNow", &DebugWindow::SetTimeNow);
    m.Operation("AddDay", &DebugWindow::AddDay);
    m.Operation("AddHours", &DebugWindow::AddHours);
    m.Operation("AddMinutes", &DebugWindow::AddMinutes);
    m.Operation("AddSeconds", &DebugWindow::AddSeconds);
    m.Operation("SpeedX", &DebugWindow::SpeedX);
    m.Operation("OnSpeedUPClicked", &DebugWindow::OnSpeedUPClicked);
    m.Operation("OnUnlockAllClicked", &DebugWindow::OnUnlockAllClicked);
    m.Operation("OnUnlockTillClicked", &DebugWindow::OnUnlockTillClicked);
    m.Operation("OnUnlockPlusClicked", &DebugWindow::OnUnlockPlusClicked);
    m.Operation("OnLockClicked", &DebugWindow::OnLockClicked);
    m.Operation("OnCompleteLevelClicked", &DebugWindow::OnCompleteLevelClicked);
    m.Operation("OnFinishLevelClicked", &DebugWindow::OnFinishLevelClicked);
    m.Operation("MinusFiveClicked", &DebugWindow::MinusFiveClicked);
    m.Operation("PlusFiveClicked", &DebugWindow::PlusFiveClicked);
    m.Operation("ReplaceRandomBubbleToPowerupOnBoard", &DebugWindow::ReplaceRandomBubbleToPowerupOnBoard);
    m.Operation("SetAnalytics", &DebugWindow::SetAnalytics);
    m.Operation("SetOldUser", &DebugWindow::SetOldUser);
    m.Operation("Close", &DebugWindow::Close);
    m.Operation("OnRestartClicked", &DebugWindow::OnRestartClicked);
    m.Operation("ReloadCurrentScene", &DebugWindow::ReloadCurrentScene);
}

void DebugWindow::OnEnabled() {
    version->SetText(std::string(APP_VERSION) + "-A-" + std::to_string(BUILD_NUMBER));
    resolution->SetText(std::to_string(App().options.width) + "x" + std::to_string(App().options.height));
    ShowLabels();
}

void DebugWindow::ShowLabels() {
    date->SetText(Readable(EnhancedDebugTool::dateAndTime()));
    zone->SetText(EnhancedDebugTool::IS_DEVICE_TIME() ? "LT" : "UT");
    changeDate->SetOnSilently(EnhancedDebugTool::changeSystemDate());
    dayDifference->SetOnSilently(EnhancedDebugTool::Now().TEST_DAY_DIFFERENCE);
    analytics->SetOnSilently(EnhancedDebugTool::Now().TestAnalytics);
    oldUser->SetOnSilently(EnhancedDebugTool::IsOldUnpaidUser());
    speedUp->SetText("Speed UP: " + Readable(EnhancedDebugTool::Now().SpeedMultiplier) + "x");
    gameSpeed->SetText("Speed : " + std::to_string(TesterSpeed::Instance()->GameSpeed()) + "X");
    GameSceneObjects->SetActive(bool(Level()));
    for (const Switch& each : switches)
        each.label->SetText(each.name + (each.isOn() ? ": On" : ": Off"));
}

// --- What features let testers do

void DebugWindow::ShowFeatures() {
    ShowPage("Features", [this](Object& tools) {
        std::set<std::string> groups;
        for (const TesterCommands::Command& each : TesterCommands::All())
            groups.insert(each.group);
        for (const std::string& group : groups)
            AddTool(tools, group, [this, group] { ShowGroup(group); });
    });
}

void DebugWindow::ShowGroup(const std::string& group) {
    ShowPage(group, [&](Object& tools) {
        for (const TesterCommands::Command& each : TesterCommands::All()) {
            if (each.group != group)
                continue;
            const Ref<Text> label = AddTool(tools, each.name, each.run);
            if (each.isOn)
                switches.push_back({label, each.name, each.isOn});
        }
    });
}

/// In the place of what is seen now. It is filled once.
void DebugWindow::ShowPage(const std::string& title, const std::function<void(Object& tools)>& fill) {
    ShowCard();
    card->SetActive(false);
    openPage = GetObject().Find(title);
    if (!openPage) {
        openPage = App().templates.Make("tools/Page", &GetObject());
        openPage->name = title;
        openPage->Find("Title/Label")->Get<Text>()->SetText(title);
        openPage->Find("CloseButton")->Get<Button>()->click.Add(this, &DebugWindow::ShowCard);
        fill(*openPage->Find("Tools"));
    }
    openPage->SetActive(true);
}

void DebugWindow::ShowCard() {
    if (openPage)
        openPage->SetActive(false);
    card->SetActive(true);
}

// --- The clock

void DebugWindow::ChangeDate(bool on) {
    TesterClock::Travel(on);
}
void DebugWindow::SetDayDifference(bool on) {
    EnhancedDebugTool::Now().TEST_DAY_DIFFERENCE = on;
}
void DebugWindow::OnLTUTClicked() {
    EnhancedDebugTool::IS_DEVICE_TIME.Set(!EnhancedDebugTool::IS_DEVICE_TIME());
}
void DebugWindow::SetTimeNow() {
    TesterClock::SetTimeNow();
}
void DebugWindow::AddDay() {
    TesterClock::Jump(TimeSpan::FromDays(NumberIn(timeField)));
}
void DebugWindow::AddHours() {
    TesterClock::Jump(TimeSpan::FromHours(NumberIn(timeField)));
}
void DebugWindow::AddMinutes() {
    TesterClock::Jump(TimeSpan::FromMinutes(NumberIn(timeField)));
}
void DebugWindow::AddSeconds() {
    TesterClock::Jump(TimeSpan::FromSeconds(NumberIn(timeField)));
}

// --- Speed

void DebugWindow::SpeedX() {
    TesterSpeed::Instance()->SpeedX();
}
void DebugWindow::OnSpeedUPClicked() {
    TesterSpeed::Instance()->OnSpeedUPClicked();
}

// --- Levels

void DebugWindow::OnUnlockAllClicked() {
    TesterLevels::Instance()->UnlockAllLevels(GlobalData::MAX_LEVEL);
}
void DebugWindow::OnUnlockTillClicked() {
    Close();
    TesterLevels::Instance()->UnlockTill(NumberIn(levelField));
}
void DebugWindow::OnUnlockPlusClicked() {
    Close();
    TesterLevels::Instance()->UnlockPlus(NumberIn(levelField));
}
void DebugWindow::OnLockClicked() {
    TesterLevels::Instance()->Lock(NumberIn(levelField));
}
void DebugWindow::OnCompleteLevelClicked() {
    Close();
    TesterLevels::Instance()->CompleteLevel(NumberIn(levelField));
}

// --- The level that is played

void DebugWindow::OnFinishLevelClicked() {
    if (const Ref<GameplayController> level = Level())
        level->Play().board.DropEveryThing();
    else if (Constants::Levels::IsMap())
        Tell("Ohh...so you can you finish levels on Map right?");
    else if (Constants::Levels::IsMenu())
        Tell("Hmm...Can you finish levels at Menu!?");
}

void DebugWindow::MinusFiveClicked() {
    const Ref<GameplayController> level = Level();
    if (!level)
        return;
    const int left = level->Play().Get().remainBubbleShoot;
    level->Play().AddMoreBall(left - SHOTS < 1 ? -left : -SHOTS);
    if (level->Play().Get().remainBubbleShoot == 0)
        ZibLog::Info("<color=#FF0000>Close the console and finish remaining bubbles</color>");
    else
        ZibLog::Info("Remaining Bubbles:  " + std::to_string(level->Play().Get().remainBubbleShoot + 2));
}

void DebugWindow::PlusFiveClicked() {
    if (const Ref<GameplayController> level = Level())
        level->Play().AddMoreBall(SHOTS);
}

void DebugWindow::ReplaceRandomBubbleToPowerupOnBoard() {
    const Ref<GameplayController> level = Level();
    if (!level)
        return;
    const int lowest = level->Play().board.LowestRow();
    App().world.Find<BoosterPlacer>()->SetRandomBoost(lowest, lowest + 4);
}

// --- The player

void DebugWindow::SetAnalytics(bool on) {
    EnhancedDebugTool::Now().TestAnalytics = on;
    ZibFireAnalyticsManager::Instance()->SetTester();
}
void DebugWindow::SetOldUser(bool on) {
    EnhancedDebugTool::IsOldUnpaidUser.Set(on);
}

// --- The game

void DebugWindow::Close() {
    DebugConsole::Instance()->CloseDebugWindow();
}

void DebugWindow::OnRestartClicked() {
    Close();
    ZibSceneManager::LoadSceneAsync(Constants::Levels::PRELOADER);
}

void DebugWindow::ReloadCurrentScene() {
    Close();
    ZibLoading::GoTo(App().world.ActiveScene().buildIndex);
}

} // namespace orbrush
