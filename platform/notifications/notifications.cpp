#include "platform/notifications/notifications.h"

#include "engine/app/application.h"
#include "engine/app/desktop_calls.h"
#include "engine/object/guard.h"
#include "engine/store/obscured_store.h"

#include <chrono>
#include <cmath>
#include <filesystem>
#include <spawn.h>
#include <stdexcept>
#include <sys/wait.h>

namespace orbrush {
namespace {

constexpr double BUNDLING_TIME = 2;  // seconds: a program that has just begun sees what is changed in them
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

double Notifications::Now() const {
    return App().DeviceTime().ToUnix() + travelled;
}

void Notifications::LookAfter() {
    ForgetEndedPrograms();
    const double machineTime = MachineTime(), ahead = Now() - machineTime;
    if (std::abs(ahead - clockIsAhead) > SMALLEST_JUMP) {
        clockIsAhead = ahead;
        Change([&](NotificationList& list) { list.JumpTo(ahead, machineTime); });
    }
    TellProgram();
}

void Notifications::TellProgram() {
    if (!isChanged || App().clock.realTime <= startedAt + BUNDLING_TIME)
        return;
    startedAt = App().clock.realTime;
    StartProgram();
}

void Notifications::ForgetEndedPrograms() {
    std::erase_if(programs, [](int each) { return waitpid(each, nullptr, WNOHANG) != 0; });
}

/// It shows what is due, arranges for being started again when more is, and goes. One that runs already
/// knows.
void Notifications::StartProgram() {
    isChanged = false;
    const std::string path =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("orbrush-reminders");
    char* const words[] = {const_cast<char*>(path.c_str()), nullptr};
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSID); // it outlives the game, and its terminal
    pid_t program = 0;
    if (posix_spawn(&program, path.c_str(), nullptr, &attributes, words, environ) == 0)
        programs.push_back(program);
    posix_spawnattr_destroy(&attributes);
}

void Notifications::Change(const std::function<void(NotificationList&)>& change) {
    if (!CanKeep())
        return;
    file.Change(change);
    isChanged = reachesDesktop;
    Guarded("the notifications", [this] { TellProgram(); }); // at once: the game may be killed
}

bool Notifications::CanKeep() const {
    return App().obscuredStore->State() == StoreState::Saving;
}

int Notifications::Send(Notification notification) {
    Change([&](NotificationList& list) {
        notification.id = ++list.lastId;
        list.all.push_back(notification);
    });
    if (notification.id == 0)
        throw std::runtime_error("nothing can be saved");
    return notification.id;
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
