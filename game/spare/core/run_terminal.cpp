#include "game/spare/core/run_terminal.h"

#include "engine/base/log.h"
#include "game/core/testers/tester_tool.h"

#include <cstring>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

namespace orbrush {
namespace {

std::string ReadAll(int file) {
    std::string text;
    char part[4096];
    for (ssize_t count; (count = read(file, part, sizeof part)) > 0 || (count < 0 && errno == EINTR);)
        text.append(part, size_t(count > 0 ? count : 0));
    return text;
}

/// What the program wrote. The problem is empty when it could be started.
std::string RunProgram(const std::vector<std::string>& words, std::string& problem) {
    int ends[2];
    if (pipe(ends) != 0) {
        problem = std::strerror(errno);
        return {};
    }
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_addclose(&actions, ends[0]);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    posix_spawn_file_actions_addclose(&actions, ends[1]);

    std::vector<char*> list;
    for (const std::string& word : words)
        list.push_back(const_cast<char*>(word.c_str()));
    list.push_back(nullptr);
    pid_t process = 0;
    const int failure = posix_spawnp(&process, list[0], &actions, nullptr, list.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    std::string output;
    if (failure == 0) {
        output = ReadAll(ends[0]);
        waitpid(process, nullptr, 0);
    } else {
        problem = std::strerror(failure);
    }
    close(ends[0]);
    return output;
}

} // namespace

void RunTerminal::RunShell(const std::string& script, const std::vector<std::string>& arguments) {
    if (!ZibTesterTool::isTester())
        return LogWarning("Only testers may run scripts");
    LogInfo("Executing shell script: " + script);
    std::vector<std::string> words{"sh", "--", script};
    words.insert(words.end(), arguments.begin(), arguments.end());
    std::string problem;
    const std::string output = RunProgram(words, problem);
    if (!problem.empty())
        return LogError("The shell script " + script + " can't be started: " + problem);
    LogInfo(output);
    LogInfo("Finished shell script: " + script);
}

} // namespace orbrush
