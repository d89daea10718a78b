#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Turns its object evenly.
class Rotator final : public Component {
public:
    float speed = 5; // degrees a second

    void OnStep() override;
    static void Describe(Members& members);
};

} // namespace orbrush
