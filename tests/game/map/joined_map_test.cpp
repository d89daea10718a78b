// Features that the game doesn't have, joined to the map through its places to join.

#include "game/events/kit/weekend.h"
#include "game/map/map_figure.h"
#include "game/map/map_pop_ups.h"
#include "game/map/map_ui.h"
#include "game/map/pages/events_panel_manager.h"
#include "game/map/pages/map_page.h"
#include "game/services/constants.h"
#include "game/ui/popup/tween_me.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

using JoinedOnMap = MapTest;

TEST_F(JoinedOnMap, ACardStandsOnItsPageWhetherAnythingIsLiveOrNot) {
    MapPage::Join(MapScreen::EVENT, {"gallery_room/Pass"});
    MapPage::Join(MapScreen::EVENT, {.card = "gallery_room/Dice", .order = -1});
    MapPage::Join(MapScreen::TOURNEY, {"gallery_room/Race"});
    OpenMap();
    const auto cards = [](const char* page) -> Object& {
        return *MapUI::Instance()->GetObject().FindBelow(page)->FindBelow("Cards");
    };
    EXPECT_EQ(cards("EventPage").Child(0).name, "Dice");
    EXPECT_EQ(cards("EventPage").Child(1).name, "Pass");
    EXPECT_EQ(cards("TourneyPage").Child(0).name, "Race");
    EXPECT_FALSE(EventsPanelManager::IsAnyLive());
}

/// A snail on a level: it knows where levels are, and minds no world that isn't there.
TEST_F(JoinedOnMap, AFigureStandsOnItsLevelAndHopsOn) {
    Reach(30);
    Ref<MapFigure> snail;
    app->scenes.Loaded.Add([&](Scene& scene, bool) {
        if (scene.buildIndex == Constants::Levels::MAP)
            snail = MapFigure::Make("gallery_room/Snail", 31);
    });
    OpenMap();
    ASSERT_TRUE(snail);
    const auto distanceTo = [&](int level) {
        return (snail->GetObject().Position().XY() - PlaceOf(level)).Length();
    };
    Step(2);
    EXPECT_LT(distanceTo(31), 0.01f);
    EXPECT_TRUE(snail->look->IsActive());
    bool hasArrived = false;
    snail->HopTo(36, [&] { hasArrived = true; });
    StepSeconds(MapFigure::HOP_TIME / 2);
    EXPECT_GT(distanceTo(31), 0.1f);
    EXPECT_GT(distanceTo(36), 0.1f);
    StepSeconds(3 * (MapFigure::HOP_TIME + MapFigure::PAUSE));
    EXPECT_TRUE(hasArrived) << "in three hops";
    EXPECT_LT(distanceTo(36), 0.01f);

    snail->StandOn(700);
    Step();
    EXPECT_FALSE(snail->look->IsActive()) << "nobody sees that far";
    snail->HopTo(32);
    Step(2);
    EXPECT_LT(distanceTo(32), 0.01f);
}

TEST_F(JoinedOnMap, APresentMakesRoomForAFigureUntilThatHasGone) {
    Reach(30);
    OpenMap();
    const auto isPresentSeen = [this] {
        StepSeconds(1);
        return ButtonOf(31)->giftBox->GetObject().LocalScale().x > 0;
    };
    EXPECT_TRUE(isPresentSeen());
    const Ref<MapFigure> snail = MapFigure::Make("gallery_room/Snail", 31);
    EXPECT_FALSE(isPresentSeen());
    snail->GetObject().Destroy();
    EXPECT_TRUE(isPresentSeen());
}

TEST_F(JoinedOnMap, APopUpIsMadeOnceAndComesToTheFront) {
    OpenMap();
    const ObjectTemplate first("goldenpass/GoldenPassInfoPrompt"), second("gifts/TimerPopup");
    const Ref<Object> shown = MapPopUps::Show(first);
    MapPopUps::Show(second);
    EXPECT_EQ(MapPopUps::Show(first), shown);
    EXPECT_EQ(shown->SiblingIndex() + 1, int(shown->GetParent()->ChildCount()));
    OpenMap();
    EXPECT_TRUE(MapPopUps::Show(first)) << "anew with each map";
}

TEST_F(JoinedOnMap, AWeekendBelongsToWhoeverBeginsFirst) {
    bool isRegattaOn = false, isFairOn = false;
    Weekend::Join("Regatta", [&] { return isRegattaOn; });
    Weekend::Join("Fair", [&] { return isFairOn; });
    EXPECT_TRUE(Weekend::IsFreeFor("Regatta") && Weekend::IsFreeFor("Fair"));
    isFairOn = true;
    EXPECT_FALSE(Weekend::IsFreeFor("Regatta"));
    EXPECT_TRUE(Weekend::IsFreeFor("Fair"));
}

} // namespace
} // namespace orbrush
