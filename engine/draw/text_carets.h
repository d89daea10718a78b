#pragma once

#include "engine/base/vector.h"
#include "engine/text/text.h"

namespace orbrush {

class Text;

/// How its letters are set, whatever their colours and their box.
TextStyle LetterStyle(const Text& text);

/// Carets in a text on a canvas, before the letters that begin at these bytes: rectangles without a width, in
/// its object's space.
std::vector<Rect> FindCarets(const Text& text, const std::vector<size_t>& bytes);

} // namespace orbrush
