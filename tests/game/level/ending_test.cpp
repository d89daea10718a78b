#include "engine/draw/text.h"
#include "engine/ui/grid_layout.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/economy/paid_continues.h"
#include "game/economy/reason_label.h"
#include "game/level/cannon/level_cannon.h"
#include "game/level/creatures/flying_bird.h"
#include "game/level/ending/level_failed_purchase_pack.h"
#include "game/level/ending/perks_info_on_game_lose.h"
#include "game/level/ending/win_effect_handler.h"
#include "game/level/ending/win_menu.h"
#include "game/level/ending/won_level.h"
#include "game/level/game_scene_controller.h"
#include "game/level/hud/level_hud.h"
#include "game/level/level_news.h"
#include "game/map/level_select_controller.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/skill_profiler.h"
#include "game/services/billing_manager.h"
#include "game/services/seasonal_pack_manager.h"
#include "tests/game/level/ending_fixture.h"
#include "tests/support/find_object.h"
#include "tests/support/power_cut.h"

#include <set>

namespace orbrush {
namespace {

TEST_F(Ending, AKillAtAnyMomentOfAVictoryNeitherLosesTheLevelNorCountsItTwice) {
    for (double moment : {0.0, 0.4, 1.2, 2.0, 2.6, 3.3, 4.0, 4.6, 5.5, 9.0}) {
        Start(PLAIN_LEVEL);
        WinLevel();
        Step();
        const int score = Play().ScoreWithShotsLeft();
        StepSeconds(moment);
        for (int start = 1; start <= 2; ++start) {
            KillAndRestart();
            EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), PLAIN_LEVEL + 1) << moment;
            EXPECT_EQ(LevelPlayerPrefs::GetScore(PLAIN_LEVEL), score) << moment;
            EXPECT_EQ(LevelPlayerPrefs::GetGoldPinStatus(PLAIN_LEVEL), 2) << moment;
            EXPECT_EQ(LevelPlayerPrefs::GetCurrentWinStreak(), 1) << moment << ", start " << start;
            EXPECT_TRUE(ZibSkillProfiler::Instance()->LevelToSkillMap().contains(PLAIN_LEVEL)) << moment;
            EXPECT_EQ(LevelPlayerPrefs::GetTotalStars(), LevelPlayerPrefs::GetStar(PLAIN_LEVEL)) << moment;
        }
        app->obscuredStore->DeleteAll(); // a new player
        KillAndRestart();
    }
}

TEST_F(Ending, AWinThatThePlayerSeesOutlivesAPowerCut) {
    Start(PLAIN_LEVEL);
    WinLevel();
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
    app->obscuredStore->Kill();
    CutPower(saves / "obscured.db");
    KillAndRestart();
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), PLAIN_LEVEL + 1);
}

TEST_F(Ending, HoweverMuchALevelBringsItStaysOnItsCard) {
    OpenScene();
    for (const size_t count : {1, 4, 8}) {
        const Ref<Object> screen = app->templates.Make("level/WinMenu");
        screen->Get<WinMenu>()->Fill({}, true, std::vector<WinReward>(count), false);
        screen->SetActive(true);
        StepSeconds(1);
        Vec2 card[4], shown[4];
        screen->Find("Front/Card")->WorldCorners(card);
        Object& row = screen->Get<WinMenu>()->RewardObj->GetObject();
        ASSERT_EQ(row.ChildCount(), count);
        for (size_t i = 0; i < count; ++i) {
            row.Child(i).WorldCorners(shown);
            EXPECT_TRUE(shown[0].x > card[0].x && shown[2].x < card[2].x && shown[0].y > card[0].y)
                << i << " of " << count;
        }
        screen->Destroy();
    }
}

TEST_F(Ending, TheFirstGoldPinSaysHowItIsEarned) {
    OpenScene();
    const auto tells = [&](int level, bool hasPin) {
        const Ref<Object> screen = app->templates.Make("level/WinMenu");
        screen->Get<WinMenu>()->Fill({.level = level, .hasGoldPin = hasPin}, true, {}, false);
        const bool isTold = screen->Get<WinMenu>()->pinHelp->IsActive();
        screen->Destroy();
        return isTold;
    };
    EXPECT_FALSE(tells(1, false));
    EXPECT_TRUE(tells(2, true));
    LevelPlayerPrefs::SetGoldPinStatus(2, 2, true);
    EXPECT_FALSE(tells(3, true));
}

TEST_F(Ending, TheFreePackOfANewBoosterSurvivesAKillToo) {
    constexpr int OPENS_MAGIC = 7;
    Load(OPENS_MAGIC);
    ASSERT_TRUE(WaitFor([&] { return Level().gameStarted; }));
    WinLevel();
    Step();
    KillAndRestart();
    EXPECT_EQ(BoostManager::Instance()->GetBoostCount(BoostType::Magic),
              BoostManager::FREE_INGAME_BOOST_COUNT);
}

TEST_F(Ending, OthersHearOfAWinInTheirOrder) {
    std::vector<int> heard;
    for (int step = 0; step < int(WinStep::Count); ++step)
        LevelNews::Won(WinStep(step)).Add([&heard, step](const WonLevel&) { heard.push_back(step); });
    bool isShowOver = false;
    LevelNews::BeforeWinScreen.Add(
        [&](const WonLevel&, LevelNews::Shows& shows) { shows.push_back([&] { return isShowOver; }); });

    Start(PLAIN_LEVEL);
    WinLevel();
    const int score = Play().ScoreWithShotsLeft(), stars = Play().StarsFor(score);
    EXPECT_FALSE(Level().gameSceneController->canShowSettingPopup) << "nobody leaves a level that is won";
    ASSERT_TRUE(WaitFor([&] { return heard.size() == 1; }));
    EXPECT_EQ(LevelPlayerPrefs::GetScore(PLAIN_LEVEL), 0) << "it comes before the save";
    StepSeconds(8);
    EXPECT_FALSE(Seen("WinMenu")) << "it waits for the show";
    isShowOver = true;
    int shown = 0;
    GameplayController::onWinLosePopUpShown.Add([&](bool won) { shown += won; });
    ASSERT_TRUE(WaitFor([&] { return shown == 1; }));

    std::vector<int> all;
    for (int step = 0; step < int(WinStep::Count); ++step)
        if (stars > 0 || step != int(WinStep::MoreStars))
            all.push_back(step);
    EXPECT_EQ(heard, all);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(PLAIN_LEVEL), score);
    EXPECT_EQ(Level().hud->ShownScore(), score);
    EXPECT_EQ(LevelSelectController::NewUnlockedLevel(), PLAIN_LEVEL + 1);
    TapWhenSeen("WinMenu/Front/Card/Next/button-green");
    EXPECT_EQ(LevelSelectController::QueuedLevel(), PLAIN_LEVEL + 1);

    // Again, no better than before: nothing for those who count stars, or new levels.
    ASSERT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); }));
    heard.clear();
    Start(PLAIN_LEVEL);
    Play().AddMoreBall(-Play().Get().remainBubbleShoot);
    WinLevel();
    ASSERT_TRUE(WaitFor([&] { return shown == 2; }));
    EXPECT_EQ(heard.size(), 3u);
    EXPECT_EQ(LevelPlayerPrefs::GetScore(PLAIN_LEVEL), score);
    EXPECT_FALSE(Level().canPlayNextLevel);
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu/Front/Card/Next/button-green")); }));
    app->input.KeyDown(Key::Escape);
    Step(2);
    app->input.KeyUp(Key::Escape);
    EXPECT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); })) << "the back key presses Next";
}

TEST_F(Ending, ATapBesideTheCardGoesOnOnceThePlayerHasSeenIt) {
    Start(PLAIN_LEVEL);
    WinLevel();
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
    const auto tapBeside = [&] {
        app->input.TouchDown(0, {20, 700});
        Step(2);
        app->input.TouchUp(0, {20, 700});
        StepSeconds(0.8);
        return !Seen("WinMenu") || !Seen("WinMenu")->IsActiveInTree() || Constants::Levels::IsMap();
    };
    StepSeconds(1.6);
    EXPECT_TRUE(Seen("WinMenu/Front/Card/Next"));
    EXPECT_FALSE(tapBeside());
    StepSeconds(0.8);
    tapBeside();
    EXPECT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); }, 3));
}

/// Opened while the winning shot was in the air, its shade would lie over the fireworks.
TEST_F(Ending, TheBoosterBagFoldsWhenTheLevelIsWon) {
    Start(32);
    Tap("BoosterBag");
    ASSERT_TRUE(Seen("BoosterPanel"));
    WinLevel();
    StepSeconds(0.5);
    EXPECT_FALSE(Seen("BoosterPanel"));
}

TEST_F(Ending, ATapHurriesTheVictoryAndChangesNothingElse) {
    double seconds[2];
    int scores[2];
    for (int tap : {0, 1}) {
        Start(PLAIN_LEVEL);
        Play().AddMoreBall(20);
        WinLevel();
        const double start = app->clock.realTime;
        const int expected = Play().ScoreWithShotsLeft();
        StepSeconds(4);
        if (tap) {
            app->input.TouchDown(0, {360, 700});
            Step(2);
            app->input.TouchUp(0, {360, 700});
        }
        ASSERT_TRUE(WaitFor([&] { return bool(Seen("WinMenu")); }));
        seconds[tap] = app->clock.realTime - start;
        scores[tap] = Level().hud->ShownScore();
        EXPECT_EQ(scores[tap], expected);
        EXPECT_EQ(app->clock.timeScale, 1);
    }
    EXPECT_LT(seconds[1], seconds[0] - 1);
}

TEST_F(Ending, MoreShotsHaveTheirPrice) {
    Start(PLAIN_LEVEL);
    int over = 0;
    GameplayController::onWinLosePopUpShown.Add([&](bool won) { over += !won; });
    LoseShots();
    ASSERT_TRUE(WaitFor([&] { return over == 1; }));
    EXPECT_EQ(Offer().ContinuePrice(), 40);
    TapWhenSeen("Offer/Card/Pay");
    EXPECT_EQ(ItemManager::Gems(), 60);
    EXPECT_EQ(Play().ShotsLeft(), 9);
    ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable() && Level().view->IsCannonReady(); }));

    LoseShots();
    ASSERT_TRUE(WaitFor([&] { return over == 2; }));
    EXPECT_EQ(Offer().ContinuePrice(), 60);
    ItemManager::Instance()->TrySpendGems(1, ReasonLabel::Testing, false);
    EXPECT_TRUE(Seen("Offer/Card/Pay/Face/RedPrice"));
    TapWhenSeen("Offer/Card/Pay");
    EXPECT_EQ(ItemManager::Gems(), 59);
    StepSeconds(10);
    EXPECT_TRUE(Seen("Offer")) << "time for the player to get some gems";
    ItemManager::Instance()->AddGems(1, ReasonLabel::Testing);
    EXPECT_FALSE(Seen("Offer/Card/Pay/Face/RedPrice"));

    // The ladder begins higher up in high levels.
    for (auto [level, price] : {std::pair(200, 40), {201, 60}, {401, 90}, {601, 135}, {801, 200}}) {
        GlobalData::Level() = level;
        Offer().LevelStarted();
        Offer().ShowUI(true);
        EXPECT_EQ(Offer().ContinuePrice(), price) << level;
    }
    GlobalData::Level() = PLAIN_LEVEL;
}

TEST_F(Ending, NothingIsBoughtOnAPanelThatGoesAway) {
    Start(PLAIN_LEVEL);
    LoseShots();
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("Offer")); }));
    StepSeconds(1);
    Offer().ClosePressed();
    Step(3);
    Offer().ContinuePressed();
    Offer().ClosePressed(); // nor is the second panel declined with the first
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("Stakes")); }));
    StepSeconds(1);
    Offer().perksInfo->ClosePopUp();
    Step(3);
    Offer().perksInfo->ContinuePressed();
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_TRUE(WaitFor([&] { return bool(Seen("LoseMenu")); }));
}

TEST_F(Ending, ThePriceOfShotsThatWereNeverFiredComesBack) {
    const auto buyShots = [&] {
        Start(PLAIN_LEVEL);
        LoseShots();
        TapWhenSeen("Offer/Card/Pay");
        EXPECT_EQ(ItemManager::Gems(), 60);
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable() && Level().view->IsCannonReady(); }));
    };
    buyShots();
    KillAndRestart();
    EXPECT_EQ(ItemManager::Gems(), 100);
    buyShots();
    Level().gameSceneController->GoToHomeScene();
    ASSERT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); }));
    EXPECT_EQ(ItemManager::Gems(), 100);
    buyShots();
    Down(Towards(90));
    Up(Towards(90));
    KillAndRestart();
    EXPECT_EQ(ItemManager::Gems(), 60);
}

TEST_F(Ending, BoughtShotsMakeNobodyAGoodPlayer) {
    Start(PLAIN_LEVEL);
    const int used = Play().UsedBalls();
    Level().cannon->AddMoreBall(9, false);
    EXPECT_EQ(Play().UsedBalls(), used);
}

TEST_F(Ending, WhoDeclinesTwiceHasLost) {
    Start(PLAIN_LEVEL);
    App().obscuredStore->SetInt("CurrentWinStreak", 5);
    LoseShots();
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("Offer")); }));
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("Stakes")); }, 12)) << "when the time is up";
    StepSeconds(12);
    EXPECT_TRUE(Seen("Stakes")) << "this one waits";
    EXPECT_EQ(app->world.Find<PerksInfoOnGameLose>()->perksRow->GetObject().ChildCount(), 1u)
        << "a pin can be lost, but no star was won yet";
    EXPECT_EQ(GoldPinRushHandler::GetCurrentLevel(), 2);
    TapWhenSeen("Stakes/Card/CloseButton");
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("LoseMenu")); }));
    EXPECT_EQ(LevelPlayerPrefs::GetCurrentWinStreak(), 0);
    EXPECT_EQ(GoldPinRushHandler::GetCurrentLevel(), -1);
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), PLAIN_LEVEL);
    TapWhenSeen("LoseMenu/Card/Buttons/Retry");
    EXPECT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
}

/// A shot makes it a try. Whoever comes back finds the streak as the level's card shows it.
TEST_F(Ending, ATryThatIsNotWonCostsTheGoldPinStreakHoweverItEnds) {
    for (const bool isTry : {false, true})
        for (const bool isClosed : {false, true}) {
            app->obscuredStore->DeleteAll();
            KillAndRestart();
            LevelPlayerPrefs::SetUnlock(PLAIN_LEVEL);
            Start(PLAIN_LEVEL);
            if (isTry) {
                Down(Towards(90));
                Up(Towards(90));
                StepSeconds(1);
            }
            if (isClosed) {
                Restart();
                Begin();
            } else {
                Level().gameSceneController->RestartGameUsingLife();
                StepSeconds(5);
            }
            App().scenes.Load("Map");
            StepSeconds(5);
            LevelSelectController::Instance()->ShowPlayDialog(PLAIN_LEVEL);
            StepSeconds(1);
            EXPECT_EQ(GoldPinRushHandler::GetCurrentLevel(), isTry ? -1 : 2) << isTry << isClosed;
        }
}

TEST_F(Ending, ALostLevelOffersHelpOnceThereIsAShop) {
    const auto packOffered = [&] {
        Start(PLAIN_LEVEL);
        Level().gameSceneController->ShowLoseMenu(true);
        Step();
        return app->world.Find<LevelFailedPurchasePack>()->PackId();
    };
    const std::string first = LevelFailedPurchasePack::FIRST_PACK,
                      second = LevelFailedPurchasePack::SECOND_PACK;
    SetStore(false);
    EXPECT_EQ(packOffered(), first);
    EXPECT_FALSE(Seen("LoseMenu/Card/Pack"));
    EXPECT_EQ(Seen("LoseMenu/Card/LostLevel")->Get<Text>()->text, "Level 03");
    SetStore(true);
    const auto buy = [&] {
        TapWhenSeen("LoseMenu/Card/Pack/Buy");
        app->Service<AppStore>().Confirm(StorePayment::AtOnce);
        StepSeconds(3.1);
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); })) << "the level begins anew";
    };
    EXPECT_EQ(packOffered(), first);
    ASSERT_TRUE(Seen("LoseMenu/Card/Pack"));
    buy();
    for (const std::string& pack : {second, second, second, first})
        EXPECT_EQ(packOffered(), pack);
    StepSeconds(1);
    EXPECT_EQ(packOffered(), first);
    buy();
    EXPECT_EQ(packOffered(), second);
    buy();
    for (int i = 0; i < 4; ++i)
        EXPECT_EQ(packOffered(), second);
}

TEST_F(Ending, EachSeasonCelebratesInItsOwnWay) {
    Start(PLAIN_LEVEL);
    std::set<std::string> seen;
    for (const auto& [name, theme] : NamesOf(ThemeCode::Regular)) {
        SeasonalPackManager::Instance()->season = ThemeCode(theme);
        const Ref<Object> menu = app->templates.Make("level/WinMenu");
        WinEffectHandler& effects = *menu->GetBelow<WinEffectHandler>(true);
        effects.OnEnabled();
        for (const Ref<Object>& effect : effects.wonPfxs)
            if (effect->IsActive())
                seen.insert(effect->name);
        menu->Destroy();
    }
    EXPECT_EQ(seen, (std::set<std::string>{"Paper", "Christmas", "Valentines", "Halloween", "Easter"}));
}

TEST_F(Ending, TheTimeStandsStillForWhoIsToldThatThereIsNoStore) {
    SetStore(false);
    Start(PLAIN_LEVEL);
    LoseShots();
    TapWhenSeen("Offer/Card/Other/Buy");
    StepSeconds(12);
    EXPECT_TRUE(Seen("Offer"));
    EXPECT_FALSE(Seen("Stakes"));
}

TEST_F(Ending, AContinueThatIsPaidForIsNeverLost) {
    SetStore(true);
    const auto lose = [&] {
        Start(PLAIN_LEVEL);
        LoseShots();
        ASSERT_TRUE(WaitFor([&] { return bool(Seen("Offer/Card/CloseButton")); }));
        StepSeconds(1);
    };
    const auto goesOn = [&] { return WaitFor([&] { return Level().IsGameTouchable(); }, 5); };
    const auto buy = [&](StorePayment payment) {
        TapWhenSeen("Offer/Card/Other/Buy");
        app->Service<AppStore>().Confirm(payment);
    };
    lose();
    buy(StorePayment::AtOnce);
    ASSERT_TRUE(goesOn());
    EXPECT_EQ(PaidContinues::Count(), 0);
    const int gems = ItemManager::Gems();
    KillAndRestart(); // before the first of its shots
    EXPECT_EQ(PaidContinues::Count(), 1) << "it comes back";
    EXPECT_EQ(ItemManager::Gems(), gems) << "and not as coins, which would cost more";
    PaidContinues::Use();

    lose();
    buy(StorePayment::Tomorrow);
    StepSeconds(1);
    Level().gameSceneController->GoToHomeScene(); // the screen is gone
    ASSERT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); }));
    app->PassTime(TimeSpan::FromDays(1));
    StepSeconds(2);
    EXPECT_EQ(PaidContinues::Count(), 1);
    KillAndRestart();
    lose();
    TapWhenSeen("Offer/Card/Other/Free");
    ASSERT_TRUE(goesOn());
    EXPECT_EQ(PaidContinues::Count(), 0);
}

TEST_F(Ending, TheBonusBirdPaysWhateverHappens) {
    const auto paid = [before = ItemManager::Gems()] { return ItemManager::Gems() - before; };
    const auto hit = [&] {
        Start(PLAIN_LEVEL);
        App().obscuredStore->Together([] { FlyingBird::BirdIsDead({9, 1}); });
    };
    hit();
    KillAndRestart(); // before its coins were seen
    app->scenes.Load("Map");
    EXPECT_TRUE(WaitFor([&] { return paid() > 0; }));

    const int first = paid();
    hit();
    StepSeconds(FlyingBird::BURST_TIME + 0.1);
    EXPECT_GE(paid() - first, 1);
    EXPECT_LE(paid() - first, 3);
    const Ref<Object> coin = FindObject("Coins/Coin");
    ASSERT_TRUE(coin);
    EXPECT_TRUE(Camera::Main()->ViewRect().Contains(coin->Position().XY()));
}

} // namespace
} // namespace orbrush
