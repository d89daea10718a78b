#pragma once

#include "tools/sound/synth.h"

namespace orbrush::synth {

/// Writes 16-bit sound, with one channel when both sides are equal. `mark` tells what it was made from.
void WriteWave(const std::filesystem::path& file, const Samples& samples, int rate, uint64_t mark);
/// 0 when there is no such file, or when this tool didn't make it.
uint64_t ReadMark(const std::filesystem::path& file);

} // namespace orbrush::synth
