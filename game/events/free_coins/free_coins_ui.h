#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"

#include <vector>

namespace orbrush {

class PlaneTweener;
class ProgressBar;
class ZibText;

/// The way to the pot from the map.
class FreeGiftEventOverlay final : public MapEventButton {
public:
    void OnStarted() override;
    void ZibUpdate() override;
    void OnClick() override;
};

/// The pot: a video brings four coins, a full one is taken.
class FreeCoinsMainView final : public ZibUpdater {
public:
    Ref<PlaneTweener> tweener;
    Ref<ZibButtonInteractable> rewardedButton;
    Ref<ZibText> buttonText, timerText, progressBarText, descText;
    Ref<Object> videoIconGO;
    Ref<ProgressBar> progressBar;
    std::vector<Ref<Object>> gulps; // of honey, as high as the pot is full
    Ref<Object> overflow;           // when it is
    Ref<Object> coin;               // flies into it

    void WatchVideo();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void Claim();
    void ShowPot();
    void DropCoin();
    void RefreshButton();

    bool isWatching = false;
};

} // namespace orbrush
