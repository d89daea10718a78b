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

// How much smaller than it is laid out the text is shown.
float Fitting(const TextStyle& style) {
    return style.fittedSize > 0 ? style.fittedSize / style.size : 1;
}

} // namespace

TextMetrics MeasureText(std::string_view text, const TextStyle& style) {
    if (style.size <= 0)
        return {};
    float fitting = Fitting(style);
    TextMetrics metrics =
        LayOut(Read(text, style), style, style.width / fitting, style.height / fitting).metrics;
    metrics.width *= fitting;
    metrics.height *= fitting;
    return metrics;
}

std::vector<CaretPlace> FindCarets(std::string_view text, const TextStyle& style,
                                   const std::vector<size_t>& bytes) {
    const float fitting = Fitting(style);
    const MarkedText read = Read(text, style);
    const TextLayout layout = LayOut(read, style, style.width / fitting, style.height / fitting);
    std::vector<CaretPlace> places;
    for (const size_t byte : bytes) {
        int index = 0, x = 0;
        pango_layout_index_to_line_x(layout.pango.get(), int(std::min(byte, read.text.size())), FALSE, &index,
                                     &x);
        const TextLine& line = layout.lines.at(size_t(index));
        places.push_back(
            {(line.x + float(x) / PANGO_SCALE) * fitting, line.top * fitting, line.height * fitting});
    }
    return places;
}

TextPicture DrawText(std::string_view text, const TextStyle& style, float scale) {
    if (style.size <= 0)
        return {};
    float fitting = Fitting(style);
    TextLayout layout = LayOut(Read(text, style), style, style.width / fitting, style.height / fitting);
    TextPicture picture = Paint(layout, style, scale * fitting);
    picture.x *= fitting;
    picture.y *= fitting;
    return picture;
}

float BestFitSize(std::string_view text, const TextStyle& style, float minimum, float maximum) {
    if (style.size <= 0)
        return minimum;
    maximum = std::max(minimum, maximum);
    MarkedText marked = Read(text, style);
    TextStyle whole = style;
    whole.overflow = TextOverflow::Show;
    auto sizeToFit = [&](const TextMetrics& metrics) {
        float x = style.width > 0 && metrics.width > 0 ? style.width / metrics.width : maximum;
        float y = style.height > 0 && metrics.height > 0 ? style.height / metrics.height : maximum;
        return std::min(x, y) * style.size;
    };
    if (!style.wrap || style.width <= 0)
        return std::clamp(std::floor(sizeToFit(LayOut(marked, whole, 0, 0).metrics)), minimum, maximum);

    auto fits = [&](float size) {
        return sizeToFit(LayOut(marked, whole, style.width * style.size / size, 0, false).metrics) >= size;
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
