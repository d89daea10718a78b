/*
 * Lists the ideas for later levels as plain data. Each entry joins a name and a short hint to a
 * number, a Proof and one of the drawing functions declared in late.h. Nothing is drawn while the
 * list is built: it holds the functions themselves, which do their work when they are called with
 * a Brief.
 */
#include "tools/levels/ideas/late.h"

#include "tools/levels/pieces.h"

namespace orbrush::levels {

// The order of the entries is part of what late.h promises, and the plain numbers rise with it,
// from 275 for the mirror to 1400 for island hopping. A new idea belongs where its number fits,
// not at the end. Each call builds a new list, which then belongs to the caller.
std::vector<Idea> LateIdeas() {
    return {
        {"pantry", "a detour that pays", FIRST_PLUS, Proof::IGNORED, DrawPantry},
        {"the guard", "the near place swallows shots, the far one doesn't", FIRST_BLACK_HOLE, Proof::HARMLESS,
         DrawGuard},
        {"the shaft", "what lies at its end cuts both halves", FIRST_THUNDER, Proof::IGNORED, DrawShaft},
        {"digging in the frost", "each hole thaws the next layer", FIRST_FROST, Proof::HARMLESS, DrawFrost},
        {"bumper roof", "straight ahead comes back: go around", FIRST_BUMPER, Proof::HARMLESS,
         DrawBumperRoof},
        {"the mirror", "a turned bumper shoots for you", 275, Proof::HARMLESS, DrawMirror},
        {"the fuse", "bombs light bombs", FIRST_BOMB, Proof::IGNORED, DrawFuse},
        {"bomb behind bumpers", "a bounce reaches the treasure", 341, Proof::IGNORED, DrawBombBehindBumpers},
        {"fell the tree", "one strike at the foot takes trunk and branches", FIRST_COLUMN_THUNDER,
         Proof::IGNORED, DrawTree},
        {"the hard nut", "a mixed heap isn't for the hands", FIRST_BIG_BOMB, Proof::IGNORED, DrawHardNut},
        {"relay", "first the row, then the bombs, then the rest", 461, Proof::IGNORED, DrawRelay},
        {"lightning pulls the nail", "the row matters, not the place", 500, Proof::IGNORED,
         DrawLightningNail},
        {"frozen fuse", "first thaw, then light", 600, Proof::IGNORED, DrawFrozenFuse},
        {"locked shaft", "open the lock to reach the tool", 800, Proof::IGNORED, DrawLockedShaft},
        {"keep the bomb", "later it takes three times as much", 900, Proof::IGNORED, DrawKeepTheBomb},
        {"dear short cut", "the short way costs shots, the long one gives some", 1000, Proof::IGNORED,
         DrawShortCut},
        {"false twins", "both halves look alike, but one is nailed", 1200, Proof::HARMLESS, DrawTwins},
        {"island hopping", "each island opens the view to the next", 1400, Proof::CLOSED, DrawIslands},
    };
}

} // namespace orbrush::levels
