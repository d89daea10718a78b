#pragma once

#include <optional>
#include <string>

namespace orbrush {

/// The player's name, which is the same on all of his devices: the one that he has chosen last.
struct SharedName {
    // Kept for each account.
    static constexpr const char *KNOWN = "SharedName.Known", // to the service
        *CHOSEN = "SharedName.Chosen";                       // here, and not told yet

    /// Whether that is news.
    static bool ChosenHere(const std::string& name);
    /// None when the service knows it.
    static std::optional<std::string> ToTell();
    static void Told(const std::string& name);
    /// By the service. It is taken over unless another one was chosen here since.
    static void Heard(const std::string& name);
};

} // namespace orbrush
