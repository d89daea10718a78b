#include "game/gifts/reminder_gift.h"

#include "game/economy/gifts/pending_gifts.h"
#include "game/reminders/local_notifications.h"
#include "game/spare/reminders/gift_reminder.h"
#include "game/ui/popup/dialog.h"
#include "tests/game/map/map_fixture.h"

namespace orbrush {
namespace {

using ReminderGifts = MapTest;

TEST_F(ReminderGifts, ComeOnceAndOutliveAKill) {
    LetGreet({MapStep::ReminderGift});
    Reach(12);
    ReminderGift::JoinMap();
    OpenMap();
    EXPECT_FALSE(app->world.Find<ZibDialogUI>());

    LocalNotifications::ImmediateNotifOpen() = true;
    OpenMap();
    ASSERT_TRUE(app->world.Find<ZibDialogUI>());
    EXPECT_TRUE(GiftReminder::ImmediateNotificationRedeemed());
    Kill();
    Prepare();
    const std::vector<GiftReward> gifts = PendingGifts::All();
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_EQ(gifts[0].type, GiftType::GEMS) << "the game has no lives";
    EXPECT_TRUE(gifts[0].quantity >= 10 && gifts[0].quantity <= 25) << gifts[0].quantity;

    ReminderGift::JoinMap();
    OpenMap(5);
    EXPECT_TRUE(PendingGifts::All().empty());
    EXPECT_FALSE(app->world.Find<ZibDialogUI>()) << "once only";
}

} // namespace
} // namespace orbrush
