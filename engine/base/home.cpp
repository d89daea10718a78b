#include "engine/base/home.h"

#include <cstdlib>
#include <pwd.h>
#include <unistd.h>

namespace orbrush {
namespace {

std::string FolderBy(const char* variable, const char* usual) {
    const char* folder = std::getenv(variable);
    return folder && *folder ? folder : HomeFolder() + usual;
}

} // namespace

std::string HomeFolder() {
    const char* home = std::getenv("HOME");
    if (home && *home)
        return home;
    const passwd* user = getpwuid(getuid());
    return user && user->pw_dir ? user->pw_dir : ".";
}

std::string DataFolder() {
    return FolderBy("XDG_DATA_HOME", "/.local/share");
}

std::string ConfigFolder() {
    return FolderBy("XDG_CONFIG_HOME", "/.config");
}

} // namespace orbrush
