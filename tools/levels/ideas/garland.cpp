/*
 * Lays a cord around and between the given pieces, ties both ends to the ceiling, mixes its
 * colours and then hangs bags below it. Only empty cells are filled, so what was drawn before
 * stays.
 */
#include "tools/levels/ideas/garland.h"

#include "tools/levels/ideas/carve.h"

#include <algorithm>

namespace orbrush::levels {

// There must be at least one piece, as the first and the last are used unchecked.
Spots HangGarland(Drawing& d, const Spots& pieces, int ceiling) {
    const int rows = d.Rows();
    Spots cord;
    auto add = [&](const Spots& spots) {
        for (Spot s : spots)
            if (!d.Get(s)) {
                d.Fill({s});
                cord.push_back(s);
            }
    };
    for (size_t i = 0; i < pieces.size(); ++i) {
        add(Near(d, pieces[i], 1));
        if (i > 0)
            add(d.Line(pieces[i - 1], pieces[i]));
    }
    const float first = Canvas::U(pieces.front()), last = Canvas::U(pieces.back());
    for (Spot end : {pieces.front(), pieces.back()})
        add(d.Block(Canvas::U(end) - 0.6f, Canvas::U(end) + 0.6f, ceiling, end.y));
    Mix(d, cord);

    const int bags = std::abs(last - first) > 6 ? 3 : 2;
    const Outline form = d.Choose(Baskets());
    for (int i = 0; i < bags; ++i) {
        float u = first + (last - first) * float(i) / float(bags - 1);
        // A bag starts right below the lowest bubble of its column and spans at least two rows.
        // Two or three bags keep the divisor above at 1 or 2.
        int top = d.Lowest(u).y + 1, bottom = std::max(top + 1, rows - 1 - d.Pick(0, 2));
        Spots bag =
            d.Form(form, u, float(top + bottom) / 2, bags == 3 ? 1.3f : 1.8f, float(bottom - top) / 2);
        std::erase_if(bag, [&](Spot s) { return d.Get(s) != 0; });
        d.Fill(bag);
        d.BirdIn(bag);
    }
    return cord;
}

} // namespace orbrush::levels
