// Features that the game doesn't have, joined to its levels only through the places to join: coins that are
// staked on a level, and shells in the bubbles of the map's levels. Whatever ends the game, they lose and
// double nothing. Others join the map: tests/game/map/joined_map_test.cpp.

#include "engine/draw/pictures.h"
#include "engine/draw/text.h"
#include "game/board/bubble_item.h"
#include "game/board/view/bubble_holder.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/item_manager.h"
#include "game/economy/reason_label.h"
#include "game/level/ending/won_level.h"
#include "game/level/game_scene_controller.h"
#include "game/level/gameplay_controller.h"
#include "game/level/hud/level_hud.h"
#include "game/level/hud/level_seats.h"
#include "game/level/level_news.h"
#include "game/progress/gold_pin_rush_handler.h"
#include "game/progress/level_up_monitor.h"
#include "game/progress/map_messages.h"
#include "game/text/row_ids.h"
#include "game/ui/popup/exit_dialog.h"
#include "tests/game/level/ending_fixture.h"
#include "tools/driver/finder.h"

namespace orbrush {
namespace {

// --- The stake

constexpr int STAKE = 100, PRIZE = 300; // a new player has 100 coins

class StakedLevel : public LevelKind {
public:
    static constexpr const char* NAME = "stake";
    std::string Name() const override { return NAME; }
    std::string Title(int) const override { return "All or nothing"; }
    bool IsOnTheWay() const override { return false; }
    void Settle(LevelEnd end) const override {
        const int back = end == LevelEnd::Won ? PRIZE : end == LevelEnd::Killed ? STAKE : 0;
        if (back > 0)
            GiftManager::Instance()->AddGems(back, ReasonLabel::Testing);
    }
    static bool IsPlayed() { return PlayedLevel::Now().Kind().Name() == NAME; }
};

void JoinStakes() {
    LevelKind::Join(std::make_unique<StakedLevel>());
    ZibExitDialogUI::Opened.Add([](ZibExitDialogUI& dialog) {
        if (StakedLevel::IsPlayed())
            dialog.Warn(App().pictures->Find("icons/coin_large"), "The stake is lost");
    });
}

void Stake(int level) {
    ItemManager::Instance()->Buy(STAKE, ReasonLabel::Testing, false,
                                 [=] { PlayedLevel::Open(level, StakedLevel::NAME); });
}

// --- The shells

constexpr const char* SHELLS = "Shells";
constexpr int SHELLS_IN_LEVEL = 5;

struct ShellItems {
    int shell = 0, pearl = 0;
};

void JoinShells() {
    App().Service<ShellItems>() = {BubbleItem::Add("bubbles/collect_leaf"),
                                   BubbleItem::Add("bubbles/collect_moon")};
    LevelNews::Begins.Add([](LevelPlay& play) {
        for (int i = 0; i < SHELLS_IN_LEVEL; ++i)
            play.board.AddEventItemToBoard(App().Service<ShellItems>().shell);
        play.board.AddEventItemToBoard(App().Service<ShellItems>().pearl);
    });
    LevelNews::Kept.Add([](const LevelPlay& play, WonLevel& won) {
        won.brought[SHELLS] = play.Collected(App().Service<ShellItems>().shell);
    });
    LevelNews::Won(WinStep::Any).Add([](const WonLevel& won) {
        App().obscuredStore->SetInt(SHELLS, App().obscuredStore->GetInt(SHELLS) + won.Brought(SHELLS));
    });
    LevelNews::Rewards.Add([](const WonLevel& won, std::vector<WinReward>& rewards) {
        rewards.push_back(
            {App().pictures->Find("bubbles/collect_leaf"), "+" + std::to_string(won.Brought(SHELLS))});
    });
    LevelNews::AtStake.Add([](std::vector<LevelStake>& stakes) {
        const int shells =
            GameplayController::Instance()->Play().Collected(App().Service<ShellItems>().shell);
        stakes.push_back({.picture = App().pictures->Find("bubbles/collect_leaf"),
                          .name = rowIds::ID_BOOSTERS,
                          .collected = shells,
                          .target = SHELLS_IN_LEVEL});
    });
}

class JoinedFeatures : public Ending {
protected:
    JoinedFeatures()
        : Ending([] {
              JoinStakes();
              JoinShells();
          }) {}

    void PlayStaked() {
        Stake(PLAIN_LEVEL);
        ZibSceneManager::LoadSceneAsync(Constants::Levels::GAME);
        Step(2);
        ASSERT_TRUE(WaitFor([&] { return Level().IsGameTouchable(); }));
        EXPECT_EQ(ItemManager::Gems(), 0);
    }
    void GiveUp() {
        LoseShots();
        ASSERT_TRUE(WaitFor([&] { return bool(Seen("Offer")); }));
        TapWhenSeen("Stakes/Card/CloseButton"); // the offer itself goes when its time is up
    }
    static Ref<Object> FindText(const std::string& text) { return FindSeen('"' + text + '"'); }
    void Answer(const std::string& answer) {
        ASSERT_TRUE(WaitFor([&] { return FindText(answer) && CanPress(*FindText(answer)); })) << answer;
        app->input.TouchDown(0, MiddleOf(*FindText(answer)));
        Step(2);
        app->input.TouchUp(0, MiddleOf(*FindText(answer)));
    }
    bool ComesToTheMap() {
        return WaitFor([&] { return Constants::Levels::IsMap(); });
    }
    /// With those that are his, but haven't landed yet.
    static int Coins() {
        int coins = ItemManager::Gems();
        for (const GiftReward& gift : PendingGifts::All())
            coins += gift.quantity;
        return coins;
    }
    static int Shells() { return App().obscuredStore->GetInt(SHELLS); }
};

TEST_F(JoinedFeatures, AKillSettlesAStakeOnceAndRightly) {
    struct Case {
        std::string killed;
        std::function<void()> play;
        int gems;
    };
    const auto win = [this](double seconds) {
        return [=, this] {
            PlayStaked();
            WinLevel();
            Step();
            StepSeconds(seconds);
        };
    };
    const std::vector<Case> cases = {
        {"before the level opens", [] { Stake(PLAIN_LEVEL); }, STAKE},
        {"in the middle", [this] { PlayStaked(); }, STAKE},
        {"with the last bubble", win(0), PRIZE},
        {"during the fireworks", win(2.5), PRIZE},
        {"on the win screen", win(12), PRIZE},
        {"at the offer to go on",
         [this] {
             PlayStaked();
             LoseShots();
             ASSERT_TRUE(WaitFor([&] { return bool(Seen("Offer")); }));
         },
         STAKE},
        {"when the player has given up",
         [this] {
             PlayStaked();
             GiveUp();
         },
         0},
    };
    for (const Case& each : cases) {
        each.play();
        for (int start = 1; start <= 2; ++start) {
            KillAndRestart();
            EXPECT_EQ(Coins(), each.gems) << "killed " << each.killed << ", start " << start;
        }
        EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), 1) << each.killed;
        app->obscuredStore->DeleteAll(); // a new player
        KillAndRestart();
    }
}

TEST_F(JoinedFeatures, WhoLeavesOrRestartsAStakedLevelHasLostTheStakeAndNothingElse) {
    for (const bool restarts : {false, true}) {
        LevelPlayerPrefs::SetUnlock(PLAIN_LEVEL); // the newest one of the map has the same number
        App().obscuredStore->SetInt("CurrentWinStreak", 5);
        PlayStaked();
        restarts ? Level().gameSceneController->QuitAndRestartGameUsingLife()
                 : Level().gameSceneController->QuitAndGoHome();
        EXPECT_TRUE(WaitFor([&] { return bool(FindText("The stake is lost")); }));
        Answer("Yes");
        EXPECT_TRUE(ComesToTheMap()) << "one stake is one try";
        EXPECT_EQ(ItemManager::Gems(), 0);
        EXPECT_EQ(LevelPlayerPrefs::GetCurrentWinStreak(), 5);
        EXPECT_EQ(GoldPinRushHandler::GetCurrentLevel(), 2) << "as it was";
        EXPECT_EQ(LevelUpMonitor::Instance()->GetPlayCount(PLAIN_LEVEL), 0) << "the map's own is still new";
        KillAndRestart();
        EXPECT_EQ(ItemManager::Gems(), 0);
        GiftManager::Instance()->AddGems(STAKE, ReasonLabel::Testing);
    }
}

TEST_F(JoinedFeatures, AWonStakeIsTheEventsAlone) {
    LevelPlayerPrefs::SetUnlock(PLAIN_LEVEL);
    PlayStaked();
    EXPECT_EQ(ShownText(Level().hud->txtLevelPopups.at(0)->GetObject()), "All or nothing");
    EXPECT_EQ(Play().Collected(App().Service<ShellItems>().shell), 0);
    WinLevel();
    EXPECT_TRUE(WaitFor([&] { return Seen("WinMenu") && FindText("All or nothing"); }));
    EXPECT_FALSE(FindText("+0")) << "nothing is promised that isn't saved";
    EXPECT_EQ(ItemManager::Gems(), PRIZE);
    TapWhenSeen("WinMenu/Front/Card/Next/button-green");
    EXPECT_TRUE(ComesToTheMap());
    EXPECT_FALSE(MapMessages::NeedShowPlayDialog());
    EXPECT_EQ(LevelPlayerPrefs::GetMaxUnlockedLevel(), PLAIN_LEVEL);
    EXPECT_EQ(Shells(), 0);
    EXPECT_EQ(ItemManager::Gems(), PRIZE);
}

TEST_F(JoinedFeatures, ShellsAreWonWithTheirLevelWhateverEndsTheGame) {
    for (double moment : {0.0, 2.5, 12.0}) {
        Start(PLAIN_LEVEL);
        WinLevel();
        Step();
        StepSeconds(moment);
        for (int start = 1; start <= 2; ++start) {
            KillAndRestart();
            EXPECT_EQ(Shells(), SHELLS_IN_LEVEL) << moment << ", start " << start;
        }
        App().obscuredStore->DeleteKey(SHELLS);
    }
    Start(PLAIN_LEVEL);
    KillAndRestart();
    EXPECT_EQ(Shells(), 0) << "not won";
}

TEST_F(JoinedFeatures, WhoGivesUpSeesHowManyShellsThatCosts) {
    Start(PLAIN_LEVEL);
    LoseShots();
    TapWhenSeen("Offer/Card/CloseButton");
    ASSERT_TRUE(WaitFor([&] { return bool(Seen("Stakes")); }));
    const int shells = Play().Collected(App().Service<ShellItems>().shell);
    EXPECT_TRUE(FindText(std::to_string(shells) + "/" + std::to_string(SHELLS_IN_LEVEL)));
    int bars = 0;
    Seen("Stakes")->Walk(false, [&](const Object& object) {
        bars += object.name == "Bar";
        return true;
    });
    EXPECT_EQ(bars, 1) << "a star has none";
}

TEST_F(JoinedFeatures, OffersInALevelStandAboveEachOther) {
    Start(PLAIN_LEVEL);
    std::vector<Ref<Object>> buttons;
    for (int i = 0; i < 2; ++i) {
        buttons.push_back(&LevelSeats::Instance()->GetObject().AddChild("Help"));
        buttons.back()->SetSize({100, 100});
        LevelSeats::Instance()->Seat(*buttons.back());
    }
    Step(2);
    const float second = buttons[1]->Position().y, first = buttons[0]->Position().y;
    EXPECT_GT(first, second);
    buttons[1]->SetActive(false);
    Step(2);
    EXPECT_FLOAT_EQ(buttons[0]->Position().y, second) << "who is hidden takes no room";
}

TEST_F(JoinedFeatures, EachThingHasAPictureOfItsOwn) {
    const ShellItems items = App().Service<ShellItems>();
    BubbleHolder& looks = *BubbleHolder::Instance();
    EXPECT_NE(items.shell, items.pearl);
    EXPECT_EQ(looks.CollectedPicture(items.shell), App().pictures->Find("bubbles/collect_leaf"));
    EXPECT_EQ(looks.LookOf(300 + items.pearl).item, App().pictures->Find("bubbles/collect_moon"));
}

} // namespace
} // namespace orbrush
