#include "engine/draw/text.h"
#include "engine/ui/size_fitters.h"
#include "game/core/time_scalor.h"
#include "game/level/ending/touch_detector.h"
#include "game/level/gameplay_controller.h"
#include "game/level/level_news.h"
#include "game/spare/ui/touch/drag_and_drop.h"
#include "game/spare/ui/touch/scroll_rect_clamp.h"
#include "game/spare/ui/touch/tilt_sensor.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/touch/scroll_rect.h"
#include "game/ui/touch/scrollable_items.h"
#include "game/ui/touch/touch_input.h"
#include "game/ui/touch/touch_scroller.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class TouchScrollerTest : public ScreenTest {
protected:
    ZibTouchInputDevice& device = scene.Add("Device").Add<ZibTouchInputDevice>();
    TouchScroller& scroller = scene.Add("Scroller").Add<TouchScroller>();
    float Y() const { return scroller.scrollPosition.y; }
    void SetUp() override { TouchScroller::Enable(true); }
};

TEST_F(TouchScrollerTest, ItFollowsTheFingerAndGlidesOnAfterAFlickUntilItsTimeIsOver) {
    scroller.inertiaDuration = 2;
    Press({300, 300});
    MoveFinger({300, 300}, {300, 500}, 10);
    EXPECT_NEAR(Y(), -200, 0.01f) << "up lowers it";
    EXPECT_TRUE(TouchScroller::IsMoving());
    Release({300, 500});
    Step(10);
    const float gliding = Y();
    EXPECT_LT(gliding, -300);
    StepSeconds(2);
    const float rested = Y();
    Step(30);
    EXPECT_EQ(Y(), rested);

    Press({300, 300});
    MoveFinger({300, 300}, {300, 400}, 5);
    Step(); // rests
    const float held = Y();
    Release({300, 400});
    Step(30);
    EXPECT_EQ(Y(), held) << "no flick";
}

TEST_F(TouchScrollerTest, ItListensOnlyInItsAreaAndWhileAllowed) {
    scroller.height = 0.5f; // the upper half
    Drag({300, 100}, {300, 300});
    EXPECT_EQ(Y(), 0);
    Press({300, 900});
    MoveFinger({300, 900}, {300, 1000}, 5);
    EXPECT_NEAR(Y(), -100, 0.01f);
    Release({300, 1000});
    {
        Object& popup = scene.Add("Popup");
        popup.Add<DisableTouchScroller>();
        const float before = Y();
        Drag({300, 900}, {300, 1000});
        EXPECT_EQ(Y(), before);
        popup.Destroy();
        Step(2);
    }
    EXPECT_TRUE(TouchScroller::Enabled());
}

TEST_F(TouchScrollerTest, TheMouseWheelMovesItButNothingDoesUnderAPopUp) {
    const auto turn = [&](float notches) {
        app->input.MouseMove({300, 600});
        app->input.TurnWheel({0, notches});
        StepSeconds(1);
    };
    turn(1);
    const float notch = Y();
    EXPECT_GT(notch, 100) << "away from the player is up, as for a finger that pulls down";
    turn(-2);
    EXPECT_NEAR(Y(), -notch, 1);
    FrostOverlay::Instance()->ReportOpen(scene.Add("Popup"));
    turn(1);
    Drag({300, 300}, {300, 500});
    EXPECT_NEAR(Y(), -notch, 1);
}

TEST_F(TouchScrollerTest, AnEdgeThatItsOwnerEnforcesThrowsItBack) {
    struct Edge final : Component { // as the map does
        TouchScroller* scroller = nullptr;
        void OnLateStep() override {
            scroller->scrollPosition.y = std::max(scroller->scrollPosition.y, -250.0f);
        }
    };
    scene.Add("Owner").Add<Edge>().scroller = &scroller;
    scroller.maxFlipVelocity = 300;
    Drag({300, 300}, {300, 500});
    float highest = -250;
    for (int i = 0; i < 60; ++i) {
        Step();
        highest = std::max(highest, Y());
    }
    EXPECT_GT(highest, -245);
    EXPECT_LT(highest, -150) << "more softly than it came";
}

class TouchWidgetsTest : public ScreenTest {
protected:
    ZibScrollRect& AddScrollRect(Object& parent, const char* name, float x, float y, Vec2 size,
                                 Vec2 contentSize) {
        Object& window = AddImage(parent, name, x, y, size.x, size.y);
        Object& content = AddBox(window, "Content", 0, 0, contentSize.x, contentSize.y);
        auto& view = window.Add<ZibScrollRect>();
        view.content = &content;
        return view;
    }
};

TEST_F(TouchWidgetsTest, AStripGivesUpwardDragsToThePageAroundItAndTellsOfSwipes) {
    ZibScrollRect& page = AddScrollRect(canvas, "Page", 0, 0, {700, 800}, {700, 1600});
    ZibScrollRect& strip = AddScrollRect(*page.content, "Strip", 0, 0, {700, 400}, {1400, 400});
    strip.horizontal = true;
    strip.vertical = false;
    strip.Parent = &page;
    strip.swipe = true;
    std::string told;
    auto note = [&](const char* what) { return [&told, what](PointerData&) { told += what; }; };
    strip.onBeginDrag.Add(note("begin "));
    strip.onEndDrag.Add(note("end "));
    strip.onSwipe.Add([&](SwipeDirection direction) { told += "to" + std::to_string(int(direction)) + " "; });
    Step(2);

    const float stripStart = strip.content->AnchoredPosition().x;
    Drag({350, 350}, {350, 200});
    EXPECT_EQ(told, "");
    EXPECT_NE(page.content->AnchoredPosition().y, 0);
    EXPECT_EQ(strip.content->AnchoredPosition().x, stripStart);
    EXPECT_FALSE(strip.RouteToParent());
    page.SetNormalizedPosition({0, 0});

    struct Case {
        Vec2 way;
        int steps;
        const char* told;
    };
    const Case cases[] = {{{-200, 0}, 8, "begin to1 end "}, // the finger goes left: on to what lies right
                          {{200, 0}, 8, "begin to0 end "},
                          {{-200, 0}, 30, "begin end "}, // too slow
                          {{-55, 0}, 3, "begin end "}};  // most of it passes before it counts as a drag
    for (const Case& each : cases) {
        told.clear();
        Drag({350, 300}, Vec2{350, 300} + each.way, each.steps);
        EXPECT_EQ(told, each.told) << each.way.x << " in " << each.steps;
        Step(60);
    }
}

TEST_F(TouchWidgetsTest, ThePlayersOwnRowStaysAtTheEdgeWhileItIsFurtherDown) {
    ZibScrollRect& view = AddScrollRect(canvas, "View", 0, 0, {500, 723}, {500, 2000});
    Object& row = AddImage(*view.content, "Row", 0, 0, 500, 100);
    Object& pinned = AddImage(canvas, "Pinned", 0, 0, 500, 100);
    auto& clamp = canvas.Add<ScrollRectClamp>();
    clamp.Content = view.content;
    clamp.Reference = &row;
    clamp.ClampedButton = &pinned;
    clamp.ClampingScrollRect = &view;
    clamp.Rank = 10;
    for (auto [y, isShown] : {std::pair{0.0f, true}, {619.0f, true}, {620.0f, false}, {900.0f, false}}) {
        view.content->SetAnchoredPosition({0, y});
        clamp.CheckClamping();
        EXPECT_EQ(pinned.IsActive(), isShown) << y;
    }
}

TEST_F(TouchWidgetsTest, AListKeepsTheRowsThatItHas) {
    ZibScrollRect& view = AddScrollRect(canvas, "View", 0, 0, {500, 400}, {500, 400});
    Object& row = AddBox(*view.content, "Row", 0, 0, 500, 100);
    row.Add<Text>();
    auto& item = row.Add<ScrollableItemUI>();
    item.txt = &row.Add<ZibText>();
    auto& list = view.GetObject().Add<ScrollableItemsManager>();
    EXPECT_FALSE(row.IsActive()) << "the model itself is hidden";

    list.Show({{{}, "a"}, {{}, "b"}, {{}, "c"}});
    list.Show({{{}, "x"}});
    ASSERT_EQ(list.SpawnedItems().size(), 3u);
    std::string shown;
    for (auto& each : list.SpawnedItems())
        shown += each->GetObject().IsActive() ? each->txt->Get() : "-";
    EXPECT_EQ(shown, "xbc");
}

TEST_F(TouchWidgetsTest, AnIconIsCarriedToWhereItMayBeDropped) {
    Object& icon = AddImage(canvas, "Icon", 0, 0, 100, 100);
    auto& drag = icon.Add<DragGameObj>();
    Object& other = AddImage(canvas, "Other", 0, 200, 100, 100);
    Object& basket = AddImage(canvas, "Basket", 400, 400, 200, 200);
    auto& drop = basket.Add<DropGameObj>();
    drop.containerImage = basket.Get<Image>();
    drop.OnEnabled();
    std::string told;
    drop.objectEntered.Add([&](Ref<DragGameObj>) { told += "entered "; });
    drop.objectExited.Add([&](Ref<DragGameObj>) { told += "left "; });
    drop.objectDropped.Add([&](Ref<DragGameObj> dropped) { told += dropped->GetObject().name; });

    Press({50, 50});
    MoveFinger({50, 50}, {500, 500}, 10);
    ASSERT_TRUE(drag.DraggingIcon());
    EXPECT_EQ(drag.DraggingIcon()->LocalRect().Size(), Vec2(50, 50));
    EXPECT_EQ(basket.Get<Image>()->color, drop.highlightColor);
    MoveFinger({500, 500}, {300, 300}, 5);
    EXPECT_EQ(basket.Get<Image>()->color, WHITE);
    MoveFinger({300, 300}, {500, 500}, 5);
    Release({500, 500});
    EXPECT_EQ(told, "entered left entered Icon");
    EXPECT_EQ(basket.Get<Image>()->color, WHITE);
    Step();
    EXPECT_FALSE(drag.DraggingIcon());

    told.clear();
    Drag({50, 250}, {500, 500}); // one that nobody may carry
    EXPECT_EQ(told, "");
    EXPECT_TRUE(other.IsActive());

    Press({50, 50});
    MoveFinger({50, 50}, {200, 200}, 3);
    app->SetInBackground(true);
    app->SetInBackground(false);
    Step();
    EXPECT_FALSE(drag.DraggingIcon()) << "while the game was away, the finger has left";
}

TEST_F(TouchWidgetsTest, TapsHurryTheEndOfALevelAlong) {
    auto& level = scene.Add("Level").Add<GameplayController>();
    scene.Add("Detector").Add<TouchDetector>();
    TimeScalor& time = *TimeScalor::Instance();
    time.IstimeScalingEnable = true;
    Tap({300, 300});
    EXPECT_FALSE(level.showUIWithoutAnimation) << "it still goes on";

    level.gameEnded = true;
    const int show = LevelNews::MayHurry.Add([](bool& may) { may = false; });
    Tap({300, 300});
    EXPECT_FALSE(level.canSkipStarAnimation) << "somebody has something to show";
    LevelNews::MayHurry.Remove(show);
    Step(20);
    Tap({300, 300});
    EXPECT_TRUE(level.showUIWithoutAnimation && level.canSkipStarAnimation);
    EXPECT_FLOAT_EQ(app->clock.timeScale, 2.2f);

    auto skipsAgain = [&](Vec2 place) {
        time.SetAnimationSpeed(1);
        Tap(place);
        return app->clock.timeScale > 1;
    };
    EXPECT_TRUE(skipsAgain({308, 304})) << "a quick second tap nearby";
    EXPECT_FALSE(skipsAgain({400, 300}));
    Step(20);
    EXPECT_TRUE(skipsAgain({400, 300})) << "it counts as a first one again";
}

TEST_F(TouchWidgetsTest, ADeviceThatLiesStillHasNoDirection) {
    auto& sensor = scene.Add("Sensor").Add<InputTiltSensor>();
    Step();
    EXPECT_EQ(sensor.getNormAcceleration(), Vec3());
    app->input.acceleration = {0, -2, 0};
    Step(10);
    EXPECT_NEAR(sensor.GetVertical(), -2.86f, 0.01f);
}

} // namespace
} // namespace orbrush
