#pragma once

#include "engine/draw/graphic.h"
#include "engine/draw/picture.h"

#include <vector>

namespace orbrush {

/// The die, as big as a house. It is seen from above: what lies on top is what was thrown.
class DiceRoll final : public Graphic {
public:
    static constexpr float TIME = 1;      // seconds of a throw
    static constexpr float LANDS = 0.72f; // the part of it after which it touches the ground

    std::vector<Picture> faces; // from 1 to 6
    Color edge, outline;        // between the faces, and around all
    int value = 5;              // that lies on top

    /// It flies up, turns, and comes down with that value.
    void RollDice(int newValue);
    /// How far it is above the ground, from 0 to 1.
    float Height() const;

    void OnStep() override;
    void Draw(Painter& painter) override;
    static void Describe(Members& members);

private:
    float passed = TIME;
};

} // namespace orbrush
