/*
 * Follows objects and components through their lives: the order of hooks, copying, destroying,
 * scenes, routines, delays and placement. A component writes a line into a shared diary from each
 * of its hooks, and the tests compare the diary with the order they expect. Creating and enabling
 * happen at once, starting and stepping come with the world's frames, and destroying waits for the
 * end of a frame. The later tests drive coroutines by stepping the same world, and the last two
 * work out rectangles and positions by hand.
 */
#include "tests/support/world_fixture.h"

#include <functional>

namespace orbrush {
namespace {

// Shared by all diarists, so that lines of several objects stand in one order; SetUp empties it
// before each test.
std::vector<std::string> diary;

struct Diarist : Component {
    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStarted() override { Note("started"); }
    void OnFixedStep() override { Note("fixed"); }
    void OnStep() override {
        Note("step");
        // Taken out before it is called, so it runs once even if it throws or leads to another
        // step.
        if (onStep)
            std::exchange(onStep, nullptr)();
    }
    void OnLateStep() override { Note("late"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }
    // Uses the name the object has at this moment: a copy that is renamed later is created under
    // the old one.
    void Note(const std::string& what) { diary.push_back(GetObject().name + " " + what); }
    std::function<void()> onStep;
    Ref<Object> friendObject;
    std::vector<Ref<Diarist>> others;
    // Names the references as members, which the copying test relies on to find them carried over
    // and pointed anew.
    static void Describe(Members& m) {
        Component::Describe(m);
        m.Add("friend", &Diarist::friendObject);
        m.Add("others", &Diarist::others);
    }
};

class Life : public WorldTest {
protected:
    void SetUp() override { diary.clear(); }
    using Lines = std::vector<std::string>;
};

TEST_F(Life, HooksComeInOrder) {
    Object& a = scene.Add("a");
    a.Add<Diarist>();
    EXPECT_EQ(diary, (Lines{"a created", "a enabled"}));
    Step();
    a.Destroy();
    EXPECT_EQ(diary.back(), "a late"); // the end waits for the end of the frame
    diary.clear();
    // Destroyed between two frames, the object still lives through one whole frame before it is
    // disabled and destroyed.
    Step();
    EXPECT_EQ(diary, (Lines{"a fixed", "a step", "a late", "a disabled", "a destroyed"}));
}

TEST_F(Life, ASleepingObjectWakesWhenItIsSwitchedOnAndACopyStartsAfterItsCopier) {
    Object& a = scene.Add("a");
    a.SetActive(false);
    Diarist& diarist = a.Add<Diarist>();
    // On a sleeping object a component gets no hook at all, not even the one for being created.
    Step();
    EXPECT_TRUE(diary.empty());
    a.SetActive(true);
    diarist.onStep = [&] {
        Ref<Object> copy = a.Copy();
        copy->name = "b";
        diary.push_back("copier's last statement");
    };
    Step();
    // The copy is created and enabled within Copy, still named "a". It starts only when the
    // copier's step is over, and in this frame it gets the late step but no step.
    EXPECT_EQ(diary, (Lines{"a created", "a enabled", "a started", "a fixed", "a step", "a created",
                            "a enabled", "copier's last statement", "b started", "a late", "b late"}));
}

TEST_F(Life, WhatIsDestroyedReadsAsNoneAndUsingItThrows) {
    Ref<Object> a = &scene.Add("a");
    Ref<Diarist> diarist = &a->Add<Diarist>();
    a->Destroy();
    // The reference holds until the frame ends, then reads as none.
    EXPECT_TRUE(a);
    Step();
    EXPECT_FALSE(a);
    EXPECT_FALSE(diarist);
    // A new object may take over the place of the old one; the old reference must not come to life
    // with it.
    scene.Add("in the same slot");
    EXPECT_FALSE(a);
    EXPECT_THROW(a->SetActive(true), NullReference);
}

TEST_F(Life, OneBrokenFeatureLeavesTheOthersRunning) {
    Diarist& broken = scene.Add("broken").Add<Diarist>();
    scene.Add("sound").Add<Diarist>();
    broken.onStep = [] { throw std::runtime_error("on purpose"); };
    Step(2);
    EXPECT_TRUE(log.Saw("broken, Diarist.OnStep: on purpose"));
    EXPECT_EQ(std::count(diary.begin(), diary.end(), "sound step"), 2);
    // The callback threw in the first frame, and the component still gets its step in the second.
    EXPECT_EQ(std::count(diary.begin(), diary.end(), "broken step"), 2);
}

TEST_F(Life, ACopyPointsAtItsOwnPartsAndAtSharedThingsOutside) {
    Object& outside = scene.Add("outside");
    Object& a = scene.Add("a");
    Object& inner = a.AddChild("inner");
    Diarist& diarist = a.Add<Diarist>();
    Diarist& innerDiarist = inner.Add<Diarist>();
    diarist.friendObject = &inner;
    diarist.others = {&innerDiarist};
    innerDiarist.friendObject = &outside;

    Ref<Object> copy = a.Copy();
    Ref<Diarist> copied = copy->Get<Diarist>();
    // What lies within the copied tree is pointed at its counterpart in the copy; the object
    // outside stays shared, even when it is reached through the inner diarist.
    EXPECT_EQ(copied->friendObject, &copy->Child(0));
    EXPECT_EQ(copied->others[0]->GetObject().GetParent(), copy.Get());
    EXPECT_EQ(copied->others[0]->friendObject, &outside);
}

TEST_F(Life, OnlyKeptObjectsOutliveTheirScene) {
    Ref<Object> kept = &scene.Add("kept");
    kept->Add<Diarist>();
    Ref<Object> gone = &scene.Add("gone");
    kept->KeepAcrossScenes();
    EXPECT_EQ(diary, (Lines{"kept created", "kept enabled"})); // moving house is no new life
    world.RemoveScene(scene);
    EXPECT_TRUE(kept);
    EXPECT_FALSE(gone);
    EXPECT_EQ(world.Find<Diarist>(), kept->Get<Diarist>());
}

// --- Routines

struct Runner : Component {
    Routine Count(int* value) {
        ++*value;
        co_await NextFrame();
        ++*value;
        co_await Seconds(0.5);
        ++*value;
    }
    Routine Outer(int* value) {
        co_await Count(value);
        *value += 10;
    }
    Routine Failing() {
        co_await NextFrame();
        throw std::runtime_error("lost its way");
    }
    Routine Catching(int* value) {
        try {
            // An exception of the inner routine comes out of the co_await, so the waiting routine
            // can catch it like that of a plain call.
            co_await Failing();
        } catch (const std::exception&) {
            *value = 7;
        }
    }
    Routine SwitchesItselfOff(int* value) {
        GetObject().SetActive(false);
        ++*value; // runs on to its next wait
        co_await NextFrame();
        ++*value;
    }
    Routine Ends(int* value) {
        co_await EndOfFrame();
        *value = 1;
    }
};

// Count adds 1 at once, 1 in the next frame and 1 after half a second, which is 30 frames of
// running time. The 60 frames at time scale 0 don't shorten the wait. Outer goes on in the very
// frame in which Count ends, hence 3 + 10 = 13.
TEST_F(Life, RoutinesRunTheirFirstStretchAtOnceAndWaitByTheirClock) {
    Runner& runner = scene.Add("a").Add<Runner>();
    int value = 0;
    RoutineHandle handle = runner.StartRoutine(runner.Outer(&value));
    EXPECT_EQ(value, 1);
    Step();
    EXPECT_EQ(value, 2);
    clock.timeScale = 0;
    Step(60);
    EXPECT_EQ(value, 2);
    clock.timeScale = 1;
    Step(29);
    EXPECT_EQ(value, 2);
    Step();
    EXPECT_EQ(value, 13);
    EXPECT_FALSE(handle.IsRunning());
}

TEST_F(Life, RoutinesEndWithTheirObjectAndTellWhatWentWrong) {
    Object& a = scene.Add("a");
    Runner& runner = a.Add<Runner>();
    int value = 0, caught = 0, own = 0, end = 0;
    runner.StartRoutine(runner.Count(&value));
    // Switching off ends the routine for good; switching on again doesn't resume it, so the value
    // stays at 1.
    a.SetActive(false);
    a.SetActive(true);
    runner.StartRoutine(runner.Failing());
    runner.StartRoutine(runner.Catching(&caught));
    runner.StartRoutine(runner.Ends(&end));
    Step(60);
    EXPECT_EQ(value, 1);
    EXPECT_EQ(caught, 7);
    EXPECT_EQ(end, 1);
    EXPECT_TRUE(log.Saw("a routine of a: lost its way"));
    runner.StartRoutine(runner.SwitchesItselfOff(&own));
    Step(3);
    EXPECT_EQ(own, 1);
}

TEST_F(Life, DelaysCanBeCancelledByTheOneBefore) {
    Runner& runner = scene.Add("a").Add<Runner>();
    int value = 0;
    runner.Delay(0.2f, [&] { value += 100; });
    runner.Delay(0.1f, [&] { value += 1; });
    Step(30);
    EXPECT_EQ(value, 101);
    // Both are due in the same frame and run in the order they were made, so the first can still
    // stop the second.
    runner.Delay(0.1f, [&] { runner.CancelDelays(); });
    runner.Delay(0.1f, [&] { value = -1; });
    Step(30);
    EXPECT_EQ(value, 101);
}

// --- Placement

TEST_F(Life, RectanglesFollowTheirAnchorsAndPivot) {
    Object& canvas = scene.Add("canvas");
    canvas.SetLayout({{0, 0}, {0, 0}, {0.5f, 0.5f}, {0, 0}, {720, 1280}});
    Object& bar = canvas.AddChild("bar");
    bar.SetLayout({{0, 1}, {1, 1}, {0.5f, 1}, {0, -10}, {-40, 100}});
    // The bar spans the canvas less 40: 720 - 40 = 680 wide, and with its pivot at the top centre
    // it reaches from -340 and down 100. The canvas's top edge is at 640, and 10 below it is 630.
    EXPECT_EQ(bar.LocalRect(), (Rect{-340, -100, 680, 100}));
    EXPECT_EQ(bar.Position(), (Vec3{0, 630, 0}));
    Vec2 corners[4];
    bar.WorldCorners(corners);
    EXPECT_EQ(corners[2], (Vec2{340, 630}));

    canvas.SetSize({600, 1000});
    EXPECT_EQ(bar.LocalRect().width, 560);
    bar.SetPivot({0, 0});
    // The left edge is at -560 / 2 = -280; the top is at 500 - 10 = 490, so the bottom is at 390.
    EXPECT_EQ(bar.Position(), (Vec3{-280, 390, 0})); // it hasn't moved, only its pivot
}

TEST_F(Life, ANewParentCanKeepThePlaceInTheWorld) {
    Object& turned = scene.Add("turned");
    turned.SetLocalPosition({3, 4, 0});
    turned.SetLocalAngles({0, 0, 90});
    turned.SetLocalScale(2);
    Object& a = scene.Add("a");
    a.SetLocalPosition({1, 2, 5});
    a.SetLocalAngles({0, 0, 30});
    // The local values are worked out anew so that the world's stay: under a parent of scale 2 the
    // local scale becomes 0.5.
    a.SetParent(&turned);
    EXPECT_NEAR(a.Position().x, 1, 1e-5);
    EXPECT_NEAR(a.Position().y, 2, 1e-5);
    EXPECT_NEAR(a.Position().z, 5, 1e-5);
    EXPECT_NEAR(a.Angle(), 30, 1e-4);
    EXPECT_NEAR(a.LocalScale().x, 0.5, 1e-5);
    // An object can't hang below its own child; that would close a circle.
    EXPECT_THROW(turned.SetParent(&a), std::logic_error);
}

} // namespace
} // namespace orbrush
