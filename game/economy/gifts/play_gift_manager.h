#pragma once

#include "game/core/singleton.h"

#include <string>

namespace orbrush {

/// The gift for playing on: ready after a while of play, the next one after a longer while. The wait stands
/// still while the game is closed or in the background. Who stays away for two days begins anew with the
/// shortest.
///
///     if (PlayGiftManager::Instance()->IsAvailable())
///         App().obscuredStore->Together([&] { Give(gift); PlayGiftManager::Instance()->Reset(); });
class PlayGiftManager : public ZibSingleton<PlayGiftManager> {
public:
    static constexpr const char* PP_REMAINING_SECONDS = "PlayGiftManager.RemainingSeconds";
    static constexpr const char* PP_SESSION_INDEX = "PlayGiftManager.SessionIndex";
    static constexpr double HOURS_OF_A_SERIES = 48;

    double nextHit = 0;      // when it is ready, in game time
    int sessionHitIndex = 0; // which gift of the series is next

    bool IsAvailable() const { return App().clock.gameTime > nextHit; }
    void MarkReady();
    /// One was taken: the wait for the next begins, and is saved.
    void Reset();
    void SetHit(double deltaTime); // seconds from now
    double GetRemainingSeconds();  // below zero once it is ready
    /// The time left, as a clock shows it. With a text for "ready" that one, once less than a second is left.
    std::string GetRemainingTimeString(const std::string& readyText = "");

    void Init() override { RefreshPause(); }
    void OnStep() override;
    void Save() override;
    void RefreshPause() override;

private:
    void FollowTester();
    double savedAt = 0; // in game time
};

} // namespace orbrush
