#include "tools/levels/shuffle.h"

#include "engine/base/random.h"
#include "tools/levels/exchange.h"
#include "tools/levels/hand_drawn.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int DRAGON_DOUBLE_BOSS = 100; // each of these

/// The levels of a batch in another order.
void Shuffle(std::vector<int> levels, Random& random, std::map<int, int>& sources) {
    std::vector<int> shuffled = levels;
    for (int last = int(shuffled.size()) - 1; last > 0; --last)
        std::swap(shuffled[size_t(last)], shuffled[size_t(random.Range(0, last + 1))]);
    for (size_t i = 0; i < levels.size(); ++i)
        if (levels[i] != shuffled[i])
            sources[levels[i]] = shuffled[i];
}

std::map<int, int> Plan(const Options& options, const HandDrawn& drawn) {
    Random random{uint64_t(options.seed)};
    std::map<int, int> sources;
    for (int first = options.From(); first <= options.To(); first += options.batch) {
        std::vector<int> levels;
        for (int level = first; level < first + options.batch && level <= options.To(); ++level)
            if (level % DRAGON_DOUBLE_BOSS != 0 && !drawn.ideas.contains(level))
                levels.push_back(level);
        Shuffle(std::move(levels), random, sources);
    }
    return sources;
}

} // namespace

std::map<int, int> ShuffleLevels(const Options& options, bool write) {
    const std::map<int, int> sources = Plan(options, ReadHandDrawn(options.sources));
    ExchangeLevels(options, sources, write);
    return sources;
}

} // namespace orbrush::levels
