#pragma once

#include "engine/base/color.h"
#include "engine/draw/picture.h"

#include <SDL.h>

#include <string>
#include <vector>

/// What an engine without any cleverness would do: one SDL copy after the other.
class PlainLoop {
public:
    PlainLoop(int width, int height);
    ~PlainLoop();

    /// Around a middle, in pixels from the upper left.
    void Add(const orbrush::Picture& picture, orbrush::Vec2 middle, orbrush::Color color);
    void Add(const std::string& text, float size, orbrush::Vec2 middle, orbrush::Color color);
    void Draw();

private:
    struct Quad {
        SDL_Texture* texture;
        SDL_Rect place;
        orbrush::Color color;
    };
    SDL_Texture* MakeTexture(const uint32_t* pixels, int width, int height);

    SDL_Surface* surface;
    SDL_Renderer* renderer;
    std::vector<Quad> quads;
};
