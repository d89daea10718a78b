/*
 * Sets up the sprites of a control at start and switches a list of decorations on pointer events.
 * The handlers all end in ShowDecorations and keep no state, so the event that comes last decides
 * what is seen.
 */
#include "game/spare/ui/effects/pressed_effect.h"

#include "engine/base/log.h"
#include "engine/object/component_type.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/selectable.h"

namespace orbrush {
namespace {
const ComponentName<PressedEffectController> PRESSED_EFFECT_CONTROLLER("PressedEffectController");
} // namespace

void PressedEffectController::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, PressedEffectController, disableObjects, normalSprite, pressedSprite,
                    disabledSprite, selectable);
    members.Operation("OnPointerEnterDelegate", &PressedEffectController::OnPointerEnterDelegate);
    members.Operation("OnPointerExitDelegate", &PressedEffectController::OnPointerExitDelegate);
}

void PressedEffectController::OnStarted() {
    // Without a selectable the pointer handlers are not added either, so pressing leaves the
    // decorations alone.
    if (!selectable)
        return LogInfo("Error not able to intract with it");
    selectable->transition = Transition::Sprites;
    // Highlighting uses the normal sprite, so it has no look of its own.
    selectable->highlightedSprite = normalSprite;
    selectable->pressedSprite = pressedSprite;
    selectable->selectedSprite = {};
    // A control without a disabled picture falls back to the normal one instead of being given an
    // empty sprite.
    selectable->disabledSprite = disabledSprite ? disabledSprite : normalSprite;

    // A trigger that is already on the object is used again, and these handlers join it.
    auto& trigger = GetObject().GetOrAdd<EventTrigger>();
    trigger.click.Add(this, &PressedEffectController::OnPointerClickDelegate);
    trigger.down.Add(this, &PressedEffectController::OnPointerDownDelegate);
    trigger.up.Add(this, &PressedEffectController::OnPointerUpDelegate);
}

void PressedEffectController::ShowDecorations(bool on) {
    // The entries are used without a check, so none of them may be empty.
    for (const Ref<Object>& decoration : disableObjects)
        decoration->SetActive(on);
}

} // namespace orbrush
