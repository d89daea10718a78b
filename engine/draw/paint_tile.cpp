/*
 * Finds out which rectangles of one tile differ from the last picture and paints just those.
 * Begin() sets the last picture's layers aside, Add() collects the new ones from back to front,
 * HasChanged() compares both lists by their looks, and Paint() draws the changed parts. Layers
 * that stay the same for a while are copied to a backdrop, and painting then starts above them.
 * The last picture's commands must still exist when HasChanged() runs, as it reads their clips.
 */
#include "engine/draw/paint_tile.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace orbrush {
namespace {

int Count(const PixelArea& area) {
    return area.Width() * area.Height();
}

/// Both, and what lies between them.
PixelArea Around(const PixelArea& a, const PixelArea& b) {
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
    // Hides() is asked again only when another look stands at this position than last time.
    const bool isKnown = at < givenBefore.size() && givenBefore[at].look == look;
    given.push_back({look, isKnown ? givenBefore[at].hides : command.Hides(area)});
    if (given.back().hides)
        layers.clear();
    layers.push_back({look, &command});
}

bool PaintTile::HasChanged() {
    same = size_t(std::ranges::mismatch(layers, before, {}, &Layer::look, &Layer::look).in1 - layers.begin());
    // The backdrop then holds a layer that has changed or gone.
    if (same < kept)
        kept = 0;
    FindChanged();
    return !changed.empty();
}

/// Where layers have come, gone or changed.
void PaintTile::FindChanged() {
    changed.clear();
    auto old = before.begin() + std::ptrdiff_t(same);
    for (size_t i = same; i < layers.size(); ++i) {
        // Searched only past the last match, so order counts: from A B C to A C B, B is marked
        // both as gone and as new.
        const auto known = std::ranges::find(old, before.end(), layers[i].look, &Layer::look);
        if (known == before.end()) {
            AddChanged(*layers[i].command);
            continue;
        }
        for (; old != known; ++old)
            AddChanged(*old->command);
        ++old;
    }
    for (; old != before.end(); ++old)
        AddChanged(*old->command);
}

/// Small things that are far from each other are painted one by one, near ones together.
void PaintTile::AddChanged(const PaintCommand& command) {
    constexpr int WORTH_IT = 200; // pixels that needn't be painted
    PixelArea added = command.clip.Within(area);
    for (size_t i = 0; i < changed.size();) {
        const PixelArea both = Around(changed[i], added);
        // Two squares of 10 by 10 with a gap of 10 are joined, as 300 is no more than 100 + 100 +
        // 200; with a gap of 30 they stay apart.
        if (Count(both) > Count(changed[i]) + Count(added) + WORTH_IT) {
            ++i;
            continue;
        }
        added = both;
        changed.erase(changed.begin() + std::ptrdiff_t(i));
        // The grown area may now be near one that was passed before.
        i = 0;
    }
    changed.push_back(added);
}

int64_t PaintTile::Work() const {
    int64_t work = 0;
    for (const PixelArea& part : changed)
        for (size_t i = kept; i < layers.size(); ++i)
            work += layers[i].command->WorkIn(part);
    return work;
}

/// How many layers are worth keeping. To keep them takes as long as to paint the whole tile, so that waits
/// until as much was painted in parts.
size_t PaintTile::FindSteady() {
    // A layer that changed even once since the last look lowers this, so what remains was steady
    // throughout.
    least = std::min(least, same);
    for (const PixelArea& part : changed)
        painted += Count(part);
    if (painted < Count(area))
        return kept;
    painted = 0;
    return std::exchange(least, std::numeric_limits<size_t>::max());
}

void PaintTile::Keep(const Pixels& target) {
    if (backdrop.data.empty())
        backdrop = Pixels(area.Width(), area.Height());
    for (int y = area.top; y < area.bottom; ++y)
        std::copy_n(target.Row(y) + area.left, area.Width(), backdrop.Row(y - area.top));
}

void PaintTile::PutBack(Pixels& target, const PixelArea& part) const {
    for (int y = part.top; y < part.bottom; ++y)
        std::copy_n(backdrop.Row(y - area.top) + part.left - area.left, part.Width(),
                    target.Row(y) + part.left);
}

void PaintTile::Paint(Pixels& target) {
    const size_t steady = FindSteady();
    const bool keepsMore = steady > std::max<size_t>(kept, 1) && // a single layer is as quickly painted
                           steady < layers.size();
    // The backdrop needs the whole tile. That also leaves a single part, so changing kept within
    // the loop affects no other.
    if (keepsMore)
        changed = {area};
    for (const PixelArea& part : changed) {
        if (kept > 0)
            PutBack(target, part);
        for (size_t i = kept; i < layers.size(); ++i) {
            if (keepsMore && i == steady) {
                Keep(target);
                kept = i;
            }
            layers[i].command->Paint(target, part);
        }
    }
}

} // namespace orbrush
