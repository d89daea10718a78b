/*
 * Follows a gift from GiftManager through the list in PendingGifts and its flight in GiftUI to the
 * wallet, the boosters or the profile. With a screen open, a gift is booked only when its flight
 * ends, so the tests kill the game, swap the scene or destroy the picture on the way and then
 * compare balances. They move time themselves with Step and StepSeconds, and the expected sums
 * build on the 100 gems of a new wallet. After a kill or a change of scene, AwardPendingGifts
 * launches what is left in the list.
 */
#include "engine/draw/camera.h"
#include "engine/draw/canvas.h"
#include "engine/draw/image.h"
#include "engine/draw/pictures.h"
#include "game/core/store/json_convert.h"
#include "game/core/update_manager.h"
#include "game/economy/gifts/gift_manager.h"
#include "game/economy/gifts/gift_ui.h"
#include "game/economy/gifts/move_me.h"
#include "game/economy/gifts/pending_gifts.h"
#include "game/economy/reason_label.h"
#include "game/map/map_gift_animation.h"
#include "game/map/map_world.h"
#include "game/map/map_world_manager.h"
#include "game/map/select_level.h"
#include "game/map/show_ad_popup.h"
#include "game/map/trophy_flight.h"
#include "game/players/profile_handler.h"
#include "game/spare/economy/move_me_manipulated.h"
#include "game/spare/economy/spare_sprites.h"
#include "game/ui/popup/frost_overlay.h"
#include "game/ui/popup/toast.h"
#include "game/ui/text/text_strings.h"
#include "game/ui/text/zib_text.h"
#include "tests/game/economy/economy_fixture.h"

#include <algorithm>

namespace orbrush {
namespace {

GiftReward Gift(GiftType type, int quantity = 1) {
    return GiftReward(type, quantity, ReasonLabel::QuestGift);
}

// Holds the scene in use and a counting callback. The helpers do not reset calls, so a test with
// several rounds either adds them up or sets the field to 0 itself.
class GiftsTest : public EconomyTest {
protected:
    GiftManager& Gifts() { return *GiftManager::Instance(); }
    /// A scene whose rewards are seen.
    GiftUI& OpenGiftScreen() {
        // The pointer is cleared as the old scene is taken out, so it does not point to a removed
        // one. On the first call it is null and nothing is removed.
        if (Scene* old = std::exchange(scene, nullptr))
            app->world.RemoveScene(*old);
        scene = &OpenScene();
        scene->Add("Camera").Add<Camera>();
        app->world.SetActiveScene(*scene);
        app->templates.Make("start/Loaders");
        app->templates.Make("rewards/GiftUI");
        Wallet();
        return *GiftUI::Instance();
    }
    void KillAndReopen() {
        // Cleared first, because OpenGiftScreen would otherwise ask the world to remove a scene
        // from before the kill.
        scene = nullptr;
        Kill();
        OpenGiftScreen();
    }
    int Count(BoostType boost) { return Boosters().GetBoostCount(boost); }

    Scene* scene = nullptr;
    int calls = 0;
    // Captures this, so it counts into the field of the running test and must not be called after
    // that test has ended.
    GiftManager::Action count = [this] { ++calls; };
};

// A record goes to JSON and back with its Id, custom item and text unchanged. What the JSON lacks
// gets a default: with nothing but type 3 it reads as one BOMB with the reason Unknown and an Id
// of 36 characters. GetRewardText gives a number for 250 gems, but an empty text for a bomb and
// for INFINITE_LIFE, even with the quantity 120.
TEST_F(GiftsTest, ARecordSurvivesItsText) {
    ProfileHandler::Instance(); // its owner
    GiftReward avatar = Gift(GiftType::AVATAR, 3);
    avatar.SetCustomItemId(12);
    const auto read = ZibJsonConvert::Deserialize<GiftReward>(ZibJsonConvert::Serialize(avatar));
    EXPECT_EQ(read.Id, avatar.Id);
    EXPECT_EQ(read.ToString(), "[AVATAR:3:QuestGift]");
    EXPECT_EQ(read.CustomItemId, 12);
    const auto bomb = ZibJsonConvert::Deserialize<GiftReward>(R"({"type":3})");
    EXPECT_EQ(bomb.ToString(), "[BOMB:1:Unknown]");
    EXPECT_EQ(bomb.Id.size(), 36u);
    EXPECT_EQ(Gift(GiftType::GEMS, 250).GetRewardText(), "250");
    EXPECT_EQ(Gift(GiftType::BOMB).GetRewardText(), "");
    EXPECT_EQ(Gift(GiftType::INFINITE_LIFE, 120).GetRewardText(), "");
}

// Brackets the moment of arrival: after 1.2 seconds the wallet still has 100 gems, 0.2 seconds
// later it has 110. By then the screen must be idle again and the callback must have run once.
TEST_F(GiftsTest, AGiftIsGivenWhenItArrives) {
    GiftUI& screen = OpenGiftScreen();
    Gifts().GiveGift(Gift(GiftType::GEMS, 10), {}, count);
    StepSeconds(1.2);
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_FALSE(screen.IsNotAwardingGift());
    StepSeconds(0.2);
    EXPECT_EQ(ItemManager::Gems(), 110);
    EXPECT_TRUE(screen.IsNotAwardingGift());
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(GiftUI::IsFirstGift(ReasonLabel::QuestGift));
}

TEST_F(GiftsTest, NoToastTellsOfEarlierCoinsWhileOthersFly) {
    OpenGiftScreen();
    ZibUpdateManager::Instance();
    TextStrings::Instance();
    app->templates.Make("start/ZibToast");
    const ZibToast& toast = *ZibToast::Instance();
    for (bool isTold : {false, true}) {
        Gifts().GiveGift(Gift(GiftType::GEMS, 5));
        StepSeconds(isTold ? 4.5f : 2.4f);
        EXPECT_EQ(toast.IsVisible(), isTold);
        Gifts().GiveGift(Gift(GiftType::GEMS, 15));
        for (int frame = 0; frame < 120; ++frame) {
            Step();
            ASSERT_FALSE(toast.IsVisible()) << toast.textUI->Get();
        }
        StepSeconds(2.5f);
        EXPECT_EQ(toast.textUI->Get(), isTold ? "Added 15 Coins" : "Added 20 Coins");
        // Lets the toast go, so the next round starts with none on show.
        StepSeconds(4);
    }
}

// No time is stepped in this test, so each balance must be right as soon as the call returns. The
// callback belongs to the call and not to the single gift: one for the list of two, in which the
// LIFE is refused with a log line, and one for each bomb make 3.
TEST_F(GiftsTest, WithoutAScreenOrTimeItIsGivenAtOnce) {
    Wallet();
    Gifts().GiveGifts({Gift(GiftType::GEMS, 10), Gift(GiftType::LIFE)}, count);
    EXPECT_EQ(ItemManager::Gems(), 110);
    EXPECT_TRUE(log.Saw("Invalid gift: [LIFE:1:QuestGift]"));
    OpenGiftScreen();
    for (float scale : {0.0f, 0.5f}) {
        app->clock.timeScale = scale;
        Gifts().GiveGift(Gift(GiftType::BOMB), {}, count);
    }
    EXPECT_EQ(Count(BoostType::Bomb), 2);
    EXPECT_EQ(calls, 3);
    ProfileHandler::Instance(); // its owner
    GiftReward avatar = Gift(GiftType::AVATAR, 3);
    avatar.SetCustomItemId(12);
    Gifts().GiveGift(avatar);
    EXPECT_TRUE(ProfileHandler::Instance()->IsAvtarUnlocked(12));
}

/// Whenever the game dies: what was earned comes, and comes once.
TEST_F(GiftsTest, NoKillLosesAGiftOrGivesItTwice) {
    OpenGiftScreen();
    int given = 0;
    // Kills after 0, 9, 18 and so on up to 108 frames, so in 13 rounds the end comes at different
    // points of the award. Odd rounds use GiveGifts, even ones GiveGiftsInBurst.
    for (int frames = 0; frames < 110; frames += 9) {
        const std::vector<GiftReward> gifts = {Gift(GiftType::GEMS, 10), Gift(GiftType::BOMB)};
        if (++given % 2)
            Gifts().GiveGifts(gifts);
        else
            Gifts().GiveGiftsInBurst(gifts);
        Step(frames);
        KillAndReopen();
        GiftUI::Instance()->AwardPendingGifts();
        // The second call must not launch the same records again, or the first round would end
        // with 120 gems instead of 110.
        GiftUI::Instance()->AwardPendingGifts(); // they fly already
        StepSeconds(2);
        // Balances carry over from round to round, so a loss or a double payment in an early one
        // shows at once. After the third round 130 gems and 3 bombs are due.
        EXPECT_EQ(ItemManager::Gems(), 100 + 10 * given) << "killed after " << frames << " frames";
        EXPECT_EQ(Count(BoostType::Bomb), given) << "killed after " << frames << " frames";
        EXPECT_TRUE(PendingGifts::All().empty());
    }
}

/// Its owner has said no more than who takes it, and what it looks like.
TEST_F(GiftsTest, ANewKindOfGiftFliesLikeAllOthers) {
    int tickets = 0;
    const auto picture = [] { return App().pictures->Find("icons/star_large"); };
    GiftKind::Add(GiftType::DICEROLL_TICKETS, {.take =
                                                   [&](const GiftReward& gift) {
                                                       tickets += gift.quantity;
                                                       return true;
                                                   },
                                               .icon = picture});
    GiftUI& screen = OpenGiftScreen();
    Gifts().GiveGift(Gift(GiftType::DICEROLL_TICKETS, 2), {}, count);
    StepSeconds(0.5);
    // Half a second after the launch one mover is on its way with the registered picture, and take
    // has not run yet. The booking comes with the arrival, when tickets goes from 0 to 2.
    const std::vector<Ref<MoveMe>> flying = screen.GetObject().GetAllBelow<MoveMe>();
    ASSERT_EQ(flying.size(), 1u);
    EXPECT_EQ(flying[0]->GetObject().FindBelow("Picture")->Get<Image>()->sprite, picture());
    EXPECT_EQ(tickets, 0);
    StepSeconds(2);
    EXPECT_EQ(tickets, 2);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(SpareSprites::GetQuestGiftIcon(GiftType::DICEROLL_TICKETS), picture());
}

TEST_F(GiftsTest, AKillBetweenWalletAndListPaysOnce) {
    OpenGiftScreen();
    Gifts().GiveGift(Gift(GiftType::GEMS, 10));
    // Kills the store at the very moment the wallet reports its change, before the award can
    // finish its own bookkeeping. After the restart the wallet is back at 100 and the gift is
    // still listed, so it is paid again from the list and the sum is 110, not 120.
    ItemManager::GemsChanged.Add([&] { Store().Kill(); });
    StepSeconds(2);
    KillAndReopen();
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_TRUE(GiftUI::Instance()->AwardPendingGifts());
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), 110);
    // False means that nothing was left to launch.
    EXPECT_FALSE(GiftUI::Instance()->AwardPendingGifts());
}

TEST_F(GiftsTest, AGiftFollowsThePlayerToTheNextScene) {
    OpenGiftScreen();
    Gifts().GiveGift(Gift(GiftType::GEMS, 10), {}, count);
    StepSeconds(0.5);
    // Replaces the scene while the gift is in the air. The new screen does not pay by itself: two
    // seconds later the wallet still has 100, and only AwardPendingGifts brings the 10.
    GiftUI& next = OpenGiftScreen();
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), 100);
    EXPECT_TRUE(next.AwardPendingGifts());
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), 110);
}

/// Whatever is in a list, it is given, the caller hears of it once, and the map can go on.
TEST_F(GiftsTest, EveryAwardEndsOnce) {
    // The lists include the awkward cases: an empty one, which must still call back, and one that
    // ends with the type UNKNOWN, which must not hold up the gifts before it.
    const std::vector<std::vector<GiftReward>> lists = {
        {},
        {Gift(GiftType::INFINITE_LIFE, 120)},
        {Gift(GiftType::GEMS, 10), Gift(GiftType::INFINITE_LIFE, 120)},
        {Gift(GiftType::SNAKE), Gift(GiftType::BOMB), Gift(GiftType::GEMS, 5), Gift(GiftType::UNKNOWN)},
    };
    using Give = std::function<void(const std::vector<GiftReward>&)>;
    // Each way gets the same callback, so a single check of calls fits all four.
    const std::vector<std::pair<std::string, Give>> ways = {
        {"a fan", [&](auto& gifts) { Gifts().GiveGifts(gifts, count); }},
        {"a sequence", [&](auto& gifts) { Gifts().GiveGiftInSequence(gifts, Vec3(), {}, count); }},
        {"a slow sequence", [&](auto& gifts) { Gifts().GiveGiftInSequence(gifts, Vec3(), 2.9f, count); }},
        {"a burst", [&](auto& gifts) { Gifts().GiveGiftsInBurst(gifts, {}, count); }},
    };
    GiftUI& screen = OpenGiftScreen();
    int rounds = 0;
    for (const auto& [name, give] : ways)
        for (const auto& gifts : lists) {
            calls = 0;
            give(gifts);
            StepSeconds(10);
            EXPECT_EQ(calls, 1) << name << " of " << gifts.size();
            EXPECT_TRUE(screen.IsNotAwardingGift());
            EXPECT_TRUE(PendingGifts::All().empty());
            // Adds 1 for the list of four only, and so once for each way. The two lists with gems
            // give 10 + 5 for each way, so four ways end at 100 + 15 * 4 = 160 gems and 4 snakes.
            rounds += gifts.size() == 4;
        }
    EXPECT_EQ(ItemManager::Gems(), 100 + 15 * rounds);
    EXPECT_EQ(Count(BoostType::Snake), rounds);
}

TEST_F(GiftsTest, APictureThatIsTakenAwayTakesNoGiftWithIt) {
    GiftUI& screen = OpenGiftScreen();
    const GiftReward gift = Gift(GiftType::GEMS, 10);
    Gifts().GiveGift(gift, {}, count);
    Gifts().GiveGift(gift, {}, count); // the same record again is another gift
    StepSeconds(0.5);
    // Destroys the movers before they arrive. Both gifts must still be booked within two frames
    // and both callbacks must run, so the payment may not depend on the picture reaching its goal.
    for (Ref<MoveMe>& item : screen.GetObject().GetAllBelow<MoveMe>())
        item->GetObject().Destroy();
    Step(2);
    EXPECT_EQ(ItemManager::Gems(), 120);
    EXPECT_EQ(calls, 2);
}

TEST_F(GiftsTest, ABurstStandsInRows) {
    const auto rows = [](int count) {
        std::string text;
        for (Vec2 cell : GiftUI::BurstCells(count))
            text += FormatText(cell) + "|";
        return text;
    };
    EXPECT_EQ(rows(1), "0 0|");
    EXPECT_EQ(rows(4), "-1.5 0|-0.5 0|0.5 0|1.5 0|");
    EXPECT_EQ(rows(5), "-1 -0.5|0 -0.5|1 -0.5|-0.5 0.5|0.5 0.5|");
    EXPECT_EQ(rows(9).substr(rows(9).size() - 4), "0 1|") << "a short last row stands in the middle, too";
}

// The gift must be in the pending list while the box is still being animated, because after the
// kill only AwardPendingGifts can bring it. The first callback dies with the game, so calls is 1
// after the second, undisturbed animation.
TEST_F(GiftsTest, ThePresentOfTheMapIsNotLostWithTheMap) {
    OpenGiftScreen();
    app->templates.Make("rewards/MapGift");
    MapGiftAnimation::Instance()->StartGiftAnimation(Gift(GiftType::GEMS, 10), count);
    StepSeconds(0.5);
    EXPECT_EQ(calls, 0);
    KillAndReopen();
    GiftUI::Instance()->AwardPendingGifts();
    StepSeconds(2);
    EXPECT_EQ(ItemManager::Gems(), 110);

    app->templates.Make("rewards/MapGift");
    MapGiftAnimation::Instance()->StartGiftAnimation(Gift(GiftType::GEMS, 10), count);
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), 120);
    EXPECT_EQ(calls, 1);
}

// At level 1 each draw gives gems. At level 30 the share of bombs depends on how many the player
// has: after five are added it is 2 of 6, after one more 1 of 5. So the weight of the bomb falls
// from 2 to 1 while the others keep their sum of 4. With 6000 draws, 0.03 is about five standard
// deviations.
TEST_F(GiftsTest, RandomGiftsAreOfUse) {
    Reach(1);
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(Gifts().GetRandomGift(false, false, false).type, GiftType::GEMS);
        EXPECT_EQ(Gifts().GetGameWinVideoGiftBoxReward().type, GiftType::GEMS);
    }
    Reach(30);
    Boosters().AddBoost(BoostType::Bomb, 5, false, ReasonLabel::Testing, false, 0);
    const auto shareOfBombs = [&] {
        int bombs = 0;
        for (int i = 0; i < 6000; ++i)
            bombs += Gifts().GetRandomGift(false, false, false).type == GiftType::BOMB;
        return bombs / 6000.0;
    };
    EXPECT_NEAR(shareOfBombs(), 2 / 6.0, 0.03);
    Boosters().AddBoost(BoostType::Bomb, 1, false, ReasonLabel::Testing, false, 0);
    EXPECT_NEAR(shareOfBombs(), 1 / 5.0, 0.03);
}

TEST_F(GiftsTest, MoversKeepTheirPromise) {
    Object& target = OpenScene().Add("Target");
    target.SetPosition({3, 2, 0});
    // In real time it also flies while the game stands.
    Object& item = target.GetScene().Add("Item");
    item.Add<MoveMe>().destination = &target;
    // With the game clock stopped, only a mover that counts real time can arrive. The callback
    // must come between 1.0 and 1.1 seconds.
    app->clock.timeScale = 0;
    item.Get<MoveMe>()->Show(1, count, true);
    StepSeconds(1);
    EXPECT_EQ(calls, 0);
    StepSeconds(0.1);
    EXPECT_EQ(calls, 1);
    app->clock.timeScale = 1;

    // The caller hears of it, whether it arrives, stays or is hidden on its way.
    for (float seconds : {0.1f, 3.0f}) {
        calls = 0;
        Object& curved = target.GetScene().Add("Curved");
        curved.Add<CanvasGroup>();
        auto& mover = curved.Add<MoveMeManipulated>();
        // Keeps the object after its arrival, so that it can still be hidden below. After 0.1
        // seconds the hiding itself brings the callback; after 3 seconds it has already come, and
        // hiding must not bring a second one.
        mover.destroyOnReach = false;
        mover.Show(target.Position(), count);
        StepSeconds(seconds);
        EXPECT_EQ(calls, seconds > 1);
        curved.SetActive(false);
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(GiftsTest, TheMapHandsOutWhatIsPending) {
    // Stored before there is a screen. The test does not call AwardPendingGifts itself, so the
    // gems can only come through what it adds to the scene.
    PendingGifts::Add({Gift(GiftType::GEMS, 10)});
    OpenGiftScreen();
    scene->Add("Greeting").Add<ShowAdPopup>();
    StepSeconds(3);
    EXPECT_EQ(ItemManager::Gems(), 110);
    EXPECT_TRUE(ShowAdPopup::Instance()->CanMoveLevelIndicator());
}

/// To an event that the game doesn't have.
struct MoveMeToFair : StarTrophies {
    // Taking the stars returns 2 and leaves 0, so HasNewStars turns false and a second take
    // returns nothing.
    int newStars = 2;
    bool HasNewStars() const override { return newStars > 0; }
    int TakeNewStars() override { return std::exchange(newStars, 0); }
    void Launch(Object& trophy) override { TrophyFlight().Launch(trophy, {1, 1, 1}, Destination); }
};
const ComponentName<MoveMeToFair> MOVE_ME_TO_FAIR("MoveMeToFair");

// The two trophies hang below the button of level 1 and stay inactive while the pop-up is open or
// the box is not done. Only when both are out of the way may they fly to the target at x 3.
TEST_F(GiftsTest, NewStarsFlyToAnEvent) {
    Scene& map = OpenScene();
    Reach(2);
    Object& ground = map.Add("World");
    auto& world = ground.Add<MapWorld>();
    world.minLevel = 1;
    world.maxLevel = 24;
    Object& button = ground.AddChild("Level1");
    world.levels = {&button.Add<SelectLevel>()};
    world.levels[0]->ID = 1;
    map.Add("Worlds").Add<MapWorldManager>().worlds[1] = &world;

    Object& target = map.Add("Fair");
    target.SetPosition({3, 2, 0});
    auto& flight = target.Add<MoveMeToFair>();
    flight.Destination = &target;
    flight.ToSpawn = ObjectTemplate("effects/Sparkle");

    Object& popUp = map.Add("PopUp");
    map.Add("Frost").Add<FrostOverlay>().ReportOpen(popUp);
    const auto boxIsDone = map.Add("Greeting").Add<ShowAdPopup>().SetUnlockingFunction([] {});
    StepSeconds(4);
    ASSERT_EQ(button.ChildCount(), 2u);
    EXPECT_FALSE(button.Child(0).IsActive()) << "under a pop-up nobody would see it";
    FrostOverlay::Instance()->ReportClose(popUp);
    StepSeconds(2);
    EXPECT_FALSE(button.Child(0).IsActive()) << "nor behind a box that opens";
    boxIsDone();
    StepSeconds(0.8); // the first has set off at once, the second half a second later
    // The first trophy is ahead by its earlier start, so it must be further right; the second must
    // have left x 0 as well.
    EXPECT_GT(button.Child(0).Position().x, button.Child(1).Position().x);
    EXPECT_GT(button.Child(1).Position().x, 0);
    StepSeconds(2);
    EXPECT_EQ(button.ChildCount(), 0u);
    EXPECT_EQ(flight.newStars, 0);
}

} // namespace
} // namespace orbrush
