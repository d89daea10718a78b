#pragma once

#include "engine/base/vector.h"
#include "engine/draw/outline.h"
#include "engine/draw/pixels.h"

#include <cstdint>

/// The innermost loops: they lay pixels over pixels and know nothing else.
namespace orbrush {

struct ColorMatrix;

/// How pixels change on their way. Factors from 0 to 256, in the order of the bytes.
struct Ink {
    uint16_t blue = 256, green = 256, red = 256, alpha = 256;
    const ColorMatrix* matrix = nullptr;

    bool IsPlain() const { return !matrix && blue == 256 && green == 256 && red == 256 && alpha == 256; }
};

/// A part of some pixels, with one further pixel on each side that smoothed edges may look at.
struct Texels {
    const uint32_t* first = nullptr; // the upper left one of the part itself
    int stride = 0;
    int width = 0, height = 0;
};

/// Lays texels over the target at x, y, pixel for pixel.
void CopyTexels(Pixels& target, const PixelArea& clip, const Texels& texels, int x, int y, const Ink& ink);

/// Fills an outline, smoothed at its edges; `toTexels` leads from the target's pixels to the texels.
void FillOutline(Pixels& target, const PixelArea& clip, const Outline& outline, const Texels& texels,
                 const Matrix& toTexels, const Ink& ink);

void FillArea(Pixels& target, const PixelArea& area, const Ink& ink);

/// Recolours the pixels of an area.
void ChangeColors(Pixels& target, const PixelArea& area, const ColorMatrix& matrix);

} // namespace orbrush
