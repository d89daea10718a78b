#include "engine/motion/animator/animator.h"

#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/motion/animator/animator_files.h"
#include "engine/motion/animator/clip_player.h"
#include "engine/object/component_type.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

/// What clips call.
class Listener final : public Component {
public:
    std::string heard;
    void Hear(int number) { heard += std::to_string(number) + " "; }
    static void Describe(Members& members) { members.Operation("Hear", &Listener::Hear); }
};

/// The application reads the files of this test alone.
class AnimatorTest : public testing::Test {
protected:
    TemporaryFolder folder;
    LogCatcher log;
    std::unique_ptr<Application> app;
    Ref<Object> object, arm;

    void Start(const std::string& states) {
        folder.Write("animators/test.xml", "<animator>\n" + states + "\n</animator>");
        ApplicationOptions options;
        options.resources = folder.Path();
        options.saves = options.secrets = folder / "saves";
        app = std::make_unique<Application>(options);
        object = &app->world.AddScene("Test").Add("Bird");
        object->SetLocalPosition({100, 0, 0});
        arm = &object->AddChild("Arm");
    }
    Animator& Add() {
        object->SetActive(false);
        Animator& animator = object->Add<Animator>();
        animator.states = "test";
        object->SetActive(true);
        return animator;
    }
    void Run(float seconds) {
        for (int i = int(std::lround(seconds * 60)); i > 0; --i)
            app->Step();
    }
};

TEST_F(AnimatorTest, TakesItsWaysByTriggersNumbersAndEnds) {
    Start(R"(<trigger name="Touch"/> <trigger name="Die"/> <bool name="Show"/> <int name="Count" start="2"/>
        <state name="Idle" length="1" loop="true"/>
        <state name="Touched" length="0.5"/>
        <state name="Shown"/>
        <state name="Dead"/>
        <go from="Idle" to="Touched" when="Touch"/>
        <go from="Touched" to="Idle" after="end"/>
        <go from="Idle" to="Shown" when="Show=true; Count>3"/>
        <go from="Shown" to="Idle" after="0.25"/>
        <go to="Dead" when="Die"/>)");
    Animator& animator = Add();
    EXPECT_TRUE(animator.IsInitialised());
    EXPECT_EQ(animator.CurrentState(), "Idle");
    animator.SetTrigger("Touch");
    Run(0.1f);
    EXPECT_EQ(animator.CurrentState(), "Touched");
    Run(0.5f);
    EXPECT_EQ(animator.CurrentState(), "Idle") << "at its end, and the trigger is used up";

    animator.SetBool("Show", true);
    Run(0.1f);
    EXPECT_EQ(animator.CurrentState(), "Idle");
    animator.SetInt("Count", 4);
    Run(0.1f);
    EXPECT_EQ(animator.CurrentState(), "Shown");
    animator.SetBool("Show", false);
    Run(0.2f);
    EXPECT_EQ(animator.CurrentState(), "Idle");

    animator.SetTrigger("Die");
    Run(0.1f);
    EXPECT_EQ(animator.CurrentState(), "Dead");
    EXPECT_TRUE(animator.Play("Touched"));
    EXPECT_FALSE(animator.Play("Tuched"));
    EXPECT_EQ(animator.CurrentState(), "Touched");

    object->SetActive(false);
    object->SetActive(true);
    EXPECT_EQ(animator.CurrentState(), "Idle") << "shown again, it begins anew";
    animator.Play("Touched");
    animator.SetEnabled(false);
    Run(2);
    animator.SetEnabled(true);
    EXPECT_EQ(animator.CurrentState(), "Touched") << "switched off, it only stood still";
}

TEST_F(AnimatorTest, MovesThingsFromWhereTheyStandAndSetsMembers) {
    Start(R"xml(<state name="Move" length="1">
        <at x="0:0 1:10" scale="0:1 1:2"/>
        <at path="Arm" angle="0:0 1:90" active="0:true 0.75:false" alpha="0:1 1:0" Image.fillAmount="0:1 1:0:linear"/>
        <call at="0.5" do="Hear(7)"/> <call at="1" do="Bird.Hear(8)"/>
        </state> <state name="Rest"/>)xml");
    Listener& listener = object->Add<Listener>();
    Image& image = arm->Add<Image>();
    arm->Add<CanvasGroup>();
    Animator& animator = Add();
    Run(0.5f);
    EXPECT_NEAR(object->LocalPosition().x, 105, 0.01f);
    EXPECT_NEAR(object->LocalScale().x, 1.5f, 0.01f);
    EXPECT_NEAR(arm->LocalAngles().z, 45, 0.1f);
    EXPECT_NEAR(image.fillAmount, 0.5f, 0.01f);
    EXPECT_NEAR(arm->Get<CanvasGroup>()->alpha, 0.5f, 0.01f);
    EXPECT_EQ(image.color.a, 1);
    EXPECT_EQ(listener.heard, "7 ");

    object->SetLocalPosition({200, 0, 0}); // by somebody else: that is its place from now on
    Run(0.5f);
    EXPECT_EQ(object->LocalPosition().x, 210);
    EXPECT_FALSE(arm->IsActive());
    EXPECT_EQ(listener.heard, "7 8 ");

    animator.Play("Rest", 0.2f);
    Run(0.1f);
    EXPECT_NEAR(object->LocalScale().x, 1.5f, 0.05f) << "on the way back";
    Run(0.2f);
    EXPECT_EQ(object->LocalScale().x, 1);
    EXPECT_EQ(object->LocalPosition().x, 200);
    EXPECT_TRUE(log.lines.empty()) << log.lines[0];
}

TEST_F(AnimatorTest, MistakesAreToldWithTheirLines) {
    Start(
        "<state name=\"A\" length=\"1\">\n<at x=\"0;1\"/></state>\n<go from=\"A\" to=\"B\" after=\"end\"/>\n"
        "<go to=\"A\" when=\"Tuch\"/>\n<go to=\"A\"/>");
    const std::vector<std::string> problems = app->Service<AnimatorFiles>().CheckAll();
    ASSERT_EQ(problems.size(), 5u);
    EXPECT_EQ(problems[0].substr(0, 24), "animators/test.xml:3: x:");
    EXPECT_EQ(problems[1], "animators/test.xml:4: there is no state \"B\"");
    EXPECT_EQ(problems[2], "animators/test.xml:5: there is no trigger, bool or int \"Tuch\"");
    EXPECT_EQ(problems[3], "animators/test.xml:5: a way needs \"when\" or \"after\"");
    EXPECT_EQ(problems[4], "animators/test.xml:6: a way needs \"when\" or \"after\"");
}

TEST_F(AnimatorTest, AClipPlaysByItself) {
    Start("<state name=\"A\"/>");
    folder.Write("clips/hop.xml",
                 R"(<clip length="0.5"><at y="0:0 0.25:20 0.5:0"/><at path="Leg" x="0:0"/></clip>)");
    ClipPlayer& player = object->Add<ClipPlayer>();
    player.Play("hop");
    Run(0.25f);
    EXPECT_NEAR(object->LocalPosition().y, 20, 0.01f);
    EXPECT_TRUE(player.IsPlaying());
    EXPECT_TRUE(log.Saw("finds nothing at \"Leg\""));
    Run(0.25f);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_EQ(object->LocalPosition().y, 0);
}

TEST_F(AnimatorTest, AClipMovesOnAsOftenAsItSays) {
    Start("<state name=\"A\"/>");
    folder.Write("clips/rays.xml", R"(<clip length="1" every="0.5"><at y="0:0 1:20:linear"/></clip>)");
    object->Add<ClipPlayer>().Play("rays");
    for (float y : {0, 0, 10, 10, 20}) {
        EXPECT_NEAR(object->LocalPosition().y, y, 0.01f);
        Run(0.25f);
    }
}

using AnimatorDataTest = GameTest;

TEST_F(AnimatorDataTest, TheGamesOwnClipsAndAnimatorsAreSound) {
    EXPECT_EQ(app->Service<AnimatorFiles>().CheckAll(), std::vector<std::string>());
}

} // namespace
} // namespace orbrush
