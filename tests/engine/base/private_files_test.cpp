#include "engine/base/private_files.h"
#include "tests/support/temporary_folder.h"

#include <gtest/gtest.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

namespace orbrush {
namespace {

namespace fs = std::filesystem;

TEST(PrivateFiles, AreClosedToOthersWhetherOldOrNew) {
    const TemporaryFolder folder;
    const mode_t before = umask(022);
    folder.Write("saves/reports/old", "");
    const fs::path saves = folder / "saves";
    fs::permissions(saves / "reports/old", fs::perms::owner_write, fs::perm_options::remove);

    KeepPrivate(saves);
    folder.Write("saves/new/file", "");
    const pid_t browser = fork();
    if (browser == 0)
        _exit(umask(0) == 022 ? 0 : 1);
    int ending = -1;
    waitpid(browser, &ending, 0);
    umask(before);

    const auto permissions = [&](const char* name) { return int(fs::status(saves / name).permissions()); };
    EXPECT_EQ(permissions(""), 0700);
    EXPECT_EQ(permissions("reports"), 0700);
    EXPECT_EQ(permissions("reports/old"), 0400) << "what is write-protected stays so";
    EXPECT_EQ(permissions("new"), 0700);
    EXPECT_EQ(permissions("new/file"), 0600);
    EXPECT_EQ(ending, 0) << "another program keeps the player's own custom";
}

} // namespace
} // namespace orbrush
