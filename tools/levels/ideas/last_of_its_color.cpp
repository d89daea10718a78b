// A colour that can be used up.

#include "tools/levels/ideas/carve.h"
#include "tools/levels/ideas/crown.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/text_figures.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace orbrush::levels {
namespace {

/// Things of a colour that stands nowhere else hang below a calm body. What hangs on them has other colours.
class Rarities {
public:
    // Takes the number of ordinary colours from the sketch once, so d.sketch.colors must have its
    // final value before this object is made.
    Rarities(Drawing& d, int top) : d(d), top(top), floor(d.Rows() - 1), colors(d.sketch.colors) {}

    /// A figure on a stem, with air all around.
    void Hang(Outline form, float u, float half, float high) {
        // The centre lies high rows above the floor, so the lower edge rests on the last row:
        // floor 10 and high 2 put it at row 8.
        Spots thing = d.Form(form, u, float(floor) - high, half, high);
        d.Fill(thing);
        // The stem joins the figure's cells before Add, so that both share one rare colour.
        const Spots stem = d.Tie(d.Highest(thing, u));
        thing.insert(thing.end(), stem.begin(), stem.end());
        Add(thing);
    }

    void Lamp() {
        const float half = d.random.Range(2.2f, 3.2f);
        Hang(d.Choose(Baskets()), AnyColumn(d, 4.5f - half), half, d.random.Range(2.0f, 2.6f));
    }

    void Tray() { Hang(d.Choose(WideForms()), 0, d.random.Range(3.8f, 4.8f), d.random.Range(1.5f, 2.0f)); }

    void Niche() {
        for (float side : {-1.0f, 1.0f})
            Curtain(d, side, d.random.Range(0.5f, 1.5f), floor - d.Pick(0, 3));
        Hang(d.Choose({Ball, Heart, Diamond, Wedge, Boat}), AnyColumn(d, 0.5f), d.random.Range(1.9f, 2.3f),
             d.random.Range(1.8f, 2.3f));
    }

    void Pair() {
        const Outline form = d.Choose({Ball, Heart, Diamond, Wedge, Boat});
        const float shorter = AnySide(d);
        for (float side : {-1.0f, 1.0f}) {
            // Both outer edges end at column 4.8: a half of 1.5 is centred at 3.3, one of 2 at
            // 2.8. Each goes through Add on its own and so gets its own colour.
            const float half = side == shorter ? 1.5f : 2.0f;
            Hang(form, side * (4.8f - half), half, half);
        }
    }

    /// A chain from side to side, with a pendant or two.
    void Necklace() {
        // The chain is a parabola that starts at row top on both sides and is lowest in the
        // middle. With top 4, floor 10 and 2.6 drawn, sag is 3.4 and the middle hangs at row 7.4.
        // The band widens from 0.75 to 1.65 towards the ends, where the curve is steep and would
        // tear otherwise.
        const float reach = d.random.Range(3.8f, 4.8f), sag = float(floor - top) - d.random.Range(2.2f, 3.2f);
        Spots chain;
        for (Spot s : d.Block(-reach, reach, top, floor)) {
            const float x = Canvas::U(s) / reach, low = float(top) + sag * (1 - x * x);
            if (std::abs(float(s.y) - low) < 0.75f + std::abs(x) * 0.9f)
                chain.push_back(s);
        }
        // The chain must stand before Load runs, since Load takes only empty cells and so leaves
        // the chain whole.
        d.Fill(chain);
        Add(chain);
        const float half = d.random.Range(1.0f, 1.7f);
        Load(d.Form(d.Choose({Ball, Diamond, Heart, Wedge}), 0, float(floor) - 1, half, 1.1f));
    }

    /// A ring around a light of another colour.
    void Lantern() {
        // The cap keeps the ring at or below row top: floor 10 and top 4 allow a high of 3, which
        // reaches from row 4 to 10.
        const float half = d.random.Range(2.6f, 3.1f), high = std::min(half, float(floor - top) / 2);
        const float u = AnyColumn(d, 4.8f - half);
        const Spot middle = Drawing::At(u, int(float(floor) - high + 0.5f));
        // The light is loaded before the ring is hung, because Add skips only cells that are
        // already in loads.
        Load(Near(d, middle, 1));
        Hang(Ball, u, half, high);
    }

    /// A long rope that swings to one side, where its weight nearly touches the wall.
    void Pendulum() {
        const float side = AnySide(d), half = d.random.Range(1.7f, 2.3f), u = side * (4.8f - half);
        Spots thing = d.Form(d.Choose({Ball, Diamond, Heart, Boat}), u, float(floor) - half, half, half);
        // The rope starts on the other side of the middle, up to two columns away, and ends at the
        // weight's highest cell.
        const Spots rope = d.Line(Drawing::At(-side * d.random.Range(0.0f, 2.0f), top), d.Highest(thing, u));
        thing.insert(thing.end(), rope.begin(), rope.end());
        d.Fill(thing);
        Add(thing);
        Curtain(d, -side, d.random.Range(0.8f, 1.8f), floor - d.Pick(0, 3));
    }

    /// 'r' is rare, 'o' a load.
    void HangDrawn(const TextFigure& figure) {
        const HungFigure thing(d, figure);
        // Load reads the middle cell of its list, so an empty one must not get there.
        if (const Spots load = thing.Of("o"); !load.empty())
            Load(load);
        d.Fill(thing.Of("r"));
        Add(thing.Of("r"));
    }

    /// On the counter-board the rare colours lie all over the place, apart from each other.
    void Scatter() {
        // Gives each rare cell's colour to a filler cell on the counter-board, and the rare cell
        // an ordinary one in return. Of twelve random fillers the one with the fewest taken
        // neighbours wins, the first of equals. It stops when the fillers run out.
        Spots others, taken;
        d.sketch.canvas.ForEach([&](Spot s) {
            if (d.Get(s) == ANY_COLOR)
                others.push_back(s);
        });
        for (Spot s : rare) {
            if (others.empty())
                return;
            size_t best = 0;
            int least = 100;
            for (int tries = 0; tries < 12; ++tries) {
                const size_t at = size_t(d.Pick(0, int(others.size()) - 1));
                const int beside = int(std::ranges::count_if(
                    taken, [&](Spot other) { return d.sketch.canvas.Distance(other, others[at]) <= 1; }));
                if (beside < least) {
                    least = beside;
                    best = at;
                }
            }
            d.Counter({others[best]}, d.Get(s));
            d.Counter({s}, d.brief.palette[size_t(d.Pick(0, colors - 1))]); // as mixed as the others
            taken.push_back(others[best]);
            // A filler that stayed in the list could be picked again and lose the colour it was
            // just given.
            others.erase(others.begin() + long(best));
        }
    }

private:
    void Load(const Spots& load) {
        for (Spot s : load)
            if (!d.Get(s)) {
                d.Key({s}, d.brief.palette[0]);
                loads.push_back(s);
            }
        d.Bird(load[load.size() / 2]);
    }
    void Add(const Spots& thing) {
        for (Spot s : thing)
            if (std::ranges::find(loads, s) == loads.end()) {
                // Rare colours follow the ordinary ones in the palette: with 4 colours the first
                // thing gets entry 4, the second entry 5. Cells of a load keep their own colour.
                d.Key({s}, d.brief.palette[size_t(colors + things)]);
                rare.push_back(s);
            }
        ++things;
    }

    Drawing& d;
    int top, floor, colors, things = 0;
    Spots rare, loads;
};

/// Once gone, a colour never comes again.
Sketch LastOfItsColor(const Brief& brief) {
    constexpr int LEAST_CROWN = 7;
    constexpr void (Rarities::*DRAWINGS[])() = {&Rarities::Lamp,    &Rarities::Necklace, &Rarities::Niche,
                                                &Rarities::Lantern, &Rarities::Tray,     &Rarities::Pendulum,
                                                &Rarities::Pair};
    constexpr int LAYOUTS = int(std::size(DRAWINGS));
    static const std::vector<TextFigure> figures = ReadFigures("last_of_its_color.txt", "ro");
    const auto figure = FigureAfter(LAYOUTS, figures, brief);
    // The extra row makes the number of rows above the figure even. With 11 rows and a figure of
    // 8, one is added, and the figure starts at row 4.
    const int least = std::max(brief.rows, 11);
    Drawing d(brief,
              figure ? least + (least - int(figure->rows.size())) % 2 : least); // keeps short rows short
    const int rows = d.Rows(), top = rows - (figure ? int(figure->rows.size()) : d.Pick(6, 7));
    // Capped before the board is filled and Rarities reads it, to leave a palette entry for the
    // rare colour.
    d.sketch.colors = std::min(brief.colors, 5);
    if (top < LEAST_CROWN)
        d.Ceiling(top, top, 0);
    else
        HangCrown(d, top);
    Rarities rarities(d, top);
    if (figure)
        rarities.HangDrawn(*figure);
    else {
        // The layouts count the figures, too, so this index fits DRAWINGS only as long as
        // FigureAfter answers for those from LAYOUTS up.
        auto drawing = DRAWINGS[LayoutOf(brief, LAYOUTS + int(figures.size()))];
        if (drawing == &Rarities::Pair && d.sketch.colors == 5) // there is no colour for the second
            drawing = &Rarities::Lamp;
        (rarities.*drawing)();
    }
    // Needs the complete list of rare cells, so it follows the drawing.
    rarities.Scatter();
    for (float u = -5; u < 5; u += 2)
        d.BirdIn(d.Filled(d.Block(u, u + 2, 1, top - 1)));
    return d.Finish();
}

} // namespace

Sketch DrawLastOfItsColor(const Brief& brief) {
    return OneOrTwo(brief, LastOfItsColor);
}

} // namespace orbrush::levels
