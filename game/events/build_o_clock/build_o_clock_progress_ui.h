#pragma once

#include "game/core/updater.h"
#include "game/map/room/map_event_button.h"
#include "game/map/show_ad_popup.h"

#include <vector>

namespace orbrush {

class Image;
class PlaneTweener;
class ProgressBar;
class ZibText;

/// What the pins have built so far, and the chests on the way.
class BuildOClockProgressUI final : public ZibUpdater {
public:
    Ref<PlaneTweener> tweener;
    Ref<Image> window, drawn, prismTideImage; // what is to be, and what is there of it
    Ref<Object> edge, pin;                    // between the two, and what was built last
    Ref<Image> front;                         // what lies before both
    Ref<ZibText> headerTxt, appreciationsText, timerTxt, progressText;
    Ref<ProgressBar> progressBar;
    std::vector<Ref<Image>> chests;
    std::vector<Ref<Object>> greenTicks;
    Ref<Object> playBtn, claimBtn, closeBtn;

    static ShowAdPopup::Wait Open();
    void OnPlay();
    void OnClaim();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void ShowProgress();
    void ShowBuilt(float share);
    float seen = 0; // of the picture, when the player looked at it last
};

/// The way there from the map, with the pins on the way to the next chest.
class BuildOClockEventOverlay final : public MapEventButton {
public:
    void ZibUpdate() override;
    void OnClick() override;
    void OnStarted() override;
};

} // namespace orbrush
