/*
 * Checks tweens, the easing functions and curves they can run by, and movement along paths. A
 * tween is put together by a chain of calls and then advanced by the app's frames; callbacks add
 * words to one string, which proves both that they were called and in which order. The tests also
 * cover who may end a tween: a handle, a cancel for a whole object, or the end of the object
 * itself. Times are chosen so that the expected place is a simple share of the way.
 */
#include "engine/motion/tween.h"

#include "engine/draw/canvas.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/curve.h"
#include "engine/motion/path.h"

#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

class TweenTest : public GameTest {
protected:
    Object& object = OpenScene().Add("Coin");
    std::string told;

    // The callback keeps the pointer, not a copy of the text, so it has to be given a string that
    // lives on, such as a literal.
    auto Tell(const char* word) {
        return [=, this] { told += std::string(word) + " "; };
    }
};

TEST_F(TweenTest, MovesFromWhereItStandsAfterItsDelayAndTellsInOrder) {
    Tween(object)
        .MoveLocal({10, 0, 0}, 0.5f)
        .SetDelay(0.5f)
        .OnStart(Tell("start"))
        .OnUpdate([&](float part) { told += part == 1 ? "last " : ""; })
        .OnComplete(Tell("end"));
    StepSeconds(0.25f);
    // Moved during the delay, so the tween has to read its start when it begins: halfway from 2 to
    // 10 is 6, while halfway from the old 0 would be 5.
    object.SetLocalPosition({2, 0, 0});
    StepSeconds(0.5f);
    EXPECT_NEAR(object.LocalPosition().x, 6, 0.01f);
    EXPECT_EQ(told, "start ");
    StepSeconds(0.25f);
    EXPECT_EQ(object.LocalPosition(), Vec3(10, 0, 0));
    EXPECT_EQ(told, "start last end ");
}

TEST_F(TweenTest, TwoOnOneValueRunInTheOrderInWhichTheyWereMade) {
    float value = 0;
    auto set = [&](float to) { value = to; };
    Tween(object).Value(0.0f, 1.0f, 1, set);
    Tween(object).Value(5.0f, 6.0f, 1, set);
    StepSeconds(0.5f);
    // Both write in every frame and the later one writes last, so 5.5 stays and not 0.5.
    EXPECT_NEAR(value, 5.5f, 0.01f);
}

TEST_F(TweenTest, NothingIsToldAfterACancel) {
    TweenHandle first = Tween(object).Scale(2, 0.1f).OnComplete(Tell("first"));
    Tween(object).Scale(2, 0.1f).OnComplete(Tell("second"));
    Tween(object)
        .Value(0.0f, 1.0f, 0.1f,
               [&](float part) {
                   // This cancels everything on the object, including the tween that is just
                   // running, so "third" isn't told. "second" was made earlier and has finished in
                   // the same frame by then.
                   if (part == 1)
                       app->tweens.Cancel(object); // in its own last update
               })
        .OnComplete(Tell("third"));
    // Belongs to no object, so the cancel for the object doesn't reach it.
    Tween().After(0.1f, Tell("free"));
    app->tweens.Cancel(first.Id());
    EXPECT_FALSE(first.IsRunning());
    StepSeconds(1);
    EXPECT_EQ(told, "second free ");
}

TEST_F(TweenTest, EndsSilentlyWithItsObjectButNotWhenSwitchedOff) {
    Object& gone = app->world.ActiveScene().Add("Gone");
    Tween(gone).MoveLocal({1, 1, 0}, 0.2f).OnComplete(Tell("gone"));
    Tween(object).MoveLocal({1, 1, 0}, 0.2f).OnComplete(Tell("hidden"));
    StepSeconds(0.1f);
    gone.Destroy();
    // Switching off only hides the object: its tween runs on and completes, while that of the
    // destroyed one is dropped without a word.
    object.SetActive(false);
    StepSeconds(1);
    EXPECT_EQ(told, "hidden ");
}

TEST_F(TweenTest, ZeroLengthCompletesInTheSameFrame) {
    Tween(object).MoveLocal({3, 0, 0}, 0).OnComplete(Tell("end"));
    Step();
    EXPECT_EQ(object.LocalPosition().x, 3);
    EXPECT_EQ(told, "end ");
}

TEST_F(TweenTest, RepeatsAndSwings) {
    // Three passes of 0.1 s, each from 0 again. At 0.25 s the third is halfway, at 3, and the end
    // is told once, after the last pass.
    Tween(object).MoveLocal({6, 0, 0}, 0.1f).SetRepeat(3).OnComplete(Tell("repeated"));
    StepSeconds(0.25f);
    EXPECT_EQ(told, "");
    EXPECT_NEAR(object.LocalPosition().x, 3, 0.01f);
    StepSeconds(0.05f);
    EXPECT_EQ(told, "repeated ");

    told.clear();
    // It now starts from 6. Two swings are four ways of 0.5 s: the third ends at 0 after 1.5 s,
    // the fourth back at 6 after 2 s.
    Tween(object).MoveLocal({0, 0, 0}, 0.5f).SetPingPong(2).OnComplete(Tell("swung"));
    StepSeconds(1.5f);
    EXPECT_NEAR(object.LocalPosition().x, 0, 0.01f);
    StepSeconds(0.5f);
    EXPECT_NEAR(object.LocalPosition().x, 6, 0.01f);
    EXPECT_EQ(told, "swung ");

    told.clear();
    // A repeat of -1 goes on until it is cancelled, and the callback of After comes in each pass,
    // here at 1, 2 and 3 s.
    TweenHandle tick = Tween(object).After(1, Tell("tick")).SetRepeat(-1);
    StepSeconds(3.5f);
    tick.Cancel();
    StepSeconds(3);
    EXPECT_EQ(told, "tick tick tick ");
}

TEST_F(TweenTest, EachClock) {
    app->clock.timeScale = 0;
    Tween(object).After(0.5f, Tell("game"));
    Tween(object).After(0.5f, Tell("real")).SetRealTime();
    StepSeconds(1);
    EXPECT_EQ(told, "real ");
    app->clock.timeScale = 2;
    // At double speed a quarter of a second counts as the 0.5 s that the game's tween still needs
    // in full.
    StepSeconds(0.25f);
    EXPECT_EQ(told, "real game ");
}

TEST_F(TweenTest, ABrokenCallbackHoldsNobodyUp) {
    // It throws from its updates and must still come to its end, and the tween after it must get
    // its turn.
    Tween(object)
        .Value(0.0f, 1.0f, 0.02f, [](float) { throw std::runtime_error("broken"); })
        .OnComplete(Tell("end"));
    Tween(object).After(0.02f, Tell("other"));
    StepSeconds(0.1f);
    EXPECT_EQ(told, "end other ");
}

TEST_F(TweenTest, FadesAGroupOrElseThePictureItself) {
    SpriteRenderer& sprite = object.Add<SpriteRenderer>();
    Tween(object).Alpha(0, 0.2f);
    StepSeconds(0.2f);
    EXPECT_EQ(sprite.color.a, 0);
    CanvasGroup& group = object.Add<CanvasGroup>();
    // With a group on the object the fade goes to the group alone; the sprite keeps the 0 from
    // before.
    Tween(object).Alpha(0.5f, 0.2f);
    StepSeconds(0.2f);
    EXPECT_EQ(group.alpha, 0.5f);
    EXPECT_EQ(sprite.color.a, 0);
}

TEST_F(TweenTest, FollowsAPathAtAnEvenPace) {
    const Path path = Path::Through({{0, 0}, {4, 0}, {4, 4}});
    Tween(object).Move(path, 1);
    // Two ways of 4 units make 8, so at half the time the object is at the corner.
    StepSeconds(0.5f);
    EXPECT_NEAR((object.Position() - Vec3(4, 0)).Length(), 0, 0.05f);
    StepSeconds(0.5f);
    EXPECT_EQ(object.Position(), Vec3(4, 4));
    // The second control point is the end itself: it still arrives at full speed.
    const Path flight = Path::Bezier({0, 0}, {0, 10}, {10, 0}, {10, 0});
    EXPECT_NEAR((flight.At(0.9f) - flight.At(0.8f)).Length(), flight.Length() / 10, 0.05f);
}

TEST(Ease, StartsAtNoneAndEndsAtAll) {
    for (int i = 0; i < EASE_COUNT; ++i) {
        const Ease ease = Ease(i);
        EXPECT_NEAR(Apply(ease, 0.0001f), 0, 0.02f) << i;
        EXPECT_NEAR(Apply(ease, 0.9999f), 1, 0.02f) << i;
        for (float t = 0; t < 1; t += 0.01f) // no jumps on the way
            EXPECT_LT(std::abs(Apply(ease, t + 0.01f) - Apply(ease, t)), 0.2f) << i << " at " << t;
    }
    EXPECT_EQ(NamesOf(Ease()).size(), size_t(EASE_COUNT));
    EXPECT_EQ(NamesOf(Ease())[size_t(Ease::InOutBack)].name, "in-out-back");
    // The last argument sets how far the ease swings past its end; 0.3 swings less than the
    // default.
    EXPECT_GT(Apply(Ease::OutBack, 0.6f), Apply(Ease::OutBack, 0.6f, 0.3f));
}

TEST(Curve, ReadsWhatItWrites) {
    std::string problem;
    for (const char* text :
         {"out-back", "in-back*0.3", "0:0 0.5:2 1:1", "0:0:1:-1 1:0", "0:0 1:5:out-bounce 2:0"}) {
        Curve curve, again;
        ASSERT_TRUE(ParseText(curve, text, problem)) << problem;
        // The curves are compared, not the texts, since one curve may be written in more than one
        // way.
        ASSERT_TRUE(ParseText(again, FormatText(curve), problem)) << problem;
        EXPECT_EQ(curve, again) << text;
    }
    Curve curve;
    // In turn an unknown name, a time that is no number, times that run backwards, and a key with
    // too many parts.
    for (const char* wrong : {"out-bark", "0:0 x:1", "1:0 0:1", "0:0:0:0:0"})
        EXPECT_FALSE(ParseText(curve, wrong, problem)) << wrong;

    // Keys without slopes don't swing past their values; keys at one time are a step.
    ASSERT_TRUE(ParseText(curve, "0:0 0.5:2 1:1", problem));
    for (float t = 0; t <= 1; t += 0.01f)
        EXPECT_LE(curve.At(t), 2.0001f);
    const Curve steps({{0, 0}, {0, 1}, {0.4f, 1}, {0.4f, 5}, {1, 5}});
    EXPECT_EQ(steps.At(0.2f), 1);
    EXPECT_EQ(steps.At(0.4f), 5);
}

} // namespace
} // namespace orbrush
