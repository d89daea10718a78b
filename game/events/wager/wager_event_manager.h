#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/kit/event_record.h"
#include "game/events/wager/wager_event_data.h"
#include "game/map/show_ad_popup.h"

#include <optional>
#include <vector>

namespace orbrush {

/// On a weekend the player can put coins on winning a row of levels without a defeat: three, and then five.
class WagerEventManager : public ZibSingleton<WagerEventManager> {
public:
    static constexpr const char *PP_DATA_KEY = "WagerEventManager.EventData",
                                *PP_LEVEL_SET = "WagerEventManager.LevelSetKey",
                                *PP_INDEX = "WagerCurrentSelectedIndex", *PP_FIRST_TIME = "WagerFirstTime",
                                *COOLDOWN = "WagerEventManager.CooldownKey",
                                *WON_COOLDOWN = "WagerEventManager.CoolDownDuration";

    static constexpr Notice<> Changed;
    static bool IsWagerLevel();
    static bool IsUnlocked();

    bool IsEventLive() const { return EventData.IsLive() && !EventData->EndPopupShown; }
    bool CanStartEvent() const;
    bool IsWagerWeekend() const;
    const WagerEventData* Event() const { return EventData ? &*EventData : nullptr; }
    TimeSpan GetRemainingTime() const { return EventData.TimeLeft(); }
    bool IsLastAttempt() const;

    // --- The stake
    static int EntryCost();
    /// After a row that was won the next stake has to wait, or a video is watched.
    TimeSpan GetWonRemainingTime() const;
    void SkipWait();
    bool Pay();  // false when the player can't
    bool Play(); // false when nothing is to be played

    // --- Of the level that ended
    void MarkLevelComplete();
    void MarkLevelLost();

    /// Half of a lost stake, for the piggy bank; once.
    std::optional<GiftReward> TakeHalfStake();
    /// The end of the row or the weekend has been seen: gives what was won, which is the player's from now
    /// on.
    std::optional<GiftReward> Settle();
    void IntroSeen();

    void Init() override;

private:
    void JoinMap();
    ShowAdPopup::Wait ShowEventStartPopUp();
    std::vector<int> SetWagerLevels() const;
    void ReportEnd(bool isWon) const;
    void SaveData() const;

    EventRecord<WagerEventData> EventData{PP_DATA_KEY};
    bool hasNews = false; // a level of it has ended since the player saw it
};

} // namespace orbrush
