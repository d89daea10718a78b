#include "engine/base/home.h"

#include <cstdio>
#include <cstdlib>
#include <gtest/gtest.h>
#include <memory>

namespace orbrush {
namespace {

TEST(HomeFolder, IsKnownToProgramsThatWereStartedWithoutIt) {
    const std::string before = std::getenv("HOME") ? std::getenv("HOME") : "";
    setenv("HOME", "/some/where", 1);
    EXPECT_EQ(HomeFolder(), "/some/where");
    unsetenv("HOME");
    char recorded[256] = {};
    const std::unique_ptr<FILE, int (*)(FILE*)> answer(popen("eval printf %s ~$(id -un)", "r"), pclose);
    ASSERT_TRUE(answer && std::fgets(recorded, sizeof recorded, answer.get()));
    EXPECT_EQ(HomeFolder(), recorded);
    if (!before.empty())
        setenv("HOME", before.c_str(), 1);
}

} // namespace
} // namespace orbrush
