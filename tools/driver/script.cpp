#include "tools/driver/script.h"

#include "engine/base/text.h"
#include "tools/driver/commands.h"
#include "tools/driver/finder.h"
#include "tools/driver/words.h"

#include <algorithm>
#include <charconv>
#include <map>

namespace orbrush {
namespace {

void RunLine(GameSession& game, std::string_view line) {
    Words words(line);
    const std::string name = words.Text();
    auto command = Commands().find(name);
    if (command == Commands().end())
        throw ScriptFailure("there is no command " + name);
    command->second.run(game, words);
    if (words.HasNext())
        throw ScriptFailure("\"" + words.Rest() + "\" is too much: " + name + " " + command->second.usage);
}

} // namespace

TimeSpan ReadSpan(const std::string& span) {
    static const std::map<char, double> UNITS{{'s', 1}, {'m', 60}, {'h', 3600}, {'d', 86400}};
    auto unit = UNITS.find(span.back());
    double count = 0;
    const char* start = span.data() + (span[0] == '+');
    if (unit == UNITS.end() ||
        std::from_chars(start, span.data() + span.size(), count).ptr != span.data() + span.size() - 1)
        throw ScriptFailure("\"" + span + "\" is no span like +1d, -2h or 30m");
    constexpr double ALL_TIME = double(DateTime::MAX_TICKS) / TimeSpan::TICKS_PER_SECOND;
    return TimeSpan::FromSeconds(std::clamp(count * unit->second, -ALL_TIME, ALL_TIME));
}

void PlayScript(GameSession& game, const std::string& file) {
    std::optional<std::string> text = ReadFile(file);
    if (!text)
        throw ScriptFailure(file + " can't be read");
    int number = 0;
    for (std::string_view line : Split(*text, '\n')) {
        ++number;
        line = Trim(line);
        if (line.empty() || line[0] == '#')
            continue;
        if (game.texts)
            game.texts->place = file + ":" + std::to_string(number);
        try {
            RunLine(game, line);
        } catch (const std::exception& failure) {
            throw ScriptFailure(file + ":" + std::to_string(number) + ": " + std::string(line) + "\n" +
                                failure.what() + ". On the screen:\n" + DescribeScreen(false));
        }
    }
}

std::string CommandHelp() {
    std::string help;
    for (auto& [name, command] : Commands())
        help += "  " + name + " " + command.usage + "\n";
    return help;
}

} // namespace orbrush
