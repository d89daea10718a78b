#include "engine/ui/press_check.h"
#include "game/map/map_ui.h"
#include "game/map/room/fold_card.h"
#include "game/map/room/level_marks.h"
#include "game/map/room/map_button_state.h"
#include "game/map/room/map_calls.h"
#include "game/map/room/map_room.h"
#include "game/map/show_ad_popup.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/map/map_fixture.h"
#include "tests/game/map/reef.h"
#include "tools/driver/gallery/map_room_page.h"

namespace orbrush {
namespace {

// --- Who stands where

/// A candidate by a few words: "own 3 take", "timed 5", "offer".
MapCandidate Candidate(const std::string& words) {
    static const std::map<std::string, MapGroup> groups{
        {"own", MapGroup::Own},         {"timed", MapGroup::Timed}, {"offer", MapGroup::Offer},
        {"lasting", MapGroup::Lasting}, {"last", MapGroup::Last},   {"slot", MapGroup::Slot}};
    std::istringstream stream(words);
    std::string group, take;
    int number = 0;
    stream >> group >> number >> take;
    // The wheel, the gift, the quest and the bank leave the rail in another order than they stand in.
    const int givesWay[] = {0, 1, 4, 3, 2};
    return {groups.at(group), number, group == "own" ? givesWay[number] : 0, DateTime{number},
            take == "take"};
}

TEST(MapSeatsTest, EachHasItsPlaceByWhatItIs) {
    const struct {
        std::vector<std::string> there;
        std::string seats; // left | right | folded
    } cases[] = {
        {{}, "||"},
        {{"own 3", "own 1"}, "own 1,own 3||"},
        {{"last 0", "lasting 0", "timed 9"}, "|timed 9,lasting 0,last 0|"},
        {{"last 0", "lasting 0", "timed 9", "timed 4"}, "|timed 4,timed 9|lasting 0,last 0"},
        {{"timed 9", "offer 1", "timed 4", "offer 2", "last 0"}, "|timed 4,offer 1|timed 9,offer 2,last 0"},
        {{"offer 2", "offer 1"}, "|offer 1|offer 2"}, // never two offers beside each other
        {{"own 1 take", "own 2", "own 3", "own 4"}, "own 1 take,own 2,own 3|own 4|"},
        {{"own 1", "own 2", "own 3", "own 4 take"}, "own 2,own 3,own 4 take|own 1|"},
        {{"own 1 take", "own 2 take", "own 3 take", "own 4 take"},
         "own 1 take,own 2 take,own 3 take|own 4 take|"},
        {{"own 1 take", "own 2", "own 3 take", "own 4 take", "lasting 0", "last 0"},
         "own 1 take,own 3 take,own 4 take|lasting 0,own 2,last 0|"},
    };
    for (const auto& [there, expected] : cases) {
        std::vector<MapCandidate> candidates;
        for (const std::string& words : there)
            candidates.push_back(Candidate(words));
        const MapSeats seats = MapSeats::Of(candidates);
        const auto list = [&](const std::vector<size_t>& numbers) {
            std::string names;
            for (size_t number : numbers)
                names += (names.empty() ? "" : ",") + there[number];
            return names;
        };
        EXPECT_EQ(list(seats.left) + "|" + list(seats.right) + "|" + list(seats.folded), expected);
    }
}

// --- On the real map, with stand-ins for the features

class MapRoomTest : public MapTest {
protected:
    void OpenDay(const std::string& day, int level = 100) {
        MapStandIn::Prepare(day);
        Reach(level);
        OpenMap(3);
    }
    Ref<Object> Find(const std::string& name) { return MapUI::Instance()->GetObject().FindBelow(name); }
    Ref<FoldCard> Card() { return app->world.Find<FoldCard>(); }
    std::string LabelOf(const std::string& name) { return Find(name)->Get<MapButtonState>()->label->Get(); }
    void Tap(const Object& thing) {
        const Vec2 place = MiddleOf(thing);
        app->input.TouchDown(0, place);
        Step(3);
        app->input.TouchUp(0, place);
        StepSeconds(0.6);
    }
    int CountRings() {
        int rings = 0;
        MapUI::Instance()->GetObject().Walk(false, [&](const Object& object) {
            rings += object.name == "CallRing";
            return true;
        });
        return rings;
    }
};

TEST_F(MapRoomTest, WithoutFeaturesNothingIsThere) {
    Reach(100);
    OpenMap(3);
    EXPECT_FALSE(Card()->foldButton->IsActive());
    for (const char* place : {"LeftRail", "Slot", "Corner", "Waiting"})
        EXPECT_EQ(Find(place)->ChildCount(), 0u) << place;
}

TEST_F(MapRoomTest, WhatIsFoldedGoesOnUnseenAndUnfoldsWithATap) {
    OpenDay("busy");
    EXPECT_EQ(LabelOf("FoldButton"), "+7");
    EXPECT_TRUE(CanPress(*Find("Sale")));
    const Ref<Object> folded = Find("Treasure");
    const std::string time = LabelOf("Treasure");
    StepSeconds(2.5);
    EXPECT_TRUE(folded->IsActiveInTree());
    EXPECT_NE(LabelOf("Treasure"), time) << "it goes on ticking";
    EXPECT_FALSE(CanPress(*folded));
    EXPECT_EQ(MapRoom::Instance()->SeenFor(folded), Find("FoldButton")) << "what flies to it";

    Tap(*Find("FoldButton"));
    EXPECT_TRUE(CanPress(*folded));
    EXPECT_EQ(MapRoom::Instance()->SeenFor(folded), folded);
    EXPECT_FALSE(CanPress(*Find("Sale"))) << "the map rests below the card";
    const Vec3 place = folded->Position();
    Card()->Buttons().back()->SetActive(false);
    StepSeconds(0.6);
    EXPECT_EQ(folded->Position(), place) << "nothing moves while the player chooses";
    app->input.KeyDown(Key::Escape);
    Step();
    app->input.KeyUp(Key::Escape);
    StepSeconds(0.6);
    EXPECT_FALSE(CanPress(*folded));
    EXPECT_TRUE(CanPress(*Find("FoldButton")));
}

TEST_F(MapRoomTest, WordsAndNumbersFollowALanguageThatIsChosenOverTheMap) {
    app->obscuredStore->SetInt("Gems", 12500);
    OpenDay("busy");
    const Ref<ZibText> ready = Find("Wheel")->Get<MapButtonState>()->ready;
    const Ref<ZibText> coins = Find("Coins")->FindBelow("Number")->Get<ZibText>();
    EXPECT_EQ(ready->Get() + " " + coins->Get(), "Ready 12,500");
    TextStrings::Instance()->Initialize("DE");
    EXPECT_EQ(ready->Get() + " " + coins->Get(), "Bereit 12.500");
}

TEST_F(MapRoomTest, OnAnEventsOwnMapAllOfItIsAway) {
    OpenDay("busy");
    Reef::Offer();
    Reef::isEntered = true;
    Step(2);
    for (const char* thing : {"Wheel", "Sale", "Candy", "FoldButton", "PlayButton"})
        EXPECT_FALSE(CanPress(*Find(thing))) << thing;
}

TEST_F(MapRoomTest, TheOthersSlideWhenOneGoesButNotUnderAFinger) {
    OpenDay("changing");
    const auto height = [&] { return Find("Neighbour")->GetParent()->AnchoredPosition().y; };
    const float second = height();
    app->input.TouchDown(0, MiddleOf(*Find("Neighbour")));
    Find("Visitor")->SetActive(false);
    StepSeconds(0.3);
    EXPECT_FLOAT_EQ(height(), second);
    app->input.TouchUp(0, {});
    Step(4);
    const float onItsWay = height();
    StepSeconds(0.5);
    EXPECT_GT(onItsWay, second);
    EXPECT_GT(height(), onItsWay);
}

TEST_F(MapRoomTest, WhatHasJustLoadedPushesNothingAside) {
    MapRoom::Join({.button = "gallery_room/Dice", .group = MapGroup::Last});
    OpenDay("calm");
    const Ref<Object> late = Find("Dice"), there = Find("Product");
    const float place = there->GetParent()->AnchoredPosition().y;
    late->SetActive(true);
    StepSeconds(1);
    EXPECT_FLOAT_EQ(there->GetParent()->AnchoredPosition().y, place);
}

TEST_F(MapRoomTest, OneThingCallsAtATimeAndRestsAfterThreeCalls) {
    OpenDay("busy");
    const Ref<Object> wheel = Find("Wheel"), profile = Find("Profile"), tab = Find("Store");
    MapCalls::Instance()->Offer(MapCall::Tab, tab, [] { return true; });
    std::string order;
    bool wasCalling = false;
    for (int step = 0; step < 60 * 46; ++step) {
        Step();
        const int rings = CountRings();
        ASSERT_LE(rings, 1);
        if (rings && !wasCalling)
            order += wheel->GetParent()->FindBelow("CallRing")     ? "wheel "
                     : profile->GetParent()->FindBelow("CallRing") ? "profile "
                                                                   : "tab ";
        wasCalling = rings > 0;
    }
    EXPECT_EQ(order, "wheel wheel wheel profile profile profile tab tab tab ");

    MapCalls::Instance()->Offer(MapCall::Own, Find("Quest"), [] { return true; });
    ShowAdPopup::IsPopUpOpen() = true;
    StepSeconds(6);
    EXPECT_EQ(CountRings(), 0) << "a pop-up is open";
    ShowAdPopup::IsPopUpOpen() = false;
    StepSeconds(0.6);
    EXPECT_EQ(CountRings(), 1);
}

TEST_F(MapRoomTest, ALevelHasOneMarkOnEachSideAndThePinGoesFirst) {
    int markedLevel = 101;
    for (auto [order, name] : {std::pair(2, "Rival"), {1, "Ticket"}})
        LevelMarks::Join({.place = MarkPlace::Above,
                          .order = order,
                          .isOn = [&](int level) { return level == markedLevel; },
                          .mark = "gallery_room/" + std::string(name)});
    LevelMarks::Join(
        {.place = MarkPlace::Right, .isOn = [](int) { return true; }, .mark = "gallery_room/Present"});
    Reach(100);
    OpenMap(3);
    const auto isMarked = [&](int level, const std::string& path) {
        const Ref<Object> mark = ButtonOf(level)->GetObject().Find(path);
        return mark && mark->IsActiveInTree();
    };
    EXPECT_TRUE(isMarked(101, "MarkAbove/Ticket"));
    EXPECT_FALSE(isMarked(101, "MarkAbove/Rival"));
    EXPECT_FALSE(isMarked(101, "MarkRight")) << "there stands a treasure box";
    EXPECT_TRUE(isMarked(102, "MarkRight/Present"));

    markedLevel = 100;
    LevelMarks::Refresh();
    Step(2);
    EXPECT_FALSE(isMarked(101, "MarkAbove"));
    EXPECT_FALSE(isMarked(100, "MarkAbove")) << "below the player's pin";
    Controller()->MapIcon()->SetPosition(ButtonOf(101)->GetObject().Position());
    Step();
    EXPECT_TRUE(isMarked(100, "MarkAbove/Ticket"));
}

} // namespace
} // namespace orbrush
