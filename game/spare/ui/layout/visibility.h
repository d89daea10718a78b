#pragma once

#include "engine/reflect/describe.h"
#include "game/spare/core/orientation_monitor.h"

namespace orbrush {

EnumNames NamesOf(DeviceOrientationMonitor::Orientation);

/// Shown only while the screen is held that way.
class OrientationVisibility : public Component {
public:
    DeviceOrientationMonitor::Orientation visibleOrientation = DeviceOrientationMonitor::NONE;

    void OnCreated() override;
    void OnStarted() override { Refresh(); }
    static void Describe(Members& members);

private:
    void Refresh();
};

// What a scene has for other phones only. This game counts as the one for the first of them.

class IosOnly : public Component {
public:
    void OnCreated() override;
};
class NonAndroidOnly : public Component {
public:
    void OnCreated() override;
};
class AndroidOnly : public Component {};
class NonIosOnly : public Component {};

/// Can be seen whenever the game runs; tools that show scenes at rest may leave it out.
class HideInEditor : public Component {
public:
    void OnEnabled() override;
};

} // namespace orbrush
