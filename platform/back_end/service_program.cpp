#include "platform/back_end/service_program.h"

#include "engine/base/log.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace orbrush {
namespace {

/// Beside the game.
std::string ProgramFile() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "orbrush-service";
}

struct Pipe {
    int ends[2] = {-1, -1};                   // to read, to write
    Pipe() { (void)!pipe2(ends, O_CLOEXEC); } // another child that had an end would keep the service alive
    ~Pipe() {
        for (const int end : ends)
            if (end >= 0)
                close(end);
    }
    int Take(int end) { return std::exchange(ends[end], -1); }
};

} // namespace

ServiceProgram::ServiceProgram(const std::vector<std::string>& words) {
    const std::string file = ProgramFile();
    std::vector<char*> list{const_cast<char*>(file.c_str())};
    for (const std::string& word : words)
        list.push_back(const_cast<char*>(word.c_str()));
    list.push_back(nullptr);

    Pipe toService, fromService;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, toService.ends[0], STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, fromService.ends[1], STDOUT_FILENO);
    posix_spawnattr_t attributes;
    posix_spawnattr_init(&attributes);
    // Who ends the game by Ctrl+C in a terminal must not end the service before the game has saved.
    posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETPGROUP);
    const int failure = posix_spawn(&process, file.c_str(), &actions, &attributes, list.data(), environ);
    posix_spawnattr_destroy(&attributes);
    posix_spawn_file_actions_destroy(&actions);
    if (failure != 0) {
        LogWarning(file + " can't be started: " + std::strerror(failure));
        hasEnded = true;
        return;
    }
    input = toService.Take(1);
    output = fromService.Take(0);
    fcntl(output, F_SETFL, O_NONBLOCK);
}

ServiceProgram::~ServiceProgram() {
    close(input);
    close(output);
    if (!hasEnded)
        waitpid(process, nullptr, WNOHANG); // it has some calls to finish, and needs nobody for that
}

void ServiceProgram::Look() {
    if (hasEnded)
        return;
    char part[256];
    ssize_t count;
    while ((count = read(output, part, sizeof part)) > 0)
        said.append(part, size_t(count));
    if (const size_t end = said.find('\n'); address.empty() && end != said.npos)
        address = said.substr(0, end);
    if (count == 0) {
        waitpid(process, nullptr, 0);
        hasEnded = true;
        address.clear();
    }
}

} // namespace orbrush
