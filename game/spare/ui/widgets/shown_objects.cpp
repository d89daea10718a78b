/*
 * Shows and hides lists of other objects as the owning object is enabled and disabled, at once or
 * after a delay. Lists are switched through SetAll, and components that wait must cancel the
 * waiting call when disabled, or it would arrive while they are hidden. Two parts differ: one
 * follows a toggle's change event, and one picks a random object to show.
 */
#include "game/spare/ui/widgets/shown_objects.h"

#include "engine/draw/sprite_renderer.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "engine/ui/toggle.h"
#include "game/core/random.h"
#include "game/ui/popup/tween_me.h"

namespace orbrush {
namespace {

const ComponentName<DelayedEnable> DELAYED_ENABLE("DelayedEnable");
const ComponentName<DelayedDisable> DELAYED_DISABLE("DelayedDisable");
const ComponentName<ToggleObjects> TOGGLE_OBJECTS("ToggleObjects");
const ComponentName<ManageObjectState> MANAGE_OBJECT_STATE("ManageObjectState");
const ComponentName<ToggleSwitch> TOGGLE_SWITCH("ToggleSwitch");
const ComponentName<ShowRandomHost> SHOW_RANDOM_HOST("ShowRandomHost");

// Empty entries are skipped, so a list may hold objects that were removed or never set.
void SetAll(const std::vector<Ref<Object>>& objects, bool on) {
    for (const Ref<Object>& object : objects)
        if (object)
            object->SetActive(on);
}

} // namespace

void DelayedEnable::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DelayedEnable, delay, toEnable, useUnscaledTime, useTweenLibrary);
    members.Operation("HideWhiteLines", &DelayedEnable::HideWhiteLines);
}

void DelayedEnable::Set(bool val) {
    SetAll(toEnable, val);
}

void DelayedEnable::OnEnabled() {
    // Whatever was switched on by a direct call to Set since then is hidden again, so the delay
    // starts from a known state.
    Set(false);
    // Only the tween can run on real time. Its id is kept so that OnDisabled can cancel this one
    // alone and leave the fades of HideWhiteLines to themselves.
    if (useTweenLibrary)
        myTween = Tween(this).After(delay, [this] { Set(true); }).SetRealTime(useUnscaledTime).Id();
    else
        StartRoutine(DelayCall(delay, [this] { Set(true); }));
}

void DelayedEnable::OnDisabled() {
    // Both ways of waiting are stopped, whichever was used, so changing useTweenLibrary during the
    // wait leaves no call behind.
    App().tweens.Cancel(myTween);
    StopRoutines();
    Set(false);
}

Routine DelayedEnable::DelayCall(float seconds, std::function<void()> onComplete) {
    co_await Seconds(seconds);
    onComplete();
}

void DelayedEnable::HideWhiteLines() {
    // The goal keeps each sprite's own colour and changes just its alpha, so the sprites fade
    // without shifting in hue.
    for (const Ref<SpriteRenderer>& sprite : GetObject().GetAllBelow<SpriteRenderer>())
        Tween(sprite).ChangeColor(sprite->color.WithAlpha(0), 1).SetEase(Ease::InCirc);
}

void DelayedDisable::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, DelayedDisable, delay, toDisable);
}

void DelayedDisable::Schedule(Object& obj) {
    // The tween belongs to the object to be hidden, not to this component, which is why OnDisabled
    // goes through the list to cancel.
    Tween(obj).After(delay, [object = Ref<Object>(&obj)] { object->SetActive(false); }).SetRealTime();
}

void DelayedDisable::OnEnabled() {
    SetAll(toDisable, true);
    for (const Ref<Object>& object : toDisable)
        if (object)
            Schedule(*object);
}

void DelayedDisable::OnDisabled() {
    // This only stops the waiting calls. Objects whose time has not run out yet are left as they
    // are, and OnEnabled starts the full delay again.
    for (const Ref<Object>& object : toDisable)
        if (object)
            App().tweens.Cancel(*object);
}

void ToggleObjects::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ToggleObjects, toEnable, toDisable);
}

void ToggleObjects::Set(bool value) {
    SetAll(toEnable, value);
    for (const Ref<Object>& object : toDisable) {
        // An empty entry yields no pop-up either, so both branches below pass it over.
        const Ref<TweenMe> popup = object ? object->Get<TweenMe>() : nullptr;
        if (popup)
            popup->Close([object] {
                // The pop-up is switched off in the callback and not at once, so its closing
                // effect can be seen. By then the object may be gone.
                if (object)
                    object->SetActive(false);
            });
        else if (object)
            object->SetActive(!value);
    }
}

void ManageObjectState::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ManageObjectState, enableObjects, disableObjects);
}

void ManageObjectState::Set(bool on) {
    SetAll(enableObjects, on);
    // This call comes second, so an object in both lists ends up inactive while this component is
    // enabled and active after it is disabled.
    SetAll(disableObjects, !on);
}

void ToggleSwitch::Describe(Members& members) {
    Component::Describe(members);
    members.Add("OnBtn", &ToggleSwitch::OnBtn);
}

void ToggleSwitch::OnCreated() {
    toggle = GetObject().Get<Toggle>();
    toggle->valueChanged.Add(this, &ToggleSwitch::OnSwitch);
    // Covers a toggle that is on from the start, without waiting for a change. If it is off, OnBtn
    // stays as the template left it.
    if (toggle->IsOn())
        OnBtn->SetActive(true);
}

void ToggleSwitch::OnDestroyed() {
    // The toggle may be gone before this component. If it is not, the handler is removed so that
    // no later change reaches a destroyed object.
    if (toggle)
        toggle->valueChanged.Remove(this, &ToggleSwitch::OnSwitch);
}

void ShowRandomHost::Describe(Members& members) {
    Component::Describe(members);
    ORBRUSH_MEMBERS(members, ShowRandomHost, hosts, randomPositions);
}

void ShowRandomHost::OnCreated() {
    // A list set in the template wins. Otherwise the children are collected once, so those added
    // later do not take part.
    if (hosts.empty())
        for (size_t i = 0; i < GetObject().ChildCount(); ++i)
            hosts.push_back(&GetObject().Child(i));
}

void ShowRandomHost::OnEnabled() {
    // The new pick may differ from the last one, and children may be active in the template, so
    // all are hidden before one is shown.
    HideAll();
    if (const Ref<Object> host = ZibRandom::pickRandom(hosts))
        host->SetActive(true);
    // Without listed positions the object keeps its place. The position is drawn separately from
    // the host, so any host can appear at any of them.
    if (!randomPositions.empty())
        GetObject().SetLocalPosition(ZibRandom::pickRandom(randomPositions));
}

void ShowRandomHost::HideAll() {
    SetAll(hosts, false);
}

} // namespace orbrush
