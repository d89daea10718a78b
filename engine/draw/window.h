#pragma once

#include "engine/base/vector.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

union SDL_Event;
struct SDL_Window;

namespace orbrush {

struct Pixels;

/// The size of the game's picture, in pixels.
struct PictureSize {
    int width = 720, height = 1280;
};

/// The window on the desktop: shows finished pictures, stretched to its size with bars where the shape
/// differs.
class Window {
public:
    /// Throws when no window can be opened.
    Window(const std::string& title, PictureSize picture);
    ~Window();

    /// Throws when nobody could see a window.
    static void RequireDisplay();
    /// The largest picture that the art is baked for and that has room on the monitor.
    static PictureSize FittingSize(const std::vector<float>& bakedScales);

    /// A message in a small window of the desktop's own, for when the game can't open; waits for its button.
    static void Tell(const std::string& title, const std::string& text);

    void SetIcon(const Pixels& icon);
    void Show(const Pixels& picture);
    /// Calls `handle` for each event since the last call.
    void Poll(const std::function<void(const SDL_Event&)>& handle);

    /// From a place in the window, as events tell it, to the picture's pixels from its lower left corner.
    Vec2 ToPicture(Vec2 place) const;
    bool IsInPicture(Vec2 place) const;
    SDL_Window* Handle() const;

private:
    struct Parts;
    Rect Shown() const; // where in the window the picture is
    std::unique_ptr<Parts> parts;
    PictureSize picture;
};

} // namespace orbrush
