#pragma once

#include <filesystem>
#include <fstream>
#include <string>

#include <stdlib.h>

namespace orbrush {

/// An empty folder that goes with the test.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string pattern = std::filesystem::temp_directory_path() / "orbrush-XXXXXX";
        path = mkdtemp(pattern.data());
    }
    ~TemporaryFolder() {
        std::error_code ignored;
        std::filesystem::remove_all(path, ignored);
    }
    std::string Path() const { return path; }
    void Write(const std::string& name, const std::string& text) const {
        std::filesystem::create_directories((path / name).parent_path());
        std::ofstream(path / name, std::ios::binary) << text;
    }
    /// Makes a file look newer than it is.
    void Touch(const std::string& name, int seconds) const {
        std::filesystem::last_write_time(path / name, std::filesystem::last_write_time(path / name) +
                                                          std::chrono::seconds(seconds));
    }

private:
    std::filesystem::path path;
};

} // namespace orbrush
