#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"
#include "engine/reflect/type.h"

#include <string>
#include <vector>

namespace orbrush {

/// Plays a small level over and over, to show how something is done: a hand aims, the shot flies, bubbles
/// pop.
///
///     <Lesson rows="bbrryyg|byrygg|.yy" ball="green" aim="34"/>
///
/// A letter is a bubble (yellow, orange, green, blue, red, purple), a dot none; rows lie as on the board,
/// from the top. With `nextBall` the hand first swaps it into the cannon. It fills its rectangle, and runs on
/// real time.
class Lesson final : public Graphic {
public:
    enum Effect { Match, Bomb, Row, Fire, Snake, CallOff };

    std::vector<std::string> rows;
    std::string ball = "blue", nextBall; // pictures of the folder "bubbles"
    float aim = 0;                       // degrees to the right of straight up
    Effect effect = Match; // of the shot, where it lands; or the finger goes back, and there is none

    Lesson() { isHitTarget = false; }
    void OnEnabled() override;
    void Draw(Painter& painter) override;
    static void Describe(Members& members);

    static constexpr double NEVER = 1e9;
    struct Bubble {
        Vec2 place;
        char color;
        double popsAt = NEVER; // seconds after the start
    };
    const std::vector<Bubble>& Bubbles() const { return bubbles; }

private:
    struct Flight {
        std::vector<Vec2> corners; // from the cannon over the wall to where it lands
        float length = 0;
        Vec2 At(float distance) const;
    };
    Flight FlyAt(float angle) const;
    void Plan();
    double WhenBlown(const Bubble& bubble) const;
    char ColorOfShot() const;
    void PopGroup(const Vec2& from, char color, double start);

    void DrawCannon(Painter& painter, float angle, const Picture& loaded, float waitingPart) const;
    void DrawHand(Painter& painter, float time) const;
    float WayBack(float time) const;
    void DrawEffect(Painter& painter, float age) const;

    std::vector<Bubble> bubbles;
    Flight flight;
    double startTime = 0;
    float shotAt = 0, landsAt = 0, length = 0; // seconds
};

std::vector<IntegerType::Name> NamesOf(Lesson::Effect);

} // namespace orbrush
