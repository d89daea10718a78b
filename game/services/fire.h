#pragma once

#include "engine/app/application.h"
#include "game/core/library_setting.h"

namespace orbrush {

/// How far the start of the back-end platform (remote configuration, analytics, crash reports) has come.
/// Whoever calls one of these asks IsReady first.
class ZibFire {
public:
    bool IsAvailable = false;   // the platform can be used on this device
    bool isInitialized = false; // and all of it has started

    static ZibFire& State() { return App().Service<ZibFire>(); }
    static bool IsReady() { return State().IsAvailable && State().isInitialized; }
    static bool IsEnabled() { return IsReady() && !ZibLibSetting::IsAmazonRuntime(); }
};

} // namespace orbrush
