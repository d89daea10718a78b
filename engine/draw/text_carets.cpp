#include "engine/draw/text_carets.h"

#include "engine/app/application.h"
#include "engine/draw/text.h"
#include "engine/draw/text_pictures.h"
#include "engine/text/carets.h"

namespace orbrush {

TextStyle LetterStyle(const Text& text) {
    TextStyle style;
    style.font = text.font;
    style.language = App().Service<TextPictures>().language;
    style.size = text.size;
    style.characterSpacing = text.characterSpacing;
    style.lineSpacing = text.lineSpacing;
    style.align = text.align;
    style.verticalAlign = text.verticalAlign;
    style.rightToLeft = text.rightToLeft;
    style.markup = text.markup;
    style.wrap = text.wrap;
    style.overflow = text.overflow;
    return style;
}

std::vector<Rect> FindCarets(const Text& text, const std::vector<size_t>& bytes) {
    const Rect rect = text.GetObject().LocalRect(), &margins = text.margins;
    TextStyle style = LetterStyle(text);
    style.width = rect.width - margins.x - margins.width;
    style.height = rect.height - margins.y - margins.height;
    style.fittedSize = text.bestFit ? text.ShownSize() : 0;
    const Vec2 corner{rect.x + margins.x, rect.y + rect.height - margins.height};
    std::vector<Rect> places;
    for (const CaretPlace& caret : FindCarets(text.text, style, bytes))
        places.push_back({corner.x + caret.x, corner.y - caret.y - caret.height, 0, caret.height});
    return places;
}

} // namespace orbrush
