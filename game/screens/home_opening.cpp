#include "game/screens/home_opening.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"
#include "game/core/scene_manager.h"
#include "game/screens/home_canvas.h"
#include "game/services/constants.h"

namespace orbrush {

static const ComponentName<SetAnimationTrigger> SET_ANIMATION_TRIGGER("SetAnimationTrigger");

void SetAnimationTrigger::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, SetAnimationTrigger, fromStartTrigger, fromMapTrigger);
    m.Operation("AnimationEnded", &SetAnimationTrigger::AnimationEnded);
}

void SetAnimationTrigger::OnEnabled() {
    const bool comesFromMap = ZibSceneManager::PreSceneIndex() == Constants::Levels::MAP;
    const std::string& trigger = comesFromMap ? fromMapTrigger : fromStartTrigger;
    if (Ref<Animator> animator = GetObject().Get<Animator>(); animator && !trigger.empty())
        animator->SetTrigger(trigger);
}

void SetAnimationTrigger::AnimationEnded() {
    App().Service<DesktopCalls>().isStarting = false;
    if (Ref<HomeCanvas> home = App().world.Find<HomeCanvas>())
        home->ShowUpdateUI();
}

} // namespace orbrush
