#pragma once

#include <optional>
#include <string>

namespace orbrush {

/// The player's name, which is the same on all of his devices: the one that he has chosen last. As long as he
/// has chosen none, it is the one that was made up first.
struct SharedName {
    // Kept for each account.
    static constexpr const char *KNOWN = "SharedName.Known", // to the service
        *CHOSEN = "SharedName.Chosen";                       // here, and not told yet

    /// Whether that is news.
    static bool ChosenHere(const std::string& name);
    /// None when the service knows it, or when it was only made up.
    static std::optional<std::string> ToTell();
    /// One that was made up, when the service has none.
    static std::optional<std::string> ToSuggest();
    static void Told(const std::string& name);
    /// By the service. It is taken over unless another one was chosen here since.
    static void Heard(const std::string& name);
};

} // namespace orbrush
