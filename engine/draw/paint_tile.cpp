#include "engine/draw/paint_tile.h"

#include <algorithm>
#include <utility>

namespace orbrush {
namespace {

void Copy(const Pixels& from, Pixels& to, const PixelArea& area) {
    for (int y = area.top; y < area.bottom; ++y)
        std::copy_n(from.Row(y) + area.left, area.Width(), to.Row(y) + area.left);
}

/// Both, and what lies between them.
PixelArea Around(const PixelArea& a, const PixelArea& b) {
    if (a.IsEmpty() || b.IsEmpty())
        return a.IsEmpty() ? b : a;
    return {std::min(a.left, b.left), std::min(a.top, b.top), std::max(a.right, b.right),
            std::max(a.bottom, b.bottom)};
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
    same = size_t(std::ranges::mismatch(layers, before, {}, &Layer::look, &Layer::look).in1 - layers.begin());
    if (same < kept)
        kept = 0;
    changed = FindChanged();
    return !changed.IsEmpty();
}

/// Around all layers that have come, gone or changed.
PixelArea PaintTile::FindChanged() const {
    size_t end = layers.size(), endBefore = before.size();
    while (std::min(end, endBefore) > same && layers[end - 1].look == before[endBefore - 1].look) {
        --end;
        --endBefore;
    }
    PixelArea found;
    for (size_t i = same; i < std::max(end, endBefore); ++i) {
        if (i < std::min(end, endBefore) && layers[i].look == before[i].look)
            continue;
        if (i < end)
            found = Around(found, layers[i].command->clip.Within(area));
        if (i < endBefore)
            found = Around(found, before[i].command->clip.Within(area));
    }
    return found;
}

int64_t PaintTile::Work() const {
    int64_t work = 0;
    for (size_t i = kept; i < layers.size(); ++i)
        work += layers[i].command->WorkIn(changed);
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
    const size_t worthIt = std::max<size_t>(kept, 1); // a single layer is as quickly painted
    const bool keepsMore = steady > worthIt && steady < layers.size();
    const PixelArea& part = keepsMore ? area : changed;
    if (kept > 0)
        Copy(backdrop, target, part);
    for (size_t i = kept; i < layers.size(); ++i) {
        if (keepsMore && i == steady) {
            Copy(target, backdrop, area);
            kept = i;
        }
        layers[i].command->Paint(target, part);
    }
}

} // namespace orbrush
