#include "tests/tools/driver/script_fixture.h"
#include "tools/driver/gallery.h"

namespace orbrush {
namespace {

/// Most tests never draw. These draw every scene, a few pictures a second, for the sanitizers to watch.
class Pictures : public ScriptTest {
protected:
    void Film(const std::string& script) {
        const std::string film = (folder / "film.png").string();
        Run("film " + film + " 20\n" + script + "cut\n");
    }
    void TearDown() override {
        for (const std::string& line : log.lines)
            ADD_FAILURE() << line;
    }
};

TEST_F(Pictures, Home) {
    Film("wait PlayButton\n"
         "tap SettingsButton\n"
         "run 1\n"
         "key ESCAPE\n"
         "run 1\n");
}

TEST_F(Pictures, Map) {
    Film("greet SpinWheel\n"
         "save MaxUnlockedLevel 48\n"
         "restart\n"
         "wait PlayButton\n"
         "tap PlayButton\n"
         "wait SpinWheelUI/SpinButton\n"
         "run 1\n"
         "tap SpinWheelUI/CloseButton\n"
         "run 1\n"
         "drag 0.5 0.8 0.5 0.3 0.2\n"
         "run 1\n"
         "tap Tabs/Store\n"
         "run 1\n");
}

TEST_F(Pictures, Level) {
    Film("level 1\n"
         "play\n"
         "wait Next\n"
         "run 2\n");
}

TEST_F(Pictures, Gallery) {
    PictureGallery(game, folder.Path());
}

} // namespace
} // namespace orbrush
