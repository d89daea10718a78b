#include "engine/draw/page.h"
#include "tests/engine/draw/draw_fixture.h"

namespace orbrush {
namespace {

const DrawList::Item* Topmost(Application& app, Vec2 world) {
    return app.screen->Visible().Hit(world);
}

TEST_F(DrawTest, WhatIsInFrontIsSeenAndTouched) {
    struct Place {
        const char* layer;
        int order;
        float z;
    };
    struct Case {
        const char* what;
        Place first, second; // in the order of the tree
        bool secondInFront;
    } cases[] = {
        {"the tree's order", {"", 0, 0}, {"", 0, 0}, true},
        {"farther away", {"", 0, 0}, {"", 0, 1}, false},
        {"behind nothing in particular", {"", 0, 0.5f}, {"", 0, -0.5f}, true},
        {"order before depth", {"", 1, 5}, {"", 0, -5}, false},
        {"negative orders", {"", -1, 0}, {"", -2, 0}, false},
        {"layer before order", {"UI", -3, 0}, {"Default", 1000, 0}, false},
        {"layers as the file lists them", {"Animals", 0, 0}, {"ZibBlockableCanvas", 0, 0}, true},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        Start(WIDTH, HEIGHT);
        for (auto [place, color] : {std::pair(each.first, RED), std::pair(each.second, GREEN)}) {
            SpriteRenderer& sprite = AddSprite(Square(color));
            sprite.isHitTarget = true;
            sprite.order = place.order;
            if (*place.layer)
                sprite.sortingLayer = place.layer;
            Vec3 position = (*sprite).Position();
            position.z = place.z;
            (*sprite).SetPosition(position);
        }
        const uint32_t front = each.secondInFront ? GREEN : RED;
        EXPECT_EQ(PixelAt(30, 20), front);
        const DrawList::Item* hit = Topmost(*app, WorldAt(30, 20));
        ASSERT_TRUE(hit);
        EXPECT_EQ(static_cast<SpriteRenderer*>(hit->graphic.Get())->sprite->page->Get()->At(1, 1), front);
    }
}

TEST_F(DrawTest, ACanvasKeepsItsContentTogetherUnlessAPartOfItIsSortedApart) {
    Canvas& back = AddCanvas();
    Image& lower = AddImage(*back, RED, {20, 20});
    Object& lifted = (*back).AddChild("Lifted");
    lifted.SetLayout({.sizeDelta = {20, 20}});
    Canvas& nested = lifted.Add<Canvas>();
    AddImage(lifted, BLUE, {10, 10});
    Canvas& front = AddCanvas();
    front.order = 1;
    AddImage(*front, GREEN, {16, 16});

    EXPECT_EQ(PixelAt(30, 20), GREEN);
    nested.order = 2; // means nothing yet
    EXPECT_EQ(PixelAt(30, 20), GREEN);
    nested.overrideSorting = true;
    EXPECT_EQ(PixelAt(30, 20), BLUE);
    EXPECT_EQ(PixelAt(23, 20), GREEN);
    EXPECT_EQ(PixelAt(21, 20), RED);

    // A renderer below a canvas goes with it until it names a layer of its own.
    SpriteRenderer& sprite = (*lower).AddChild("Sprite").Add<SpriteRenderer>();
    sprite.sprite = Square(BLACK, 400, 400);
    (*sprite).SetLocalScale(1);
    EXPECT_EQ(PixelAt(30, 20), BLUE);
    sprite.sortingLayer = "UI";
    EXPECT_EQ(PixelAt(30, 20), BLACK);
}

TEST_F(DrawTest, GroupsFadeAndCloseWhatIsBelowThem) {
    Canvas& canvas = AddCanvas();
    Image& behind = AddImage(*canvas, BLUE, {20, 20});
    Object& outer = (*canvas).AddChild("Outer");
    CanvasGroup& group = outer.Add<CanvasGroup>();
    Object& inner = outer.AddChild("Inner");
    CanvasGroup& innerGroup = inner.Add<CanvasGroup>();
    Image& image = AddImage(inner, RED, {20, 20});
    const Vec2 middle = WorldAt(30, 20);

    EXPECT_EQ(PixelAt(30, 20), RED);
    EXPECT_TRUE(Topmost(*app, middle)->graphic == &image);
    group.alpha = innerGroup.alpha = 0.5f;
    group.interactable = false;
    const uint32_t mixed = PixelAt(30, 20);
    EXPECT_NEAR(int(mixed >> 16 & 255), 64, 2);
    EXPECT_NEAR(int(mixed & 255), 191, 2);
    EXPECT_FALSE(Topmost(*app, middle)->state.interactable);
    group.blocksTouches = false;
    app->Step();
    EXPECT_TRUE(Topmost(*app, middle)->graphic == &behind);
    innerGroup.ignoreParentGroups = true;
    innerGroup.alpha = 1;
    EXPECT_EQ(PixelAt(30, 20), RED);
    EXPECT_TRUE(Topmost(*app, middle)->graphic == &image);
}

TEST_F(DrawTest, MasksCutOffPixelsAndTouches) {
    Canvas& canvas = AddCanvas();
    Object& view = (*canvas).AddChild("View");
    view.SetLayout({.sizeDelta = {20, 20}}); // pixels 20 to 40, 10 to 30
    view.Add<RectMask>();
    Object& inner = view.AddChild("Inner");
    inner.SetLayout({.position = {10, 0}, .sizeDelta = {20, 20}}); // 30 to 50
    RectMask& innerMask = inner.Add<RectMask>();
    innerMask.margin = {0, 0, 0, 5};
    AddImage(inner, RED, {60, 40});

    struct {
        int x, y;
        bool seen;
    } cases[] = {{30, 15, true},  {39, 29, true},  {29, 20, false},
                 {40, 20, false}, {35, 14, false}, {35, 30, false}};
    for (auto [x, y, seen] : cases) {
        EXPECT_EQ(PixelAt(x, y), seen ? RED : BLACK) << x << " " << y;
        EXPECT_EQ(Topmost(*app, WorldAt(x, y)) != nullptr, seen) << x << " " << y;
    }
}

TEST_F(DrawTest, WhatIsSwitchedOffOrGoneIsNeitherSeenNorTouched) {
    Canvas& canvas = AddCanvas();
    Image& image = AddImage(*canvas, RED, {20, 20});
    const Vec2 middle = WorldAt(30, 20);
    image.SetEnabled(false);
    EXPECT_EQ(PixelAt(30, 20), BLACK);
    image.SetEnabled(true);
    EXPECT_EQ(PixelAt(30, 20), RED);
    (*image).SetActive(false); // after the list was made
    EXPECT_FALSE(Topmost(*app, middle));
    (*image).SetActive(true);
    EXPECT_EQ(PixelAt(30, 20), RED);
    (*image).Destroy();
    app->world.DestroyCondemned();
    EXPECT_FALSE(Topmost(*app, middle));
}

} // namespace
} // namespace orbrush
