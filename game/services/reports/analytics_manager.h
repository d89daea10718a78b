#pragma once

#include "game/core/singleton.h"

#include <string>
#include <vector>

namespace orbrush {

/// Tells the reports who the player is, keeps testers out of them, and sends each goal once in an
/// installation.
class ZibFireAnalyticsManager : public ZibSingleton<ZibFireAnalyticsManager> {
public:
    static constexpr const char* PP_KEY = "AlreadyAchievedGoals";

    /// For whoever learns something new of the player: an account, a language.
    void SetFirebaseUserProperties();
    void OnFbLogin();
    /// From now on reports are taken, also those that have waited.
    void PlatformIsReady();
    /// The configuration says so.
    static bool IsTester();
    void SetTester();

    /// Goals reach the reports, and count as sent, once the platform is ready.
    void SendUniqueGoal(const std::string& goal);
    /// Only if it is ready already.
    void SendUniqueGoal(const std::string& goal, double value);
    bool HasAlreadySent(const std::string& goal) const;

    void Init() override;
    void RefreshPause() override;

private:
    Routine WaitForAdvId();
    bool CanSend(const std::string& goal) const;
    void NoteAsSent(const std::string& goal);

    std::vector<std::string> alreadyAchieved, waitingGoals;
    bool oneTimeSetProperty = false; // the screen doesn't change
};

} // namespace orbrush
