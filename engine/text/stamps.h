#pragma once

#include <pango/pangocairo.h>

#include <cstdint>
#include <vector>

namespace orbrush {

/// How one letter is drawn, in pixels.
struct Pen {
    float scale;  // from the font's size
    float stroke; // how much wider than the letter's own shape, both sides together
    bool italic;

    bool operator==(const Pen&) const = default;
};

/// The shape of one letter, as the opacity of each pixel.
struct Stamp {
    int left = 0, top = 0, width = 0, height = 0; // from where the letter stands on its line
    std::vector<std::uint8_t> pixels;
};

/// Texts repeat their letters and counters change every frame, so each shape is drawn once and kept.
/// `x` is where the letter begins, in pixels: letters stand on quarters of a pixel.
const Stamp& StampOf(PangoFont* font, PangoGlyph glyph, const Pen& pen, double x);

} // namespace orbrush
