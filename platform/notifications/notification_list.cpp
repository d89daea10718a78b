#include "platform/notifications/notification_list.h"

#include "engine/base/file_lock.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/mapper.h"

#include <algorithm>
#include <limits>

namespace orbrush {

void Notification::Describe(Members& m) {
    m.Add("id", &Notification::id);
    m.Add("title", &Notification::title);
    m.Add("text", &Notification::text);
    m.Add("smallIcon", &Notification::smallIcon);
    m.Add("largeIcon", &Notification::largeIcon);
    m.Add("fireTime", &Notification::fireTime);
    m.Add("channel", &Notification::channel);
    m.Add("shownAs", &Notification::shownAs);
}

void NotificationList::Describe(Members& m) {
    m.Add("lastId", &NotificationList::lastId);
    m.Add("opened", &NotificationList::opened);
    m.Add("clockIsAhead", &NotificationList::clockIsAhead);
    m.Add("shownBy", &NotificationList::shownBy);
    m.Add("all", &NotificationList::all);
}

Notification* NotificationList::Find(int id) {
    const auto found = std::ranges::find(all, id, &Notification::id);
    return found == all.end() ? nullptr : &*found;
}

void NotificationList::Remove(int id) {
    std::erase_if(all, [id](const Notification& each) { return each.id == id; });
}

double NotificationList::NextDue() const {
    double next = std::numeric_limits<double>::infinity();
    for (const Notification& each : all)
        if (!each.shownAs)
            next = std::min(next, DueTime(each));
    return next;
}

void NotificationList::JumpTo(double newClockIsAhead, double machineTime) {
    const double before = machineTime + clockIsAhead, after = machineTime + newClockIsAhead;
    clockIsAhead = newClockIsAhead;
    for (Notification& each : all)
        if (!each.shownAs && each.fireTime > before && each.fireTime < after)
            each.fireTime = after;
}

NotificationList NotificationFile::Read() const {
    const std::string file = folder + "/notifications.json";
    try {
        if (const auto text = ReadFile(file))
            return FromJsonText<NotificationList>(*text);
    } catch (const std::exception& problem) {
        LogWarning(file + ": " + problem.what());
    }
    return {};
}

void NotificationFile::Change(const std::function<void(NotificationList&)>& change) const {
    const FileLock alone(folder + "/notifications.lock", FileLock::WAITS);
    NotificationList list = Read();
    const std::string before = ToJsonText(list);
    change(list);
    const std::string after = ToJsonText(list);
    if (after == before)
        return;
    WriteWhole(folder + "/notifications.json", after);
}

} // namespace orbrush
