#pragma once

#include "tools/sound/synth.h"

namespace orbrush::synth {

/// How loud an ear finds music, in LUFS: the mean of all parts that are not silent.
double Loudness(const Samples& samples);
/// How loud it finds an effect: its loudest fifth of a second, however long it rings.
double LoudestMoment(const Samples& samples);
double Peak(const Samples& samples);

} // namespace orbrush::synth
