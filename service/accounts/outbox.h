#pragma once

#include <string>

namespace orbrush::service {

/// Letters to players, each a text file that goes after ten minutes. On a player's own machine the game shows
/// them.
class Outbox {
public:
    explicit Outbox(std::string folder);
    void Send(const std::string& address, const std::string& text);
    /// Also happens with each letter.
    void RemoveOld();

private:
    std::string folder;
};

} // namespace orbrush::service
