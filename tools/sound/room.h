#pragma once

#include "tools/sound/synth.h"

namespace orbrush::synth {

/// Adds the echo of a soft wooden room to `output`, which must be long enough to hold it.
void AddRoom(const Samples& input, double seconds, Samples& output);

/// Doubles a sound with slowly wandering copies of itself.
void AddChorus(Samples& samples, double share);

} // namespace orbrush::synth
