#include "engine/base/text.h"
#include "engine/base/write_whole.h"
#include "tests/support/temporary_folder.h"

#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>

namespace orbrush {
namespace {

TEST(WriteWhole, AFullDiskLeavesTheOldFile) {
    const TemporaryFolder folder;
    const std::filesystem::path file = folder / "file";
    WriteWhole(file, "old");

    const auto handler = std::signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    const rlimit full{2, usual.rlim_max}; // bytes
    setrlimit(RLIMIT_FSIZE, &full);
    std::error_code problem;
    const bool isWritten = WriteWhole(file, "newer", problem);
    setrlimit(RLIMIT_FSIZE, &usual);
    std::signal(SIGXFSZ, handler);

    EXPECT_FALSE(isWritten);
    EXPECT_EQ(problem, std::errc::file_too_large);
    EXPECT_EQ(ReadFile(file), "old");
    EXPECT_FALSE(std::filesystem::exists(folder / "file.new"));
}

} // namespace
} // namespace orbrush
