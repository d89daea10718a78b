#pragma once

#include "tools/sound/piece.h"

namespace orbrush::synth {

/// What makes a tune hard to sing or to remember, each with the section in which it stands: "Theme, 12.5 s:
/// ...". Only tracks that `sings` stands behind are looked at.
std::vector<std::string> FindTuneFaults(const Piece& piece);

/// How many semitones above C its major scale begins, in which most of its notes lie.
int KeyOf(const Piece& piece);
/// Whether a pitch lies on that major scale.
bool IsInKey(double pitch, int key);

} // namespace orbrush::synth
