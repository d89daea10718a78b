#include "platform/notifications/notifications.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/object/guard.h"

#include <chrono>
#include <cmath>
#include <filesystem>
#include <spawn.h>
#include <sys/wait.h>

namespace orbrush {
namespace {

constexpr double BUNDLING_TIME = 2;  // seconds, since many changes come together
constexpr double SMALLEST_JUMP = 30; // seconds; a tester's time passes a little slower

double MachineTime() {
    return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

} // namespace

Notifications::Notifications() : file(App().options.saves) {}

Notifications::~Notifications() {
    if (isChanged)
        StartProgram();
}

void Notifications::ReachDesktop() {
    reachesDesktop = true;
    clockIsAhead = file.Read().clockIsAhead;
    App().Service<DesktopCalls>().Stepped.Add(
        [this] { Guarded("the notifications", [this] { LookAfter(); }); });
}

void Notifications::LookAfter() {
    const double ahead = App().DeviceTime().ToUnix() - MachineTime() + travelled;
    if (std::abs(ahead - clockIsAhead) > SMALLEST_JUMP) {
        clockIsAhead = ahead;
        Change([ahead](NotificationList& list) { list.clockIsAhead = ahead; });
    }
    if (isChanged && App().clock.realTime > changedAt + BUNDLING_TIME)
        StartProgram();
}

/// It shows what is due, arranges for being started again when more is, and goes. One that runs already
/// knows.
void Notifications::StartProgram() {
    isChanged = false;
    if (program)
        waitpid(program, nullptr, WNOHANG);
    const std::string path =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("orbrush-reminders");
    char* const words[] = {const_cast<char*>(path.c_str()), nullptr};
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID); // it outlives the game, and its terminal
    if (posix_spawn(&program, path.c_str(), nullptr, &attributes, words, environ) != 0)
        program = 0;
    posix_spawnattr_destroy(&attributes);
}

void Notifications::Change(const std::function<void(NotificationList&)>& change) {
    file.Change(change);
    isChanged = reachesDesktop;
    changedAt = App().clock.realTime;
}

int Notifications::Send(Notification notification) {
    Change([&](NotificationList& list) {
        notification.id = ++list.lastId;
        list.all.push_back(notification);
    });
    return notification.id;
}

NotificationStatus Notifications::StatusOf(const Notification& notification) const {
    const bool isShown = notification.shownAs || notification.fireTime <= App().DeviceTime().ToUnix();
    return isShown ? NotificationStatus::Delivered : NotificationStatus::Scheduled;
}

NotificationStatus Notifications::StatusOf(int id) const {
    NotificationList list = file.Read();
    const Notification* known = list.Find(id);
    return known ? StatusOf(*known) : NotificationStatus::Unknown;
}

void Notifications::Cancel(int id, NotificationStatus status) {
    if (StatusOf(id) == status)
        Cancel(id);
}

void Notifications::Cancel(int id) {
    Change([id](NotificationList& list) { list.Remove(id); });
}

void Notifications::CancelAll() {
    Change([](NotificationList& list) { list.all.clear(); });
}

int Notifications::TakeOpened() {
    const int opened = file.Read().opened;
    if (opened)
        file.Change([](NotificationList& list) { list.opened = 0; });
    return opened;
}

} // namespace orbrush
