#include "engine/base/private_files.h"

#include <pthread.h>
#include <sys/stat.h>

namespace orbrush {
namespace {

namespace fs = std::filesystem;

constexpr fs::perms OTHERS = fs::perms::group_all | fs::perms::others_all;

void WriteForUserAlone() {
    static const mode_t usual = umask(mode_t(OTHERS));
    // A browser that the game opens keeps the player's own custom.
    static const int isSet = pthread_atfork(nullptr, nullptr, [] { umask(usual); });
    (void)isSet;
}

} // namespace

void KeepPrivate(const fs::path& folder) {
    WriteForUserAlone();
    std::error_code ignored; // whatever can't be written or changed: the game goes on
    fs::create_directories(folder, ignored);
    if ((fs::status(folder, ignored).permissions() & OTHERS) == fs::perms::none)
        return;
    constexpr auto HOW = fs::directory_options::skip_permission_denied;
    for (fs::recursive_directory_iterator entry(folder, HOW, ignored), end; entry != end;
         entry.increment(ignored))
        if (!entry->is_symlink(ignored))
            fs::permissions(*entry, OTHERS, fs::perm_options::remove, ignored);
    // Last, so that what a kill has left out is done at the next start.
    fs::permissions(folder, OTHERS, fs::perm_options::remove, ignored);
}

} // namespace orbrush
