#include "game/players/player_card.h"

#include "tests/support/game_fixture.h"

#include <algorithm>

namespace orbrush {
namespace {

using PlayerCards = GameTest;

TEST_F(PlayerCards, InventedOnesAreTheSameAfterARestart) {
    const PlayerCard before = PlayerCard::Invent(7);
    Restart();
    const PlayerCard after = PlayerCard::Invent(7), other = PlayerCard::Invent(8);
    EXPECT_EQ(after.name, before.name);
    EXPECT_EQ(after.face, before.face);
    EXPECT_EQ(after.frame, before.frame);
    EXPECT_NE(other.name, before.name);
    EXPECT_NE(other.id, before.id);
}

TEST_F(PlayerCards, HaveNamesThatThePlayerCouldHaveTyped) {
    for (uint64_t seed = 0; seed < 300; ++seed) {
        const std::string name = PlayerCard::Invent(seed).name;
        EXPECT_LE(name.size(), 8u) << name;
        EXPECT_TRUE(std::ranges::all_of(name, [](unsigned char letter) { return std::isalnum(letter); }))
            << name;
    }
}

} // namespace
} // namespace orbrush
