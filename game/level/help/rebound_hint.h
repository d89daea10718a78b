#pragma once

#include "engine/object/object.h"

namespace orbrush {

/// For the lesson about bouncing: a hand at the place of the wall from which a shot pops the most.
class ReboundHint final : public Component {
public:
    void OnEnabled() override;
    static void Describe(Members& members) { Component::Describe(members); }
};

} // namespace orbrush
