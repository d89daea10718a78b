#include "game/level/level_news.h"

#include "game/board/level_player.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

TEST_F(LevelScene, WhatAnEventPutsIntoBubblesIsCountedWhenItIsWon) {
    int coins = 0;
    LevelNews::Begins.Add([](LevelPlay& play) {
        for (int coin = 0; coin < 5; ++coin)
            play.board.AddEventItemToBoard(BubbleSpecialIds::COIN);
    });
    LevelNews::ItemCollected.Add([&](int item) { coins += item == BubbleSpecialIds::COIN; });
    Start(PLAIN_LEVEL);
    EXPECT_EQ(coins, 0);
    LevelPlayer(PlayerSkill::GOOD, 1).Play(Play());
    ASSERT_TRUE(Play().Get().levelCleared);
    EXPECT_TRUE(WaitFor([&] { return coins == 5; }));
}

} // namespace
} // namespace orbrush
