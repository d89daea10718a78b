#pragma once

#include "game/core/singleton.h"

namespace orbrush {

class Button;
class LoveTaleProgress;
class TweenMe;
class ZibText;

/// What lies over the side map, in the place of the map's own bars: the time, the stage, Play, and the way
/// back.
class LoveTaleMapUIHandler final : public ZibSingletonScene<LoveTaleMapUIHandler> {
public:
    Ref<TweenMe> topBar; // makes way for the map's own when gifts fly there
    Ref<LoveTaleProgress> progress;
    Ref<Object> bottomBar;
    Ref<ZibText> currentLevel;
    Ref<Button> closeButton;
    Ref<Object> rayCastBlocker;
    Ref<Object> tutorialOverlay; // shows the way back

    /// On the side map only.
    static void InitilizationUI();
    static void RayCastBlocker(bool isRequired);
    void ShowTutorialOrPlayPopUp();
    /// After the window that has told how it goes.
    void ShowTutorial();
    void EndTutorial();
    void OnPlayClick();
    void ShowInfoPopup();
    void ExitLoveTale();

    void OnCreated() override;
    static void Describe(Members& members);

private:
    void Refresh();
    void GiftingStarted();
    void GiftingEnded();
};

} // namespace orbrush
