#pragma once

#include "engine/object/component.h"

namespace orbrush {

/// Shown only while the player wants creatures.
class AnimalSettingVisibility final : public Component {
public:
    void OnStarted() override;
};

} // namespace orbrush
