#pragma once

#include "engine/object/object.h"
#include "engine/reflect/describe.h"

#include <vector>

namespace orbrush {

/// Rain, snow and what else may come over the game, one at a time. Only testers have seen it so far.
class EnvironmentEffects final : public Component {
public:
    enum EffectName { NONE, RAIN, RAIN_STORM, SNOW, SNOW_STORM, AMBER, AURA, BUBBLES };

    std::vector<Ref<Object>> effects; // by the numbers above, from RAIN on

    void ShowEffect(EffectName name);
    EffectName Shown() const { return shown; }
    static void Describe(Members& members);

private:
    EffectName shown = NONE;
};

EnumNames NamesOf(EnvironmentEffects::EffectName);

} // namespace orbrush
