#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <vector>

namespace orbrush {

struct PictureSize {
    int width = 720, height = 1280;
    bool operator==(const PictureSize&) const = default;
};

/// In units, what screens are laid out for. All of it is shown, whatever a picture's shape.
constexpr PictureSize LAYOUT_SIZE{720, 1280};

inline float PixelsPerUnit(const PictureSize& picture) {
    return std::min(float(picture.width) / LAYOUT_SIZE.width, float(picture.height) / LAYOUT_SIZE.height);
}

/// 0xAARRGGBB from the upper left, colours already multiplied by their opacity: then a picture can be
/// stretched, turned and laid over another without dark or light edges.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> data;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), data(size_t(width) * size_t(height)) {}

    uint32_t* Row(int y) { return data.data() + size_t(y) * size_t(width); }
    const uint32_t* Row(int y) const { return data.data() + size_t(y) * size_t(width); }
    uint32_t At(int x, int y) const { return Row(y)[x]; }
};

/// Right and bottom are the first pixels outside.
struct PixelArea {
    int left = 0, top = 0, right = 0, bottom = 0;

    int Width() const { return right - left; }
    int Height() const { return bottom - top; }
    bool IsEmpty() const { return right <= left || bottom <= top; }
    PixelArea Within(const PixelArea& o) const {
        return {std::max(left, o.left), std::max(top, o.top), std::min(right, o.right),
                std::min(bottom, o.bottom)};
    }
    bool Covers(const PixelArea& o) const {
        return left <= o.left && top <= o.top && right >= o.right && bottom >= o.bottom;
    }
    bool operator==(const PixelArea&) const = default;
};

/// Multiplies colours, as files hold them, by their opacity, and turns them back.
void Premultiply(uint32_t* pixels, size_t count);
void RemovePremultiplication(uint32_t* pixels, size_t count);

} // namespace orbrush
