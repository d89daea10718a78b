/*
 * Starts other programs and reads what they print through a pipe. A program that should run to its
 * end goes through LinesOf; one that stays in the background is read with Line and stopped by the
 * destructor.
 */
#include "tools/benchmark/process.h"

#include "engine/base/text.h"

#include <csignal>
#include <cstdio>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace orbrush {

std::filesystem::path OwnFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

Process::Process(const std::vector<std::string>& words, bool reads) : name(words.front()) {
    std::vector<char*> arguments;
    for (const std::string& word : words)
        arguments.push_back(const_cast<char*>(word.c_str()));
    // execvp finds the end of the arguments by this null.
    arguments.push_back(nullptr);
    int ends[2] = {-1, -1};
    if (reads && pipe(ends) != 0)
        throw std::runtime_error("no pipe can be made");
    id = fork();
    if (id == 0) {
        if (reads) {
            dup2(ends[1], STDOUT_FILENO);
            close(ends[0]);
            close(ends[1]);
        }
        execvp(arguments[0], arguments.data());
        std::fprintf(stderr, "%s can't be started\n", arguments[0]);
        // _exit leaves the parent's copied output buffers and exit handlers alone.
        _exit(127);
    }
    if (reads)
        close(ends[1]);
    output = ends[0];
    if (id < 0)
        throw std::runtime_error(words.front() + " can't be started");
}

Process::~Process() {
    if (output >= 0)
        close(output);
    // After Finish the id is -1, so a number that may belong to another process by now gets no
    // signal.
    if (id > 0) {
        kill(id, SIGTERM);
        waitpid(id, nullptr, 0);
    }
}

std::string Process::Line() {
    std::string line;
    // Letter by letter, so that nothing behind the line is taken from the pipe. At the end of the
    // output the line is empty.
    for (char letter; read(output, &letter, 1) == 1 && letter != '\n';)
        line += letter;
    return line;
}

std::vector<std::string> Process::Lines() {
    std::string text;
    char part[4096];
    for (ssize_t count; (count = read(output, part, sizeof part)) > 0;)
        text.append(part, size_t(count));
    std::vector<std::string> lines;
    for (std::string_view line : Split(text, '\n'))
        if (!line.empty())
            lines.emplace_back(line);
    return lines;
}

void Process::Finish() {
    int status = 0;
    waitpid(std::exchange(id, -1), &status, 0);
    if (!WIFEXITED(status) || WEXITSTATUS(status) != 0)
        throw std::runtime_error(name + " has failed");
}

std::vector<std::string> LinesOf(const std::vector<std::string>& words) {
    Process program(words, true);
    // Read before waiting: a program that fills the pipe would stop until somebody reads, and
    // Finish would wait for ever.
    const std::vector<std::string> lines = program.Lines();
    program.Finish();
    return lines;
}

} // namespace orbrush
