#include "tools/driver/tester_commands.h"

#include "game/core/store/json_convert.h"
#include "game/core/testers/tester_tool.h"
#include "game/core/time/unbiased_time.h"
#include "game/services/config/user_device_manager.h"
#include "game/tools/tester_clock.h"
#include "game/tools/tester_levels.h"
#include "game/tools/tester_speed.h"
#include "tools/driver/script.h"

#include <charconv>
#include <filesystem>
#include <fstream>

namespace orbrush {
namespace {

/// As the makers' service would say it, which a script may do without. One that it has sees the file.
void SetRight(bool isTester) {
    const std::filesystem::path file = std::filesystem::path(App().options.saves) / "tester";
    isTester ? void(std::ofstream(file)) : void(std::filesystem::remove(file));
    ConfigDownloader::Config config = ConfigDownloader::Instance()->config();
    config.IsTester = isTester;
    ZibJsonConvert::SerializeObscuredPrefs(ZibasAPIUserDeviceManager::PP_KEY_LAST_GAME, config);
    ZibasAPIUserDeviceManager::Instance()->lastFetchConfig = config;
}

void SwitchOn(GameSession& game) {
    SetRight(true);
    if (!ZibTesterTool::Instance()->IsTester())
        ZibTesterTool::Instance()->TogglePlayerAsTester();
    else if (!ZibTesterTool::isTester())
        game.Step(); // in which the console comes back
}

void SwitchOff(GameSession& game) {
    SetRight(false);
    game.Step();
}

float NumberOf(const std::string& text) {
    float number = 0;
    if (text.empty() ||
        std::from_chars(text.data(), text.data() + text.size(), number).ptr != text.data() + text.size())
        throw ScriptFailure("\"" + text + "\" is no number");
    return number;
}

/// "+7d" from the game's present date, "2026-12-24" at the same time of day, "2026-12-24T18:00:00", or "off".
void MoveClock(const std::string& to) {
    if (to == "off")
        return TesterClock::Travel(false);
    TesterClock::SetOut();
    if (to[0] == '+' || to[0] == '-')
        return TesterClock::Jump(ReadSpan(to));
    DateTime date;
    std::string problem;
    const bool isDay = to.find('T') == to.npos;
    if (!ParseText(date, isDay ? to + "T00:00:00" : to, problem))
        throw ScriptFailure(problem);
    TesterClock::Jump(date + (isDay ? ZibUnbiasedTime::Now().TimeOfDay() : TimeSpan()) -
                      ZibUnbiasedTime::Now());
}

} // namespace

void RunTesterCommand(GameSession& game, const std::string& command, const std::string& value) {
    game.FinishStart();
    if (command == "off")
        return SwitchOff(game);
    SwitchOn(game);
    if (command == "clock" && !value.empty())
        MoveClock(value);
    else if (command == "level")
        TesterLevels::Instance()->UnlockTill(int(NumberOf(value)));
    else if (command == "speed")
        TesterSpeed::Instance()->Set(NumberOf(value));
    else if (command != "on")
        throw ScriptFailure("a tester can't \"" + command + "\"");
}

} // namespace orbrush
