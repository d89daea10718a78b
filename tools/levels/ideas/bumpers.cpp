// Bumpers send shots back: the way leads around them, or over them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

// As they stand, and as they lean: a shot from below leaves to that side.
constexpr int FLAT = 4100, TO_THE_LEFT = 4101, TO_THE_RIGHT = 4103;

/// A basket on a rope in free air, with a roof of bumpers below it.
Sketch RoofStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(2, 3);
    int width = std::min(d.Pick(3, 4) + (brief.stage >= Stage::OBSTRUCTED), 5);
    d.Ceiling(ceiling, ceiling + 1);
    float u = AnyColumn(d, 1.5f);
    int roof = rows - d.Pick(1, 3);
    Curtain(d, -1, d.random.Range(0.5f, 5 + u - float(width) / 2 - 2), rows - d.Pick(1, 4));
    Curtain(d, 1, d.random.Range(0.5f, 5 - u - float(width) / 2 - 2), rows - d.Pick(1, 4));
    int top = std::min(ceiling + d.Pick(2, 3), roof - 2);
    Spots basket = d.Form(AnyOf(d.random, WideForms()), u, float(top + roof - 1) / 2, float(width) / 2,
                          std::max(float(roof - 1 - top) / 2, 0.6f));
    d.Fill(basket);
    d.Fill(d.Block(u - 0.6f, u + 0.6f, top, roof - 1));
    d.Key(d.Tie(d.Highest(basket, u)), d.Color(0));
    Obstruct(d, d.Block(u - float(width) / 2, u + float(width) / 2, roof, roof), FLAT, 0);
    d.BirdIn(basket);
    d.BirdIn(basket);
    d.Bird(Drawing::At(-4, ceiling + 1));
    d.Bird(Drawing::At(4, ceiling + 1));
    return d.Finish();
}

/// A chamber that is closed from below and open to the side, where a leaning bumper sends the shots in.
Sketch MirrorStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, ceiling = d.Pick(1, 3);
    d.Ceiling(ceiling, ceiling + 1);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f; // where the mirror stands
    int shelf = rows - d.Pick(2, 3), width = d.Pick(4, 6);
    Curtain(d, -side, 0.6f, shelf);
    float from = -side * 5, to = from + side * float(width);
    Obstruct(d, d.Block(std::min(from + side, to), std::max(from + side, to), shelf, shelf), FLAT, 0);
    Curtain(d, side, d.random.Range(0.5f, 1.6f), rows - d.Pick(1, 2));
    int length = d.Pick(2, 3);
    Spot mirror = Drawing::At(to + side * 2.5f, shelf - 1);
    for (int i = 0; i < length; ++i)
        Obstruct(d, {Drawing::At(Canvas::U(mirror) - side * 0.5f * float(i), mirror.y - i)},
                 side > 0 ? TO_THE_LEFT : TO_THE_RIGHT, 0);
    Spots treasure = d.Form(AnyOf(d.random, Baskets()), -side * 3, float(ceiling + shelf - 2) / 2, 1.6f,
                            float(shelf - 3 - ceiling) / 2);
    d.Fill(treasure);
    d.BirdIn(treasure);
    d.BirdIn(treasure);
    d.Bird(Drawing::At(side * 4, ceiling));
    return d.Finish();
}

/// Bombs above a shelf that reaches in from one wall; the gap is at the other.
Sketch BombStorey(const Brief& brief) {
    Drawing d(brief, brief.rows);
    int rows = brief.rows, shelf = rows - d.Pick(1, 3), width = d.Pick(5, 7);
    d.Ceiling(shelf - 4, shelf - 2);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    Curtain(d, side, 1.0f, shelf);
    if (d.Chance(0.6f))
        Curtain(d, -side, 0.6f, rows - 1);
    float from = side * 4, to = from - side * float(width - 1);
    d.Key(d.Block(std::min(from, to), std::max(from, to), shelf, shelf), FLAT);
    int bombs = d.Pick(1, 3);
    for (int i = 0; i < bombs; ++i) {
        float u = side * (3 - 2.5f * float(i));
        Spot bomb{d.Lowest(u)};
        bomb = Drawing::At(u, std::clamp(bomb.y, 1, shelf - 3));
        Charge(d, bomb, BubbleIds::BOMB);
        d.Bird(Drawing::At(u + 1, bomb.y - 1));
        d.Bird(Drawing::At(u - 0.5f, std::max(1, bomb.y - 2)));
    }
    return d.Finish();
}

} // namespace

std::vector<Idea> BumperIdeas() {
    return {{"bumper roof", "straight ahead comes back: go around", 261, Proof::HARMLESS,
             [](const Brief& brief) { return Storeys(brief, 13, RoofStorey); }},
            {"the mirror", "a turned bumper shoots for you", 275, Proof::HARMLESS,
             [](const Brief& brief) { return Storeys(brief, 13, MirrorStorey); }},
            {"bomb behind bumpers", "a bounce reaches the treasure", 341, Proof::IGNORED,
             [](const Brief& brief) { return Storeys(brief, 13, BombStorey); }}};
}

} // namespace orbrush::levels
