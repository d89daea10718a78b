/*
 * Checks the sizes and places that rows, columns, grids and fitters give to objects on a canvas. A
 * test builds a small tree of boxes, sets fields on the layout components and runs Step, after
 * which the results can be read; app->layout.Rebuild gives them without a step. Spot measures a
 * child from its parent's upper left corner, so expected values follow by hand from padding,
 * spacing and sizes.
 */
#include "engine/ui/grid_layout.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/row_layout.h"
#include "engine/ui/size_fitters.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class LayoutTest : public ScreenTest {
protected:
    /// Left, top, width, height in the parent's rectangle.
    static Rect Spot(const Object& object) {
        // Each rectangle is relative to its own object's origin, with y upwards. The child's
        // position carries its edges into the parent's space, and the top is then measured down
        // from the parent's upper edge.
        const Rect above = object.GetParent()->LocalRect(), own = object.LocalRect();
        const Vec3 at = object.LocalPosition();
        return {at.x + own.x - above.x, above.Max().y - at.y - own.Max().y, own.width, own.height};
    }
    Object& AddChild(Object& parent, float width, float height) {
        return AddBox(parent, "Child", 0, 0, width, height);
    }
    Object& AddWish(Object& parent, float minimum, float preferred, float flexible) {
        Object& child = AddChild(parent, 10, 10);
        auto& wish = child.Add<LayoutElement>();
        wish.minWidth = minimum;
        wish.preferredWidth = preferred;
        wish.flexibleWidth = flexible;
        return child;
    }
};

TEST_F(LayoutTest, ARowPlacesChildrenOfTheirOwnSize) {
    Object& object = AddBox(canvas, "Row", 0, 0, 400, 100);
    auto& row = object.Add<RowLayout>();
    row.padding = {10, 0, 30, 20};
    row.spacing = 5;
    Object &a = AddChild(object, 50, 40), &b = AddChild(object, 100, 60);
    // Takes no room while inactive: if it counted, b would stand 75 units further left in the
    // lower right case.
    AddChild(object, 70, 70).SetActive(false);
    Step();
    EXPECT_EQ(Spot(a), (Rect{10, 20, 50, 40}));
    EXPECT_EQ(Spot(b), (Rect{65, 20, 100, 60}));

    row.alignment = Alignment::BottomRight;
    Step();
    // The right padding of 30 leaves the edge at 370, so b starts at 270 and a at 270 - 5 - 50 =
    // 215.
    EXPECT_EQ(Spot(b), (Rect{270, 40, 100, 60}));
    EXPECT_EQ(Spot(a), (Rect{215, 60, 50, 40}));

    row.mirrored = true;
    Step();
    // Mirroring includes the padding: x becomes 400 - x - width, which takes b from 270 to 30.
    EXPECT_EQ(Spot(b), (Rect{30, 40, 100, 60}));
    EXPECT_EQ(Spot(a), (Rect{135, 60, 50, 40}));

    row.mirrored = false;
    row.reverse = true;
    row.alignment = Alignment::Center;
    Step();
    EXPECT_EQ(Spot(b).x, 10 + (360 - 155) / 2.0f);
    EXPECT_EQ(Spot(a).x, Spot(b).x + 105);
}

TEST_F(LayoutTest, ARowThatControlsWidthsSharesTheRoom) {
    Object& object = AddBox(canvas, "Row", 0, 0, 500, 100);
    auto& row = object.Add<RowLayout>();
    row.controlWidth = true;
    Object &a = AddWish(object, 40, 100, 1), &b = AddWish(object, 60, 200, 3);
    struct Case {
        float room, first, second;
    };
    // With 500, the 200 beyond the preferred widths are split 1 to 3, giving 100 + 50 and 200 +
    // 150. With 200, halfway between the minimum sum of 100 and the preferred sum of 300, each
    // child is halfway too: 70 and 130. With 50 the minimums stand and the children stick out.
    for (const Case& each :
         {Case{500, 150, 350}, Case{300, 100, 200}, Case{200, 70, 130}, Case{50, 40, 60}}) {
        object.SetSize({each.room, 100});
        Step();
        EXPECT_FLOAT_EQ(Spot(a).width, each.first) << each.room;
        EXPECT_FLOAT_EQ(Spot(b).width, each.second) << each.room;
        EXPECT_FLOAT_EQ(Spot(b).x, each.first) << each.room;
    }
}

TEST_F(LayoutTest, AListGrowsWithWhatIsInItWithinTheSameStep) {
    Object& list = AddBox(canvas, "List", 0, 0, 300, 10);
    auto& column = list.Add<ColumnLayout>();
    column.controlWidth = column.controlHeight = column.expandWidth = true;
    column.spacing = 4;
    list.Add<ContentSizeFitter>().height = SizeFit::Preferred;
    for (int rows = 0; rows < 3; ++rows) {
        Object& line = AddChild(list, 10, 10);
        auto& row = line.Add<RowLayout>();
        row.padding = {5, 5, 5, 5};
        AddChild(line, 20, 30);
        AddChild(line, 20, 50);
        line.Add<ContentSizeFitter>().height = SizeFit::Preferred; // leaves it to the column
    }
    Step();
    // A line is its tallest child plus padding, 50 + 5 + 5 = 60, so the third one starts after two
    // lines and two gaps, at 128.
    EXPECT_EQ(list.LocalRect().height, 3 * 60 + 8);
    EXPECT_EQ(Spot(list.Child(2)), (Rect{0, 128, 300, 60}));

    list.Child(0).SetActive(false);
    // No step follows, so Rebuild has to climb from this grandchild to the list and finish the
    // sizes before it returns.
    app->layout.Rebuild(list.Child(1).Child(0)); // anything inside will do
    EXPECT_EQ(list.LocalRect().height, 2 * 60 + 4);
}

TEST_F(LayoutTest, AChildOfAnUnchangedRowCanBeMoved) {
    Object& object = AddBox(canvas, "Row", 0, 0, 400, 100);
    object.Add<RowLayout>();
    Object &a = AddChild(object, 50, 40), &b = AddChild(object, 50, 40);
    Step();
    const Vec2 home = b.GetLayout().position;
    // No size in the row changes with this, so the next step leaves b where it was put.
    b.SetAnchoredPosition(home + Vec2{0, 30});
    Step();
    EXPECT_EQ(b.GetLayout().position, home + (Vec2{0, 30}));
    a.SetSize({60, 40});
    Step();
    EXPECT_EQ(b.GetLayout().position.x, home.x + 10);
    b.SetAnchoredPosition({});
    app->layout.Rebuild(object);
    EXPECT_EQ(b.GetLayout().position, home + (Vec2{10, 0}));
}

TEST_F(LayoutTest, AGridFillsItsWidth) {
    Object& object = AddBox(canvas, "Grid", 0, 0, 330, 500);
    auto& grid = object.Add<GridLayout>();
    // Three columns take 3 * 100 + 2 * 10 = 320 of the 330, and a fourth wouldn't fit.
    grid.cellSize = {100, 80};
    grid.spacing = {10, 20};
    object.Add<ContentSizeFitter>().height = SizeFit::Preferred;
    for (int i = 0; i < 5; ++i)
        AddChild(object, 1, 1);
    Step();
    EXPECT_EQ(Spot(object.Child(2)), (Rect{220, 0, 100, 80}));
    EXPECT_EQ(Spot(object.Child(4)), (Rect{110, 100, 100, 80}));
    EXPECT_EQ(object.LocalRect().height, 180);
    grid.centersRest = true;
    Step();
    EXPECT_EQ(Spot(object.Child(2)), (Rect{220, 0, 100, 80}));
    // The last row lacks one cell, so its two move right by half a column, 110 / 2 = 55.
    EXPECT_EQ(Spot(object.Child(4)), (Rect{165, 100, 100, 80}));
    grid.columns = 2;
    grid.downFirst = true;
    Step();
    EXPECT_EQ(Spot(object.Child(3)), (Rect{110, 0, 100, 80}));
    EXPECT_EQ(object.LocalRect().height, 280);
    grid.spreads = true;
    Step();
    // The columns now start 330 / 2 = 165 apart, while the cells stay 100 wide.
    EXPECT_EQ(Spot(object.Child(3)), (Rect{165, 0, 100, 80}));
}

TEST_F(LayoutTest, AnAspectRatioIsKept) {
    Object& object = AddBox(canvas, "Picture", 0, 0, 100, 100);
    auto& fitter = object.Add<AspectRatioFitter>();
    fitter.aspectRatio = 2;
    fitter.mode = AspectMode::WidthSetsHeight;
    Step();
    EXPECT_EQ(object.LocalRect().Size(), (Vec2{100, 50}));
    fitter.mode = AspectMode::CoverParent; // 720 x 1280
    Step();
    EXPECT_EQ(object.LocalRect().Size(), (Vec2{2560, 1280}));
    fitter.mode = AspectMode::FitInParent;
    Step();
    EXPECT_EQ(object.LocalRect().Size(), (Vec2{720, 360}));
}

} // namespace
} // namespace orbrush
