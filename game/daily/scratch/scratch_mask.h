#pragma once

#include "engine/draw/picture.h"

#include <cstdint>
#include <vector>

namespace orbrush {

/// What a brush has rubbed off a picture.
class ScratchMask {
public:
    static constexpr float IMAGE_SIZE = 1600; // of the cover, in the brush's units, along either side

    ScratchMask(const Picture& cover, const Picture& brush);

    /// Places are shares of the cover, from its lower left corner.
    void CutHole(Vec2 place);
    /// Without a gap, however fast the finger is.
    void CutLine(Vec2 from, Vec2 to);
    /// How many percent of the middle are gone altogether.
    float Percent() const;
    /// What is left of the cover.
    Picture Left() const { return MakePicture(left, scale, "scratched cover"); }

private:
    void Stamp(int x, int y);

    struct Layer { // how much of each pixel is meant, to 255
        int width = 0, height = 0;
        std::vector<uint8_t> values;
        uint8_t& At(int x, int y) { return values[size_t(y) * size_t(width) + size_t(x)]; }
        uint8_t At(int x, int y) const { return values[size_t(y) * size_t(width) + size_t(x)]; }
    };
    Pixels cover, left;
    Layer mask, brush;
    float scale;
};

} // namespace orbrush
