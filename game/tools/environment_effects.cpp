#include "game/tools/environment_effects.h"

#include "engine/object/component_type.h"

namespace orbrush {

static const ComponentName<EnvironmentEffects> ENVIRONMENT_EFFECTS("EnvironmentEffects");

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
    shown = name;
    for (size_t i = 0; i < effects.size(); ++i)
        if (effects[i])
            effects[i]->SetActive(int(i) + 1 == int(name));
}

} // namespace orbrush
