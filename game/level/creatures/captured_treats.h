#pragma once

#include "engine/motion/curve.h"
#include "engine/object/notice.h"
#include "engine/object/object.h"
#include "engine/object/routine.h"
#include "engine/reflect/describe.h"

namespace orbrush {

class HungryBirdAnimation;

enum class FoodTheme { None = -1, CupCake = 0, Donut, Muffin };
EnumNames NamesOf(FoodTheme);

/// Something sweet that was in a bird's cage. It flies to the player's character, who eats it.
class CapturedFoodItem final : public Component {
public:
    // --- Set in the template
    FoodTheme me = FoodTheme::None;
    float FlyDuration = 1; // seconds
    Curve FlyCurve;

    Ref<Object> EndTransform; // where it flies to

    void Move() { StartRoutine(Fly()); }
    /// Somebody's food is on its way.
    static constexpr Notice<> FoodDropped;

    static void Describe(Members& members);

private:
    Routine Fly();
};

/// A fish for the hungry mother of the birds.
class CapturedFishItem final : public Component {
public:
    Ref<HungryBirdAnimation> eater;

    void Move() { StartRoutine(Fly()); }

    static void Describe(Members& members) { Component::Describe(members); }

private:
    Routine Fly();
};

} // namespace orbrush
