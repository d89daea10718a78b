#pragma once

#include "engine/object/object.h"

namespace orbrush {

class Particles;

/// Lets an effect go on while the game is stopped altogether; at any other speed it keeps to the game's.
class UnscaledParticleSystem final : public Component {
public:
    void OnCreated() override;
    void OnStep() override;

private:
    Ref<Particles> ps;
};

} // namespace orbrush
