#pragma once

#include <string>

namespace orbrush::service {

/// Letters to players, each a text file that goes after ten minutes. On a player's own machine the game shows
/// them. A service that many share has a command that sends them.
class Outbox {
public:
    Outbox(std::string folder, std::string mailCommand);
    void Send(const std::string& address, const std::string& text);
    /// Also happens with each letter. From any thread.
    void RemoveOld() const;

private:
    const std::string folder, mailCommand;
};

} // namespace orbrush::service
