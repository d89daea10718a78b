#include "engine/draw/paint_tile.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

void Copy(const Pixels& from, Pixels& to, const PixelArea& area) {
    for (int y = area.top; y < area.bottom; ++y)
        std::copy_n(from.Row(y) + area.left, area.Width(), to.Row(y) + area.left);
}

} // namespace

void PaintTile::Begin() {
    std::swap(layers, before);
    layers.clear();
    std::swap(given, givenBefore);
    given.clear();
}

void PaintTile::Add(const PaintCommand& command, uint64_t look) {
    const size_t at = given.size();
    const bool isKnown = at < givenBefore.size() && givenBefore[at].look == look;
    given.push_back({look, isKnown ? givenBefore[at].hides : command.Hides(area)});
    if (given.back().hides)
        layers.clear();
    layers.push_back({look, &command});
}

bool PaintTile::HasChanged() {
    const auto isSame = [](const Layer& a, const Layer& b) { return a.look == b.look; };
    same = size_t(std::ranges::mismatch(layers, before, isSame).in1 - layers.begin());
    if (same < kept)
        kept = 0;
    return same < std::max(layers.size(), before.size());
}

int64_t PaintTile::Work() const {
    int64_t work = 0;
    for (size_t i = kept; i < layers.size(); ++i)
        work += layers[i].command->WorkIn(area);
    return work;
}

void PaintTile::FindBackdrop() {
    constexpr int A_WHILE = 8; // paints
    least = paints == 0 ? same : std::min(least, same);
    if (++paints < A_WHILE)
        return;
    steady = least;
    paints = 0;
}

void PaintTile::Paint(Pixels& target, Pixels& backdrop, bool isExceptional) {
    if (!isExceptional)
        FindBackdrop();
    if (kept > 0)
        Copy(backdrop, target, area);
    for (size_t i = kept; i < layers.size(); ++i) {
        if (i == steady && i > std::max<size_t>(kept, 1)) { // a single one is as quickly painted
            Copy(target, backdrop, area);
            kept = i;
        }
        layers[i].command->Paint(target, area);
    }
}

} // namespace orbrush
