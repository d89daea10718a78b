#pragma once

#include "tools/sound/piece.h"

namespace orbrush::synth {

/// Plays all tracks of a piece in their room, at the loudness that it asks for.
Samples MixDown(const Piece& piece);

} // namespace orbrush::synth
