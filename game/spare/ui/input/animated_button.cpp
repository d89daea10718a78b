/*
 * Plays a button's attention effects by firing named animator triggers and by showing an arrow
 * copied from a template. OnCreated looks for the animator, which may be missing, and OnStarted
 * sets it and the button's transition from the player's animation setting. The triggers go through
 * Pull, which drops them while the animator is off, so the help arrow still appears without any
 * motion.
 */
#include "game/spare/ui/input/animated_button.h"

#include "engine/motion/animator/animator.h"
#include "game/core/store/setting.h"

namespace orbrush {

static const ComponentName<ZibButtonAnimated> ZIB_BUTTON_ANIMATED("ZibButtonAnimated");

EnumNames NamesOf(ZibButtonAnimated::Mode) {
    return {{"UP", 0}, {"DOWN", 1}, {"NONE", 2}};
}

void ZibButtonAnimated::Describe(Members& members) {
    ZibButtonInteractable::Describe(members);
    ORBRUSH_MEMBERS(members, ZibButtonAnimated, mode, arrow, IsHappyOnEnable);
    members.Operation("ShowHappy", &ZibButtonAnimated::ShowHappy);
    members.Operation("ShowHelp", &ZibButtonAnimated::ShowHelp);
    members.Operation("HideHelp", &ZibButtonAnimated::HideHelp);
}

void ZibButtonAnimated::OnCreated() {
    ZibButtonInteractable::OnCreated();
    anim = GetObject().Get<Animator>();
}

void ZibButtonAnimated::OnStarted() {
    const bool animate = ZibSetting::Instance()->userSetting.animationOn;
    if (anim)
        anim->SetEnabled(animate);
    if (button)
        button->transition = animate ? Transition::Animation : Transition::Tint;
}

void ZibButtonAnimated::OnEnabled() {
    ZibButtonInteractable::OnEnabled();
    if (IsHappyOnEnable)
        ShowHappy();
}

void ZibButtonAnimated::Pull(const char* trigger) {
    if (anim && anim->IsActiveAndEnabled())
        anim->SetTrigger(trigger);
}

void ZibButtonAnimated::ShowHappy() {
    Pull("Happy");
}

void ZibButtonAnimated::ShowHelp(bool animate) {
    if (animate)
        Pull("Help");
    // The arrow is made on first need and reused afterwards. With mode NONE none is made, and help
    // is just the trigger.
    if (!helpArrow && mode != NONE)
        AddArrow();
    if (helpArrow)
        helpArrow->SetActive(true);
}

/// The arrow is drawn pointing up, from below.
void ZibButtonAnimated::AddArrow() {
    helpArrow = arrow->Copy(&GetObject());
    RectLayout layout = helpArrow->GetLayout();
    // The pivot is the arrow's tip, the middle of its upper edge. For UP the tip sits on the
    // button's lower edge and the arrow hangs below. For DOWN it sits on the upper edge, and the
    // half turn around the same pivot puts the rest of the arrow above the button.
    layout.pivot = {0.5f, 1};
    layout.anchorMin = layout.anchorMax = {0.5f, mode == DOWN ? 1.0f : 0.0f};
    layout.position = {};
    helpArrow->SetLayout(layout);
    if (mode == DOWN)
        helpArrow->SetLocalAngles({0, 0, 180});
}

void ZibButtonAnimated::HideHelp() {
    Pull("Normal");
    if (helpArrow)
        helpArrow->SetActive(false);
}

} // namespace orbrush
