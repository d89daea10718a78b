#include "tests/engine/draw/draw_fixture.h"

namespace orbrush {
namespace {

void ExpectNear(Vec2 value, Vec2 wanted) {
    EXPECT_NEAR(value.x, wanted.x, 1e-3f);
    EXPECT_NEAR(value.y, wanted.y, 1e-3f);
}

TEST_F(DrawTest, CamerasLeadFromTheWorldToThePictureAndBack) {
    (**camera).SetPosition({2, 10});
    camera->halfHeight = 4;
    ExpectNear(camera->ViewSize(), {12, 8});
    ExpectNear(camera->WorldToPixels({2, 10}), {30, 20});
    ExpectNear(camera->WorldToPixels({8, 14}), {60, 40});
    ExpectNear(camera->PixelsToWorld({0, 0}), {-4, 6});
    ExpectNear(camera->WorldToViewport({-4, 14}), {0, 1});

    camera->viewport = {0.25f, 0, 0.5f, 1}; // bars at both sides
    ExpectNear(camera->ViewSize(), {6, 8});
    ExpectNear(camera->WorldToPixels({5, 10}), {45, 20});
    ExpectNear(camera->PixelsToWorld({15, 0}), {-1, 6});
    camera->clearColor = {1, 0, 0};
    EXPECT_EQ(PixelAt(14, 20), BLACK);
    EXPECT_EQ(PixelAt(15, 20), RED);
    EXPECT_EQ(PixelAt(44, 20), RED);
    EXPECT_EQ(PixelAt(45, 20), BLACK);
}

TEST_F(DrawTest, CamerasDrawInTheOrderOfTheirDepthAndSeeTheirLayers) {
    AddSprite(Square(RED));
    SpriteRenderer& hidden = AddSprite(Square(GREEN));
    (*hidden).layer = 3;
    camera->layers = 1;
    EXPECT_EQ(PixelAt(30, 20), RED);

    Camera& second = scene->Add("Second").Add<Camera>();
    second.halfHeight = camera->halfHeight;
    second.layers = 1 << 3;
    second.clears = second.isMain = false;
    second.depth = -1;
    EXPECT_EQ(PixelAt(30, 20), RED); // the main camera clears what the other one drew
    second.depth = 1;
    EXPECT_EQ(PixelAt(30, 20), GREEN);
    EXPECT_TRUE(Camera::Main() == camera);
}

TEST_F(DrawTest, TheMainCameraIsFoundAgainAfterAScene) {
    Scene& next = app->world.AddScene("Next");
    Canvas& canvas = next.Add("Canvas").Add<Canvas>();
    app->world.RemoveScene(*scene);
    EXPECT_FALSE(Camera::Main());
    app->screen->Draw();
    Camera& found = next.Add("Camera").Add<Camera>();
    (*found).SetPosition({5, 7});
    app->Step();
    EXPECT_TRUE(Camera::Main() == &found);
    app->screen->Draw();
    ExpectNear((*canvas).Position().XY(), {5, 7});
}

TEST_F(DrawTest, ACanvasFillsThePictureWhateverItsShape) {
    struct Case {
        int width, height;
        float match;
        Vec2 size;
    } cases[] = {
        {90, 160, -1, {720, 1280}}, {90, 200, -1, {720, 1600}}, {120, 160, -1, {960, 1280}},
        {120, 160, 0, {720, 960}},  {90, 200, 1, {576, 1280}},
    };
    for (const Case& each : cases) {
        Start(each.width, each.height);
        (**camera).SetPosition({3, -4});
        Canvas& canvas = scene->Add("Canvas").Add<Canvas>();
        canvas.match = each.match;
        canvas.Fit();
        ExpectNear((*canvas).LocalRect().Size() / 100, each.size / 100);
        Vec2 corners[4];
        (*canvas).WorldCorners(corners);
        ExpectNear(corners[0], camera->ViewRect().Min());
        ExpectNear(corners[2], camera->ViewRect().Max());
    }
}

TEST_F(DrawTest, AGradingCanSpareWhatLiesOnHigherLayers) {
    AddSprite(Square(RED)).sortingLayer = "UI";
    ColorGrading& light = (**camera).Add<ColorGrading>();
    auto dark = std::make_shared<Material>();
    dark->mix.red[0] = dark->mix.green[1] = dark->mix.blue[2] = 0.5f;
    light.lookup = dark;
    EXPECT_NEAR(int(PixelAt(30, 20) >> 16 & 255), 128, 1);
    light.below = "UI";
    EXPECT_EQ(PixelAt(30, 20), RED);
    ColorGrading& all = (**camera).Add<ColorGrading>(); // a second one for everything
    all.lookup = dark;
    EXPECT_NEAR(int(PixelAt(30, 20) >> 16 & 255), 128, 1);
}

TEST_F(DrawTest, AGradingRecoloursWhatItsCameraShows) {
    AddSprite(Square(RED));
    ColorGrading& grading = (**camera).Add<ColorGrading>();
    auto swap = std::make_shared<Material>();
    swap->mix.red[0] = 0;
    swap->mix.green[0] = 1;
    grading.lookup = swap;
    EXPECT_EQ(PixelAt(30, 20), GREEN);
    grading.blend = 0.5f; // half way to no change
    const uint32_t mixed = PixelAt(30, 20);
    EXPECT_NEAR(int(mixed >> 16 & 255), 128, 1);
    EXPECT_NEAR(int(mixed >> 8 & 255), 128, 1);
    grading.SetEnabled(false);
    EXPECT_EQ(PixelAt(30, 20), RED);
}

} // namespace
} // namespace orbrush
