#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// The game stands while it is seen.
class StopTime final : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

} // namespace orbrush
