#pragma once

#include "game/core/singleton.h"
#include "game/events/endless_treasure/treasure_boxes.h"
#include "game/events/kit/event_record.h"

#include <functional>

namespace orbrush {

class ET_UI;

/// The event that runs.
struct ET_Data {
    DateTime StartTime, EndTime;
    int CurrentTier = 1; // one more than there are boxes when the last one is open
    bool IsEventStartNotified = false;
    int StartLevel = 1;

    bool IsLive() const { return IsEventStartNotified && EventWindow{StartTime, EndTime}.IsLive(); }
    static void Describe(Members& members);
};

/// For two days the player opens one box after another. Some are free, others cost money or videos. Whoever
/// buys one finds dearer ones in the next events.
class EndlessTreasureManager : public ZibSingleton<EndlessTreasureManager> {
public:
    static constexpr int ENDLESS_TREASURE_UNLOCK_LEVEL = 21; // opens above it
    static constexpr const char* PP_DATA = "EndlessTreasureManager.Data";
    static constexpr const char* IS_EVENT_READY = "EndlessTreasureManager.IsEventReady"; // a timer
    // What outlives an event, in the player's saves:
    static constexpr const char* PREVIOUS_PURCHASE = "EndlessTressurePreviousPurchase"; // since it began
    static constexpr const char* PURCHASE_DATE = "EndlessLatePurchaseDate";
    static constexpr const char* VERSION_POPUP = "CurrentEndlessTressureVersionPopup"; // a Layout
    static constexpr const char* VERSION_DATA = "CurrentEndlessTressureVersionData";   // a TreasureBoxes::Set
    static constexpr const char* EVENTS_SINCE_PURCHASE = "EndlessTressureWithoutPreviousPurchaseCount";
    static constexpr const char* AD_COOL_DOWN = "adCoolDownInSecIndex";
    static constexpr const char* AD_COUNTER = "AdCounterEndless"; // videos for the current box
    static constexpr const char* AD_TIME = "AdCounterEndlessTime";
    enum Layout { THREE_BOXES = 0, SIX_BOXES = 1, THREE_BOXES_WITH_AD = 2 };

    bool IsEventLive() const { return localData.IsLive(); }
    bool CanStartNewEvent() const;
    bool CanShowEventStartPopUp() const { return localData && !localData->IsEventStartNotified; }
    TimeSpan RemainingTime() const { return localData.TimeLeft(); }
    int CurrentTier() const { return localData ? localData->CurrentTier : 1; }
    static const TreasureBoxes::List& Boxes();
    /// The one that can be opened now; none when no event runs.
    const TreasureBoxData* CurrentBox() const;

    Ref<Object> ShowPopUp();
    /// What it holds is the player's from now on, wherever it still has to fly, and the next box is current.
    void OpenFreeBox();
    /// Shows one for the current box. `over` comes when the player is back, whatever came of it.
    void WatchVideo(std::function<void()> over);
    static int AdCounter();
    /// Until the next video.
    static TimeSpan AdWait();

    // --- What the player's other devices know
    static bool HasBoughtBefore();
    static void BoughtElsewhere();

    void StartEventForTesters() { StartForTesters(false); }
    void StartEventV2ForTesters() { StartForTesters(true); }

    void Init() override;

private:
    void JoinMap();
    void JoinTesters();
    void MapOpened();
    void StartNewEvent();
    void StartForTesters(bool isSecond);
    void BeginRecord();
    static void PickVersion();
    static void SetVersion(Layout layout, TreasureBoxes::Set set);
    static Layout OtherLayout();
    void FinishEvent();
    std::vector<GiftReward> Keep(const TreasureBoxData& box);
    void LetFly(const TreasureBoxData& box, const std::vector<GiftReward>& gifts);
    void Bought(const TreasureBoxData& box);
    std::vector<GiftReward> VideoSeen(const TreasureBoxData& box);
    void MoveToNextTier();

    EventRecord<ET_Data> localData{PP_DATA};
    Ref<ET_UI> treasurePopUp;
};

inline EndlessTreasureManager& Treasure() {
    return *EndlessTreasureManager::Instance();
}

} // namespace orbrush
