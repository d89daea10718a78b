#pragma once

#include <functional>
#include <string>

namespace orbrush {

/// A weekend belongs to one event, whoever begins first. Each tells from its own record whether it has this
/// one, and asks before it begins:
///
///     Weekend::Join("Wager", [this] { return IsWagerWeekend(); });
///     ...
///     if (Weekend::IsFreeFor("Wager"))
class Weekend {
public:
    static void Join(std::string event, std::function<bool()> isHolding);
    static bool IsFreeFor(const std::string& event);
};

} // namespace orbrush
