#pragma once

#include <functional>
#include <string>
#include <vector>

namespace orbrush {

/// What belongs to the player, and may be paid out only once though he has several devices: the service knows
/// which of them asked first.
struct Claims {
    using Names = std::vector<std::string>;
    static constexpr size_t MOST = 60; // in one call

    /// Tells whether this one may pay. Who can't be reached, or takes too long, keeps nobody from what is
    /// his.
    static void Ask(const std::string& name, std::function<void(bool isOurs)> done);
    /// The same for many, at most so many as go into one call: tells which of them this one may pay.
    static void AskAll(const Names& names, std::function<void(const Names& ours)> done);
    /// The service hears late of what was paid out without asking it, so that no other device pays it, too.
    static void TellLate();
};

} // namespace orbrush
