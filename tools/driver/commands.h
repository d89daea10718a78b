#pragma once

#include <map>
#include <string>

namespace orbrush {

class GameSession;
class Words;

/// What a line of a script can begin with.
struct Command {
    const char* usage; // what follows
    void (*run)(GameSession& game, Words& words);
};

const std::map<std::string, Command>& Commands();

} // namespace orbrush
