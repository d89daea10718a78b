#include "engine/app/main_loop.h"
#include "engine/draw/pictures.h"
#include "engine/draw/window.h"
#include "engine/object/guard.h"
#include "engine/store/preference_store.h"
#include "game/backend/api.h"
#include "game/start/start_game.h"
#include "game/ui/text/text_strings.h"
#include "platform/crash_reports/crash_reports.h"
#include "platform/desktop/session_bus.h"
#include "platform/notifications/notifications.h"
#include "platform/push/push_messages.h"

#include <cstdio>
#include <random>

int main() {
    using namespace orbrush;
    try {
        Window::RequireDisplay();
        const PictureSize size = Window::FittingSize();
        ApplicationOptions options;
        options.hasLoudspeakers = true;
        options.watchesMemory = true;
        options.isInWindow = true;
        options.width = size.width;
        options.height = size.height;
        options.seed = std::random_device()();

        Application application(options);
        if (application.plainStore->State() == StoreState::InUse) {
            TextStrings::Instance(); // knows the device's language
            throw std::runtime_error(TextStrings::Get(rowIds::ID_SAVES_IN_USE));
        }
        Window window("Orbrush", size);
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
        Window::Tell("Orbrush", error.what()); // who started it from a menu sees no terminal
        return 1;
    }
}
