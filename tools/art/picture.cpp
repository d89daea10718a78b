#include "tools/art/picture.h"

#include <cairo.h>
#include <librsvg/rsvg.h>

#include <algorithm>
#include <cmath>
#include <memory>

namespace orbrush::art {

namespace {

struct Area {
    int left, top, right, bottom; // right and bottom are the first pixels outside
};

uint32_t WithoutPremultiplication(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    if (alpha == 0 || alpha == 255)
        return alpha ? pixel : 0;
    auto channel = [&](int shift) {
        return std::min<uint32_t>(255, (((pixel >> shift) & 255) * 255 + alpha / 2) / alpha) << shift;
    };
    return (alpha << 24) | channel(16) | channel(8) | channel(0);
}

// Gives empty pixels the colour of their neighbours, so that a smoothed edge has no dark fringe.
void SpreadColours(Pixels& pixels) {
    constexpr int RINGS = 2;
    for (int ring = 0; ring < RINGS; ++ring) {
        Pixels before = pixels;
        for (int y = 0; y < pixels.height; ++y) {
            for (int x = 0; x < pixels.width; ++x) {
                if (before.At(x, y) != 0)
                    continue;
                uint32_t red = 0, green = 0, blue = 0, count = 0;
                for (int j = std::max(0, y - 1); j <= std::min(pixels.height - 1, y + 1); ++j) {
                    for (int i = std::max(0, x - 1); i <= std::min(pixels.width - 1, x + 1); ++i) {
                        if (uint32_t near = before.At(i, j)) {
                            red += (near >> 16) & 255;
                            green += (near >> 8) & 255;
                            blue += near & 255;
                            ++count;
                        }
                    }
                }
                if (count)
                    pixels.At(x, y) = (red / count << 16) | (green / count << 8) | blue / count;
            }
        }
    }
}

Area Trimmed(const Pixels& pixels, Area within) {
    Area area{within.right, within.bottom, within.left, within.top};
    for (int y = within.top; y < within.bottom; ++y) {
        for (int x = within.left; x < within.right; ++x) {
            if (pixels.At(x, y) >> 24) {
                area.left = std::min(area.left, x);
                area.right = std::max(area.right, x + 1);
                area.top = std::min(area.top, y);
                area.bottom = std::max(area.bottom, y + 1);
            }
        }
    }
    return area.left < area.right ? area : Area{within.left, within.top, within.left + 1, within.top + 1};
}

// The border holds what lies beside the area in the full picture, or repeats the picture's own edge.
Pixels CutWithBorder(const Pixels& full, Area area) {
    Pixels cut(area.right - area.left + 2, area.bottom - area.top + 2);
    for (int y = 0; y < cut.height; ++y)
        for (int x = 0; x < cut.width; ++x)
            cut.At(x, y) = full.At(std::clamp(area.left + x - 1, 0, full.width - 1),
                                   std::clamp(area.top + y - 1, 0, full.height - 1));
    return cut;
}

} // namespace

Pixels Draw(const Drawing& drawing, double scale) {
    GError* error = nullptr;
    std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> handle(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(drawing.svg.data()), drawing.svg.size(),
                                  &error),
        g_object_unref);
    Pixels pixels(std::ceil(drawing.width * scale - 0.01), std::ceil(drawing.height * scale - 0.01));
    std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create_for_data(reinterpret_cast<unsigned char*>(pixels.data.data()),
                                            CAIRO_FORMAT_ARGB32, pixels.width, pixels.height,
                                            pixels.width * 4),
        cairo_surface_destroy);
    std::unique_ptr<cairo_t, decltype(&cairo_destroy)> context(cairo_create(surface.get()), cairo_destroy);
    RsvgRectangle viewport{0, 0, drawing.width * scale, drawing.height * scale};
    if (!handle || !rsvg_handle_render_document(handle.get(), context.get(), &viewport, &error)) {
        std::string reason = error ? error->message : "unknown reason";
        g_clear_error(&error);
        throw ArtError("can't be drawn: " + reason);
    }
    cairo_surface_flush(surface.get());
    for (uint32_t& pixel : pixels.data)
        pixel = WithoutPremultiplication(pixel);
    return pixels;
}

std::vector<Picture> Bake(const std::string& name, const Drawing& drawing, double scale, int detail) {
    scale *= detail;
    Pixels full = Draw(drawing, scale);
    SpreadColours(full);
    auto border = [&](int side) { return static_cast<int>(std::lround(drawing.slice[side] * scale)); };
    bool sliced = drawing.slice != std::array<double, 4>{};

    std::vector<Picture> pictures;
    for (int row = 0; row < drawing.rows; ++row) {
        Area whole{0, full.height * row / drawing.rows, full.width, full.height * (row + 1) / drawing.rows};
        // Borders are counted from the full picture's edges, so a nine-slice keeps them all.
        Area area = sliced ? whole : Trimmed(full, whole);
        Picture picture{.name = drawing.rows > 1 ? name + "-" + std::to_string(row + 1) : name,
                        .pixels = CutWithBorder(full, area),
                        .offsetX = area.left - whole.left,
                        .offsetY = area.top - whole.top,
                        .fullWidth = whole.right - whole.left,
                        .fullHeight = whole.bottom - whole.top,
                        .pivotX = drawing.pivotX,
                        .pivotY = drawing.pivotY,
                        .left = border(0),
                        .top = border(1),
                        .right = border(2),
                        .bottom = border(3),
                        .detail = detail};
        picture.opaque = true;
        for (int y = whole.top; y < whole.bottom; ++y)
            for (int x = whole.left; x < whole.right; ++x)
                picture.opaque = picture.opaque && full.At(x, y) >> 24 == 255;
        pictures.push_back(std::move(picture));
    }
    return pictures;
}

} // namespace orbrush::art
