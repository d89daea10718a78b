#include "engine/draw/camera.h"
#include "game/spare/ui/popup/spare_popups.h"
#include "game/spare/ui/tutorial/tutorial_parts.h"
#include "game/ui/input/small_buttons.h"
#include "game/ui/tutorial/tutorial_overlay.h"
#include "tests/game/ui/popup_fixture.h"

namespace orbrush {
namespace {

class Tutorial : public PopupTest {
protected:
    TutorialOverlay& overlay = Place<TutorialOverlay>("TutorialOverlay");
    int clicks = 0;
    ZibButtonInteractable& target = AddTarget();

    ZibButtonInteractable& AddTarget() {
        Object& box = AddImage(canvas, "Target", 300, 300, 100, 100);
        box.Add<Button>();
        ZibButtonInteractable& button = box.Add<ZibButtonInteractable>();
        button.AddOnClick([this] { ++clicks; });
        Step();
        return button;
    }
    void Show(bool autoFire, bool large = false) {
        overlay.Show({.position = target.GetObject().Position(),
                      .button = &target,
                      .large = large,
                      .autoFire = autoFire});
        Step();
    }
};

TEST_F(Tutorial, OnlyTheControlInTheLightCanBePressed) {
    Object& other = AddImage(canvas, "Other", 500, 300, 100, 100);
    other.Add<Button>();
    Show(false);
    EXPECT_FALSE(CanPress(other));
    ScreenTest::Tap({350, 350});
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(overlay.tutorialPanel->IsActive());
    Step();
    EXPECT_TRUE(CanPress(other));
}

TEST_F(Tutorial, TheHandStaysInThePicture) {
    const Ref<Object> hand = overlay.duplicateBtn->GetObject().Find("Hand");
    for (const float x : {0.1f, 0.5f, 0.94f}) {
        overlay.Show(
            {.position = Camera::Main()->PixelsToWorld({x * App().ScreenSize().x, 300}), .button = &target});
        Step();
        EXPECT_EQ(hand->LocalScale().x<0, x> 0.9f) << x;
    }
}

TEST_F(Tutorial, WhoWaitsIsHelpedOnceAndOnlyWithWhatIsShown) {
    Show(true);
    StepSeconds(9.5);
    EXPECT_EQ(clicks, 0);
    StepSeconds(1);
    EXPECT_EQ(clicks, 1);

    Show(true);
    StepSeconds(5);
    Show(false, true); // takes the help of the first with it
    StepSeconds(11);
    EXPECT_EQ(clicks, 1);
    SparePopups::ShowInPopupLayer({.button = &target, .autoFire = true});
    overlay.Hide();
    StepSeconds(11);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Tutorial, TheHandStandsAroundWhatItPointsAt) {
    PointingHand& hand = scene.Add("Hand").Add<PointingHand>();
    hand.center = &scene.Add("Center");
    hand.center->SetPosition({1, 1});
    hand.Set(90, 2);
    Step(2);
    EXPECT_NEAR(hand.GetObject().Position().y, 3, 1e-5f);
    EXPECT_NEAR(hand.GetObject().Up().y, -1, 1e-5f);
}

} // namespace
} // namespace orbrush
