#include "game/clans/clan_manager.h"
#include "game/clans/help/clan_gifts.h"
#include "game/clans/help/clan_help_button.h"
#include "game/level/extra_shots.h"
#include "game/progress/map_messages.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

class ClanLevelHelp : public LevelScene {
protected:
    static constexpr int LEVEL = 25;
    ClanLevelHelp() {
        ClanRewardGameSceneManager::JoinLevels();
        ClanPlayer member{.PlayerId = "me", .ClanId = "c1"};
        member.ClanData = {.Role = CLAN_PLAYER_ROLE::Member};
        ClanManager::Instance()->mPlayer = member;
        ClanGifts::Instance()->AddGiftToChatInventory(GiftType::CLANCHAT_PLUS_FIVE_BUBBLES, 2);
    }
    int Shots() { return Play().Get().remainBubbleShoot; }
    void LeaveShots(int count) {
        Play().AddMoreBall(count - Shots());
        StepSeconds(0.5);
    }
    bool IsOffered() {
        const Ref<Object> icon = FindObject("ClanIcon");
        return icon && icon->IsActiveInTree();
    }
};

TEST_F(ClanLevelHelp, ComesWhenShotsRunLowAtTheFirstTry) {
    Start(LEVEL);
    LeaveShots(8);
    EXPECT_FALSE(IsOffered());
    LeaveShots(7);
    ASSERT_TRUE(IsOffered());
    MapMessages::UsingLevelUp() = true;
    Step();
    EXPECT_FALSE(IsOffered()) << "while shots are endless";
    MapMessages::UsingLevelUp() = false;

    Load(LEVEL); // without having taken it
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    StepSeconds(0.5);
    ASSERT_TRUE(IsOffered()) << "it waits for the player";
    const int before = Shots();
    Tap("ClanIcon");
    EXPECT_EQ(Shots(), before + ClanGifts::SHOTS);
    EXPECT_EQ(ClanGifts::Instance()->Count(), 1);
    LeaveShots(3);
    EXPECT_FALSE(IsOffered()) << "one is enough for a level";

    Load(LEVEL);
    LevelPlayerPrefs::SetUnlock(LEVEL + 1);
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    LeaveShots(3);
    EXPECT_FALSE(IsOffered()) << "this level was won before";
}

/// The helps and their shots lie in two stores.
TEST_F(ClanLevelHelp, IsNeitherLostNorDoubledByAKillBetweenTwoStores) {
    for (const bool isFirstSaved : {false, true}) {
        Start(LEVEL);
        (isFirstSaved ? *app->plainStore : *app->obscuredStore).Kill();
        ClanGifts::Instance()->GiftConsumed();
        Kill();
        Open();
        EXPECT_EQ(ClanGifts::Instance()->Count(), isFirstSaved ? 1 : 2);
        EXPECT_EQ(ExtraShots::PutIntoNewLevel(), isFirstSaved ? ClanGifts::SHOTS : 0);
    }
}

TEST_F(ClanLevelHelp, NeedsAClan) {
    ClanManager::Instance()->mPlayer.reset();
    Start(LEVEL);
    LeaveShots(3);
    EXPECT_FALSE(IsOffered());
}

} // namespace
} // namespace orbrush
