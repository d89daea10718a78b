#include "engine/app/main_loop.h"

#include "engine/app/desktop_calls.h"
#include "engine/draw/camera.h"
#include "engine/draw/window.h"
#include "tests/support/environment.h"
#include "tests/support/game_fixture.h"
#include "tests/support/happens.h"
#include "tools/benchmark/display.h"

#include <SDL.h>

namespace orbrush {
namespace {

const std::map<std::string, const char*> NO_DISPLAY = {{"DISPLAY", nullptr},
                                                       {"WAYLAND_DISPLAY", nullptr},
                                                       {"XDG_RUNTIME_DIR", nullptr},
                                                       {"SDL_VIDEODRIVER", nullptr}};

/// On a monitor of its own, beside another program's window.
class MainLoopTest : public GameTest {
protected:
    Environment environment{NO_DISPLAY};
    Display display{true};
    Window window{"Test", {360, 640}}, other{"Other", {300, 500}};
    MainLoop loop{*app, window};

    MainLoopTest() {
        OpenScene().Add("Camera").Add<Camera>().clearColor = {1, 0, 0};
        app->Resize({360, 640});
    }
    /// The windows' server answers when it likes.
    bool TurnUntil(const std::function<bool()>& test) {
        return Happens(test, [this] { loop.Turn(); });
    }
    uint32_t& Seen() {
        const SDL_Surface* surface = SDL_GetWindowSurface(window.Handle());
        return static_cast<uint32_t*>(surface->pixels)[surface->h / 2 * surface->pitch / 4 + surface->w / 2];
    }
    static constexpr uint32_t RED = 0xFF0000, COLOR = 0xFFFFFF;
};

TEST_F(MainLoopTest, WhoHasTurnedToAnotherWindowFindsTheGamePausedAndStillDrawn) {
    SDL_SetWindowInputFocus(window.Handle());
    ASSERT_TRUE(TurnUntil([&] { return SDL_GetKeyboardFocus() == window.Handle(); }));
    loop.Turn();
    EXPECT_FALSE(app->IsInBackground());
    EXPECT_TRUE(TurnUntil([&] { return (Seen() & COLOR) == RED; }));

    SDL_SetWindowInputFocus(other.Handle());
    ASSERT_TRUE(TurnUntil([&] { return app->IsInBackground(); }));
    const double paused = app->clock.gameTime;
    Seen() = 0;
    SDL_Event uncovered{};
    uncovered.type = SDL_WINDOWEVENT;
    uncovered.window.event = SDL_WINDOWEVENT_EXPOSED;
    uncovered.window.windowID = SDL_GetWindowID(window.Handle());
    SDL_PushEvent(&uncovered);
    EXPECT_TRUE(TurnUntil([&] { return (Seen() & COLOR) == RED; }));

    SDL_SetWindowSize(window.Handle(), 700, 600);
    EXPECT_TRUE(TurnUntil([&] { return app->ScreenSize() == Vec2{700, 600} && !window.NeedsPicture(); }));
    EXPECT_EQ(Seen() & COLOR, RED);
    EXPECT_TRUE(app->IsInBackground());
    EXPECT_EQ(app->clock.gameTime, paused);

    SDL_SetWindowInputFocus(window.Handle());
    EXPECT_TRUE(TurnUntil([&] { return app->clock.gameTime > paused; }));
}

TEST_F(MainLoopTest, WhoTurnsAwayWhileTheGameStartsFindsItReady) {
    SDL_SetWindowInputFocus(window.Handle());
    ASSERT_TRUE(TurnUntil([&] { return SDL_GetKeyboardFocus() == window.Handle(); }));
    bool& isStarting = app->Service<DesktopCalls>().isStarting;
    isStarting = true;
    SDL_SetWindowInputFocus(other.Handle());
    ASSERT_TRUE(TurnUntil([&] { return SDL_GetKeyboardFocus() == other.Handle(); }));
    const double before = app->clock.gameTime;
    EXPECT_TRUE(TurnUntil([&] { return app->clock.gameTime > before + 0.2; }));
    isStarting = false;
    EXPECT_TRUE(TurnUntil([&] { return app->IsInBackground(); }));
}

TEST_F(MainLoopTest, FillsTheMonitorByTheUsualKeys) {
    const auto press = [&](SDL_Keycode key, Uint16 with) {
        SDL_Event pressed{};
        pressed.type = SDL_KEYDOWN;
        pressed.key.keysym.sym = key;
        pressed.key.keysym.mod = with;
        SDL_PushEvent(&pressed);
    };
    const auto isFull = [&] { return bool(SDL_GetWindowFlags(window.Handle()) & SDL_WINDOW_FULLSCREEN); };
    press(SDLK_F11, 0);
    EXPECT_TRUE(TurnUntil(isFull));
    press(SDLK_RETURN, KMOD_LALT);
    EXPECT_TRUE(TurnUntil([&] { return !isFull(); }));
}

TEST_F(MainLoopTest, AWindowFitsOnTheMonitor) {
    const PictureSize size = Window::FittingSize();
    EXPECT_LE(size.height, 2000);
    EXPECT_GE(size.height, 1900);
    EXPECT_EQ(size.width, size.height * 720 / 1280);
}

TEST(WithoutADisplay, TheGameSaysSoAndNothingElse) {
    const Environment environment(NO_DISPLAY);
    testing::internal::CaptureStderr();
    EXPECT_THROW(Window::RequireDisplay(), std::runtime_error);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "");
}

} // namespace
} // namespace orbrush
