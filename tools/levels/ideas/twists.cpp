#include "tools/levels/ideas/twists.h"
#include "tools/levels/ideas/draw.h"
#include "tools/levels/pieces.h"
#include "tools/levels/worlds.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <functional>
#include <limits>

namespace orbrush::levels {
namespace {

constexpr int PRACTICE = 40; // levels after its first one until a piece is used in passing
constexpr int IN_SIGHT = 7;  // rows, the lowest

struct Piece {
    int firstLevel, id;
};
constexpr Piece OBSTACLES[] = {
    {FIRST_CHAIN, AnyColorWith(BubbleSpecialIds::ChainBubble)},
    {FIRST_BLANK, BubbleIds::IRON},
    {FIRST_MINUS, AnyColorWith(BubbleSpecialIds::MINUS_ONE_BUBBLE)},
    {FIRST_FROST, AnyColorWith(BubbleSpecialIds::FROSTY_BUBBLE)},
    {FIRST_CHANGING, AnyColorWith(BubbleSpecialIds::CHANGING)},
    {FIRST_BLACK_HOLE, BubbleIds::BLACKHOLE},
};
constexpr Piece TOOLS[] = {
    {FIRST_THUNDER, BubbleIds::THUNDER},
    {FIRST_BOMB, BubbleIds::BOMB},
    {FIRST_COLUMN_THUNDER, BubbleIds::THUNDER_VERTICAL},
    {FIRST_MUSHROOM, BubbleIds::MUSHROOM},
    {FIRST_BIG_BOMB, BubbleIds::BIGBOMB},
};

class Twist {
public:
    Twist(const Brief& brief, Sketch& sketch) : brief(brief), random(brief.random), sketch(sketch) {
        sketch.canvas.ForEach([&](Spot s) {
            if (sketch.canvas.Get(s) == ANY_COLOR && !IsNamed(s))
                free.push_back(s);
        });
        for (auto [s, id] : sketch.counter)
            way.push_back(s);
    }

    /// Some drawings are ideas all over.
    bool HasRoom() const { return free.size() >= 12; }

    /// A few cells at the edge, near to where the idea is.
    void Obstruct() {
        int id = Known(OBSTACLES);
        Spot first = Best([&](Spot s) { return IsOpen(s) ? 6 - ToNearest(s, way) : NOWHERE; });
        if (!id || first.y < 0)
            return;
        Spots patch{first};
        size_t size = id == BubbleIds::BLACKHOLE ? 1 : size_t(random.Range(3, 6));
        for (size_t i = 0; i < patch.size() && patch.size() < size; ++i)
            for (Spot n : sketch.canvas.Around(patch[i]))
                if (patch.size() < size && Contains(free, n) && !Contains(patch, n))
                    patch.push_back(n);
        for (Spot s : patch)
            Place(s, id);
    }

    /// A tool beside the birds that the idea leaves over, where nobody reaches it at first.
    void HideTool() {
        int id = Known(TOOLS);
        Spots birds;
        sketch.canvas.ForEach([&](Spot s) {
            if (sketch.canvas.Get(s) == AnyColorWith(BubbleSpecialIds::RESCUE_BIRD) ||
                Contains(sketch.birds, s))
                birds.push_back(s);
        });
        Spot place = Best([&](Spot s) {
            bool isHigh = s.y > 0 && s.y < sketch.canvas.Rows() - 6;
            return isHigh && !IsOpen(s) ? -std::abs(ToNearest(s, birds) - 2) : NOWHERE;
        });
        if (id && place.y >= 0)
            Place(place, id);
    }

    /// A tool in easy reach, far from any bird, among bubbles that bite.
    void Lure() {
        int id = Known(TOOLS);
        Spot place = Best([&](Spot s) {
            return IsOpen(s) && s.y >= sketch.canvas.Rows() - IN_SIGHT ? ToNearest(s, sketch.birds) : NOWHERE;
        });
        if (!id || place.y < 0)
            return;
        Place(place, id);
        for (Spot n : sketch.canvas.Around(place))
            if (Contains(free, n))
                Place(n, AnyColorWith(BubbleSpecialIds::MINUS_ONE_BUBBLE));
    }

private:
    static constexpr int NOWHERE = std::numeric_limits<int>::min();

    static bool Contains(const Spots& spots, Spot s) {
        return std::find(spots.begin(), spots.end(), s) != spots.end();
    }
    bool IsNamed(Spot s) const {
        return Contains(sketch.keys, s) || Contains(sketch.birds, s) ||
               std::any_of(sketch.counter.begin(), sketch.counter.end(),
                           [s](const auto& change) { return change.first == s; });
    }

    /// One of the world's own.
    template <size_t COUNT> int Known(const Piece (&pieces)[COUNT]) const {
        std::vector<int> known;
        for (const Piece& piece : pieces)
            if (brief.level >= piece.firstLevel + PRACTICE && !IsPartOfIdea(piece.id) &&
                (!brief.mood || std::ranges::find(brief.mood->pieces, piece.id) != brief.mood->pieces.end()))
                known.push_back(piece.id);
        return known.empty() ? 0 : known[size_t(brief.level / 2) % known.size()];
    }

    /// More of the same would hide the idea.
    bool IsPartOfIdea(int id) const {
        return std::any_of(sketch.keys.begin(), sketch.keys.end(),
                           [&](Spot s) { return sketch.canvas.Get(s) == id; });
    }

    bool IsOpen(Spot s) const {
        for (Spot n : sketch.canvas.Around(s))
            if (n.y >= s.y && !sketch.canvas.Get(n))
                return true;
        return s.y == sketch.canvas.Rows() - 1;
    }
    int ToNearest(Spot s, const Spots& others) const {
        int nearest = 6;
        for (Spot other : others)
            nearest = std::min(nearest, sketch.canvas.Distance(s, other));
        return nearest;
    }

    /// One of the best free cells; its row is -1 when there is none.
    Spot Best(const std::function<int(Spot)>& value) {
        int most = NOWHERE;
        Spots best;
        for (Spot s : free)
            if (int worth = value(s); worth > NOWHERE && worth >= most) {
                if (worth > most)
                    best.clear();
                most = worth;
                best.push_back(s);
            }
        return best.empty() ? Spot{-1, -1} : best[size_t(random.Range(0, int(best.size())))];
    }

    void Place(Spot s, int id) {
        sketch.canvas.Set(s, id);
        sketch.keys.push_back(s);
        std::erase(free, s);
    }

    const Brief& brief;
    Random& random;
    Sketch& sketch;
    Spots free, way;
};

} // namespace

Sketch WithTwist(const Brief& brief, Sketch sketch) {
    Twist twist(brief, sketch);
    if (!twist.HasRoom())
        return sketch;
    switch (brief.stage) {
    case Stage::ALONE:
    case Stage::TURNED:
        break;
    case Stage::OBSTRUCTED:
        twist.Obstruct();
        break;
    case Stage::KEY:
        twist.HideTool();
        break;
    case Stage::FALSE_FRIEND:
        twist.HideTool();
        twist.Lure();
        break;
    }
    return sketch;
}

} // namespace orbrush::levels
