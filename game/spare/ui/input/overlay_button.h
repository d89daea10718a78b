#pragma once

#include "engine/draw/material.h"
#include "engine/object/object.h"
#include "game/core/updater.h"

#include <functional>

namespace orbrush {

class Animator;
class Button;
class Image;
class ZibButtonInteractable;

/// Points from within a dialog at something else on the screen: lies over that thing, follows it, and is
/// pressed in its place.
class OverlayButtonController : public ZibUpdater {
public:
    Ref<Image> overlayBg;
    Ref<Button> darkBGOverlay;
    MaterialRef<Material> cutoutMaterial;
    Ref<ZibButtonInteractable> overlayButton;
    Ref<Object> pointingHand, pointingHand2, pointingHand3;
    Ref<Animator> anim;

    /// Lets a hand point at a place outside of a dialog that has one of these, and a touch there call
    /// `onClick`.
    static void ShowOverlayButton(const Object& dialog, Ref<Object> destination,
                                  std::function<void()> onClick, int pointerNum);
    /// `pointerNum` chooses the hand: 0, 1 or 2.
    void Show(Ref<Object> newDestination, std::function<void()> onClick, int pointerNum);
    void Reset();

    void ZibUpdate() override;
    static void Describe(Members& members);

private:
    void ShowHand(int number);

    Ref<Object> destination;
    int clickAction = 0;
};

} // namespace orbrush
