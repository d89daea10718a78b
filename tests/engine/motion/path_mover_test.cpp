/*
 * Sends a mover along a bent path of three points, 3 units long, and checks its place and what it
 * tells on the way. Both events write into one string, so the order of points and arrival is
 * checked along with the position.
 */
#include "engine/motion/path_mover.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class PathMoverTest : public GameTest {
protected:
    Scene& scene = OpenScene();
    Object& way = scene.Add("Way");
    PathMover& mover = scene.Add("Bird").Add<PathMover>();
    std::string told;

    void SetUp() override {
        for (Vec3 place : {Vec3(0, 0), Vec3(2, 0), Vec3(2, 1)})
            way.AddChild("Point").SetLocalPosition(place);
        mover.path = &way;
        mover.smooth = false;
        mover.Reached.Add(&mover, [&](int point) { told += std::to_string(point) + " "; });
        mover.Arrived.Add(&mover, [&] { told += "end "; });
    }
    Vec2 Place() const { return mover.GetObject().Position().XY(); }
};

TEST_F(PathMoverTest, RestsWhereAPointTellsItToAndGoesOn) {
    way.Child(1).Add<PathPoint>().Reached.Add(&mover, [&] { mover.Pause(); });
    mover.speed = 3;
    mover.Start();
    // At speed 3 the corner is reached after two thirds of a second; the pause set off by the
    // point itself holds the mover there for the rest.
    StepSeconds(2);
    EXPECT_EQ(Place(), (Vec2{2, 0}));
    EXPECT_EQ(told, "0 1 ");
    mover.Resume();
    StepSeconds(0.5);
    EXPECT_EQ(Place(), (Vec2{2, 1}));
    EXPECT_EQ(told, "0 1 2 end ");
    EXPECT_FALSE(mover.IsMoving());
}

TEST_F(PathMoverTest, GoesBackwardsAndRound) {
    mover.reverse = true;
    mover.loop = true;
    mover.Start();
    EXPECT_EQ(Place(), (Vec2{2, 1}));
    StepSeconds(2);
    EXPECT_NEAR(Place().x, 1, 0.02f);
    // After 3.5 units the 3 of the path are used up and the mover is half a unit into its next
    // round, which tells no second "2".
    StepSeconds(1.5);
    EXPECT_NEAR(Place().y, 0.5f, 0.02f);
    EXPECT_EQ(told, "2 1 0 end ");
}

} // namespace
} // namespace orbrush
