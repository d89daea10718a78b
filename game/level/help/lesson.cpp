#include "game/level/help/lesson.h"

#include "engine/app/application.h"
#include "engine/draw/painter.h"
#include "engine/draw/pictures.h"
#include "engine/motion/ease.h"
#include "engine/object/component_type.h"
#include "engine/object/object.h"

#include <algorithm>

namespace orbrush {
namespace {

const ComponentName<Lesson> LESSON("Lesson");

// All places are in units from the middle of a card of 480 x 280.
constexpr float COLUMN = 48, ROW = 41.5f, FIRST_X = -192, FIRST_Y = 108, WALL = 216;
constexpr float BUBBLE_SCALE = 0.75f, CANNON_SCALE = 0.6f;
constexpr Vec2 CANNON{0, -112}, NEXT{96, -112};
constexpr float SPEED = 620, DOT_GAP = 19;
constexpr float TOUCHING = 1.1f * COLUMN; // neighbours are no farther apart
// Seconds
constexpr float SWAP_TIME = 1.3f, AIM_BEGINS = 0.5f, AIM_TIME = 1, HOLD = 0.35f, POP_STEP = 0.07f,
                FRAME = 0.045f, REST = 0.9f, BACK_TIME = 0.9f;
constexpr float LINE_GOES = 0.55f; // of the finger's way back to the cannon

const char* ColorName(char letter) {
    switch (letter) {
    case 'y':
        return "yellow";
    case 'o':
        return "orange";
    case 'g':
        return "green";
    case 'b':
        return "blue";
    case 'r':
        return "red";
    default:
        return "purple";
    }
}

/// Every second row is shifted by half a bubble.
float ShiftOf(int row) {
    return row % 2 ? 0.5f : 0;
}

Vec2 PlaceOf(float column, int row) {
    return {FIRST_X + (column + ShiftOf(row)) * COLUMN, FIRST_Y - float(row) * ROW};
}

Vec2 NearestPlace(Vec2 at) {
    const int row = int(std::round((FIRST_Y - at.y) / ROW));
    return PlaceOf(std::round((at.x - FIRST_X) / COLUMN - ShiftOf(row)), row);
}

Picture Find(const std::string& name) {
    return App().pictures->Find(name);
}

void DrawAt(Painter& painter, const Picture& picture, Vec2 at, float scale, Color color = WHITE) {
    const Vec2 size = picture->Size() * scale;
    painter.Draw(picture,
                 {at.x - size.x * picture->pivot.x, at.y - size.y * picture->pivot.y, size.x, size.y},
                 {.color = color});
}

} // namespace

std::vector<IntegerType::Name> NamesOf(Lesson::Effect) {
    return {{"match", Lesson::Match}, {"bomb", Lesson::Bomb},   {"row", Lesson::Row},
            {"fire", Lesson::Fire},   {"snake", Lesson::Snake}, {"callOff", Lesson::CallOff}};
}

void Lesson::Describe(Members& m) {
    Graphic::Describe(m);
    ORBRUSH_MEMBERS(m, Lesson, rows, ball, nextBall, aim, effect);
}

void Lesson::OnEnabled() {
    Plan();
    startTime = App().clock.realTime;
}

// --- What will happen

Vec2 Lesson::Flight::At(float distance) const {
    for (size_t i = 1; i < corners.size(); ++i) {
        const float part = (corners[i] - corners[i - 1]).Length();
        if (distance <= part || i + 1 == corners.size())
            return Lerp(corners[i - 1], corners[i], part > 0 ? std::min(distance / part, 1.0f) : 1);
        distance -= part;
    }
    return corners.front();
}

/// Straight on, off the walls, up to the first bubble; fire goes through.
Lesson::Flight Lesson::FlyAt(float angle) const {
    constexpr float STEP = 6, TOUCH = COLUMN * 0.86f, CEILING = FIRST_Y;
    Flight result{{CANNON}};
    Vec2 at = CANNON, way{std::sin(angle * DEGREES) * STEP, std::cos(angle * DEGREES) * STEP};
    const auto touches = [&](const Bubble& bubble) { return (bubble.place - at).Length() < TOUCH; };
    while (at.y < CEILING && (effect == Fire || std::ranges::none_of(bubbles, touches))) {
        at += way;
        result.length += STEP;
        if (std::abs(at.x) > WALL) {
            way.x = -way.x;
            result.corners.push_back(at);
        }
    }
    result.corners.push_back(at);
    return result;
}

void Lesson::Plan() {
    bubbles.clear();
    for (size_t y = 0; y < rows.size(); ++y)
        for (size_t x = 0; x < rows[y].size(); ++x)
            if (rows[y][x] != '.')
                bubbles.push_back({PlaceOf(float(x), int(y)), rows[y][x]});
    flight = FlyAt(aim);
    shotAt = (nextBall.empty() ? 0 : SWAP_TIME) + AIM_BEGINS + AIM_TIME + HOLD;
    if (effect == CallOff) {
        shotAt += BACK_TIME;
        landsAt = float(NEVER);
        length = shotAt + REST;
        return;
    }
    landsAt = shotAt + flight.length / SPEED;
    if (effect != Fire)
        flight.corners.back() = NearestPlace(flight.corners.back());
    if (effect == Match)
        PopGroup(flight.corners.back(), ColorOfShot(), landsAt + 0.12f);
    else
        for (Bubble& bubble : bubbles)
            bubble.popsAt = WhenBlown(bubble);
    length = landsAt + REST;
    for (const Bubble& bubble : bubbles)
        if (bubble.popsAt < NEVER)
            length = std::max(length, float(bubble.popsAt) + REST);
}

/// When a booster takes it: the nearer it is, the sooner.
double Lesson::WhenBlown(const Bubble& bubble) const {
    const Vec2 gap = bubble.place - flight.corners.back(), way = bubble.place - CANNON;
    const bool isInRow = std::abs(gap.y) < ROW / 2;
    switch (effect) {
    case Bomb:
        return gap.Length() < 1.3f * COLUMN ? landsAt + 0.1f + gap.Length() / 800 : NEVER;
    case Row:
        return isInRow ? landsAt + 0.2f + std::abs(gap.x) / 1600 : NEVER;
    case Snake:
        return isInRow ? landsAt + 0.5f + std::abs(gap.x) / 300 : NEVER;
    case Fire:
        return std::abs(way.x - way.y * std::tan(aim * DEGREES)) < COLUMN * 0.7f
                   ? shotAt + way.Length() / SPEED
                   : NEVER;
    default:
        return NEVER;
    }
}

/// A rainbow takes that of what it touches.
char Lesson::ColorOfShot() const {
    const std::string& shot = nextBall.empty() ? ball : nextBall;
    char color = shot[0];
    if (shot == "magic")
        for (const Bubble& bubble : bubbles)
            if ((bubble.place - flight.corners.back()).Length() < TOUCHING)
                color = bubble.color;
    return color;
}

void Lesson::PopGroup(const Vec2& from, char color, double start) {
    for (Bubble& bubble : bubbles)
        if (bubble.color == color && bubble.popsAt >= NEVER && (bubble.place - from).Length() < TOUCHING) {
            bubble.popsAt = start;
            PopGroup(bubble.place, color, start + POP_STEP);
        }
}

// --- What is seen of it

void Lesson::Draw(Painter& painter) {
    const Rect card = GetObject().LocalRect();
    const Matrix before = painter.ToPixels();
    const Vec2 middle = card.Center();
    painter.SetToPixels(before * Matrix{1, 0, 0, 1, middle.x, middle.y});

    const float now = float(std::fmod(App().clock.realTime - startTime, length));
    const float swapped = nextBall.empty() ? 0 : Clamp((now - 0.7f) / 0.4f, 0, 1);
    const float aimBegins = nextBall.empty() ? AIM_BEGINS : AIM_BEGINS + SWAP_TIME;
    const float turned = Apply(Ease::InOutSine, Clamp((now - aimBegins) / AIM_TIME, 0, 1));
    const float back = WayBack(now);
    const float angle = aim * turned * Clamp((1 - back) / (1 - LINE_GOES), 0, 1);

    for (const Bubble& bubble : bubbles) {
        const float popping = now - float(bubble.popsAt);
        if (popping < 0)
            DrawAt(painter, Find("bubbles/" + std::string(ColorName(bubble.color))), bubble.place,
                   BUBBLE_SCALE);
        else if (const int frame = int(popping / FRAME) + 1; frame <= 5)
            DrawAt(painter, Find("pop/" + std::string(ColorName(bubble.color)) + "_" + std::to_string(frame)),
                   bubble.place, BUBBLE_SCALE);
    }
    const std::string shot = "bubbles/" + (nextBall.empty() ? ball : nextBall);
    if (now >= aimBegins && now < shotAt && back < LINE_GOES) {
        const Flight line = FlyAt(angle);
        const std::string color = nextBall.empty() ? ball : nextBall;
        const Picture dot =
            Find(App().pictures->Has("bubbles/dot_" + color) ? "bubbles/dot_" + color : "bubbles/dot_white");
        const float march = std::fmod(now, 0.5f) / 0.5f * DOT_GAP;
        for (float distance = 52 + march; distance < line.length - 20; distance += DOT_GAP)
            DrawAt(painter, dot, line.At(distance), 0.8f);
    }
    DrawCannon(painter, angle,
               now < shotAt || effect == CallOff
                   ? Find(swapped > 0.5f || nextBall.empty() ? shot : "bubbles/" + ball)
                   : Picture(),
               swapped);
    if (now >= shotAt && now < landsAt + 0.12f && effect != CallOff)
        DrawAt(painter, Find(shot), flight.At(std::min((now - shotAt) * SPEED, flight.length)), BUBBLE_SCALE);
    if (now >= landsAt)
        DrawEffect(painter, now - landsAt);
    if (now < shotAt + 0.3f)
        DrawHand(painter, now);
    painter.SetToPixels(before);
}

void Lesson::DrawCannon(Painter& painter, float angle, const Picture& loaded, float swapped) const {
    DrawAt(painter, Find("launcher/platform"), CANNON - Vec2{0, 60 * CANNON_SCALE}, CANNON_SCALE);
    const Matrix before = painter.ToPixels();
    const float c = std::cos(angle * DEGREES), s = std::sin(angle * DEGREES);
    painter.SetToPixels(before * Matrix{c, -s, s, c, CANNON.x, CANNON.y});
    DrawAt(painter, Find("launcher/barrel"), {}, CANNON_SCALE);
    painter.SetToPixels(before);
    DrawAt(painter, Find("launcher/cradle"), CANNON, CANNON_SCALE);
    if (loaded)
        DrawAt(painter, loaded, CANNON + (NEXT - CANNON) * (swapped > 0.5f ? 1 - swapped : swapped),
               CANNON_SCALE);
    if (!nextBall.empty())
        DrawAt(painter, Find("bubbles/" + (swapped > 0.5f ? ball : nextBall)),
               NEXT + (CANNON - NEXT) * (swapped > 0.5f ? 1 - swapped : swapped), CANNON_SCALE * 0.85f);
}

/// How much of it the finger has gone, when it calls the shot off.
float Lesson::WayBack(float time) const {
    return effect == CallOff ? Apply(Ease::InOutSine, Clamp((time - (shotAt - BACK_TIME)) / BACK_TIME, 0, 1))
                             : 0;
}

/// It comes, points where it aims, and lifts off when the shot is due. For a swap it taps the next bubble
/// first.
void Lesson::DrawHand(Painter& painter, float time) const {
    constexpr float REACH = 150;
    const Picture hand = Find("ui/hand");
    const float reach = REACH * (1 - WayBack(time));
    const auto aimingAt = [reach](float angle) {
        return CANNON + Vec2{std::sin(angle * DEGREES), std::cos(angle * DEGREES)} * reach;
    };
    float lift = 0;
    Vec2 tip;
    if (!nextBall.empty() && time < SWAP_TIME) {
        tip = NEXT;
        lift = std::abs(time - 0.65f) * 50;
    } else {
        const float since = time - (nextBall.empty() ? 0 : SWAP_TIME);
        tip = aimingAt(aim * Apply(Ease::InOutSine, Clamp((since - AIM_BEGINS) / AIM_TIME, 0, 1)));
        lift = since < AIM_BEGINS ? (AIM_BEGINS - since) * 60 : std::max(time - shotAt, 0.0f) * 120;
    }
    const Vec2 size = hand->Size() * 0.62f;
    const float alpha = Clamp(1 - (time - shotAt) / 0.3f, 0, 1);
    // The finger's tip is near the picture's upper left corner.
    painter.Draw(hand, {tip.x - size.x * 0.214f, tip.y - size.y * 0.941f - lift, size.x, size.y},
                 {.color = {1, 1, 1, alpha}});
}

void Lesson::DrawEffect(Painter& painter, float age) const {
    const Vec2 at = flight.corners.back();
    if (effect == Bomb && age < 0.5f) {
        DrawAt(painter, Find("explosion/blast_" + std::to_string(std::min(int(age / 0.07f) + 1, 7))), at,
               0.62f);
    } else if (effect == Row && age < 0.55f) {
        for (int i = -2; i <= 2; ++i)
            DrawAt(painter, Find("effects/lightning_" + std::to_string((int(age / 0.06f) + i + 8) % 4 + 1)),
                   {float(i) * 150, at.y}, 0.8f);
    } else if (effect == Snake && age > 0.3f && age < 2.4f) {
        const float way = (age - 0.5f) * 300;
        for (int side : {-1, 1})
            DrawAt(painter, Find(int(age / 0.15f) % 2 ? "effects/snake_head" : "effects/snake_bite"),
                   {at.x + way * float(side), at.y}, side > 0 ? 0.7f : 0);
    }
}

} // namespace orbrush
