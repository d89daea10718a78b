#include "engine/draw/line_renderer.h"
#include "engine/draw/material.h"
#include "engine/draw/painter.h"
#include "tests/engine/draw/draw_fixture.h"
#include "tests/support/happens.h"

#include <functional>
#include <limits>
#include <thread>

namespace orbrush {
namespace {

/// Nine pixels of nine colours in the corners, edges and middle, and a plain middle part.
Pixels Bordered() {
    Pixels pixels(9, 9);
    for (int y = 0; y < 9; ++y)
        for (int x = 0; x < 9; ++x)
            pixels.Row(y)[x] =
                x < 3 || x > 5 || y < 3 || y > 5 ? 0xFF000000u | uint32_t(x * 28 << 16 | y * 28 << 8) : BLUE;
    return pixels;
}

Picture WithBorders(const Pixels& pixels, int border) {
    auto sprite = std::make_shared<Sprite>(*MakePicture(pixels));
    (*sprite).left = (*sprite).right = (*sprite).top = (*sprite).bottom = border;
    return Picture(sprite);
}

class PainterTest : public testing::Test {
protected:
    Pixels target{40, 40};
    Painter painter;
    Matrix place{1, 0, 0, -1, 0, 40}; // from pixels that count upwards

    template <class F> const Pixels& Paint(F draw) {
        std::fill(target.data.begin(), target.data.end(), BLACK);
        painter.Begin(target);
        painter.SetPlace(place, {0, 0, 40, 40}, 1);
        draw();
        painter.Finish();
        return target;
    }
};

TEST_F(PainterTest, APictureIsCopiedPixelByPixelWhenItStandsInItsOwnSize) {
    const Pixels pixels = Bordered();
    const Picture picture = MakePicture(pixels);
    for (float nudge : {0.0f, 0.3f, -0.4f}) {
        Paint([&] { painter.Draw(picture, {10 + nudge, 20 - nudge, 9, 9}); });
        for (int y = 0; y < 9; ++y)
            for (int x = 0; x < 9; ++x)
                ASSERT_EQ(target.At(10 + x, 11 + y), pixels.At(x, y)) << x << " " << y << " " << nudge;
        EXPECT_EQ(target.At(9, 15), BLACK);
        EXPECT_EQ(target.At(19, 15), BLACK);
    }
}

TEST_F(PainterTest, NoLineIsLeftBetweenNeighboursThatMeetInTheMiddleOfAPixel) {
    Pixels half(40, 20);
    std::fill(half.data.begin(), half.data.end(), RED);
    const Picture upper = MakePicture(half), lower = MakePicture(half);
    for (float apart : {-0.0005f, 0.0f, 0.0005f}) {
        Paint([&] {
            painter.Draw(upper, {0, 20.5f + apart, 40, 20});
            painter.Draw(lower, {0, 0.5f - apart, 40, 20});
        });
        for (int y = 0; y < 39; ++y)
            ASSERT_NE(target.At(20, y), BLACK) << y << " " << apart;
    }
}

TEST_F(PainterTest, NoLineIsLeftBesideWhatBeginsBeyondTheScreen) {
    Pixels shade(9, 9);
    std::fill(shade.data.begin(), shade.data.end(), 0x80008000);
    const Picture picture = WithBorders(shade, 3);
    constexpr float SIZE = 100.3f, MEETING = 20.7f;
    Paint([&] {
        for (const float left : {MEETING - SIZE, MEETING})
            painter.Draw(picture, {left, 0, SIZE, 40}, {.keepBorders = true});
    });
    for (int x = 18; x < 24; ++x)
        EXPECT_EQ(target.At(x, 20), target.At(18, 20)) << x;
}

TEST_F(PainterTest, BordersKeepTheirSize) {
    const Pixels pixels = Bordered();
    const Picture picture = WithBorders(pixels, 3);
    Paint([&] { painter.Draw(picture, {5, 5, 30, 24}, {.keepBorders = true}); });
    auto source = [](int at, int size) { return at < 3 ? at : at >= size - 3 ? at - size + 9 : -1; };
    for (int y = 0; y < 24; ++y)
        for (int x = 0; x < 30; ++x) {
            const int fromX = source(x, 30), fromY = source(y, 24);
            if (fromX >= 0 && fromY >= 0)
                ASSERT_EQ(target.At(5 + x, 11 + y), pixels.At(fromX, fromY)) << x << " " << y;
            else if (fromX < 0 && fromY < 0)
                ASSERT_EQ(target.At(5 + x, 11 + y), BLUE) << x << " " << y;
        }
    // Too small for both borders: it shrinks them, and draws nothing beside its place.
    Paint([&] { painter.Draw(picture, {5, 5, 4, 2}, {.keepBorders = true}); });
    EXPECT_NE(target.At(5, 33), BLACK);
    EXPECT_EQ(target.At(9, 33), BLACK);
    EXPECT_EQ(target.At(5, 32), BLACK);
}

TEST_F(PainterTest, PicturesTurnMirrorAndGrow) {
    Pixels pixels(8, 8);
    for (int y = 0; y < 8; ++y)
        for (int x = 0; x < 8; ++x)
            pixels.Row(y)[x] = y < 4 ? (x < 4 ? RED : GREEN) : (x < 4 ? BLUE : 0xFFFFFFFF);
    const Picture picture = MakePicture(pixels);
    struct Case {
        const char* what;
        Matrix turn;
        uint32_t upperLeft, upperRight, lowerLeft;
    } cases[] = {
        {"as it is, larger", {2, 0, 0, 2}, RED, GREEN, BLUE},
        {"a quarter to the left", {0, 2, -2, 0}, GREEN, 0xFFFFFFFF, RED},
        {"mirrored", {-2, 0, 0, 2}, GREEN, RED, 0xFFFFFFFF},
        {"on its head", {2, 0, 0, -2}, BLUE, 0xFFFFFFFF, RED},
    };
    for (const Case& each : cases)
        for (int time = 0; time < 3; ++time) { // later ones may come from what was kept
            SCOPED_TRACE(each.what);
            Paint([&] {
                Matrix middle = place * Matrix{1, 0, 0, 1, 20, 20} * each.turn;
                painter.SetPlace(middle, {0, 0, 40, 40}, 1);
                painter.Draw(picture, {-4, -4, 8, 8});
            });
            EXPECT_EQ(target.At(15, 15), each.upperLeft);
            EXPECT_EQ(target.At(24, 15), each.upperRight);
            EXPECT_EQ(target.At(15, 24), each.lowerLeft);
            EXPECT_EQ(target.At(11, 15), BLACK);
            EXPECT_EQ(target.At(28, 15), BLACK);
        }
}

TEST_F(PainterTest, ARoundPictureIsWholeHoweverItIsTurned) {
    constexpr int SIDE = 240;
    const auto distance = [](float x, float y) {
        return Vec2{x - SIDE / 2 + 0.5f, y - SIDE / 2 + 0.5f}.Length();
    };
    Pixels disc(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            disc.Row(y)[x] = distance(float(x), float(y)) < SIDE / 2 ? RED : 0;
    const Picture picture = MakePicture(disc);
    target = Pixels(SIDE, SIDE);
    for (float angle = 0.1f; angle < 1.5f; angle += 0.2f) {
        std::fill(target.data.begin(), target.data.end(), BLUE);
        painter.Begin(target);
        painter.SetPlace(Matrix{1, 0, 0, 1, SIDE / 2, SIDE / 2} * Matrix{std::cos(angle), std::sin(angle),
                                                                         -std::sin(angle), std::cos(angle), 0,
                                                                         0},
                         {0, 0, SIDE, SIDE}, 1);
        painter.Draw(picture, {-SIDE / 2, -SIDE / 2, SIDE, SIDE});
        painter.Finish();
        for (int y = 0; y < SIDE; ++y)
            for (int x = 0; x < SIDE; ++x)
                if (const float edge = distance(float(x), float(y)) - SIDE / 2; std::abs(edge) > 2)
                    ASSERT_EQ(target.At(x, y), edge < 0 ? RED : BLUE) << x << ' ' << y << " at " << angle;
    }
}

TEST_F(PainterTest, WhatHasNoSizeOrNoEndIsNotDrawn) {
    constexpr float FAR = std::numeric_limits<float>::infinity();
    Material textured;
    textured.texture = MakePicture(Pixels(0, 0));
    Paint([&] {
        painter.Draw(MakePicture(Pixels(0, 0)), {10, 10, 20, 20});
        painter.Draw(MakePicture(Pixels(0, 0)), {10, 10, 20, 20}, {.material = &textured});
        const Vec2 endless[] = {{10, 10}, {FAR, 20}, {10, FAR}, {-FAR, 1e30f}};
        painter.Fill(endless, {1, 0, 0});
        painter.DrawWithin(MakePicture(Bordered()), {10, 10, 20, 20}, endless);
        painter.Fill(Rect{-FAR, 0, FAR, FAR}, {1, 0, 0});
        painter.Draw(MakePicture(Pixels(8, 8)), {10, 10, FAR, 20}, {.material = &textured});
    });
    EXPECT_EQ(std::count(target.data.begin(), target.data.end(), BLACK), 40 * 40);
}

TEST_F(PainterTest, ColoursOpacityAndLight) {
    Pixels white(10, 10);
    std::fill(white.data.begin(), white.data.end(), 0xFFFFFFFF);
    const Picture picture = MakePicture(white);
    Material light, grey;
    light.additive = true;
    grey.mix.red[0] = grey.mix.green[0] = grey.mix.blue[0] = 0.5f;
    grey.mix.green[1] = grey.mix.blue[2] = 0;
    struct Case {
        const char* what;
        Color below;
        Brush brush;
        int red, green, blue;
    } cases[] = {
        {"plain", {0, 0, 1}, {}, 255, 255, 255},
        {"tinted", {0, 0, 1}, {.color = {1, 0.5f, 0}}, 255, 128, 0},
        {"half transparent", {0, 0, 1}, {.color = {1, 0, 0, 0.5f}}, 128, 0, 127},
        {"light", {0, 0.8f, 0}, {.color = {0.5f, 0.5f, 0}, .material = &light}, 128, 255, 0},
        {"greyed out", {0, 0, 0}, {.color = {1, 1, 1}, .material = &grey}, 128, 128, 128},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        Paint([&] {
            painter.Fill({0, 0, 40, 40}, each.below);
            painter.Draw(picture, {10, 10, 10, 10}, each.brush);
        });
        for (int x : {10, 13, 19}) { // the last ones of a row go another way
            const uint32_t pixel = target.At(x, 25);
            EXPECT_NEAR(int(pixel >> 16 & 255), each.red, 2);
            EXPECT_NEAR(int(pixel >> 8 & 255), each.green, 2);
            EXPECT_NEAR(int(pixel & 255), each.blue, 2);
        }
    }
}

TEST_F(PainterTest, NothingLeavesTheClipOrTheTarget) {
    const Picture picture = MakePicture(Bordered());
    const Vec2 triangle[3] = {{-50, -50}, {500, 20}, {-50, 90}};
    for (float angle : {0.0f, 0.4f, 2.0f})
        for (float scale : {0.05f, 1.0f, 3.7f, 500.0f})
            for (Vec2 at : {Vec2{0, 0}, {39, 39}, {-20, 20}, {1e9f, -1e9f}}) {
                Paint([&] {
                    const float s = std::sin(angle) * scale, c = std::cos(angle) * scale;
                    painter.SetPlace(place * Matrix{c, s, -s, c, at.x, at.y}, {5, 5, 30, 100}, 1);
                    painter.Draw(picture, {-4, -4, 9, 9});
                    painter.Draw(picture, {-4, -4, 9, 9}, {.part = Rect{-4, -4, 5, 9}});
                    painter.DrawWithin(picture, {-4, -4, 9, 9}, triangle);
                    painter.Fill(triangle, {1, 0, 0, 0.5f});
                });
                for (int i = 0; i < 40; ++i)
                    ASSERT_TRUE(target.At(i, 4) == BLACK && target.At(4, i) == BLACK &&
                                target.At(30, i) == BLACK);
            }
}

TEST_F(PainterTest, WhatGrowsDoesSoSmoothlyAndThenStandsSharp) {
    Pixels stripes(20, 20);
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 20; ++x)
            stripes.Row(y)[x] = RED;
    const Picture picture = MakePicture(stripes);
    for (int time = 0; time < 2; ++time) {
        int last = 0;
        for (float size = 20; size < 22; size += 0.125f) { // its right edge moves by parts of a pixel
            Paint([&] { painter.Draw(picture, {10, 10, size, size}); });
            const int edge = int(target.At(30, 20) >> 16 & 255) + int(target.At(31, 20) >> 16 & 255);
            EXPECT_TRUE(edge > last || size == 20) << size << ", time " << time;
            last = edge;
        }
        for (int i = 0; i < 2; ++i)
            Paint([&] { painter.Draw(picture, {10, 10, 21.3f, 21.3f}); });
        EXPECT_EQ(target.At(30, 20), RED);
        EXPECT_EQ(target.At(31, 20), BLACK);
    }
}

TEST_F(PainterTest, ALargePictureIsSharpenedBesidesInAHurry) {
    constexpr int SIDE = 500;
    Pixels ground(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            ground.Row(y)[x] = 0xFF000000u | uint32_t(x / 2 << 16 | y / 2 << 8 | ((x ^ y) & 255));
    const Picture picture = MakePicture(ground);
    Pixels patient(SIDE, SIDE), hurried(SIDE, SIDE);
    Painter other;
    const auto paint = [&](Painter& with, Pixels& on, PaintList::How how) {
        with.Begin(on, how);
        with.Draw(picture, {0, 0, 400, 450});
        with.Finish();
    };
    for (int i = 0; i < 2; ++i)
        paint(other, patient, PaintList::How::Anew);
    for (int i = 0; i < 2; ++i)
        paint(painter, hurried, PaintList::How::Changes);
    EXPECT_TRUE(Happens([&] { return painter.IsComplete(); },
                        [&] { paint(painter, hurried, PaintList::How::Changes); }));
    EXPECT_TRUE(hurried.data == patient.data);
}

TEST_F(PainterTest, ALargePanelIsSeenAtOnceInAHurryAndSoonHasItsBorders) {
    constexpr int SIDE = 800;
    const Picture picture = WithBorders(Bordered(), 3);
    Pixels patient(SIDE, SIDE), hurried(SIDE, SIDE);
    Painter other;
    const auto paint = [&](Painter& with, Pixels& on, PaintList::How how) {
        with.Begin(on, how);
        with.Draw(picture, {0, 0, 750, 790}, {.keepBorders = true});
        with.Finish();
    };
    paint(other, patient, PaintList::How::Anew);
    paint(painter, hurried, PaintList::How::Changes);
    EXPECT_EQ(hurried.At(400, 400), BLUE);
    EXPECT_TRUE(Happens([&] { return painter.IsComplete(); },
                        [&] { paint(painter, hurried, PaintList::How::Changes); }));
    EXPECT_TRUE(hurried.data == patient.data);
}

TEST_F(PainterTest, OnlyWhatHasChangedIsPaintedAgain) {
    using How = PaintList::How;
    Pixels wide(600, 400), anew(600, 400);
    Painter other;
    Pixels red(90, 90);
    std::fill(red.data.begin(), red.data.end(), RED);
    const Picture dot = MakePicture(red);
    const auto paint = [&](Painter& with, Pixels& on, How how, Vec2 at, bool isTurned = false) {
        with.Begin(on, how);
        with.SetPlace({1, 0, 0, -1, 0, 400}, {0, 0, 600, 400}, 1);
        with.Fill({0, 0, 600, 400}, {0.2f, 0.4f, 0.6f});
        with.Fill({300, 20, 200, 300}, {1, 0, 0, 0.5f});
        if (isTurned)
            with.SetToPixels(with.ToPixels() * Matrix{0.8f, 0.6f, -0.6f, 0.8f, at.x, at.y});
        with.Draw(dot, {isTurned ? 0 : at.x, isTurned ? 0 : at.y, 90, 90});
        with.Finish();
        int painted = 0;
        for (const PixelArea& area : with.Painted())
            painted += area.Width() * area.Height();
        return painted;
    };
    EXPECT_EQ(paint(painter, wide, How::Changes, {10, 10}), 600 * 400);
    EXPECT_EQ(paint(painter, wide, How::Changes, {10, 10}), 0);
    EXPECT_EQ(paint(painter, wide, How::Changes, {12, 10}), 92 * 90);
    for (int i = 0; i < 40; ++i) { // long enough for what stands behind it to be kept
        const Vec2 at{float(i * 45 % 540), float(i * 29 % 350)};
        EXPECT_LT(paint(painter, wide, How::Changes, at, i % 2), 600 * 400 / 2) << i;
        paint(other, anew, How::Anew, at, i % 2);
        ASSERT_TRUE(wide.data == anew.data) << i;
    }
    paint(painter, wide, How::Anew, {200, 200}); // a photo, which the window never shows
    EXPECT_EQ(paint(painter, wide, How::Changes, {200, 200}), 600 * 400);
    EXPECT_EQ(paint(painter, wide, How::Changes, {200, 200}), 0);
}

TEST_F(PainterTest, WhatMovesComesAndGoesBetweenStillThingsLeavesNothingBehind) {
    constexpr int SIDE = 200, DOTS = 12;
    Pixels changed(SIDE, SIDE), anew(SIDE, SIDE);
    Painter other;
    const Picture dot = MakePicture(Bordered());
    Random random;
    Vec2 places[DOTS];
    const auto paint = [&](Painter& with, Pixels& on, PaintList::How how) {
        with.Begin(on, how);
        with.Fill({0, 0, SIDE, SIDE}, {0.2f, 0.4f, 0.6f});
        for (int i = 0; i < DOTS; ++i) {
            with.Fill({float(i * 15), 20, 30, 150}, {1, 0, 0, 0.3f});
            with.Draw(dot, {places[i].x, places[i].y, 9, 9});
        }
        with.Finish();
    };
    for (int picture = 0; picture < 200; ++picture) {
        for (Vec2& place : places)
            if (random.Range(0, 3) == 0) // also out of sight
                place = {random.Range(-20.0f, SIDE + 20.0f), random.Range(-20.0f, SIDE + 20.0f)};
        paint(painter, changed, PaintList::How::Changes);
        paint(other, anew, PaintList::How::Anew);
        ASSERT_TRUE(changed.data == anew.data) << picture;
    }
}

TEST_F(PainterTest, WhileNobodyTouchesTheScreenSlowThingsMoveInFewerPicturesAndEvenSteps) {
    const Picture dot = MakePicture(Bordered());
    const auto paintsIn = [&](float speed) { // of twelve pictures; 1 for each that was painted
        std::string paints;
        float place = 0;
        for (int i = 0; i < 20; ++i, place += speed) {
            if (!painter.MayRest()) {
                painter.Begin(target, PaintList::How::Calmly);
                painter.SetPlace({1, 0, 0, 1, 0, 0}, {0, 0, target.width, 40}, 1);
                painter.Draw(dot, {5 + place, 5, 9, 9}, {.snap = false});
                painter.Finish();
            }
            if (i >= 8)
                paints += painter.Painted().empty() ? '0' : '1';
        }
        return paints;
    };
    const auto isOneIn = [](const std::string& paints, size_t period) {
        const size_t first = paints.find('1');
        for (size_t i = 0; i < paints.size(); ++i)
            if ((paints[i] == '1') != (i % period == first % period))
                return false;
        return first < period;
    };
    EXPECT_PRED2(isOneIn, paintsIn(0.2f), 4u);
    EXPECT_PRED2(isOneIn, paintsIn(1.1f), 2u);
    target = Pixels(400, 40);
    EXPECT_PRED2(isOneIn, paintsIn(5), 1u);
}

TEST_F(PainterTest, WhatHasComeToRestIsExactAlsoWhileNobodyTouchesTheScreen) {
    const Picture picture = MakePicture(Bordered());
    Material red;
    Pixels texture(4, 4);
    std::fill(texture.data.begin(), texture.data.end(), RED);
    red.texture = MakePicture(texture);
    const Vec2 few[] = {{0, 0}, {40, 0}, {40, 40}}, more[] = {{0, 0}, {40, 0}, {40, 40}, {20, 40}, {0, 20}};
    struct Case {
        const char* what;
        std::function<void(bool)> draw; // before and after it has changed
    } cases[] = {
        {"another texture",
         [&](bool after) {
             painter.Draw(picture, {10, 10, 9, 9}, {.material = after ? &red : nullptr});
         }},
        {"more corners, which reach no farther",
         [&](bool after) {
             painter.DrawWithin(picture, {-10, -10, 60, 60}, after ? std::span<const Vec2>(more) : few, {});
         }},
        {"a little farther",
         [&](bool after) {
             painter.Draw(picture, {after ? 10.4f : 10, 10, 20, 20}, {.snap = false});
         }},
    };
    for (const Case& each : cases) {
        const auto paint = [&](PaintList::How how, bool after) {
            for (int i = 0; i < 12; ++i) {
                if (how == PaintList::How::Calmly && painter.MayRest())
                    continue;
                painter.Begin(target, how);
                painter.SetPlace(place, {0, 0, 40, 40}, 1);
                painter.Fill({0, 0, 40, 40}, {0, 0, 0});
                each.draw(after);
                painter.Finish();
            }
            return target;
        };
        paint(PaintList::How::Calmly, false);
        const Pixels calm = paint(PaintList::How::Calmly, true);
        EXPECT_TRUE(calm.data == paint(PaintList::How::Anew, true).data) << each.what;
    }
}

TEST_F(PainterTest, ATurnedPictureIsTheSameWhicheverPartOfItIsPainted) {
    constexpr int SIDE = 60, STRIP = 7;
    Pixels bordered(SIDE + 2, SIDE + 2);
    for (int y = 1; y <= SIDE; ++y)
        std::fill_n(bordered.Row(y) + 1, SIDE, 0xFFFFFFFF);
    const Texels texels{bordered.Row(1) + 1, bordered.width, SIDE, SIDE};
    for (float angle = 0.05f; angle < 3; angle += 0.1f) {
        const Matrix turn{std::cos(angle), std::sin(angle), -std::sin(angle), std::cos(angle), 50, 50};
        const Outline outline = Transformed(Rect{-0.5f, -0.5f, SIDE + 1, SIDE + 1}, turn);
        Pixels whole(120, 120), strips(120, 120);
        FillOutline(whole, {0, 0, 120, 120}, outline, texels, turn.Inverse(), {});
        for (int x = 0; x < 120; x += STRIP)
            FillOutline(strips, {x, 0, std::min(x + STRIP, 120), 120}, outline, texels, turn.Inverse(), {});
        for (size_t pixel = 0; pixel < whole.data.size(); ++pixel)
            ASSERT_NEAR(int(whole.data[pixel] & 255), int(strips.data[pixel] & 255), 3) << angle;
    }
}

TEST_F(PainterTest, AnEnlargedRayHasNoNotchWhereTwoPartsOfThePictureMeet) {
    constexpr int SIDE = 40, STRIP = 8;
    Pixels ray(SIDE + 2, SIDE + 2);
    for (int y = 1; y <= SIDE; ++y)
        std::fill_n(ray.Row(y) + 1, SIDE / 2, 0xFFFFFFFF);
    const Texels texels{ray.Row(1) + 1, ray.width, SIDE, SIDE};
    int most = 0;
    for (float angle = 0.05f; angle < 3; angle += 0.1f) {
        const float c = 3 * std::cos(angle), s = 3 * std::sin(angle); // that much larger
        const Matrix turned = Matrix{c, s, -s, c, 60, 60} * Matrix{1, 0, 0, 1, -SIDE / 2, -SIDE / 2};
        const Outline outline = Transformed(Rect{0, 0, SIDE, SIDE}, turned);
        Pixels whole(120, 120), strips(120, 120);
        FillOutline(whole, {0, 0, 120, 120}, outline, texels, turned.Inverse(), {});
        for (int x = 0; x < 120; x += STRIP)
            FillOutline(strips, {x, 0, x + STRIP, 120}, outline, texels, turned.Inverse(), {});
        for (size_t pixel = 0; pixel < whole.data.size(); ++pixel)
            most = std::max(most, std::abs(int(whole.data[pixel] & 255) - int(strips.data[pixel] & 255)));
    }
    EXPECT_LE(most, 65); // a notch differs by 85
}

TEST_F(PainterTest, NoPartOfAFigureLagsBehindTheOthersWhileNobodyTouchesTheScreen) {
    const Picture dot = MakePicture(Bordered());
    const int figure = 0;
    target = Pixels(400, 60);
    const auto leftOf = [&](int row) {
        int x = 0;
        while (x < target.width && target.At(x, row) == BLACK)
            ++x;
        return x;
    };
    for (int i = 0; i < 40; ++i) {
        if (painter.MayRest())
            continue;
        painter.Begin(target, PaintList::How::Calmly);
        painter.SetPlace({}, {0, 0, 400, 60}, 1);
        painter.Fill({0, 0, 400, 60}, {0, 0, 0});
        painter.Draw(dot, {float(8 * i), 5, 9, 9}, {.snap = false, .figure = &figure});
        painter.Draw(dot, {float(2 * i), 35, 9, 9}, {.snap = false, .figure = &figure});
        painter.Finish();
        EXPECT_NEAR(leftOf(9), 4 * leftOf(39), 4) << i;
    }
}

TEST_F(PainterTest, AmongManyThatLookAlikeSomeMayComeAndGoWithoutHaste) {
    const Picture flake = MakePicture(Bordered());
    int rests = 0;
    for (int i = 0; i < 48; ++i) {
        if (painter.MayRest()) {
            ++rests;
            continue;
        }
        painter.Begin(target, PaintList::How::Calmly);
        const int gone = i / 12; // the oldest ones
        for (int k = gone; k < gone + 4; ++k) {
            const float age = float(i - 12 * (k - 3)) / 48;
            painter.SetPlace({1, 0, 0, 1, 0, 0}, {0, 0, target.width, target.height}, Clamp(2 * age, 0, 1));
            painter.Draw(flake, {float(k % 4 * 10), age * 40, 9, 9}, {.snap = false});
            if (k == gone) // blown in from the side, and out again
                painter.Draw(flake, {float(i % 24 < 12 ? i % 12 : 12 - i % 12) - 10, 20, 9, 9},
                             {.snap = false});
        }
        painter.Finish();
    }
    EXPECT_GE(rests, 20);
}

TEST_F(PainterTest, ATurnedPictureLooksTheSameOnceItHasStoodStill) {
    constexpr int SIDE = 300;
    Pixels ground(SIDE, SIDE);
    for (int y = 0; y < SIDE; ++y)
        for (int x = 0; x < SIDE; ++x)
            ground.Row(y)[x] = 0x80000000u | uint32_t(x / 3 << 16 | y / 3 << 8 | ((x ^ y) & 127));
    const Picture picture = MakePicture(ground);
    target = Pixels(SIDE, SIDE);
    const auto paint = [&] {
        std::fill(target.data.begin(), target.data.end(), BLUE);
        painter.Begin(target);
        painter.SetPlace({0.8f, 0.6f, -0.6f, 0.8f, 120, -40}, {0, 0, SIDE, SIDE}, 1);
        painter.Draw(picture, {0, 0, SIDE, SIDE}, {.color = {1, 0.5f, 1, 0.7f}});
        painter.Finish();
    };
    paint();
    const Pixels first = target;
    for (int i = 0; i < 30; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2)); // another thread may need time for it
        paint();
        for (size_t pixel = 0; pixel < target.data.size(); ++pixel)
            for (int shift : {0, 8, 16})
                ASSERT_NEAR(int(target.data[pixel] >> shift & 255), int(first.data[pixel] >> shift & 255), 2);
    }
}

TEST_F(DrawTest, ALineBendsThroughItsPoints) {
    LineRenderer& line = scene->Add("Line").Add<LineRenderer>();
    line.points = {WorldAt(10, 10), WorldAt(40, 10), WorldAt(40, 30)};
    line.width = 4 / ART_UNITS;
    line.endColor = {1, 0, 0};
    for (auto [x, y, seen] : {std::tuple(20, 9, true),
                              {20, 11, true},
                              {20, 13, false},
                              {41, 9, true},
                              {41, 25, true},
                              {37, 14, false}})
        EXPECT_EQ(PixelAt(x, y) != BLACK, seen) << x << " " << y;
    EXPECT_GT(PixelAt(20, 10) & 255, PixelAt(40, 25) & 255);
}

TEST_F(DrawTest, FilledPicturesShowTheirShare) {
    Canvas& canvas = AddCanvas();
    Image& image = AddImage(*canvas, 0xFFFFFFFF, {20, 20});
    image.sprite = Square(RED);
    struct Case {
        FillFrom from;
        float amount;
        int seenX, seenY, hiddenX, hiddenY;
    } cases[] = {
        {FillFrom::Left, 0.5f, 29, 20, 30, 20},      {FillFrom::Right, 0.25f, 35, 20, 34, 20},
        {FillFrom::Bottom, 0.5f, 30, 20, 30, 19},    {FillFrom::Top, 0.1f, 30, 11, 30, 12},
        {FillFrom::Clockwise, 0.3f, 36, 13, 25, 25}, {FillFrom::Counterclockwise, 0.7f, 25, 13, 37, 16},
    };
    for (const Case& each : cases) {
        image.fillFrom = each.from;
        image.fillAmount = each.amount;
        EXPECT_EQ(PixelAt(each.seenX, each.seenY), RED) << int(each.from);
        EXPECT_EQ(PixelAt(each.hiddenX, each.hiddenY), BLACK) << int(each.from);
        image.fillAmount = 0;
        EXPECT_EQ(PixelAt(each.seenX, each.seenY), BLACK) << int(each.from);
        image.fillAmount = 1;
        EXPECT_EQ(PixelAt(each.hiddenX, each.hiddenY), RED) << int(each.from);
    }
}

} // namespace
} // namespace orbrush
