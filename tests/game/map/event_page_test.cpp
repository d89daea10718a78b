#include "game/map/map_ui.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/icon_attention_grabber_handler.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/map/room/map_room.h"
#include "game/spare/map/event_button.h"
#include "game/text/row_ids.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

class EventPageTest : public MapTest {
protected:
    static inline bool isLive = false;
    void JoinEvent() {
        isLive = false;
        EventsPanelManager::Join({.panel = "map/EventCard", .isLive = [] { return isLive; }});
    }
    Ref<EventsPanelManager> Page() { return EventsPanelManager::Instance(); }
    bool IsTabCalling(MapScreen tab = MapScreen::EVENT) {
        return MapUI::Instance()->scrollButtonGroup->panelButtons[size_t(tab)]->attentionObject->IsActive();
    }
};

TEST_F(EventPageTest, TellsWhatComesNextAndWhen) {
    EventsPanelManager::Announce({31, rowIds::ID_RACE, "events/race"});
    EventsPanelManager::Announce({11, rowIds::ID_PIGGY_BANK, "events/piggy_bank"});
    const struct {
        int level;
        std::string name, when;
    } cases[] = {{10, "Piggy Bank", "Unlocks at Level 11"},
                 {11, "Race", "Unlocks at Level 31"},
                 {30, "Race", "Unlocks at Level 31"},
                 {31, "", ""}};
    for (const auto& [level, name, when] : cases) {
        Reach(level);
        OpenMap();
        EXPECT_EQ(Page()->upcomingEventBanner->IsActive(), !name.empty()) << level;
        EXPECT_EQ(Page()->comingSoonText->IsActive(), name.empty()) << level;
        if (name.empty())
            continue;
        EXPECT_EQ(Page()->upcomingEventName->Get(), name) << level;
        EXPECT_EQ(Page()->upcomingEventLevel->Get(), when) << level;
    }
}

TEST_F(EventPageTest, AnEventIsThereWhileItRunsAndItsTabCallsUntilItWasSeen) {
    Reach(40);
    JoinEvent();
    IconAttentionGrabberHandler::Announce(MapScreen::EVENT);
    OpenMap();
    EXPECT_FALSE(IsTabCalling()) << "it was announced, but doesn't run";
    EXPECT_FALSE(Page()->panels->IsActive());

    isLive = true;
    for (int visit = 0; visit < 2; ++visit) {
        OpenMap();
        EXPECT_TRUE(IsTabCalling());
    }
    EXPECT_TRUE(Page()->panels->Child(0).IsActiveInTree());
    EXPECT_TRUE(Page()->eventsNotifgo->IsActive());
    EXPECT_FALSE(Page()->comingSoonText->IsActive());

    MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    EXPECT_FALSE(IsTabCalling());
    OpenMap();
    EXPECT_FALSE(IsTabCalling()) << "the player has been there";
    EXPECT_TRUE(Page()->eventsNotifgo->IsActive()) << "he saw the page for less than a moment";
    MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    StepSeconds(1);
    OpenMap();
    EXPECT_FALSE(Page()->eventsNotifgo->IsActive());

    isLive = false;
    StepSeconds(1);
    EXPECT_FALSE(Page()->panels->IsActive());
    EXPECT_TRUE(Page()->comingSoonText->IsActive());
    isLive = true;
    StepSeconds(1);
    EXPECT_TRUE(Page()->eventsNotifgo->IsActive()) << "the next one is new again";
}

TEST_F(EventPageTest, NothingIsAnnouncedWhileAnEventWithoutACardRuns) {
    isLive = true;
    MapRoom::Join({.button = "gallery_room/Dice", .group = MapGroup::Timed, .isLive = [] { return isLive; }});
    Reach(40);
    OpenMap(2);
    EXPECT_FALSE(Page()->comingSoonText->IsActive());
    isLive = false;
    StepSeconds(1);
    EXPECT_TRUE(Page()->comingSoonText->IsActive());
}

TEST_F(EventPageTest, WhatCanBeTakenCallsOnEachVisit) {
    IconAttentionGrabberHandler::Join(MapScreen::GIFT, [] { return true; });
    for (int visit = 0; visit < 2; ++visit) {
        OpenMap();
        EXPECT_TRUE(IsTabCalling(MapScreen::GIFT));
        EXPECT_FALSE(IsTabCalling(MapScreen::TOURNEY));
        MapUI::Instance()->ShowPanel(MapScreen::GIFT);
        EXPECT_FALSE(IsTabCalling(MapScreen::GIFT));
    }
}

TEST_F(EventPageTest, AGiftThatFallsDueCallsAtOnce) {
    bool isDue = false;
    IconAttentionGrabberHandler::Join(MapScreen::GIFT, [&] { return isDue; });
    OpenMap();
    for (const bool isThere : {true, false}) {
        MapUI::Instance()->ShowPanel(isThere ? MapScreen::GIFT : MapScreen::MAP);
        isDue = false;
        StepSeconds(3);
        EXPECT_FALSE(IsTabCalling(MapScreen::GIFT));
        isDue = true;
        StepSeconds(3);
        EXPECT_EQ(IsTabCalling(MapScreen::GIFT), !isThere);
    }
}

TEST_F(EventPageTest, TheOldEventButtonGivesWayToTheQuests) {
    Object& quests = OpenScene().Add("Quests");
    quests.SetActive(false);
    Object& old = quests.GetScene().Add("Events");
    old.SetActive(false);
    old.Add<EventButton>().QuestButton = &quests;
    old.SetActive(true);
    EXPECT_FALSE(old.IsActive());
    EXPECT_TRUE(quests.IsActive());
}

} // namespace
} // namespace orbrush
