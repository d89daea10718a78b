#include "game/spare/ui/popup/spare_popups.h"
#include "game/ui/layout/borders.h"
#include "game/ui/layout/offsets.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/plane_tweener.h"
#include "game/ui/popup/pop_ups.h"
#include "game/ui/popup/tween_me_non_ui.h"
#include "game/ui/popup/tween_size.h"
#include "platform/crash_reports/crash_reports.h"
#include "tests/game/ui/popup_fixture.h"

namespace orbrush {
namespace {

class PopupEffects : public PopupTest {
protected:
    PlaneTweener& AddPanel(const std::string& name, TweenMe::ShowEffect effect = TweenMe::Scale0to1) {
        Object& box = canvas.AddChild(name);
        box.SetActive(false);
        box.SetLayout({.position = {0, 40}, .sizeDelta = {300, 200}});
        PlaneTweener& panel = box.Add<PlaneTweener>();
        panel.showEffect = effect;
        panel.reportToFrostOverlay = true;
        return panel;
    }
    std::string Order() const {
        std::string names;
        for (size_t i = 0; i < canvas.ChildCount(); ++i)
            names += canvas.Child(i).name.substr(0, 1);
        return names;
    }
    Object& Frost() { return FrostOverlay::Instance()->GetObject(); }
};

TEST_F(PopupEffects, APanelSlidesInFromItsSideAndBackWhilePlayIsStopped) {
    PlaneTweener& panel = AddPanel("Panel", TweenMe::FromRight);
    panel.offsetTween = 50;
    app->clock.timeScale = 0;
    bool isShown = false;
    panel.Show([&] { isShown = true; });
    EXPECT_FALSE(panel.GetObject().IsActive()) << "one that was never seen comes a frame later";
    Step();
    EXPECT_EQ(panel.GetObject().AnchoredPosition(), (Vec2{350, 40}));
    StepSeconds(0.45);
    EXPECT_EQ(panel.GetObject().AnchoredPosition(), (Vec2{0, 40}));
    EXPECT_TRUE(isShown);

    panel.CloseDestroy();
    StepSeconds(0.2);
    ASSERT_TRUE(canvas.Find("Panel"));
    EXPECT_GT(panel.GetObject().AnchoredPosition().x, 100);
    StepSeconds(0.15);
    EXPECT_FALSE(canvas.Find("Panel"));
}

/// Also one that was kept, and is opened once more.
TEST_F(PopupEffects, CrashReportsNameTheWindowThatWasOpenedLast) {
    PlaneTweener &shop = AddPanel("Shop"), &settings = AddPanel("Settings");
    for (PlaneTweener* window : {&shop, &settings, &shop}) {
        window->Show();
        StepSeconds(0.5);
        EXPECT_EQ(app->Service<CrashReports>().Keys().at("LastWindow"), window->GetObject().Path());
        window->Close();
        StepSeconds(0.5);
    }
}

TEST_F(PopupEffects, APopUpIsKeptAndMadeAnewOnceItClosesForGood) {
    const auto show = [this] { return PopUps::Show(ObjectTemplate("kit/popup"), canvas); };
    const Ref<Object> first = show();
    StepSeconds(0.5);
    first->Get<PlaneTweener>()->Close();
    StepSeconds(0.5);
    EXPECT_TRUE(show() == first);
    StepSeconds(0.5);
    show();
    Step();
    EXPECT_EQ(first->LocalScale(), (Vec3{1, 1, 1})) << "one that is open doesn't come once more";
    first->Get<PlaneTweener>()->CloseDestroy();
    const Ref<Object> second = show(); // while the first one is still seen
    StepSeconds(0.5);
    EXPECT_FALSE(first);
    EXPECT_TRUE(second && second->IsActive());
}

TEST_F(PopupEffects, ACloseInMidShowStartsFromTheFullPanel) {
    PlaneTweener& panel = AddPanel("Panel");
    int shown = 0, closed = 0;
    panel.Show([&] { ++shown; });
    StepSeconds(0.2);
    panel.Close([&] { ++closed; });
    EXPECT_EQ(panel.GetObject().LocalScale().x, 1);
    StepSeconds(0.4);
    EXPECT_EQ(std::pair(shown, closed), std::pair(0, 1));
    EXPECT_FALSE(panel.GetObject().IsActive());
}

TEST_F(PopupEffects, TheBackdropFillsAWindowThatBecomesNarrow) {
    Object& room = canvas.AddChild("Room");
    Stretch(room);
    room.Add<iPhoneXContainer>();
    FrostOverlay::Instance()->ReportOpen(room.AddChild("PopUp"));
    app->Resize({400, 1040});
    EXPECT_LT(room.LocalRect().height, canvas.LocalRect().height);
    EXPECT_EQ(Frost().LocalRect().Size(), canvas.LocalRect().Size());
}

TEST_F(PopupEffects, TheBackdropLiesRightBelowTheNewestPanel) {
    PlaneTweener &a = AddPanel("A"), &b = AddPanel("B"), &c = AddPanel("C");
    a.Show();
    b.Show();
    Step(2);
    EXPECT_EQ(Order(), "AFBC");
    c.Show();
    EXPECT_EQ(Order(), "ABFC");
    b.Close();
    EXPECT_EQ(Order(), "ABFC") << "an older one that goes changes nothing";
    c.Close();
    EXPECT_EQ(Order().substr(0, 2), "FA");
    a.Close();
    StepSeconds(0.1);
    EXPECT_TRUE(Frost().IsActive());
    EXPECT_LT(Frost().Get<CanvasGroup>()->alpha, 0.6f);
    StepSeconds(0.15);
    EXPECT_FALSE(Frost().IsActive());
    EXPECT_EQ(Order(), "ABC");
}

TEST_F(PopupEffects, TheBackdropKeepsTouchesFromOlderPanelsAndOutlivesDestroyedOnes) {
    PlaneTweener &a = AddPanel("A"), &b = AddPanel("B"), &c = AddPanel("C");
    for (PlaneTweener* panel : {&a, &b, &c})
        panel->Show();
    Step(2);
    b.GetObject().Destroy();
    Step();
    c.Close();
    EXPECT_EQ(Order().substr(0, 2), "FA") << "the dead one is passed over";
    a.GetObject().Destroy();
    StepSeconds(0.3);
    EXPECT_FALSE(Frost().IsActive()) << "nothing is left that would ever lift it";
}

TEST_F(PopupEffects, APanelThatIsClosedWhileItOpensDarkensNothing) {
    PlaneTweener& panel = AddPanel("A");
    panel.Show();
    StepSeconds(0.1);
    const float shown = Frost().Get<CanvasGroup>()->alpha;
    EXPECT_LT(shown, 0.4f);
    panel.Close();
    Step();
    EXPECT_LT(Frost().Get<CanvasGroup>()->alpha, shown);
}

TEST_F(PopupEffects, AScreenThatIsLeftWhileItsPanelClosesComesBackBright) {
    Object& page = canvas.AddChild("Page");
    PlaneTweener& panel = AddPanel("A");
    panel.GetObject().SetParent(&page);
    panel.Show();
    StepSeconds(0.5);
    panel.Close();
    Step();
    page.SetActive(false);
    StepSeconds(0.5);
    page.SetActive(true);
    StepSeconds(0.5);
    EXPECT_FALSE(Frost().IsActiveInTree());
}

TEST_F(PopupEffects, AReportDuringTheFadeOutBringsTheBackdropBack) {
    PlaneTweener &a = AddPanel("A"), &b = AddPanel("B");
    a.Show();
    Step(2);
    a.Close();
    StepSeconds(0.1);
    b.Show();
    StepSeconds(0.5);
    EXPECT_TRUE(Frost().IsActive());
    EXPECT_EQ(Frost().Get<CanvasGroup>()->alpha, 1);
    FrostOverlay::Instance()->ResetFrostOverlay(); // before a scene goes
    EXPECT_FALSE(Frost().GetParent());
    b.Close();
    Step();
    EXPECT_FALSE(Frost().IsActive());
}

TEST_F(PopupEffects, SizesAndThingsOfTheWorldTweenToo) {
    TweenSize& bar = AddBox(canvas, "Bar", 0, 0, 10, 30).Add<TweenSize>();
    bar.start = 20;
    bar.final = 200;
    bar.time = 0.5f;
    bar.Initialize();
    bool done = false;
    EXPECT_EQ(bar.Show(false, [&] { done = true; }), 0);
    EXPECT_TRUE(done && SparePopups::IsVisible(bar));
    EXPECT_EQ(bar.Hide(true), 0.5f);
    StepSeconds(0.6);
    EXPECT_FALSE(SparePopups::IsVisible(bar));

    Object& object = scene.Add("Star");
    object.SetActive(false);
    TweenMeNonUI& star = object.Add<TweenMeNonUI>();
    star.showEffect = TweenMeNonUI::Position;
    star.endPos = {1, 0, 0};
    star.loop = star.loopPingpong = true;
    star.showOnEnable = true;
    object.SetActive(true);
    StepSeconds(0.6);
    EXPECT_NEAR(star.GetObject().LocalPosition().x, 0.5f, 0.06f) << "on its way back";
    done = false;
    star.Close([&] { done = true; });
    Step();
    EXPECT_TRUE(done) << "nobody waits for ever";
}

} // namespace
} // namespace orbrush
