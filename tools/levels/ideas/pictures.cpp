// Pictures that fall apart: hat, then head, then coat.

#include "tools/levels/ideas/pictures.h"
#include "tools/levels/ideas/draw.h"
#include "tools/levels/ideas/early.h"

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr char PATH[] = "tools/levels/ideas/pictures.txt"; // from the checkout's root, as resources/ is

bool IsColor(char sign) {
    return sign >= '1' && sign <= '6';
}

[[noreturn]] void Fail(int line, const std::string& what) {
    throw std::runtime_error(std::string(PATH) + ":" + std::to_string(line) + ": " + what);
}

std::vector<Picture> Read() {
    std::ifstream file(PATH);
    if (!file)
        throw std::runtime_error(std::string(PATH) + ": can't be read");
    std::vector<Picture> pictures;
    std::string line;
    for (int number = 1; std::getline(file, line); ++number) {
        if (line.empty() || line[0] == '#')
            continue;
        if (line.rfind("picture ", 0) == 0) {
            pictures.push_back({line.substr(8), {}});
            continue;
        }
        if (pictures.empty())
            Fail(number, "cells before the first picture");
        Picture& picture = pictures.back();
        size_t width = picture.rows.size() % 2 ? 11 : 10;
        if (line.size() == (width + 1) / 2)
            for (size_t x = width / 2; x-- > 0;)
                line += line[x];
        if (line.size() != width || line.find_first_not_of("123456b.") != std::string::npos)
            Fail(number, "\"" + line + "\" is no row of " + std::to_string(width) + " cells");
        for (char sign : line)
            if (IsColor(sign))
                picture.colors = std::max(picture.colors, sign - '0');
        picture.rows.push_back(line);
    }
    return pictures;
}

/// One that is about as high as wanted and uses no more colours.
const Picture& Choose(const Brief& brief) {
    std::vector<const Picture*> fitting;
    for (int slack = 1; fitting.size() < 8 && slack < 12; ++slack) {
        fitting.clear();
        for (const Picture& picture : Pictures())
            if (std::abs(int(picture.rows.size()) + 1 - brief.rows) <= slack &&
                picture.colors <= std::max(3, brief.colors) + slack / 4)
                fitting.push_back(&picture);
    }
    return *fitting[size_t(brief.random.Range(0, int(fitting.size())))];
}

/// A bird sits in the colour around it.
int ColorAt(const Picture& picture, int x, int y) {
    const std::string& row = picture.rows[size_t(y)];
    for (int aside : {0, -1, 1, -2, 2})
        if (int at = x + aside; at >= 0 && at < int(row.size()) && IsColor(row[size_t(at)]))
            return row[size_t(at)] - '0';
    return 1;
}

Sketch PictureThatFallsApart(const Brief& brief) {
    const Picture& picture = Choose(brief);
    int above = 2; // rows for what it hangs on; an even number keeps short rows short
    Drawing d(brief, int(picture.rows.size()) + above);
    Spots body;
    for (int y = 0; y < int(picture.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x) {
            char sign = picture.rows[size_t(y)][size_t(x)];
            if (sign == '.')
                continue;
            Spot s{x, y + above};
            d.Key({s}, brief.palette[size_t(ColorAt(picture, x, y) - 1)]);
            body.push_back(s);
            if (sign == 'b')
                d.Bird(s);
        }
    d.Fill(d.Block(-5, 5, 0, 0));
    // Curtains at the sides, as on a stage.
    int left = d.Pick(1, std::max(2, d.Rows() / 3)), right = d.Chance(0.5f) ? left : d.Pick(1, d.Rows() / 2);
    d.sketch.canvas.ForEach([&](Spot s) {
        float fromWall = 5 - std::abs(Canvas::U(s));
        if (fromWall < 1.4f - float(s.y) * 0.15f && s.y < (Canvas::U(s) < 0 ? left : right) && !d.Get(s))
            d.Fill({s});
    });

    // The neck: the narrowest row of the upper half, below the first few.
    int neck = above, narrowest = 99;
    for (int y = above; y < above + std::max(2, int(picture.rows.size()) * 2 / 3); ++y) {
        int wide = int(std::count_if(body.begin(), body.end(), [y](Spot s) { return s.y == y; }));
        if (wide < narrowest) {
            narrowest = wide;
            neck = y;
        }
    }
    for (Spot s : body)
        if (s.y == neck)
            d.Nail(s);
    for (int part = 0; part < 4; ++part) {
        int rows = int(picture.rows.size()), from = above + rows - (part + 1) * rows / 4;
        Spots cells;
        for (Spot s : body)
            if (s.y >= from && s.y < from + rows / 4)
                cells.push_back(s);
        if (!cells.empty())
            d.Bird(cells[size_t(d.Pick(0, int(cells.size()) - 1))]);
    }
    return d.Finish();
}

} // namespace

const std::vector<Picture>& Pictures() {
    static const std::vector<Picture> pictures = Read();
    return pictures;
}

Sketch DrawPicture(const Brief& brief) {
    return Storeys(brief, 17, PictureThatFallsApart);
}

} // namespace orbrush::levels
