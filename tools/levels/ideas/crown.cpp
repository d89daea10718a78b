#include "tools/levels/ideas/crown.h"

#include "tools/levels/ideas/carve.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {

void HangCrown(Drawing& d, int height) {
    enum { HOURGLASS, WINDOWS, WAVE, ARCH, BITE, PAGODA, KINDS };
    constexpr int TOP = 2;
    d.Fill(d.Block(-5, 5, 0, height - 1));
    const int kind = d.brief.level % KINDS;
    const float side = AnySide(d), open = float(height - TOP - 1), middle = float(TOP) + (open - 1) / 2;
    for (Spot s : d.Block(-5, 5, TOP, height - 2)) {
        const float u = Canvas::U(s), away = std::abs(float(s.y) - middle), slant = float(s.y - TOP) / open;
        const bool isAir = kind == HOURGLASS ? std::abs(u) > 2.4f + away * 0.8f
                           : kind == WINDOWS ? std::abs(std::abs(u) - 2.6f) < 1.2f
                           : kind == WAVE    ? std::abs(u - side * 3 * std::cos(slant * 4)) > 2.9f
                           : kind == ARCH    ? std::abs(u) < 2.4f - away * 0.4f
                           : kind == BITE    ? u * side > 0.4f + away * 0.8f
                                             : (s.y - TOP) % 3 == 0 && std::abs(u) > 2.2f; // PAGODA
        if (isAir)
            d.Clear({s});
    }
    const Spots perches = d.Filled(d.Block(-4, 4, std::max(0, height - 2), std::max(0, height - 2)));
    d.Fill({perches[size_t(d.Pick(0, int(perches.size()) - 1))]},
           AnyColorWith(BubbleSpecialIds::RESCUE_BIRD));
}

Sketch UnderCrown(const Brief& brief, Sketch (*draw)(const Brief& brief)) {
    return brief.rows <= brief.random.Range(19, 24) ? draw(brief) : OneOrTwo(brief, draw);
}

} // namespace orbrush::levels
