#include "game/unlocks/whats_next_button.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

TEST_F(MapTest, WhatsNextIsTheFirstLevelThatBringsSomething) {
    for (auto [newest, next] : {std::pair(1, 7), {7, 10}, {50, 72}, {49998, 0}, {49999, 0}}) {
        Reach(newest);
        EXPECT_EQ(WhatsNextButton::NextLevel().value_or(0), next) << newest;
    }
}

} // namespace
} // namespace orbrush
