#include "tools/levels/ideas/carve.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {

void Charge(Drawing& d, Spot s, int id) {
    if (!d.sketch.canvas.Inside(s))
        return;
    d.Key({s}, id);
    d.Counter({s}, BubbleIds::IRON);
}

void Obstruct(Drawing& d, const Spots& spots, int id, int counter) {
    for (Spot s : spots) {
        d.Key({s}, id);
        d.Counter({s}, counter);
    }
}

void Mix(Drawing& d, const Spots& spots) {
    for (Spot s : spots) {
        int best = d.Color(0);
        float least = 1e9f;
        for (int i = 0; i < d.brief.colors; ++i) {
            float alike = d.random.Unit();
            for (Spot n : d.sketch.canvas.Around(s))
                alike += d.Get(n) == d.Color(i) ? 2.0f : 0.0f;
            if (alike < least) {
                least = alike;
                best = d.Color(i);
            }
        }
        d.Fill({s}, best);
    }
}

Spots Way(const Drawing& d, Spot from, Spot to, float width) {
    float u = Canvas::U(from), v = Canvas::V(from), du = Canvas::U(to) - u, dv = Canvas::V(to) - v;
    float length = std::max(du * du + dv * dv, 0.01f);
    Spots way;
    d.sketch.canvas.ForEach([&](Spot s) {
        float along = std::clamp(((Canvas::U(s) - u) * du + (Canvas::V(s) - v) * dv) / length, 0.0f, 1.0f);
        if (std::hypot(Canvas::U(s) - u - du * along, Canvas::V(s) - v - dv * along) <= width / 2)
            way.push_back(s);
    });
    return way;
}

Spots Near(const Drawing& d, Spot middle, int steps) {
    Spots near;
    d.sketch.canvas.ForEach([&](Spot s) {
        if (d.sketch.canvas.Distance(s, middle) <= steps)
            near.push_back(s);
    });
    return near;
}

Spot OnShotTo(const Drawing& d, Spot target, int row) {
    constexpr float CANNON_BELOW = 6; // rows between the lowest bubbles and the cannon
    float cannon = float(d.Rows()) + CANNON_BELOW;
    return Drawing::At(Canvas::U(target) * (cannon - float(row)) / (cannon - float(target.y)), row);
}

float AnyColumn(Drawing& d, float reach) {
    return std::round(d.random.Range(-reach, reach) * 2) / 2;
}

void Curtain(Drawing& d, float side, float width, int bottom) {
    float inner = (5 - width) * side, wall = 5 * side;
    d.Fill(d.Block(std::min(inner, wall), std::max(inner, wall), 0, bottom));
}

namespace {

int CountRow(const Canvas& canvas, int y) {
    int count = 0;
    for (int x = 0; x < Canvas::Width(y); ++x)
        count += canvas.Get({x, y}) != 0;
    return count;
}

/// A storey that hangs on strands has shoulders instead of a straight upper edge, as far as nothing falls.
void RoundShoulders(Sketch& sketch, Random& random) {
    Canvas& canvas = sketch.canvas;
    for (int top = 4; top < canvas.Rows() - 4; ++top) {
        if (CountRow(canvas, top) < 9 || CountRow(canvas, top - 1) > 4)
            continue;
        float left = random.Range(1.0f, 5.0f), right = random.Range(1.0f, 5.0f);
        for (int y = top; y < top + 3; ++y, left += 1.3f, right += 1.3f)
            for (int x = 0; x < Canvas::Width(y); ++x) {
                Spot s{x, y};
                float u = Canvas::U(s);
                auto isThere = [s](Spot other) { return other == s; };
                if ((u > -left && u < right) || canvas.Get(s) != ANY_COLOR ||
                    std::any_of(sketch.keys.begin(), sketch.keys.end(), isThere) ||
                    std::any_of(sketch.birds.begin(), sketch.birds.end(), isThere))
                    continue;
                canvas.Set(s, 0);
                if (!canvas.Loose().empty())
                    canvas.Set(s, ANY_COLOR);
            }
        top += 4;
    }
}

} // namespace

Sketch OneOrTwo(const Brief& brief, Sketch (*draw)(const Brief& brief)) {
    Sketch sketch = Storeys(brief, brief.random.Range(11, 17), draw);
    RoundShoulders(sketch, brief.random);
    return sketch;
}

int HangFrom(Drawing& d) {
    int height = std::max(2, d.Rows() - IN_VIEW) + (d.Rows() > 10 ? d.Pick(0, 1) : 0);
    d.Ceiling(height, height + d.Pick(0, 1));
    if (height > 3)
        Windows(d);
    return height;
}

void Mass(Drawing& d, int highest, int lowest) {
    const float depth = float(lowest);
    switch (d.Pick(0, 9)) {
    case 0: // one form in the whole width
    case 5:
        d.Ceiling(2, 2);
        d.Fill(d.Form(AnyOf(d.random, WideForms()), 0, depth / 2, 5.1f, depth / 2 - 0.9f));
        break;
    case 1: // a cave from below
    case 6: {
        d.Fill(d.Block(-5, 5, 0, lowest - 1));
        float height = std::min(depth - 3, float(lowest - highest) + 2) / 2;
        d.Clear(d.Form(AnyOf(d.random, d.Chance(0.5f) ? Baskets() : WideForms()), AnyColumn(d, 2.5f),
                       depth - height, d.random.Range(1.6f, 3.2f), height));
        break;
    }
    case 2: { // towers of different lengths, with a bridge
        int towers = d.Pick(2, 3);
        float pitch = 11.0f / float(towers);
        for (int i = 0; i < towers; ++i) {
            float left = -5.5f + pitch * float(i);
            d.Fill(d.Block(left + 0.5f, left + pitch - 0.9f, 0, d.Pick(highest, lowest) - 1));
        }
        d.Ceiling(2, 3);
        int bridge = d.Pick(3, std::max(3, highest - 1));
        d.Fill(d.Block(-5, 5, bridge, bridge + 1));
        break;
    }
    case 3: { // a slanting cut through the middle
        d.Ceiling(highest, lowest);
        float u = AnyColumn(d, 3);
        d.Clear(Way(d, Drawing::At(u, lowest), Drawing::At(-u, std::max(3, highest - 3)), 1.9f));
        break;
    }
    default:
        d.Ceiling(highest, lowest);
    }
}

Sketch Settle(Drawing& d) {
    Spots wanted;
    std::swap(wanted, d.sketch.birds);
    for (Spot bird : wanted) {
        Spot best;
        int nearest = 100;
        d.sketch.canvas.ForEach([&](Spot s) {
            auto isThere = [s](Spot other) { return other == s; };
            auto isBeside = [&](Spot other) { return d.sketch.canvas.Distance(s, other) <= 1; };
            int id = d.Get(s), distance = d.sketch.canvas.Distance(s, bird);
            if (distance < nearest && (id == ANY_COLOR || (id >= 1 && id <= 6)) &&
                std::none_of(d.sketch.keys.begin(), d.sketch.keys.end(), isThere) &&
                std::none_of(d.sketch.birds.begin(), d.sketch.birds.end(), isBeside)) {
                nearest = distance;
                best = s;
            }
        });
        if (nearest < 100)
            d.Bird(best);
    }
    return d.Finish();
}

namespace {

/// Low down, far from the real one, and in a row where little hangs.
void AddFalseFriend(Drawing& d, int piece) {
    for (int tries = 0; tries < 60; ++tries) {
        int y = d.Pick(d.Rows() - 6, d.Rows() - 2);
        Spot s{d.Pick(1, 9), y};
        bool isFar = std::all_of(d.sketch.keys.begin(), d.sketch.keys.end(), [&](Spot key) {
            return d.sketch.canvas.Distance(s, key) > 3 && (d.Get(key) != piece || y > key.y + 2);
        });
        if (isFar && d.Get(s) && d.Filled(Near(d, s, 1)).size() >= 5) {
            d.Key({s}, piece);
            return;
        }
    }
}

void Cage(Sketch& sketch, Spot bird, int content) {
    for (Spot s : sketch.canvas.Around(bird)) {
        int id = sketch.canvas.Get(s);
        if (id == ANY_COLOR)
            sketch.canvas.Set(s, AnyColorWith(content));
        else if (id >= 1 && id <= 6)
            sketch.canvas.Set(s, id * 100 + content);
    }
}

} // namespace

Sketch Settle(Drawing& d, int piece) {
    if (d.brief.stage == Stage::FALSE_FRIEND)
        AddFalseFriend(d, piece);
    Sketch sketch = Settle(d);
    if (d.brief.stage >= Stage::KEY && !sketch.birds.empty() && d.Chance(0.5f))
        Cage(sketch, sketch.birds.front(),
             d.Chance(0.7f) ? BubbleSpecialIds::ChainBubble : BubbleSpecialIds::FROSTY_BUBBLE);
    return sketch;
}

void Windows(Drawing& d) {
    auto isFree = [&](Spot s) {
        return std::all_of(d.sketch.keys.begin(), d.sketch.keys.end(),
                           [&](Spot key) { return d.sketch.canvas.Distance(s, key) > 1; });
    };
    auto cut = [&](const Spots& spots) {
        if (!std::all_of(spots.begin(), spots.end(), isFree))
            return;
        Canvas before = d.sketch.canvas;
        d.Clear(spots);
        if (!d.sketch.canvas.Loose().empty())
            d.sketch.canvas = before;
    };
    int kind = d.Pick(0, 5), count = d.Pick(2, 5);
    if (kind == 0)
        return;      // solid
    if (kind == 1) { // an arcade
        int row = d.Pick(2, std::max(2, d.Rows() / 2)), gap = d.Pick(2, 3);
        for (float u = -4.5f + float(d.Pick(0, 1)); u < 5; u += float(gap))
            cut(Way(d, Drawing::At(u, row), Drawing::At(u, row + 1), 1));
        return;
    }
    for (int i = 0; i < count; ++i) {
        Spot s{d.Pick(1, 9), d.Pick(2, std::max(2, d.Rows() - 3))};
        if (kind == 2)
            cut(Near(d, s, 1));
        else if (kind == 3)
            cut(Way(d, s, Drawing::At(Canvas::U(s) + (i % 2 ? 1.5f : -1.5f), s.y + 3), 1));
        else if (kind == 4)
            cut(Way(d, s, {s.x + 3, s.y}, 1));
        else
            cut({s});
    }
}

} // namespace orbrush::levels
