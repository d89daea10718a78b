#include "engine/text/paint.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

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

constexpr float SLANT = 0.2f; // of italic letters

Surface NewSurface(cairo_format_t format, const PixelBox& box) {
    return Surface(cairo_image_surface_create(format, box.Width(), box.Height()), &cairo_surface_destroy);
}

// A letter's path from a whole-pixel baseline is sharp at its foot, where the eye looks first.
double OnWholePixel(double y, double scale) { return std::round(y * scale) / scale; }

void AddPath(cairo_t* canvas, const TextRun& run, float scale) {
    std::vector<cairo_glyph_t> glyphs;
    double x = 0;
    for (int i = 0; i < run.glyphs->num_glyphs; ++i) {
        const PangoGlyphInfo& info = run.glyphs->glyphs[i];
        if (info.glyph != PANGO_GLYPH_EMPTY && !(info.glyph & PANGO_GLYPH_UNKNOWN_FLAG))
            glyphs.push_back({info.glyph, x + double(info.geometry.x_offset) / PANGO_SCALE,
                              double(info.geometry.y_offset) / PANGO_SCALE});
        x += double(info.geometry.width) / PANGO_SCALE;
    }
    cairo_save(canvas);
    cairo_translate(canvas, run.x, OnWholePixel(run.baseline, scale));
    if (run.look.italic) {
        cairo_matrix_t slant = {1, 0, -SLANT, 1, 0, 0};
        cairo_transform(canvas, &slant);
    }
    cairo_set_scaled_font(canvas, pango_cairo_font_get_scaled_font(PANGO_CAIRO_FONT(run.font)));
    cairo_glyph_path(canvas, glyphs.data(), static_cast<int>(glyphs.size()));
    cairo_restore(canvas);
}

class Painter {
public:
    Painter(const TextLayout& layout, const TextStyle& style, float scale)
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
            float lean = run.look.italic ? style.size * SLANT : 0;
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
        return result;
    }

    // The shape of all letters, or of those asked for, each grown by an edge.
    Surface Silhouette(float edge, const RunFilter& filter = {}) const {
        Surface shape = NewSurface(CAIRO_FORMAT_A8, box);
        Canvas canvas(cairo_create(shape.get()), &cairo_destroy);
        cairo_translate(canvas.get(), -box.left, -box.top);
        cairo_scale(canvas.get(), scale, scale);
        cairo_set_line_join(canvas.get(), CAIRO_LINE_JOIN_ROUND);
        cairo_set_tolerance(canvas.get(), 0.2); // of a pixel: half the time, and no eye sees it
        for (const TextRun& run : layout.runs) {
            if (filter && !filter(run))
                continue;
            AddPath(canvas.get(), run, scale);
            float width = run.plump + 2 * edge;
            if (width > 0) {
                cairo_set_line_width(canvas.get(), width);
                cairo_stroke_preserve(canvas.get());
            }
            cairo_fill(canvas.get());
        }
        return shape;
    }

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
            Surface shape = Silhouette(0, [&](const TextRun& run) { return run.line == line && !run.look.color; });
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
        // A mesh ends at its edge, so this one reaches as far as accents, descenders and thick strokes.
        double left = box.left, right = box.right, spare = foot - top;
        std::array<double, 8> corners = {left,  top - spare,  right, top - spare,
                                         right, foot + spare, left,  foot + spare};
        std::array<Color, 4> colors = {fill.topLeft, fill.topRight, fill.bottomRight, fill.bottomLeft};
        cairo_pattern_t* gradient = cairo_pattern_create_mesh();
        cairo_mesh_pattern_begin_patch(gradient);
        cairo_mesh_pattern_move_to(gradient, corners[0], corners[1]);
        for (int i = 1; i <= 4; ++i)
            cairo_mesh_pattern_line_to(gradient, corners[i % 4 * 2], corners[i % 4 * 2 + 1]);
        for (int i = 0; i < 4; ++i)
            cairo_mesh_pattern_set_corner_color_rgba(gradient, i, colors[i].r, colors[i].g, colors[i].b,
                                                     colors[i].a);
        cairo_mesh_pattern_end_patch(gradient);
        return gradient;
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
    return Painter(layout, style, scale).Paint();
}

} // namespace orbrush
