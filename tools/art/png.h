/*
 * Gives cairo surfaces an owning pointer that destroys them, beside functions that make one from
 * pixels and write one as PNG.
 */
#pragma once

#include "tools/art/picture.h"

#include <cairo.h>

#include <filesystem>
#include <memory>

namespace orbrush::art {

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Surface SurfaceOf(const Pixels& pixels);
void WritePng(const std::filesystem::path& file, cairo_surface_t& surface);

} // namespace orbrush::art
