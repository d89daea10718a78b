#include "engine/draw/text.h"
#include "game/core/time_scalor.h"
#include "game/core/update_manager.h"
#include "game/spare/ui/images/image_colors.h"
#include "game/spare/ui/widgets/shown_objects.h"
#include "game/spare/ui/widgets/stop_time.h"
#include "game/ui/images/zib_image.h"
#include "game/ui/text/time_left.h"
#include "game/ui/text/zib_text.h"
#include "game/ui/widgets/countdown_timer.h"
#include "game/ui/widgets/progress_bars.h"
#include "game/ui/widgets/top_bar.h"
#include "tests/support/screen_fixture.h"

namespace orbrush {
namespace {

class SmallWidgetsTest : public ScreenTest {};

TEST_F(SmallWidgetsTest, ABlinkerGoesRoundWhileTheGameStands) {
    ZibUpdateManager::Instance();
    Object& box = AddImage(canvas, "Image", 0, 0, 100, 100);
    auto& blinker = box.Add<ImageBlinker>();
    for (const char* name : {"a", "b", "c"})
        blinker.images.push_back(MakePicture(Pixels(2, 2), 1, name));
    app->clock.timeScale = 0;
    std::string shown;
    for (int i = 0; i < 4; ++i) {
        StepSeconds(0.52);
        shown += box.Get<Image>()->sprite->name;
    }
    EXPECT_EQ(shown, "bcab");
    box.SetActive(false);
    StepSeconds(1);
    EXPECT_EQ(box.Get<Image>()->sprite->name, "b");
}

TEST_F(SmallWidgetsTest, TheTopBarStaysRaisedUntilAllRewardsAreThere) {
    Object& bar = AddImage(canvas, "Bar", 0, 1200, 720, 80);
    auto& own = bar.Add<Canvas>();
    auto& group = bar.Add<CanvasGroup>();
    auto& top = bar.Add<TopBar>();
    top.ShowGift();
    top.ShowGift();
    EXPECT_TRUE(own.overrideSorting && own.order == 103 && !group.blocksTouches);
    top.Reset();
    EXPECT_TRUE(own.overrideSorting);
    top.Reset();
    EXPECT_TRUE(!own.overrideSorting && group.blocksTouches);
    top.Reset();
    top.ShowGift();
    EXPECT_TRUE(own.overrideSorting) << "one more reset does no harm";
}

TEST_F(SmallWidgetsTest, TheTimeLeftEndsAtZero) {
    Object& box = AddBox(canvas, "Time", 0, 0, 100, 50);
    box.Add<Text>();
    const Ref<ZibText> text(&box.Add<ZibText>());
    EXPECT_TRUE(ShowTimeLeft(text, TimeSpan::FromSeconds(65)));
    EXPECT_EQ(text->Get(), "01:05");
    EXPECT_FALSE(ShowTimeLeft(text, TimeSpan::FromSeconds(-65)));
    EXPECT_EQ(text->Get(), "00:00");
}

TEST_F(SmallWidgetsTest, ACountdownEmptiesItsRingEachSecondAndThenHides) {
    Object& box = AddImage(canvas, "Timer", 0, 0, 100, 100);
    auto& timer = box.Add<CountdownTimer>();
    timer.fillImage = box.Get<Image>();
    timer.timeText = &AddBox(box, "Text", 0, 0, 100, 50).Add<Text>();
    bool isOver = false;
    timer.StartTimer(3.5f, [&] { isOver = true; });
    Step();
    EXPECT_EQ(timer.timeText->text, "3");
    EXPECT_NEAR(timer.fillImage->fillAmount, 0.5f, 0.03f);
    StepSeconds(3.3);
    EXPECT_EQ(timer.timeText->text, "0");
    EXPECT_FALSE(isOver);
    StepSeconds(0.3);
    EXPECT_TRUE(isOver);
    EXPECT_FALSE(box.IsActive());
}

TEST_F(SmallWidgetsTest, ABarShowsNothingOrEnoughToBeSeen) {
    Object& fill = AddImage(canvas, "Fill", 0, 0, 200, 20);
    AddBox(canvas, "Bar", 0, 0, 200, 20);
    auto& bar = canvas.Add<ProgressBar_Controller>();
    bar.progressBarFill = &fill;
    bar.sizeX = 200;
    for (auto [value, width] : {std::pair{0.05f, 30.0f}, {0.01f, 0.0f}, {0.5f, 100.0f}, {1.2f, 200.0f}}) {
        bar.SetCurValue(value);
        EXPECT_NEAR(fill.LocalRect().width, width, 0.01f) << value;
        EXPECT_EQ(fill.IsActive(), width > 0) << value;
    }
}

TEST_F(SmallWidgetsTest, TimeGoesOnWhenTheLastPopUpThatStopsItHasGone) {
    app->clock.timeScale = 0.5f;
    Object& first = scene.Add("First");
    Object& second = scene.Add("Second");
    first.Add<StopTime>();
    second.Add<StopTime>();
    EXPECT_EQ(app->clock.timeScale, 0);
    first.SetActive(false);
    EXPECT_EQ(app->clock.timeScale, 0);
    second.SetActive(false);
    EXPECT_EQ(app->clock.timeScale, 0.5f);
}

TEST_F(SmallWidgetsTest, WhatComesLaterDoesNotComeWhenItsOwnerHasGone) {
    for (bool useTweenLibrary : {true, false}) {
        Object& owner = scene.Add("Owner");
        Object& late = scene.Add("Late");
        owner.SetActive(false);
        auto& delayed = owner.Add<DelayedEnable>();
        delayed.delay = 0.5f;
        delayed.toEnable = {&late};
        delayed.useTweenLibrary = useTweenLibrary;
        owner.SetActive(true);
        EXPECT_FALSE(late.IsActive());
        StepSeconds(0.3);
        owner.SetActive(false);
        StepSeconds(0.5);
        EXPECT_FALSE(late.IsActive());
        owner.SetActive(true);
        StepSeconds(0.6);
        EXPECT_TRUE(late.IsActive());
    }
}

TEST_F(SmallWidgetsTest, HuesBecomeColours) {
    const std::pair<Vec3, Color> colours[] = {{{0, 1, 1}, {1, 0, 0, 1}},
                                              {{120, 1, 1}, {0, 1, 0, 1}},
                                              {{240, 1, 1}, {0, 0, 1, 1}},
                                              {{60, 0.5f, 0.8f}, {0.8f, 0.8f, 0.4f, 1}},
                                              {{77, 0, 0.3f}, {0.3f, 0.3f, 0.3f, 1}}};
    for (auto& [hsv, colour] : colours)
        EXPECT_EQ(HueToColorUtility::GetColor(hsv, 1), colour) << hsv.x;
}

} // namespace
} // namespace orbrush
