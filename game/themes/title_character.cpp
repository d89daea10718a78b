#include "game/themes/title_character.h"

#include "engine/motion/animator/animator.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<TitleCharacterAnimHandler> TITLE_CHARACTER("TitleCharacterAnimHandler");

void TitleCharacterAnimHandler::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_REQUIRED(m, TitleCharacterAnimHandler, character, animator);
    ORBRUSH_MEMBERS(m, TitleCharacterAnimHandler, enableTime, waitingTimeForActionAnim);
}

Routine TitleCharacterAnimHandler::Visit() {
    co_await Seconds(enableTime);
    character->SetActive(true);
    animator->Play(APPEAR_ANIM);
    while (true) {
        co_await Seconds(float(waitingTimeForActionAnim));
        animator->Play(IDLE_ACTION1_ANIM);
    }
}

} // namespace orbrush
