#include "engine/reflect/describe.h"
#include "game/core/log.h"
#include "game/core/random.h"
#include "game/core/store/json_convert.h"
#include "game/reminders/local_notifications.h"
#include "game/ui/text/text_strings.h"

#include <map>

namespace orbrush {
namespace {

constexpr int SHORTEST_DUEL_DELAY = 1800; // seconds

/// What features remind of. One of several texts is picked by chance, and three times in four the emoji come
/// with it.
struct Reminder {
    struct Text {
        std::optional<rowIds> title, message;
        std::string titleValue, messageValue = "⭐"; // in place of {0}: as it stands, or a row's name
        static void Describe(Members& m) {
            m.Add("title", &Text::title);
            m.Add("titleValue", &Text::titleValue);
            m.Add("message", &Text::message);
            m.Add("messageValue", &Text::messageValue);
        }
    };
    std::vector<Text> texts;
    std::string icon = "gameicon";
    std::string titleEmoji, messageEmoji; // around the title, behind the message
    NotifAnalyticsData tags;

    static void Describe(Members& m) {
        m.Add("texts", &Reminder::texts);
        m.Add("icon", &Reminder::icon);
        m.Add("titleEmoji", &Reminder::titleEmoji);
        m.Add("messageEmoji", &Reminder::messageEmoji);
        m.Add("tags", &Reminder::tags);
    }
};

struct Reminders {
    using All = std::map<std::string, Reminder>;
    All all = ZibJsonConvert::ReadResource<All>("settings/reminders.json").value_or(All());
};

std::string TextOf(std::optional<rowIds> row, const std::string& value) {
    if (!row)
        return "";
    return TextStrings::GetFmt(*row, value.starts_with("ID_") ? TextStrings::Get(value) : value);
}

} // namespace

void NotifAnalyticsData::Describe(Members& m) {
    m.Add("Source", &NotifAnalyticsData::Source);
    m.Add("Target", &NotifAnalyticsData::Target);
    m.Add("EventName", &NotifAnalyticsData::EventName);
    m.Add("MessageId", &NotifAnalyticsData::MessageId);
}

int LocalNotifications::ScheduleReminder(const std::string& name, int seconds,
                                         const std::optional<std::string>& ownMessage) {
    const Reminders::All& all = App().Service<Reminders>().all;
    const auto found = all.find(name);
    if (found == all.end() || found->second.texts.empty()) {
        ZibLog::Error("settings/reminders.json has no texts for " + name);
        return NONE;
    }
    const Reminder& reminder = found->second;
    const Reminder::Text& text = ZibRandom::pickRandom(reminder.texts);
    std::string title = TextOf(text.title, text.titleValue),
                message = ownMessage.value_or(TextOf(text.message, text.messageValue));
    if (!reminder.titleEmoji.empty() && CanAddEmoji()) {
        title = reminder.titleEmoji + " " + title + " " + reminder.titleEmoji;
        if (!reminder.messageEmoji.empty())
            message += " " + reminder.messageEmoji;
    }
    NotificationMessage notification = GetTextNotificationMessage(seconds, title, message);
    notification.BigIconName = reminder.icon;
    notification.anayticsData = reminder.tags;
    return Schedule(std::move(notification));
}

int LocalNotifications::ScheduleDuel(const std::string& moment, int seconds, DuelKind kind) {
    return seconds < SHORTEST_DUEL_DELAY
               ? NONE
               : ScheduleReminder((kind == DuelKind::GoldPinDuel ? "GoldPinDuel" : "StarDuel") + moment,
                                  seconds);
}

} // namespace orbrush
