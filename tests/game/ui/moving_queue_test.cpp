#include "game/spare/ui/motion/hopping_queue.h"
#include "game/ui/widgets/moving_queue.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class MovingQueueTest : public GameTest {
protected:
    Object& icon = OpenScene().Add("Icon");
    MovingQueue& queue = icon.Add<MovingQueue>();
    HoppingQueue& hopping = icon.Add<HoppingQueue>();
    MovingQueueTest() { icon.SetLocalPosition({1, 2, 3}); }
};

TEST_F(MovingQueueTest, ItWalksAndFacesItsWay) {
    int arrivals = 0;
    queue.moveTo({5, 2, 3}, 1, true, [&] { ++arrivals; });
    EXPECT_EQ(icon.LocalAngles().y, 180);
    StepSeconds(0.5);
    EXPECT_NEAR(icon.Position().x, 3, 0.1);
    queue.moveTo({0, 0, 0}, 1, true, [&] { ++arrivals; });
    EXPECT_EQ(icon.LocalAngles().y, 0);
    StepSeconds(1.1);
    EXPECT_EQ(icon.Position(), Vec3(0, 0, 0));
    EXPECT_EQ(arrivals, 1) << "the first move was given up";
}

TEST_F(MovingQueueTest, HopsEndWhereTheyBegan) {
    hopping.Jump(0.4f, 1);
    StepSeconds(0.2);
    EXPECT_NEAR(icon.LocalPosition().y, 3, 0.1);
    hopping.DoubleJump(1, 1); // from mid-air
    StepSeconds(0.7);
    EXPECT_NEAR(icon.LocalPosition().y, 3.8, 0.1);
    StepSeconds(0.5);
    EXPECT_EQ(icon.LocalPosition(), Vec3(1, 2, 3));
    hopping.Jump(0.4f, 1);
    StepSeconds(0.1);
    icon.SetActive(false);
    EXPECT_EQ(icon.LocalPosition(), Vec3(1, 2, 3)) << "it doesn't hang in the air";
}

TEST_F(MovingQueueTest, JumpsGoInAnArc) {
    queue.JumpTo(1, 2, {5, 2, 3});
    StepSeconds(0.7);
    EXPECT_NEAR(icon.Position().x, 3, 0.15);
    EXPECT_NEAR(icon.Position().y, 4, 0.15);
    StepSeconds(0.5);
    EXPECT_EQ(icon.Position(), Vec3(5, 2, 3));
}

TEST_F(MovingQueueTest, ALocalMoveSwingsOutAndGoesOn) {
    bool done = false;
    hopping.moveToLocal({5, 2, 3}, 1, {0, 2, 0}, [&] { done = true; });
    StepSeconds(0.5);
    EXPECT_NEAR(icon.LocalPosition().x, 3, 0.15);
    EXPECT_NEAR(icon.LocalPosition().y, 3, 0.1);
    EXPECT_FALSE(done);
    StepSeconds(0.6);
    EXPECT_EQ(icon.LocalPosition(), Vec3(5, 2, 3));
    EXPECT_TRUE(done);
}

} // namespace
} // namespace orbrush
