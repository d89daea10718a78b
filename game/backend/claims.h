#pragma once

#include <functional>
#include <string>

namespace orbrush {

/// What belongs to the player, and may be paid out only once though he has several devices: the service knows
/// which of them asked first.
struct Claims {
    /// Tells whether this one may pay. Who can't be reached, or takes too long, keeps nobody from what is
    /// his.
    static void Ask(const std::string& name, std::function<void(bool isOurs)> done);
    /// The service hears late of what was paid out without asking it, so that no other device pays it, too.
    static void TellLate();
};

} // namespace orbrush
