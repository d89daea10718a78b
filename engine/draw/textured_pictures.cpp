#include "engine/draw/textured_pictures.h"

#include <algorithm>
#include <cmath>

namespace orbrush {
namespace {

constexpr size_t MOST = 24; // a few icons wear a texture, not whole scenes

/// Between two pixels, by 256ths.
uint32_t Mix(uint32_t a, uint32_t b, uint32_t part) {
    const uint32_t redBlue = ((a & 0xFF00FF) * (256 - part) + (b & 0xFF00FF) * part) >> 8 & 0xFF00FF;
    const uint32_t alphaGreen = (a >> 8 & 0xFF00FF) * (256 - part) + (b >> 8 & 0xFF00FF) * part;
    return redBlue | (alphaGreen & 0xFF00FF00);
}

/// The texture repeats beyond its edges.
uint32_t Sample(const Pixels& texture, float u, float v) {
    const float x = Clamp((u - std::floor(u)) * float(texture.width) - 0.5f, 0, float(texture.width - 1));
    const float y = Clamp((v - std::floor(v)) * float(texture.height) - 0.5f, 0, float(texture.height - 1));
    const int left = int(x), top = int(y);
    const int right = std::min(left + 1, texture.width - 1), below = std::min(top + 1, texture.height - 1);
    const uint32_t across = uint32_t((x - float(left)) * 256), down = uint32_t((y - float(top)) * 256);
    return Mix(Mix(texture.At(left, top), texture.At(right, top), across),
               Mix(texture.At(left, below), texture.At(right, below), across), down);
}

/// Only where there is something of the picture.
uint32_t Over(uint32_t texture, uint32_t picture) {
    const uint32_t opacity = picture >> 24, left = 255 - (texture >> 24);
    uint32_t result = picture & 0xFF000000;
    for (int shift : {0, 8, 16})
        result |= ((texture >> shift & 255) * opacity + (picture >> shift & 255) * left) / 255 << shift;
    return result;
}

Picture LayOver(const Picture& picture, const Material& material) {
    Pixels pixels = PixelsOf(picture);
    const Pixels texture = PixelsOf(material.texture);
    if (texture.data.empty())
        return picture;
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < pixels.width; ++x) {
            uint32_t& pixel = pixels.Row(y)[x];
            const Vec2 place{(float(x) + 0.5f) / float(pixels.width),
                             1 - (float(y) + 0.5f) / float(pixels.height)};
            const Vec2 inTexture = place * material.textureScale + material.textureOffset;
            if (pixel >> 24)
                pixel = Over(Sample(texture, inTexture.x, 1 - inTexture.y), pixel);
        }
    auto sprite = std::make_shared<Sprite>(*MakePicture(pixels, picture->scale, picture->name));
    sprite->pivot = picture->pivot;
    sprite->left = picture->left;
    sprite->top = picture->top;
    sprite->right = picture->right;
    sprite->bottom = picture->bottom;
    return Picture(std::move(sprite));
}

} // namespace

const Picture& TexturedPictures::Get(const Picture& picture, const Material* material) {
    if (!material || !material->texture || !picture)
        return picture;
    for (const Entry& entry : entries)
        if (entry.picture == picture && entry.texture == material->texture &&
            entry.scale == material->textureScale && entry.offset == material->textureOffset)
            return entry.result;
    if (entries.size() == MOST)
        entries.erase(entries.begin());
    entries.push_back({picture, material->texture, material->textureScale, material->textureOffset,
                       LayOver(picture, *material)});
    return entries.back().result;
}

} // namespace orbrush
