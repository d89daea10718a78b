#pragma once

#include "game/core/kinds/bubble_ids.h"
#include "tools/levels/idea.h"

#include <functional>

namespace orbrush::levels {

using Spots = std::vector<Spot>;

/// Whether a place belongs to a form. The form fills its own box: x and y from -1 to 1, y downwards.
using Outline = bool (*)(float x, float y);

/// Forms for baskets, islands, holes and heaps. Each has cells at its top middle, where it can hang.
const std::vector<Outline>& Baskets();   // compact: ball, heart, boat, bell ...
const std::vector<Outline>& WideForms(); // for boxes that are twice as wide as high
Outline AnyOf(Random& random, const std::vector<Outline>& outlines);

bool Ball(float x, float y);
bool Diamond(float x, float y);
bool Box(float x, float y);
bool Ring(float x, float y);
bool Boat(float x, float y); // flat on top, as is the next one
bool Wedge(float x, float y);
bool Heart(float x, float y);
bool Cloud(float x, float y);

/// The pen with which ideas draw. Rows count from the top, u goes from -5 to 5 with the middle at 0.
class Drawing {
public:
    Drawing(const Brief& brief, int rows);

    const Brief& brief;
    Random& random;
    Sketch sketch;

    int Rows() const { return sketch.canvas.Rows(); }
    int Get(Spot s) const { return sketch.canvas.Get(s); }
    bool Chance(float share) { return random.Unit() < share; }
    int Pick(int low, int high) { return random.Range(low, high + 1); } // both ends possible
    /// One of a few of these forms: the level decides which, so that neighbours differ.
    Outline Choose(const std::vector<Outline>& outlines) const;
    /// The n-th colour of this level; n may be any number.
    int Color(int n) const;

    // --- Places. None of these changes the board.
    static Spot At(float u, int y) { return Canvas::At(u, y); }
    /// The cells of a form with its middle at (u, y); widths and heights are those of the half.
    Spots Form(Outline outline, float u, float y, float halfWidth, float halfHeight) const;
    Spots Block(float left, float right, int top, int bottom) const;
    /// A chain of touching cells, one a row and more where it leans: from the first to the last place.
    Spots Line(Spot from, Spot to) const;
    /// The cells that touch these, without these.
    Spots Hull(const Spots& spots) const;
    Spots Filled(const Spots& spots) const;
    Spot Lowest(float u) const;                      // the lowest filled cell near a column
    Spot Highest(const Spots& spots, float u) const; // of the highest row the one nearest to a column

    // --- Strokes.
    void Fill(const Spots& spots, int id = ANY_COLOR);
    /// What the idea needs as it is: nobody repaints or removes it.
    void Key(const Spots& spots, int id = ANY_COLOR);
    void Clear(const Spots& spots);
    /// A good place for a bird; the first one named is the best.
    void Bird(Spot s) { sketch.birds.push_back(s); }
    /// Hides birds deep in a body, apart from each other.
    void BirdsIn(const Spots& body, int count);
    void BirdIn(const Spots& body) { BirdsIn(body, 1); }
    /// What these cells are on the counter-board.
    void Counter(const Spots& spots, int id);
    /// On the counter-board this cell holds whatever hangs on it.
    void Nail(Spot s) { Counter({s}, BubbleIds::STONE); }

    /// Rows that hang from the top, with one of many lower edges, and birds for the end of the game.
    void Ceiling(int thinnest, int thickest, int birds = 2);
    /// A strand from the top of a body up to whatever hangs above it, leaning to a column; from the top down.
    Spots Rope(const Spots& body, float bodyU, float topU, int id = ANY_COLOR);
    /// A few cells at the lower edge in a colour that the cannon should offer.
    void Echo(const Spots& body, int color);
    /// Straight up from a loose place to whatever is there.
    Spots Tie(Spot from, int id = ANY_COLOR);

    /// Ties what is loose, lets the board stand straight, and drops names of empty cells.
    Sketch Finish();

private:
    Spots lastBirds; // above everything else
    void TieLoose();
    void Straighten();
};

/// Which of several ways to draw an idea: the level decides, so that neighbours differ.
inline int LayoutOf(const Brief& brief, int count) {
    return brief.level / 3 % count;
}

/// High boards are drawn in storeys: each shows the idea once more, the lower one hanging from the upper.
Sketch Storeys(const Brief& brief, int highest, Sketch (*draw)(const Brief& brief));
/// Hangs each sketch from the one before.
Sketch Stack(const Brief& brief, std::vector<Sketch> parts);

} // namespace orbrush::levels
