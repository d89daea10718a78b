#pragma once

#include "engine/object/component.h"
#include "engine/reflect/type.h"

#include <vector>

namespace orbrush {

/// Takes its object away some seconds of game time after it was shown.
class SelfDestroy final : public Component {
public:
    enum KillType { DESTROY, DEACTIVATE };

    float life = 1;
    KillType killType = DESTROY;

    void Initialize(float newLife, KillType newKillType);
    /// Begins to count its seconds anew.
    void Kickoff();
    void DeActivateMe();

    void OnStarted() override;
    void OnEnabled() override;
    static void Describe(Members& members);

private:
    bool isStarted = false;
};

std::vector<IntegerType::Name> NamesOf(SelfDestroy::KillType);

} // namespace orbrush
