#include "engine/base/file_lock.h"
#include "engine/base/home.h"
#include "platform/notifications/program/reminders.h"

#include <csignal>
#include <cstdio>

/// Shows the game's notifications while it is closed. The game starts it after each change; one is enough.
int main() {
    using namespace orbrush;
    std::signal(SIGCHLD, SIG_IGN); // nobody asks how a game that it has opened ends
    try {
        const std::string folder = DataFolder() + "/orbrush";
        const FileLock alone(folder + "/reminders.lock", FileLock::GIVES_UP);
        if (alone.IsHeld())
            Reminders(folder).Run();
        return 0;
    } catch (const std::exception& problem) {
        std::fprintf(stderr, "Orbrush can't show its reminders: %s\n", problem.what());
        return 1;
    }
}
