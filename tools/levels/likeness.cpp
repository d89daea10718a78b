#include "tools/levels/likeness.h"

#include "tools/levels/dressing.h"

#include <algorithm>
#include <map>

namespace orbrush::levels {
namespace {

/// Every cell with a letter for its place and one for its look; looks are counted as they come.
std::string Print(const MapData& mapData, bool isTurned) {
    std::map<std::pair<int, int>, int> cells;
    for (auto [x, y, id] : mapData.BubbleData)
        cells[{-y, isTurned ? (mapData.IsFullRow(y) ? 10 : 9) - x : x}] = ColorOf(id) ? ColorOf(id) : id;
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

Silhouette SilhouetteOf(const MapData& mapData) {
    constexpr int WIDTH = 21; // in half cells
    Silhouette silhouette;
    for (auto [x, y, id] : mapData.BubbleData) {
        int half = x * 2 + !mapData.IsFullRow(y);
        silhouette[0].set(size_t(-y * WIDTH + half));
        silhouette[1].set(size_t(-y * WIDTH + WIDTH - 1 - half));
    }
    return silhouette;
}

float Likeness(const Silhouette& a, const Silhouette& b) {
    float most = 0;
    for (const auto& side : b)
        most = std::max(most, float((a[0] & side).count()) / float((a[0] | side).count()));
    return most;
}

} // namespace orbrush::levels
