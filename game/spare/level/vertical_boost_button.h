#pragma once

#include "engine/draw/picture.h"
#include "game/ui/input/button.h"

namespace orbrush {

class Image;
class TweenSize;

/// Folds a panel with boosters open and shut. Nobody shoots while it is open.
class VerticalBoostButton final : public ZibButtonInteractable {
public:
    // --- Set in the template
    Ref<TweenSize> myTweener; // the panel
    Ref<Object> closeButton;  // seen with it
    Ref<Image> icon;          // tells what a tap does:
    Picture open, close;

    bool IsVisible() const;
    void Check();

    void OnClick() override;
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    static void Describe(Members& members);

private:
    static void LetShoot(bool canShoot);
};

} // namespace orbrush
