#pragma once

#include "engine/object/component.h"

namespace orbrush {

class CountdownTimer;
class Object;
class PlaneTweener;
class ZibButtonInteractable;

/// Tells what gold pins bring: over the card of the next level. The first time it stays for a few seconds at
/// least, and then shows how it is closed.
class CrownRushArrow final : public Component {
public:
    static constexpr const char* IS_TUTORIAL_DUE = "IsGoldPinRushTutorialAtOpen";

    // --- Set in the template
    Ref<PlaneTweener> tweener;
    Ref<ZibButtonInteractable> closeButton;
    Ref<Object> tutorialPosition; // of the hand that points at the button
    Ref<Object> counterObj;       // in the button's place until then
    Ref<CountdownTimer> cancelButtonTimer;
    float Counter = 5; // seconds

    /// Until the player has closed it once.
    static bool IsGoldPinRushTutorialAtOpen();
    void Show();
    void Close();

    void OnDisabled() override;
    static void Describe(Members& members);

private:
    void LetClose(bool may);
    void PointAtButton();
};

} // namespace orbrush
