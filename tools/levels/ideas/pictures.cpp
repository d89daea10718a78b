// Pictures that fall apart: hat, then head, then coat.

#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/one_figure.h"
#include "tools/levels/ideas/text_figures.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iterator>

namespace orbrush::levels {
namespace {

/// Made of parts, each of which hangs on the one above it.
struct Picture {
    std::string name;
    std::vector<std::string> rows;
    int colors = 0;
};

const std::vector<Picture>& Pictures() {
    static const std::vector<Picture> pictures = [] {
        std::vector<Picture> read;
        for (TextFigure& figure : ReadFigures("pictures.txt")) {
            char last = '1';
            for (const std::string& row : figure.rows)
                for (char sign : row)
                    if (sign != 'b')
                        last = std::max(last, sign);
            read.push_back({std::move(figure.name), std::move(figure.rows), last - '0'});
        }
        return read;
    }();
    return pictures;
}

/// Rows above the picture; an even number keeps short rows short. What is broad on top hangs on strings, as
/// its outline would else be lost in the ceiling.
int RowsAbove(const Picture& picture) {
    const std::string& top = picture.rows.front();
    return top.size() - size_t(std::ranges::count(top, '.')) > 2 ? 4 : 2;
}

/// One that is about as high as wanted and uses no more colours.
const Picture& Choose(const Brief& brief) {
    std::vector<const Picture*> fitting;
    for (int slack = 1; fitting.size() < 12 && slack < 12; ++slack) {
        fitting.clear();
        for (const Picture& picture : Pictures())
            if (const long number = &picture - Pictures().data();
                number % 2 == brief.level / 3 % 2 && // two storeys never show the same
                std::abs(int(picture.rows.size()) + RowsAbove(picture) - brief.rows) <= slack &&
                picture.colors <= std::max(3, brief.colors) + slack / 4)
                fitting.push_back(&picture);
    }
    return *fitting[size_t(brief.random.Range(0, int(fitting.size())))];
}

/// A large part gets stripes of a second colour, so that it takes more than one shot.
void AddStripes(Drawing& d, const Spots& body, int colors, size_t largest) {
    int shift = d.Pick(1, 5);
    float wide = d.random.Range(2.4f, 3.1f); // narrower ones hide what the picture shows
    Spots done;
    for (Spot first : body) {
        if (std::find(done.begin(), done.end(), first) != done.end())
            continue;
        int color = d.Get(first);
        Spots area{first};
        for (size_t i = 0; i < area.size(); ++i)
            for (Spot n : d.sketch.canvas.Around(area[i]))
                if (d.Get(n) == color && std::find(area.begin(), area.end(), n) == area.end())
                    area.push_back(n);
        done.insert(done.end(), area.begin(), area.end());
        if (area.size() <= largest)
            continue;
        // Colours that the picture doesn't use come first, then its own.
        auto own = std::find(d.brief.palette.begin(), d.brief.palette.end(), color) - d.brief.palette.begin();
        int second = d.brief.palette[size_t(colors < 6 ? colors : (int(own) + shift) % 6)];
        for (Spot s : area)
            if (int(std::floor(float(s.y - area.front().y) / wide)) % 2)
                d.Fill({s}, second);
    }
}

/// The narrowest place between two rows: cut there, and the rest falls.
Spots NeckOf(const Spots& body, int first, int last) {
    Spots neck;
    for (int y = first; y <= last; ++y) {
        Spots across;
        std::copy_if(body.begin(), body.end(), std::back_inserter(across), [y](Spot s) { return s.y == y; });
        if (neck.empty() || across.size() < neck.size())
            neck = across;
    }
    return neck;
}

/// Columns at the walls, as on a stage; air stays around the picture.
void DrawScenery(Drawing& d, const Spots& body) {
    Spots outline = d.Hull(body);
    int left = d.Pick(2, d.Rows() - 2), right = d.Chance(0.4f) ? left : d.Pick(2, d.Rows() - 2);
    float taper = d.random.Range(0.0f, 0.25f), thick = d.random.Range(1.0f, 2.2f);
    Spots scenery;
    d.sketch.canvas.ForEach([&](Spot s) {
        float fromWall = 5 - std::abs(Canvas::U(s));
        if (!d.Get(s) && fromWall < thick - float(s.y) * taper && s.y < (Canvas::U(s) < 0 ? left : right) &&
            std::find(outline.begin(), outline.end(), s) == outline.end())
            scenery.push_back(s);
    });
    d.Fill(scenery);
    for (Spot s : d.sketch.canvas.Loose())
        if (std::find(scenery.begin(), scenery.end(), s) != scenery.end())
            d.Clear({s});
}

Sketch FallApart(const Brief& brief, const Picture& picture) {
    constexpr int CEILING = 2;
    const int rows = int(picture.rows.size()), above = RowsAbove(picture);
    Drawing d(brief, rows + above);
    d.Ceiling(CEILING, CEILING, 1);
    Spots body;
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < Canvas::Width(y); ++x)
            if (picture.rows[size_t(y)][size_t(x)] != '.') {
                Spot s{x, y + above};
                d.Key({s}, brief.palette[size_t(ColorAt(picture.rows, x, y))]);
                body.push_back(s);
            }
    AddStripes(d, body, picture.colors, brief.level < 30 ? 22 : 14);
    const float aside = std::abs(Canvas::U(d.Highest(body, 0)));
    for (float u : {-aside, aside}) { // it hangs in the middle, or at both sides
        const Spot top = d.Highest(body, u);
        d.Nail(top);
        if (above > CEILING && (u < 0 || aside > 1))
            d.Key(d.Tie(top), brief.palette[size_t(picture.colors - 1)]);
    }
    const int waist = above + rows * 3 / 5;
    for (const Spots& neck : {NeckOf(body, above + 1, waist - 1), NeckOf(body, waist, d.Rows() - 3)})
        for (Spot s : neck)
            d.Nail(s);
    for (Spot s : body) // from the top down, the lowest is the best place
        if (picture.rows[size_t(s.y - above)][size_t(s.x)] == 'b')
            d.sketch.birds.insert(d.sketch.birds.begin(), s);
    DrawScenery(d, body);
    return d.Finish();
}

Sketch PictureThatFallsApart(const Brief& brief) {
    return FallApart(brief, Choose(brief));
}

} // namespace

Sketch DrawPicture(const Brief& brief) {
    return LargeOrTwo(brief, PictureThatFallsApart);
}

Sketch DrawPictureAbove(const Brief& brief) {
    std::vector<const Picture*> fitting;
    for (const Picture& picture : Pictures())
        if (int(picture.rows.size()) + RowsAbove(picture) <= brief.rows &&
            picture.colors <= std::max(3, brief.colors))
            fitting.push_back(&picture);
    // The level decides, else it would be the same few again that fall best.
    const int turn = Random(uint64_t(brief.level)).Range(0, int(fitting.size()));
    Sketch sketch = FallApart(brief, *fitting[size_t(turn)]);
    sketch.counter.clear();
    return sketch;
}

} // namespace orbrush::levels
