#pragma once

#include "tools/levels/idea.h"

#include "game/progress/map_data.h"

namespace orbrush::levels {

/// How colours lie on a board.
enum class Pattern { BLOBS, ROWS, COLUMNS, SLANTS, RINGS };

struct Look {
    Pattern pattern = Pattern::BLOBS;
    int colors = 4; // the first ones of the palette
    std::vector<int> palette;
    int smallestArea = 3; // of one colour, in bubbles
    float areaSize = 1;   // beside the usual
    int birds = 4;        // none where the idea wants none
};

/// A sketch that can be played.
struct Board {
    Canvas canvas;
    std::vector<Spot> paintable; // plain cells that may take another colour
    std::vector<std::pair<Spot, int>> counter;
    bool isLayered = false; // areas are repainted whole

    MapData ToMap() const;
    /// The same board with the idea switched off.
    MapData ToCounterMap() const;
};

/// Gives every free cell a colour, so that areas arise, and puts the birds where the idea frees them.
Board Dress(const Sketch& sketch, const Look& look, Random& random);

/// The six colours in random order.
std::vector<int> ShuffledPalette(Random& random);

/// Turns a sketch left to right.
Sketch Mirrored(const Sketch& sketch);

inline bool IsPlain(int id) {
    return id >= 1 && id <= 6;
}

} // namespace orbrush::levels
