#include "engine/sound/loudspeakers.h"
#include "tests/support/environment.h"
#include "tests/support/happens.h"
#include "tests/support/temporary_folder.h"

#include <array>
#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>

namespace orbrush {
namespace {

/// What would be heard goes into a file, which can do all that a sound server does to a game.
class LoudspeakersTest : public testing::Test {
protected:
    const TemporaryFolder folder;
    const std::filesystem::path heard = folder / "heard";
    const Environment environment{{{"SDL_AUDIODRIVER", "disk"}, {"SDL_DISKAUDIOFILE", heard.c_str()}}};

    static void Hum(float* output, int frames) { std::fill_n(output, 2 * frames, 0.5f); }
};

TEST_F(LoudspeakersTest, AreOpenedAgainAfterTheSoundServerWasRestarted) {
    std::filesystem::create_symlink("/dev/full", heard); // cuts them off
    const Loudspeakers loudspeakers(Hum);
    ASSERT_TRUE(Happens([&] { return loudspeakers.ArePlaying(); }));
    std::filesystem::remove(heard);
    std::error_code isMissing;
    EXPECT_TRUE(Happens([&] { return std::filesystem::file_size(heard, isMissing) > 0 && !isMissing; }));
}

/// A pipe: whoever opens it to write waits until somebody reads, and later, when it is full.
TEST_F(LoudspeakersTest, LetTheGameGoOnWhileTheSoundServerHangs) {
    ASSERT_EQ(mkfifo(heard.c_str(), 0600), 0);
    auto loudspeakers = std::make_unique<Loudspeakers>(Hum);
    EXPECT_FALSE(loudspeakers->ArePlaying());
    const int server = open(heard.c_str(), O_RDONLY);
    std::array<float, 1024> sound;
    EXPECT_TRUE(Happens([&] { return read(server, &sound, sizeof sound) > 0 && sound.back() == 0.5f; }));
    EXPECT_TRUE(loudspeakers->ArePlaying());

    EXPECT_TRUE(Happens([&] { return !loudspeakers->ArePlaying(); }));
    loudspeakers.reset();
    while (read(server, &sound, sizeof sound) > 0) { // until its other end is closed, too
    }
    close(server);
}

} // namespace
} // namespace orbrush
