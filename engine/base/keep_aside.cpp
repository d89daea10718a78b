#include "engine/base/keep_aside.h"

#include "engine/base/log.h"

#include <ctime>

namespace orbrush {

std::filesystem::path NameForKeeping(const std::filesystem::path& file, const std::string& why) {
    char time[32];
    std::time_t now = std::time(nullptr);
    std::strftime(time, sizeof time, "%Y%m%d-%H%M%S", std::localtime(&now));
    const std::string name = file.stem().string() + "." + why + "-" + time,
                      ending = file.extension().string();
    std::filesystem::path free = file.parent_path() / (name + ending);
    for (int i = 2; std::filesystem::exists(free); ++i)
        free = file.parent_path() / (name + "-" + std::to_string(i) + ending);
    return free;
}

void SetDamagedAside(const std::filesystem::path& file) {
    const std::filesystem::path kept = NameForKeeping(file, "damaged");
    std::filesystem::rename(file, kept);
    LogWarning(file.string() + " was damaged and is kept as " + kept.string());
}

} // namespace orbrush
