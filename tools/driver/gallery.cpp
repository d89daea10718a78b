/*
 * Photographs the gallery page by page: it finishes the game's start, loads the scene, then shows
 * a page, lets the game run for a while and saves the screen as a PNG.
 */
#include "tools/driver/gallery.h"

#include "engine/draw/screen.h"
#include "tools/driver/gallery/gallery.h"

#include <cstdio>
#include <filesystem>

namespace orbrush {

void PictureGallery(GameSession& game, const std::string& folder) {
    std::filesystem::create_directories(folder);
    game.FinishStart();
    App().scenes.Load("Gallery");
    game.Run(0.5);
    const std::vector<std::string> pages = App().world.Find<Gallery>()->Pages();
    for (size_t i = 0; i < pages.size(); ++i) {
        App().world.Find<Gallery>()->Show(int(i));
        game.Run(1.5);
        // Drops the folder from the page's name: "gallery/Eases" is saved as Eases.png.
        const std::string file = folder + "/" + std::filesystem::path(pages[i]).filename().string() + ".png";
        App().screen->SavePng(file);
        std::printf("%s\n", file.c_str());
    }
}

} // namespace orbrush
