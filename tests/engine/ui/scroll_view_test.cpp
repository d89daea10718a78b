/*
 * Checks how a scroll view moves its content by finger, flick, wheel and code. The fixture builds
 * the list before each test and lets it settle for two steps; the tests then read the content's
 * vertical position through Top, which grows as the list is scrolled down. Touches start on rows
 * that are buttons, so the tests also show whether a gesture ended as a click or as a drag.
 */
#include "engine/ui/button.h"
#include "engine/ui/row_layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/size_fitters.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

/// A list of ten rows of 100 units in a window of 400 x 400 at the picture's lower left corner.
class ScrollViewTest : public ScreenTest {
protected:
    // The canvas of the base class exists by now, but clicks is constructed only after this
    // member. AddList may therefore store handlers that use clicks, but mustn't run them.
    ScrollView& list = AddList(canvas, 0, 0, 400, 400, 10);
    std::string clicks;

    ScrollView& AddList(Object& parent, float x, float y, float width, float height, int rows) {
        Object& window = AddImage(parent, "List", x, y, width, height);
        Object& content = window.AddChild("Content");
        // Anchored to the window's upper edge over its full width, with the pivot at the top: the
        // content grows downwards, and its position is 0 at the start. Ten rows are 1000 high,
        // which leaves 1000 - 400 = 600 to scroll.
        content.SetLayout({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 0}});
        auto& column = content.Add<ColumnLayout>();
        column.controlWidth = column.expandWidth = true;
        content.Add<ContentSizeFitter>().height = SizeFit::Preferred;
        for (int i = 0; i < rows; ++i) {
            Object& row = AddImage(content, std::to_string(i), 0, 0, 400, 100);
            row.Add<Button>().click.Add([this, i] { clicks += std::to_string(i); });
        }
        auto& view = window.Add<ScrollView>();
        view.content = &content;
        return view;
    }
    static float Top(const ScrollView& view) { return view.content->GetLayout().position.y; } // 0 to 600

    void SetUp() override { Step(2); }
};

TEST_F(ScrollViewTest, ItFollowsTheFingerAndARowIsOnlyClickedWithoutADrag) {
    Tap({200, 350});
    EXPECT_EQ(clicks, "0");
    Press({200, 50});
    MoveFinger({200, 50}, {200, 65}, 1); // now it is a drag
    const float start = Top(list);
    MoveFinger({200, 65}, {200, 265}, 10);
    EXPECT_NEAR(Top(list) - start, 200, 0.01f);
    list.content->SetAnchoredPosition({0, start + 100}); // its owner moves it under the finger
    // Makes the present place the new start of the drag. The next 100 units of the finger add to
    // the 100 set by hand, giving 200 and not the 300 that the finger has gone.
    list.ContinueDragFromHere();
    MoveFinger({200, 265}, {200, 365}, 5);
    EXPECT_NEAR(Top(list) - start, 200, 0.01f);
    // A finger that rests has no speed left, so the release isn't a flick and the list stays.
    Step(60); // rests before it leaves
    Release({200, 365});
    Step(30);
    EXPECT_NEAR(Top(list) - start, 200, 1);
    EXPECT_EQ(clicks, "0");
    Tap({200, 350});
    EXPECT_EQ(clicks, "02");
}

TEST_F(ScrollViewTest, AFlickGoesOnAndAtTheEndItComesBack) {
    Drag({200, 50}, {200, 200}, 6);
    const float released = Top(list);
    Step(20);
    EXPECT_GT(Top(list), released + 30);
    Press({200, 50});
    const float held = Top(list);
    Step(10);
    EXPECT_EQ(Top(list), held) << "a finger stops it";
    Release({200, 50});

    list.SetNormalizedPosition({0, 1});
    Press({200, 380});
    MoveFinger({200, 380}, {200, 80}, 10);
    EXPECT_LT(Top(list), -50);
    EXPECT_GT(Top(list), -250) << "it follows less and less";
    Release({200, 80});
    Step(120);
    EXPECT_NEAR(Top(list), 0, 0.1f);

    list.movement = ScrollMovement::Clamped;
    Press({200, 380});
    MoveFinger({200, 380}, {200, 80}, 10);
    EXPECT_NEAR(Top(list), 0, 0.02f);
}

TEST_F(ScrollViewTest, PositionsWheelAndNotices) {
    std::vector<float> told;
    list.valueChanged.Add([&](Vec2 position) { told.push_back(position.y); });
    EXPECT_EQ(list.NormalizedPosition().y, 1);
    // 1 is the top and 0 the bottom, so 0.25 means 0.75 * 600 = 450.
    list.SetNormalizedPosition({0, 0.25f});
    EXPECT_FLOAT_EQ(Top(list), 450);
    Step();
    ASSERT_EQ(told.size(), 1u);
    EXPECT_FLOAT_EQ(told[0], 0.25f);

    app->input.MouseMove({200, 200});
    app->input.TurnWheel({0, -1}); // towards the player: further down
    Step(30);
    EXPECT_NEAR(Top(list), 570, 0.1f);
    // One notch moved the list by 120, from 450 to 570; a second would lead to 690 and is stopped
    // at the end.
    app->input.TurnWheel({0, -1});
    Step(60);
    EXPECT_NEAR(Top(list), 600, 0.1f);

    // Row 3 spans 300 to 400 and lies above the window, so the list goes back just far enough to
    // show it. Row 4 is then in sight between 300 and 700.
    list.Reveal(list.content->Child(3));
    EXPECT_FLOAT_EQ(Top(list), 300);
    list.Reveal(list.content->Child(4));
    EXPECT_FLOAT_EQ(Top(list), 300) << "it is seen already";

    AddImage(*list.content, "New", 0, 0, 400, 100);
    // No step has run since the row was added, so the call itself has to bring the layout up to
    // date: 1100 - 400 = 700.
    list.SetNormalizedPosition({0, 0});
    EXPECT_FLOAT_EQ(Top(list), 700) << "a row that was just added counts";
}

TEST_F(ScrollViewTest, InAPopUpThatGrowsFromAPointTheFirstRowsStayInSight) {
    // At scale 0 the whole canvas falls onto one point, and offsets worked out from places on the
    // screen would mean nothing. The list has to keep its start then and after it has grown.
    canvas.SetLocalScale(0);
    Step(3);
    EXPECT_EQ(Top(list), 0);
    canvas.SetLocalScale(1);
    Step(3);
    EXPECT_EQ(Top(list), 0);
}

TEST_F(ScrollViewTest, ADragAcrossGoesToTheListAround) {
    Object& row = list.content->Child(0);
    ScrollView& inner = AddList(row, 0, 0, 200, 100, 0);
    // The fitter would set the height from the rows, of which there are none; the layout below
    // takes it from the window instead.
    inner.content->RemoveComponent(*inner.content->Get<ContentSizeFitter>());
    inner.content->SetLayout({{0, 0}, {0, 1}, {0, 0.5f}, {}, {600, 0}});
    inner.horizontal = true;
    inner.vertical = false;
    Step(2);

    // Goes 100 across and 5 down, so the inner list takes it; the second drag goes 5 across and 70
    // up and is left to the outer one.
    Drag({150, 350}, {50, 345}, 5);
    EXPECT_LT(inner.content->GetLayout().position.x, -50);
    EXPECT_EQ(Top(list), 0);
    const float before = inner.content->GetLayout().position.x;
    // Ends the glide of the first drag, which would otherwise change the position during the
    // second.
    inner.StopMovement();
    Drag({150, 320}, {155, 390}, 5);
    EXPECT_GT(Top(list), 40);
    EXPECT_EQ(inner.content->GetLayout().position.x, before);
}

} // namespace
} // namespace orbrush
