#pragma once

#include "engine/motion/tween.h"
#include "engine/object/object.h"

#include <string>

namespace orbrush {

class DuplicateButton;
class Scene;
class ZibButtonInteractable;
class ZibText;

/// Darkens the screen but for one control, and points at it: only that can be pressed then. Stands in an
/// early scene and lives as long as the game.
///
///     TutorialOverlay::Instance()->Show({.position = button->GetObject().Position(), .button = button});
class TutorialOverlay : public Component {
public:
    static constexpr float AUTO_CLICK_FIRE_DURATION = 10;

    struct Highlight {
        Vec3 position; // in the world
        Ref<ZibButtonInteractable> button;
        Ref<Object> tutorialLargeOverLay; // in place of the large panel, from now on
        std::string text = {};            // told below it, on the small panel
        bool large = false;
        bool fullScreenButton = false; // a touch anywhere will do
        bool autoFire = false;         // presses it for the player after a while
    };

    Ref<DuplicateButton> duplicateBtn, duplicateBtnLarge;
    Ref<Object> tutorialPanel, tutorialPanelLarge;
    Ref<Object> fullscreenBtn, fullscreenBtnLarge;
    Ref<Object> plate; // below the small panel's control
    Ref<ZibText> words;

    /// The overlay of the game; none until it has started.
    static Ref<TutorialOverlay> Instance();

    void Show(const Highlight& highlight);
    void Hide();
    /// Lets both panels vanish for a while without ending what they show.
    void AdjustTutorialScreen(bool isRequired);

    void OnStarted() override;
    void OnStep() override;
    static void Describe(Members& members);

private:
    void Tell(const std::string& text);
    void HidePanel(const Ref<Object>& panel);
    void OnSceneLoaded(Scene&, bool);

    Ref<Object> lastActiveOverlay;
    Ref<DuplicateButton> lastCopy;
    Vec3 besideButton;                       // where it shows, seen from the control
    int hideAction = 0, hideActionLarge = 0; // among the clicks of the two buttons
    TweenHandle autoClick;
};

} // namespace orbrush
