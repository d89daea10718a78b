#include "engine/sound/loudspeakers.h"
#include "tests/support/environment.h"
#include "tests/support/happens.h"
#include "tests/support/temporary_folder.h"

#include <gtest/gtest.h>

namespace orbrush {
namespace {

/// What would be heard goes into a file; a full disk cuts it off, as does a sound server that ends.
TEST(Loudspeakers, AreOpenedAgainAfterTheSoundServerWasRestarted) {
    const TemporaryFolder folder;
    const std::filesystem::path heard = folder / "heard";
    std::filesystem::create_symlink("/dev/full", heard);
    const Environment environment({{"SDL_AUDIODRIVER", "disk"}, {"SDL_DISKAUDIOFILE", heard.c_str()}});
    const Loudspeakers loudspeakers([](float* output, int frames) { std::fill_n(output, 2 * frames, 0.5f); });
    std::filesystem::remove(heard);
    std::error_code isMissing;
    EXPECT_TRUE(Happens([&] { return std::filesystem::file_size(heard, isMissing) > 0 && !isMissing; }));
}

} // namespace
} // namespace orbrush
