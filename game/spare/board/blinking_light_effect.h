#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <string>
#include <vector>

namespace orbrush {

/// Lights on a string: every other one is on, and they change places all the time.
class BlinkingLightEffect final : public Component {
public:
    float delay = 1; // seconds
    bool alter = true;

    void BlinkLights();
    void OnStep() override;
    static void Describe(Members& members);

private:
    float timer = 0;
};

/// Rain, snow and what else may come over a level, one at a time.
class EnvironmentEffects final : public Component {
public:
    enum EffectName { NONE, RAIN, RAIN_STORM, SNOW, SNOW_STORM, AMBER, AURA, BUBBLES };

    std::vector<Ref<Object>> effects; // by the numbers above, from RAIN on

    void ShowEffect(EffectName name);
    static void Describe(Members& members);
};

EnumNames NamesOf(EnvironmentEffects::EffectName);

} // namespace orbrush
