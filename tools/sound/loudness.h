#pragma once

#include "tools/sound/synth.h"

namespace orbrush::synth {

/// How loud an ear finds it, in LUFS: the mean of all parts that are not silent, or the loudest fifth of a
/// second of a short effect.
double Loudness(const Samples& samples);
double Peak(const Samples& samples);

} // namespace orbrush::synth
