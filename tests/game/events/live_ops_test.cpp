// The events that testers start, in the whole game.

#include "engine/draw/text.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/economy/boost_manager.h"
#include "game/economy/item_manager.h"
#include "game/events/live_ops/live_ops_manager.h"
#include "game/events/live_ops/live_ops_view.h"
#include "game/level/game_scene_controller.h"
#include "game/level/level_news.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/progress/map_messages.h"
#include "game/ui/text/zib_text.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/level/ending_fixture.h"
#include "tools/driver/finder.h"

#include <set>

namespace orbrush {
namespace {

class LiveOps : public Ending {
protected:
    LiveOps()
        : Ending([this] {
              saves.Write(RemoteConfig::FILE_NAME, R"({"enable_icerush": true, "enable_key_rush": true})");
          }) {
        WaitForSwitches();
    }
    void WaitForSwitches() {
        ASSERT_TRUE(WaitFor([] {
            const RemoteConfig& sent = App().Service<RemoteConfig>();
            return sent.GetText("enable_icerush") == "true" && sent.GetText("enable_key_rush") == "true";
        }));
    }
    LiveOpsManager& Events() { return *LiveOpsManager::Instance(); }
    int KeysInBubbles() {
        int keys = 0;
        for (const BubbleRef bubble : Play().board.getBubbleList())
            keys += Play().board.Get(bubble).special == BubbleSpecialIds::KEY;
        return keys;
    }
    /// The newest level, as its pop-up opens it.
    void Open(int level) {
        MapMessages::QueuedLevel() = level;
        PlayedLevel::Open(level);
        Start(level);
    }
};

TEST_F(LiveOps, PlayersMeetNone) {
    for (const int level : {110, 111}) {
        App().obscuredStore->SetInt("MaxUnlockedLevel", level);
        Events().RefreshPause();
        EXPECT_EQ(Events().GetCurrentEvent() != nullptr, level > LiveOpsManager::UnlockLevel) << level;
        EXPECT_EQ(Events().GetEventId(), "None");
        EXPECT_FALSE(Events().IsKeyRushLive() || Events().IsCrownRushLive());
        EXPECT_EQ(Events().GetCurrentCrownLevel(), -1);
    }
}

TEST_F(LiveOps, KeysAreWonWithTheirLevelUntilTheChestCanBeOpened) {
    Events().SetTestEvents(LiveEvent::KeyRush);
    Events().AddKeys(24);
    Open(PLAIN_LEVEL);
    StepSeconds(1.2);
    const int keys = KeysInBubbles();
    EXPECT_TRUE(keys == 2 || keys == 3) << keys;
    WinLevel();
    KillAndRestart();
    EXPECT_EQ(Events().GetKeysCollected(), 24 + keys);
    ASSERT_TRUE(Events().IsKeyChestAvailable());
    Open(PLAIN_LEVEL + 1);
    StepSeconds(1.2);
    EXPECT_EQ(KeysInBubbles(), 0) << "there are enough";

    Object& view = *App().templates.Make("live_ops/EventStrip");
    EXPECT_EQ(view.Get<LiveOpsView>()->keyCount->Get(), "25/25");
    for (int opened = 0; opened < 2; ++opened) {
        view.Get<LiveOpsView>()->OpenKeyEventChest({});
        EXPECT_EQ(Events().GetKeysCollected(), 0);
        EXPECT_EQ(Events().KeyTarget(), 50) << "it pays once";
    }
}

TEST_F(LiveOps, CrownsBringBoostersUntilALevelIsGivenUp) {
    Events().SetTestEvents(LiveEvent::CrownRush);
    Events().SetParticiation(false);
    Open(PLAIN_LEVEL);
    EXPECT_EQ(Events().GetCurrentEvent(), nullptr);
    EXPECT_TRUE(EventsPanelManager::IsAnyLive()) << "there one can join again";
    EXPECT_TRUE(Events().IsCrownRushLive()) << "crowns are for everybody";
    Events().SetParticiation(true);
    WinLevel();
    KillAndRestart();
    EXPECT_EQ(Events().GetCurrentCrownLevel(), 1);
    WaitForSwitches();
    for (int won = 0; won < 4; ++won)
        Events().CrownRushLevelUP();
    EXPECT_EQ(Events().GetCurrentCrownLevel(), 3);
    Open(PLAIN_LEVEL);
    Level().gameSceneController->QuitAndGoHome();
    ASSERT_TRUE(WaitFor([&] { return FindSeen("\"Yes\"") && CanPress(*FindSeen("\"Yes\"")); }));
    EXPECT_FALSE(FindSeen("Warning")) << "an old level costs no crown";

    std::vector<BoostType> used;
    LevelNews::BoosterUsed.Add([&](BoostType boost) { used.push_back(boost); });
    Open(6); // nothing new to tell there, either
    EXPECT_EQ(std::set(used.begin(), used.end()),
              (std::set{BoostType::ThunderBubble, BoostType::Bomb_Board, BoostType::BigBomb_Board}));

    Level().gameSceneController->QuitAndGoHome();
    ASSERT_TRUE(WaitFor([&] { return FindSeen("Warning") && CanPress(*FindSeen("\"Yes\"")); }));
    app->input.TouchDown(0, MiddleOf(*FindSeen("\"Yes\"")));
    Step(2);
    app->input.TouchUp(0, MiddleOf(*FindSeen("\"Yes\"")));
    EXPECT_TRUE(WaitFor([&] { return Constants::Levels::IsMap(); }));
    EXPECT_EQ(Events().GetCurrentCrownLevel(), 0);
}

TEST_F(LiveOps, ATestersEventTakesHalfAnHourAndADayMustPassAfterKeyRush) {
    Events().SetTestEvents(LiveEvent::KeyRush);
    Step();
    const LiveEventModel next{LiveEvent::BirdTreat, LiveEventModel::Now(),
                              LiveEventModel::Now() + TimeSpan::FromDays(30)};
    Events().LiveEventsData->SetLiveEvent(next);
    EXPECT_TRUE(log.Saw("Overriding Live Event"));
    App().PassTime(TimeSpan::FromMinutes(31));
    EXPECT_FALSE(Events().IsKeyRushLive());
    Events().LiveEventsData->SetLiveEvent(next);
    EXPECT_EQ(Events().GetEventId(), "KeyRush");
    App().PassTime(TimeSpan::FromHours(24));
    Events().LiveEventsData->SetLiveEvent(next);
    EXPECT_TRUE(LiveOpsManager::IsCurrentEvent(LiveEvent::BirdTreat));
}

} // namespace
} // namespace orbrush
