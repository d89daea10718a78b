#pragma once

#include "engine/draw/material.h"
#include "engine/draw/picture.h"

#include <vector>

namespace orbrush {

/// Pictures with a material's texture laid over them, made once and then drawn like any other.
class TexturedPictures {
public:
    /// The picture itself when the material has no texture.
    const Picture& Get(const Picture& picture, const Material* material);

private:
    struct Entry {
        Picture picture, texture;
        Vec2 scale, offset;
        Picture result;
    };
    std::vector<Entry> entries; // the last made one last
};

} // namespace orbrush
