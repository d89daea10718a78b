#pragma once

#include "engine/object/component.h"

namespace orbrush {

class CustomToggle;

/// Whether the player wants to hear that a free spin is ready. The next spin that is waited for heeds it.
class SpinWheelNotificationToggleButton final : public Component {
public:
    Ref<CustomToggle> toggle;

    void SetOn(bool on);

    void OnEnabled() override;
    static void Describe(Members& members);
};

} // namespace orbrush
