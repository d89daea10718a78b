#include "game/core/log.h"
#include "game/core/random.h"
#include "game/reminders/local_notifications.h"
#include "game/ui/text/communicator.h"

#include <algorithm>

namespace orbrush {
namespace {

constexpr double SECONDS_TO_SETTLE = 10, PER_NOTIF_DELAY = 1;
constexpr float PICTURE_PERCENT = 50;
const std::vector<int> HOUR_GAP = {25, 48, 360}, SALE_HOUR_GAP = {22, 72}; // after the start
constexpr const char* SALE_ICON = "currency";

/// Now and then the player is called by name.
std::string Addressed(const std::string& text) {
    const std::string name = NotificationSources::All().playerName();
    return App().random.Next() % 2 == 0 && !name.empty() ? name + ", " + text : text;
}

} // namespace

void LocalNotifications::Restart() {
    scheduling.Stop();
    scheduling = StartRoutine(StartScheduling());
}

Routine LocalNotifications::StartScheduling() {
    CancelAllLocalNotifications();
    co_await Seconds(SECONDS_TO_SETTLE);
    if (IsSwitchedOff())
        co_return;
    co_await NextFrame();
    co_await ScheduleMissYouNotifications(HOUR_GAP);
    co_await NextFrame();
    co_await ScheduleSaleNotifications(NotificationSources::All().futureSales(SALE_HOUR_GAP));
}

Routine LocalNotifications::ScheduleMissYouNotifications(std::vector<int> pendingHours) {
    const std::vector<std::string> texts = Communicator::GetMissYouNotificationText();
    if (texts.size() < pendingHours.size())
        ZibLog::Error("Please add more messages to GetMissYouNotificationText");
    for (size_t i = 0; i < std::min(pendingHours.size(), texts.size()); ++i) {
        co_await Seconds(PER_NOTIF_DELAY);
        const int seconds = pendingHours[i] * 3600;
        if (ZibRandom::getRandomWeightageBool(PICTURE_PERCENT))
            Schedule(GetPictureNotificationMessage(
                seconds, Communicator::GAME_NAME, texts[i],
                ZibRandom::pickRandom(
                    Communicator::AndroidNotificationIcons::BIG_BANNER_FOR_BIG_NOTIFICATION)));
        else
            Schedule(GetTextNotificationMessage(seconds, Communicator::GAME_NAME, Addressed(texts[i])));
    }
}

Routine LocalNotifications::ScheduleSaleNotifications(std::vector<ComingSale> saleList) {
    for (const ComingSale& sale : saleList) {
        co_await Seconds(PER_NOTIF_DELAY);
        const int seconds = int((sale.start - App().DeviceTime()).TotalSeconds());
        NotificationMessage notification = GetTextNotificationMessage(seconds, sale.title, sale.message);
        notification.BigIconName = SALE_ICON;
        Schedule(std::move(notification));
    }
}

} // namespace orbrush
