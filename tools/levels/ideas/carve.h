#pragma once

#include "tools/levels/ideas/draw.h"

namespace orbrush::levels {

/// What goes off when a shot lands beside it, or another blast takes it, is a blank on the counter-board.
void Charge(Drawing& d, Spot s, int id);

/// Obstacles that are plain bubbles, or this, on the counter-board.
void Obstruct(Drawing& d, const Spots& spots, int id, int counter = ANY_COLOR);
/// Colours so mixed that hands need long; they may still be repainted.
void Mix(Drawing& d, const Spots& spots);

/// A body in two colours, a row each in turn, or a half of it: so its outline is seen from afar. What is
/// drawn there stays.
void Stripe(Drawing& d, const Spots& body, int first, int second, bool inHalves = false);

/// The cells nearer to a straight way than half its width.
Spots Way(const Drawing& d, Spot from, Spot to, float width);
/// Up to so many steps away, the middle included.
Spots Near(const Drawing& d, Spot middle, int steps);
/// Where a straight shot to this cell crosses a row while the drawing's last row is the lowest in view.
Spot OnShotTo(const Drawing& d, Spot target, int row);

/// Draws boards up to a height that varies in one piece; higher ones show their idea twice.
Sketch OneOrTwo(const Brief& brief, Sketch (*draw)(const Brief& brief));
/// So many rows of the lowest can be seen, with what is to be done in them.
constexpr int IN_VIEW = 9;

/// The ceiling from which an idea hangs: thin, or all that the board is higher than the rows in view.
/// Gives its height.
int HangFrom(Drawing& d, int inView = IN_VIEW);
/// -1 for the left, 1 for the right.
float AnySide(Drawing& d);
/// A column at most so far from the middle.
float AnyColumn(Drawing& d, float reach);
/// Bubbles along a wall, so broad and down to this row.
void Curtain(Drawing& d, float side, float width, int bottom);
/// Gives the two sides of a way or a hollow a colour each, so that it is seen at once.
void Line(Drawing& d, const Spots& hollow, int left, int right);

/// Finishes a drawing; birds that were meant for an empty or taken cell move to the next one that is free.
Sketch Settle(Drawing& d);
/// The same for an idea around a piece that goes off. In its late stages the bird that it frees first sits in
/// a cage, and a second piece looks right but takes little.
Sketch Settle(Drawing& d, int piece);

} // namespace orbrush::levels
