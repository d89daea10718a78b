/*
 * Checks skeletal animation from the bottom up: a small rig is read from XML text, its bones are
 * placed for a pose, and an animation track steps, loops, queues and blends. The last test drives
 * a whole skeleton component with the game's own fox figure. The rig tests need Read to run first,
 * because figures, placements and tracks take their bones and animations from the shared rig. What
 * goes wrong in reading is collected in a list and doesn't end the test by itself.
 */
#include "engine/motion/skeleton/skeleton.h"

#include "engine/motion/skeleton/animation_track.h"
#include "engine/motion/skeleton/bone_follower.h"
#include "engine/motion/skeleton/figures.h"
#include "engine/motion/skeleton/rig_reader.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

/// An arm of two bones that lies to the right: shoulder at 0 0, elbow at 10 0, and a hand without a picture.
struct RigTest : testing::Test {
    TemporaryFolder folder;
    std::vector<std::string> problems;
    std::shared_ptr<Rig> rig = std::make_shared<Rig>();

    std::shared_ptr<Document> Write(const std::string& text) {
        folder.Write("file.xml", text);
        std::string problem;
        return Document::Load(folder / "file.xml", "file.xml", problem);
    }
    // The bones are listed with the children before their parents, so the reader can't count on a
    // parent being known when its child comes.
    void Read(const std::string& animations) {
        RigReader(*Write(R"(<rig>
            <bone name="hand" on="lower" at="20 0"/>
            <bone name="lower" on="upper" at="10 0"/>
            <bone name="upper" firm="true"/>
            <look name="fingers"><state name="open" hand="open_hand"/><state name="fist" hand="fist"/><state name="none"/></look>
            </rig>)"),
                  problems)
            .ReadRig(*rig);
        RigReader(*Write("<animations>\n" + animations + "\n</animations>"), problems).ReadAnimations(*rig);
    }
    Figure MakeFigure() const {
        Figure figure;
        figure.rig = rig;
        figure.pictures = "arm";
        // One difference for each bone, which is why the figure can be made only after the rig has
        // been read.
        figure.differences.resize(rig->bones.size());
        return figure;
    }
};

void ExpectNear(Vec2 point, Vec2 wanted) {
    EXPECT_NEAR(point.x, wanted.x, 0.001f);
    EXPECT_NEAR(point.y, wanted.y, 0.001f);
}

TEST_F(RigTest, BonesCarryWhatHangsOnThem) {
    Read(
        R"(<animation name="Bend" length="1"><upper angle="90" scaleX="2"/><lower angle="0:0 1:-90"/><fingers state="0.5:fist 0.8:none"/></animation>)");
    // The message is put together only when the check fails, so an empty list is never indexed.
    EXPECT_TRUE(problems.empty()) << problems[0];
    const Figure figure = MakeFigure();
    Placement placement(figure);
    Pose pose = rig->Rest();
    placement.Update(pose);
    ExpectNear(placement.Of(rig->FindBone("hand")).Apply({}), {20, 0});
    EXPECT_EQ(figure.PictureOf(rig->FindBone("hand"), pose), "arm/open_hand");

    // At 1 s the upper arm points up, 90 degrees, and the lower arm's -90 turns it back to the
    // right: elbow at 0 20, hand at 10 20. The look has passed "fist" at 0.5 and reached "none" at
    // 0.8, so there is no picture.
    rig->FindAnimation("Bend")->Apply(1, pose);
    placement.Update(pose);
    // The upper arm is firm: twice as long, it moves the elbow, but the lower arm keeps its length.
    ExpectNear(placement.Of(rig->FindBone("lower")).Apply({}), {0, 20});
    ExpectNear(placement.Of(rig->FindBone("hand")).Apply({}), {10, 20});
    EXPECT_EQ(figure.PictureOf(rig->FindBone("hand"), pose), "");
}

TEST_F(RigTest, MistakesAreToldWithTheirLines) {
    Read("<animation name=\"A\" length=\"1\">\n<uper angle=\"90\"/>\n<upper angel=\"90\"/>\n<upper x=\"0:0 "
         "2:1\"/>\n"
         "<fingers state=\"claw\"/></animation>");
    // A mistake doesn't stop the reading: one pass finds all four, in the order of the text.
    ASSERT_EQ(problems.size(), 4u);
    EXPECT_EQ(problems[0], "file.xml:3: there is neither a bone nor a look \"uper\"");
    EXPECT_EQ(problems[1], "file.xml:4: a bone has no \"angel\"");
    EXPECT_EQ(problems[2], "file.xml:5: x has keys after the animation's end");
    EXPECT_EQ(problems[3], "file.xml:6: \"claw\" is no state of fingers");
}

struct TrackTest : RigTest {
    std::string told;
    // Turns the time into whole frames of a 60th, so 0.8 s are 48 steps. Ends are marked with "!"
    // to tell them from events.
    void Run(AnimationTrack& track, float seconds) {
        for (int i = int(std::lround(seconds * 60)); i > 0; --i)
            for (auto& notice : track.Step(1 / 60.0f))
                told += notice.name + (notice.isEnd ? "! " : " ");
    }
};

TEST_F(TrackTest, TellsEventsAndTheEndOfEachPass) {
    Read(
        R"(<animation name="A" length="1"><event at="0" name="first"/><event at="0.5" name="half"/></animation>
            <animation name="B" length="0.5"/>)");
    AnimationTrack track(rig);
    track.Play(*rig->FindAnimation("A"), true, 2, 0);
    // At double speed 0.8 s cover 1.6 s of the animation: one full pass, then the events at 0 and
    // 0.5 of the next.
    Run(track, 0.8f);
    EXPECT_EQ(told, "first half A! first half ");
    told.clear();
    // The running pass has 0.4 s left, which take 0.2 s at double speed. With the wait of 0.25 s
    // the change is due after 0.45 s, between the checks at 0.4 and 0.5.
    track.Queue(*rig->FindAnimation("B"), false, 0.25f, 1, 0);
    Run(track, 0.2f + 0.2f); // the pass is over, it waits a little more
    EXPECT_EQ(track.Current()->name, "A");
    Run(track, 0.1f);
    EXPECT_EQ(track.Current()->name, "B");
    told.clear();
    Run(track, 2);
    EXPECT_EQ(told, "B! "); // once: it doesn't loop
}

TEST_F(TrackTest, GrowsOutOfThePoseBefore) {
    Read(R"(<animation name="A" length="1"><upper angle="90"/></animation>
            <animation name="B" length="1"><upper angle="0"/></animation>)");
    AnimationTrack track(rig);
    const size_t upper = size_t(rig->FindBone("upper"));
    track.Play(*rig->FindAnimation("A"), true, 1, 0.2f);
    EXPECT_EQ(track.Present().bones[upper][BoneValue::Angle], 90) << "nothing was there to come from";
    track.Play(*rig->FindAnimation("B"), true, 1, 0.2f);
    EXPECT_EQ(track.Present().bones[upper][BoneValue::Angle], 90);
    // Half of the 0.2 s blend from 90 to 0 has passed, so the angle is about 45.
    Run(track, 0.1f);
    EXPECT_NEAR(track.Present().bones[upper][BoneValue::Angle], 45, 1);
    Run(track, 0.1f);
    EXPECT_EQ(track.Present().bones[upper][BoneValue::Angle], 0);
}

using SkeletonTest = GameTest;

TEST_F(SkeletonTest, TheFoxHasAllThatAPlayerCharacterDoes) {
    EXPECT_EQ(app->Service<Figures>().CheckAll(), std::vector<std::string>());
    Object& object = OpenScene().Add("Fox");
    Skeleton& skeleton = object.Add<Skeleton>();
    EXPECT_FALSE(skeleton.Play("Idle")) << "it is nobody yet";
    skeleton.figure = "fox";
    for (const char* name :
         {"Entry", "Walk", "Idle", "Idle_02", "Idle_Tensed", "Aim", "Happy-Bubble-ComboHit",
          "Happy-BubbleHit", "Happy-EnemyHit", "Happy-BirdRescued", "Win", "Win_02", "Powerup-Throwing",
          "PickingPowerup", "Sad-BubbleMiss", "Continue", "GameOver_Crying", "Eating"})
        EXPECT_GT(skeleton.DurationOf(name), 0) << name;
    EXPECT_EQ(skeleton.DurationOf(""), 0);

    std::string told;
    skeleton.Completed.Add(&skeleton, [&](const std::string& name) {
        told += name + " ";
        // The handler starts the next animation while the end of the last is still being told.
        // Idle adds nothing to the text, so its name doesn't show up in the expected string.
        skeleton.Play("Idle", true); // from within
    });
    skeleton.Happened.Add(&skeleton, [&](const std::string& name) { told += name + " "; });
    BoneFollower& held = object.AddChild("Held").Add<BoneFollower>();
    held.bone = "hand_r";
    skeleton.Play("Powerup-Throwing");
    // A name that the figure lacks is refused and leaves the running throw alone, which still
    // tells its events and its end below.
    EXPECT_FALSE(skeleton.Play("Flying"));
    Step(45);
    EXPECT_GT(held.GetObject().Position().y, 0.9f) << "the paw is up";
    Step(90);
    EXPECT_EQ(told, "Spawn Throw Powerup-Throwing ");
    EXPECT_EQ(skeleton.CurrentAnimation(), "Idle");
}

} // namespace
} // namespace orbrush
