#include "engine/base/private_folder.h"

namespace orbrush {

void KeepPrivate(const std::filesystem::path& folder) {
    namespace fs = std::filesystem;
    std::error_code ignored; // what can't be made or changed: the game goes on
    fs::create_directories(folder, ignored);
    fs::permissions(folder, fs::perms::group_all | fs::perms::others_all, fs::perm_options::remove, ignored);
}

} // namespace orbrush
