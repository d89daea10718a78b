/*
 * Drives the kit's buttons, toggles, sliders and text fields as a player would, and checks both
 * what they report and what they show. Make builds an element from its template and runs a step,
 * so that it is laid out before MiddleOf says where to touch it. Keys and text go in through
 * app->input and reach a field only while it has the focus. The last test covers CanPress, which
 * names the reason why a thing can't be pressed.
 */
#include "engine/draw/text.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/press_check.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

/// The kit's own elements, as a screen has them.
class WidgetsTest : public ScreenTest {
protected:
    Object& Make(const std::string& kind, float x, float y) {
        Ref<Object> object = app->templates.Make("kit/" + kind, &canvas);
        object->SetAnchoredPosition({x, y}); // from the middle
        Step();
        return *object;
    }
    void TapOn(const Object& object) { Tap(MiddleOf(object)); }
    // The type needs its namespace, since within the class the plain name means this method. The
    // key is up again before the steps run, so a press shorter than a step must still be noticed.
    void Key(orbrush::Key key, bool shift = false, bool control = false) {
        app->input.KeyDown(key, shift, control);
        app->input.KeyUp(key);
        Step(2);
    }
    void Type(const std::string& text) {
        app->input.TypeText(text);
        Step();
    }
};

TEST_F(WidgetsTest, AButtonShowsThatItIsPressedAndThatItCantBe) {
    Object& object = Make("button-green", 0, 0);
    auto& button = *object.Get<Button>();
    int clicks = 0;
    button.click.Add([&] { ++clicks; });
    Object& face = *object.Find("Face");
    const float height = face.GetLayout().position.y;

    Press({360, 640});
    EXPECT_EQ(button.ShownLook(), Selectable::Look::Pressed);
    // The face sinks by 7 while pressed and comes back as soon as the finger is beside the button,
    // even before the release.
    EXPECT_EQ(face.GetLayout().position.y, height - 7);
    MoveFinger({360, 640}, {360, 900}, 2);
    EXPECT_NE(button.ShownLook(), Selectable::Look::Pressed) << "a finger beside it won't click it";
    EXPECT_EQ(face.GetLayout().position.y, height);
    Release({360, 900});
    EXPECT_EQ(clicks, 0);
    TapOn(object);
    EXPECT_EQ(clicks, 1);

    button.interactable = false;
    Step();
    EXPECT_EQ(button.ShownLook(), Selectable::Look::Disabled);
    TapOn(object);
    EXPECT_EQ(clicks, 1);
    button.Click();
    EXPECT_EQ(clicks, 2) << "by code it always works";
    button.interactable = true;
    Step();
    // Once the button can be used again no substitute sprite may remain, or the image wouldn't
    // show its own.
    EXPECT_FALSE(object.Get<Image>()->overrideSprite);
}

TEST_F(WidgetsTest, OneToggleOfAGroupIsOn) {
    auto& group = canvas.Add<ToggleGroup>();
    std::string told;
    Ref<Toggle> toggles[3];
    for (int i = 0; i < 3; ++i) {
        toggles[i] = Make("toggle", 0, float(i) * 100).Get<Toggle>();
        toggles[i]->valueChanged.Add([&told, i](bool on) { told += std::to_string(i) + (on ? "+" : "-"); });
    }
    TapOn(toggles[1]->GetObject());
    TapOn(toggles[1]->GetObject());
    EXPECT_EQ(std::exchange(told, ""), "1+1-");
    for (Ref<Toggle>& toggle : toggles) {
        // The toggles were already enabled when they were made, so each is disabled and enabled
        // again with its group set.
        toggle->group = &group;
        toggle->SetEnabled(false);
        toggle->SetEnabled(true);
    }
    TapOn(toggles[0]->GetObject());
    TapOn(toggles[2]->GetObject());
    TapOn(toggles[2]->GetObject());
    // The toggle that goes off tells before the one that comes on. The second tap on toggle 2
    // tells nothing, because within a group the chosen one can't be tapped off.
    EXPECT_EQ(told, "0+0-2+");
    EXPECT_EQ(group.Chosen(), toggles[2]);
    EXPECT_TRUE(toggles[2]->mark->IsActive());
    EXPECT_FALSE(toggles[0]->mark->IsActive());
}

TEST_F(WidgetsTest, ASliderFollowsTheFinger) {
    Object& object = Make("slider", 0, 0); // 400 wide, its knob runs from 188 to 532
    auto& slider = *object.Get<Slider>();
    std::vector<float> told;
    slider.maximum = 4;
    slider.wholeNumbers = true;
    slider.valueChanged.Add([&](float value) { told.push_back(value); });
    // The knob's way of 344 has 86 for each whole number. 280 lies 92 along it, which rounds to 1,
    // and 700 is beyond the end and gives 4. Ten moves yield four notices, since only a changed
    // value is told, and leaving the slider's height doesn't end the drag.
    Drag({280, 640}, {700, 700}, 10);
    EXPECT_EQ(told, (std::vector<float>{1, 2, 3, 4}));
    EXPECT_NEAR(MiddleOf(*slider.knob).x, 532, 1);

    auto& bar = *Make("progress-bar", 0, 200).Get<ProgressBar>();
    bar.maximum = 10;
    bar.SetValue(5);
    EXPECT_NEAR(bar.fill->LocalRect().width, 174, 0.1f);
    // By its share the fill would be 3.48 wide, but it isn't drawn narrower than 28.
    bar.SetValue(0.1f);
    EXPECT_EQ(bar.fill->LocalRect().width, 28) << "its ends are round";
    // With a second argument the fill gets there over time, so steps have to run before it is
    // measured.
    bar.SetValue(10, 0.5f);
    Step(40);
    EXPECT_NEAR(bar.fill->LocalRect().width, 348, 0.1f);
}

TEST_F(WidgetsTest, ATextFieldTakesWhatIsTyped) {
    using enum orbrush::Key;
    Object& object = Make("text-field", 0, 0);
    auto& field = *object.Get<InputField>();
    std::string submitted, ended;
    field.submitted.Add([&](std::string text) { submitted = text; });
    field.editEnded.Add([&](std::string text) { ended += text + "|"; });

    Type("nobody listens");
    EXPECT_EQ(field.Text(), "");
    TapOn(object);
    Type("Zoë");
    // The line break at the end isn't taken into a field of one line.
    Type("ก็ 😀\n");
    EXPECT_EQ(field.Text(), "Zoëก็ 😀");
    EXPECT_EQ(field.label->text, field.Text());
    EXPECT_FALSE(field.placeholder->GetObject().IsActive());
    Key(Backspace);
    Key(Backspace);
    // The Thai letter and the sign above it are two code points, yet go together. The two presses
    // before took the emoji and the space.
    Key(Backspace); // a letter with its mark
    EXPECT_EQ(field.Text(), "Zoë");
    Key(Left);
    Type("-");
    Key(Home);
    Key(Delete);
    EXPECT_EQ(field.Text(), "o-ë");

    // The caret is at the start after Home and Delete, so End with shift selects the whole text,
    // which is then cut and pasted twice.
    Key(End, true);
    Key(X, false, true);
    EXPECT_EQ(field.Text(), "");
    EXPECT_TRUE(field.placeholder->GetObject().IsActive());
    Key(V, false, true);
    Key(V, false, true);
    EXPECT_EQ(field.Text(), "o-ëo-ë");
    Key(Enter);
    EXPECT_EQ(submitted, "o-ëo-ë");
    EXPECT_FALSE(field.IsFocused());

    TapOn(object);
    Tap({10, 10});
    Type("x");
    // Enter and the tap elsewhere each end the editing once, and the x typed afterwards goes
    // nowhere.
    EXPECT_EQ(ended, "o-ëo-ë|o-ëo-ë|");

    TapOn(object);
    // Pressed without Key, which would let go at once: whether the key still counts as held is the
    // point. The field uses up the first Escape, and only a new press gets past it.
    app->input.KeyDown(Escape);
    Step(2);
    EXPECT_FALSE(field.IsFocused());
    EXPECT_FALSE(app->input.IsHeld(Escape)) << "it left the field, not the screen";
    app->input.KeyUp(Escape);
    app->input.KeyDown(Escape);
    Step(2);
    EXPECT_TRUE(app->input.IsHeld(Escape));
}

TEST_F(WidgetsTest, ATextFieldCanHaveSeveralLines) {
    using enum orbrush::Key;
    Object& object = Make("text-field", 0, 0);
    object.SetSize({400, 300});
    auto& field = *object.Get<InputField>();
    field.label->wrap = true;
    field.SetText("one two three four five six seven eight nine ten");
    field.Focus();
    Step();
    // Focus put the caret at the end, so Up leads into the line above, and the mark lands inside
    // the text.
    Key(Up);
    Type("|");
    EXPECT_GT(field.Text().find('|'), 10u);
    EXPECT_LT(field.Text().find('|'), 40u);
    Key(Down);
    Key(Down); // there is none below the last
    Type("!");
    EXPECT_EQ(field.Text().back(), '!');

    const Vec2 middle = MiddleOf(object);
    // The field is 400 x 300, so the drag runs from 10 units inside its upper left corner to 10
    // inside the lower right one and takes in all the lines.
    Drag(middle + Vec2{-190, 140}, middle + Vec2{190, -140});
    Type("x");
    EXPECT_EQ(field.Text(), "x") << "all of it was chosen";
}

TEST_F(WidgetsTest, ATextFieldTakesOnlyWhatMayStandInIt) {
    struct Case {
        ContentType type;
        int limit;
        std::string typed, taken;
    };
    Object& object = Make("text-field", 0, 0);
    auto& field = *object.Get<InputField>();
    // A limit of 0 means none. The limit counts UTF-16 units, in which the emoji takes two: "abc"
    // and the emoji would make 5, so the emoji is left out whole, while é, emoji and x make
    // exactly 4. In an integer a minus is taken only at the front, which is why the second one is
    // dropped.
    for (const Case& each :
         {Case{ContentType::Integer, 0, "-1a2-3", "-123"}, Case{ContentType::Email, 0, "a b@c.d;é", "ab@c.d"},
          Case{ContentType::Standard, 4, "abcdef", "abcd"}, Case{ContentType::Standard, 4, "abc😀", "abc"},
          Case{ContentType::Standard, 4, "é😀x", "é😀x"}, Case{ContentType::Standard, 0, "a\tb", "ab"}}) {
        field.contentType = each.type;
        field.characterLimit = each.limit;
        field.SetText("");
        field.Focus();
        Type(each.typed);
        EXPECT_EQ(field.Text(), each.taken);
    }
    field.contentType = ContentType::Integer;
    field.SetText("10");
    // Gives up the focus, so that the tap begins a new edit; that selects the old number, and the
    // 5 replaces it.
    field.EndEdit();
    TapOn(object);
    Type("5");
    EXPECT_EQ(field.Text(), "5") << "a number is written anew";
}

TEST_F(WidgetsTest, WhetherAThingCanBePressed) {
    Object& button = Make("button-green", 0, 0);
    Object& label = *button.FindBelow("Label");
    label.Get<Text>()->SetText("Play");
    Step();
    EXPECT_TRUE(CanPress(button)) << CanPress(button).problem;
    EXPECT_TRUE(CanPress(label)) << CanPress(label).problem;
    EXPECT_NEAR(MiddleOf(button).y, 640, 0.01f);

    button.Get<Button>()->interactable = false;
    // The label has no handler of its own and is judged by the button around it. No step is needed
    // for the answer to change.
    EXPECT_EQ(CanPress(label).problem, "is switched off");
    button.Get<Button>()->interactable = true;

    Object& cover = AddImage(canvas, "Cover", 0, 0, 720, 1280);
    Step();
    // The cover is a later child over the whole screen. Being a plain image, it stops touches
    // without answering them.
    EXPECT_EQ(CanPress(button).problem, "is covered by Canvas/Cover");
    EXPECT_EQ(CanPress(cover).problem, "answers no touches");
    cover.SetActive(false);
    Step();
    EXPECT_TRUE(CanPress(button));

    button.SetAnchoredPosition({360, 0}); // half of it beyond the edge
    Step();
    EXPECT_TRUE(CanPress(button));
    // The middle is that of the visible part. The button is 280 wide with its centre on the edge
    // at 720, so 580 to 720 can be seen, and halfway is 650.
    EXPECT_NEAR(MiddleOf(button).x, 650, 0.01f);
    button.SetAnchoredPosition({600, 0});
    Step();
    EXPECT_EQ(CanPress(button).problem, "is outside of what can be seen");
    button.SetActive(false);
    // It is still beyond the edge as well, but being inactive is the reason given first.
    EXPECT_EQ(CanPress(button).problem, "is not shown");
}

} // namespace
} // namespace orbrush
