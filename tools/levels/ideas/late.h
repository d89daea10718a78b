#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

// Bubbles that give or take shots (stores.cpp).
Sketch DrawPantry(const Brief& brief);
Sketch DrawShortCut(const Brief& brief);

// What hangs, and what guards or holds it (guard.cpp, twins.cpp, islands.cpp).
Sketch DrawGuard(const Brief& brief);
Sketch DrawTwins(const Brief& brief);
Sketch DrawIslands(const Brief& brief);

// Thunder: at the end of a way, along a row, up a trunk (shafts.cpp, lightning.cpp, trees.cpp).
Sketch DrawShaft(const Brief& brief);
Sketch DrawLockedShaft(const Brief& brief);
Sketch DrawTree(const Brief& brief);
Sketch DrawLightningNail(const Brief& brief);

Sketch DrawRelay(const Brief& brief); // relay.cpp

Sketch DrawFrost(const Brief& brief); // frost.cpp

// Around bumpers, and over them (bumper_*.cpp, mirrors.cpp).
Sketch DrawBumperRoof(const Brief& brief);
Sketch DrawMirror(const Brief& brief);
Sketch DrawBombBehindBumpers(const Brief& brief);

// Bombs (fuses.cpp).
Sketch DrawFuse(const Brief& brief);
Sketch DrawFrozenFuse(const Brief& brief);
Sketch DrawHardNut(const Brief& brief);
Sketch DrawKeepTheBomb(const Brief& brief);

/// The ideas that players meet later, in that order.
std::vector<Idea> LateIdeas();

} // namespace orbrush::levels
