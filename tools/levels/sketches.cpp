#include "tools/levels/sketches.h"

#include "tools/levels/composition.h"
#include "tools/levels/curve.h"
#include "tools/levels/limits.h"
#include "tools/levels/parallel.h"
#include "tools/levels/sheet.h"
#include "tools/levels/worlds.h"

#include <cstdio>

namespace orbrush::levels {

void DrawSketches(const Idea& idea, int level, const PointRules& rules, const Options& options,
                  const std::string& path) {
    constexpr int COUNT = 12, GAMES = 40;
    const std::vector<World> worlds = ReadWorlds(options.sources);
    std::vector<SheetEntry> entries(COUNT);
    InParallel(COUNT, options.threads, [&](int i) {
        Random random(uint64_t(options.seed) * 1000 + uint64_t(i));
        Look look;
        look.pattern = Pattern(i % 5);
        look.palette = ShuffledPalette(random);
        look.colors = 3 + i % 3;
        const bool isFinale = i == COUNT - 1 || IsEndOfWorld(level);
        constexpr int TO_NEXT_LAYOUT = 3; // levels
        Sketch sketch = Compose(idea, {random,
                                       level + i * TO_NEXT_LAYOUT,
                                       Stage(options.stage),
                                       options.rows + i / 3,
                                       look.colors,
                                       look.palette,
                                       isFinale,
                                       worlds[size_t(level - 1) / WORLD].mood,
                                       {level + i, level + i, level / MOOD_RETURNS}});
        if (i % 2)
            sketch = Mirrored(sketch);
        Board board = Dress(sketch, look, random);
        SheetEntry& entry = entries[size_t(i)];
        entry.mapData = board.ToMap();
        Evidence evidence = Prove(board, idea.proof, level, rules, GAMES, uint64_t(options.seed));
        char text[100];
        std::snprintf(text, sizeof text, "x%.2f%s %.0f/%.0f", evidence.Factor(),
                      Matters(idea.proof, evidence.Factor()) ? "" : "!", evidence.good, evidence.average);
        entry.title = text;
        for (const std::string& fault : BoardFaults(entry.mapData))
            std::printf("sketch %d: %s\n", i + 1, fault.c_str());
    });
    DrawSheet(entries, COUNT / 2, path, idea.name + ": " + idea.discovery);
}

} // namespace orbrush::levels
