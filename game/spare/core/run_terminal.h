#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Lets a tester run a script of their own machine from within the game. For anybody else it does nothing.
class RunTerminal {
public:
    /// Waits for its end, and logs all that it writes. The arguments reach it as they are: no shell reads
    /// them.
    static void RunShell(const std::string& script, const std::vector<std::string>& arguments = {});
};

} // namespace orbrush
