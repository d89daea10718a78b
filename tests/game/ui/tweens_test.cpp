#include "engine/draw/text.h"
#include "game/spare/ui/motion/followers.h"
#include "game/spare/ui/motion/rotations.h"
#include "game/spare/ui/tweens/tween_position.h"
#include "game/spare/ui/tweens/tween_scale.h"
#include "game/ui/tweens/tween_number.h"
#include "game/ui/tweens/waypoint_tween.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class TweensTest : public ScreenTest {
protected:
    Object& thing = scene.Add("Thing");
    std::string told;
};

TEST_F(TweensTest, AScaleMaySwingBeyondItsEndAndAnswersWhenItIsThere) {
    auto& tween = thing.Add<TweenScale>();
    tween.animCurve = Curve({{0, 0}, {0.5f, 1.5f}, {1, 1}});
    tween.StartTween({1, 1, 1}, {2, 2, 2}, 1, [&] {
        told += "done ";
        tween.ReverseTween(0.5f, [&] { told += "back"; }); // may start the next from here
    });
    EXPECT_EQ(thing.LocalScale().x, 1);
    StepSeconds(0.5);
    EXPECT_NEAR(thing.LocalScale().x, 2.5f, 0.05f);
    StepSeconds(0.55);
    EXPECT_EQ(told, "done ");
    StepSeconds(0.55);
    EXPECT_EQ(told, "done back");
    EXPECT_EQ(thing.LocalScale().x, 1);
    EXPECT_FALSE(tween.IsTweening());
}

TEST_F(TweensTest, ThreePointsTakeTheDurationTwice) {
    auto& tween = thing.Add<TweenPosition>();
    tween.Tween({{1, 0, 0}}, 1, [&] { told = "never"; });
    StepSeconds(2);
    EXPECT_EQ(told, "") << "one point is no way";

    tween.Tween({{0, 0, 0}, {1, 0, 0}, {1, 1, 0}}, 1, [&] { told = "there"; });
    StepSeconds(1);
    EXPECT_NEAR(thing.LocalPosition().x, 1, 0.02f);
    EXPECT_NEAR(thing.LocalPosition().y, 0, 0.02f);
    StepSeconds(0.9);
    EXPECT_EQ(told, "");
    StepSeconds(0.2);
    EXPECT_EQ(told, "there");
    EXPECT_EQ(thing.LocalPosition(), Vec3(1, 1, 0));
}

TEST_F(TweensTest, WaypointsAreToldOnlyToThoseWhoStartedTheRun) {
    auto& tween = thing.Add<_TweenPosition>();
    tween.durations = {0.5f, 0.25f, 0.25f};
    const std::vector<Vec3> way{{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}};
    auto note = [&](std::string run) {
        return [this, run](int point) { told += run + std::to_string(point) + " "; };
    };
    tween.Tween(way, false, 1, note("a"), [&] {
        told += "end ";
        tween.Tween(way, true, 1, note("b")); // flies back at once
    });
    StepSeconds(0.45);
    EXPECT_NEAR(thing.Position().x, 0.9f, 0.04f);
    StepSeconds(0.6);
    EXPECT_EQ(told, "a2 a3 end ");
    EXPECT_TRUE(tween.IsTweening());
    StepSeconds(1.1);
    EXPECT_EQ(told, "a2 a3 end b1 b0 ");
    EXPECT_EQ(thing.Position(), Vec3(0, 0, 0));
    EXPECT_TRUE(thing.IsActive());

    tween.deactiveOnEnd = true;
    tween.Tween(false, 0.1f, nullptr);
    StepSeconds(0.2);
    EXPECT_FALSE(thing.IsActive());
}

TEST_F(TweensTest, NumbersCountUpToWhatIsWritten) {
    auto countsFor = [&](const std::string& written) {
        Object& box = AddBox(canvas, "Number", 0, 0, 300, 60);
        box.SetActive(false);
        box.Add<Text>().text = written;
        box.Add<TweenNumber>();
        box.SetActive(true);
        int steps = 0;
        for (Step(2); box.Get<Text>()->text != written && steps < 600; ++steps)
            Step();
        return steps / 60.0;
    };
    for (auto [written, seconds] : std::vector<std::pair<std::string, double>>{
             {"14,000", 2}, {"21,000", 3}, {"90,000", 4}, {"0", 0}, {"-5", 0}, {"Level 3", 0}})
        EXPECT_NEAR(countsFor(written), seconds, 0.05) << written;
}

TEST_F(TweensTest, AChaseArrivesInTimeAtWhatMovesAway) {
    Object& target = scene.Add("Target");
    thing.Add<MoveChase>().Chase(&target, 1, [&] { told = "got it"; });
    for (int i = 0; i < 58; ++i) {
        target.SetPosition({float(i) * 0.05f, 1, 0});
        Step();
    }
    EXPECT_EQ(told, "");
    Step(4);
    EXPECT_EQ(told, "got it");
    EXPECT_EQ(thing.Position(), target.Position());
}

TEST_F(TweensTest, APendulumSwingsOnWhileTheGameStandsUntilItsLifeIsOver) {
    auto& pendulum = thing.Add<RotatePendulum>();
    pendulum.rotationSpeed = 20;
    pendulum.lifeTime = 3.0f;
    app->clock.timeScale = 0;
    float least = 0, most = 0;
    for (int i = 0; i < 170; ++i) {
        Step();
        least = std::min(least, thing.Angle());
        most = std::max(most, thing.Angle());
    }
    EXPECT_NEAR(most, 10, 0.01f);
    EXPECT_NEAR(least, -10, 0.01f);
    Step(20);
    const float last = thing.Angle();
    Step(20);
    EXPECT_EQ(thing.Angle(), last);
}

} // namespace
} // namespace orbrush
