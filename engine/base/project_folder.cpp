#include "engine/base/project_folder.h"

#include <filesystem>
#include <stdexcept>

namespace orbrush {

std::string ProjectFolder() {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    for (std::filesystem::path folder = program.parent_path(); folder != folder.root_path();
         folder = folder.parent_path())
        if (std::filesystem::exists(folder / "resources"))
            return folder;
    throw std::runtime_error("there is no folder \"resources\" around " + program.string());
}

} // namespace orbrush
