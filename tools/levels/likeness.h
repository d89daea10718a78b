#pragma once

#include "game/progress/map_data.h"

#include <array>
#include <bitset>
#include <string>
#include <vector>

namespace orbrush::levels {

/// The drawing whatever its colours are, and whichever side is left: two levels that differ only in that
/// are alike.
std::string Fingerprint(const MapData& mapData);

/// Whether the left half is the right one turned, in form and colours.
bool IsMirrored(const MapData& mapData);

/// The filled places of a board, as it stands and with its sides turned.
using Silhouette = std::array<std::bitset<1024>, 2>;
Silhouette SilhouetteOf(const MapData& mapData);
/// The same for what the players see when the level begins, and a little above it.
Silhouette FirstScreenOf(const MapData& mapData);
/// The share of the places that two boards have in common; 1 for the same outline.
float Likeness(const Silhouette& a, const Silhouette& b);

/// The figures of a board: whatever stands in some neighbouring rows. Two boards that differ may still have
/// one in common.
struct Figure {
    int top = 0;
    std::array<std::bitset<175>, 2> places; // as it stands, and with its sides turned
};
std::vector<Figure> FiguresOf(const MapData& mapData);
/// How alike the two figures are that are most alike, wherever they stand.
float Likeness(const std::vector<Figure>& a, const std::vector<Figure>& b);

/// All that players could recognise a level by.
struct Appearance {
    Silhouette outline, firstScreen, roof;
    std::vector<Figure> figures;
    std::vector<uint64_t> pendants; // what hangs lowest, wherever it stands and whichever side is left
};
Appearance AppearanceOf(const MapData& mapData);
constexpr int ROOF_RESTS = 7; // levels
/// Whether two levels so near to each other hang from the same roof, or have the same hanging in front.
bool HasRoofOf(const Appearance& one, const Appearance& other, int levelsBetween);
bool HasPendantOf(const Appearance& one, const Appearance& other, int levelsBetween);
/// Whether nearly the same is seen first.
bool BeginsLike(const Appearance& one, const Appearance& other);
/// What WhatRepeats says when only the world's figures are the same.
constexpr char SAME_ROOF[] = "it hangs from the roof of level ",
               SAME_PENDANT[] = "the same hangs in front as in level ";
/// What a level repeats of another one too soon, so that the other's number can follow; else empty.
std::string WhatRepeats(const Appearance& one, const Appearance& other, int levelsBetween);

} // namespace orbrush::levels
