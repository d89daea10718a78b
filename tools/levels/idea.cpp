#include "tools/levels/idea.h"

namespace orbrush::levels {
namespace {

/// A heap on one strand, until the first real ideas join.
Sketch DrawHeap(const Brief& brief) {
    Sketch sketch{Canvas(brief.rows)};
    int column = brief.random.Range(2, 8), length = brief.random.Range(3, 5);
    sketch.canvas.ForEach([&](Spot s) {
        if (s.y < 2 || s.y >= 2 + length)
            sketch.canvas.Set(s, ANY_COLOR);
    });
    for (int y = 2; y < 2 + length; ++y) {
        sketch.canvas.Set({column, y}, brief.palette[0]);
        sketch.keys.push_back({column, y});
    }
    sketch.counter.push_back({{column, 2}, 15});
    for (int x = 1; x < 10; x += 4)
        sketch.birds.push_back({x, brief.rows - 2});
    return sketch;
}

} // namespace

const std::vector<Idea>& AllIdeas() {
    static const std::vector<Idea> ideas = {
        {"heap", "a strand holds a heap", 11, Proof::CLOSED, DrawHeap},
    };
    return ideas;
}

} // namespace orbrush::levels
