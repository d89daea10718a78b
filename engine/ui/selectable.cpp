/*
 * Works out the look of a control from touches, selection and the groups around it, and puts it on
 * the control's graphic, face and scale. The pointer handlers only set flags; OnLateStep()
 * compares the wanted look with the shown one and calls ShowLook() when they differ. Colours,
 * materials and scale are remembered before they are replaced, so that a later look starts from
 * the owner's values and not from those of the look before.
 */
#include "engine/ui/selectable.h"

#include "engine/app/application.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/text.h"
#include "engine/motion/animator/animator.h"
#include "engine/motion/curve.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"

namespace orbrush {

std::vector<IntegerType::Name> NamesOf(Transition) {
    return {{"none", 0}, {"tint", 1}, {"sprites", 2}, {"animation", 3}};
}

void Selectable::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, Selectable, interactable, transition, target, normalColor, highlightedColor,
                    pressedColor, selectedColor, disabledColor, highlightedSprite, pressedSprite,
                    selectedSprite, disabledSprite, face, disabledMaterial, disabledFontMaterial,
                    pressedShift, pressedScale);
    members.Operation("SetInteractable", &Selectable::SetInteractable);
}

bool Selectable::IsInteractable() const {
    return !isLocked && TakesTouches();
}

bool Selectable::TakesTouches() const {
    if (!interactable)
        return false;
    // The walk goes from this object up to the root, and the first enabled group that is switched
    // off ends it with a no.
    for (const Object* object = &GetObject(); object; object = object->GetParent())
        for (auto& component : object->Components())
            if (&component->GetType() == &ComponentTypeOf<CanvasGroup>() && component->IsEnabled()) {
                auto& group = static_cast<const CanvasGroup&>(*component);
                if (!group.interactable)
                    return false;
                // Asked only after the group's own switch: a group that is off forbids touches
                // even if it ignores its parents, and one that is on hides whatever the groups
                // above say.
                if (group.ignoreParentGroups)
                    return true;
            }
    return true;
}

bool Selectable::IsSelected() const {
    return App().pointers.Selected() == &GetObject();
}

void Selectable::OnEnabled() {
    ShowLook(WantedLook());
}

// Forgets a press or hover that was under way, so that it does not show again later. The look set
// here also takes back the shift and scale of a press; groups and selection play no part in it.
void Selectable::OnDisabled() {
    isPressed = isOver = false;
    ShowLook(interactable ? Look::Normal : Look::Disabled);
}

void Selectable::OnLateStep() {
    if (const Look wanted = WantedLook(); wanted != look)
        ShowLook(wanted);
}

void Selectable::OnPointerEnter(PointerData&) {
    isOver = true;
}
void Selectable::OnPointerExit(PointerData&) {
    isOver = false;
}
void Selectable::OnPointerDown(PointerData&) {
    // A press that starts while locked or switched off does not count, even if the control is
    // unlocked before the finger lifts.
    isPressed = IsInteractable();
}
void Selectable::OnPointerUp(PointerData&) {
    isPressed = false;
}

Selectable::Look Selectable::WantedLook() const {
    // Asks TakesTouches() and not IsInteractable(), because a lock must not make the control look
    // switched off.
    if (!TakesTouches())
        return Look::Disabled;
    if (isPressed && isOver)
        return Look::Pressed;
    // A finger that went down here and slid off still counts as pressed, but shows as highlighted
    // until it comes back or lifts.
    if (isOver || isPressed)
        return Look::Highlighted;
    return IsSelected() ? Look::Selected : Look::Normal;
}

void Selectable::ShowLook(Look newLook) {
    look = newLook;
    // Press and face are handled before the transition is looked at, so they work with each
    // transition, None and Animation included.
    ShowPressed(look == Look::Pressed);
    ShowFaceOff(look == Look::Disabled);
    if (transition == Transition::Animation) {
        // Indexed by Look, like the sprites and tints below; the order must stay that of the enum.
        static constexpr const char* TRIGGERS[] = {"Normal", "Highlighted", "Pressed", "Selected",
                                                   "Disabled"};
        if (Ref<Animator> animator = GetObject().Get<Animator>(); animator && animator->IsActiveAndEnabled())
            animator->SetTrigger(TRIGGERS[int(look)]);
        return;
    }
    const Ref<Graphic> graphic = target ? target : GetObject().Get<Graphic>();
    if (!graphic)
        return;
    if (transition == Transition::Tint)
        ShowTint(*graphic, look);
    else if (auto* image = graphic->As<Image>(); image && transition == Transition::Sprites) {
        const Picture none;
        const Picture* sprites[] = {&none, &highlightedSprite, &pressedSprite, &selectedSprite,
                                    &disabledSprite};
        image->overrideSprite = *sprites[int(look)];
    }
}

/// The graphic's colour is its owner's, who may have changed it meanwhile.
void Selectable::ShowTint(Graphic& graphic, Look newLook) {
    const Color tints[] = {normalColor, highlightedColor, pressedColor, selectedColor, disabledColor};
    // A colour other than the one last set here comes from the owner and becomes the new base. A
    // red of 0.5 pressed at 0.78 shows 0.39; the next look multiplies 0.5 again, not 0.39, so
    // tints do not pile up.
    if (graphic.color != tinted)
        untinted = graphic.color;
    graphic.color = tinted = untinted * tints[int(newLook)];
}

void Selectable::ShowPressed(bool pressed) {
    // The shift below is relative, so a second call with the same state would move the face twice.
    if (isDown == pressed)
        return;
    isDown = pressed;
    if (face)
        face->SetAnchoredPosition(face->GetLayout().position + (pressed ? pressedShift : -pressedShift));
    if (pressedScale == 1)
        return;
    if (pressed)
        fullScale = GetObject().LocalScale();
    Tween(this)
        .Scale(pressed ? fullScale * pressedScale : fullScale, pressed ? 0.08f : 0.25f)
        .SetEase(pressed ? Ease::OutQuad : Ease::OutBack)
        .SetRealTime();
}

// Puts the old materials back first, even when `off` is true. Disabled can be shown twice in a
// row, by OnLateStep() and then by OnDisabled(); without this the second call would record the
// disabled materials as the originals.
void Selectable::ShowFaceOff(bool off) {
    // What somebody else has changed meanwhile stays as it is.
    for (Worn& each : std::exchange(worn, {})) {
        if (each.graphic && each.graphic->material == disabledMaterial)
            each.graphic->material = each.material;
        if (auto* text = each.graphic ? each.graphic->As<Text>() : nullptr;
            text && text->fontMaterial == disabledFontMaterial)
            text->fontMaterial = each.fontMaterial;
    }
    if (!off || !face || (!disabledMaterial && !disabledFontMaterial))
        return;
    for (Ref<Graphic>& graphic : face->GetAllBelow<Graphic>(true)) {
        auto* text = graphic->As<Text>();
        worn.push_back({graphic, graphic->material, text ? text->fontMaterial : nullptr});
        // A text changes only its font material. Without a disabledFontMaterial it stays as it is
        // and does not get the pictures' material.
        if (text && disabledFontMaterial)
            text->fontMaterial = disabledFontMaterial;
        else if (!text && disabledMaterial)
            graphic->material = disabledMaterial;
    }
}

} // namespace orbrush
