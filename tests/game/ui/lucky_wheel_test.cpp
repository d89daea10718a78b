#include "game/ui/widgets/lucky_wheel.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class LuckyWheelTest : public ScreenTest {
protected:
    Object& disc = AddImage(canvas, "Disc", 100, 400, 500, 500);
    Object& pointer = AddImage(canvas, "Pointer", 300, 900, 50, 100);
    LuckyWheel& wheel = AddWheel();
    int result = -1;

    LuckyWheel& AddWheel() {
        auto& added = canvas.Add<LuckyWheel>();
        added.wheelImage = &disc;
        added.arrow = &pointer;
        return added;
    }
    void Decide(int prize) {
        result = -1;
        wheel.Initialize(prize, nullptr, nullptr, [this](int segment) { result = segment; });
    }
    void Hold(double seconds) {
        wheel.TapDown();
        StepSeconds(seconds);
        wheel.TapUp();
    }
    float Angle() const { return disc.LocalAngles().z; }
};

TEST_F(LuckyWheelTest, HoweverItIsSpunAndHoweverSlowlyTheGameRunsThePlayerGetsWhatWasDecided) {
    const double presses[] = {0.1, 0.7, 2, 4};
    for (float timeScale : {1.0f, 4.0f, 9.0f}) // like 15 and 7 pictures a second
        for (int prize = 0; prize < LuckyWheel::MAX_PRIZES; ++prize) {
            app->clock.timeScale = timeScale;
            Decide(prize);
            prize % 5 == 4 ? wheel.SpinWithOutTap() : Hold(presses[prize % 5]);
            StepSeconds(11 / timeScale + 1);
            EXPECT_EQ(result, prize) << "at speed " << timeScale;
            EXPECT_FALSE(wheel.isRotating());
        }
    for (auto [asked, given] : {std::pair{-3, 0}, {12, 7}}) {
        Decide(asked);
        wheel.SpinWithOutTap();
        StepSeconds(3);
        EXPECT_EQ(result, given);
    }
}

TEST_F(LuckyWheelTest, TheLongerItIsHeldTheFasterItTurns) {
    for (auto [held, speed] : {std::pair{0.2, 150.0f}, {2.0, 600.0f}, {6.0, 900.0f}}) {
        Decide(3);
        Hold(held);
        StepSeconds(1.05); // it has risen to its full speed, and just begins to slow down
        const float before = Angle();
        Step();
        const float turned = std::fmod(before - Angle() + 360, 360.0f);
        EXPECT_NEAR(turned * 60, speed, speed * 0.05f) << "held for " << held;
        StepSeconds(11);
    }
}

TEST_F(LuckyWheelTest, ItTurnsOnceForEachPrizeAndOnlyWhenItWasPressed) {
    wheel.TapDown();
    wheel.TapUp();
    EXPECT_FALSE(wheel.CanSpin) << "no prize was decided";
    Decide(5);
    wheel.TapUp();
    Step(5);
    EXPECT_FALSE(wheel.isRotating());
    Hold(1);
    StepSeconds(0.5);
    EXPECT_TRUE(wheel.isRotating());
    Hold(3); // of no effect
    StepSeconds(9);
    EXPECT_EQ(result, 5);
    result = -1;
    Hold(1);
    StepSeconds(9);
    EXPECT_EQ(result, -1);
}

} // namespace
} // namespace orbrush
