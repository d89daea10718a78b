#include "engine/app/clock.h"
#include "engine/input/input.h"
#include "engine/input/window_input.h"

#include <SDL.h>
#include <gtest/gtest.h>

namespace orbrush {
namespace {

class InputTest : public testing::Test {
protected:
    Clock clock;
    Input input{clock};

    void Step() {
        clock.realTime += Clock::STEP;
        input.Step();
    }
    TouchPhase Phase(int finger = 0) {
        return input.FindTouch(finger) ? input.FindTouch(finger)->phase : TouchPhase(-1);
    }
};

TEST_F(InputTest, ATapBetweenTwoStepsIsSeenWhole) {
    input.TouchDown(0, {10, 10});
    input.TouchMove(0, {12, 10});
    input.TouchMove(0, {15, 14});
    input.TouchUp(0, {15, 14});
    input.KeyDown(Key::Escape);
    input.KeyUp(Key::Escape);

    Step();
    EXPECT_EQ(Phase(), TouchPhase::Began);
    EXPECT_EQ(input.FindTouch(0)->position, (Vec2{10, 10}));
    Step();
    EXPECT_EQ(Phase(), TouchPhase::Moved);
    EXPECT_EQ(input.FindTouch(0)->delta, (Vec2{5, 4}));
    EXPECT_FALSE(input.WasPressed(Key::Escape));
    Step();
    EXPECT_EQ(Phase(), TouchPhase::Ended);
    EXPECT_TRUE(input.WasPressed(Key::Escape));
    EXPECT_TRUE(input.IsHeld(Key::Escape));
    Step();
    EXPECT_TRUE(input.Touches().empty());
    EXPECT_FALSE(input.IsHeld(Key::Escape));
}

TEST_F(InputTest, AFingerMovesOnInEveryStepOfASlowPicture) {
    input.TouchDown(0, {0, 0});
    Step();
    for (int i = 1; i <= 9; ++i)
        input.TouchMove(0, {float(i), 0});
    input.ShareAmong(3);
    for (int step = 0; step < 3; ++step) {
        Step();
        EXPECT_EQ(Phase(), TouchPhase::Moved);
        EXPECT_EQ(input.FindTouch(0)->delta.x, 3);
    }
    Step();
    EXPECT_EQ(Phase(), TouchPhase::Stationary);
}

TEST_F(InputTest, FingersTapsAndLeaving) {
    auto tap = [&](Vec2 place) {
        input.TouchDown(0, place);
        Step();
        const int count = input.FindTouch(0)->tapCount;
        input.TouchUp(0, place);
        Step();
        return count;
    };
    EXPECT_EQ(tap({50, 50}), 1);
    EXPECT_EQ(tap({55, 50}), 2);
    EXPECT_EQ(tap({300, 50}), 1);

    input.SetMultiTouch(false);
    input.TouchDown(0, {});
    input.TouchDown(1, {});
    Step();
    EXPECT_EQ(input.Touches().size(), 1u);
    input.SetMultiTouch(true);
    input.TouchDown(1, {});
    Step();
    EXPECT_EQ(input.Touches().size(), 2u);

    input.TouchUp(0, {});
    input.CancelAll();
    Step();
    EXPECT_EQ(Phase(0), TouchPhase::Cancelled);
    EXPECT_EQ(Phase(1), TouchPhase::Cancelled);
}

TEST_F(InputTest, TheMouseIsTheFirstFinger) {
    WindowInput window(input, [](Vec2 place) { return Vec2{place.x * 2, 1280 - place.y * 2}; });
    SDL_Event event{};
    event.type = SDL_MOUSEBUTTONDOWN;
    event.button.button = SDL_BUTTON_LEFT;
    event.button.x = 10;
    event.button.y = 620;
    EXPECT_TRUE(window.Handle(event));
    event.button.which = SDL_TOUCH_MOUSEID;
    EXPECT_FALSE(window.Handle(event)) << "SDL tells of each finger a second time, as a mouse";
    Step();
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].position, (Vec2{20, 40}));
    event.type = SDL_MOUSEBUTTONUP;
    event.button.which = 0;
    window.Handle(event);
    Step();

    event = {};
    event.type = SDL_FINGERDOWN;
    event.tfinger.fingerId = 77123;
    window.Handle(event);
    Step();
    ASSERT_EQ(input.Touches().size(), 1u);
    EXPECT_EQ(input.Touches()[0].finger, 0);
}

} // namespace
} // namespace orbrush
