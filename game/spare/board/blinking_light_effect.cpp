#include "game/spare/board/blinking_light_effect.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<BlinkingLightEffect> BLINKING_LIGHT_EFFECT("BlinkingLightEffect");

void BlinkingLightEffect::Describe(Members& m) {
    Component::Describe(m);
    ORBRUSH_MEMBERS(m, BlinkingLightEffect, delay, alter);
}

void BlinkingLightEffect::OnStep() {
    timer += App().clock.GameStep();
    if (timer >= delay)
        BlinkLights();
}

void BlinkingLightEffect::BlinkLights() {
    timer = 0;
    for (size_t i = 0; i < GetObject().ChildCount(); ++i)
        GetObject().Child(i).SetActive(alter != (i % 2 == 1));
    alter = !alter;
}

} // namespace orbrush
