/*
 * Shows the notifications that the game has put into a shared list, and ends itself when a timer
 * can take over. Run alternates between LookAfter, which brings desktop, list and alarm into line,
 * and waiting on the bus for presses and closings. The game may change the list at any time, so it
 * is read from the file at each look. What is on the screen is kept in seen and, as shownAs, in
 * the file, from which the next program takes it up.
 */
#include "platform/notifications/program/reminders.h"

#include "engine/base/project_folder.h"
#include "engine/draw/image_file.h"
#include "engine/draw/pictures.h"

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <spawn.h>

namespace orbrush {
namespace {

constexpr double LATEST = 3 * 3600;      // seconds after which a reminder only puzzles
constexpr double TIME_FOR_DESKTOP = 120; // to be there, after a login
constexpr double SOON = 60, LOOK_EVERY = 5;
constexpr double SETTLING = 3; // while the game may change more; it relies on this

double Now() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

} // namespace

Reminders::Reminders(const std::string& folder) : folder(folder), file(folder), staysUntil(Now() + SETTLING) {
    // An id that isn't in seen, such as another program's, is passed over. A pressed one stays in
    // seen until its closing is told.
    desktop.onPressed = [this](uint32_t shown) {
        if (const auto pressed = seen.find(shown); pressed != seen.end())
            Open(pressed->second);
    };
    desktop.onClosed = [this](uint32_t shown) {
        if (const auto closed = seen.extract(shown))
            Forget(closed.mapped());
    };
    TakeUpShown();
}

/// An earlier program was ended while the player saw them. Those of an earlier desktop are gone.
void Reminders::TakeUpShown() {
    const std::string shownBy = desktop.Session();
    file.Change([&](NotificationList& list) {
        // Ids of another session mean nothing now, so their entries go and the loop below finds
        // none. In the same session it fills seen again, and presses still work.
        if (shownBy.empty() || list.shownBy != shownBy)
            std::erase_if(list.all, [](const Notification& each) { return each.shownAs != 0; });
        for (const Notification& each : list.all)
            if (each.shownAs)
                seen[uint32_t(each.shownAs)] = each.id;
    });
}

void Reminders::Run() {
    while (bus.Get()) { // else there is no desktop that would show anything
        LookAfter();
        if (!IsNeeded())
            break;
        const double until = NextLook();
        // The bus is worked off before each wait, and asked for each time, as the connection may
        // end meanwhile.
        for (bus.Process(); bus.Get() && Now() < until; bus.Process())
            bus.Wait(until - Now());
    }
}

double Reminders::NextLook() const {
    const double now = Now();
    double next = now + LOOK_EVERY;
    // Moments that have passed don't count, else the wait would have no length. At 100, with 102
    // and 101 ahead, it gives 101; with both behind, 105.
    for (const double moment : {nextDue, staysUntil})
        if (moment > now)
            next = std::min(next, moment);
    return next;
}

void Reminders::LookAfter() {
    NotificationList list = file.Read();
    // The desktop is asked only when something is due. Later failures leave missingSince as it is,
    // so the time for the desktop runs from the first one.
    if (list.NextDue() > Now() || desktop.AreThere())
        missingSince.reset();
    else if (!missingSince)
        missingSince = Now();
    if (!missingSince && list.NextDue() <= Now()) {
        ShowDue();
        // Show and Forget have changed the file, so the copy from above is out of date.
        list = file.Read();
    }
    // Once it is out of seen, the closing that follows from Hide finds no entry and changes
    // nothing.
    std::erase_if(seen, [&](const auto& shown) { // the game has taken it back
        const bool isGone = !list.Find(shown.second);
        if (isGone)
            desktop.Hide(shown.first);
        return isGone;
    });
    std::vector<double> moments;
    for (const Notification& each : list.all)
        if (!each.shownAs && list.DueTime(each) > Now())
            moments.push_back(list.DueTime(each));
    // Also called without moments, since that takes an old timer away.
    hasAlarm = alarm.Set(moments);
    nextDue = list.NextDue();
}

void Reminders::ShowDue() {
    // Goes through a copy, as Show and Forget change the list in the file during the loop.
    const NotificationList list = file.Read();
    for (const Notification& each : list.all)
        if (!each.shownAs && list.DueTime(each) <= Now())
            list.DueTime(each) > Now() - LATEST ? Show(each) : Forget(each.id);
}

/// Something is seen, or is soon to be, or nobody would start this program again.
bool Reminders::IsNeeded() const {
    if (missingSince)
        return Now() < *missingSince + TIME_FOR_DESKTOP;
    // With an alarm it stays for what is due within a minute: 45 seconds ahead it waits, 90
    // seconds ahead the timer starts it again. Without one it waits for anything in the next 1e9
    // seconds, some 31 years.
    return Now() < staysUntil || !seen.empty() || nextDue < Now() + (hasAlarm ? SOON : 1e9);
}

void Reminders::Show(const Notification& notification) {
    // Loaded with the first notification and kept for the later ones.
    static const Pictures PICTURES(ProjectFolder() + "/build/baked/art", 1);
    const auto find = [](const std::string& name) {
        return PixelsOf(PICTURES.Find("notifications/" + name));
    };
    const std::string appIcon = folder + "/notification_icon.png"; // desktops want that one in a file
    WritePng(appIcon, find(notification.smallIcon));
    const uint32_t shown =
        desktop.Show({notification.title, notification.text, appIcon, find(notification.largeIcon)});
    // If it stayed in the list, it would be due again at each look.
    if (!shown)
        return Forget(notification.id);
    seen[shown] = notification.id;
    file.Change([&](NotificationList& list) {
        // The game may have removed it in the meantime. It is in seen all the same, so the next
        // look hides it.
        if (Notification* same = list.Find(notification.id))
            same->shownAs = shown;
        // Stored along with the id, as TakeUpShown needs it to tell whether the id still holds.
        list.shownBy = desktop.Session();
    });
}

void Reminders::Forget(int id) {
    file.Change([id](NotificationList& list) { list.Remove(id); });
}

void Reminders::Open(int id) {
    // Written before the game is brought forward or started, so that it is there when the game
    // looks.
    file.Change([id](NotificationList& list) { list.opened = id; });
    if (bus.BringGameForward())
        return;
    // The game is expected beside this program, in the same folder.
    const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("orbrush");
    char* const words[] = {const_cast<char*>(game.c_str()), nullptr};
    pid_t process = 0;
    posix_spawn(&process, game.c_str(), nullptr, nullptr, words, environ);
}

} // namespace orbrush
