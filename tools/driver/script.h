#pragma once

#include "tools/driver/game_session.h"

#include <stdexcept>
#include <string>

namespace orbrush {

/// A command that could not do what it says.
class ScriptFailure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// Plays a text file, one command a line. Throws at the first that fails, with its place and what stood on
/// the screen instead.
void PlayScript(GameSession& game, const std::string& file);

std::string CommandHelp();
/// "+1d", "-2h", "30m".
TimeSpan ReadSpan(const std::string& span);

} // namespace orbrush
