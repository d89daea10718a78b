#include "tools/levels/likeness.h"

#include "game/core/kinds/bubble_ids.h"
#include "tools/levels/texture.h"

#include <algorithm>
#include <limits>
#include <map>

namespace orbrush::levels {
namespace {

/// Every cell with a letter for its place and one for its look; looks are counted as they come.
std::string Print(const MapData& mapData, bool isTurned) {
    std::map<std::pair<int, int>, int> cells;
    for (auto [x, y, id] : mapData.BubbleData)
        cells[{-y, isTurned ? (mapData.IsFullRow(y) ? 10 : 9) - x : x}] = ColorOfId(id) ? ColorOfId(id) : id;
    std::map<int, int> looks;
    std::string text;
    for (auto& [cell, id] : cells)
        text += {char('A' + cell.first), char('a' + cell.second),
                 char('0' + looks.emplace(id, int(looks.size())).first->second)};
    return text;
}

} // namespace

std::string Fingerprint(const MapData& mapData) {
    return std::min(Print(mapData, false), Print(mapData, true));
}

bool IsMirrored(const MapData& mapData) {
    return Print(mapData, false) == Print(mapData, true);
}

namespace {

constexpr int FIGURE = 7; // rows
constexpr int WIDTH = 21; // of a board, in half cells
constexpr int MARGIN = 2; // so that a figure can be moved by a cell

Silhouette SilhouetteFrom(const MapData& mapData, int top, int rows = std::numeric_limits<int>::max()) {
    Silhouette silhouette;
    for (auto [x, y, id] : mapData.BubbleData)
        if (const int row = -y - top; row >= 0 && row < rows) {
            const int half = x * 2 + !mapData.IsFullRow(y);
            silhouette[0].set(size_t(row * WIDTH + half));
            silhouette[1].set(size_t(row * WIDTH + WIDTH - 1 - half));
        }
    return silhouette;
}

} // namespace

Silhouette SilhouetteOf(const MapData& mapData) {
    return SilhouetteFrom(mapData, 0);
}

Silhouette FirstScreenOf(const MapData& mapData) {
    constexpr int SCREEN = 10; // rows
    return SilhouetteFrom(mapData, std::max(0, mapData.MapSizeY + 1 - SCREEN));
}

float Likeness(const Silhouette& a, const Silhouette& b) {
    float most = 0;
    for (const auto& side : b)
        most = std::max(most, float((a[0] & side).count()) / float((a[0] | side).count()));
    return most;
}

std::vector<Figure> FiguresOf(const MapData& mapData) {
    constexpr int CEILING = 2;      // rows that all boards have
    constexpr size_t WORTH_IT = 16; // cells, else it is a strand
    constexpr size_t SLAB = 60;     // of some 73: the whole width, in which only the colours tell
    constexpr int LINE = WIDTH + 2 * MARGIN;
    std::vector<Figure> figures;
    for (int top = CEILING; top + FIGURE <= mapData.MapSizeY + 1; ++top) {
        Figure figure{top, {}};
        for (auto [x, y, id] : mapData.BubbleData)
            if (const int row = -y - top; row >= 0 && row < FIGURE) {
                const int half = x * 2 + !mapData.IsFullRow(y);
                figure.places[0].set(size_t(row * LINE + MARGIN + half));
                figure.places[1].set(size_t(row * LINE + MARGIN + WIDTH - 1 - half));
            }
        if (const size_t cells = figure.places[0].count(); cells >= WORTH_IT && cells <= SLAB)
            figures.push_back(figure);
    }
    return figures;
}

float Likeness(const std::vector<Figure>& a, const std::vector<Figure>& b) {
    float most = 0;
    for (const Figure& one : a)
        for (const Figure& other : b) {
            if (one.top % 2 != other.top % 2) // short rows lie on short ones
                continue;
            for (const auto& side : other.places)
                for (const auto& moved : {side, side << MARGIN, side >> MARGIN})
                    most = std::max(most, float((one.places[0] & moved).count()) /
                                              float((one.places[0] | moved).count()));
        }
    return most;
}

namespace {

/// The cells that hang together with this one below a row.
std::vector<Spot> PartBelow(const Canvas& canvas, Spot first, int top) {
    std::vector<Spot> part{first};
    for (size_t i = 0; i < part.size(); ++i)
        for (Spot s : canvas.Around(part[i]))
            if (s.y >= top && canvas.Get(s) && std::ranges::find(part, s) == part.end())
                part.push_back(s);
    return part;
}

std::vector<uint64_t> PendantsOf(const MapData& mapData) {
    constexpr int TIPS[] = {BubbleIds::THUNDER, BubbleIds::BOMB, BubbleIds::BLACKHOLE};
    constexpr int ROWS = 3;                     // of 21 half cells: they fit into a number
    constexpr size_t WORTH_IT = 4;              // cells, else it is a strand
    constexpr uint64_t TIP = uint64_t(1) << 63; // by a dark piece at its end all look alike
    const Canvas canvas = CanvasOf(mapData);
    const int top = canvas.Rows() - ROWS;
    std::vector<uint64_t> pendants;
    for (int x = 0; x < Canvas::Width(canvas.Rows() - 1); ++x) {
        const Spot lowest{x, canvas.Rows() - 1};
        if (!canvas.Get(lowest))
            continue;
        const std::vector<Spot> part = PartBelow(canvas, lowest, top);
        const auto half = [](Spot s) { return s.x * 2 + (Canvas::Width(s.y) == 10); };
        const auto [left, right] = std::ranges::minmax(part, {}, half);
        uint64_t asItIs = 0, turned = 0;
        for (Spot s : part) {
            asItIs |= uint64_t(1) << ((s.y - top) * WIDTH + half(s) - half(left));
            turned |= uint64_t(1) << ((s.y - top) * WIDTH + half(right) - half(s));
        }
        if (part.size() >= WORTH_IT)
            pendants.push_back(std::min(asItIs, turned));
        if (const int tip = canvas.Get(lowest); std::ranges::find(TIPS, tip) != std::end(TIPS))
            pendants.push_back(TIP | uint64_t(tip));
    }
    return pendants;
}

} // namespace

Appearance AppearanceOf(const MapData& mapData) {
    constexpr int ROOF = 5; // rows that tell it
    return {SilhouetteOf(mapData), FirstScreenOf(mapData), SilhouetteFrom(mapData, 0, ROOF),
            FiguresOf(mapData), PendantsOf(mapData)};
}

bool HasRoofOf(const Appearance& one, const Appearance& other, int levelsBetween) {
    constexpr float SAME = 0.85f; // of the places
    return levelsBetween <= ROOF_RESTS && Likeness(one.roof, other.roof) > SAME;
}

bool HasPendantOf(const Appearance& one, const Appearance& other, int levelsBetween) {
    constexpr int REST = 5; // levels
    return levelsBetween <= REST &&
           std::ranges::find_first_of(one.pendants, other.pendants) != one.pendants.end();
}

bool BeginsLike(const Appearance& one, const Appearance& other) {
    constexpr float SAME_SCREEN = 0.9f; // of the places
    return Likeness(one.firstScreen, other.firstScreen) > SAME_SCREEN;
}

std::string WhatRepeats(const Appearance& one, const Appearance& other, int levelsBetween) {
    constexpr float ALIKE = 0.8f;        // of the places of two boards
    constexpr float SAME_FIGURE = 0.88f; // the same for parts of two boards ...
    constexpr float VERY_SAME = 0.95f;   // ... and for those that are further apart
    constexpr int SOON = 12, LATER = 36; // levels, until a figure may return
    constexpr int MONTH = 200; // levels, until a board or a first screen may return in other colours
    if (levelsBetween <= MONTH && Likeness(one.outline, other.outline) > ALIKE)
        return "it has the outline of level ";
    if (levelsBetween <= LATER &&
        Likeness(one.figures, other.figures) > (levelsBetween <= SOON ? SAME_FIGURE : VERY_SAME))
        return "it repeats a part of level ";
    if (HasRoofOf(one, other, levelsBetween))
        return SAME_ROOF;
    if (HasPendantOf(one, other, levelsBetween))
        return SAME_PENDANT;
    return levelsBetween <= MONTH && BeginsLike(one, other) ? "it begins like level " : "";
}

} // namespace orbrush::levels
