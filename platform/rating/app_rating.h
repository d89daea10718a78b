#pragma once

#include <string>

namespace orbrush {

/// Whether the player still is to be asked to rate the game, and where that is done. Reached by
/// App().Service<AppRating>().
class AppRating {
public:
    /// Until the rating page was opened once.
    bool IsPromptDue() const;
    /// A question by the system itself. False where the system has none, as on a desktop.
    bool ShowNativePrompt() { return false; }
    /// False when it can't be shown.
    bool OpenRatingPage(const std::string& address);
};

} // namespace orbrush
