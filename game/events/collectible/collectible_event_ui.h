#pragma once

#include "game/core/updater.h"

namespace orbrush {

class CollectibleJar;
class Image;
class MapButtonState;
class PlaneTweener;
class ProgressBar;
class ZibText;

/// What shows the task: what to collect, and what it brings.
class CollectibleTaskView : public ZibUpdater {
public:
    Ref<Image> taskIcon, rewardIcon;
    Ref<ZibText> rewardCount;
    static void Describe(Members& members);

protected:
    void ShowTask();
};

/// The event in the map's slot.
class CollectibleEventOverlay final : public CollectibleTaskView {
public:
    Ref<MapButtonState> state;

    void ShowEventInfoPopUp();

    void OnStarted() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void SetUI();
    Routine ProgressBarValueUpdate();
};

/// Explains the event, and shows how full the jar is.
class CollectibleEventUI final : public CollectibleTaskView {
public:
    Ref<ZibText> timerTxt, progressTxt, taskDescription;
    Ref<ProgressBar> progressBarController;
    Ref<CollectibleJar> jar;
    Ref<Image> falling; // into it
    Ref<PlaneTweener> mTweener;

    void OnPlayBtnClick();

    void OnEnabled() override;
    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    int seen = 0; // in the jar, when the player looked at it last
};

} // namespace orbrush
