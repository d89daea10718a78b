#include "engine/app/main_loop.h"
#include "engine/base/file_lock.h"
#include "engine/base/home.h"
#include "engine/base/private_folder.h"
#include "engine/draw/pictures.h"
#include "engine/draw/window.h"
#include "engine/object/guard.h"
#include "engine/store/preference_store.h"
#include "game/backend/api.h"
#include "game/start/last_words.h"
#include "game/start/start_game.h"
#include "game/text/row_ids.h"
#include "game/ui/text/text_strings.h"
#include "platform/crash_reports/crash_reports.h"
#include "platform/desktop/session_bus.h"
#include "platform/notifications/notifications.h"
#include "platform/push/push_messages.h"

#include <chrono>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <random>
#include <thread>

namespace orbrush {
namespace {

ApplicationOptions OptionsOfWindow() {
    const PictureSize size = Window::FittingSize();
    ApplicationOptions options;
    options.hasLoudspeakers = true;
    options.watchesMemory = true;
    options.isInWindow = true;
    options.width = size.width;
    options.height = size.height;
    options.seed = std::random_device()();
    return options;
}

/// Whoever starts the game twice wants to see it. The first one may have begun just now, and not be known
/// yet; or it hangs, and never answers.
bool BringFirstForward() {
    using Span = std::chrono::duration<double>;
    constexpr Span PATIENCE(SessionBus::PATIENCE), GAP(0.1);
    const auto start = std::chrono::steady_clock::now();
    SessionBus bus;
    for (Span left = PATIENCE; bus.Get() && left > GAP;
         left = PATIENCE - (std::chrono::steady_clock::now() - start)) {
        if (bus.BringGameForward(left.count()))
            return true;
        std::this_thread::sleep_for(GAP);
    }
    return false;
}

/// For who only says something: the player's saves belong to somebody else, or are what is broken. Always
/// new ones, so that it speaks the device's language, and gone with it.
struct OtherSaves {
    std::string folder = std::filesystem::temp_directory_path() / "orbrush-XXXXXX";

    OtherSaves() { (void)!mkdtemp(folder.data()); }
    ~OtherSaves() {
        std::error_code ignored;
        std::filesystem::remove_all(folder, ignored);
    }
    OtherSaves(const OtherSaves&) = delete;
};

/// Who started the game from a menu sees no terminal.
void TellPlayer(const std::string& text) {
    if (!Window::HasDisplay())
        return; // the terminal must do
    const OtherSaves saves;
    ApplicationOptions options = OptionsOfWindow();
    options.saves = saves.folder;
    Application application(options);
    LastWords::Show(application, text);
}

} // namespace
} // namespace orbrush

int main() {
    using namespace orbrush;
    // The game goes on when nobody reads any more what it says. What it starts would inherit SIG_IGN.
    std::signal(SIGPIPE, [](int) {});
    try {
        Window::RequireDisplay();
        ApplicationOptions options = OptionsOfWindow();

        // Before any file of the player's is opened: of two games that start together, one gets them all.
        options.saves = DataFolder() + "/orbrush";
        KeepPrivate(options.saves);
        const FileLock theOnlyGame(options.saves + "/game.lock", FileLock::GIVES_UP);
        const bool isSecond = theOnlyGame.IsOpen() && !theOnlyGame.IsHeld();
        if (isSecond && BringFirstForward())
            return 0;
        std::optional<OtherSaves> otherSaves;
        if (isSecond)
            options.saves = otherSaves.emplace().folder;

        Application application(options);
        if (isSecond || application.plainStore->State() == StoreState::InUse) {
            TextStrings::Instance(); // knows the device's language
            LastWords::Show(application, TextStrings::Get(rowIds::ID_SAVES_IN_USE));
            return 1;
        }
        Window window("Orbrush", {options.width, options.height});
        window.SetIcon(PixelsOf(application.pictures->Find("notifications/gameicon")));
        application.Service<CrashReports>().CatchCrashes();
        application.Service<Notifications>().ReachDesktop();
        application.Service<SessionBus>().BecomeGame();
        application.Service<PushMessages>().Listen(application.Service<SessionBus>());
        ZibasAPI::OpenLine(application);
        try {
            StartGame(application);
            RunInWindow(application, window);
        } catch (...) {
            LogCaught("the game"); // while there is still somebody who reports it
            throw;
        }
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "Orbrush can't go on: %s\n", error.what());
        Guarded("the last words", [&] { TellPlayer(error.what()); });
        return 1;
    }
}
