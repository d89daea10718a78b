#include "game/tournament/tournament_rewards.h"
#include "tests/support/game_fixture.h"

namespace orbrush {

using TournamentRewardsTest = GameTest;

TEST_F(TournamentRewardsTest, AreThoseOfThePlaces) {
    const TournamentRewards& rewards = TournamentRewards::Instance();
    const auto tell = [](const std::optional<Prize>& prize) {
        return prize ? std::to_string(prize->Coin) + "+" + std::to_string(prize->PowerUp) : "-";
    };
    const struct {
        int rank;
        const char *league, *world;
    } cases[] = {{-1, "-", "-"},       {0, "-", "-"},      {1, "25+2", "250+3"}, {2, "10+1", "100+3"},
                 {3, "10+1", "100+2"}, {4, "5+0", "75+2"}, {6, "5+0", "50+2"},   {7, "-", "50+2"},
                 {9, "-", "50+1"},     {10, "-", "25+1"},  {25, "-", "25+1"},    {26, "-", "-"}};
    for (const auto& each : cases) {
        EXPECT_EQ(tell(rewards.GetLeaguePrize(each.rank)), each.league) << each.rank;
        EXPECT_EQ(tell(rewards.GetGlobalPrize(each.rank)), each.world) << each.rank;
    }
}

} // namespace orbrush
