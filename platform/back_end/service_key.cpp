#include "platform/back_end/service_key.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/file_lock.h"
#include "engine/base/keep_aside.h"
#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "engine/json/json.h"

#include <filesystem>
#include <optional>
#include <stdexcept>

namespace orbrush {
namespace {

/// Appears whole or not at all, and never takes the place of one that another game has just made.
void MakeFile(const std::string& file) {
    const std::string text = "{\"key\": \"" + ToBase64(SecureRandomBytes(32)) + "\", \"vector\": \"" +
                             ToBase64(SecureRandomBytes(16)) + "\", \"password\": \"" +
                             ToHex(SecureRandomBytes(16)) + "\"}\n";
    const std::string draft = file + "." + NewGuid();
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    WriteWhole(draft, text, 0600);
    std::error_code takenOrRefused;
    std::filesystem::create_hard_link(draft, file, takenOrRefused);
    std::filesystem::remove(draft);
}

/// None in a file that is damaged.
std::optional<ServiceKey> Read(const std::string& file) {
    const auto text = ReadFile(file);
    if (!text)
        throw std::runtime_error(file + " can't be read");
    try {
        const Json json = Json::Parse(*text);
        ServiceKey key{FromBase64(json["key"].text), FromBase64(json["vector"].text), json["password"].text};
        if (key.key.size() == 32 && key.vector.size() == 16 && !key.password.empty())
            return key;
    } catch (const std::exception&) {
    }
    return std::nullopt;
}

} // namespace

ServiceKey ServiceKey::ReadOrMake(const std::string& folder) {
    const std::string file = folder + "/service_key.json";
    if (!std::filesystem::exists(file))
        MakeFile(file);
    if (const auto key = Read(file))
        return *key;
    const FileLock alone(file + ".lock", FileLock::WAITS); // the game and the service may both be here
    if (const auto key = Read(file))
        return *key;
    SetDamagedAside(file);
    MakeFile(file);
    return Read(file).value();
}

} // namespace orbrush
