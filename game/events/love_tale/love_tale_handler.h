#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"
#include "game/economy/gifts/gift_reward.h"
#include "game/events/kit/event_record.h"
#include "game/events/love_tale/love_tale_model.h"
#include "game/map/show_ad_popup.h"

#include <functional>
#include <utility>
#include <vector>

namespace orbrush {

struct LevelReport;
struct LevelStake;

/// The love tale: a side map with twelve levels of its own, which one has 36 hours to walk through. It keeps
/// the run's record, and knows where in it the player is.
class LoveTaleHandler : public ZibSingleton<LoveTaleHandler> {
public:
    static constexpr int LOVE_TALE_UNLOCK_LEVEL = 42;
    static constexpr const char *LT_DATA_KEY = "LoveTaleHandler.EventData",
                                *LT_TUTORIAL_SHOWN = "LoveTaleHandler.TutorialShown",
                                *LT_MAP_VERSION = "LoveTaleMapVersion";

    static constexpr Notice<> onInitilized; // the map was opened
    static constexpr Notice<> onGiftingStart;
    static constexpr Notice<> onGiftingEnd;

    // --- How it stands
    const LoveTaleModel* Run() const { return EventData ? &*EventData : nullptr; }
    bool IsEventUnlocked() const;
    bool IsLoveTaleEventLive() const; // the player has been told of it, and it hasn't ended
    bool IsEventLive() const { return EventData.IsLive(); } // its time isn't over
    bool IsEventCleared() const;
    TimeSpan GetRemainingTime() const { return EventData.TimeLeft(); }
    TimeSpan GetRemainingWaitingTime() const; // until the next run
    bool GiftingInProgress() const { return giftigInProgress; }

    // --- On the map
    /// Whenever the map opens. What comes of it has the visit to itself.
    ShowAdPopup::Wait InitializeLoveTales();
    bool IsInProgress() const { return loveTaleInProgress; } // the side map, or one of its levels
    bool IsLevelLoadRequested() const { return isLevelLoadRequested; }
    void LaunchLoveTale(bool byUser);
    void SetMapRequest(bool requested);
    void MarkMapVisited();
    /// So many seconds after the map can be seen, unless it has been left by then.
    static void OnMapAfter(float seconds, std::function<void()> call);
    void LevelOffered() { loveTaleLoadedByUser = false; }
    /// Back to the map's worlds.
    void ExitLoveTale(bool canLoadLevel);
    bool CanShowTutorial() const;
    void SetTutorialShownToTrue();

    // --- Its levels, of which the first is 1
    int GetPlayingLevel(int index) const; // which of the game's it is
    void SetCurrentLevel(int level) { currentLevel = level; }
    int GetChosenLevel() const { return currentLevel; }
    static std::string GetStage(int level);
    std::string GetLevelString() const;
    std::string GetLossWarning() const;
    void PlayLevel();
    void MarkLevelComplete();
    void ResetCurrentActiveStage();
    /// Whether the player comes from a level that was won; once.
    bool TakeLastWin() { return std::exchange(lastLevelWon, false); }

    // --- The end, and another try
    void SetEventEnd();
    int GetPrice() const;
    bool PayForRestart(); // false when the player can't
    void ResetAndRestart();
    void IncreaseVideoCounter();
    bool IsAdsTimeCompleted() const;
    void SetNextAdTime();

    void Init() override;

private:
    void JoinLevels();
    void JoinMap();
    void StartLoveTale();
    bool IsRightTimeToStartTheEventAgain() const;
    bool GoOn();
    bool GoOnToGift();
    bool CelebrateLate();
    void Introduce();
    bool TellOfDefeat();
    void CheckForStageGift(float waitTime);
    void OpenGiftBox();
    void GiftsGiven();
    std::vector<GiftReward> TakeStageGift();
    void FinishClearedRun();
    void ReportLevel(const LevelReport& level);
    void ShowStake(std::vector<LevelStake>& stakes);

    EventRecord<LoveTaleModel> EventData{LT_DATA_KEY};
    bool loveTaleInProgress = false, isLevelLoadRequested = false, loveTaleLoadedByUser = false;
    bool giftigInProgress = false, lastLevelWon = false;
    int currentLevel = 1;
    DateTime nextVideo;
};

} // namespace orbrush
