/*
 * Draws pictures and texts with SDL's software renderer, as a measure to compare the engine with.
 * Both kinds of Add turn their pixels into a texture of their own and remember where it goes and
 * in which colour. Draw then copies them in the order they were added, so later ones lie on top.
 * Nothing is shared or sorted.
 */
#include "tools/benchmark/plain_loop.h"

#include "engine/draw/pixels.h"
#include "engine/text/text.h"

#include <algorithm>
#include <cmath>

using namespace orbrush;

PlainLoop::PlainLoop(int width, int height)
    : surface(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888)),
      renderer(SDL_CreateSoftwareRenderer(surface)) {}

PlainLoop::~PlainLoop() {
    // Textures belong to the renderer and the renderer draws into the surface, so they go in this
    // order.
    for (Quad& quad : quads)
        SDL_DestroyTexture(quad.texture);
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
}

SDL_Texture* PlainLoop::MakeTexture(const uint32_t* pixels, int width, int height) {
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    SDL_UpdateTexture(texture, nullptr, pixels, width * 4);
    // A picture without any transparent pixel is copied without blending, which spares SDL the
    // mixing.
    const bool opaque = std::all_of(pixels, pixels + size_t(width) * size_t(height),
                                    [](uint32_t pixel) { return pixel >> 24 == 255; });
    SDL_SetTextureBlendMode(texture, opaque ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    return texture;
}

void PlainLoop::Add(const Picture& picture, Vec2 middle, Color color) {
    const Pixels full = PixelsOf(picture);
    Pixels part(picture->width, picture->height); // as the atlas has it, without its empty edges
    for (int y = 0; y < part.height; ++y)
        std::copy_n(full.Row(picture->offsetY + y) + picture->offsetX, part.width, part.Row(y));
    // SDL's blend mode multiplies by alpha itself; premultiplied colours would come out too dark.
    RemovePremultiplication(part.data.data(), part.data.size());
    // The middle is that of the full picture, with its empty edges. For a middle of 100, a full
    // width of 64 and an offset of 5, the part begins at 68 + 5 = 73.
    const int x = int(std::lround(middle.x - float(full.width) / 2)) + picture->offsetX;
    const int y = int(std::lround(middle.y - float(full.height) / 2)) + picture->offsetY;
    quads.push_back(
        {MakeTexture(part.data.data(), part.width, part.height), {x, y, part.width, part.height}, color});
}

void PlainLoop::Add(const std::string& text, float size, Vec2 middle, Color color) {
    TextStyle style;
    style.size = size;
    const TextPicture drawn = DrawText(text, style);
    quads.push_back(
        {MakeTexture(drawn.pixels.data(), drawn.width, drawn.height),
         {int(middle.x) - drawn.width / 2, int(middle.y) - drawn.height / 2, drawn.width, drawn.height},
         color});
}

void PlainLoop::Draw() {
    // Rounds to the nearest byte: 0.5 becomes 128 and 1 becomes 255. Parts must lie between 0 and
    // 1.
    auto byte = [](float part) { return Uint8(part * 255 + 0.5f); };
    for (const Quad& quad : quads) {
        SDL_SetTextureColorMod(quad.texture, byte(quad.color.r), byte(quad.color.g), byte(quad.color.b));
        SDL_SetTextureAlphaMod(quad.texture, byte(quad.color.a));
        SDL_RenderCopy(renderer, quad.texture, nullptr, &quad.place);
    }
    // SDL may only queue the copies; the flush makes it do the work before Draw returns, so that
    // it falls into the measured time.
    SDL_RenderFlush(renderer);
}
