#pragma once

#include "engine/object/component.h"

#include <optional>

namespace orbrush {

/// What the update manager ticks.
class IUpdate {
public:
    virtual ~IUpdate() = default;
    virtual void ZibUpdateTick() = 0;
};

/// A component that is called every now and then instead of in every frame.
class ZibUpdater : public Component, public IUpdate {
public:
    void OnEnabled() override;
    void OnDisabled() override;
    /// Override this; called at the component's own interval while its object is active.
    virtual void ZibUpdate() {}

    /// Counts from the next time it is enabled.
    void SetUpdateConfig(float delay, bool ignoreTimeScale);
    float GetDeltaTime() const { return updateDelay; }

private:
    void ZibUpdateTick() final;

    std::optional<int> updaterId;
    float updateDelay = 0.5f;
    bool updateIgnoreTimeScale = true;
};

} // namespace orbrush
