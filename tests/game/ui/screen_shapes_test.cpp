#include "engine/draw/screen.h"
#include "engine/ui/grid_layout.h"
#include "engine/ui/row_layout.h"
#include "engine/ui/size_fitters.h"
#include "game/spare/ui/layout/canvas_setting.h"
#include "game/spare/ui/layout/proportions.h"
#include "game/spare/ui/layout/resolution.h"
#include "game/spare/ui/layout/spare_ui_lib.h"
#include "game/ui/layout/ui_lib.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/popup/frost_overlay.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class ScreenShapes : public GameTest {
protected:
    void UseScreen(int newWidth, int newHeight) {
        width = newWidth;
        height = newHeight;
        Restart();
    }
};

TEST_F(ScreenShapes, EachScreenHasItsMeasures) {
    const struct {
        int width, height;
        float factor;
        ZibUILib::ARRange range;
        float board, error, offset;
    } screens[] = {
        {1080, 1920, 1, ZibUILib::IPAD_IPHONE, -0.3f, 0.355f, 0},
        {1080, 2340, 1, ZibUILib::MORE_IPHONE, 0.07f, 0.1775f, 40},
        {1080, 2052, 1, ZibUILib::MORE_IPHONE, -0.3f, 0.044375f, 10},
        {1080, 2160, 1, ZibUILib::MORE_IPHONE, 0.14f, 0.1109375f, 25},
        {1536, 2048, 0, ZibUILib::IPAD_IPHONE, -0.3f, 0.355f, 0},
        {1600, 2000, 0, ZibUILib::LOWER_IPAD, 0, 0.355f, 0},
    };
    for (auto& screen : screens) {
        UseScreen(screen.width, screen.height);
        SCOPED_TRACE(std::to_string(screen.width) + "x" + std::to_string(screen.height));
        EXPECT_NEAR(ZibUILib::GetMyLerpResolution(), screen.factor, 1e-5f);
        EXPECT_EQ(ZibUILib::ScreenAspectRatio(), screen.range);
        EXPECT_EQ(SpareUILib::BoardAdjustMentValue(), screen.board);
        EXPECT_EQ(SpareUILib::GAMEPLAY_ERRORY(), screen.error);
        EXPECT_EQ(ZibUILib::MinUIOffset(), (Vec2{0, screen.offset}));
        EXPECT_EQ(ZibUILib::MaxUIOffset(), (Vec2{0, -screen.offset}));
    }
}

TEST_F(ScreenShapes, ExtremeWindowsGetBarsInTheirScenesColours) {
    const struct {
        int width, height;
        Rect viewport;
    } screens[] = {
        {1080, 2640, {0, 0.05f, 1, 0.9f}},
        {1536, 1536, {0.11538f, 0, 0.76923f, 1}},
        {1000, 2200, {0, 0, 1, 1}},
    };
    for (auto& screen : screens) {
        UseScreen(screen.width, screen.height);
        const Ref<ViewPortRectManager> manager = ViewPortRectManager::Instance();
        app->scenes.Load("Gallery");
        Step(2);
        const Rect view = Camera::Main()->viewport;
        EXPECT_NEAR(view.x, screen.viewport.x, 1e-4f);
        EXPECT_NEAR(view.y, screen.viewport.y, 1e-4f);
        EXPECT_NEAR(view.width, screen.viewport.width, 1e-4f);
        EXPECT_NEAR(view.height, screen.viewport.height, 1e-4f);
        EXPECT_EQ(bool(manager->blackCam), screen.viewport.width * screen.viewport.height < 1);
        StepSeconds(1);
        EXPECT_NE(app->screen->Draw().At(0, 0), 0xFF000000);
    }
}

TEST_F(ScreenShapes, BarsTakeNoColoursFromAPopUp) {
    ViewPortRectManager::Instance();
    app->scenes.Load("Gallery");
    Step(2);
    Object& popUp = app->world.ActiveScene().Add("PopUp");
    app->world.ActiveScene().Add("Frost").Add<FrostOverlay>().ReportOpen(popUp);
    app->Resize({1920, 1080});
    StepSeconds(2);
    EXPECT_EQ(app->screen->Draw().At(0, 0), 0xFF000000);
    FrostOverlay::Instance()->ReportClose(popUp);
    StepSeconds(2);
    EXPECT_NE(app->screen->Draw().At(0, 0), 0xFF000000);
}

class LayoutParts : public ScreenTest {};

TEST_F(LayoutParts, KeepTheirDistances) {
    Object& room = AddBox(canvas, "Room", 0, 0, 400, 300);
    Object& inner = room.AddChild("Inner");
    inner.SetLayout({.anchorMin = {0, 0}, .anchorMax = {1, 1}, .sizeDelta = {}});
    SetBorder& border = inner.Add<SetBorder>();
    Step(2);
    EXPECT_EQ(inner.LocalRect().Size(), (Vec2{200, 100}));
    border.setHeaderOnly = true;
    border.SetNewBorder(40);
    Step(2);
    EXPECT_EQ(inner.LocalRect().Size(), (Vec2{400, 260}));

    SetTargetAspectRatio& fitted = AddImage(canvas, "Frame", 0, 0, 100, 100).Add<SetTargetAspectRatio>();
    fitted.GetObject().Add<AspectRatioFitter>();
    fitted.targetImage = &AddImage(canvas, "Picture", 0, 0, 300, 120).Add<Image>();
    fitted.borderValueObj = &border;
    fitted.QueueRefresh();
    Step(2);
    EXPECT_EQ(fitted.GetObject().Get<AspectRatioFitter>()->aspectRatio, 380.0f / 200);
}

TEST_F(LayoutParts, SpaceTheirGroupByItsWidth) {
    for (auto [width, gap] : {std::pair(600.0f, -5.4f), std::pair(700.0f, 28.0f)}) {
        Object& row = AddBox(canvas, "Row", 0, 0, width, 100);
        RowLayout& layout = row.Add<RowLayout>();
        row.SetActive(false);
        row.Add<DynamicLayoutSpacing>().layoutGroup = &layout;
        row.SetActive(true);
        Step();
        EXPECT_NEAR(layout.spacing, gap, 1e-4f);
    }
}

TEST_F(LayoutParts, StandBetweenTheTabletsAndThePhonesPlace) {
    Object& box = AddBox(canvas, "Box", 0, 0, 10, 10);
    box.SetActive(false);
    ResolutionPositioner& place = box.Add<ResolutionPositioner>();
    place.ipadPos = {10, 0};
    place.iphonePos = {30, 0};
    box.SetActive(true);
    EXPECT_NEAR(box.AnchoredPosition().x, 30, 1e-3f);
}

} // namespace
} // namespace orbrush
