#pragma once

#include <string>
#include <vector>

namespace orbrush {

/// Shows pages of the web outside of the game. Reached by App().Service<Browser>().
class Browser {
public:
    /// False for what is no web address, and where no browser can be started.
    bool Open(const std::string& address);
    /// What was asked for in this run, also where there is no window to show it on.
    const std::vector<std::string>& Opened() const { return opened; }

private:
    std::vector<std::string> opened;
};

} // namespace orbrush
