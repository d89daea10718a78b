#include "engine/draw/pictures.h"
#include "engine/store/obscured_store.h"
#include "engine/store/row_file.h"
#include "game/core/time/event_manager.h"
#include "game/economy/item_manager.h"
#include "game/services/low_memory_trigger.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "tests/game/reminders/reminder_fixture.h"

#include <set>

namespace orbrush {
namespace {

TEST_F(ReminderTest, TellWhatTheirFeatureWants) {
    const auto star = DuelKind::StarDuel, pin = DuelKind::GoldPinDuel;
    const struct {
        std::function<int(LocalNotifications&, int)> schedule;
        std::set<std::string> expected; // where chance picks a text
    } CASES[] = {
        {&LocalNotifications::ScheduleTourneyStart,
         {"Star Tourney has started! | Earn big rewards! Come and Join the Star Tourney! | tourneyicon"}},
        {&LocalNotifications::ScheduleTourneyEnd,
         {"Star Tourney has ended! | Collect your rewards now. | tourneyicon"}},
        {&LocalNotifications::ScheduleTourneyEndWarning,
         {"Star Tourney ends in 1 day! | Play now and win amazing rewards! | tourneyicon"}},
        {&LocalNotifications::ScheduleRaceStart,
         {"Ready, set, go! | A new race has begun. Can you get there first? | race"}},
        {&LocalNotifications::ScheduleRaceHalfWay,
         {"The race is heating up! | Your rivals race on. Hurry to the finish! | race"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelStart(seconds, star); },
         {"A Star Duel has begun! | Beat your opponent to win ⭐ reward. | star_icon"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelStart(seconds, pin); },
         {"A Gold Pin Duel has begun! | Beat your opponent to win ⭐ reward. | gold_pin_icon"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelBotInLead(seconds, star); },
         {"Your opponent is ahead! | Come back and take the lead! | star_icon",
          "Don't give up! | A few more Stars, and you are in the lead! | star_icon"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelBotInLead(seconds, pin); },
         {"Your opponent is ahead! | Come back and take the lead! | gold_pin_icon",
          "Don't give up! | A few more Gold Pins, and you are in the lead! | gold_pin_icon"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelGeneral(seconds, star); },
         {"Your duel goes on! | Your opponent is playing. Are you? | star_icon",
          "Who will win? | Earn stars and show your opponent who's best! | star_icon",
          "The clock is ticking! | Win a level or two before the duel ends. | star_icon",
          "Collect more Stars! | The duel reward is waiting for a winner. | star_icon"}},
        {[=](auto& all, int seconds) { return all.ScheduleStarDuelGeneral(seconds, pin); },
         {"Your duel goes on! | Your opponent is playing. Are you? | gold_pin_icon",
          "Who will win? | Earn gold pins and show your opponent who's best! | gold_pin_icon",
          "The clock is ticking! | Win a level or two before the duel ends. | gold_pin_icon",
          "Collect more Gold Pins! | The duel reward is waiting for a winner. | gold_pin_icon"}},
        {&LocalNotifications::ScheduleCatchTheThief,
         {"Oh no! | Treasure slipped away! Catch it for a huge reward! | catchchest"}},
        {&LocalNotifications::ScheduleCatchTheThiefHalfEventFinish,
         {"You are almost there! | Catch up before it slips away | catchchest"}},
        {&LocalNotifications::SchedulePrismTide,
         {"Can we complete it? | Yes we can! If you play! | gameicon"}},
        {&LocalNotifications::ScheduleSpinWheel,
         {"Your free spin is ready! | Give the wheel a whirl and win a prize! | spinwheel"}},
        {&LocalNotifications::SchedulePiggyBank,
         {"Your Piggy Bank is filled up! | Don't want to waste those coins, do we? | piggybankicon"}},
        {&LocalNotifications::ScheduleCoinBonanza,
         {"Coin Bonanza has begun! | Beat levels to earn coins! | currency"}},
        {[](auto& all, int seconds) { return all.ScheduleWager(seconds, "Wager event has ended"); },
         {"Wager | Wager event has ended | wager_icon"}},
        {&LocalNotifications::ScheduleSeasonPass,
         {"Become a Star! | Golden pass, get more from your game! | pass_icon"}},
        {&LocalNotifications::RemindToBecomeVipOnMonday,
         {"Become a VIP! | Free gifts every day and no ads. Treat yourself! | gameicon"}},
        {&LocalNotifications::RemindToBecomeVipOnWednesday,
         {"You deserve the best! | VIP players get free continues every day. Join them! | gameicon"}},
        {&LocalNotifications::RemindToBecomeVipOnFriday,
         {"Play like a star! | Start the weekend as a VIP, with gifts and golden looks. | gameicon"}},
        {&LocalNotifications::RemindToGetVipRewards,
         {"VIP Rewards | " + TextStrings::Get(rowIds::ID_GET_YOUR_FREE_REWARD) + " | gameicon"}},
        {&LocalNotifications::RemindToUseVipTkts,
         {"VIP Tickets | " + TextStrings::Get(rowIds::ID_USE_YOUR_FREE_TICKETS) + " | gameicon"}},
        {&LocalNotifications::RemindVipAccessEndingNextDay,
         {"Your VIP access ends tomorrow | Renew it to keep your daily gifts. | gameicon"}},
        {&LocalNotifications::RemindVipAccessEndingToday,
         {"Your VIP access ends today | Collect your last gifts, or stay a VIP! | gameicon"}},
    };
    for (const auto& [schedule, expected] : CASES) {
        std::set<std::string> seen;
        for (int time = 0; time < (expected.size() > 1 ? 25 : 1); ++time) {
            Reminders().CancelAllLocalNotifications();
            const int id = schedule(Reminders(), 7200);
            ASSERT_EQ(Desktop().All().size(), 1u) << *expected.begin();
            const Notification sent = Desktop().All()[0];
            EXPECT_EQ(sent.id, id);
            EXPECT_NEAR(HoursUntil(sent), 2, 0.001);
            EXPECT_EQ(sent.smallIcon, "notify_icon_small");
            EXPECT_TRUE(App().pictures->Has("notifications/" + sent.largeIcon)) << sent.largeIcon;
            seen.insert(Plain(sent));
        }
        EXPECT_EQ(seen, expected);
    }
}

TEST_F(ReminderTest, WearEmojiThreeTimesInFour) {
    std::map<std::string, int> seen;
    for (int time = 0; time < 200; ++time) {
        Reminders().CancelAllLocalNotifications();
        Reminders().ScheduleTourneyEndWarning(60);
        const Notification sent = Desktop().All()[0];
        ++seen[sent.title + " | " + sent.text];
    }
    ASSERT_EQ(seen.size(), 2u);
    EXPECT_NEAR(seen["🏆 Star Tourney ends in 1 day! 🏆 | Play now and win amazing rewards!"], 150, 25);
}

TEST_F(ReminderTest, AreRefusedWhereNobodyWantsOrCanSeeThem) {
    const int NONE = LocalNotifications::NONE;
    EXPECT_EQ(Reminders().ScheduleRaceStart(9), NONE);
    EXPECT_NE(Reminders().ScheduleRaceStart(10), NONE);
    EXPECT_EQ(Reminders().ScheduleStarDuelStart(1799, DuelKind::StarDuel), NONE);
    EXPECT_NE(Reminders().ScheduleStarDuelStart(1800, DuelKind::StarDuel), NONE);

    ZibSetting::Instance()->userSetting.notificationOn = false;
    EXPECT_EQ(Reminders().ScheduleRaceStart(60), NONE);
    EXPECT_EQ(Desktop().All().size(), 2u);
    ZibSetting::Instance()->userSetting.notificationOn = true;

    ZibLowMemoryTrigger::Instance()->OnLowMemory();
    StepSeconds(1);
    EXPECT_EQ(Reminders().ScheduleRaceStart(60), NONE) << "the machine has other worries";
    StepSeconds(300);
    EXPECT_NE(Reminders().ScheduleRaceStart(60), NONE);
}

TEST_F(ReminderTest, ThatCannotBeKeptHaveNoId) {
    Reminders();
    std::filesystem::create_directory(saves / "notifications.json.new"); // so that the list can't be written
    EXPECT_EQ(Reminders().ScheduleRaceStart(60), LocalNotifications::NONE);
    EXPECT_TRUE(log.Saw("NotificationSchedule Failed"));
}

TEST_F(ReminderTest, RestWhereNothingCanBeSaved) {
    app->End();
    app.reset();
    WriteRowFile(saves / "obscured.db", {}, STORE_VERSION + 1); // of a later game: the player is told
    app = Start();
    StartManagers();
    std::filesystem::create_directory(saves / "notifications.json.new");
    StepSeconds(30);
    EXPECT_EQ(Reminders().ScheduleRaceStart(60), LocalNotifications::NONE);
    EXPECT_FALSE(log.Saw("notifications.json") || log.Saw("Failed"));
}

TEST_F(ReminderTest, CanBeTakenBack) {
    const int first = Reminders().ScheduleRaceStart(60), second = Reminders().ScheduleRaceHalfWay(600);
    app->PassTime(TimeSpan::FromMinutes(5));
    EXPECT_EQ(Desktop().All().size(), 2u) << "one is shown, one waits";
    for (const int id : {first, second}) {
        Reminders().CancelLocalNotification(id);
        EXPECT_FALSE(Desktop().File().Read().Find(id));
    }
    Reminders().CancelLocalNotification(LocalNotifications::NONE);
    EXPECT_TRUE(log.Saw("Notification with -1 id Can not cancel"));
    EXPECT_GT(Reminders().ScheduleRaceStart(60), second)
        << "an id that somebody still keeps isn't given again";
}

TEST_F(ReminderTest, OfTheWheelHeedItsSwitch) {
    Reminders();
    const auto spinIsWaitedFor = [] {
        App().obscuredStore->SetInt(ItemManager::PP_KEY_SPINS, 0);
        ZibEventManager::Instance()->ResetRegisterEventHours("SpinWheelEvent", 24);
        ItemManager::Instance()->AddSpin(1, true);
        return Desktop().All();
    };
    ASSERT_EQ(spinIsWaitedFor().size(), 1u);
    ASSERT_EQ(spinIsWaitedFor().size(), 1u) << "the earlier one is taken back";
    EXPECT_NEAR(HoursUntil(Desktop().All()[0]), 24, 0.01);
    ZibSetting::Instance()->userSetting.spinNotificationOn = false;
    EXPECT_TRUE(spinIsWaitedFor().empty());
}

} // namespace
} // namespace orbrush
