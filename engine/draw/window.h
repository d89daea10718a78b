#pragma once

#include "engine/base/vector.h"
#include "engine/draw/pixels.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

union SDL_Event;
struct SDL_Window;

namespace orbrush {

/// The window on the desktop: shows finished pictures.
class Window {
public:
    /// Throws when no window can be opened.
    Window(const std::string& title, PictureSize size);
    ~Window();

    /// False when nobody could see a window.
    static bool HasDisplay();
    /// Throws when there is none. Comes before anything else that needs the display.
    static void RequireDisplay();
    /// As high as the monitor allows, in the shape that screens are laid out for.
    static PictureSize FittingSize();

    void SetIcon(const Pixels& icon);
    /// Shows a picture of which only these parts differ from the last one.
    void Show(const Pixels& picture, const std::vector<PixelArea>& changed);
    void Show(const Pixels& picture) { Show(picture, {{0, 0, picture.width, picture.height}}); }
    /// The picture that would fill the window as it is now.
    PictureSize WantedPicture() const;
    /// Calls `handle` for each event since the last call.
    void Poll(const std::function<void(const SDL_Event&)>& handle);
    /// Until something happens, or that many seconds have passed.
    void Wait(double seconds);
    /// Whether a part of it was uncovered, or its size has changed, since the last picture was shown.
    bool NeedsPicture() const { return isExposed || shown != WantedPicture(); }
    /// Whether the player has turned to something else. A window that never had the focus counts as seen.
    bool IsLeft();

    /// From a place in the window, as events tell it, to the picture's pixels from its lower left corner.
    Vec2 ToPicture(Vec2 place) const;
    SDL_Window* Handle() const;

private:
    struct Parts;
    void ShowByCard(const Pixels& pixels, const std::vector<PixelArea>& changed);
    void CopyIntoWindow(const Pixels& pixels, const std::vector<PixelArea>& changed);
    std::unique_ptr<Parts> parts;
    PictureSize shown{0, 0};
    bool isExposed = true, hadFocus = false;
};

} // namespace orbrush
