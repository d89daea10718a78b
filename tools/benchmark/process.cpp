#include "tools/benchmark/process.h"

#include "engine/base/text.h"

#include <csignal>
#include <cstdio>
#include <stdexcept>
#include <sys/wait.h>
#include <unistd.h>

namespace orbrush {

std::filesystem::path OwnFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path();
}

Process::Process(const std::vector<std::string>& words, bool reads) {
    std::vector<char*> arguments;
    for (const std::string& word : words)
        arguments.push_back(const_cast<char*>(word.c_str()));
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
    if (id > 0) {
        kill(id, SIGTERM);
        waitpid(id, nullptr, 0);
    }
}

std::string Process::Line() {
    std::string line;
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

double Process::Work() const {
    const std::string facts = ReadFile("/proc/" + std::to_string(id) + "/stat").value_or("");
    const size_t name = facts.rfind(')'); // it may hold anything
    long user = 0, system = 0;
    if (name == facts.npos ||
        std::sscanf(facts.c_str() + name, ") %*c %*d %*d %*d %*d %*d %*u %*u %*u %*u %*u %ld %ld", &user,
                    &system) != 2)
        throw std::runtime_error("a program has ended by itself");
    return double(user + system) / double(sysconf(_SC_CLK_TCK));
}

std::vector<std::string> LinesOf(const std::vector<std::string>& words) {
    return Process(words, true).Lines();
}

} // namespace orbrush
