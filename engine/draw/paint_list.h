#pragma once

#include "engine/base/helpers.h"
#include "engine/draw/color_matrix.h"
#include "engine/draw/raster.h"

#include <cstdint>
#include <deque>
#include <memory>
#include <vector>

namespace orbrush {

/// All that makes up a picture, from the back to the front. It is painted tile by tile; what has not changed
/// since the last picture, or is covered altogether, is left alone.
class PaintList {
public:
    struct Command {
        enum Kind : unsigned char { Copy, Shape, Area, Change } kind;
        bool covers = false;
        PixelArea clip;
        int x = 0, y = 0;
        Texels texels;
        Ink ink;
        Outline outline;
        Matrix toTexels;
        std::shared_ptr<const Pixels> pixels; // keeps them while they are needed
    };

    void Begin();
    void Add(Command command);
    /// For an ink, until the next picture.
    const ColorMatrix* Keep(const ColorMatrix& matrix) { return &now.matrices.emplace_back(matrix); }

    enum class How {
        Anew,    // whatever the target shows
        Changes, // it still shows the last picture
        Calmly   // likewise, and of slow moves every second picture will do
    };
    void Paint(Pixels& target, How how);
    /// What the last call has painted.
    const std::vector<PixelArea>& Painted() const { return painted; }

private:
    struct List {
        std::vector<Command> commands;
        std::deque<ColorMatrix> matrices;
    };
    struct Tile {
        PixelArea area;
        size_t first = 0; // the command that covers everything before it
        uint64_t look = 0;
        bool operator==(const Tile&) const = default;
    };

    bool IsSlowMove() const;
    std::vector<Tile> MakeTiles(const Pixels& target) const;
    void PaintTiles(Pixels& target, const std::vector<Tile>& wanted);
    static void Run(const Command& command, Pixels& target, const PixelArea& within);

    List now, last; // what the last one was made of stays until it is compared
    std::vector<Tile> tiles;
    std::vector<PixelArea> painted;
    const uint32_t* canvas = nullptr; // that the last picture is on
    bool hasRested = false;
    std::unique_ptr<Helpers> helpers; // once there is enough to do
};

} // namespace orbrush
