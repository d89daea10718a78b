#pragma once

namespace orbrush {

/// Asks the player for consent to advertisements, where the makers want that. Until there is an answer, and
/// after a no, none are loaded.
class UMPManager {
public:
    static constexpr int maxRetries = 3;
    static constexpr float retryDelay = 5; // seconds

    static void Initialize();
    /// After a level, in which nobody is asked.
    static void AskWhatIsOpen();
    static bool CanRequestAds();
    /// The player has declined, and may have changed his mind.
    static void AskAgain();

private:
    static void UpdateConsentInformation();
    static void AskPlayer();
};

} // namespace orbrush
