#pragma once

#include <optional>
#include <string>

namespace orbrush {

/// The player's name, which is the same on all of his devices: the one that he has chosen last.
struct SharedName {
    static constexpr const char* KNOWN = "SharedName.Known"; // to the service, for each account

    /// None when the service knows the name.
    static std::optional<std::string> ToTell();
    static void Told(const std::string& name);
    /// By the service. One that was chosen here and isn't told yet stays.
    static void Heard(const std::string& name);
};

} // namespace orbrush
