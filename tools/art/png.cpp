#include "tools/art/png.h"

#include <algorithm>

namespace orbrush::art {
namespace {

uint32_t Premultiplied(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    auto channel = [&](int shift) { return (((pixel >> shift) & 255) * alpha + 127) / 255 << shift; };
    return (alpha << 24) | channel(16) | channel(8) | channel(0);
}

} // namespace

Surface SurfaceOf(const Pixels& pixels) {
    Surface surface(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels.width, pixels.height),
                    cairo_surface_destroy);
    for (int y = 0; y < pixels.height; ++y)
        std::transform(&pixels.data[size_t(y) * pixels.width],
                       &pixels.data[size_t(y) * pixels.width] + pixels.width,
                       reinterpret_cast<uint32_t*>(cairo_image_surface_get_data(surface.get()) +
                                                   y * cairo_image_surface_get_stride(surface.get())),
                       Premultiplied);
    cairo_surface_mark_dirty(surface.get());
    return surface;
}

void WritePng(const std::filesystem::path& file, cairo_surface_t& surface) {
    if (cairo_surface_write_to_png(&surface, file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw ArtError(file.string() + ": can't be written");
}

} // namespace orbrush::art
