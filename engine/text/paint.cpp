#include "engine/text/paint.h"

#include "engine/text/stamps.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fontconfig/fontconfig.h>
#include <functional>
#include <pango/pangofc-font.h>

namespace orbrush {
namespace {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;
using Canvas = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;
using RunFilter = std::function<bool(const TextRun&)>;

struct PixelBox {
    int left = 0, top = 0, right = 0, bottom = 0;

    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
};

Surface NewSurface(cairo_format_t format, const PixelBox& box) {
    return Surface(cairo_image_surface_create(format, box.Width(), box.Height()), &cairo_surface_destroy);
}

constexpr int MOST_PIXELS = 8192; // of a side: more than any screen shows

// Where two letters meet, the denser pixel holds: adding them up would show the joints of Arabic letters.
void Press(const Stamp& stamp, int x, int y, const PixelBox& box, std::uint8_t* target, int stride) {
    x += stamp.left - box.left;
    y += stamp.top - box.top;
    int left = std::max(0, -x), right = std::min(stamp.width, box.Width() - x);
    int top = std::max(0, -y), bottom = std::min(stamp.height, box.Height() - y);
    for (int row = top; row < bottom; ++row) {
        const std::uint8_t* source = stamp.pixels.data() + std::ptrdiff_t(row) * stamp.width;
        std::uint8_t* line = target + std::ptrdiff_t(y + row) * stride + x;
        for (int i = left; i < right; ++i)
            line[i] = std::max(line[i], source[i]);
    }
}

bool HasOwnColors(const TextRun& run) {
    FcBool hasColors = FcFalse;
    FcPatternGetBool(pango_fc_font_get_pattern(PANGO_FC_FONT(run.font)), FC_COLOR, 0, &hasColors);
    return hasColors;
}

class TextPainter {
public:
    TextPainter(const TextLayout& layout, const TextStyle& style, float scale)
        : layout(layout), style(style), scale(scale), outline(style.outline * style.size) {}

    TextPicture Paint() {
        box = FindBox();
        if (box.Width() <= 0 || box.Height() <= 0)
            return {};
        Surface picture = NewSurface(CAIRO_FORMAT_ARGB32, box);
        Canvas canvas(cairo_create(picture.get()), &cairo_destroy);
        cairo_translate(canvas.get(), -box.left, -box.top);
        if (outline > 0 || HasShadow()) {
            Surface shape = Silhouette(outline);
            if (HasShadow())
                PaintShadow(canvas.get(), shape);
            if (outline > 0)
                Fill(canvas.get(), shape, style.outlineColor);
        }
        PaintLetters(canvas.get());
        PaintEmoji(canvas.get());
        return Finish(picture.get());
    }

private:
    bool HasShadow() const { return style.shadowColor.a > 0; }

    PixelBox FindBox() const {
        float left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
        for (const TextRun& run : layout.runs) {
            PangoRectangle ink;
            pango_glyph_string_extents(run.glyphs, run.font, &ink, nullptr);
            if (ink.width <= 0)
                continue;
            float edge = outline + run.plump / 2;
            float lean = run.look.italic ? float(ink.height) / PANGO_SCALE / 4 : 0;
            left = std::min(left, run.x + float(ink.x) / PANGO_SCALE - edge - lean);
            right = std::max(right, run.x + float(ink.x + ink.width) / PANGO_SCALE + edge + lean);
            top = std::min(top, run.baseline + float(ink.y) / PANGO_SCALE - edge);
            bottom = std::max(bottom, run.baseline + float(ink.y + ink.height) / PANGO_SCALE + edge);
        }
        if (left > right)
            return {};
        if (HasShadow()) {
            float x = style.shadowX * style.size, y = style.shadowY * style.size;
            float soft = style.shadowSoftness * style.size;
            left = std::min(left, left + x - soft);
            right = std::max(right, right + x + soft);
            top = std::min(top, top + y - soft);
            bottom = std::max(bottom, bottom + y + soft);
        }
        auto pixel = [&](float length) { return static_cast<int>(std::floor(length * scale)); };
        PixelBox result = {pixel(left) - 1, pixel(top) - 1, pixel(right) + 2, pixel(bottom) + 2};
        if (style.overflow == TextOverflow::Clip) {
            float fitting = style.fittedSize > 0 ? style.fittedSize / style.size : 1;
            if (style.width > 0) {
                result.left = std::max(result.left, 0);
                result.right = std::min(result.right, pixel(style.width / fitting));
            }
            if (style.height > 0) {
                result.top = std::max(result.top, 0);
                result.bottom = std::min(result.bottom, pixel(style.height / fitting));
            }
        }
        result.right = std::min(result.right, result.left + MOST_PIXELS);
        result.bottom = std::min(result.bottom, result.top + MOST_PIXELS);
        return result;
    }

    // The shape of all letters, or of those asked for, each grown by an edge.
    Surface Silhouette(float edge, const RunFilter& filter = {}) const {
        Surface shape = NewSurface(CAIRO_FORMAT_A8, box);
        cairo_surface_flush(shape.get());
        std::uint8_t* pixels = cairo_image_surface_get_data(shape.get());
        int stride = cairo_image_surface_get_stride(shape.get());
        for (const TextRun& run : layout.runs) {
            if (HasOwnColors(run) || (filter && !filter(run)))
                continue;
            Pen pen = {scale, (run.plump + 2 * edge) * scale, run.look.italic};
            // Letters that stand on a whole pixel are sharp at their foot, where the eye looks first.
            double x = run.x * scale, baseline = std::round(run.baseline * scale);
            for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
                const PangoGlyphInfo& info = run.glyphs->glyphs[i];
                double letterX = x + ToPixels(info.geometry.x_offset);
                double letterY = baseline + ToPixels(info.geometry.y_offset);
                x += ToPixels(info.geometry.width);
                if (info.glyph == PANGO_GLYPH_EMPTY || info.glyph & PANGO_GLYPH_UNKNOWN_FLAG)
                    continue;
                Press(StampOf(run.font, info.glyph, pen, letterX), static_cast<int>(std::floor(letterX)),
                      static_cast<int>(std::lround(letterY)), box, pixels, stride);
            }
        }
        cairo_surface_mark_dirty(shape.get());
        return shape;
    }

    double ToPixels(int length) const { return double(length) / PANGO_SCALE * scale; }

    void Mask(cairo_t* canvas, const Surface& shape) const {
        cairo_mask_surface(canvas, shape.get(), box.left, box.top);
    }

    void Fill(cairo_t* canvas, const Surface& shape, const Color& color) const {
        cairo_set_source_rgba(canvas, color.r, color.g, color.b, color.a);
        Mask(canvas, shape);
    }

    void PaintShadow(cairo_t* canvas, const Surface& letters) const {
        Surface shadow = NewSurface(CAIRO_FORMAT_A8, box);
        Canvas copy(cairo_create(shadow.get()), &cairo_destroy);
        cairo_set_source_surface(copy.get(), letters.get(), std::round(style.shadowX * style.size * scale),
                                 std::round(style.shadowY * style.size * scale));
        cairo_paint(copy.get());
        Soften(shadow.get(), static_cast<int>(std::lround(style.shadowSoftness * style.size * scale / 3)));
        Fill(canvas, shadow, style.shadowColor);
    }

    // Three passes of a plain average in each direction come close to a true blur.
    static void Soften(cairo_surface_t* surface, int radius) {
        if (radius < 1)
            return;
        cairo_surface_flush(surface);
        unsigned char* pixels = cairo_image_surface_get_data(surface);
        int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
        int stride = cairo_image_surface_get_stride(surface);
        std::vector<unsigned char> line(std::max(width, height));
        auto average = [&](unsigned char* first, int count, int step) {
            for (int i = 0; i < count; ++i)
                line[i] = first[i * step];
            int sum = 0, window = 2 * radius + 1;
            for (int i = 0; i < std::min(radius, count); ++i)
                sum += line[i];
            for (int i = 0; i < count; ++i) {
                if (i + radius < count)
                    sum += line[i + radius];
                if (i - radius > 0)
                    sum -= line[i - radius - 1];
                first[i * step] = static_cast<unsigned char>(sum / window);
            }
        };
        for (int pass = 0; pass < 3; ++pass) {
            for (int y = 0; y < height; ++y)
                average(pixels + y * stride, width, 1);
            for (int x = 0; x < width; ++x)
                average(pixels + x, height, stride);
        }
        cairo_surface_mark_dirty(surface);
    }

    void PaintLetters(cairo_t* canvas) const {
        PaintPlainLetters(canvas);
        std::vector<Color> colors;
        for (const TextRun& run : layout.runs)
            if (run.look.color && std::find(colors.begin(), colors.end(), *run.look.color) == colors.end())
                colors.push_back(*run.look.color);
        for (const Color& color : colors)
            Fill(canvas, Silhouette(0, [&](const TextRun& run) { return run.look.color == color; }), color);
    }

    void PaintPlainLetters(cairo_t* canvas) const {
        const TextFill& fill = style.fill;
        if (fill == TextFill(fill.topLeft)) {
            Fill(canvas, Silhouette(0, [](const TextRun& run) { return !run.look.color; }), fill.topLeft);
            return;
        }
        for (int line = 0; line < static_cast<int>(layout.lines.size()); ++line) {
            Surface shape =
                Silhouette(0, [&](const TextRun& run) { return run.line == line && !run.look.color; });
            cairo_pattern_t* gradient = Gradient(layout.lines[line]);
            cairo_set_source(canvas, gradient);
            Mask(canvas, shape);
            cairo_pattern_destroy(gradient);
        }
    }

    cairo_pattern_t* Gradient(const TextLine& line) const {
        const TextFill& fill = style.fill;
        double top = (line.baseline - line.capitals) * scale, foot = line.baseline * scale;
        if (fill.topLeft == fill.topRight && fill.bottomLeft == fill.bottomRight) {
            cairo_pattern_t* gradient = cairo_pattern_create_linear(0, top, 0, foot);
            const Color &first = fill.topLeft, &last = fill.bottomLeft;
            cairo_pattern_add_color_stop_rgba(gradient, 0, first.r, first.g, first.b, first.a);
            cairo_pattern_add_color_stop_rgba(gradient, 1, last.r, last.g, last.b, last.a);
            return gradient;
        }
        // A mesh ends at its edge, so accents and descenders get patches of one colour from top to foot.
        double spare = foot - top;
        cairo_pattern_t* gradient = cairo_pattern_create_mesh();
        AddPatch(gradient, top - spare, top, {fill.topLeft, fill.topRight, fill.topRight, fill.topLeft});
        AddPatch(gradient, top, foot, {fill.topLeft, fill.topRight, fill.bottomRight, fill.bottomLeft});
        AddPatch(gradient, foot, foot + spare,
                 {fill.bottomLeft, fill.bottomRight, fill.bottomRight, fill.bottomLeft});
        return gradient;
    }

    void AddPatch(cairo_pattern_t* gradient, double top, double foot,
                  const std::array<Color, 4>& colors) const {
        cairo_mesh_pattern_begin_patch(gradient);
        cairo_mesh_pattern_move_to(gradient, box.left, top);
        cairo_mesh_pattern_line_to(gradient, box.right, top);
        cairo_mesh_pattern_line_to(gradient, box.right, foot);
        cairo_mesh_pattern_line_to(gradient, box.left, foot);
        for (int i = 0; i < 4; ++i)
            cairo_mesh_pattern_set_corner_color_rgba(gradient, i, colors[i].r, colors[i].g, colors[i].b,
                                                     colors[i].a);
        cairo_mesh_pattern_end_patch(gradient);
    }

    void PaintEmoji(cairo_t* canvas) const {
        for (const TextRun& run : layout.runs) {
            if (!HasOwnColors(run))
                continue;
            cairo_save(canvas);
            cairo_translate(canvas, run.x * scale, run.baseline * scale);
            cairo_scale(canvas, scale, scale);
            pango_cairo_show_glyph_string(canvas, run.font, run.glyphs);
            cairo_restore(canvas);
        }
    }

    // Cairo's pixels have their colour multiplied by their opacity; those of textures don't.
    TextPicture Finish(cairo_surface_t* surface) const {
        cairo_surface_flush(surface);
        TextPicture picture{box.Width(), box.Height(), {}, box.left / scale, box.top / scale};
        picture.pixels.resize(std::size_t(picture.width) * picture.height);
        const unsigned char* source = cairo_image_surface_get_data(surface);
        int stride = cairo_image_surface_get_stride(surface);
        for (int y = 0; y < picture.height; ++y) {
            auto* row = reinterpret_cast<const std::uint32_t*>(source + std::size_t(y) * stride);
            std::uint32_t* target = &picture.pixels[std::size_t(y) * picture.width];
            for (int x = 0; x < picture.width; ++x) {
                std::uint32_t pixel = row[x], alpha = pixel >> 24;
                if (alpha > 0 && alpha < 255) {
                    auto channel = [&](int shift) {
                        return std::min(255u, ((pixel >> shift & 0xFF) * 255 + alpha / 2) / alpha) << shift;
                    };
                    pixel = alpha << 24 | channel(16) | channel(8) | channel(0);
                }
                target[x] = pixel;
            }
        }
        return picture;
    }

    const TextLayout& layout;
    const TextStyle& style;
    float scale;
    float outline;
    PixelBox box;
};

} // namespace

TextPicture Paint(const TextLayout& layout, const TextStyle& style, float scale) {
    return TextPainter(layout, style, scale).Paint();
}

} // namespace orbrush
