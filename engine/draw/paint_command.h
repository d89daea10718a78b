#pragma once

#include "engine/draw/raster.h"

#include <cstdint>
#include <memory>

namespace orbrush {

/// One thing that is to be painted.
struct PaintCommand {
    enum Kind : unsigned char { Copy, Shape, Area, Change } kind;
    bool covers = false;
    PixelArea clip;
    int x = 0, y = 0;
    Texels texels;
    Ink ink;
    Outline outline;
    Matrix toTexels;
    std::shared_ptr<const Pixels> pixels; // keeps them while they are needed
    const void* subject = nullptr;        // the picture that these pixels were made from, in whatever size
    const void* figure = nullptr;         // that it is a part of
    uint64_t heldBack = 0;                // the look that it will have once it may move on

    void Paint(Pixels& target, const PixelArea& within) const;
    /// Whether it may leave something there, within its clip.
    bool Meets(const PixelArea& area) const { return kind != Shape || !outline.Misses(area); }
    /// Whether nothing below it can be seen there.
    bool Hides(const PixelArea& area) const;
    /// A number that is another one when anything of it looks different.
    uint64_t Look() const;
    /// How long it takes there, in pixels that are merely copied.
    int64_t WorkIn(const PixelArea& area) const;
    /// Whether it may be what another one was in the last picture.
    bool IsSameThing(const PaintCommand& other) const;
    /// Whether only its place, its size or its shade may differ.
    bool ShowsTheSame(const PaintCommand& other) const;
    /// In pixels, of the corner that has moved the most; a change of colour counts, too.
    float WayFrom(const PaintCommand& other) const;
    /// The same for what has come just now: at first, most things are hardly to be seen, or only their edge.
    float WayFromNothing() const;
};

} // namespace orbrush
