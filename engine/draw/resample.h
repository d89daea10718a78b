#pragma once

#include "engine/draw/raster.h"

namespace orbrush {

/// Stretches or shrinks texels into an area, each pixel the fair mean of what it stands for.
void Resample(const Texels& from, Pixels& to, const PixelArea& where, bool mirrorX = false, bool mirrorY = false);

} // namespace orbrush
