#pragma once

#include "game/core/singleton.h"

namespace orbrush {

/// Runs routines that must outlive the scene in which they were started.
class ZibCoroutineManager : public ZibSingleton<ZibCoroutineManager> {
public:
    /// Never makes the manager: without one, nothing is started.
    static RoutineHandle StartCo(Routine routine) {
        return HasInstance() ? Instance()->StartRoutine(std::move(routine)) : RoutineHandle();
    }
    /// Tells whether there was something to stop.
    static bool StopCo(RoutineHandle routine) {
        const bool wasRunning = HasInstance() && routine.IsRunning();
        routine.Stop();
        return wasRunning;
    }
    void AppIsQuiting() override { StopRoutines(); }
};

} // namespace orbrush
