#pragma once

#include "game/ui/input/button.h"

namespace orbrush {

class Animator;

/// A button that draws attention: it jumps for joy, or is pointed at by an arrow. Still when the player has
/// switched animations off. Its animator: resources/animators/button.xml.
class ZibButtonAnimated : public ZibButtonInteractable {
public:
    enum Mode { UP, DOWN, NONE }; // where the arrow points

    Mode mode = NONE;
    Ref<Object> arrow; // to be copied
    bool IsHappyOnEnable = false;

    void ShowHappy();
    void ShowHelp(bool animate);
    void HideHelp();

    void OnCreated() override;
    void OnStarted() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    void Pull(const char* trigger);
    void AddArrow();

    Ref<Animator> anim;
    Ref<Object> helpArrow;
};

EnumNames NamesOf(ZibButtonAnimated::Mode);

} // namespace orbrush
