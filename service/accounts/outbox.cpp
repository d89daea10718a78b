#include "service/accounts/outbox.h"

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/base/write_whole.h"

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <thread>

namespace orbrush::service {

using std::filesystem::file_time_type;

namespace {

/// On a thread of its own, as long as that takes: other calls must not wait for it.
void HandOver(const std::string& command, const std::string& letter) {
    std::thread([=] {
        FILE* const program = popen(command.c_str(), "we");
        if (program)
            std::fputs(letter.c_str(), program);
        if (!program || pclose(program) != 0)
            LogError("The mail command has failed.");
    }).detach();
}

} // namespace

Outbox::Outbox(std::string where, std::string command)
    : folder(std::move(where)), mailCommand(std::move(command)) {
    std::filesystem::create_directories(folder);
    RemoveOld();
}

void Outbox::Send(const std::string& address, const std::string& text) {
    if (!mailCommand.empty())
        return HandOver(mailCommand, "To: " + address + "\nSubject: Orbrush\n\n" + text + "\n");
    RemoveOld();
    WriteWhole(folder + "/" + NewGuid() + ".txt", "To: " + address + "\n\n" + text + "\n");
}

void Outbox::RemoveOld() const {
    const auto oldest = file_time_type::clock::now() - std::chrono::minutes(10);
    std::error_code ignored;
    for (const auto& letter : std::filesystem::directory_iterator(folder, ignored))
        if (letter.last_write_time(ignored) < oldest)
            std::filesystem::remove(letter.path(), ignored);
}

} // namespace orbrush::service
