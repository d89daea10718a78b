#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

namespace orbrush {

class BoostButton;
class Canvas;
class Image;
class TweenSize;
class ZibText;
enum class BoostType;

/// The bag at the foot of a level: folds the panel with the boosters open and shut. Nobody shoots while it is
/// open. Who has chosen a booster finds it shut.
/// A player who has no booster yet doesn't see it, and it is grey when there is nothing left to shoot.
class VerticalBoostButton final : public ZibButtonInteractable {
public:
    // --- Set in the template
    Ref<TweenSize> myTweener; // the panel
    Ref<Object> closeButton;  // seen with it
    Ref<Image> icon;          // tells what a tap does:
    Picture open, close;
    // These may be none:
    Ref<Canvas> canvas;  // of all this; while the panel is open it lies above what the level offers
    Ref<ZibText> count;  // of the boosters that the player has, on a badge that is seen when there are any
    Ref<Object> endless; // in its place, on a level that gives one without end

    bool IsVisible() const;
    void Check();
    void Unfold();
    void Fold();

    void OnClick() override;
    void OnCreated() override;
    void OnStarted() override;
    void OnStep() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static void LetShoot(bool canShoot);
    void ShowWhatIsInIt(BoostType);

    std::vector<Ref<BoostButton>> boosters; // in the panel
    bool isFolding = false;                 // a tap meanwhile unfolds it again
};

} // namespace orbrush
