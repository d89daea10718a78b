#include "tools/levels/drawings.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace orbrush::levels {
namespace {

constexpr float PI_F = 3.14159265f;
using Shape = std::function<float(float u, float v)>; // below 1 is inside

int Band(float value) {
    return int(std::floor(value));
}

/// How far down a solid drawing reaches, by the distance from the middle.
Shape BottomEdge(Brush& brush, float height) {
    float depth = std::min(height * 0.55f, brush.random.Range(2.0f, 4.5f));
    float teeth = float(brush.random.Range(1, 4));
    switch (brush.random.Range(0, 8)) {
    case 0:
        return [=](float u, float) { return height; };
    case 1:
        return [=](float u, float) { return height - depth * std::abs(u) / 5; }; // a hanging wedge
    case 2:
        return [=](float u, float) { return height - depth * (1 - std::abs(u) / 5); }; // a roof
    case 3:
        return [=](float u, float) { return height - depth * (1 - u * u / 25); }; // an arch
    case 4:
        return [=](float u, float) { return height - depth * u * u / 25; }; // a belly
    case 5:
        return [=](float u, float) { return height - depth * std::abs(std::cos(u * PI_F * teeth / 10)); };
    case 6:
        return [=](float u, float) {
            return std::abs(u) < 2.1f || std::abs(u) > 4.0f ? height : height - depth;
        };
    default:
        return [=](float u, float) { return height - depth * std::floor(std::abs(u) / 1.6f) / 3; }; // steps
    }
}

/// A solid with coloured areas.
template <typename Area> Canvas Solid(Brush& brush, Area area) {
    Canvas canvas(brush.rows);
    float height = float(brush.rows - 1) * 0.906f;
    Shape edge = BottomEdge(brush, height);
    canvas.Fill(
        [&](float u, float v) { return v <= edge(u, v) + 0.01f ? brush.Color(area(std::abs(u), v)) : 0; });
    return canvas;
}

// ---- Solids by their colours.

Canvas Rainbow(Brush& b) {
    float center = b.random.Range(0, 2) ? -1.5f : float(b.rows) * 0.9f, width = b.random.Range(1.5f, 2.3f);
    return Solid(b, [&](float u, float v) { return Band(std::hypot(u, v - center) / width); });
}

Canvas TwinFans(Brush& b) {
    float at = b.random.Range(2.5f, 5.0f), width = b.random.Range(1.4f, 2.2f),
          top = b.random.Range(-1.0f, 3.0f);
    return Solid(b, [&](float u, float v) { return Band(std::hypot(u - at, v - top) / width); });
}

Canvas Chevrons(Brush& b) {
    float slope = b.random.Range(0.7f, 1.3f) * (b.random.Range(0, 2) ? 1.0f : -1.0f),
          width = b.random.Range(1.6f, 2.5f);
    return Solid(b, [&](float u, float v) { return Band((v + slope * u) / width + 20); });
}

Canvas Argyle(Brush& b) {
    float width = b.random.Range(2.6f, 3.8f), shift = b.random.Range(0, 2) ? 0.0f : width / 2;
    int step = b.random.Range(1, 3);
    return Solid(b, [&](float u, float v) {
        int falling = Band((v + u + shift) / width), rising = Band((v - u + shift) / width + 10);
        return falling * step + rising;
    });
}

Canvas Waves(Brush& b) {
    float high = b.random.Range(1.3f, 2.4f), length = b.random.Range(2.5f, 5.0f),
          width = b.random.Range(1.6f, 2.3f);
    return Solid(
        b, [&](float u, float v) { return Band((v + high * std::cos(u * PI_F / length)) / width + 20); });
}

Canvas Sunburst(Brush& b) {
    float center = b.random.Range(0, 2) ? -2.0f : float(b.rows) * 0.45f;
    float sector = PI_F / float(b.random.Range(6, 11)), ring = b.random.Range(0, 2) ? 3.2f : 100.0f;
    return Solid(b, [&](float u, float v) {
        return Band((std::atan2(u, v - center) + 0.001f) / sector) + Band(std::hypot(u, v - center) / ring);
    });
}

Canvas Quilt(Brush& b) {
    float wide = b.random.Range(1.6f, 2.6f), high = b.random.Range(1.7f, 2.7f);
    int step = b.random.Range(1, 3);
    return Solid(b, [&](float u, float v) { return Band(u / wide + 0.5f) * step + Band(v / high); });
}

Canvas Scales(Brush& b) {
    float size = b.random.Range(1.8f, 2.4f);
    int turn = b.random.Range(1, 3);
    return Solid(b, [&](float u, float v) {
        int row = Band(v / size);
        int column = Band((u + (row % 2 ? size * 0.6f : 0)) / (size * 1.2f));
        return row * turn + column;
    });
}

/// Stained glass: areas around mirrored seeds.
Canvas Mosaic(Brush& b) {
    std::vector<std::pair<float, float>> seeds;
    int count = b.rows * 2 / 3 + 3;
    for (int tries = 0; int(seeds.size()) < count && tries < 200; ++tries) {
        float u = b.random.Range(0.0f, 5.0f), v = b.random.Range(0.0f, float(b.rows) * 0.906f);
        if (std::all_of(seeds.begin(), seeds.end(),
                        [&](auto& s) { return std::hypot(s.first - u, s.second - v) > 1.7f; }))
            seeds.push_back({u, v});
    }
    return Solid(b, [&](float u, float v) {
        auto nearest = std::min_element(seeds.begin(), seeds.end(), [&](auto& x, auto& y) {
            return std::hypot(x.first - u, x.second - v) < std::hypot(y.first - u, y.second - v);
        });
        return int(nearest - seeds.begin()) * 3 + int(nearest - seeds.begin()) / 5;
    });
}

/// A meadow of flowers, each a heart with six petals; what lies between them is grass.
Canvas Flowers(Brush& b) {
    Canvas canvas(b.rows);
    bool gaps = b.random.Range(0, 3) == 0;
    int first = b.random.Range(0, 2) * 2 + 1; // the first row of hearts is a full one
    std::vector<Spot> hearts;
    for (int y = first, n = 0; y < b.rows; y += 3, ++n)
        for (float u = y % 2 ? 0.0f : 1.5f; u <= 4.6f; u += 3)
            hearts.push_back(Canvas::At(-u, y));
    canvas.ForEach([&](Spot s) {
        Spot left = Canvas::U(s) > 0 ? Canvas::Mirror(s) : s;
        for (size_t i = 0; i < hearts.size(); ++i)
            if (int distance = canvas.Distance(left, hearts[i]); distance <= 1)
                return canvas.Set(s, distance ? b.Color(int(i) + hearts[i].y / 3)
                                              : b.Color(int(i) + hearts[i].y / 3 + 1));
        canvas.Set(s, gaps && s.y > 1 ? 0 : b.accent);
    });
    for (Spot heart : hearts)
        canvas.focus.push_back(heart);
    return canvas;
}

// ---- Things that hang.

/// Strands of different length with a fruit at each end.
Canvas HangingGarden(Brush& b) {
    Canvas canvas(b.rows);
    int roof = b.random.Range(1, 3);
    canvas.Fill(
        [&](float u, float v) { return v < float(roof) * 0.9f ? b.Color(Band(std::abs(u) / 2.0f)) : 0; });
    float gap = b.random.Range(0, 2) ? 2.5f : 3.3f;
    bool middle = b.random.Range(0, 2);
    int strand = 0;
    for (float u = middle ? 0 : gap / 2; u <= 4.2f; u += gap, ++strand) {
        int reach = b.rows - 2 - (strand % 2 == int(middle)) * b.random.Range(2, std::max(3, b.rows / 2));
        for (int y = roof; y < reach; ++y)
            canvas.SetBoth(Canvas::At(-u, y), b.Color(strand + y / 3));
        Spot fruit = Canvas::At(-u, reach);
        int color = b.Color(strand + reach / 3 + 1);
        canvas.SetBoth(fruit, b.Color(strand + reach / 3 + 2));
        for (Spot s : canvas.Around(fruit))
            canvas.SetBoth(s, color);
        canvas.focus.push_back(fruit);
    }
    return canvas;
}

/// Garlands in arcs, one below the other, with pendants where they sag.
Canvas Garlands(Brush& b) {
    Canvas canvas(b.rows);
    int arcs = b.random.Range(1, 4);
    float sag = b.random.Range(1.6f, 3.0f), pitch = b.random.Range(2.7f, 3.6f),
          thick = b.random.Range(1.5f, 2.0f);
    auto height = [&](float u) { return sag * std::abs(std::sin((u + 5) * PI_F * float(arcs) / 10)); };
    canvas.Fill([&](float u, float v) {
        if (v < 0.1f)
            return b.Color(Band(std::abs(u) / 1.7f));
        float down = v - height(u);
        int garland = Band(down / pitch);
        return down >= 0 && down - float(garland) * pitch < thick
                   ? b.Color(garland + Band(std::abs(u) / 2.6f))
                   : 0;
    });
    for (int garland = 1; float(garland) * pitch + sag < float(b.rows) * 0.9f; ++garland) {
        float u = 5 - 5.0f / float(arcs);
        canvas.focus.push_back(Canvas::At(-std::abs(u), int((float(garland) * pitch + height(u)) / 0.906f)));
    }
    return canvas;
}

/// Pennants: a row of triangles, each with a core.
Canvas Bunting(Brush& b) {
    Canvas canvas(b.rows);
    int flags = b.random.Range(1, 4);
    float half = 5.5f / float(flags), floors = std::max(1.0f, std::round(float(b.rows) / 9));
    float high = float(b.rows) * 0.906f / floors;
    canvas.Fill([&](float u, float v) {
        int floor = Band(v / high);
        float down = v - float(floor) * high;
        float across = std::fmod(std::abs(u + (flags % 2 ? half : 0) + 2 * half * 10), 2 * half) - half;
        float room = half * (1 - down / high) - std::abs(across);
        if (down < 1.7f && room < 0.4f)
            return b.accent;
        return room < 0 ? 0 : b.Color(floor + Band(std::abs(u) / (2 * half) + 0.5f) + Band(room / 1.4f));
    });
    return canvas;
}

/// Lampshades: wide tiers on narrow necks. Cut a neck and the rest comes down.
Canvas Chandelier(Brush& b) {
    Canvas canvas(b.rows);
    int y = 0;
    for (int tier = 0; y < b.rows; ++tier) {
        int high = b.random.Range(3, 5);
        float wide = tier == 0 ? 5.2f : b.random.Range(2.6f, 5.2f),
              narrow = b.random.Range(0, 2) ? 0.6f : 1.1f;
        bool twins = tier > 0 && b.random.Range(0, 3) == 0;
        for (int i = 0; i < high && y < b.rows; ++i, ++y)
            for (int x = 0; x < Canvas::Width(y); ++x) {
                float u = std::abs(Canvas::U({x, y}));
                if (u <= wide && !(twins && i == 0 && u < 1.1f))
                    canvas.Set({x, y},
                               b.Color(tier * 2 + (u > wide - 1.6f && tier ? 1 : 0) + (i > 1 ? 2 : 0)));
            }
        canvas.focus.push_back(Canvas::At(0, std::min(y - 2, b.rows - 1)));
        for (int i = 0; i < 2 && y < b.rows; ++i, ++y)
            for (int x = 0; x < Canvas::Width(y); ++x)
                if (std::abs(Canvas::U({x, y})) <= narrow)
                    canvas.Set({x, y}, b.Color(tier * 2 + 3));
    }
    return canvas;
}

Shape MedallionShape(int kind, float r) {
    switch (kind) {
    case 0:
        return [=](float u, float v) { return std::hypot(u, v) / r; };
    case 1:
        return [=](float u, float v) { return (std::abs(u) + std::abs(v) * 0.9f) / r; };
    case 2: // a heart
        return [=](float u, float v) {
            float x = std::abs(u) / r, y = v / r;
            return std::sqrt(x * x + std::pow(y + 0.15f - 0.75f * std::sqrt(x), 2.0f)) * 1.08f;
        };
    case 3: // a flower
        return [=](float u, float v) {
            return std::hypot(u, v) / (r * (0.8f + 0.2f * std::cos(6 * std::atan2(u, v))));
        };
    case 4: // a drop
        return [=](float u, float v) {
            float y = v / r;
            return y > 0 ? std::hypot(u / r, y)
                         : std::max(-y / 1.3f, std::abs(u) / r * 1.3f / std::max(0.01f, 1.3f + y));
        };
    default: // a shield
        return [=](float u, float v) {
            float y = v / r;
            return y < 0.1f ? std::max(-y, std::abs(u) / r) : std::abs(u) / r + (y - 0.1f) * 0.9f;
        };
    }
}

/// Big ornaments on threads, each of rings around a heart.
Canvas Medallions(Brush& b) {
    Canvas canvas(b.rows);
    canvas.Fill([&](float u, float v) { return v < 0.95f ? b.Color(Band(std::abs(u) / 1.9f) + 1) : 0; });
    float y = 1.5f, bottom = float(b.rows - 1) * 0.906f;
    for (int n = 0; y + 3.5f < bottom + 1.5f; ++n) {
        bool pair = b.random.Range(0, 2);
        float r = pair ? b.random.Range(2.0f, 2.45f) : b.random.Range(2.8f, 4.8f);
        r = std::min(r, (bottom - y) / 2 + 0.5f);
        if (r < 1.5f)
            break;
        float center = pair ? 2.6f : 0, middle = y + r;
        Shape shape = MedallionShape(b.random.Range(0, 6), r);
        float ring = std::max(1.0f, r) / (r > 3 ? 1.5f : 1.0f);
        canvas.Fill([&](float u, float v) {
            float at = shape(std::abs(u) - center, v - middle);
            return at <= 1.03f ? b.Color(n + Band(at * r / ring)) : -1;
        });
        canvas.focus.push_back(Canvas::At(-center, int(std::round(middle / 0.906f))));
        y = middle + r + 0.6f;
    }
    return canvas;
}

/// Organ pipes: columns of different length.
Canvas Pipes(Brush& b) {
    Canvas canvas(b.rows);
    float wide = b.random.Range(2.1f, 2.8f);
    std::vector<float> reach;
    for (int i = 0; i < 5; ++i)
        reach.push_back(float(b.rows) * 0.906f * b.random.Range(0.45f, 1.0f));
    reach[size_t(b.random.Range(0, 3))] = float(b.rows);
    int piece = b.random.Range(3, 5);
    canvas.Fill([&](float u, float v) {
        int pipe = std::min(4, Band(std::abs(u) / wide + 0.5f));
        return v <= reach[size_t(pipe)] ? b.Color(pipe * 2 + Band(v / (float(piece) * 0.906f))) : 0;
    });
    return canvas;
}

/// Shelves with passages in turn in the middle and at the sides: shots must find their way.
Canvas Shelves(Brush& b) {
    Canvas canvas(b.rows);
    int thick = b.random.Range(2, 4), gap = 2;
    bool middleFirst = b.random.Range(0, 2);
    canvas.ForEach([&](Spot s) {
        float u = std::abs(Canvas::U(s));
        int shelf = s.y / (thick + gap), inside = s.y % (thick + gap);
        bool middle = (shelf % 2 == 0) == middleFirst;
        if (inside < thick)
            canvas.Set(s, b.Color(shelf + Band(u / 2.1f)));
        else if (middle ? u < 1.1f : u > 3.9f)
            canvas.Set(s, b.Color(shelf + 2));
    });
    return canvas;
}

/// A thick shell around an empty room in which something hangs.
Canvas Vault(Brush& b) {
    Canvas canvas(b.rows);
    float half = float(b.rows - 1) * 0.906f / 2, shell = b.random.Range(1.7f, 2.4f),
          door = b.random.Range(0.6f, 1.6f);
    bool square = b.random.Range(0, 2);
    canvas.Fill([&](float u, float v) {
        float down = std::abs(v - half) / half, across = std::abs(u) / 5.3f;
        float in = 1 - (square ? std::max(down, across) : std::hypot(down, across) * 0.97f);
        float depth = in * std::min(half, 5.3f);
        if (v < 1)
            return b.Color(Band(std::abs(u) / 2));
        if (depth < 0 || (v > half && std::abs(u) < door))
            return 0;
        return depth < shell ? b.Color(Band(v / 2.3f) + (depth < 1.1f ? 1 : 0)) : 0;
    });
    Spot heart = Canvas::At(0, int(half / 0.906f));
    for (Spot s : canvas.Around(heart))
        canvas.SetBoth(s, b.Color(3));
    canvas.SetBoth(heart, b.Color(1));
    canvas.focus.push_back(heart);
    return canvas;
}

/// Curtains of beads with air between them.
Canvas Beads(Brush& b) {
    Canvas canvas(b.rows);
    int bead = b.random.Range(2, 4);
    float gap = b.random.Range(0, 2) ? 3.0f : 2.5f, shift = gap == 3.0f ? 0.0f : 1.25f;
    float fall = b.random.Range(-0.8f, 0.8f);
    canvas.Fill([&](float u, float v) {
        float from = std::abs(u) + shift + gap / 2;
        int strand = Band(from / gap);
        float across = std::abs(from - (float(strand) + 0.5f) * gap);
        float reach = float(b.rows) * 0.906f - (fall > 0 ? fall * std::abs(u) : -fall * (5 - std::abs(u)));
        if (v < 0.1f)
            return b.Color(strand);
        return across <= 0.8f && v <= reach ? b.Color(strand * 2 + int(v / 0.906f + 0.5f) / bead) : 0;
    });
    return canvas;
}

/// Two towers and a bridge; what hangs from the bridge hangs on it alone.
Canvas Bridge(Brush& b) {
    Canvas canvas(b.rows);
    float tower = b.random.Range(1.4f, 2.2f);
    int deck = b.random.Range(2, std::max(3, b.rows / 2)), thick = 2;
    canvas.ForEach([&](Spot s) {
        float u = std::abs(Canvas::U(s));
        if (s.y == 0 || u > 5.1f - tower)
            canvas.Set(s, b.Color(s.y / 3 + (u > 4.2f)));
        else if (s.y >= deck && s.y < deck + thick)
            canvas.Set(s, b.Color(Band(u / 1.6f) + 2));
    });
    int reach = b.rows - 2;
    if (reach > deck + 3) {
        for (int y = deck + thick; y < reach; ++y)
            canvas.SetBoth(Canvas::At(0, y), b.Color(y / 2));
        Spot heart = Canvas::At(0, reach - 1);
        for (Spot s : canvas.Around(heart))
            canvas.SetBoth(s, b.Color(reach + 1));
        canvas.SetBoth(heart, b.Color(reach));
        canvas.focus.push_back(heart);
    }
    canvas.focus.push_back(Canvas::At(-4.5f, 2 * (b.rows / 4)));
    return canvas;
}

/// Rings around what is drawn already, like the light around a lamp.
void Glow(Canvas& canvas, const std::vector<int>& colors, int width) {
    std::vector<Spot> reached;
    std::vector<std::vector<int>> distance(size_t(canvas.Rows()), std::vector<int>(11, -1));
    canvas.ForEach([&](Spot s) {
        if (canvas.Get(s)) {
            distance[size_t(s.y)][size_t(s.x)] = 0;
            reached.push_back(s);
        }
    });
    for (size_t i = 0; i < reached.size(); ++i) {
        int next = distance[size_t(reached[i].y)][size_t(reached[i].x)] + 1;
        for (Spot n : canvas.Around(reached[i]))
            if (int& d = distance[size_t(n.y)][size_t(n.x)]; d < 0) {
                d = next;
                canvas.Set(n, colors[size_t((next - 1) / width) % colors.size()]);
                reached.push_back(n);
            }
    }
}

/// A picture, hanging in the air or with a glow around it.
Canvas Painted(Brush& b) {
    const Picture& picture = b.pictures[size_t(b.random.Range(0, int(b.pictures.size())))];
    bool glows = b.random.Range(0, 3) == 0;
    int colors = std::max(b.colors, glows ? 4 : 3), inPicture = glows ? colors - 2 : colors;
    int above = glows ? b.random.Range(1, 4) : 2, high = int(picture.rows.size()) + above / 2 * 2;
    above = above / 2 * 2; // pictures are drawn for a short first row
    Canvas canvas(high);
    canvas.name = picture.name;
    canvas.pictureColors = inPicture;
    for (int y = 0; y < int(picture.rows.size()); ++y)
        for (int x = 0; x < Canvas::Width(y); ++x) {
            char c = picture.rows[size_t(y)][size_t(x)];
            Spot s{x, y + above};
            if (c == 'b') { // its colour is that of the cell beside it
                char side = x > 0 ? picture.rows[size_t(y)][size_t(x - 1)] : '1';
                c = side >= '1' && side <= '6' ? side : '1';
                if (Canvas::U(s) <= 0.1f)
                    canvas.focus.push_back(s);
            }
            if (c != '.')
                canvas.Set(s, b.palette[size_t((c - '1') % inPicture)]);
        }
    if (glows)
        Glow(canvas, {b.palette[size_t(colors - 1)], b.palette[size_t(colors - 2)]}, 2);
    else
        canvas.Fill([&](float u, float v) { return v < 0.1f ? b.Color(Band(std::abs(u) / 1.9f)) : -1; });
    return canvas;
}

} // namespace

const std::vector<NamedRecipe>& Recipes() {
    static const std::vector<NamedRecipe> RECIPES = {
        {"picture", Painted, 1},        {"rainbow", Rainbow, 1},
        {"garden", HangingGarden, 15},  {"chevrons", Chevrons, 1},
        {"flowers", Flowers, 11},       {"medallions", Medallions, 21},
        {"picture", Painted, 1},        {"waves", Waves, 1},
        {"garlands", Garlands, 21},     {"argyle", Argyle, 11},
        {"chandelier", Chandelier, 21}, {"sunburst", Sunburst, 11},
        {"beads", Beads, 21},           {"picture", Painted, 1},
        {"bunting", Bunting, 11},       {"fans", TwinFans, 11},
        {"vault", Vault, 30},           {"quilt", Quilt, 11},
        {"pipes", Pipes, 21},           {"picture", Painted, 1},
        {"bridge", Bridge, 30},         {"scales", Scales, 25},
        {"shelves", Shelves, 40},       {"mosaic", Mosaic, 30},
    };
    return RECIPES;
}

} // namespace orbrush::levels
