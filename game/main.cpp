#include "engine/app/main_loop.h"
#include "engine/draw/pictures.h"
#include "engine/draw/window.h"
#include "engine/store/preference_store.h"
#include "game/start/start_game.h"

#include <cstdio>
#include <filesystem>
#include <random>

int main() {
    using namespace orbrush;
    try {
        const std::filesystem::path build = std::filesystem::read_symlink("/proc/self/exe").parent_path();
        const PictureSize size = Window::FittingSize();
        ApplicationOptions options;
        options.resources = build.parent_path() / "resources";
        options.baked = build / "baked";
        options.hasLoudspeakers = true;
        options.watchesMemory = true;
        options.width = size.width;
        options.height = size.height;
        options.seed = std::random_device()();

        Application application(options);
        if (application.plainStore->State() == StoreState::InUse)
            throw std::runtime_error(application.plainStore->Problem());
        Window window("Orbrush", size);
        StartGame(application);
        RunInWindow(application, window);
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "Orbrush can't go on: %s\n", error.what());
        Window::Tell("Orbrush", error.what()); // who started it from a menu sees no terminal
        return 1;
    }
}
