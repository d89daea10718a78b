#include "service/accounts/outbox.h"

#include "engine/base/crypto.h"

#include <chrono>
#include <filesystem>
#include <fstream>

namespace orbrush::service {

using std::filesystem::file_time_type;

Outbox::Outbox(std::string where) : folder(std::move(where)) {
    std::filesystem::create_directories(folder);
    RemoveOld();
}

void Outbox::Send(const std::string& address, const std::string& text) {
    RemoveOld();
    const std::string file = folder + "/" + NewGuid();
    std::ofstream(file + ".draft") << "To: " << address << "\n\n" << text << "\n";
    std::filesystem::rename(file + ".draft", file + ".txt"); // whoever looks sees whole letters
}

void Outbox::RemoveOld() {
    const auto oldest = file_time_type::clock::now() - std::chrono::minutes(10);
    std::error_code ignored;
    for (const auto& letter : std::filesystem::directory_iterator(folder, ignored))
        if (letter.last_write_time(ignored) < oldest)
            std::filesystem::remove(letter.path(), ignored);
}

} // namespace orbrush::service
