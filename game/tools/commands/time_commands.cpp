#include "game/core/extensions.h"
#include "game/core/log.h"
#include "game/core/testers/tester_commands.h"
#include "game/core/time/unbiased_time.h"
#include "game/tools/commands/commands.h"
#include "game/tools/tester_clock.h"
#include "game/tools/tester_speed.h"

#include <cstdio>
#include <memory>

namespace orbrush {
namespace {

std::string Day(DateTime date) {
    constexpr const char* DAYS[] = {"Sun", "Mon", "Tue", "Wed", "Thu", "Fri", "Sat"};
    return std::string(DAYS[date.DayOfWeek()]) + " " + ZibExtensions::ToZibString(date).substr(0, 10);
}

std::string Readable(DateTime date) {
    return Day(date) + "  " + ZibExtensions::ToZibString(date).substr(11);
}

std::string SpeedText() {
    char text[32];
    std::snprintf(text, sizeof text, "Speed UP: %gx", double(EnhancedDebugTool::Now().SpeedMultiplier));
    return text;
}

void AddToTime(TesterCommands::Command command) {
    command.page = TesterPage::Time;
    TesterCommands::Add(std::move(command));
}

void AddDate() {
    using Tool = EnhancedDebugTool;
    AddToTime({.group = "Date", .name = "Testers", .label = [] {
                   return "Testers:  " + Readable(Tool::dateAndTime());
               }});
    AddToTime({.group = "Date", .name = "Game", .label = [] {
                   return "The game's:  " + Readable(ZibUnbiasedTime::Now()) +
                          "\nUTC:  " + Readable(ZibUnbiasedTime::UtcNow());
               }});
    const auto addJump = [](const char* name, double seconds) {
        AddToTime({.group = "Date", .name = name, .runWith = [seconds](int count) {
                       TesterClock::Jump(TimeSpan::FromSeconds(count * seconds));
                   }});
    };
    addJump("+ day", 86400);
    addJump("+ hour", 3600);
    addJump("+ min", 60);
    addJump("+ sec", 1);
    AddToTime({.group = "Date",
               .name = "Change Date: \n",
               .run = [] { TesterClock::Travel(!Tool::changeSystemDate()); },
               .isOn = Tool::changeSystemDate});
    AddToTime({.group = "Date",
               .name = "Zone",
               .run = [] { Tool::IS_DEVICE_TIME.Set(!Tool::IS_DEVICE_TIME()); },
               .label = [] { return Tool::IS_DEVICE_TIME() ? "LT" : "UT"; }});
    AddToTime({.group = "Date", .name = "Now", .run = TesterClock::SetTimeNow});
}

void AddWaits() {
    TesterCommands::AddSwitch("Waits", "All are over: ", &EnhancedDebugTool::Switches::TEST_DAY_DIFFERENCE,
                              TesterPage::Time);
    AddToTime({.group = "Waits",
               .name = "Day Diff",
               .run = [] { EnhancedDebugTool::Now().days += 15; },
               .label = [] { return "Day Diff" + std::to_string(EnhancedDebugTool::Now().days); }});
    const auto ahead = std::make_shared<int>(0);
    AddToTime({.group = "Waits",
               .name = "AddDay",
               .run =
                   [ahead] {
                       ++*ahead;
                       ZibLog::Info("The season pass's date: " + FormatText(ZibUnbiasedTime::UtcNow()));
                   },
               .label =
                   [ahead] {
                       return "AddDay\n" + Day(App().DeviceTime().ToLocal() + TimeSpan::FromDays(*ahead));
                   }});
}

void AddSpeed() {
    AddToTime({.group = "Speed",
               .name = "Speed UP",
               .run = [] { TesterSpeed::Instance()->SpeedX(); },
               .label = SpeedText,
               .hold = {.toast = [](int) { return SpeedText(); },
                        .before = [](bool isLong) { TesterSpeed::Instance()->GoOn(isLong); },
                        .tap = [] { TesterSpeed::Instance()->Tap(); }}});
    AddToTime(
        {.group = "Speed",
         .name = "Speed",
         .run = [] { TesterSpeed::Instance()->OnSpeedUPClicked(); },
         .label = [] { return "Speed : " + std::to_string(TesterSpeed::Instance()->GameSpeed()) + "X"; }});
    AddToTime({.group = "Speed", .name = "Hint", .label = [] {
                   return "Speed UP: hold it to go faster, tap it for normal speed, twice for a quarter.";
               }});
}

} // namespace

void AddTimeCommands() {
    AddDate();
    AddWaits();
    AddSpeed();
}

} // namespace orbrush
