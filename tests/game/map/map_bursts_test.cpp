#include "game/spare/map/map_reward_controller.h"
#include "tests/support/game_fixture.h"

namespace orbrush {
namespace {

TEST_F(GameTest, ABurstIsOverWhenItsLastItemHasLanded) {
    Object& parent = *app->templates.Make("map/ItemEffects");
    const Ref<MapRewardController> stars = parent.FindBelow("Stars")->Get<MapRewardController>();
    int completed = 0;
    const auto complete = [&] { ++completed; };
    Object& button = app->world.ActiveScene().Add("Button");
    button.SetPosition({2, 3});

    stars->Show(2, complete); // no button is there
    StepSeconds(3);
    EXPECT_EQ(completed, 0);
    EXPECT_EQ(stars->GetObject().ChildCount(), 2u) << "they wait where they came up";

    stars->Show(3, complete, &button);
    const double flight = stars->waitSecBeforeMove + stars->effectDuration;
    StepSeconds(flight + stars->gap * 1.5);
    EXPECT_EQ(completed, 0) << "the third one still flies";
    EXPECT_EQ(stars->GetObject().ChildCount(), 3u);
    StepSeconds(stars->gap);
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(stars->GetObject().ChildCount(), 2u);
}

} // namespace
} // namespace orbrush
