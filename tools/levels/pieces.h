#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

// The level where the players meet a piece, alone. Whatever draws with a piece asks here.
constexpr int FIRST_BLANK = 12, FIRST_DOUBLE = 14, FIRST_CHAIN = 21, FIRST_CHANGING = 24, FIRST_MUSHROOM = 35,
              FIRST_SHELL = 41, FIRST_MINUS = 44, FIRST_PLUS = 75, FIRST_BLACK_HOLE = 90, FIRST_THUNDER = 151,
              FIRST_FROST = 201, FIRST_BUMPER = 261, FIRST_BOMB = 321, FIRST_COLUMN_THUNDER = 381,
              FIRST_BIG_BOMB = 441;

/// The idea of a level that brings a new piece, or lets the players practise one; null for all others.
const Idea* IdeaOfPiece(int level);

bool BringsNewPiece(int level);
/// A few levels later it returns much as it came.
bool PractisesNewPiece(int level);

/// The piece that an idea shows is still new, or not even met.
bool IsNewPiece(const Idea& idea, int level);

/// Whether a bubble may stand on a board that isn't about it.
bool IsKnown(int id, int level);

/// Whether the players know all that a board with this idea holds. A new piece comes alone, is practised
/// twice, and rests for a while before it joins others.
bool KnowsPieces(const Canvas& canvas, int level, const Idea& idea);

} // namespace orbrush::levels
