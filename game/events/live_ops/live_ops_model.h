#pragma once

#include "engine/base/date_time.h"

#include <map>
#include <optional>
#include <string>

namespace orbrush {

class Members;

/// The oldest events of the game. Saves hold the numbers.
enum class LiveEvent { None, KeyRush, SweetRush, BabyRescue, CrownRush, BirdTreat };

std::string NameOf(LiveEvent event);

/// An event and its time, by the device's own clock.
struct LiveEventModel {
    LiveEvent Type = LiveEvent::None;
    DateTime StartTime, EndTime;

    static DateTime Now();
    bool IsLive() const;
    TimeSpan GetRemainingTime() const { return EndTime - Now(); }
    void FinishEvent() { EndTime = Now(); }
    static void Describe(Members& members);
};

/// What is saved of them: the one event there is, and how far the player has come in it.
struct LiveOpsModel {
    static constexpr int KEYS_TARGET = 25;
    static constexpr double MIN_EVENT_GAP_HOURS = 24;

    bool IsCrownRushIntroShown = false;
    int CrownRushCurrentStreak = 0; // 0 to 3
    int KeysCollected = 0, KeyTarget = 0;
    std::map<std::string, bool> EventRated = {{"BabyRescue", false},
                                              {"CrownRush", false},
                                              {"KeyRush", false},
                                              {"BirdTreat", false},
                                              {"SweetRush", false}};
    std::optional<LiveEventModel> CurrentEvent;
    DateTime nextEventTime; // the earliest

    /// Unless another one is live, or it is too early.
    void SetLiveEvent(const LiveEventModel& model);
    static void Describe(Members& members);
};

} // namespace orbrush
