#pragma once

#include "engine/base/vector.h"
#include "engine/draw/pixels.h"

#include <memory>
#include <string>
#include <string_view>

namespace orbrush {

class Page;

/// One picture, wherever its pixels are. Lengths are in pixels from the upper left.
struct Sprite {
    std::string name;
    std::shared_ptr<Page> page;
    int x = 0, y = 0, width = 0, height = 0; // on its page: the part that isn't empty
    int offsetX = 0, offsetY = 0;            // where that part sits in the full picture
    int fullWidth = 0, fullHeight = 0;
    Vec2 pivot{0.5f, 0.5f};                       // from 0 to 1, from the lower left
    int left = 0, top = 0, right = 0, bottom = 0; // borders that keep their size when it is stretched
    bool opaque = false;
    float scale = 1; // pixels to a unit

    Vec2 Size() const { return Vec2{float(fullWidth), float(fullHeight)} / scale; } // in units
    Vec2 BorderSize() const { return Vec2{float(left + right), float(top + bottom)} / scale; }
    bool HasBorders() const { return left || top || right || bottom; }
    /// What to resample, in pixels from its filled part's corner: where that was cut out of a larger picture,
    /// one empty pixel around it makes a smooth edge.
    PixelArea SoftArea() const {
        return {offsetX > 0 ? -1 : 0, offsetY > 0 ? -1 : 0, offsetX + width < fullWidth ? width + 1 : width,
                offsetY + height < fullHeight ? height + 1 : height};
    }
};

/// What shows a picture holds one of these. In templates it is the picture's name: sprite="ui/button_green".
class Picture {
public:
    Picture() = default;
    explicit Picture(std::shared_ptr<const Sprite> sprite) : sprite(std::move(sprite)) {}

    explicit operator bool() const { return sprite != nullptr; }
    const Sprite& operator*() const { return *sprite; }
    const Sprite* operator->() const { return sprite.get(); }
    bool operator==(const Picture&) const = default;

private:
    std::shared_ptr<const Sprite> sprite;
};

bool ParseText(Picture& picture, std::string_view text, std::string& problem);
std::string FormatText(const Picture& picture);

/// From pixels made at run time, with an empty border around them. `scale` tells how many of them make a
/// unit.
Picture MakePicture(const Pixels& pixels, float scale = 1, std::string name = "");
/// Likewise, from pixels that have room for that border already.
Picture MakeBordered(Pixels pixels, float scale, std::string name);
/// The full picture's own pixels: to look at, change or save.
Pixels PixelsOf(const Picture& picture);

} // namespace orbrush
