#include "engine/text/text.h"

#include "engine/text/carets.h"
#include "engine/text/layout.h"
#include "engine/text/numbers.h"
#include "engine/text/paint.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

MarkedText Read(std::string_view text, const TextStyle& style) {
    std::string valid(text);
    if (!g_utf8_validate_len(text.data(), text.size(), nullptr)) { // a name from another player, perhaps
        char* mended = g_utf8_make_valid(text.data(), static_cast<gssize>(text.size()));
        valid = mended;
        g_free(mended);
    }
    if (!style.markup)
        return {valid, {}};
    return style.rightToLeft ? HoldNumbersTogether(ReadMarkup(valid)) : ReadMarkup(valid);
}

/// A text as it is laid out: all of them at one size, and then shown smaller. For each new size Pango would
/// look for its fonts on another thread, and let the picture wait for that.
struct PreparedText {
    static constexpr float SIZE = 100;
    static constexpr float HAIR = 0.001f; // that rounding may take from a box as large as its text

    PreparedText(std::string_view wanted, const TextStyle& wantedStyle)
        : text(Read(wanted, wantedStyle)), style(wantedStyle) {
        for (MarkedText::Stretch& stretch : text.stretches)
            if (stretch.look.size)
                *stretch.look.size *= SIZE / style.size;
        style.fittedSize = style.fittedSize > 0 ? style.fittedSize : style.size;
        style.size = SIZE;
        fitting = style.fittedSize / SIZE;
    }
    TextLayout LayOut() const {
        const auto room = [this](float length) { return length > 0 ? length / fitting + HAIR : 0; };
        return orbrush::LayOut(text, style, room(style.width), room(style.height));
    }

    MarkedText text;
    TextStyle style;
    float fitting; // how much smaller it is shown
};

} // namespace

TextMetrics MeasureText(std::string_view text, const TextStyle& style) {
    if (style.size <= 0)
        return {};
    const PreparedText prepared(text, style);
    TextMetrics metrics = prepared.LayOut().metrics;
    metrics.width *= prepared.fitting;
    metrics.height *= prepared.fitting;
    return metrics;
}

std::vector<CaretPlace> FindCarets(std::string_view text, const TextStyle& style,
                                   const std::vector<size_t>& bytes) {
    const PreparedText prepared(text, style);
    const float fitting = prepared.fitting;
    const TextLayout layout = prepared.LayOut();
    std::vector<CaretPlace> places;
    for (const size_t byte : bytes) {
        int index = 0, x = 0;
        pango_layout_index_to_line_x(layout.pango.get(), int(std::min(byte, prepared.text.text.size())),
                                     FALSE, &index, &x);
        const TextLine& line = layout.lines.at(size_t(index));
        places.push_back(
            {(line.x + float(x) / PANGO_SCALE) * fitting, line.top * fitting, line.height * fitting});
    }
    return places;
}

TextPicture DrawText(std::string_view text, const TextStyle& style, float scale) {
    if (style.size <= 0)
        return {};
    const PreparedText prepared(text, style);
    TextPicture picture = Paint(prepared.LayOut(), prepared.style, scale * prepared.fitting);
    picture.x *= prepared.fitting;
    picture.y *= prepared.fitting;
    return picture;
}

float BestFitSize(std::string_view text, const TextStyle& style, float minimum, float maximum) {
    if (style.size <= 0)
        return minimum;
    maximum = std::max(minimum, maximum);
    PreparedText prepared(text, style);
    const MarkedText& marked = prepared.text;
    TextStyle& whole = prepared.style;
    whole.overflow = TextOverflow::Show;
    auto sizeToFit = [&](const TextMetrics& metrics) {
        float x = style.width > 0 && metrics.width > 0 ? style.width / metrics.width : maximum;
        float y = style.height > 0 && metrics.height > 0 ? style.height / metrics.height : maximum;
        return std::min(x, y) * whole.size + PreparedText::HAIR;
    };
    if (!style.wrap || style.width <= 0)
        return std::clamp(std::floor(sizeToFit(LayOut(marked, whole, 0, 0).metrics)), minimum, maximum);

    auto fits = [&](float size) {
        return sizeToFit(LayOut(marked, whole, style.width * whole.size / size, 0, false).metrics) >= size;
    };
    if (fits(maximum))
        return maximum;
    float fitting = minimum, tooLarge = maximum;
    while (tooLarge - fitting > 1) {
        float middle = std::floor((fitting + tooLarge) / 2);
        (fits(middle) ? fitting : tooLarge) = middle;
    }
    return fitting;
}

} // namespace orbrush
