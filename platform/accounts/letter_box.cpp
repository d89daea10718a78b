#include "platform/accounts/letter_box.h"

#include "engine/app/application.h"
#include "engine/base/text.h"
#include "platform/accounts/code_answer.h"
#include "platform/back_end/service_line.h"

#include <filesystem>

namespace orbrush {

std::string LetterBox::FindCode(const std::string& address) {
    const std::string& folder = App().Service<ServiceLine>().outbox;
    const std::string wanted = "To: " + ToLower(address) + "\n";
    std::string newest;
    std::filesystem::file_time_type newestTime{};
    std::error_code ignored; // letters come and go meanwhile
    if (folder.empty())
        return {};
    for (const auto& letter : std::filesystem::directory_iterator(folder, ignored)) {
        const auto time = letter.last_write_time(ignored);
        if (letter.path().extension() != ".txt" || (!newest.empty() && time < newestTime))
            continue;
        if (const auto text = ReadFile(letter.path()); text && text->starts_with(wanted)) {
            newest = Trim(*text);
            newestTime = time;
        }
    }
    return newest.size() < CODE_LENGTH ? "" : newest.substr(newest.size() - CODE_LENGTH);
}

} // namespace orbrush
