#include "tools/levels/trunks.h"

#include "game/core/kinds/bubble_ids.h"

#include <cstddef>

namespace orbrush::levels {
namespace {

constexpr int TRUNK = 3; // blanks in a row

/// A strike at the foot of a trunk takes it whole, so its blanks hold no better than any bubble.
Canvas WithoutFelled(Canvas canvas) {
    std::vector<Spot> felled;
    canvas.ForEach([&](Spot s) {
        if (canvas.Get(s) == BubbleIds::THUNDER_VERTICAL)
            felled.push_back(s);
    });
    for (size_t i = 0; i < felled.size(); ++i)
        for (Spot s : canvas.Around(felled[i]))
            if (canvas.Get(s) == BubbleIds::IRON) {
                canvas.Set(s, BubbleIds::THUNDER_VERTICAL);
                felled.push_back(s);
            }
    return canvas;
}

} // namespace

float ShareBelowTrunks(const Canvas& drawn) {
    const Canvas canvas = WithoutFelled(drawn);
    Canvas reached(canvas.Rows()); // by how many blanks in a row one may still pass there
    std::vector<Spot> ways;
    const auto reach = [&](Spot s, int left) {
        left = canvas.Get(s) == BubbleIds::IRON ? left - 1 : TRUNK;
        if (canvas.Get(s) && left > reached.Get(s)) {
            reached.Set(s, left);
            ways.push_back(s);
        }
    };
    canvas.ForEach([&](Spot s) {
        if (s.y == 0 || canvas.Get(s) == BubbleIds::STONE)
            reach(s, TRUNK);
    });
    for (size_t i = 0; i < ways.size(); ++i) {
        const Spot from = ways[i];
        for (Spot s : canvas.Around(from))
            reach(s, reached.Get(from));
    }
    int bubbles = 0, below = 0;
    canvas.ForEach([&](Spot s) {
        bubbles += canvas.Get(s) != 0;
        below += canvas.Get(s) && !reached.Get(s);
    });
    return float(below) / float(bubbles);
}

} // namespace orbrush::levels
