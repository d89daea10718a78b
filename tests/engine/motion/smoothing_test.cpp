/*
 * Checks the helpers that ease numbers, angles and points towards a target, mostly by values that
 * can be worked out by hand.
 */
#include "engine/motion/smoothing.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

TEST(Smoothing, ComesToATargetWithoutSwingingPastItWhateverTheStep) {
    // With the step of 5 s the loop runs once, so a single call has to land on the target.
    for (float step : {1 / 60.0f, 0.1f, 5.0f}) {
        float value = 0, speed = 0, last = 0;
        for (float time = 0; time < 5; time += step) {
            value = SmoothDamp(value, 10.0f, speed, 0.3f, step);
            EXPECT_GE(value, last);
            EXPECT_LE(value, 10.0001f);
            last = value;
        }
        EXPECT_NEAR(value, 10, 0.01f);
    }
}

TEST(Smoothing, TurnsTheShorterWay) {
    EXPECT_NEAR(LerpAngle(350, 10, 0.5f), 360, 0.001f);
    EXPECT_NEAR(AngleBetween(10, 350), -20, 0.001f);
    EXPECT_EQ(MoveTowards(Vec2{0, 0}, Vec2{3, 4}, 10), (Vec2{3, 4}));
    // There and back over 3 takes 6, so 7 is 1 into the next round.
    EXPECT_NEAR(PingPong(7, 3), 1, 0.0001f);
}

} // namespace
} // namespace orbrush
