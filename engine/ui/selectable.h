#pragma once

#include "engine/base/color.h"
#include "engine/draw/material.h"
#include "engine/draw/picture.h"
#include "engine/object/component.h"
#include "engine/reflect/type.h"
#include "engine/ui/pointer_events.h"

#include <vector>

namespace orbrush {

class Graphic;

/// How a control shows that it is pressed or switched off: by colour, by other pictures, or by the triggers
/// Normal, Highlighted, Pressed, Selected and Disabled of the Animator on its object.
enum class Transition { None, Tint, Sprites, Animation };
std::vector<IntegerType::Name> NamesOf(Transition);

/// What can be pressed, and shows it. Base of buttons, toggles, sliders and text fields.
class Selectable : public Component,
                   public IPointerEnter,
                   public IPointerExit,
                   public IPointerDown,
                   public IPointerUp {
public:
    /// Whether it takes touches; groups around it may forbid them as well.
    bool interactable = true;

    Transition transition = Transition::Tint;
    Ref<Graphic> target; // none: the one on this object
    Color normalColor, highlightedColor{0.95f, 0.95f, 0.95f, 1}, pressedColor{0.78f, 0.78f, 0.78f, 1},
        selectedColor, disabledColor{0.78f, 0.78f, 0.78f, 0.6f};
    Picture highlightedSprite, pressedSprite, selectedSprite, disabledSprite; // none: the normal one

    Ref<Object> face;                               // what stands on it: label and icon
    MaterialRef<Material> disabledMaterial;         // worn by the face's pictures while it is off
    MaterialRef<TextMaterial> disabledFontMaterial; // worn by the face's texts while it is off
    Vec2 pressedShift;                              // how far the face goes down with it
    float pressedScale = 1;                         // of the whole object

    enum class Look { Normal, Highlighted, Pressed, Selected, Disabled };
    Look ShownLook() const { return look; }

    /// Whether a touch has an effect now.
    bool IsInteractable() const;
    void SetInteractable(bool on) { interactable = on; }
    /// Takes no touches for a moment, without looking as if it were switched off.
    void Lock() { isLocked = true; }
    void Unlock() { isLocked = false; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateStep() override;
    void OnPointerEnter(PointerData& pointer) override;
    void OnPointerExit(PointerData& pointer) override;
    void OnPointerDown(PointerData& pointer) override;
    void OnPointerUp(PointerData& pointer) override;
    static void Describe(Members& members);

protected:
    bool IsSelected() const;
    virtual void ShowLook(Look newLook);

private:
    Look WantedLook() const;
    void ShowTint(Graphic& graphic, Look newLook);
    void ShowPressed(bool pressed);
    void ShowFaceOff(bool off);

    bool TakesTouches() const; // apart from a lock

    Look look = Look::Normal;
    bool isLocked = false;
    bool isPressed = false, isOver = false;
    bool isDown = false;    // the face is shifted, the object scaled
    Color tinted, untinted; // what was last set on the target, and what it was before
    Vec3 fullScale{1, 1, 1};
    struct Worn {
        Ref<Graphic> graphic;
        MaterialRef<Material> material;
        MaterialRef<TextMaterial> fontMaterial;
    };
    std::vector<Worn> worn; // by the face while it is on
};

} // namespace orbrush
