#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

// What hangs on a strand (ropes.cpp).
Sketch DrawRope(const Brief& brief);
Sketch DrawTwoRopes(const Brief& brief);
Sketch DrawLoudAndQuiet(const Brief& brief);
Sketch DrawNail(const Brief& brief);      // nails.cpp
Sketch DrawLetItFall(const Brief& brief); // let_it_fall.cpp

// Where the way leads (over_the_roof.cpp, rug.cpp, stairs.cpp).
Sketch DrawOverTheRoof(const Brief& brief);
Sketch DrawRug(const Brief& brief);
Sketch DrawStairs(const Brief& brief);
Sketch DrawTwoWays(const Brief& brief); // two_ways.cpp

// What comes first (right_order.cpp, wait_with_it.cpp, last_of_its_color.cpp).
Sketch DrawRightOrder(const Brief& brief);
Sketch DrawWaitWithIt(const Brief& brief);
Sketch DrawLastOfItsColor(const Brief& brief);

Sketch DrawPicture(const Brief& brief);      // pictures.cpp
Sketch DrawPictureAbove(const Brief& brief); // one for other ideas to hang below

// What keeps birds in (curtains.cpp, cages.cpp, locks.cpp), and what ties areas together (two_for_one.cpp,
// its_own_color.cpp).
Sketch DrawCurtain(const Brief& brief);
Sketch DrawCage(const Brief& brief);
Sketch DrawRightMoment(const Brief& brief);
Sketch DrawTwoForOne(const Brief& brief);
Sketch DrawItsOwnColor(const Brief& brief);

/// The ideas that players meet first, in that order.
std::vector<Idea> EarlyIdeas();

} // namespace orbrush::levels
