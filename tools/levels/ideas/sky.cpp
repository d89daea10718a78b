/*
 * Builds the top of a board from a ceiling, two wide forms and two birds, and judges from the
 * brief alone whether a level ends with a great fall.
 */
#include "tools/levels/ideas/sky.h"

#include "tools/levels/ideas/carve.h"
#include "tools/levels/journey.h"

#include "game/board/bubble.h"

#include <algorithm>

namespace orbrush::levels {

void Sky(Drawing& d, int height) {
    d.Ceiling(2, std::min(height, 3), 0);
    const float half = float(height - 1) / 2;
    for (float side : {-1.0f, 1.0f}) {
        // The outer edge stays at 5.2 whatever the width: broad 2.4 puts the middle at 2.8.
        const float broad = d.random.Range(2.0f, 2.8f), u = side * (5.2f - broad);
        if (height > 3)
            d.Fill(d.Form(d.Choose(WideForms()), u, half, broad, half + 0.1f));
        d.Fill({Drawing::At(u, std::max(height / 2 - 1, 0))}, AnyColorWith(BubbleSpecialIds::RESCUE_BIRD));
    }
}

bool IsForGreatFall(const Brief& brief) {
    return brief.finale || IsFeast(brief.level) || brief.level % WORLD == 0;
}

} // namespace orbrush::levels
