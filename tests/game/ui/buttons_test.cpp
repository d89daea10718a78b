#include "engine/ui/toggle.h"
#include "game/spare/ui/input/delayed_escape.h"
#include "game/spare/ui/input/zib_toggle.h"
#include "game/ui/input/quit_game.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/input/toggles.h"
#include "game/ui/popup/dialog.h"
#include "platform/browser/browser.h"
#include "tests/game/ui/popup_fixture.h"

namespace orbrush {
namespace {

struct Listener : Component, IEscape {
    int heard = 0;
    void Escaped() override { ++heard; }
    void OnEnabled() override { ZibEscape::Instance()->Add(this); }
    void OnDisabled() override { ZibEscape::Instance()->Remove(this); }
};

class Buttons : public PopupTest {
protected:
    template <class T = ZibButtonInteractable> T& AddButton(const std::string& name, float x = 100) {
        Object& box = AddImage(canvas, name, x, 100, 100, 100);
        box.Add<Button>();
        return box.Add<T>();
    }
    void PressBackKey() {
        app->input.KeyDown(Key::Escape);
        Step();
        app->input.KeyUp(Key::Escape);
        StepSeconds(0.7);
    }
};

TEST_F(Buttons, TheBackKeyGoesToTheNewestHandlerOnly) {
    Listener &a = scene.Add("a").Add<Listener>(), &b = scene.Add("b").Add<Listener>();
    app->input.KeyDown(Key::Escape);
    Step();
    EXPECT_EQ(b.heard, 0) << "the key that opened a screen doesn't close it";
    app->input.KeyUp(Key::Escape);
    StepSeconds(0.7);
    PressBackKey();
    EXPECT_EQ(std::pair(a.heard, b.heard), std::pair(0, 1));
    Object& silence = scene.Add("silence");
    silence.Add<DisableZibEscape>();
    PressBackKey();
    EXPECT_EQ(std::pair(a.heard, b.heard), std::pair(0, 1));
    silence.SetActive(false);
    b.GetObject().Destroy();
    Step();
    PressBackKey();
    EXPECT_EQ(a.heard, 1);

    app->input.KeyDown(Key::Escape); // and is held
    StepSeconds(1.5);
    EXPECT_EQ(a.heard, 4);
    ZibEscape::Instance()->Disable();
    StepSeconds(5);
    EXPECT_EQ(a.heard, 4);
    StepSeconds(6);
    EXPECT_GT(a.heard, 4) << "a forgotten Disable ends by itself";
}

TEST_F(Buttons, ALateBlockerLetsTheKeyThroughAtFirst) {
    Listener& below = scene.Add("below").Add<Listener>();
    StepSeconds(0.7);
    Object& blocker = scene.Add("blocker");
    blocker.Add<DisableZibEscapeDelayed>();
    app->input.KeyDown(Key::Escape);
    Step();
    EXPECT_EQ(below.heard, 1);
    StepSeconds(1);
    EXPECT_EQ(below.heard, 1);
    blocker.SetActive(false);
    blocker.SetActive(true);
    blocker.SetActive(false); // before its time
    StepSeconds(1);
    EXPECT_GT(below.heard, 1);
}

TEST_F(Buttons, OneTapIsOneClickAlsoWhilePlayIsStopped) {
    app->clock.timeScale = 0;
    ZibButtonInteractable& button = AddButton("Button");
    int clicks = 0;
    button.AddOnClick([&] { ++clicks; });
    const int second = button.AddOnClick([&] { ++clicks; });
    Tap(*button);
    ScreenTest::Tap({150, 150});
    EXPECT_EQ(clicks, 2);
    EXPECT_NE(button.GetObject().Get<Button>()->ShownLook(), Selectable::Look::Disabled);
    StepSeconds(0.5);
    button.RemoveOnClick(second);
    Tap(*button);
    EXPECT_EQ(clicks, 3);
    button.SetInteractable(false);
    StepSeconds(1);
    EXPECT_FALSE(button.IsInteractable()) << "the end of the lock doesn't switch it on";

    scene.Add("Bare").Add<ZibButtonBase>();
    EXPECT_TRUE(log.Saw("Bare - please attach button"));
}

TEST_F(Buttons, TheBackKeyPressesACrossUnlessItWasJustTapped) {
    ZibEscapeButton& cross = AddButton<ZibEscapeButton>("Cross");
    int clicks = 0;
    cross.AddOnClick([&] { ++clicks; });
    StepSeconds(0.7);
    Tap(*cross);
    app->input.KeyDown(Key::Escape);
    Step();
    EXPECT_EQ(clicks, 1);
    StepSeconds(0.8);
    EXPECT_EQ(clicks, 2);
}

TEST_F(Buttons, ACopyPressesItsButtonOnlyWhenThatCanBePressed) {
    ZibButtonInteractable& real = AddButton("Real");
    DuplicateButton& copy = AddButton<DuplicateButton>("Copy", 300);
    copy.dupButton = &real;
    int clicks = 0;
    real.AddOnClick([&] { ++clicks; });
    real.SetInteractable(false);
    Tap(*copy);
    EXPECT_EQ(clicks, 0);
    real.SetInteractable(true);
    StepSeconds(0.6);
    copy.addDelay = true;
    Tap(*copy);
    EXPECT_EQ(clicks, 0);
    StepSeconds(0.5);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Buttons, TogglesShowTheirSide) {
    Object& box = AddImage(canvas, "Switch", 100, 100, 100, 100);
    box.Add<Toggle>();
    Object &on = box.AddChild("on"), &off = box.AddChild("off");
    ZibToggle& toggle = box.Add<ZibToggle>();
    toggle.onObj = &on;
    toggle.offObj = &off;
    toggle.SetToggle(false);
    Tap(box);
    EXPECT_TRUE(on.IsActive() && !off.IsActive());

    CustomToggle& card = canvas.AddChild("Card").Add<CustomToggle>();
    std::vector<bool> heard;
    card.toggleDelegate.Add([&](bool state) { heard.push_back(state); });
    card.SetToggle(true, false);
    card.Flip();
    EXPECT_EQ(heard, std::vector<bool>{false});
}

TEST_F(Buttons, TheBackKeyOfTheHomeScreenAsksBeforeItEndsTheGame) {
    Place<ZibDialog>("ZibDialog");
    QuitGame& quit = scene.Add("Home").Add<QuitGame>();
    StepSeconds(0.7);
    PressBackKey();
    Ref<ZibExitDialogUI> question = app->world.Find<ZibExitDialogUI>();
    ASSERT_TRUE(question);
    Tap(Answer(*question, "No"));
    StepSeconds(0.5);
    EXPECT_FALSE(app->IsQuitting());
    PressBackKey();
    question = app->world.Find<ZibExitDialogUI>();
    Tap(Answer(*question, "Yes"));
    EXPECT_TRUE(app->IsQuitting());

    quit.OpenDevPage();
    EXPECT_EQ(app->Service<Browser>().Opened().size(), 1);
    EXPECT_FALSE(app->Service<Browser>().Open("file:///etc/passwd"));
}

} // namespace
} // namespace orbrush
