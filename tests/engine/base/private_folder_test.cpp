#include "engine/base/private_folder.h"
#include "tests/support/temporary_folder.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

TEST(PrivateFolder, IsClosedToOthersWhetherOldOrNew) {
    const TemporaryFolder folder;
    folder.Write("old/save", "");
    std::filesystem::permissions(folder / "old", std::filesystem::perms(0755));
    for (const char* name : {"old", "new/saves"}) {
        KeepPrivate(folder / name);
        EXPECT_EQ(int(std::filesystem::status(folder / name).permissions()), 0700) << name;
    }
}

} // namespace
} // namespace orbrush
