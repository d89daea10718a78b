#include "engine/draw/text.h"
#include "engine/store/obscured_store.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/level/boosters/level_boosters.h"
#include "game/level/boosters/paint_splash.h"
#include "game/level/boosters/vertical_boost_button.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/characters/character_item.h"
#include "game/level/characters/level_character_manager.h"
#include "game/level/game_scene_controller.h"
#include "game/level/help/new_ball_helper.h"
#include "game/spare/economy/spare_boosts.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/level/level_scene_fixture.h"
#include "tests/support/find_object.h"

namespace orbrush {
namespace {

constexpr int BOOSTER_LEVEL = 31; // three of the bar's boosters are open

class LevelBoostersTest : public LevelScene {
protected:
    LevelBoostersTest() { TextStrings::Instance(); }
    BoostManager& Boosters() { return *BoostManager::Instance(); }
    int Owned(BoostType boost) { return Boosters().GetBoostCount(boost); }
    void Own(BoostType boost, int count) {
        Boosters().AddBoost(boost, count, false, ReasonLabel::Testing, false, 0);
    }
    BoostType InCannon() { return Level().cannon->GetLoadedBubbleBoostType(); }
    int OnBoard(int id) {
        return int(std::ranges::count_if(Play().board.getBubbleList(), [&](BubbleRef bubble) {
            return Play().board.Get(bubble).ID == id;
        }));
    }
    /// "count 3", "plus", "endless", "used" or "Level 50".
    std::string Look(const char* button) {
        UseBag(true);
        const Ref<Object> object = FindObject("BoosterBar")->Find(button);
        const auto shows = [&](const char* part) { return object->Find(part)->IsActive(); };
        const std::string look = shows("Lock")      ? object->Find("Level")->Get<Text>()->text
                                 : shows("Chosen")  ? "used"
                                 : shows("Endless") ? "endless"
                                 : shows("Plus")    ? "plus"
                                                 : "count " + object->Find("Count/Number")->Get<Text>()->text;
        EXPECT_NE(shows("Lock"), shows("Booster"));
        UseBag(false);
        return look;
    }
    VerticalBoostButton& Bag() { return *app->world.Find<VerticalBoostButton>(); }
    void UseBag(bool open) {
        if (Bag().IsVisible() != open)
            Tap("BoosterBag");
        StepSeconds(0.6);
    }
    void Choose(const std::string& booster) {
        UseBag(true);
        Tap(("BoosterBar/" + booster).c_str());
        StepSeconds(0.4); // the bag folds
    }
    void Start(int level) {
        LevelScene::Start(level);
        StepSeconds(0.6); // the bar slides in
    }
    void CloseHelp() {
        StepSeconds(1);
        if (app->world.Find<NewBallHelper>()->IsShowing())
            app->world.Find<NewBallHelper>()->CloseTutorial();
    }
    /// The game dies here, and is started again.
    void KillAndRestart() {
        Kill();
        Open();
    }
};

TEST_F(LevelBoostersTest, ButtonsShowWhatThePlayerHas) {
    Own(BoostType::Bomb, 3);
    Start(BOOSTER_LEVEL);
    EXPECT_EQ(Look("Magic"), "plus");
    EXPECT_EQ(Look("Bomb"), "count 3");
    EXPECT_EQ(Look("Fireball"), "Level 50");
    Choose("Bomb");
    EXPECT_EQ(Look("Bomb"), "used");
    Down(Towards(90));
    Up(Towards(90));
    Step(2);
    EXPECT_EQ(Look("Bomb"), "count 2");
    Rest();
    Choose("Fireball");
    EXPECT_EQ(InCannon(), BoostType::None);
}

TEST_F(LevelBoostersTest, WhatWasBoughtCanBeUsedBeforeItsLevel) {
    Own(BoostType::Fireball, 1);
    Start(BOOSTER_LEVEL);
    EXPECT_EQ(Look("Fireball"), "count 1");
    Choose("Fireball");
    EXPECT_EQ(InCannon(), BoostType::Fireball);
    EXPECT_FALSE(Bag().IsVisible());
    EXPECT_EQ(Look("Fireball"), "used");
    Down(Towards(90));
    Up(Towards(90));
    Rest();
    EXPECT_EQ(Look("Fireball"), "Level 50");
}

TEST_F(LevelBoostersTest, NobodyShootsWhileTheBagIsOpen) {
    Own(BoostType::Bomb, 3);
    Own(BoostType::Magic, 1);
    Start(BOOSTER_LEVEL);
    EXPECT_EQ(Bag().count->Get(), "4");
    struct Case {
        const char* what;
        std::function<void()> act;
        bool isOpen;
    };
    const Case cases[] = {
        {"opened", [&] { Tap("BoosterBag"); }, true},
        {"a booster that is still locked", [&] { Tap("BoosterBar/Fireball"); }, true},
        {"a tap on the field", [&] { Down(Towards(90)), Up(Towards(90)), StepSeconds(0.5); }, false},
        {"opened again", [&] { Tap("BoosterBag"); }, true},
        {"shut again", [&] { Tap("BoosterBag"); }, false},
        {"a booster was chosen", [&] { Choose("Bomb"); }, false},
    };
    for (const Case& each : cases) {
        each.act();
        EXPECT_EQ(Bag().IsVisible(), each.isOpen) << each.what;
        EXPECT_EQ(Level().IsGameTouchable(), !each.isOpen) << each.what;
        EXPECT_FALSE(HasShot()) << each.what;
    }
    EXPECT_EQ(Bag().count->Get(), "3");
    Tap("BoosterBag");
    Level().gameSceneController->ShowBottomPanel(false, false);
    EXPECT_TRUE(Level().IsGameTouchable()) << "the level goes on without it";
}

TEST_F(LevelBoostersTest, ABoosterIsGoneWhenItIsShot) {
    Own(BoostType::Bomb, 2);
    Own(BoostType::ThunderBubble, 1);
    Start(BOOSTER_LEVEL);
    Choose("Bomb");
    EXPECT_EQ(InCannon(), BoostType::Bomb);
    EXPECT_EQ(Owned(BoostType::Bomb), 1);
    Choose("Bomb");
    EXPECT_EQ(Owned(BoostType::Bomb), 1) << "one is there already";
    Choose("Thunder");
    EXPECT_EQ(InCannon(), BoostType::ThunderBubble);
    EXPECT_EQ(Owned(BoostType::Bomb), 2) << "the other comes back";
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 0);
    KillAndRestart();
    EXPECT_EQ(Owned(BoostType::Bomb), 2);
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 1) << "it was not shot";

    Start(BOOSTER_LEVEL);
    Choose("Thunder");
    Load(BOOSTER_LEVEL);
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 1) << "nor in this level";
    Start(BOOSTER_LEVEL);
    Choose("Thunder");
    Down(Towards(90));
    Up(Towards(90));
    KillAndRestart();
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 0);
}

TEST_F(LevelBoostersTest, WhatIsExchangedIsStoredInOneStep) {
    Own(BoostType::Bomb, 1);
    Own(BoostType::ThunderBubble, 1);
    Start(BOOSTER_LEVEL);
    Choose("Bomb");
    // The thunder is taken, and the bomb not back yet.
    BoostManager::BoostChanged.Add([&](BoostType) { app->obscuredStore->Kill(); });
    Choose("Thunder");
    KillAndRestart();
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 1);
    EXPECT_EQ(Owned(BoostType::Bomb), 1);
}

TEST_F(LevelBoostersTest, APackIsBoughtWithGemsAndOneIsUsedAtOnce) {
    Start(BOOSTER_LEVEL);
    ItemManager::Instance();
    Choose("Magic");
    EXPECT_TRUE(BoostDialogUI::Instance()->IsPopupOpen());
    EXPECT_FALSE(Level().IsGameTouchActive());
    Tap("BoosterPopUp/Content/Card/Body/Packs/Pack10"); // too dear
    EXPECT_TRUE(PopupCanvas::Instance()->IsStoreOpen()) << "where there are more";
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_EQ(Owned(BoostType::Magic), 0);
    StepSeconds(0.5);
    Tap("ShopUI/Header/CloseButton");
    StepSeconds(0.5);
    EXPECT_TRUE(BoostDialogUI::Instance()->IsPopupOpen()) << "back where the coins were wanted";
    Tap("BoosterPopUp/Content/Card/Body/Packs/Pack2");
    EXPECT_EQ(InCannon(), BoostType::Magic);
    EXPECT_TRUE(Level().IsGameTouchable());
    KillAndRestart();
    EXPECT_EQ(ItemManager::Gems(), 50);
    EXPECT_EQ(Owned(BoostType::Magic), 2);
}

TEST_F(LevelBoostersTest, OnItsFirstLevelABoosterHasNoEnd) {
    Own(BoostType::Magic, 1);
    Load(30);
    ASSERT_TRUE(WaitFor([&] { return Level().gameStarted && Level().view->IsCannonReady(); }));
    CloseHelp();
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    StepSeconds(0.6);
    EXPECT_EQ(Look("Bomb"), "endless");
    Choose("Magic");
    Choose("Bomb");
    EXPECT_EQ(InCannon(), BoostType::Bomb);
    EXPECT_EQ(Owned(BoostType::Magic), 1) << "what was paid for comes back";
    Choose("Magic");
    EXPECT_EQ(InCannon(), BoostType::Magic);
    EXPECT_EQ(Owned(BoostType::Bomb), 0) << "what cost nothing doesn't";
}

TEST_F(LevelBoostersTest, TheLessonsBoosterCanBePressed) {
    const auto pressInLesson = [&](int level) {
        LevelPlayerPrefs::SetMaxUnlockedLevel(level);
        Load(level);
        NewBallHelper& help = *app->world.Find<NewBallHelper>();
        ASSERT_TRUE(WaitFor([&] { return help.IsShowing(); }));
        StepSeconds(0.5);
        app->input.KeyDown(Key::Escape);
        app->input.KeyUp(Key::Escape);
        StepSeconds(0.5);
        EXPECT_TRUE(Bag().IsVisible()) << "the hand points into it";
        Tap("Card/Pointer/Booster");
        EXPECT_FALSE(help.IsShowing());
    };
    pressInLesson(30); // where a streak's gifts are loaded, too
    EXPECT_EQ(InCannon(), BoostType::Bomb);
    pressInLesson(7);
    EXPECT_EQ(InCannon(), BoostType::Magic);
    EXPECT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }, 2));
    EXPECT_FALSE(Bag().IsVisible());
    EXPECT_TRUE(Bag().endless->IsActiveInTree()) << "there are more";

    LevelPlayerPrefs::SetMaxUnlockedLevel(6);
    Start(6);
    EXPECT_FALSE(FindObject("BoosterBag")->IsActiveInTree()) << "nothing to find in it";
}

TEST_F(LevelBoostersTest, NoEndlessBoosterCanBeKept) {
    Load(30);
    ASSERT_TRUE(WaitFor([&] { return Level().gameStarted && Level().view->IsCannonReady(); }));
    CloseHelp();
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    StepSeconds(0.6);
    Own(BoostType::Magic, 1);
    Choose("Bomb");
    Level().cannon->SwapCannonBubbles();
    Choose("Bomb");
    Level().cannon->SwapCannonBubbles();
    Choose("Magic");
    EXPECT_EQ(InCannon(), BoostType::Magic);
    EXPECT_EQ(Owned(BoostType::Bomb), 0);
}

TEST_F(LevelBoostersTest, ABoosterThatWasChosenComesBackUnlessAShotWasFired) {
    for (const bool shoots : {false, true}) {
        Own(BoostType::DoubleScore, 1 - Owned(BoostType::DoubleScore));
        Load(PLAIN_LEVEL);
        Boosters().TogglePreLevelBoost(BoostType::DoubleScore);
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }, 30));
        EXPECT_EQ(Level().scoreMultiplier, 2);
        EXPECT_EQ(Owned(BoostType::DoubleScore), 0);
        if (shoots) {
            Down(Towards(90));
            Up(Towards(90));
        }
        KillAndRestart();
        EXPECT_EQ(Owned(BoostType::DoubleScore), shoots ? 0 : 1);
    }
}

TEST_F(LevelBoostersTest, AChosenBoosterThatMakesRoomForAnotherComesBackOnce) {
    Own(BoostType::ThunderBubble, 1);
    Own(BoostType::Fireball, 1);
    Load(BOOSTER_LEVEL);
    Boosters().TogglePreLevelBoost(BoostType::ThunderBubble);
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable() && InCannon() != BoostType::None; }, 30));
    Rest();
    ASSERT_TRUE(Level().cannon->LoadBoostBubble(BoostType::Fireball));
    KillAndRestart();
    EXPECT_EQ(Owned(BoostType::ThunderBubble), 1);
}

TEST_F(LevelBoostersTest, EveryAwardEndsWithALevelThatCanBePlayed) {
    struct Case {
        int level;
        std::vector<BoostType> selected;
        int shots; // more than without
        BoostType inCannon;
    };
    const Case cases[] = {
        {20, {}, 5, BoostType::None}, // it opens this booster
        {19, {BoostType::PlusBalls, BoostType::Magic}, 5, BoostType::Magic},
        {19, {BoostType::Magic, BoostType::Fireball}, 0, BoostType::Magic},
        {19, {BoostType::Arrow, BoostType::DoubleScore, BoostType::ThreeBubbles}, 0, BoostType::None},
        {19, {BoostType::Freeze}, 0, BoostType::None}, // does nothing here
        {31, {BoostType::Bomb}, 0, BoostType::Bomb},
    };
    for (const Case& each : cases) {
        Load(each.level);
        const int shots = Play().ShotsLeft();
        for (const BoostType boost : each.selected)
            Boosters().AddFreeAwardedBoost(boost);
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }, 30)) << each.level;
        StepSeconds(2); // a present still flies
        EXPECT_TRUE(Level().IsGameTouchable());
        EXPECT_EQ(Play().ShotsLeft(), shots + each.shots) << each.level;
        EXPECT_EQ(InCannon(), each.inCannon) << each.level;
        EXPECT_TRUE(Boosters().preLevelBoosts.empty());
        EXPECT_TRUE(FindObject("BottomPanel")->IsActiveInTree());
    }
}

TEST_F(LevelBoostersTest, AnAwardThatIsCutOffLocksNoOtherLevel) {
    Load(20);
    ASSERT_TRUE(WaitFor([&] { return SpareBoosts::IsAnyPreLevelBoostActivated(); }));
    StepSeconds(0.5);
    EXPECT_FALSE(Level().IsGameTouchActive());
    Load(PLAIN_LEVEL);
    EXPECT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
}

TEST_F(LevelBoostersTest, GoldPinsPutPowersOnTheBoardOfTheNewestLevel) {
    Load(BOOSTER_LEVEL);
    const auto powers = [&] {
        return OnBoard(BubbleIds::THUNDER) + OnBoard(BubbleIds::BOMB) + OnBoard(BubbleIds::BIGBOMB);
    };
    const int before = powers();
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    EXPECT_EQ(powers(), before + 3);
    EXPECT_TRUE(Boosters().isGoldPinRushActive);

    GlobalData::Level() = BOOSTER_LEVEL - 1;
    ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
    Step(2);
    const int beforeOldLevel = powers();
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
    EXPECT_EQ(powers(), beforeOldLevel);
    EXPECT_FALSE(Boosters().isGoldPinRushActive);
}

TEST_F(LevelBoostersTest, NoGivenBoosterReplacesAnother) {
    Start(BOOSTER_LEVEL);
    for (const int id : {BubbleIds::BOMB, BubbleIds::MAGIC, BubbleIds::FIREBALL})
        Play().GiveBooster(id);
    EXPECT_EQ(InCannon(), BoostType::Bomb);
    for (const BoostType next : {BoostType::Magic, BoostType::Fireball}) {
        Down(Towards(90));
        Up(Towards(90));
        Rest();
        ASSERT_TRUE(WaitFor([&] { return Level().view->IsCannonReady() || Level().gameEnded; }));
        EXPECT_EQ(InCannon(), next);
    }
}

TEST_F(LevelBoostersTest, PaintTurnsOneColourIntoAnother) {
    Start(PLAIN_LEVEL);
    PaintSplash& splash = *Level().boosters->paintSplash;
    Level().boosters->MarkPreLvlBoostActive(BoostType::Splash, false);
    ASSERT_TRUE(WaitFor([&] { return splash.IsColorTrayActive(); }));
    EXPECT_FALSE(Level().IsGameTouchActive());
    const BubbleRef lowest = Play().board.getBubbleList().back();
    const int color = Play().board.Get(lowest).ID;
    Down(Level().view->PositionOf(lowest));
    Up(Level().view->PositionOf(lowest));
    int other = 0;
    for (int i = 1; i <= PaintSplash::COLORS; ++i)
        if (splash.mp_Bottles[size_t(i - 1)]->IsActive())
            other = i;
    ASSERT_NE(other, color);
    splash.Set_PainterBucketID(other);
    ASSERT_TRUE(WaitFor([&] { return Level().boosters->IsPreLvlBoostApplied(BoostType::Splash); }, 30));
    EXPECT_EQ(Play().board.Get(lowest).ID, other);
    EXPECT_TRUE(Level().IsGameTouchable());
}

TEST_F(LevelBoostersTest, PaintIsDoneAtOnceWhereThereIsOneColour) {
    Start(PLAIN_LEVEL);
    for (const BubbleRef bubble : std::vector(Play().board.getBubbleList()))
        if (IsColor(Play().board.Get(bubble).ID))
            Play().board.SetBubbleColor(bubble, 1);
    Level().boosters->MarkPreLvlBoostActive(BoostType::Splash, false);
    EXPECT_TRUE(Level().boosters->IsPreLvlBoostApplied(BoostType::Splash));
    EXPECT_TRUE(Level().IsGameTouchable());
}

TEST_F(LevelBoostersTest, AFriendThrowsThemIntoTheCannonAndKeepsNobodyWaiting) {
    const auto comesWithin = [this](float seconds) {
        return WaitFor([this] { return Level().view->IsCannonReady(); }, seconds) &&
               (Level().view->PositionOf(Play().LoadedBubble()) - Cannon()).Length() < 0.1f;
    };
    const auto throwBomb = [this] {
        Own(BoostType::Bomb, 1);
        Start(BOOSTER_LEVEL);
        CloseHelp();
        UseBag(true);
        Tap("BoosterBar/Bomb");
        EXPECT_EQ(InCannon(), BoostType::Bomb) << "by the rules at once";
        EXPECT_FALSE(Level().view->IsCannonReady()) << "it is in his hand";
    };
    throwBomb();
    EXPECT_TRUE(comesWithin(1));

    Start(BOOSTER_LEVEL);
    CloseHelp();
    for (const BoostType boost : {BoostType::Bomb, BoostType::Magic})
        EXPECT_TRUE(Level().cannon->LoadBoostBubble(boost));
    EXPECT_FALSE(Level().view->IsCannonReady());
    EXPECT_TRUE(comesWithin(2)) << "he throws the one that took its place";

    throwBomb();
    Down(Towards(90));
    EXPECT_TRUE(comesWithin(0.2f)) << "a finger is on the board";
    Up(Towards(90));

    throwBomb();
    LevelCharacterManager::Instance()->selectedCharacter->GetObject().Destroy();
    EXPECT_TRUE(comesWithin(0.3f)) << "though nobody is there to throw it";
}

} // namespace
} // namespace orbrush
