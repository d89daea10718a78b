#include "game/events/wager/wager_reminders.h"

#include "game/core/time/unbiased_time.h"
#include "game/economy/item_manager.h"
#include "game/events/kit/weekend.h"
#include "game/events/wager/wager_event_manager.h"
#include "game/reminders/local_notifications.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"

namespace orbrush {
namespace {

constexpr int SATURDAY = 6;
constexpr TimeSpan LAST_HOURS = TimeSpan::FromHours(6);
constexpr int SOON = 900, VERY_SOON = 1200; // seconds: then nobody needs to be reminded

DateTime NextSaturday() {
    const DateTime now = ZibUnbiasedTime::UtcNow();
    return now.Date() + TimeSpan::FromDays(SATURDAY - now.DayOfWeek()) + TimeSpan::FromSeconds(1);
}

const WagerEventData* LiveEvent() {
    const Ref<WagerEventManager> wager = WagerEventManager::Instance();
    return wager->IsEventLive() ? wager->Event() : nullptr;
}

} // namespace

WagerReminders::WagerReminders()
    : start("WagerEventManager.StartNotificationID",
            [] {
                const DateTime saturday = NextSaturday();
                return LiveEvent() || Weekend::WillBeTaken(saturday) ||
                               ItemManager::PiggyBank().willBeClosed(saturday) // then it can't begin
                           ? LocalNotifications::NONE
                           : Remind(saturday, SOON, rowIds::ID_WAGER_NOTIF_BEGUN);
            }),
      almostOver("WagerEventManager.AlmostOverNotificationId",
                 [] {
                     return LiveEvent() ? Remind(LiveEvent()->EndTime - LAST_HOURS, SOON,
                                                 rowIds::ID_WAGER_NOTIF_ALMOSTOVER)
                                        : LocalNotifications::NONE;
                 }),
      end("WagerEventManager.EndNotificationId", [] {
          return LiveEvent() && LiveEvent()->WasEntered()
                     ? Remind(LiveEvent()->EndTime, VERY_SOON, rowIds::ID_WAGER_NOTIF_ENDED)
                     : LocalNotifications::NONE;
      }) {}

void WagerReminders::Init() {
    for (KeptReminder* reminder : {&start, &almostOver, &end})
        reminder->KeepFor(*this);
    ItemManager::PiggyBankChanged.Add(this, [this] { start.Schedule(); });
}

void WagerReminders::Renew() {
    for (const KeptReminder* reminder : {&start, &almostOver, &end})
        reminder->Schedule();
}

int WagerReminders::Remind(DateTime when, int leastSeconds, rowIds message) {
    const int seconds = int((when - ZibUnbiasedTime::UtcNow()).TotalSeconds());
    if (!WagerEventManager::IsUnlocked() || seconds <= leastSeconds)
        return LocalNotifications::NONE;
    return LocalNotifications::Instance()->ScheduleWager(seconds, TextStrings::Get(message));
}

} // namespace orbrush
