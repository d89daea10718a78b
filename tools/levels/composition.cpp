#include "tools/levels/composition.h"

#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/draw.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

constexpr int ALONE = 12;      // rows that an idea fills well by itself
constexpr int LEAST_CROWN = 6; // rows
constexpr int PRACTICE = 60;   // levels after its first one until an idea is a guest

enum class Build { AS_THE_IDEA_WILLS, BELOW_A_CROWN, BELOW_ANOTHER_IDEA };

/// The level decides, so that neighbours differ; now and then it is another, in case that one gives no board.
Build ChooseBuild(const Brief& brief) {
    using enum Build;
    constexpr Build TURNS[] = {AS_THE_IDEA_WILLS, BELOW_A_CROWN,     BELOW_ANOTHER_IDEA, AS_THE_IDEA_WILLS,
                               BELOW_A_CROWN,     AS_THE_IDEA_WILLS, BELOW_ANOTHER_IDEA};
    if (brief.rows < ALONE + LEAST_CROWN / 2 || brief.finale)
        return AS_THE_IDEA_WILLS;
    const int turn = brief.random.Range(0, 4) ? brief.level : brief.random.Range(0, int(std::size(TURNS)));
    return TURNS[size_t(turn) % std::size(TURNS)];
}

/// One that is switched off in the same way: so both count for the proof.
const Idea* ChooseGuest(const Idea& host, const Brief& brief, const std::vector<const Idea*>& resting) {
    std::vector<const Idea*> known;
    for (const Idea& idea : AllIdeas())
        if (idea.name != host.name && idea.proof == host.proof && brief.level >= idea.firstLevel + PRACTICE &&
            std::ranges::none_of(resting,
                                 [&](const Idea* other) { return other && LookAlike(idea, *other); }))
            known.push_back(&idea);
    return known.empty() ? nullptr : known[size_t(brief.random.Range(0, int(known.size())))];
}

Brief WithRows(Brief brief, int rows) {
    brief.rows = rows;
    return brief;
}

/// The bar from which a storey hangs needn't reach from wall to wall.
void TrimBars(Sketch& sketch, Random& random) {
    Canvas& canvas = sketch.canvas;
    auto count = [&](int y) {
        int count = 0;
        for (int x = 0; x < Canvas::Width(y); ++x)
            count += canvas.Get({x, y}) != 0;
        return count;
    };
    auto isNamed = [&](Spot s) {
        return std::ranges::find(sketch.keys, s) != sketch.keys.end() ||
               std::ranges::find(sketch.birds, s) != sketch.birds.end();
    };
    constexpr int BAR = 9, THICK = 3, FIRST = 4;
    for (int top = FIRST; top < canvas.Rows() - FIRST; ++top) {
        if (count(top) < BAR || count(top - 1) >= BAR)
            continue;
        const float left = random.Range(0.0f, 4.5f), right = random.Range(0.0f, 4.5f);
        for (int y = top; y < top + THICK; ++y)
            for (int step = 0; step < Canvas::Width(y); ++step) { // from the walls to the middle
                const Spot s{step % 2 ? Canvas::Width(y) - 1 - step / 2 : step / 2, y};
                const float u = Canvas::U(s);
                if ((u > -left && u < right) || canvas.Get(s) != ANY_COLOR || isNamed(s))
                    continue;
                canvas.Set(s, 0);
                if (!canvas.Loose().empty())
                    canvas.Set(s, ANY_COLOR);
            }
        top += THICK;
    }
}

} // namespace

Sketch Compose(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting) {
    const Build build = ChooseBuild(brief);
    const Idea* guest = build == Build::BELOW_ANOTHER_IDEA ? ChooseGuest(idea, brief, resting) : nullptr;
    Sketch sketch;
    if (build == Build::AS_THE_IDEA_WILLS)
        sketch = idea.draw(brief);
    else {
        const int above = std::clamp(brief.rows - ALONE + 1, LEAST_CROWN, ALONE) / 2 * 2;
        const Brief below = WithRows(brief, std::min(brief.rows - above, ALONE));
        Sketch upper = guest ? guest->draw(WithRows(brief, above)) : DrawCrown(WithRows(brief, above));
        sketch = Stack(brief, {std::move(upper), idea.draw(below)});
    }
    TrimBars(sketch, brief.random);
    return sketch;
}

} // namespace orbrush::levels
