#include "platform/device/device.h"

#include "engine/base/bytes.h"
#include "engine/base/crypto.h"
#include "engine/base/home.h"
#include "engine/base/text.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <sys/utsname.h>
#include <thread>
#include <unistd.h>

namespace orbrush {
namespace {

std::string SharedFolders() {
    const char* folders = std::getenv("XDG_DATA_DIRS");
    return folders && *folders ? folders : "/usr/local/share:/usr/share";
}

} // namespace

std::string DeviceIdentifier() {
    const std::string machine(Trim(ReadFile("/etc/machine-id").value_or("")));
    // The machine's own id is confidential: programs are to show only something made of it.
    return machine.empty() ? "" : ToHex(HmacSha256(machine, "orbrush")).substr(0, 32);
}

std::string SystemDetails() {
    utsname system{};
    uname(&system);
    const long megabytes = sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024;
    return std::string(system.sysname) + " " + system.release + " " + system.machine + ", " +
           std::to_string(std::thread::hardware_concurrency()) + " processors, " + std::to_string(megabytes) +
           " MB";
}

bool IsProgramInstalled(const std::string& name) {
    if (name.empty() || name.find('/') != std::string::npos)
        return false;
    const std::string folders = DataFolder() + ":" + SharedFolders();
    const auto all = Split(folders, ':');
    return std::any_of(all.begin(), all.end(), [&](std::string_view folder) {
        std::error_code ignored;
        return std::filesystem::exists(std::string(folder) + "/applications/" + name + ".desktop", ignored);
    });
}

} // namespace orbrush
