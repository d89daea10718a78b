/*
 * Strokes and finishing steps for ideas: some functions mark cells of a Drawing, others only work
 * out which cells to mark. Obstacles and charges are written twice, as a key on the board and as
 * an entry for the counter-board. The two Settle functions come last, because they move the sketch
 * out of the drawing: birds first get places among plain bubbles that no key has taken, then
 * Finish ties the board together.
 */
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

// For each cell the colour with the lowest score wins: 2 for each neighbour that has it already,
// plus a random share that decides between equals. With two red neighbours, one blue and no green,
// green wins. Cells painted earlier in the loop count for the later ones.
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

// Paints only cells that are still ANY_COLOR, so the body must be filled first. Odd rows get the
// first colour; inHalves shifts the cells right of the body's mean column by one row. Row 4 is
// then second on the left, and first on the right as (4 + 1) % 2 is 1.
void Stripe(Drawing& d, const Spots& body, int first, int second, bool inHalves) {
    float middle = 0;
    for (Spot s : body)
        middle += Canvas::U(s) / float(body.size());
    for (Spot s : body)
        if (d.Get(s) == ANY_COLOR)
            d.Fill({s}, (s.y + (inHalves && Canvas::U(s) > middle)) % 2 ? first : second);
}

Spots Way(const Drawing& d, Spot from, Spot to, float width) {
    float u = Canvas::U(from), v = Canvas::V(from), du = Canvas::U(to) - u, dv = Canvas::V(to) - v;
    // This is the squared length. The lower bound prevents a division by zero when both ends are
    // the same cell; the way is then a disc around it.
    float length = std::max(du * du + dv * dv, 0.01f);
    Spots way;
    d.sketch.canvas.ForEach([&](Spot s) {
        // Clamping keeps the nearest point between the two ends, so the way ends in half discs and
        // doesn't run on.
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
    // The cannon stands at u = 0, so the sideways distance shrinks evenly towards it. With 10 rows
    // the cannon is at 16: a target at u = 2 in row 4 is crossed in row 7 at 2 * 9 / 12 = 1.5.
    return Drawing::At(Canvas::U(target) * (cannon - float(row)) / (cannon - float(target.y)), row);
}

float AnySide(Drawing& d) {
    return d.Chance(0.5f) ? 1.0f : -1.0f;
}

float AnyColumn(Drawing& d, float reach) {
    // Half columns, since neighbouring rows are shifted by half a cell.
    return std::round(d.random.Range(-reach, reach) * 2) / 2;
}

void Curtain(Drawing& d, float side, float width, int bottom) {
    // For the left wall the inner edge is the greater number (width 2 gives -3 and -5), and Block
    // finds nothing unless the smaller comes first.
    float inner = (5 - width) * side, wall = 5 * side;
    d.Fill(d.Block(std::min(inner, wall), std::max(inner, wall), 0, bottom));
}

Sketch OneOrTwo(const Brief& brief, Sketch (*draw)(const Brief& brief)) {
    return Storeys(brief, brief.random.Range(11, 17), draw);
}

int HangFrom(Drawing& d, int inView) {
    // With 16 rows and 9 in view the height is 7 or 8.
    const int height = std::max(2, d.Rows() - inView) + (d.Rows() > inView + 1 ? d.Pick(0, 1) : 0);
    d.Ceiling(height, height + d.Pick(0, 1));
    if (constexpr int THICK = 5; height >= THICK) { // a waist lets air into the slab
        const float left = d.random.Range(1.5f, 4.0f), right = d.random.Range(1.5f, 4.0f);
        // Two rows are cut from both walls, and the strip in the middle holds what is below. The
        // top two rows and the last one stay whole: a height of 5 leaves only rows 2 and 3 to cut.
        const int waist = d.Pick(2, height - 3);
        d.Clear(d.Block(-5, -left, waist, waist + 1));
        d.Clear(d.Block(right, 5, waist, waist + 1));
    }
    return height;
}

Sketch Settle(Drawing& d) {
    Spots wanted;
    // The list starts empty again, so that isBeside compares only with birds that already have
    // their place.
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
        // With no free cell left, the bird is dropped.
        if (nearest < 100)
            d.Bird(best);
    }
    d.sketch.isLayered = true; // calm rows leave the eye to what goes off, gives or guards
    return d.Finish();
}

namespace {

/// Low down, far from the real one, and in a row where little hangs.
void AddFalseFriend(Drawing& d, int piece) {
    // After sixty misses the board simply goes without.
    for (int tries = 0; tries < 60; ++tries) {
        int y = d.Pick(d.Rows() - 6, d.Rows() - 2);
        Spot s{d.Pick(1, 9), y};
        // All keys must be more than 3 steps away, and those with the same piece must also hang at
        // least 3 rows higher.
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
            sketch.canvas.Set(s, ColoredId(id, content));
    }
}

} // namespace

Sketch Settle(Drawing& d, int piece) {
    if (d.brief.stage == Stage::FALSE_FRIEND)
        AddFalseFriend(d, piece);
    // The false friend must be drawn before this, as the sketch is moved out here. The cage has to
    // wait, since only now is the first bird's cell known.
    Sketch sketch = Settle(d);
    if (d.brief.stage >= Stage::KEY && !sketch.birds.empty() && d.Chance(0.5f))
        Cage(sketch, sketch.birds.front(),
             d.Chance(0.7f) ? BubbleSpecialIds::ChainBubble : BubbleSpecialIds::FROSTY_BUBBLE);
    return sketch;
}

void Line(Drawing& d, const Spots& hollow, int left, int right) {
    for (Spot wall : d.Hull(hollow))
        if (d.Get(wall) == ANY_COLOR) {
            // The first cell listed for the row decides the side. Walls in rows that the hollow
            // doesn't reach, above or below it, get the right colour.
            const auto beside = std::ranges::find(hollow, wall.y, &Spot::y);
            const bool isLeft = beside != hollow.end() && wall.x < beside->x;
            d.Key({wall}, isLeft ? left : right);
        }
}

} // namespace orbrush::levels
