#include "tools/levels/ideas.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace orbrush::levels {
namespace {

bool IsPlain(int id) {
    return id >= 1 && id <= 6;
}
bool IsBird(int id) {
    return IsSquirrel(id);
}

/// A turned bumper turns the other way on the other side.
int MirrorId(int id) {
    return id == 4101 ? 4103 : id == 4103 ? 4101 : id;
}

void SetPair(Canvas& canvas, Spot s, int id) {
    canvas.Set(Canvas::Mirror(s), MirrorId(id));
    canvas.Set(s, id);
}

/// Adds a content to the colours of a cell and its mirror.
void Carry(Canvas& canvas, Spot s, int content) {
    Spot mirror = Canvas::Mirror(s);
    if (IsPlain(canvas.Get(s)))
        canvas.Set(s, canvas.Get(s) * 100 + content);
    if (IsPlain(canvas.Get(mirror)))
        canvas.Set(mirror, canvas.Get(mirror) * 100 + content);
}

bool TouchesBird(const Canvas& canvas, Spot s) {
    std::vector<Spot> around = canvas.Around(s);
    return std::any_of(around.begin(), around.end(), [&](Spot n) { return IsBird(canvas.Get(n)); });
}

int FilledAround(const Canvas& canvas, Spot s) {
    std::vector<Spot> around = canvas.Around(s);
    return int(std::count_if(around.begin(), around.end(), [&](Spot n) { return canvas.Get(n) != 0; }));
}

/// Open to shots from below.
bool IsExposed(const Canvas& canvas, Spot s) {
    std::vector<Spot> around = canvas.Around(s);
    int below =
        int(std::count_if(around.begin(), around.end(), [&](Spot n) { return n.y > s.y && canvas.Get(n); }));
    return below == 0;
}

/// The best places on the left half, apart from each other. Places that score below 0 are out.
std::vector<Spot> Pick(const Canvas& canvas, int count, int apart, Random& random,
                       const std::function<float(Spot)>& score) {
    std::vector<std::pair<float, Spot>> places;
    canvas.ForEach([&](Spot s) {
        if (Canvas::U(s) > 0.1f || !IsPlain(canvas.Get(s)))
            return;
        float value = score(s);
        if (value >= 0)
            places.push_back({value + random.Range(0.0f, 1.5f), s});
    });
    std::stable_sort(places.begin(), places.end(), [](auto& a, auto& b) { return a.first > b.first; });
    std::vector<Spot> picked;
    for (auto& [value, s] : places) {
        if (int(picked.size()) == count)
            break;
        if (std::none_of(picked.begin(), picked.end(), [&, s = s](Spot other) {
                return canvas.Distance(s, other) < apart || canvas.Distance(Canvas::Mirror(s), other) < apart;
            }))
            picked.push_back(s);
    }
    return picked;
}

float Lowness(const Canvas& canvas, Spot s) {
    return float(s.y) / float(std::max(1, canvas.Rows() - 1)) * 3;
}

/// Marks the border between two colours with bubbles that are both.
void Bridge(Canvas& canvas, int count, Random& random) {
    auto otherColor = [&](Spot s) {
        for (Spot n : canvas.Around(s))
            if (IsPlain(canvas.Get(n)) && canvas.Get(n) != canvas.Get(s))
                return canvas.Get(n);
        return 0;
    };
    for (Spot s : Pick(canvas, count, 2, random, [&](Spot s) { return otherColor(s) ? 1.0f : -1.0f; }))
        if (int other = otherColor(s))
            Carry(canvas, s, 30 + other);
}

/// Rings of one colour around the birds, each of another colour than the bird.
void Cage(Canvas& canvas, int colors, int content, Random& random) {
    std::vector<Spot> birds;
    canvas.ForEach([&](Spot s) {
        if (Canvas::U(s) <= 0.1f && IsBird(canvas.Get(s)))
            birds.push_back(s);
    });
    for (Spot bird : birds) {
        int own = canvas.Get(bird) / 100, ring = own % colors + 1;
        for (Spot n : canvas.Around(bird))
            if (IsPlain(canvas.Get(n)) || (canvas.Get(n) == 0 && random.Range(0, 2))) {
                canvas.SetBoth(n, ring);
                if (content && n.y > 0)
                    Carry(canvas, n, content);
            }
    }
}

} // namespace

void PlaceBirds(Canvas& canvas, int count, Random& random) {
    int placed = 0;
    auto place = [&](Spot s) {
        if (placed >= count || !IsPlain(canvas.Get(s)) || TouchesBird(canvas, s))
            return;
        bool middle = std::abs(Canvas::U(s)) < 0.1f;
        Carry(canvas, s, BubbleSpecialIds::RESCUE_BIRD);
        placed += middle ? 1 : 2;
    };
    for (Spot s : canvas.focus)
        if (s.y > 0)
            place(s);
    for (Spot s : Pick(canvas, count, 3, random, [&](Spot s) {
             return s.y == 0 ? -1.0f : 3 - Lowness(canvas, s) + float(FilledAround(canvas, s)) * 0.25f;
         }))
        place(s);
}

void ApplyIdea(Canvas& canvas, Idea idea, int strength, int colors, Random& random) {
    auto low = [&](Spot s) { return TouchesBird(canvas, s) ? -1.0f : Lowness(canvas, s); };
    auto exposed = [&](Spot s) { return IsExposed(canvas, s) ? Lowness(canvas, s) : -1.0f; };
    auto inside = [&](Spot s) {
        return s.y < 2 || FilledAround(canvas, s) < 4 || TouchesBird(canvas, s) ? -1.0f : 1.0f;
    };
    auto putAll = [&](const std::vector<Spot>& spots, int id) {
        for (Spot s : spots)
            SetPair(canvas, s, id);
    };
    auto carryAll = [&](const std::vector<Spot>& spots, int content) {
        for (Spot s : spots)
            Carry(canvas, s, content);
    };
    switch (idea) {
    case Idea::NONE:
        break;
    case Idea::CAGE:
        Cage(canvas, colors, 0, random);
        break;
    case Idea::BLANK:
        putAll(Pick(canvas, 1 + strength, 2, random, inside), BubbleIds::IRON);
        break;
    case Idea::DOUBLE:
        Bridge(canvas, 2 + strength * 2, random);
        break;
    case Idea::CHAIN:
        if (strength >= 2 && random.Range(0, 2))
            Cage(canvas, colors, BubbleSpecialIds::ChainBubble, random);
        else
            carryAll(Pick(canvas, 2 + strength, 2, random, low), BubbleSpecialIds::ChainBubble);
        break;
    case Idea::STAR:
        for (Spot s : Pick(canvas, 1 + strength, 3, random, low)) {
            canvas.Set(Canvas::Mirror(s), 3000 + canvas.Get(Canvas::Mirror(s)));
            if (IsPlain(canvas.Get(s)))
                canvas.Set(s, 3000 + canvas.Get(s));
        }
        break;
    case Idea::MUSHROOM:
        putAll(Pick(canvas, 1, 3, random, exposed), BubbleIds::MUSHROOM);
        break;
    case Idea::SHELL:
        putAll(Pick(canvas, (strength + 1) / 2 + 1, 3, random, inside), BubbleIds::STONE);
        break;
    case Idea::MINUS:
        carryAll(Pick(canvas, strength, 3, random, low), BubbleSpecialIds::MINUS_ONE_BUBBLE);
        break;
    case Idea::PLUS:
        carryAll(Pick(canvas, 1 + strength / 2, 3, random, inside), BubbleSpecialIds::PLUS_ONE_BUBBLE);
        break;
    case Idea::HOLE:
        putAll(Pick(canvas, 1, 4, random,
                    [&](Spot s) {
                        return s.y < 2 || std::abs(Canvas::U(s)) < 2 || TouchesBird(canvas, s) ? -1.0f : 1.0f;
                    }),
               BubbleIds::BLACKHOLE);
        break;
    case Idea::THUNDER:
        putAll(Pick(canvas, 1, 4, random, [&](Spot s) { return s.y < 2 ? -1.0f : exposed(s) + 1; }),
               BubbleIds::THUNDER);
        break;
    case Idea::FROST:
        if (strength >= 2 && random.Range(0, 2))
            Cage(canvas, colors, BubbleSpecialIds::FROSTY_BUBBLE, random);
        else
            carryAll(Pick(canvas, 2 + strength * 2, 2, random, low), BubbleSpecialIds::FROSTY_BUBBLE);
        break;
    case Idea::BUMPER: {
        int turned = random.Range(0, 3);
        putAll(Pick(canvas, 1, 4, random,
                    [&](Spot s) { return s.y < 3 || std::abs(Canvas::U(s)) < 1.2f ? -1.0f : exposed(s); }),
               turned == 0   ? 4100
               : turned == 1 ? 4101
                             : 4103);
        break;
    }
    case Idea::BOMB:
        putAll(Pick(canvas, 1 + strength / 3, 4, random, exposed), BubbleIds::BOMB);
        break;
    case Idea::COLUMN:
        putAll(Pick(canvas, 1 + strength / 3, 4, random, exposed), BubbleIds::THUNDER_VERTICAL);
        break;
    case Idea::BIG_BOMB:
        putAll(Pick(canvas, 1, 5, random, low), BubbleIds::BIGBOMB);
        break;
    }
}

} // namespace orbrush::levels
