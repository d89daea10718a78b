#include "game/events/dice_roll/dice_roll.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>
#include <array>

namespace orbrush {
namespace {

const ComponentName<DiceRoll> DICE_ROLL("DiceRoll");

constexpr float TURNS = 2.5f;               // of a throw
constexpr float LIFT = 0.9f;                // how high it flies, by its own size
constexpr float ROUND = 0.16f;              // of its edges, by half its size
constexpr float OUTLINE = 0.06f;            // how broad it is, likewise
constexpr float YAW = -0.55f, TILT = 0.82f; // radians: how it is looked at
constexpr float WIDTH = 2.75f;              // of what is seen of it, by half its size
constexpr float FACE = 128;                 // units of a face's picture
constexpr float INSET = 0.94f;              // how large a face is on its side
const Vec3 AXIS{0.55f, 0.28f, 0.79f};       // around which it turns
const Color SHADE{0.88f, 0.72f, 0.6f, 1};   // of a side that looks away from the light
const Vec3 LIGHT{-0.33f, 0.83f, 0.45f};     // where it comes from

/// A side of the cube: where it looks, and what is right and up on it.
struct Side {
    Vec3 normal, right, up;
};
constexpr std::array<Side, 6> SIDES{
    {{{0, 1, 0}, {1, 0, 0}, {0, 0, -1}}, // top, front, right, and those behind them
     {{0, 0, 1}, {1, 0, 0}, {0, 1, 0}},
     {{1, 0, 0}, {0, 0, -1}, {0, 1, 0}},
     {{0, -1, 0}, {1, 0, 0}, {0, 0, 1}},
     {{0, 0, -1}, {-1, 0, 0}, {0, 1, 0}},
     {{-1, 0, 0}, {0, 0, 1}, {0, 1, 0}}}};
/// What is in front and on the right when 1 to 6 lies on top; two sides behind each other make seven.
constexpr int FRONT_AND_RIGHT[6][2] = {{2, 3}, {6, 3}, {2, 6}, {2, 1}, {1, 3}, {2, 4}};

int ValueOn(size_t side, int top) {
    const int* others = FRONT_AND_RIGHT[top - 1];
    const int front[] = {top, others[0], others[1]};
    return side < 3 ? front[side] : 7 - front[side - 3];
}

float Dot(Vec3 a, Vec3 b) {
    return a.x * b.x + a.y * b.y + a.z * b.z;
}
Vec3 Cross(Vec3 a, Vec3 b) {
    return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
Vec3 Turned(Vec3 v, Vec3 axis, float angle) {
    const float cosine = std::cos(angle);
    return v * cosine + Cross(axis, v) * std::sin(angle) + axis * (Dot(axis, v) * (1 - cosine));
}
/// To the right, upwards, and towards who looks at it.
Vec3 Seen(Vec3 v) {
    return Turned(Turned(v, {0, 1, 0}, YAW), {1, 0, 0}, TILT);
}

/// Around all points, counterclockwise.
std::vector<Vec2> Hull(std::vector<Vec2> points) {
    std::ranges::sort(points, [](Vec2 a, Vec2 b) { return a.x < b.x || (a.x == b.x && a.y < b.y); });
    const auto half = [](const auto& along) {
        std::vector<Vec2> chain;
        for (Vec2 point : along) {
            const auto turnsRight = [&] {
                const Vec2 a = chain[chain.size() - 2], b = chain.back();
                return (b.x - a.x) * (point.y - b.y) - (b.y - a.y) * (point.x - b.x) <= 0;
            };
            while (chain.size() > 1 && turnsRight())
                chain.pop_back();
            chain.push_back(point);
        }
        chain.pop_back();
        return chain;
    };
    std::vector<Vec2> hull = half(points);
    std::ranges::reverse(points);
    const std::vector<Vec2> back = half(points);
    hull.insert(hull.end(), back.begin(), back.end());
    return hull;
}

/// An outline whose edges lie that much further outside.
std::vector<Vec2> Widened(const std::vector<Vec2>& hull, float by) {
    std::vector<Vec2> outline;
    for (size_t i = 0; i < hull.size(); ++i) {
        const Vec2 from = hull[i], to = hull[(i + 1) % hull.size()],
                   along = (to - from) / (to - from).Length();
        const Vec2 outwards = Vec2(along.y, -along.x) * by;
        outline.push_back(from + outwards);
        outline.push_back(to + outwards);
    }
    return outline;
}

std::vector<Vec2> Circle(Vec2 middle, float radius) {
    constexpr int CORNERS = 12;
    std::vector<Vec2> outline;
    for (int i = 0; i < CORNERS; ++i) {
        const float angle = 2 * PI * float(i) / CORNERS;
        outline.push_back(middle + Vec2(std::cos(angle), std::sin(angle)) * radius);
    }
    return outline;
}

} // namespace

void DiceRoll::Describe(Members& m) {
    Graphic::Describe(m);
    m.Add("faces", &DiceRoll::faces).Required();
    ORBRUSH_MEMBERS(m, DiceRoll, value, edge, outline);
}

void DiceRoll::RollDice(int newValue) {
    value = std::clamp(newValue, 1, 6);
    passed = 0;
}

void DiceRoll::OnStep() {
    passed = std::min(passed + float(App().clock.GameStep()), TIME);
}

/// One large leap and a small one.
float DiceRoll::Height() const {
    const float part = passed / TIME;
    const bool isFirst = part < LANDS;
    const float leap = isFirst ? part / LANDS : (part - LANDS) / (1 - LANDS);
    return (isFirst ? 1 : 0.12f) * 4 * leap * (1 - leap);
}

void DiceRoll::Draw(Painter& painter) {
    const Rect room = GetObject().LocalRect();
    const float half = room.width / WIDTH;
    const float left = 1 - passed / TIME;
    const float spin = 2 * PI * TURNS * left * left;
    const Vec2 middle = room.Center() + Vec2(0, Height() * LIFT * 2 * half);
    const auto turned = [&](Vec3 v) { return Seen(Turned(v, AXIS, spin)); };

    std::vector<Vec2> corners;
    for (int corner = 0; corner < 8; ++corner) {
        const auto end = [corner](int bit) { return (corner & bit ? 1 : -1) * (1 - ROUND); };
        corners.push_back(middle + turned({end(1), end(2), end(4)}).XY() * half);
    }
    const std::vector<Vec2> hull = Hull(corners);
    const auto fillRound = [&](float border, Color colour) {
        colour.a *= color.a;
        painter.Fill(Widened(hull, (ROUND + border) * half), colour);
        for (Vec2 corner : hull)
            painter.Fill(Circle(corner, (ROUND + border) * half), colour);
    };
    fillRound(OUTLINE, outline);
    fillRound(0, edge);

    const Matrix ground = painter.ToPixels();
    for (size_t side = 0; side < SIDES.size(); ++side) {
        const Vec3 normal = turned(SIDES[side].normal);
        if (normal.z <= 0)
            continue;
        const Vec2 right = turned(SIDES[side].right).XY() * (2 * half * INSET / FACE),
                   up = turned(SIDES[side].up).XY() * (2 * half * INSET / FACE),
                   at = middle + normal.XY() * half;
        painter.SetToPixels(ground * Matrix{right.x, right.y, up.x, up.y, at.x, at.y});
        const float light = std::clamp(1.2f * Dot(Seen(LIGHT), normal), 0.0f, 1.0f);
        painter.Draw(faces.at(size_t(ValueOn(side, value) - 1)), {-FACE / 2, -FACE / 2, FACE, FACE},
                     {.color = color * Lerp(SHADE, WHITE, light), .snap = false});
    }
    painter.SetToPixels(ground);
}

} // namespace orbrush
