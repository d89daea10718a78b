#pragma once

#include "tools/levels/canvas.h"

#include "game/progress/map_data.h"

namespace orbrush::levels {

/// How the colours of a board lie: in areas that the eye takes in at once, or as confetti.
struct Texture {
    int colored = 0, alone = 0, areas = 0; // bubbles with a colour, those without one like them, areas
    float Confetti() const { return float(alone) / float(colored ? colored : 1); }
    float AreaSize() const { return float(colored) / float(areas ? areas : 1); }
};
Texture TextureOf(const Canvas& canvas);

Canvas CanvasOf(const MapData& mapData);

} // namespace orbrush::levels
