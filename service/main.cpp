#include "engine/base/file_lock.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "service/web_server.h"

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <fcntl.h>
#include <filesystem>
#include <malloc.h>
#include <poll.h>
#include <sys/stat.h>
#include <thread>
#include <unistd.h>

namespace {

using namespace orbrush::service;

/// What one thread has freed, the next should use: each would keep as much as its longest reply took, and to
/// get memory anew takes longer than to fill it.
constexpr int MOST_HEAPS = 2;

std::atomic<int> starter = -1; // the other end of the input of a service that has no starter

/// One that many share gets an input that closes when it is told to end.
void EndBySignal() {
    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0)
        throw std::runtime_error("no pipe can be made");
    dup2(ends[0], STDIN_FILENO);
    starter = ends[1];
    for (const int signal : {SIGTERM, SIGINT})
        std::signal(signal, [](int) { close(starter.exchange(-1)); });
}

/// Whoever started the service holds the other end of its input, so it ends also when the game is killed.
void AttendUntilEnd(std::atomic<WebServer*>& server) {
    constexpr int MINUTE = 60'000;
    pollfd input{STDIN_FILENO, POLLIN, 0};
    char byte;
    while (poll(&input, 1, MINUTE) <= 0 || read(STDIN_FILENO, &byte, 1) > 0)
        if (const WebServer* listening = server)
            listening->Tidy();
    if (WebServer* listening = server)
        listening->Stop();
    _exit(0); // a reply that never ends would be waited for
}

/// The port of last time is taken again if it is free: the game keeps some addresses for hours.
int BindAsBefore(WebServer& server, const std::string& file) {
    const int before = std::atoi(orbrush::ReadFile(file).value_or("").c_str());
    const int port = server.Bind(before);
    std::error_code ignored;
    if (port != before)
        orbrush::WriteWhole(file, std::to_string(port), ignored);
    return port;
}

} // namespace

int main(int count, char** words) {
    try {
        mallopt(M_ARENA_MAX, MOST_HEAPS);
        const Options options = Options::Read(count, words);
        umask(077);
        std::filesystem::create_directories(options.data);
        std::filesystem::permissions(options.data, std::filesystem::perms::owner_all);

        std::atomic<WebServer*> listening = nullptr;
        if (!options.EndsWithStarter())
            EndBySignal();
        std::thread([&] { AttendUntilEnd(listening); }).detach();
        // Of a game that was just left, the service soon ends.
        const orbrush::FileLock lock(options.data + "/lock", options.EndsWithStarter()
                                                                 ? orbrush::FileLock::WAITS
                                                                 : orbrush::FileLock::GIVES_UP);
        if (!lock.IsHeld())
            throw std::runtime_error("another service uses " + options.data);
        Service service(options);
        service.Tidy();
        WebServer server(service);
        const int port =
            options.IsShared() ? server.Bind(options.port) : BindAsBefore(server, options.data + "/port");
        if (port <= 0)
            throw std::runtime_error("the port is not free");
        listening = &server;
        std::printf("%s://%s:%d\n", options.certificate.empty() ? "http" : "https",
                    options.IsShared() ? options.host.c_str() : "127.0.0.1", port);
        std::fflush(stdout);
        server.Listen();
        pause(); // the other thread ends the program
    } catch (const std::exception& error) {
        std::fprintf(stderr, "orbrush-service: %s\n", error.what());
        std::fflush(stderr);
        _exit(1); // as long as the other thread uses what would be cleared away
    }
}
