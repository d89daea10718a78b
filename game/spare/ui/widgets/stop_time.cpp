#include "game/spare/ui/widgets/stop_time.h"

#include "game/core/time_scalor.h"

namespace orbrush {

static const ComponentName<StopTime> STOP_TIME("StopTime");

void StopTime::OnEnabled() {
    TimeScalor::Instance()->StopTime();
}

void StopTime::OnDisabled() {
    if (TimeScalor::HasInstance())
        TimeScalor::Instance()->StartTime();
}

} // namespace orbrush
