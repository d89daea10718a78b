#pragma once

#include "engine/object/routine.h"
#include "game/core/updater.h"
#include "game/daily/login_days.h"

namespace orbrush {

class DailyRewardDoubleUp;
class DailyRewardInfo;
class ScratchCardHandler;
class ZibButtonInteractable;

/// The card of daily gifts on the map's gift page, a tile a day: the one that is due collects itself. After
/// every fifth tile comes a scratch card, then perhaps an offer to double the gift. Who was led here by
/// the map's greeting goes back to the map.
class DailyLoginRewardsPopUp final : public ZibUpdater {
public:
    // --- Set in the template
    std::vector<Ref<DailyRewardInfo>> dailyRewards; // the tiles, by their days
    Ref<ZibButtonInteractable> giftButton;
    Ref<Object> parentRewardSection;
    Ref<Object> word; // in the button's place while there is none

    static constexpr int TILES_TO_CARD = 5;

    bool isLedHere = false; // on this visit to the page

    void Show();
    static bool IsUnlocked();
    void CollectReward();
    void ShowGO();
    void HideGO();
    /// Scrolls the page to where today's tile is seen.
    Routine RepositionWindowAsPerReward();

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    static bool IsOnPage();  // the player has its page open
    static bool IsInSight(); // and no pop-up lies over it
    Routine Open();
    void ShowButton(bool on);
    void UpdateUI(int setCounter);
    DailyRewardInfo& Tile(int day) const { return *dailyRewards.at(size_t(day - 1)); }
    void GetReward();
    void ResetGiftTimerForNextDay();
    void ShowScratchCard();
    Routine ShowAnimationForNextDay();
    void CheckDoubleUp();
    void ReturnToMap() const;
    ScratchCardHandler& Card();

    std::vector<LoginDays::DailyLoginGifts> DailyLoginGifts; // of this week
    LoginDays::DailyLoginGifts takenGifts;                   // on this visit
    int currentDayOfWeek = 1, takenDay = 0;
    bool isRewardReady = false, readyToCollectGift = false, isRewarding = false, isPopupClosing = false,
         isLastGift = false;
    Ref<ScratchCardHandler> scratchCardHandler; // made when it is first wanted
    Ref<DailyRewardDoubleUp> doubleUp;          // likewise
};

} // namespace orbrush
