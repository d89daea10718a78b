#pragma once

#include "game/core/singleton.h"
#include "game/events/kit/event_record.h"
#include "game/events/live_ops/live_ops_model.h"

#include <vector>

namespace orbrush {

enum class BoostType;

/// Key rush, in which the keys of many levels open a chest, and crown rush, in which new levels that are won
/// in a row begin with more and more boosters. Players meet neither: a tester's console starts them for half
/// an hour. What happens in levels stands in live_ops_levels.cpp.
class LiveOpsManager : public ZibSingleton<LiveOpsManager> {
public:
    static constexpr const char* PP_LIVE_OPS_DATA_KEY = "LiveOpsManager.Data";
    static constexpr const char* PP_KEY_PARTICIPATION = "LiveOpsManager.Participation";
    static constexpr int UnlockLevel = 110; // the last one without
    static constexpr TimeSpan NEGATIVE_TIMESPAN = TimeSpan::FromMinutes(-1);

    // --- The event
    /// Null when there is none, or the player doesn't take part.
    const LiveEventModel* GetCurrentEvent() const;
    /// Whether the player takes part or not.
    const LiveEventModel* GetCurrentLiveEvent() const;
    static bool IsCurrentEvent(LiveEvent type); // live, and the player takes part
    TimeSpan GetCurrentEventRemainingTime() const;
    std::string GetEventId() const;
    static bool IsParticipatingEvents();
    void SetParticiation(bool takesPart);

    // --- Key rush
    bool IsKeyRushLive() const { return IsCurrentEvent(LiveEvent::KeyRush); }
    int KeyTarget() const;
    int GetKeysCollected() const;
    bool IsKeyChestAvailable() const;
    /// Keys for the bubbles of the newest level, unless there are enough.
    bool LevelStarted();
    void AddKeys(int keys); // of a won level; none once there are enough
    void ResetKeyRush();    // the chest was opened: for the next one there are more to find
    void FinishKeyRushEvent();

    // --- Crown rush
    bool IsCrownRushCurrent() const;
    /// It is about the newest level alone.
    bool IsCrownRushLive() const;
    int GetCurrentCrownLevel() const; // 0 to 3 wins in a row; -1 without a crown rush
    void CrownRushLevelUP();
    void ResetCrownRush();
    std::vector<BoostType> GetBoostForCurrentLevel() const;
    static bool CanResetIceRush();

    /// An event for half an hour, in place of all there was.
    void SetTestEvents(LiveEvent event);

    EventRecord<LiveOpsModel> LiveEventsData{PP_LIVE_OPS_DATA_KEY};

    void Init() override;
    void Save() override;
    void RefreshPause() override;

private:
    void JoinLevels();
    void JoinMap();
    void JoinTesters();
    bool IsKeyRushCurrent() const {
        return GetCurrentEvent() && GetCurrentEvent()->Type == LiveEvent::KeyRush;
    }
};

} // namespace orbrush
