#pragma once

#include "engine/text/markup.h"
#include "engine/text/text.h"

#include <pango/pangocairo.h>

#include <memory>

namespace orbrush {

/// Letters of one face and look, side by side.
struct TextRun {
    PangoFont* font;
    PangoGlyphString* glyphs;
    float x, baseline; // where they start, from the upper left corner of the box, y down
    float plump;       // how much wider their strokes are drawn
    int line;
    TextLook look;
};

struct TextLine {
    float width;
    float x = 0, top = 0, height = 0;
    float baseline;
    float capitals; // their height
};

/// A text broken into lines and placed in its box, at the style's `size`. Owns what the runs point to.
struct TextLayout {
    std::unique_ptr<PangoLayout, decltype(&g_object_unref)> pango{nullptr, &g_object_unref};
    std::vector<TextRun> runs;
    std::vector<TextLine> lines;
    TextMetrics metrics;
};

/// A layout of half the size in a box is one of the whole size in a box twice as large: so a fitted text
/// is laid out at its style's `size`, in a box larger by `size / fittedSize`.
TextLayout LayOut(const MarkedText& text, const TextStyle& style, float boxWidth, float boxHeight,
                  bool breakWords = true);

} // namespace orbrush
