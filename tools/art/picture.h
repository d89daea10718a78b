#pragma once

#include "tools/art/kit.h"

#include <cstdint>
#include <string>
#include <vector>

namespace orbrush::art {

// Pixels as the game wants them: 0xAARRGGBB, colour not multiplied by opacity.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint32_t> data;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), data(size_t(width) * height) {}
    uint32_t& At(int x, int y) { return data[size_t(y) * width + x]; }
    uint32_t At(int x, int y) const { return data[size_t(y) * width + x]; }
};

// One picture that is ready for an atlas.
struct Picture {
    std::string name;
    Pixels pixels;                // the part that isn't empty, with a border of one pixel around it
    int offsetX = 0, offsetY = 0; // where that part sits in the full picture, from the upper left
    int fullWidth = 0, fullHeight = 0;
    double pivotX = 0.5, pivotY = 0.5;
    int left = 0, top = 0, right = 0, bottom = 0;
    bool opaque = false;
    int detail = 1; // pixels to where others have one
};

Pixels Draw(const Drawing& drawing, double scale);

// Draws and trims. More than one picture comes of a drawing with rows: name-1, name-2 ... from the top.
std::vector<Picture> Bake(const std::string& name, const Drawing& drawing, double scale, int detail);

} // namespace orbrush::art
