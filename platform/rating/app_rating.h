#pragma once

#include <string>

namespace orbrush {

/// Whether the player still is to be asked to rate the game, and where that is done. Reached by
/// App().Service<AppRating>().
class AppRating {
public:
    /// This version of the game.
    bool HasRated() const;
    void SetRated(bool rated);
    /// Who wanted to be asked another time is, after a longer rest each time, and then never again.
    void RemindLater();
    bool IsPromptDue() const;
    /// A question by the system itself. False where the system has none, as on a desktop.
    bool ShowNativePrompt() { return false; }
    /// False when it can't be shown; else the player counts as one who has rated.
    bool OpenRatingPage(const std::string& address);
};

} // namespace orbrush
