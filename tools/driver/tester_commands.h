#pragma once

#include <string>

namespace orbrush {

class GameSession;

/// What a tester does in the console, as words: "on", "clock +7d", "level 80", "speed 4".
void RunTesterCommand(GameSession& game, const std::string& command, const std::string& value);

} // namespace orbrush
