// A small event that collects keys, joined as a real one would be.

#include "engine/draw/text.h"
#include "game/core/kinds/bubble_ids.h"
#include "game/level/items/event_items.h"
#include "game/level/items/item_counter.h"
#include "game/services/fire.h"
#include "game/spare/level/spare_level.h"
#include "game/ui/popup/tween_me.h"
#include "platform/remote_config/remote_config.h"
#include "tests/game/level/level_scene_fixture.h"

namespace orbrush {
namespace {

class EventItemsTest : public LevelScene {
protected:
    int Lying(int item) {
        int count = 0;
        for (BubbleRef bubble : Play().board.getBubbleList())
            count += Play().board.Get(bubble).special == item;
        return count;
    }
    Ref<ItemCounter> Counter() { return App().world.Find<ItemCounter>(); }
    bool IsCounterSeen() { return Counter() && Counter()->tweener->GetObject().IsActiveInTree(); }
};

TEST_F(EventItemsTest, EachKindComesOnlyOnLevelsWhereItIsWanted) {
    for (const int newest : {PLAIN_LEVEL, PLAIN_LEVEL + 1}) {
        LevelPlayerPrefs::SetUnlock(newest);
        Start(PLAIN_LEVEL);
        EventItems& items = *Level().items;
        items.AddKeyEventKeys(2);
        items.AddCollectiblebubbles(3);
        items.AddCoinsInbubbles(2);
        items.AddCandyEvent(1);
        SpareLevel::AddFoodEventSweets(1);
        StepSeconds(1.2);
        const bool isNewest = newest == PLAIN_LEVEL;
        EXPECT_EQ(Lying(BubbleSpecialIds::KEY), 2) << newest;
        EXPECT_EQ(Lying(BubbleSpecialIds::FOOD), 1) << newest;
        EXPECT_EQ(Lying(BubbleSpecialIds::COLLECTIBLE), 3) << newest;
        EXPECT_EQ(Lying(BubbleSpecialIds::COIN), isNewest ? 2 : 0) << newest;
        EXPECT_EQ(Lying(BubbleSpecialIds::CANDIES), isNewest ? 1 : 0) << newest;
    }
    ZibFire::State() = {true, true};
    app->Service<RemoteConfig>().Activate({{"enable_bonusworld", "true"}});
    GlobalData::Level() = 100000;
    Level().items->AddKeyEventKeys(2);
    StepSeconds(1.2);
    EXPECT_EQ(Lying(BubbleSpecialIds::KEY), 2) << "no more of them on the endless level";
}

TEST_F(EventItemsTest, WhatIsWonFliesToACounterThatNeverPromisesMoreThanItsTarget) {
    int banked = 23;
    EventItem::Join({.item = BubbleSpecialIds::KEY, .progress = [&] {
                         return EventItem::Progress{banked, 25};
                     }});
    EventItem::Join({.item = BubbleSpecialIds::COIN, .progress = [] { return std::nullopt; }}); // not live
    Start(PLAIN_LEVEL);
    Level().items->AddKeyEventKeys(3);
    Level().items->AddCoinsInbubbles(1);
    StepSeconds(1.2);
    ASSERT_TRUE(Counter());
    EXPECT_EQ(Counter()->progression->text, "23/25");
    EXPECT_FALSE(IsCounterSeen());

    banked += 3; // a won level pays while the keys still fly
    Play().board.DropEveryThing();
    EXPECT_TRUE(WaitFor([&] { return IsCounterSeen(); }));
    EXPECT_EQ(Counter()->progression->text, "23/25") << "counted when it arrives";
    EXPECT_TRUE(WaitFor([&] { return Counter()->progression->text == "25/25"; }));
    EXPECT_TRUE(WaitFor([&] { return !IsCounterSeen(); }, 4));
    EXPECT_EQ(Counter()->progression->text, "25/25");
}

} // namespace
} // namespace orbrush
