#include "game/spare/board/scene_effects.h"

#include "engine/app/application.h"
#include "engine/object/component_type.h"

namespace orbrush {
namespace {
const ComponentName<BlinkingLightEffect> BLINKING_LIGHT_EFFECT("BlinkingLightEffect");
const ComponentName<EnvironmentEffects> ENVIRONMENT_EFFECTS("EnvironmentEffects");
} // namespace

void BlinkingLightEffect::Describe(Members& m) {
    Component::Describe(m);
    m.Add("delay", &BlinkingLightEffect::delay);
    m.Add("alter", &BlinkingLightEffect::alter);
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

EnumNames NamesOf(EnvironmentEffects::EffectName) {
    return {{"NONE", 0},       {"RAIN", 1},  {"RAIN_STORM", 2}, {"SNOW", 3},
            {"SNOW_STORM", 4}, {"AMBER", 5}, {"AURA", 6},       {"BUBBLES", 7}};
}

void EnvironmentEffects::Describe(Members& m) {
    Component::Describe(m);
    m.Add("effects", &EnvironmentEffects::effects);
    m.Operation("ShowEffect", &EnvironmentEffects::ShowEffect);
}

void EnvironmentEffects::ShowEffect(EffectName name) {
    for (size_t i = 0; i < effects.size(); ++i)
        if (effects[i])
            effects[i]->SetActive(int(i) + 1 == int(name));
}

} // namespace orbrush
