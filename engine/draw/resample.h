#pragma once

#include "engine/draw/raster.h"

namespace orbrush {

/// Along one axis, the part of the texels that fills the result. It may reach beyond them: there is nothing
/// beyond a soft end, and more of the same beyond another.
struct Span {
    float begin = 0, length = 0;
    bool isMirrored = false;
    bool isSoftAtBegin = false, isSoftAtEnd = false;
};

/// Stretches or shrinks texels into an area, each pixel the fair mean of what it stands for.
void Resample(const Texels& from, Pixels& to, const PixelArea& where, const Span& across, const Span& down);
void Resample(const Texels& from, Pixels& to, const PixelArea& where, bool mirrorX = false,
              bool mirrorY = false);

} // namespace orbrush
