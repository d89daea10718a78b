#include "tools/levels/composition.h"

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/roofs.h"
#include "tools/levels/ideas/treasures.h"
#include "tools/levels/worlds.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int ALONE = 12; // rows that an idea fills well by itself
constexpr int LEAST_IDEA = 8, LEAST_PICTURE = 13, MOST_PICTURE = 14;
constexpr int PRACTICE = 60; // levels after its first one until an idea is a guest

/// One of the same mood that is switched off in the same way: so both count for the proof.
const Idea* ChooseGuest(const Idea& host, const Brief& brief, const std::vector<const Idea*>& resting) {
    std::vector<const Idea*> known;
    for (const std::string& name : brief.mood->leads)
        if (const Idea& idea = *FindIdea(name);
            idea.name != host.name && idea.proof == host.proof && brief.level >= idea.firstLevel + PRACTICE &&
            std::ranges::none_of(resting,
                                 [&](const Idea* other) { return other && LookAlike(idea, *other); }))
            known.push_back(&idea);
    return known.empty() ? nullptr : known[size_t(brief.random.Range(0, int(known.size())))];
}

Brief WithRows(Brief brief, int rows) {
    brief.rows = rows;
    return brief;
}

/// What hangs beside an idea leaves it the colours that it keeps for itself.
Brief Beside(const Sketch& sketch, Brief brief) {
    brief.colors = std::min(brief.colors, sketch.colors);
    return brief;
}

/// Takes a cell away that nothing hangs on and that nobody has plans for.
void Spare(Sketch& sketch, Spot s) {
    const auto isNamed = [s](const std::vector<Spot>& names) {
        return std::ranges::find(names, s) != names.end();
    };
    if (sketch.canvas.Get(s) != ANY_COLOR || isNamed(sketch.keys) || isNamed(sketch.birds))
        return;
    for (Spot n : sketch.canvas.Around(s)) // a bird isn't left by itself
        if (sketch.canvas.Get(n) == AnyColorWith(BubbleSpecialIds::RESCUE_BIRD) ||
            std::ranges::find(sketch.birds, n) != sketch.birds.end())
            return;
    sketch.canvas.Set(s, 0);
    if (!sketch.canvas.Loose().empty())
        sketch.canvas.Set(s, ANY_COLOR);
}

/// The cells of a row from the walls to the middle.
std::vector<Spot> FromTheWalls(int y) {
    std::vector<Spot> cells;
    for (int step = 0; step < Canvas::Width(y); ++step)
        cells.push_back({step % 2 ? Canvas::Width(y) - 1 - step / 2 : step / 2, y});
    return cells;
}

/// The bar from which a storey hangs needn't reach from wall to wall.
void TrimBars(Sketch& sketch, Random& random) {
    const Canvas& canvas = sketch.canvas;
    auto count = [&](int y) {
        int count = 0;
        for (int x = 0; x < Canvas::Width(y); ++x)
            count += canvas.Get({x, y}) != 0;
        return count;
    };
    constexpr int BAR = 9, THICK = 3, FIRST = 4;
    for (int top = FIRST; top < canvas.Rows() - FIRST; ++top) {
        if (count(top) < BAR || count(top - 1) >= BAR)
            continue;
        const float left = random.Range(0.0f, 4.5f), right = random.Range(0.0f, 4.5f);
        for (int y = top; y < top + THICK; ++y)
            for (Spot s : FromTheWalls(y))
                if (const float u = Canvas::U(s); u <= -left || u >= right)
                    Spare(sketch, s);
        top += THICK;
    }
}

/// The empty cells of a column between what hangs above and what hangs below; none when nothing does.
std::vector<Spot> GapIn(const Canvas& canvas, float u, int from) {
    std::vector<Spot> gap;
    for (int y = from; y < canvas.Rows(); ++y) {
        const Spot s = Canvas::At(u, y);
        if (!canvas.Get(s))
            gap.push_back(s);
        else if (!gap.empty())
            return gap;
    }
    return {};
}

} // namespace

void Brace(Sketch& sketch, Random& random) {
    constexpr int CEILING = 2, SHORTEST = 2, LONGEST = 9, TRIES = 12;
    for (int i = 0; i < TRIES; ++i) {
        const float u = random.Range(2.0f, 5.0f) * (random.Range(0, 2) ? 1.0f : -1.0f);
        const int from = random.Range(CEILING, std::max(CEILING + 1, sketch.canvas.Rows() * 2 / 3));
        const std::vector<Spot> gap = GapIn(sketch.canvas, u, from);
        if (int(gap.size()) < SHORTEST || int(gap.size()) > LONGEST || gap.front().y == from ||
            !sketch.canvas.Loose().empty())
            continue;
        for (Spot s : gap)
            sketch.canvas.Set(s, ANY_COLOR);
        return;
    }
}

/// What holds the idea is shown, but not at length: no shot reaches what hangs above a long trunk of blanks.
void ShortenTrunks(Sketch& sketch) {
    Canvas& canvas = sketch.canvas;
    const auto isBlank = [&canvas](int y) {
        bool isAny = false;
        for (int x = 0; x < Canvas::Width(y); ++x) {
            const int id = canvas.Get({x, y});
            if (id && id != BubbleIds::IRON)
                return false;
            isAny |= id != 0;
        }
        return isAny;
    };
    constexpr int STEP = 2; // rows, as short and full ones take turns
    for (int y = 0; y + STEP < canvas.Rows();) {
        if (!isBlank(y) || !isBlank(y + 1) || !isBlank(y + 2)) {
            ++y;
            continue;
        }
        const auto isCut = [y](Spot s) { return s.y >= y && s.y < y + STEP; };
        const auto moved = [y](Spot s) { return s.y >= y + STEP ? Spot{s.x, s.y - STEP} : s; };
        Canvas shorter(canvas.Rows() - STEP);
        canvas.ForEach([&](Spot s) {
            if (!isCut(s))
                shorter.Set(moved(s), canvas.Get(s));
        });
        canvas = shorter;
        for (std::vector<Spot>* spots : {&sketch.keys, &sketch.birds}) {
            std::erase_if(*spots, isCut);
            std::ranges::transform(*spots, spots->begin(), moved);
        }
        std::erase_if(sketch.counter, [&](const auto& other) { return isCut(other.first); });
        for (auto& [s, id] : sketch.counter)
            s = moved(s);
    }
}

namespace {

/// The idea, or on high boards now and then below another one.
Sketch DrawBelowGuest(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting) {
    const Idea* guest =
        brief.rows > ALONE + 2 && brief.random.Range(0, 2) ? ChooseGuest(idea, brief, resting) : nullptr;
    if (!guest)
        return idea.draw(brief);
    const int above = std::clamp(brief.rows - ALONE + 1, LEAST_IDEA, ALONE) / 2 * 2;
    Sketch own = idea.draw(WithRows(brief, ALONE));
    return Stack(brief, {guest->draw(Beside(own, WithRows(brief, above))), std::move(own)});
}

/// Much falls at the end of a world, even where that isn't what its idea is about: so the idea may show any
/// of its layouts.
Sketch DrawBelowTreasure(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting) {
    constexpr int SPARED = 4; // rows: the rest of the treasure comes on top, as it falls at once
    Brief below = WithRows(brief, std::max(brief.rows - SPARED, LEAST_IDEA));
    below.finale = brief.random.Range(0, 2);
    Sketch sketch = DrawBelowGuest(idea, below, resting);
    const Brief treasure = Beside(sketch, brief);
    return UnderTreasure(treasure, std::move(sketch));
}

Sketch DrawBelowPicture(const Idea& idea, const Brief& brief) {
    const int rows = std::min(brief.rows - LEAST_IDEA + 2, MOST_PICTURE);
    return Stack(brief, {DrawPictureAbove(WithRows(brief, rows)),
                         idea.draw(WithRows(brief, std::max(brief.rows - rows, LEAST_IDEA)))});
}

} // namespace

Sketch Compose(const Idea& idea, const Brief& brief, const std::vector<const Idea*>& resting) {
    const Brief below = WithRows(brief, std::max(brief.rows - ROOF + 2, LEAST_IDEA));
    const bool hasPicture =
        !brief.finale && brief.mood->showsPictures && brief.rows >= LEAST_PICTURE + LEAST_IDEA - 2;
    Sketch sketch = brief.finale ? DrawBelowTreasure(idea, below, resting)
                    : hasPicture ? DrawBelowPicture(idea, brief)
                                 : DrawBelowGuest(idea, below, resting);
    const Brief beside = Beside(sketch, brief);
    TrimBars(sketch, brief.random);
    if (!hasPicture)
        sketch = UnderRoof(beside, std::move(sketch));
    ShortenTrunks(sketch);
    HangPendants(sketch, beside);
    return sketch;
}

} // namespace orbrush::levels
