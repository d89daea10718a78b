#include "engine/draw/canvas.h"
#include "game/core/screenshot.h"
#include "tests/game/level/ending_fixture.h"

namespace orbrush {
namespace {

using VictoryPhoto = Ending;

TEST_F(VictoryPhoto, ShowsNothingThatCanBePressed) {
    Start(PLAIN_LEVEL);
    WinLevel();
    const char* unwanted[] = {"WinMenu/Front/ShareButton", "Next", "OfferPlace", "Corners"};
    const auto countSeen = [&] {
        return std::ranges::count_if(unwanted, [&](const char* path) {
            const Ref<CanvasGroup> group = Seen(path)->Get<CanvasGroup>();
            return !group || group->alpha > 0;
        });
    };
    std::ptrdiff_t inPhoto = -1;
    ZibScreenshot::Instance()->ScreenCaptured.Add([&](const Picture&) { inPhoto = countSeen(); });
    TapWhenSeen(unwanted[0]);
    ASSERT_TRUE(WaitFor([&] { return inPhoto >= 0; }));
    EXPECT_EQ(inPhoto, 0);
    Step();
    EXPECT_EQ(countSeen(), 4);
}

} // namespace
} // namespace orbrush
