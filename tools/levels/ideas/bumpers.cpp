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

/// A body in free air that hides the way up, with a broader roof of bumpers below it.
Sketch UmbrellaStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), ceiling = d.Pick(2, 3), roof = rows - d.Pick(2, 3);
    float width = float(std::min(d.Pick(4, 5) + (brief.stage >= Stage::OBSTRUCTED), brief.finale ? 7 : 5));
    float u = AnyColumn(d, 1.5f), left = u - width / 2, right = u + width / 2;
    d.Ceiling(ceiling, ceiling + d.Pick(0, 2));
    // Towers at the walls leave a gap for the shots.
    Curtain(d, -1, std::max(1.0f, left + 5 - d.random.Range(2.0f, 3.0f)), rows - d.Pick(1, 5));
    if (d.Chance(0.7f))
        Curtain(d, 1, std::max(1.0f, 5 - right - d.random.Range(2.0f, 3.0f)), rows - d.Pick(1, 5));
    int top = ceiling + d.Pick(1, 3);
    Spots body = d.Form(AnyOf(d.random, WideForms()), u, float(top + roof - 1) / 2, width / 2 - 0.4f,
                        std::max(float(roof - 1 - top) / 2, 0.6f));
    Spots stem = Way(d, Drawing::At(u, top), Drawing::At(u, roof - 1), 1.6f);
    d.Fill(body);
    d.Fill(stem);
    d.Tie(d.Highest(stem, u));
    Obstruct(d, d.Block(left, right, roof, roof), FLAT, 0);
    d.Bird(Drawing::At(u, roof - 1));
    d.Bird(Drawing::At(u + 0.5f, ceiling - 1));
    d.BirdIn(body);
    d.Bird(Drawing::At(u - 2, 1));
    d.Bird(Drawing::At(u + 2.5f, 1));
    return Settle(d);
}

/// Plates of bumpers below a full board, with gaps between them.
Sketch PlatesStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows();
    Mass(d, rows - d.Pick(4, 6), rows - 1);
    Windows(d);
    int gap = d.Pick(2, 3);
    for (float u = -5.0f + float(d.Pick(0, 3)); u < 4; u += float(gap)) {
        int width = d.Pick(4, 5);
        // Under the lowest bubble of its stretch; the others leave a hollow where nothing lands.
        Spot low{0, 0};
        for (int i = 0; i < width; ++i)
            if (Spot s = d.Lowest(u + float(i)); s.y > low.y)
                low = s;
        for (int i = 0; i < width && u + float(i) <= 5; ++i)
            Obstruct(d, {Drawing::At(u + float(i), low.y + 1)}, FLAT, 0);
        // A lump above the plate, so that it guards something.
        float middle = u + float(width - 1) / 2;
        Spots lump = d.Form(Diamond, middle, float(low.y) - 1, float(width) / 2, 2);
        std::erase_if(lump, [low](Spot s) { return s.y > low.y; });
        d.Fill(lump);
        d.Bird(Drawing::At(middle, low.y - 1));
        d.Bird(Drawing::At(middle + 0.5f, std::max(1, low.y - 3)));
        u += float(width);
    }
    return Settle(d);
}

Sketch RoofStorey(const Brief& brief) {
    return brief.random.Unit() < 0.5f ? UmbrellaStorey(brief) : PlatesStorey(brief);
}

/// A chamber that is closed from below and open to the side, where leaning bumpers send the shots in.
Sketch MirrorStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), shelf = rows - d.Pick(2, 3), width = d.Pick(5, 7);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f; // where the mirror stands
    float wall = -side * 5, end = wall + side * float(width);
    d.Ceiling(2, d.Pick(2, 4));
    int bottom = shelf - d.Pick(2, 4);
    Spots treasure = d.Form(AnyOf(d.random, WideForms()), (wall + end) / 2, float(bottom) / 2 + 0.5f,
                            float(width) / 2, float(bottom) / 2 - 0.4f);
    d.Fill(treasure);
    Curtain(d, -side, 0.6f, shelf);
    Obstruct(d, d.Block(std::min(wall + side, end), std::max(wall + side, end), shelf, shelf), FLAT, 0);
    Curtain(d, side, d.random.Range(0.5f, 1.6f), rows - d.Pick(1, 3));
    float mirror = std::clamp(end + side * 2.5f, -4.5f, 4.5f);
    for (int i = 0; i < d.Pick(2, 4); ++i) {
        Spot s = Drawing::At(mirror - side * 0.5f * float(i), shelf - 1 - i);
        if (s.y > 2)
            Obstruct(d, {s}, side > 0 ? TO_THE_LEFT : TO_THE_RIGHT, 0);
    }
    for (int i = 0; i < 3; ++i)
        d.BirdIn(treasure);
    d.Bird(Drawing::At((wall + end) / 2, bottom - 1));
    d.Bird(Drawing::At(side * 4, 1));
    return Settle(d);
}

/// Bombs above a shelf that reaches in from one wall; the gap is at the other.
Sketch BombStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), shelf = rows - d.Pick(1, 3), width = d.Pick(5, 7);
    d.Ceiling(shelf - 5, shelf - 2);
    Windows(d);
    float side = d.Chance(0.5f) ? 1.0f : -1.0f;
    Curtain(d, side, 1.0f, shelf);
    if (d.Chance(0.6f))
        Curtain(d, -side, d.random.Range(0.5f, 1.6f), rows - d.Pick(1, 3));
    float from = side * 4, to = from - side * float(width - 1);
    d.Key(d.Block(std::min(from, to), std::max(from, to), shelf, shelf), FLAT);
    int bombs = d.Pick(1, 3);
    for (int i = 0; i < bombs; ++i) {
        float u = side * (3 - d.random.Range(2.2f, 3.0f) * float(i));
        Spot bomb = Drawing::At(u, std::clamp(d.Lowest(u).y - d.Pick(0, 1), 3, shelf - 4));
        Spots lump = Near(d, bomb, 2);
        std::erase_if(lump, [bomb](Spot s) { return s.y > bomb.y + 1; });
        d.Fill(lump);
        Mix(d, lump);
        Charge(d, bomb, BubbleIds::BOMB);
        d.Bird(Drawing::At(u + 0.5f, bomb.y - 1));
        d.Bird(Drawing::At(u - 1, std::max(1, bomb.y - 2)));
    }
    d.Bird(Drawing::At(-side * 3.5f, 2));
    return Settle(d);
}

} // namespace

Sketch DrawBumperRoof(const Brief& brief) {
    return Storeys(brief, 13, RoofStorey);
}

Sketch DrawMirror(const Brief& brief) {
    return Storeys(brief, 13, MirrorStorey);
}

Sketch DrawBombBehindBumpers(const Brief& brief) {
    return Storeys(brief, 13, BombStorey);
}

} // namespace orbrush::levels
