// Gifts that are given in a level, the dragons of dragon levels, and the board that turns.

#include "engine/draw/text.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/game_scene_controller.h"
#include "game/level/hud/score_text_effect.h"
#include "game/level/hud/text_effects.h"
#include "game/map/level_select_controller.h"
#include "game/spare/level/level_panels.h"
#include "game/spare/level/shooter.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

class LevelGifts : public LevelScene {
protected:
    GameSceneController& Controller() { return *GameSceneController::Instance(); }
    Object& Shade() { return *Controller().GiftUIOverlay; }
};

TEST_F(LevelGifts, EachIsGivenOnceAndSurvivesTheLevel) {
    Start(PLAIN_LEVEL);
    const int gems = ItemManager::Gems(), bombs = BoostManager::Instance()->GetBoostCount(BoostType::Bomb);
    int landed = 0;
    Controller().onGameWonChestGiftOpened = [&] { ++landed; };
    const GiftReward coins(GiftType::GEMS, 7), bomb(GiftType::BOMB, 2);
    LevelPanels::GiveGifts({coins, coins, bomb}); // the same record twice counts twice
    EXPECT_TRUE(Shade().IsActive());
    EXPECT_EQ(PendingGifts::All().size(), 3u) << "a kill loses none";
    EXPECT_EQ(ItemManager::Gems(), gems);
    StepSeconds(4);
    EXPECT_EQ(landed, 3);
    EXPECT_FALSE(Shade().IsActive());
    EXPECT_EQ(ItemManager::Gems(), gems + 14);
    EXPECT_EQ(BoostManager::Instance()->GetBoostCount(BoostType::Bomb), bombs + 2);
    EXPECT_TRUE(PendingGifts::All().empty());

    Controller().GiveGift(coins, true, true);
    Load(PLAIN_LEVEL);
    EXPECT_EQ(PendingGifts::All().size(), 1u) << "the map gives what was left on its way";
}

TEST_F(LevelGifts, ADragonLevelHasItsOwnDragon) {
    struct Case {
        int level;
        bool second;
        EnemyTheme expected;
    };
    for (const Case& each :
         {Case{24, false, EnemyTheme::Minion_First}, Case{48, false, EnemyTheme::Minion_Second},
          Case{50, false, EnemyTheme::MiniBoss}, Case{100, false, EnemyTheme::MiniBoss},
          Case{100, true, EnemyTheme::Boss}, Case{96, false, EnemyTheme::Minion_First}}) {
        GlobalData::Level() = each.level;
        LevelSelectController::IsSecondWitchAttack() = each.second;
        EXPECT_EQ(LevelCharacterManager::DragonOfLevel(), each.expected) << each.level;
    }
}

TEST_F(LevelGifts, WhatIsTurnedOutOfTheFieldFalls) {
    Start(PLAIN_LEVEL);
    Object& pivot = Level().view->GetObject().GetScene().Add("Pivot");
    Level().view->GetObject().SetParent(&pivot);
    Shooter& shooter = pivot.Add<Shooter>();
    shooter.rotationUnit = 60;
    Step();
    const size_t before = Play().board.getBubbleList().size();
    shooter.OnRightShoot();
    StepSeconds(8);
    EXPECT_FLOAT_EQ(pivot.LocalAngles().z, 60);
    EXPECT_LT(Play().board.getBubbleList().size(), before);
    shooter.OnLeftShoot();
    StepSeconds(8);
    EXPECT_NEAR(pivot.LocalAngles().z, 0, 0.001f);
}

TEST_F(LevelGifts, BubblesThatPopTogetherHaveOneNumber) {
    Start(PLAIN_LEVEL);
    const ScoreText& shown = *ScoreTextEffect::Instance()->poppedScoreTxt;
    for (int shot = 0; shot < 2; ++shot) {
        Level().view->Seen({.kind = BoardEvent::ShotAttached});
        for (const float x : {-0.4f, 0.0f, 0.4f})
            Level().view->Seen({.kind = BoardEvent::Popped, .points = 10, .position = {x, 1}});
        EXPECT_EQ(shown.txt->text, "30") << shot;
        EXPECT_NEAR(shown.GetObject().Position().x, 0, 0.01f) << "in their middle";
    }
    const float highest = Play().board.Space().topLimit;
    Level().view->Seen({.kind = BoardEvent::ShotAttached});
    Level().view->Seen({.kind = BoardEvent::Popped, .points = 10, .position = {0, highest + 0.2f}});
    StepSeconds(shown.visibleDuration * 0.9);
    EXPECT_LE(shown.GetObject().Position().y, highest + 0.25f) << "it hides behind the level's number";
}

TEST_F(LevelGifts, EachShotShowsWhatItHasBrought) {
    Start(PLAIN_LEVEL);
    const ScoreText &shown = *ScoreTextEffect::Instance()->poppedScoreTxt,
                    &praise = *ScoreTextEffect::Instance()->megaScoreTxt;
    const auto see = [&](BoardEvent::Kind kind, int points, int lastOf = 0) {
        Level().view->Seen(
            {.kind = kind, .isLast = lastOf > 0, .value = lastOf, .points = points, .position = {0, 1}});
    };
    see(BoardEvent::ShotAttached, 0);
    see(BoardEvent::Popped, 180);
    StepSeconds(1);
    see(BoardEvent::Burning, 0); // a fireball: it takes no cell
    StepSeconds(2);
    see(BoardEvent::Popped, 80, 9);
    EXPECT_EQ(shown.txt->text, "80");
    StepSeconds(0.2);
    see(BoardEvent::Popped, 20); // far from where the shot has hit
    StepSeconds(0.2);
    see(BoardEvent::Fell, 300);
    EXPECT_FALSE(praise.GetObject().IsActive());
    StepSeconds(0.5);
    EXPECT_TRUE(praise.txt->text.starts_with("400")) << praise.txt->text;
}

TEST_F(LevelGifts, PointsOfWhatPoppedAndOfWhatFellNeverRunTogether) {
    Start(PLAIN_LEVEL);
    const ScoreText &popped = *ScoreTextEffect::Instance()->poppedScoreTxt,
                    &fallen = *ScoreTextEffect::Instance()->fallenScoreTxt;
    const float height = popped.txt->PreferredSize().y, highest = Play().board.Space().topLimit + 0.2f,
                lowest = Cannon().y + 0.01f;
    for (const auto& [pop, fall] : {std::pair{Vec2{0, 1}, Vec2{0.1f, 1}},
                                    {{0, 1}, {0, 1.1f}},
                                    {{-2, highest}, {-1.8f, highest}},
                                    {{2, highest - 0.3f}, {2, highest}},
                                    {{2, lowest}, {1.9f, lowest}}}) {
        Level().view->Seen({.kind = BoardEvent::ShotAttached});
        Level().view->Seen({.kind = BoardEvent::Popped, .points = 570, .position = pop});
        StepSeconds(popped.visibleDuration / 2);
        Level().view->Seen({.kind = BoardEvent::Fell, .points = 50, .position = fall});
        for (; popped.GetObject().IsActive() && fallen.GetObject().IsActive(); Step()) {
            const float upper = popped.GetObject().Position().y, lower = fallen.GetObject().Position().y;
            ASSERT_GE(std::abs(upper - lower), height) << pop.x << " " << pop.y;
            ASSERT_LE(std::max(upper, lower), highest + 0.05f);
            ASSERT_GE(std::min(upper, lower), lowest - 0.01f);
        }
    }
}

TEST_F(LevelGifts, QuickShotsArePraisedOneAtATime) {
    Start(PLAIN_LEVEL);
    const Ref<ScoreText> last = ScoreTextEffect::Instance()->megaScoreTxt;
    ScoreTextEffect::Instance()->ShowScoreTxt({0, 1}, 170, true, 15);
    Level().view->Seen({.kind = BoardEvent::Combo, .other = 14, .value = 2});
    EXPECT_TRUE(Level().textEffects->IsComboEffectVisible());
    EXPECT_FALSE(last->GetObject().IsActive()) << "two praises at once";
}

TEST_F(LevelGifts, LargeWordsStayInThePicture) {
    Start(PLAIN_LEVEL);
    const Rect screen = Camera::Main()->ViewRect();
    for (float x : {-2.0f, 0.0f, 2.0f}) {
        ScoreTextEffect::Instance()->ShowScoreTxt({x, 1}, 12340, true, 25);
        const ScoreText& mega = *ScoreTextEffect::Instance()->megaScoreTxt;
        const float middle = mega.GetObject().Position().x, half = mega.txt->PreferredSize().x / 2;
        EXPECT_GE(middle - half, screen.x) << x;
        EXPECT_LE(middle + half, screen.x + screen.width) << x;
        EXPECT_TRUE(x != 0 || middle == 0);
        StepSeconds(mega.visibleDuration * 0.9);
        const float top = mega.GetObject().Position().y + mega.txt->PreferredSize().y / 2;
        EXPECT_LE(top, Play().board.LowerEdge() + 0.01f) << "it covers bubbles";
    }
    const TextEffects& words = *Level().textEffects;
    Level().textEffects->Combo(18);
    ScoreTextEffect::Instance()->ShowScoreTxt({2, 1}, 12340, true, 18);
    const ScoreText& sum = *ScoreTextEffect::Instance()->megaScoreTxt;
    EXPECT_EQ(sum.txt->text, "12,340") << "the combo's words praise already";
    StepSeconds(1);
    EXPECT_LE(sum.GetObject().Position().y + sum.txt->PreferredSize().y / 2,
              words.comboEffect->Position().y + 0.02f);
}

} // namespace
} // namespace orbrush
