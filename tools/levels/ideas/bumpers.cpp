// Bumpers send shots back: the way leads around them, or over them.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/late.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

// As they stand, and as they lean: a shot from below leaves to that side.
constexpr int FLAT = 4100, TO_THE_LEFT = 4101, TO_THE_RIGHT = 4103;

/// A body in free air that hides the way up, with a broader roof of bumpers below it.
Sketch UmbrellaStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), ceiling = HangFrom(d), roof = rows - d.Pick(2, 3);
    float width = float(std::min(d.Pick(4, 6) + (brief.stage >= Stage::OBSTRUCTED), brief.finale ? 7 : 6));
    float u = AnyColumn(d, 1.5f), left = u - width / 2, right = u + width / 2;
    // Slim towers at the walls narrow the gap for the shots.
    Curtain(d, -1, std::clamp(left + 5 - d.random.Range(2.0f, 3.0f), 0.6f, 1.6f), rows - d.Pick(1, 5));
    if (d.Chance(0.7f))
        Curtain(d, 1, std::clamp(5 - right - d.random.Range(2.0f, 3.0f), 0.6f, 1.6f), rows - d.Pick(1, 5));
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
    d.Bird(Drawing::At(u - 2, ceiling - 1));
    d.Bird(Drawing::At(u + 2.5f, ceiling - 1));
    return Settle(d);
}

/// Two lamps on stems, each with a plate of its own below: the way up is between them, or at the walls.
Sketch LampsStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), ceiling = HangFrom(d);
    float apart = d.random.Range(2.5f, 3.4f), half = apart > 3 ? 1.6f : 2;
    Outline form = d.Choose(Baskets());
    for (float side : {-1.0f, 1.0f}) {
        int plate = rows - d.Pick(1, 3), top = ceiling + d.Pick(1, 2);
        float u = side * apart;
        Spots lamp =
            d.Form(form, u, float(top + plate - 1) / 2, half, std::max(1.0f, float(plate - 1 - top) / 2));
        d.Fill(lamp);
        d.Fill(d.Block(u - 0.6f, u + 0.6f, plate - 2, plate - 1));
        d.Tie(d.Highest(lamp, u));
        Obstruct(d, d.Block(u - half, u + half, plate, plate), FLAT, 0);
        d.Bird(Drawing::At(u, plate - 1));
        d.Bird(Drawing::At(u, ceiling - 1));
        d.BirdIn(lamp);
    }
    return Settle(d);
}

Sketch RoofStorey(const Brief& brief) {
    return brief.random.Unit() < 0.5f ? UmbrellaStorey(brief) : LampsStorey(brief);
}

/// Where a board can be closed from below.
enum class Shelf { ONE_WALL, BOTH_WALLS, FREE };

/// A row of bumpers and what holds it. Shots pass on the right, in the middle, or at both walls.
Spots DrawShelf(Drawing& d, Shelf kind, int row, float gap) {
    if (kind == Shelf::FREE) {
        float half = 5 - gap, u = AnyColumn(d, 0.5f);
        Spots shelf = d.Block(u - half, u + half, row, row);
        d.Tie(Drawing::At(u, row));
        return shelf;
    }
    Curtain(d, -1, 1, row);
    if (kind == Shelf::ONE_WALL)
        return d.Block(-3.9f, 5 - gap, row, row);
    Curtain(d, 1, 1, row);
    float middle = AnyColumn(d, 1);
    Spots shelf = d.Block(-3.9f, middle - gap / 2, row, row);
    for (Spot s : d.Block(middle + gap / 2, 3.9f, row, row))
        shelf.push_back(s);
    return shelf;
}

/// Leaning bumpers beside the gap of a shelf send the shots to what lies above it.
Sketch SideMirrorStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 10));
    int rows = d.Rows(), shelf = rows - d.Pick(2, 3), mirrors = d.Pick(2, 4);
    float gap = d.random.Range(3.5f, 4.5f);
    int ceiling = HangFrom(d);
    float bottom = float(shelf - d.Pick(1, 3)), half = d.random.Range(2.2f, 3.0f);
    Spots treasure = d.Form(AnyOf(d.random, WideForms()), half - 5, (bottom + float(ceiling)) / 2, half,
                            (bottom - float(ceiling)) / 2);
    d.Fill(treasure);
    Obstruct(d, DrawShelf(d, Shelf::ONE_WALL, shelf, gap), FLAT, 0);
    Curtain(d, 1, d.random.Range(0.5f, 1.6f), rows - d.Pick(1, 3));
    for (int i = 0; i < mirrors && shelf - i > 3; ++i)
        Obstruct(d, {Drawing::At(4 - 0.5f * float(i), shelf - 1 - i)}, TO_THE_LEFT, 0);
    for (float u : {-3.5f, -1.5f, -4.0f})
        d.Bird(Drawing::At(u, int(bottom) - 1));
    d.BirdIn(treasure);
    d.Bird(Drawing::At(4, ceiling - 1));
    return Settle(d);
}

/// A wedge of leaning bumpers above the gap between two shelves deals the shots out to both sides.
Sketch WedgeMirrorStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), shelf = rows - d.Pick(1, 3), wings = d.Pick(1, 3), tip = shelf - 2;
    int ceiling = HangFrom(d);
    Outline form = AnyOf(d.random, Baskets());
    float bottom = float(shelf - d.Pick(2, 3));
    for (float side : {-1.0f, 1.0f}) {
        Spots treasure =
            d.Form(form, side * 3.4f, (bottom + float(ceiling)) / 2, 1.7f, (bottom - float(ceiling)) / 2);
        d.Fill(treasure);
        d.Bird(Drawing::At(side * 3.5f, int(bottom) - 1));
        d.BirdIn(treasure);
    }
    Obstruct(d, DrawShelf(d, Shelf::BOTH_WALLS, shelf, d.random.Range(3.0f, 4.0f)), FLAT, 0);
    for (int i = 0; i <= wings; ++i) {
        Obstruct(d, {Drawing::At(-0.5f * float(i), tip - i)}, TO_THE_LEFT, 0);
        if (i > 0)
            Obstruct(d, {Drawing::At(0.5f * float(i), tip - i)}, TO_THE_RIGHT, 0);
    }
    d.Fill(d.Block(-0.5f * float(wings), 0.5f * float(wings), tip - wings - 1, tip - wings - 1));
    d.Bird(Drawing::At(0, ceiling - 1));
    return Settle(d);
}

Sketch MirrorStorey(const Brief& brief) {
    return brief.random.Unit() < 0.6f ? SideMirrorStorey(brief) : WedgeMirrorStorey(brief);
}

/// Bombs in lamps that hang above a shelf: only a bounce leads there.
Sketch BombStorey(const Brief& brief) {
    Drawing d(brief, std::max(brief.rows, 11));
    int rows = d.Rows(), shelf = rows - d.Pick(1, 3), layout = LayoutOf(brief, 4);
    Shelf kind = layout == 3 ? Shelf::ONE_WALL : Shelf(layout);
    float gap = d.random.Range(2.5f, 4.0f) - (kind == Shelf::FREE ? 0.5f : 0.0f);
    int ceiling = std::max(2, shelf - 7);
    d.Ceiling(ceiling, ceiling);
    int lamps = layout == 3 ? 1 : 2;
    Outline form = d.Choose({Ball, Wedge, Diamond, Boat, Heart, Box});
    Spots plates;
    for (int i = 0; i < lamps; ++i) {
        float half = lamps == 1 ? 3 : 2, u = lamps == 1 ? AnyColumn(d, 1.5f) - 0.5f : i ? 2.8f : -2.8f;
        float low = float(shelf - 1), middle = (float(ceiling + 3) + low) / 2;
        Spots lamp = d.Form(form, u, middle, half, low - middle + 0.5f);
        std::erase_if(lamp, [&](Spot s) { return s.y < ceiling + 3; });
        d.Fill(lamp);
        Spot bomb = Drawing::At(u, ceiling + 2);
        d.Fill(d.Line(Drawing::At(u, ceiling), Drawing::At(u, ceiling + 3)));
        d.Key({Drawing::At(u, ceiling + 3)}, BubbleIds::STONE); // by hand the whole lamp must go
        Charge(d, bomb, BubbleIds::BOMB);
        d.BirdsIn(lamp, 2);
        d.Bird(Drawing::At(u + 1, ceiling - 1));
    }
    plates = DrawShelf(d, kind, shelf, gap);
    d.Key(plates, FLAT);
    if (kind == Shelf::ONE_WALL && d.Chance(0.6f))
        Curtain(d, 1, d.random.Range(0.5f, 1.0f), rows - d.Pick(1, 3));
    d.Bird(Drawing::At(3.5f, 1));
    return Settle(d, BubbleIds::BOMB);
}

} // namespace

Sketch DrawBumperRoof(const Brief& brief) {
    return OneOrTwo(brief, RoofStorey);
}

Sketch DrawMirror(const Brief& brief) {
    return OneOrTwo(brief, MirrorStorey);
}

Sketch DrawBombBehindBumpers(const Brief& brief) {
    return OneOrTwo(brief, BombStorey);
}

} // namespace orbrush::levels
