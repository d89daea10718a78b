#include "game/board/level_play.h"
#include "game/core/log.h"
#include "game/core/testers/tester_commands.h"
#include "game/level/boosters/booster_placer.h"
#include "game/level/gameplay_controller.h"
#include "game/progress/global_data.h"
#include "game/services/constants.h"
#include "game/tools/commands/commands.h"
#include "game/tools/skill_test.h"
#include "game/tools/tester_levels.h"
#include "game/ui/popup/toast.h"

#include <algorithm>
#include <memory>

namespace orbrush {
namespace {

constexpr int SHOTS = 5;

void AddToLevels(TesterCommands::Command command) {
    command.page = TesterPage::Levels;
    TesterCommands::Add(std::move(command));
}

// --- Progress

void AddProgress() {
    const auto add = [](const char* name, void (TesterLevels::*move)(int), bool leadsToMap) {
        AddToLevels({.group = "Progress",
                     .name = name,
                     .runWith = [move](int number) { (*TesterLevels::Instance().*move)(number); },
                     .number = 10,
                     .closesConsole = leadsToMap});
    };
    add("Up to", &TesterLevels::UnlockTill, true);
    add("More", &TesterLevels::UnlockPlus, true);
    add("Fewer", &TesterLevels::Lock, false);
    add("Win it", &TesterLevels::CompleteLevel, true);
    AddToLevels({.group = "Progress", .name = "Open all", .run = [] {
                     TesterLevels::Instance()->UnlockAllLevels(GlobalData::MAX_LEVEL);
                 }});
}

// --- The level that is played

Ref<GameplayController> Level() {
    return Constants::Levels::IsGame() && GameplayController::HasInstance() &&
                   GameplayController::Instance()->HasPlay()
               ? GameplayController::Instance()
               : nullptr;
}

bool IsInLevel() {
    return bool(Level());
}

int ShotsLeft() {
    return IsInLevel() ? Level()->Play().Get().remainBubbleShoot : 0;
}

void Finish() {
    const auto tell = [](const std::string& text) {
        ZibToast::Instance()->Show(text);
        ZibLog::Info(text);
    };
    if (const Ref<GameplayController> level = Level())
        level->Play().board.DropEveryThing();
    else if (Constants::Levels::IsMap())
        tell("Ohh...so you can you finish levels on Map right?");
    else if (Constants::Levels::IsMenu())
        tell("Hmm...Can you finish levels at Menu!?");
}

void TakeShots() {
    if (!IsInLevel())
        return;
    Level()->Play().AddMoreBall(-std::min(SHOTS, ShotsLeft()));
    if (ShotsLeft() == 0)
        ZibLog::Info("<color=#FF0000>Close the console and finish remaining bubbles</color>");
    else
        ZibLog::Info("Remaining Bubbles:  " + std::to_string(ShotsLeft() + 2));
}

void PlaceBooster() {
    if (!IsInLevel())
        return;
    const int lowest = Level()->Play().board.LowestRow();
    App().world.Find<BoosterPlacer>()->SetRandomBoost(lowest, lowest + 4);
}

void AddPlayedLevel() {
    AddToLevels({.group = "This level", .name = "Finish level", .run = Finish, .closesConsole = true});
    AddToLevels(
        {.group = "This level",
         .name = "+5",
         .run =
             [] {
                 if (IsInLevel())
                     Level()->Play().AddMoreBall(SHOTS);
             },
         .isShown = IsInLevel,
         .hold = {.toast = [](int times) { return "+" + std::to_string(SHOTS * times) + " balls"; }}});
    AddToLevels({.group = "This level",
                 .name = "-5",
                 .run = TakeShots,
                 .isShown = IsInLevel,
                 .hold = {.toast = [](int times) {
                     return ShotsLeft() > SHOTS ? "-" + std::to_string(SHOTS * times) + " balls"
                                                : "2 balls left";
                 }}});
    AddToLevels({.group = "This level",
                 .name = "Booster",
                 .run = PlaceBooster,
                 .isShown = IsInLevel,
                 .closesConsole = true});
}

// --- What a grade does to a level's shots

void AddSkill() {
    const auto test = std::make_shared<TestZibSkillProfilerSkill>();
    AddToLevels({.group = "Skill", .name = "Shots", .label = [=] { return test->Result(); }});
    AddToLevels({.group = "Skill", .name = "Level", .runWith = [=](int number) { test->level = number; }});
    AddToLevels({.group = "Skill", .name = "Grade", .runWith = [=](int number) { test->skill = number; }});
}

} // namespace

void AddLevelCommands() {
    AddProgress();
    AddPlayedLevel();
    AddSkill();
}

} // namespace orbrush
