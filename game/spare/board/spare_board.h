#pragma once

#include "engine/base/vector.h"

namespace orbrush {

class BubbleBoard;
class Canon;

/// More of BubbleBoard and Canon.
struct SpareBoard {
    /// The colour of the lowest bubble that is none of these, nor what this gave last.
    static int GetBubbleFromBottom(BubbleBoard& board, int invalidId, int loadedId, int waitingId);
    /// Recolours all bubbles of an id, whatever they carry.
    static void ReplaceBubbles(BubbleBoard& board, int fromId, int toId);
    /// Turns the barrel towards a point of the world; of an aim from below the cannon the mirrored one is
    /// meant.
    static void RotateCanon(Canon& barrel, Vec2 pos, bool ifDownTouch);
};

} // namespace orbrush
