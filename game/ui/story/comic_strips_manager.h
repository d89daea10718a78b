#pragma once

#include "engine/motion/curve.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"

#include <vector>

namespace orbrush {

/// A comic: its panels slide in one by one, each when the player taps or has had time to look. It ends with
/// the two sides facing each other, and a button to the home screen.
class ComicStripsManager : public Component {
public:
    Curve leanTweenType = Ease::OutBack;   // how they slide
    std::vector<Ref<Object>> comicSprites; // the panels, in order
    std::vector<Ref<Object>> finalPos;     // where each one goes
    Ref<Object> versusBG, goodGuys, badGuys, actionImage, rotatingBG;
    Ref<Object> skipButton, goToMenuButton;

    void ShowNextFrame();
    void KillScene();
    void OnStarted() override;
    static void Describe(Members& members);

private:
    void LeanMoveComicStrip();
    Routine DelayCall();
    Routine Show();

    size_t currentFrame = 0;
    RoutineHandle waitator;
};

} // namespace orbrush
