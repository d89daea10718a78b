#include "tools/levels/texture.h"

#include "game/core/kinds/bubble_ids.h"

namespace orbrush::levels {

Texture TextureOf(const Canvas& canvas) {
    Texture texture;
    Canvas open = canvas; // what belongs to no area yet
    canvas.ForEach([&](Spot first) {
        const int color = ColorOfId(open.Get(first));
        if (!color)
            return;
        std::vector<Spot> area{first};
        open.Set(first, 0);
        for (size_t i = 0; i < area.size(); ++i)
            for (Spot n : canvas.Around(area[i]))
                if (ColorOfId(open.Get(n)) == color) {
                    open.Set(n, 0);
                    area.push_back(n);
                }
        ++texture.areas;
        texture.colored += int(area.size());
        texture.alone += area.size() == 1;
    });
    return texture;
}

Canvas CanvasOf(const MapData& mapData) {
    Canvas canvas(mapData.MapSizeY);
    for (auto [x, y, id] : mapData.BubbleData)
        canvas.Set({x, -y}, id);
    return canvas;
}

} // namespace orbrush::levels
