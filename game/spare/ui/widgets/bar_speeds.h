#pragma once

#include "engine/app/application.h"
#include "game/ui/widgets/progress_bars.h"

namespace orbrush {

/// More of the progress bars: a speed that each kind shares.
struct BarSpeeds {
    float straight = -0.3f, radial = -0.3f;

    static float& Speed(const ProgressBar_Controller&) { return App().Service<BarSpeeds>().straight; }
    static float& Speed(const ProgressBar_Controller_Radial&) { return App().Service<BarSpeeds>().radial; }
    static void ResetProgressbar(ProgressBar_Controller_Radial& bar) { bar.SetCurValue(0); }
};

} // namespace orbrush
