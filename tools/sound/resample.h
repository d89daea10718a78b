#pragma once

#include "tools/sound/synth.h"

namespace orbrush::synth {

/// Music holds next to nothing above half of it, and takes a quarter less room on the player's disk.
constexpr int MUSIC_RATE = 32000;

/// A loop at another rate, still without a seam.
Samples ResampleLoop(const Samples& loop, int rate);

} // namespace orbrush::synth
