/*
 * Plays the clips of a state machine on an object, one state at a time. Prepare fetches the
 * machine, the starting values and the stage when they are first needed, and Enter makes a state
 * the current one. Each step moves the clip on and then lets TakeWay look for a way out of the
 * state. The values lie in the order of the machine's parameters and share their indices; a
 * current of -1 means that no state has been entered.
 */
#include "engine/motion/animator/animator.h"

#include "engine/app/application.h"
#include "engine/base/log.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/animator/clip_stage.h"
#include "engine/motion/animator/state_machine.h"
#include "engine/object/component_type.h"
#include "engine/reflect/resource_name.h"

namespace orbrush {
namespace {

const ComponentName<Animator> ANIMATOR("Animator");

// Any sign other than these three means equality.
bool Holds(const StateMachine::Condition& condition, int value) {
    switch (condition.comparison) {
    case '!':
        return value != condition.value;
    case '<':
        return value < condition.value;
    case '>':
        return value > condition.value;
    default:
        return value == condition.value;
    }
}

} // namespace

Animator::Animator() = default;
Animator::~Animator() = default;

static const ResourceName ANIMATOR_NAME("animator", [](const std::string& name) {
    return App().Service<AnimatorFiles>().HasStates(name);
});

void Animator::Describe(Members& members) {
    Component::Describe(members);
    members.Add("states", &Animator::states).type = &ANIMATOR_NAME;
    ORBRUSH_MEMBERS(members, Animator, speed, realTime);
    members.Operation("Play", &Animator::PlayState);
    members.Operation("SetTrigger", &Animator::PullTrigger);
    members.Operation("Rebind", &Animator::Rebind);
}

// May be called again and again: once there is a machine it changes nothing. After a failure the
// next call searches anew.
bool Animator::Prepare() {
    if (machine || states.empty())
        return machine != nullptr;
    machine = App().Service<AnimatorFiles>().FindStates(states);
    if (!machine)
        return false;
    for (const AnimatorParameter& parameter : machine->parameters)
        values.push_back(parameter.start);
    stage = std::make_unique<ClipStage>(GetObject());
    return true;
}

void Animator::OnEnabled() {
    // A state that is still set goes on where it stopped; only a fresh or reset animator enters
    // the first one.
    if (Prepare() && current < 0)
        Enter(0, 0);
}

void Animator::OnDisabled() {
    // Switching off the component alone keeps pose and state. Only when the object itself is
    // inactive is everything put back, so that it starts over when it returns.
    if (stage && !GetObject().IsActiveInTree()) {
        stage->ReturnToRest();
        current = -1;
    }
}

void Animator::Rebind() {
    if (stage)
        stage->ReturnToRest();
    machine = nullptr;
    // Prepare appends the starting values, so old ones left here would shift every index.
    values.clear();
    current = -1;
    if (Prepare())
        Enter(0, 0);
}

// Prepare must have succeeded before, since machine and stage are used unchecked.
void Animator::Enter(int state, float blend) {
    current = state;
    timeInState = 0;
    stage->Play(machine->states[size_t(state)].clip, blend);
    stage->Step(0);
}

bool Animator::Play(const std::string& name, float blend) {
    // Without a machine the state is -1 as for an unknown name; both give false and leave the
    // current state alone.
    const int state = Prepare() ? machine->FindState(name) : -1;
    if (state >= 0)
        Enter(state, blend);
    return state >= 0;
}

std::string Animator::CurrentState() const {
    return IsInitialised() ? machine->states[size_t(current)].name : "";
}

void Animator::Set(const std::string& name, int value) {
    const int parameter = Prepare() ? machine->FindParameter(name) : -1;
    if (parameter >= 0)
        values[size_t(parameter)] = value;
    else
        LogOnce(LogLevel::Warning, "the animator of " + GetObject().Path() + " knows no \"" + name + "\"");
}

void Animator::OnStep() {
    if (!IsInitialised())
        return;
    const float seconds = (realTime ? App().clock.RealStep() : App().clock.GameStep()) * speed;
    timeInState += seconds;
    const int before = current;
    // The state's own speed bends only the clip, not timeInState. With an animator speed of 2, a
    // state speed of 0.5 and a step of 0.02, timeInState grows by 0.04 and the clip by 0.02.
    stage->Step(seconds * machine->states[size_t(current)].speed);
    if (current == before) // a call in the clip may have changed it, or all of this
        TakeWay();
}

// The order of the ways is their priority: the first that fits is taken, and no more than one in a
// call.
void Animator::TakeWay() {
    for (const StateMachine::Way& way : machine->ways) {
        if (way.from >= 0 && way.from != current)
            continue;
        // A negative after sets no waiting time. The small allowance makes up for rounding in the
        // summed steps, so 0.49995 passes for 0.5.
        if ((way.after >= 0 && timeInState < way.after - 0.0001f) || (way.atEnd && !stage->IsOver()))
            continue;
        bool holds = true, pulled = false;
        for (const StateMachine::Condition& condition : way.conditions) {
            holds = holds && Holds(condition, values[size_t(condition.parameter)]);
            pulled =
                pulled || machine->parameters[size_t(condition.parameter)].kind == AnimatorParameter::Trigger;
        }
        // A way from everywhere leads into its own state again only when asked to.
        if (!holds || (way.from < 0 && way.to == current && !pulled))
            continue;
        // Triggers are used up only by a way that is taken. Until then a pulled one keeps waiting,
        // and afterwards it can't lead through a second way.
        for (const StateMachine::Condition& condition : way.conditions)
            if (machine->parameters[size_t(condition.parameter)].kind == AnimatorParameter::Trigger)
                values[size_t(condition.parameter)] = 0;
        return Enter(way.to, way.blend);
    }
}

} // namespace orbrush
