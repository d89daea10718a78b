#pragma once

#include "engine/object/notice.h"
#include "game/core/singleton.h"

namespace orbrush {

/// Fetches what the makers have changed from afar: every few hours, when a session begins. Nobody waits for
/// it; who keeps a value listens for ConfigUpdated.
class ZibFireConfigManager : public ZibSingleton<ZibFireConfigManager> {
public:
    static constexpr const char* EVENT_FETCH_CONFIG_KEY = "ZibFireConfigManager.EVENT_FETCH_CONFIG_KEY";
    static constexpr float EVENT_FETCH_CONFIG_FAIL_HOURS = 2, EVENT_FETCH_CONFIG_HOURS = 4;

    /// New values are in force.
    static constexpr Notice<> ConfigUpdated;
    /// At once, whatever the timer says.
    void FetchDataAsync();

    void Init() override;
    void RefreshPause() override;

private:
    Routine RefreshLater();
    static void FetchNextIn(float hours);
    RoutineHandle refresh;
};

} // namespace orbrush
