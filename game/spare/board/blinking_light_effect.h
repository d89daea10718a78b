#pragma once

#include "engine/object/object.h"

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

} // namespace orbrush
