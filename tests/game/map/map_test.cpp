#include "engine/draw/image.h"
#include "engine/motion/tween.h"
#include "engine/object/component_type.h"
#include "game/economy/boost_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/reward_chest.h"
#include "game/economy/reason_label.h"
#include "game/economy/unlock_manager.h"
#include "game/level/boosters/boost_dialog_ui.h"
#include "game/level/opening/pre_level_popup.h"
#include "game/map/gate_opening.h"
#include "game/map/map_gift_animation.h"
#include "game/map/map_ui.h"
#include "game/map/map_world.h"
#include "game/map/pages/panel_button.h"
#include "game/map/pages/scroll_button_group.h"
#include "game/map/show_ad_popup.h"
#include "game/map/side_map.h"
#include "game/services/billing/billing_settings.h"
#include "game/services/billing_manager.h"
#include "game/ui/layout/viewport.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/popup_canvas.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/map/map_fixture.h"
#include "tests/game/map/reef.h"
#include "tests/support/find_object.h"

#include <filesystem>

namespace orbrush {
namespace {

TEST_F(MapTest, AWorldHas24LevelsAndIsMadeOfOneOfTwoScenesInTurn) {
    const struct {
        int level, world, scene;
    } cases[] = {{1, 1, 7}, {24, 1, 7}, {25, 2, 8}, {49, 3, 7}, {50000, 2084, 8}};
    for (auto [level, world, scene] : cases) {
        EXPECT_EQ(MapWorldManager::GetWorldIdFromLevel(level), world) << level;
        EXPECT_EQ(MapWorldManager::GetSceneIdFromWorld(world), scene) << level;
    }
}

TEST_F(MapTest, ItOpensWhereThePlayerIsAndEveryLevelStandsAStepFromTheLast) {
    Reach(47);
    OpenMap();
    EXPECT_LT(DistanceToIcon(47), 0.001f);
    EXPECT_NEAR(CameraHeight(), IconPlace().y + 1 - Controller()->GetWorldPosition(1), 0.01f);
    for (int level = 25; level <= 49; ++level) // over the seam into the third world, too
        if (ButtonOf(level) && ButtonOf(level + 1)) {
            const float step = (PlaceOf(level + 1) - PlaceOf(level)).Length();
            EXPECT_TRUE(step > 0.9f && step < 3) << level << ": " << step;
        }
    EXPECT_TRUE(ButtonOf(49)) << "the next world is there before one gets to it";
}

TEST_F(MapTest, ButtonsTellHowFarThePlayerHasCome) {
    Reach(37);
    OpenMap();
    const auto picture = [&](int level) { return ButtonOf(level)->bgroundSprite->sprite->name; };
    EXPECT_NE(picture(36).find("done"), std::string::npos) << picture(36);
    EXPECT_NE(picture(37).find("current"), std::string::npos) << picture(37);
    EXPECT_NE(picture(38).find("locked"), std::string::npos) << picture(38);
    for (auto [level, hasNumber, opens] :
         {std::tuple(36, false, true), {37, true, true}, {38, false, false}}) {
        EXPECT_EQ(ButtonOf(level)->MapName->GetObject().IsActive(), hasNumber) << level;
        EXPECT_EQ(ButtonOf(level)->IsInteractable(), opens) << level;
    }
    EXPECT_TRUE(ButtonOf(41)->isRewardLevel);
    EXPECT_FALSE(ButtonOf(31)->isRewardLevel) << "lies behind";
    EXPECT_FALSE(ButtonOf(42)->isRewardLevel);
}

TEST_F(MapTest, AtLevel50000NothingTrembles) {
    Reach(50000);
    OpenMap();
    const Ref<Camera> camera = Camera::Main();
    const auto onScreen = [&](Vec2 place) { return camera->WorldToPixels(place); };
    EXPECT_LT(std::abs(IconPlace().y), 1000) << "places are exact near the origin only";
    const Vec2 apart = onScreen(IconPlace()) - onScreen(PlaceOf(49999));
    const float phase = std::remainder(onScreen(PlaceOf(49999)).y, 1.0f);
    for (int i = 0; i < 40; ++i) {
        Swipe(700, 690 - float(i % 3), 3);
        const Vec2 now = onScreen(IconPlace()) - onScreen(PlaceOf(49999));
        EXPECT_NEAR(now.y, apart.y, 0.01f);
        EXPECT_NEAR(std::remainder(onScreen(PlaceOf(49999)).y - phase, 1.0f), 0, 0.02f) << "whole pixels";
    }
}

TEST_F(MapTest, TheMapKeepsToTheFingerAndToItsEnds) {
    Reach(30);
    OpenMap(3);
    const float before = Camera::Main()->WorldToPixels(PlaceOf(30)).y;
    app->input.TouchDown(0, {600, 500});
    Step();
    for (int i = 1; i <= 10; ++i) {
        app->input.TouchMove(0, {600, 500 + 20 * float(i)});
        Step();
    }
    EXPECT_NEAR(Camera::Main()->WorldToPixels(PlaceOf(30)).y, before + 200, 1);
    app->input.TouchMove(0, {600, 1000}); // too far for one frame
    const float height = CameraHeight();
    Step();
    EXPECT_NEAR(CameraHeight(), height - Map::MAX_CAM_MOVE_PER_FRAME, 0.01f);
    app->input.TouchUp(0, {600, 1000});
    Step(2);

    for (int i = 0; i < 12; ++i)
        Swipe(300, 1000);
    StepSeconds(3);
    EXPECT_GE(Camera::Main()->GetObject().Position().y, Map::MinCam() - 0.01f);
    EXPECT_LT(Camera::Main()->GetObject().Position().y, Map::MinCam() + 1) << "the lower end";
}

TEST_F(MapTest, ALevelOpensByATapButNotByADrag) {
    Reach(30);
    OpenMap(3);
    for (auto [way, opens] : {std::pair(80.0f, false), {0.0f, true}}) {
        const Vec2 from = Camera::Main()->WorldToPixels(PlaceOf(29));
        app->input.TouchDown(0, from);
        Step();
        for (int i = 1; i <= 8 && way; ++i) {
            app->input.TouchMove(0, from + Vec2{0, way * float(i) / 8});
            Step();
        }
        Step(3);
        app->input.TouchUp(0, from + Vec2{0, way});
        Step(5);
        EXPECT_EQ(IsPopUpOpen(), opens) << way;
    }
    EXPECT_EQ(Map::QueuedLevel(), 29);
}

TEST_F(MapTest, BlackBarsBesideThePictureDontChangeIt) {
    ViewPortRectManager::Instance();
    OpenMap();
    const auto levelsAcross = [&](PictureSize size) { // that would fit side by side
        app->Resize(size);
        Step(2);
        return Camera::Main()->ViewSize().x / Controller()->MapCanvas->LocalScale().x;
    };
    const float usual = levelsAcross({720, 1280});
    for (const PictureSize size : {PictureSize{1900, 1000}, {1000, 1000}, {400, 1200}})
        EXPECT_NEAR(levelsAcross(size), usual, 0.05f) << size.width;
}

TEST_F(MapTest, TheBarsMakeRoomForWhoLooksAround) {
    Reach(30);
    OpenMap(3);
    const auto isShown = [&] {
        return Camera::Main()->WorldToPixels(MapUI::Instance()->topCoinUi->Position().XY()).y < 1290;
    };
    app->input.TouchDown(0, {600, 600});
    StepSeconds(0.9);
    EXPECT_FALSE(isShown());
    app->input.TouchUp(0, {600, 600});
    StepSeconds(0.9);
    EXPECT_TRUE(isShown());
    app->input.TouchDown(0, {660, 50}); // a tab is held for long
    StepSeconds(0.9);
    EXPECT_TRUE(isShown());
}

TEST_F(MapTest, ScrollingOnAndOnKeepsFewWorldsAndGapsAreNeverSeen) {
    Reach(5);
    OpenMap();
    const auto parts = [&] { return app->world.FindAll<Component>(true).size(); };
    const size_t before = parts();
    size_t most = 0;
    for (int i = 0; i < 250; ++i) {
        Swipe(1000, 300, 12);
        Step(6);
        const Vec2 view{0, Camera::Main()->GetObject().Position().y};
        const int world = int(CameraHeight() / (43 * Controller()->MapCanvas->LocalScale().y) + 0.5f) + 1;
        ASSERT_TRUE(Worlds()->IsWorldLoaded(world)) << "a gap at " << view.y;
        most = std::max(most, Worlds()->worlds.size());
    }
    EXPECT_GT(CameraHeight(), 1000) << "it has come a long way";
    EXPECT_LE(most, 8u);
    EXPECT_LT(parts(), 3 * before);
    EXPECT_LT(std::abs(Camera::Main()->GetObject().Position().y), 600);
}

TEST_F(MapTest, FromAnywhereTheWayBackToTheIconTakesSeconds) {
    Reach(2000);
    OpenMap(3);
    for (int i = 0; i < 60; ++i)
        Swipe(1000, 300, 12);
    EXPECT_GT(std::abs(CameraHeight() - (IconPlace().y - Controller()->GetWorldPosition(1))), 100);
    Controller()->MoveCameraToIndicator();
    Controller()->MoveCameraToIndicator(); // an impatient second tap
    StepSeconds(2.5);
    EXPECT_NEAR(Camera::Main()->GetObject().Position().y, IconPlace().y + 1, 0.02f);
    EXPECT_TRUE(TouchScroller::Enabled());
    EXPECT_LT(DistanceToIcon(2000), 0.01f);
}

TEST_F(MapTest, WorldsOfOneSceneCanComeAtOnceAndEveryCallerHears) {
    Reach(1);
    OpenMap();
    std::vector<int> arrived;
    for (int level : {30 * 24, 32 * 24, 30 * 24})
        Worlds()->GetLevelAsync(level, [&](Ref<SelectLevel> button) { arrived.push_back(button->ID); });
    Step(20);
    std::sort(arrived.begin(), arrived.end());
    EXPECT_EQ(arrived, (std::vector<int>{720, 720, 768}));
    EXPECT_TRUE(Worlds()->loadingWorlds.empty());
    const size_t before = arrived.size();
    Worlds()->GetLevelAsync(720, [&](Ref<SelectLevel>) { arrived.push_back(0); });
    EXPECT_EQ(arrived.size(), before + 1) << "at once when it is there";
}

TEST_F(MapTest, AWorldThatCouldNotBeLoadedIsTriedAgain) {
    const std::filesystem::path missing = resources + "/scenes/MapWorld002.xml";
    const TemporaryFolder broken;
    UseOtherScenes(broken, "MapWorld002.xml");
    Reach(30); // in the world that is missing
    OpenMap(3);
    EXPECT_FALSE(Worlds()->IsLevelLoaded(30));
    std::filesystem::create_symlink(missing, broken / "scenes/MapWorld002.xml");
    app->templates.ForgetChanged();
    StepSeconds(2);
    ASSERT_TRUE(Worlds()->IsLevelLoaded(30));
    EXPECT_EQ(DistanceToIcon(30), 0);
}

TEST_F(MapTest, ASideMapBringsASceneOfItsOwn) {
    const TemporaryFolder folder;
    UseOtherScenes(folder);
    std::ofstream(folder / "scenes/Reef.xml")
        << R"(<scene index="12"><object name="Reef"><MapWorld/><object name="Coral" at="0 5"/></object></scene>)";
    Restart();
    Prepare();
    Reach(300);
    Reef::Offer();
    OpenMap();
    EXPECT_TRUE(Worlds()->IsLevelLoaded(300)) << "nobody has asked for it";
    Reef::isAskedFor = true;
    OpenMap();
    EXPECT_TRUE(Reef::isEntered);
    EXPECT_EQ(Worlds()->worlds.size(), 1u);
    EXPECT_TRUE(Worlds()->GetObject().FindBelow("Coral"));
    for (float away : {0, 90}) {
        Controller()->LookAt(IconPlace().y + away);
        StepSeconds(0.5);
    }
    const Ref<Object> wayBack = FindObject("BackHolder/PlayerIcon");
    ASSERT_TRUE(wayBack);
    EXPECT_FALSE(wayBack->IsActive()) << "the icon isn't on this map";
}

TEST_F(MapTest, QueuedLevelsStayOnTheMap) {
    for (auto [asked, queued] : {std::pair(0, 1), {60000, 50000}, {7, 7}}) {
        Map::ShowPlayDialog(asked);
        EXPECT_EQ(Map::QueuedLevel(), queued);
    }
}

// --- After a win

TEST_F(MapTest, AfterAWinTheIconWalksAndThenTheNextLevelIsOffered) {
    for (auto [level, seconds] : {std::pair(12, 4.0), {24, 10.0}}) { // into the next world leads a gate
        Restart();
        Prepare();
        Win(level);
        OpenMap(0.1);
        EXPECT_LT(DistanceToIcon(level), 0.01f) << "it starts where the player was";
        EXPECT_FALSE(IsPopUpOpen());
        StepSeconds(seconds);
        EXPECT_LT(DistanceToIcon(level + 1), 0.01f);
        EXPECT_TRUE(IsPopUpOpen());
        EXPECT_EQ(Map::LastVisit(), level + 1);
        EXPECT_EQ(Map::NewUnlockedLevel(), -1);
        EXPECT_NEAR(Camera::Main()->GetObject().Position().y, IconPlace().y + 1, 0.6f)
            << "the camera is there, too";
    }
}

TEST_F(MapTest, AnOfferGoesBeforeTheNextLevelsCard) {
    Win(12);
    StepSeconds(MapOffers::FIRST_POPUP_DELAY + 1);
    Ref<Object> shown;
    MapOffers& offers = ShowAdPopup::Offers();
    offers.premiumFactor = [] { return 1.0f; }; // no advertisement
    offers.sale = offers.product = {[] { return true; },
                                    [&] {
                                        shown = &ShowAdPopup::Instance()->UIParent->AddChild("Offer");
                                        FrostOverlay::Instance()->ReportOpen(*shown);
                                    }};
    OpenMap(6);
    ASSERT_TRUE(shown);
    EXPECT_FALSE(IsPopUpOpen());
    FrostOverlay::Instance()->ReportClose(*shown);
    StepSeconds(4);
    EXPECT_LT(DistanceToIcon(13), 0.01f);
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, TheNextLevelsCardWaitsForWhoWasLedToTheShopHoweverHeLeaves) {
    Win(12);
    StepSeconds(MapOffers::FIRST_POPUP_DELAY + 1);
    MapOffers& offers = ShowAdPopup::Offers();
    offers.premiumFactor = [] { return 1.0f; }; // no advertisement
    offers.sale =
        offers.product = {[] { return true; }, [] { MapUI::Instance()->OpenCoinPurchasePanel("Sale"); }};
    OpenMap(6);
    ASSERT_FALSE(MapUI::Instance()->IsMapUIActive());
    MapUI::Instance()->scrollButtonGroup->panelButtons[size_t(MapScreen::MAP)]->OnClick();
    StepSeconds(5);
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, WhoTurnsBackOnTheWayToTheStoreHasLeftIt) {
    OpenMap(3);
    int left = 0;
    PopupCanvas::Instance()->StoreLeft.Add([&] { ++left; });
    MapUI::Instance()->OpenCoinPurchasePanel("Test");
    Step(2);
    EXPECT_TRUE(PopupCanvas::Instance()->IsStoreOpen());
    MapUI::Instance()->ShowMap();
    StepSeconds(1);
    EXPECT_FALSE(PopupCanvas::Instance()->IsStoreOpen());
    EXPECT_EQ(left, 1);
}

TEST_F(MapTest, TheNextLevelsCardWaitsForWhatFliesButNotForAPlayerInAHurry) {
    for (const bool isInAHurry : {false, true}) {
        Restart();
        Prepare();
        Win(12);
        OpenMap(1);
        Object& star = Controller()->standing->AddChild("Star");
        Controller()->LetPass(&star);
        StepSeconds(3.5);
        EXPECT_FALSE(IsPopUpOpen());
        isInAHurry ? Swipe(600, 610) : star.Destroy();
        StepSeconds(0.5);
        EXPECT_TRUE(IsPopUpOpen());
    }
}

TEST_F(MapTest, TheNextLevelsCardWaitsForWhoIsAskedForAPayment) {
    AppStore& store = app->Service<AppStore>();
    const std::string sku = ZibBillingExtensions::Sku(BillingManager::Ids::GOLD_S);
    store.Initialize({{sku}}, [](bool) {});
    Win(12);
    OpenMap(1);
    store.Buy(sku);
    StepSeconds(5);
    ASSERT_TRUE(store.OpenSheet());
    EXPECT_FALSE(IsPopUpOpen());
    store.Cancel();
    StepSeconds(1);
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, TheNextLevelsCardWaitsForAChestThatOpens) {
    Win(12);
    OpenMap(1);
    const Ref<RewardChest> chest =
        RewardChest::Open(*ShowAdPopup::Instance()->UIParent, "stakes/candy", "stakes/candy", {});
    StepSeconds(3.5);
    EXPECT_FALSE(IsPopUpOpen());
    if (chest)
        chest->GetObject().Destroy();
    StepSeconds(0.5);
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, TheNextLevelsCardWaitsForGiftsThatFly) {
    Win(12);
    OpenMap(1);
    GiftManager::Instance()->GiveGift(GiftReward(GiftType::BOMB, 5, ReasonLabel::Testing));
    ASSERT_FALSE(GiftUI::HasLanded());
    for (; !GiftUI::HasLanded(); StepSeconds(0.1))
        ASSERT_FALSE(IsPopUpOpen()) << "they would land on it";
    StepSeconds(0.5);
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, LeftOnTheWayTheIconWalksAgainOnTheNextVisit) {
    Win(12);
    OpenMap(1.5);
    EXPECT_FALSE(Map::FinishedMoveSquirrelIcon());
    TouchScroller::Enable(false); // a pop-up was open
    OpenMap(5);
    EXPECT_LT(DistanceToIcon(13), 0.01f);
    EXPECT_TRUE(TouchScroller::Enabled());
}

/// Whatever greets the player, afterwards the icon walks, the map scrolls and a level opens.
TEST_F(MapTest, NoGreetingLocksThePlayerOut) {
    const auto popUp = [](bool tellsThatItCloses) {
        return [=]() -> ShowAdPopup::Wait {
            Object& greeting = ShowAdPopup::Instance()->UIParent->AddChild("Greeting");
            greeting.Add<DisableTouchScroller>();
            if (tellsThatItCloses)
                Tween(greeting).After(0.5f, [] { ShowAdPopup::IsPopUpOpen() = false; });
            greeting.Destroy(1);
            return ShowAdPopup::UntilClosed(&greeting);
        };
    };
    const std::pair<const char*, ShowAdPopup::Question> greetings[] = {
        {"one that closes", popUp(true)},
        {"one that dies", popUp(false)},
        {"one that is broken", []() -> ShowAdPopup::Wait { throw std::runtime_error("broken"); }}};
    for (auto& [name, greeting] : greetings)
        for (MapStep step : {MapStep::SpinWheel, MapStep::RaceResult, MapStep::WelcomePack}) {
            Restart();
            Prepare();
            ShowAdPopup::Ask(step, greeting);
            Win(12);
            OpenMap(0.5);
            StepSeconds(6);
            EXPECT_LT(DistanceToIcon(13), 0.01f) << name;
            Controller()->preLevelPopup->ClosePlayDialog();
            StepSeconds(0.5);
            const float height = CameraHeight();
            Swipe(800, 500);
            EXPECT_GT(CameraHeight(), height + 1) << name;
            ButtonOf(13)->FireClick();
            Step(2);
            EXPECT_TRUE(IsPopUpOpen()) << name;
        }
}

/// Only one feature greets, and never has anything to show.
class MapGreeting : public MapTest {
protected:
    MapGreeting() {
        LetGreet({MapStep::Thief});
        ShowAdPopup::Ask(MapStep::Thief, [this] {
            ++asked;
            return ShowAdPopup::NOTHING;
        });
    }
    int asked = 0;
};

TEST_F(MapGreeting, AWindowThatThePlayerHasClosedHoldsUpNobody) {
    OpenMap(3);
    Object& window = ShowAdPopup::Instance()->UIParent->AddChild("Window");
    ShowAdPopup::UntilClosed(&window); // as each event's button does it
    window.Destroy();
    asked = 0;
    ShowAdPopup::AskAgain(MapStep::Thief);
    StepSeconds(1);
    EXPECT_EQ(asked, 1);
}

TEST_F(MapGreeting, WhoPressesPlayAtOnceIsGreetedAfterwards) {
    Reach(12); // where no box makes the others wait
    OpenMap(0.05);
    Map::OpenLatestLevel();
    StepSeconds(2);
    EXPECT_TRUE(IsPopUpOpen());
    EXPECT_EQ(asked, 0);
    Controller()->preLevelPopup->ClosePlayDialog();
    StepSeconds(2);
    EXPECT_EQ(asked, 1);
}

/// Who presses a button as soon as the map is there has that first, and is greeted afterwards.
TEST_F(MapGreeting, NobodyGreetsOverWhatThePlayerHasOpened) {
    Reach(12); // where no box makes the others wait
    OpenMap(0.05);
    Object& window = ShowAdPopup::Instance()->UIParent->AddChild("Window");
    FrostOverlay::Instance()->ReportOpen(window);
    StepSeconds(2);
    EXPECT_EQ(asked, 0);
    MapUI::Instance()->ShowPanel(MapScreen::GIFT);
    FrostOverlay::Instance()->ReportClose(window);
    StepSeconds(2);
    EXPECT_EQ(asked, 0);
    MapUI::Instance()->ShowMap();
    StepSeconds(1);
    EXPECT_EQ(asked, 1);
}

/// Each visit belongs to the first who has something to show, whoever joined first. Afterwards the next
/// level's pop-up opens, unless there is something new to look at.
TEST_F(MapTest, OneGreetingAVisitInTheirOrder) {
    constexpr bool LEVEL = true, MAP = false;
    const std::pair<MapStep, bool> order[] = {{MapStep::ReminderGift, LEVEL},
                                              {MapStep::PiggyBankTutorial, MAP},
                                              {MapStep::ClanTutorial, LEVEL},
                                              {MapStep::DiceRollStart, MAP},
                                              {MapStep::PiggyBankLastOffer, MAP},
                                              {MapStep::NewQuest, MAP},
                                              {MapStep::Thief, LEVEL},
                                              {MapStep::ThiefReward, LEVEL},
                                              {MapStep::DailyReward, MAP},
                                              {MapStep::TourneyPrize, MAP},
                                              {MapStep::LapsedPlayerGift, MAP},
                                              {MapStep::ThemePack, LEVEL},
                                              {MapStep::WelcomePack, LEVEL},
                                              {MapStep::PassEnd, LEVEL},
                                              {MapStep::PassStart, LEVEL},
                                              {MapStep::CollectibleStart, LEVEL},
                                              {MapStep::LoveTaleLevel, LEVEL},
                                              {MapStep::CandyStart, LEVEL},
                                              {MapStep::CandyEnd, LEVEL},
                                              {MapStep::FlipItStart, LEVEL},
                                              {MapStep::WagerStart, LEVEL},
                                              {MapStep::EndlessTreasureStart, LEVEL},
                                              {MapStep::StarDuelEnd, LEVEL},
                                              {MapStep::StarDuelStart, LEVEL},
                                              {MapStep::StarDuelPaidStart, LEVEL},
                                              {MapStep::BuildOClock, LEVEL},
                                              {MapStep::Rating, LEVEL},
                                              {MapStep::LevelsComplete, LEVEL},
                                              {MapStep::TourneyWelcome, MAP},
                                              {MapStep::CoinBonanzaStart, MAP},
                                              {MapStep::PiggyBankEvent, MAP},
                                              {MapStep::SubscriptionOffer, MAP},
                                              {MapStep::ProfileTutorial, MAP},
                                              {MapStep::AdminGift, MAP}};
    ShowAdPopup::OnlyAsk(std::nullopt);
    Reach(12); // where no box makes the others wait
    std::vector<MapStep> shown;
    for (size_t i = std::size(order); i-- > 0;)
        ShowAdPopup::Ask(order[i].first, [&shown, step = order[i].first]() -> ShowAdPopup::Wait {
            if (std::ranges::find(shown, step) != shown.end())
                return ShowAdPopup::NOTHING;
            shown.push_back(step);
            return [] { return true; };
        });
    for (size_t visit = 0; visit < std::size(order); ++visit) {
        Map::NeedShowPlayDialog() = true;
        Object& map = OpenScene().Add("Greeting");
        map.Add<ShowAdPopup>();
        StepSeconds(0.3);
        EXPECT_TRUE(ShowAdPopup::Instance()->CanMoveLevelIndicator());
        map.Destroy();
        Step();
        ASSERT_EQ(shown.size(), visit + 1);
        EXPECT_EQ(shown.back(), order[visit].first) << visit;
        EXPECT_EQ(Map::NeedShowPlayDialog(), order[visit].second) << visit;
    }
}

TEST_F(MapTest, EachHasHisTurnWhereManyAlwaysHaveSomethingToShow) {
    const std::set<MapStep> greeters{MapStep::NewQuest,   MapStep::Thief,          MapStep::DailyReward,
                                     MapStep::WagerStart, MapStep::StarDuelEnd,    MapStep::BuildOClock,
                                     MapStep::Rating,     MapStep::TourneyWelcome, MapStep::CoinBonanzaStart};
    LetGreet(greeters);
    Reach(12); // where no box makes the others wait
    std::map<MapStep, int> turns;
    for (const MapStep step : greeters)
        ShowAdPopup::Ask(step, [&turns, step]() -> ShowAdPopup::Wait {
            ++turns[step];
            return [] { return true; };
        });
    for (size_t visit = 0; visit < 3 * greeters.size(); ++visit) {
        Object& map = OpenScene().Add("Greeting");
        map.Add<ShowAdPopup>();
        StepSeconds(0.3);
        map.Destroy();
        Step();
    }
    for (const MapStep step : greeters)
        EXPECT_GE(turns[step], 2) << NameOf(step);
}

/// They have paid for one each day.
TEST_F(MapTest, TheGiftOfVIPsWaitsForNobodyAndTakesNobodysTurn) {
    LetGreet({MapStep::SubscriptionReward, MapStep::NewQuest});
    Reach(12); // where no box makes the others wait
    std::vector<MapStep> shown;
    for (const MapStep step : {MapStep::NewQuest, MapStep::SubscriptionReward})
        ShowAdPopup::Ask(step, [&shown, step]() -> ShowAdPopup::Wait {
            shown.push_back(step);
            return [] { return true; };
        });
    OpenMap(0.5);
    EXPECT_EQ(shown, (std::vector{MapStep::SubscriptionReward, MapStep::NewQuest}));

    LetGreet({MapStep::SideMap, MapStep::SubscriptionReward, MapStep::NewQuest});
    ShowAdPopup::Ask(MapStep::SideMap, []() -> ShowAdPopup::Wait { return [] { return true; }; });
    shown.clear();
    OpenMap(0.5);
    ShowAdPopup::Instance()->MarkPopupShowed();
    StepSeconds(0.5);
    EXPECT_EQ(shown, std::vector{MapStep::SubscriptionReward}) << "it has the visit to itself";
}

TEST_F(MapTest, ATreasureBoxOpensWhenThePlayerGetsThere) {
    Win(20);
    OpenMap(0.8);
    EXPECT_TRUE(TouchScroller::Enabled());
    StepSeconds(0.6);
    EXPECT_FALSE(TouchScroller::Enabled()) << "everybody looks at the box";
    StepSeconds(9);
    EXPECT_EQ(app->obscuredStore->GetInt("RewardCount", 0), 1);
    EXPECT_LT(DistanceToIcon(21), 0.01f);
    OpenMap(4);
    EXPECT_EQ(app->obscuredStore->GetInt("RewardCount", 0), 1) << "once only";
}

/// The moments: before the map opens, before its box does, while it does, and while the present flies.
TEST_F(MapTest, ATreasureSurvivesAKillAtAnyMoment) {
    const auto boosters = [&] {
        int all = 0;
        for (const BoostType boost :
             {BoostType::Bomb, BoostType::Magic, BoostType::Fireball, BoostType::ThunderBubble})
            all += BoostManager::Instance()->GetBoostCount(boost);
        return all;
    };
    for (const double moment : {0.0, 0.5, 2.0, 3.5, 5.0, 6.5}) {
        app->obscuredStore->DeleteAll();
        Restart();
        Prepare();
        Win(20);
        if (moment > 0)
            OpenMap(moment);
        Kill();
        Prepare();
        OpenMap(14);
        EXPECT_EQ(boosters(), 1) << moment;
        EXPECT_LT(DistanceToIcon(21), 0.01f) << moment;
        OpenMap(14);
        EXPECT_EQ(boosters(), 1) << moment << ": once only";
    }
}

TEST_F(MapTest, ATreasureWaitsForWhoLooksAtAnotherPage) {
    Win(20);
    OpenMap(2.5); // it is opening
    EXPECT_EQ(Map::TreasureDue(), 21);
    MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    StepSeconds(15);
    EXPECT_EQ(Map::TreasureDue(), 21);
    EXPECT_FALSE(TouchScroller::Enabled()) << "the map rests";
    MapUI::Instance()->ShowMap();
    StepSeconds(9);
    EXPECT_EQ(Map::TreasureDue(), 0);
    EXPECT_EQ(app->obscuredStore->GetInt("RewardCount", 0), 1);
    EXPECT_TRUE(TouchScroller::Enabled());
}

TEST_F(MapTest, WhoLeavesForAnotherPageIsNotTakenToTheNextLevel) {
    const auto stay = [] {};
    const auto tapTab = [] {
        MapUI::Instance()->scrollButtonGroup->panelButtons[size_t(MapScreen::GIFT)]->OnClick();
    };
    const auto buyCoins = [] { MapUI::Instance()->OpenCoinPurchasePanel(""); };
    for (const auto& [leave, opens] :
         {std::pair<std::function<void()>, bool>(stay, true), {tapTab, false}, {buyCoins, false}}) {
        app->obscuredStore->DeleteAll();
        Restart();
        Prepare();
        Win(12);
        Map::ShowPlayDialog(13);
        OpenMap(1);
        leave();
        StepSeconds(4);
        MapUI::Instance()->ShowMap();
        StepSeconds(3);
        EXPECT_EQ(IsPopUpOpen(), opens);
    }
}

TEST_F(MapTest, APopUpThatClosesOverAnotherPageLeavesTheMapWhereItIs) {
    Reach(48);
    OpenMap(3);
    const float height = CameraHeight();
    MapUI::Instance()->ShowPanel(MapScreen::EVENT);
    StepSeconds(1);
    Object& popUp = ShowAdPopup::Instance()->UIParent->AddChild("Welcome");
    popUp.Add<DisableTouchScroller>();
    Step(2);
    popUp.Destroy();
    Step(2);
    Swipe(500, 800);
    EXPECT_EQ(CameraHeight(), height);
    MapUI::Instance()->ShowMap();
    StepSeconds(1);
    Swipe(500, 800);
    EXPECT_NE(CameraHeight(), height);
}

TEST_F(MapTest, WhoLeavesWhileTheMapHoldsStillCanScrollOnTheNextVisit) {
    Win(20);
    OpenMap(2.5);
    ASSERT_FALSE(TouchScroller::Enabled()) << "a box is opening";
    app->scenes.Load("Menu");
    StepSeconds(1);
    OpenMap(14);
    EXPECT_LT(DistanceToIcon(21), 0.01f);
    const float height = CameraHeight();
    Swipe(800, 500);
    EXPECT_NE(CameraHeight(), height);
}

TEST_F(MapTest, ATreasureThatWasPassedIsHandedOutWithoutItsBox) {
    Win(20);
    Reach(26);
    OpenMap(0.6);
    EXPECT_TRUE(MapGiftAnimation::IsShown() && GiftUI::Instance()->IsNotAwardingGift()) << "it opens first";
    StepSeconds(10);
    EXPECT_EQ(Map::TreasureDue(), 0);
    EXPECT_EQ(app->obscuredStore->GetInt("RewardCount", 0), 1);
}

TEST_F(MapTest, AGateOpensOnceBeforeTheIconWalksThrough) {
    const auto gate = [&](int region) { return Worlds()->GetWorldFromId(region + 1)->gate; };
    const auto isShown = [](const Ref<GateOpening>& gate, const char* part) {
        return bool(gate->GetObject().Find(part)->IsActive());
    };
    for (int region : {0, 1}) { // each is in another of the two templates
        const int last = UnlockManager::GateLevel(region) - 1;
        Reach(last);
        OpenMap(3);
        EXPECT_FALSE(gate(region)->IsOpen()) << region;
        EXPECT_TRUE(isShown(gate(region), "Padlock"));
        Win(last);
        for (double killedAfter : {0.0, 2.0, 5.0}) { // seconds on the map
            if (killedAfter)
                OpenMap(killedAfter);
            Restart();
            Prepare();
        }
        OpenMap(4);
        EXPECT_FALSE(gate(region)->IsOpen()) << "it was not seen yet";
        MapUI::Instance()->ShowPanel(MapScreen::EVENT);
        StepSeconds(9);
        EXPECT_FALSE(gate(region)->IsOpen()) << "nobody looked";
        MapUI::Instance()->ShowMap();
        for (int i = 0; i < 100 && !gate(region)->IsOpen(); ++i) {
            EXPECT_LT(IconPlace().y, gate(region)->GetObject().Position().y) << "walks through closed doors";
            StepSeconds(0.1);
        }
        EXPECT_TRUE(gate(region)->IsOpen());
        EXPECT_FALSE(isShown(gate(region), "Padlock"));

        Restart(); // on the way through it
        Prepare();
        OpenMap(1);
        EXPECT_TRUE(gate(region)->IsOpen()) << "only once";
        StepSeconds(6);
        EXPECT_LT(DistanceToIcon(last + 1), 0.01f);
    }
}

TEST_F(MapTest, WhatIsLockedAnswersATap) {
    Reach(39);
    OpenMap(3);
    const auto answers = [&](Vec2 place) {
        app->input.TouchDown(0, Camera::Main()->WorldToPixels(place));
        Step(3);
        app->input.TouchUp(0, Camera::Main()->WorldToPixels(place));
        StepSeconds(0.5);
        const bool isTold = ZibToast::Instance()->IsVisible();
        StepSeconds(3);
        return isTold;
    };
    EXPECT_TRUE(answers(PlaceOf(40)));
    EXPECT_TRUE(answers(ButtonOf(41)->treasure->Position().XY())) << "the treasure";
    EXPECT_FALSE(IsPopUpOpen());
    EXPECT_FALSE(answers(PlaceOf(38)));
    EXPECT_TRUE(IsPopUpOpen());
}

TEST_F(MapTest, TheFreePackOfANewBoosterIsHandedOutOnce) {
    Reach(20);
    Map::QueuedLevel() = 20;
    OpenMap();
    for (int press = 0; press < 3; ++press) {
        BoostDialogUI::Instance()->BoostButtonPressed(BoostType::PlusBalls, false);
        EXPECT_EQ(BoostManager::Instance()->GetBoostCount(BoostType::PlusBalls),
                  BoostManager::FREE_PRELEVEL_BOOST_COUNT);
    }
}

TEST_F(MapTest, OffTheMapNoLevelOpensAndTheMapRests) {
    Reach(12);
    OpenMap();
    const Ref<MapUI> pages = MapUI::Instance();
    EXPECT_TRUE(pages->IsMapUIActive());
    std::vector<MapScreen> told;
    MapUI::OnScreenChange.Add([&](MapScreen screen) { told.push_back(screen); });
    pages->ShowPanel(MapScreen::EVENT);
    pages->ShowPanel(MapScreen::EVENT);
    StepSeconds(0.7);
    EXPECT_EQ(told, std::vector{MapScreen::EVENT}) << "the chosen tab changes nothing";
    EXPECT_FALSE(ButtonOf(12)->GetObject().IsActiveInTree());
    const float height = CameraHeight();
    Swipe(800, 500);
    EXPECT_EQ(CameraHeight(), height);

    app->input.KeyDown(Key::Escape);
    Step(2);
    app->input.KeyUp(Key::Escape);
    StepSeconds(0.7);
    EXPECT_TRUE(pages->IsMapUIActive()) << "the back key leads to the map";
    EXPECT_TRUE(ButtonOf(12)->GetObject().IsActiveInTree());
    Swipe(800, 500);
    EXPECT_NE(CameraHeight(), height);
}

TEST_F(MapTest, OffersKeepTheirDistance) {
    Reach(60);
    int sales = 0, products = 0;
    float factor = 1;
    MapOffers& offers = ShowAdPopup::Offers();
    offers.premiumFactor = [&] { return factor; };
    offers.sale = {[] { return true; }, [&] { ++sales; }};
    offers.product = {[] { return true; }, [&] { ++products; }};
    EXPECT_FALSE(offers.IsTime()) << "the game has only begun";
    StepSeconds(11);
    EXPECT_TRUE(offers.IsTime());
    for (int i = 0; i < 50; ++i)
        offers.Show(false, true);
    EXPECT_EQ(sales + products, 0) << "they would lie on the next level's card";
    for (int i = 0; i < 50 && !sales; ++i)
        offers.Show(false, false);
    EXPECT_EQ(sales, 1);
    EXPECT_FALSE(offers.IsTime()) << "one has just been shown";
    app->ShiftDeviceTime(TimeSpan::FromSeconds(61));
    EXPECT_TRUE(offers.IsTime());
    for (int i = 0; i < 50; ++i)
        offers.Show(false, false);
    EXPECT_EQ(sales, 1) << "ten minutes between two sales";
    EXPECT_EQ(products, 1);
}

} // namespace
} // namespace orbrush
