#pragma once

// Draws texts of any language into pictures. Nothing here knows of sprites or widgets: whoever shows
// texts keeps the pictures and asks again when text, style or scale change.
//
// In a text, <br> breaks the line; <color=#RRGGBB> (or #RRGGBBAA), <size=60>, <b> and <i> hold until
// their closing tag or the text's end. Whatever else looks like a tag is shown as it stands.

#include "engine/base/color.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace orbrush {

/// One colour, a gradient from top to bottom, or one between four corners.
struct TextFill {
    TextFill(Color color = WHITE) : TextFill(color, color) {}
    TextFill(Color top, Color bottom) : TextFill(top, top, bottom, bottom) {}
    TextFill(Color topLeft, Color topRight, Color bottomLeft, Color bottomRight)
        : topLeft(topLeft), topRight(topRight), bottomLeft(bottomLeft), bottomRight(bottomRight) {}
    bool operator==(const TextFill&) const = default;

    Color topLeft, topRight, bottomLeft, bottomRight;
};

enum class TextAlign { Left, Centre, Right, Justified };
enum class TextVerticalAlign { Top, Middle, Bottom };
enum class TextOverflow { Show, Clip, Ellipsis };

/// Lengths of the box and the size are in units; `scale` of the functions below says how many pixels a
/// unit has. Distances inside the text are shares of its size, so that a text looks alike at any size.
struct TextStyle {
    std::string font = "display"; // a font of resources/fonts.txt
    std::string language;         // the game's code, such as "ZH-TW": picks the forms of shared letters
    float size = 40;
    float fittedSize = 0; // when set, everything, also sizes given by tags, shrinks from `size` to this

    TextFill fill; // from the top to the foot of each line
    float outline = 0;
    Color outlineColor{0, 0, 0, 1};
    Color shadowColor{0, 0, 0, 0}; // none
    float shadowX = 0, shadowY = 0.06f, shadowSoftness = 0;

    float characterSpacing = 0;
    float lineSpacing = 0; // added to the font's own
    TextAlign align = TextAlign::Centre;
    TextVerticalAlign verticalAlign = TextVerticalAlign::Middle;
    bool rightToLeft = false;
    bool markup = true; // off for what players typed

    float width = 0, height = 0; // the box; 0 is as large as the text
    bool wrap = true;
    TextOverflow overflow = TextOverflow::Show;

    bool operator==(const TextStyle&) const = default;
};

struct TextMetrics {
    float width = 0, height = 0;
    int lines = 0;
    int missingLetters = 0; // shown as boxes, because no font has them
    bool shortened = false; // ends in an ellipsis
};

struct TextPicture {
    int width = 0, height = 0;         // 0 when there is nothing to see
    std::vector<std::uint32_t> pixels; // ARGB8888, not premultiplied
    float x = 0, y = 0;                // its upper left corner from that of the box, in units, y down
};

TextMetrics MeasureText(std::string_view text, const TextStyle& style);
TextPicture DrawText(std::string_view text, const TextStyle& style, float scale = 1);

/// The largest whole size from `minimum` to `maximum` at which the text fits its box without breaking a
/// word; `minimum` when none does. Texts that belong together share the smallest of theirs as `fittedSize`.
float BestFitSize(std::string_view text, const TextStyle& style, float minimum, float maximum);

/// Without this call the first text reads resources/fonts.txt.
void LoadFonts(const std::string& file);

} // namespace orbrush
