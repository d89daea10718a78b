#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/events/flip_it/flip_it_event_data.h"
#include "game/events/flip_it/flip_it_run.h"
#include "game/events/kit/event_record.h"
#include "game/map/show_ad_popup.h"

#include <vector>

namespace orbrush {

/// On a weekend three cards lie on the magician's table, and a ladder of prizes stands behind it.
class FlipItManager : public ZibSingleton<FlipItManager> {
public:
    static constexpr const char *PP_DATA_KEY = "FlipItManager.EventData", *PP_RUN = "FlipItManager.Run",
                                *PP_FTUE = "FlipItManager.FirstTimeFTUE",
                                *REFRESH_TIME = "FlipItManager.RefreshTime"; // until the next free entry
    static constexpr int REENTER_COST = 60, CONTINUE_COST = 65;

    /// After each change of the event or the run.
    static constexpr Notice<> Changed;

    bool IsEventLive() const { return EventData.IsLive(); }
    bool CanStartEvent() const;
    bool IsFlipItWeekend() const;
    TimeSpan GetRemainingTime() const { return EventData.TimeLeft(); }

    // --- The way to the table
    bool HasEntry() const;
    static TimeSpan GetEntryRemainingTime();
    bool PayEntry(); // false when the player can't
    void Enter();
    /// Once: the first time at the table begins with an explanation.
    bool CanShowFirstTimeFTUE() const;

    // --- At the table
    const FlipItRun* Run() const { return run ? &*run : nullptr; }
    FlipItFace Turn();
    /// What the last place of the ladder has paid; pending already.
    const std::vector<GiftReward>& GrandPrize() const { return grandPrize; }
    /// After a skull: what it costs to go on, more each time.
    void OfferContinue();
    int GetContinuePrice() const;
    void ReportContinuePress();
    bool PayContinue();
    void Continue();
    void GiveUp();
    /// Ends the run. What was collected is given in the same step, by the caller.
    void Leave(const std::function<void(const std::vector<GiftReward>&)>& give);

    void Init() override;

private:
    static bool IsUnlocked();
    bool IsDueOn(DateTime time) const;
    void JoinMap();
    ShowAdPopup::Wait ShowEventStartPopUp();
    void EndCutRun();
    void CheckForEventFinish();
    void SetCooldown() const;
    void EndRun();
    void SaveData() const;

    EventRecord<FlipItEventData> EventData{PP_DATA_KEY};
    EventRecord<FlipItRun> run{PP_RUN};
    std::vector<GiftReward> grandPrize;
};

inline FlipItManager& Flip() {
    return *FlipItManager::Instance();
}

} // namespace orbrush
