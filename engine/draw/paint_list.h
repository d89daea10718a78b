#pragma once

#include "engine/base/helpers.h"
#include "engine/draw/color_matrix.h"
#include "engine/draw/paint_tile.h"

#include <deque>
#include <memory>
#include <vector>

namespace orbrush {

/// All that makes up a picture, from the back to the front. It is painted tile by tile; what has not changed
/// since the last picture, or is covered altogether, is left alone.
class PaintList {
public:
    void Begin();
    void Add(PaintCommand command);
    /// For an ink, until the next picture.
    const ColorMatrix* Keep(const ColorMatrix& matrix) { return &now.matrices.emplace_back(matrix); }

    enum class How {
        Anew,    // whatever the target shows
        Changes, // it still shows the last picture
        Calmly   // likewise, and what moves slowly does so in every second picture, or fewer
    };
    void Paint(Pixels& target, How how);
    /// Whether a calm picture may be left out, as it would show nothing new. Ask once for each.
    bool MayRest();
    /// Leaves a picture out.
    void Rest() { painted.clear(); }
    /// What the last call has painted. After one that painted anew it is everything: that
    /// picture may have been a photo, which no window has shown.
    const std::vector<PixelArea>& Painted() const { return painted; }

private:
    struct List {
        std::vector<PaintCommand> commands;
        std::deque<ColorMatrix> matrices;
    };

    struct Move {
        const PaintCommand* painted; // what it was in the last picture
        float way;                   // since then
    };
    struct Search {        // through the last picture
        size_t next = 0;   // behind what was found last
        size_t missed = 0; // since then
    };

    size_t FindShade() const;
    float Unit() const;
    const PaintCommand* FindPainted(const PaintCommand& command, Search& search) const;
    void HoldSlowMoves();
    void HoldBack(PaintCommand& command, const PaintCommand& painted) const;
    void MakeTiles(const Pixels& target);
    void FillTiles();
    void AddPainted(const PixelArea& area);
    void PaintTiles(Pixels& target, const std::vector<PaintTile*>& wanted);

    List now, last; // what the last one was made of stays until it is compared
    std::vector<PaintTile> tiles;
    int columns = 0, rows = 0; // of them
    PictureSize size{0, 0};    // of the target
    std::vector<PixelArea> painted;
    const uint32_t* canvas = nullptr; // that the last picture is on
    bool mayBePhoto = false;          // the last picture; no window has shown it
    bool isSecond = true;             // of two calm pictures, the one in which all moves on
    bool isSlow = false;              // all that moves, as far as that was looked at
    std::unique_ptr<Helpers> helpers; // once there is enough to do
};

} // namespace orbrush
