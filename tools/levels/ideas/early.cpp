/*
 * Builds one table of level ideas and returns it by value, so each call makes a fresh list that
 * the caller may change. An entry joins a name and a short hint with a number, a Proof value and a
 * drawing function. The drawing function goes to DrawWithTwist as a template argument, so the
 * table holds a wrapper compiled for just that function.
 */
#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/twists.h"
#include "tools/levels/pieces.h"

namespace orbrush::levels {

std::vector<Idea> EarlyIdeas() {
    // Callers get the entries in this order, which the numbers don't follow: 60 stands before 55,
    // and 6 before 4. Where the number is a FIRST_ constant, the entry moves along when that
    // constant changes. DrawPictureAbove has no entry, as it serves other ideas.
    return {
        {"cut the rope", "a thin strand holds half the board", 11, Proof::CLOSED, DrawWithTwist<DrawRope>},
        {"two ropes", "one cut swings, the second drops", 40, Proof::CLOSED, DrawWithTwist<DrawTwoRopes>},
        {"over the roof", "the wall leads behind things", 50, Proof::BLIND, DrawWithTwist<DrawOverTheRoof>},
        {"two ways", "both lead there, one is much shorter", 60, Proof::CLOSED, DrawWithTwist<DrawTwoWays>},
        {"pull the rug", "the top row holds everything", 55, Proof::CLOSED, DrawWithTwist<DrawRug>},
        {"the right order", "each colour opens the next", 6, Proof::BLIND, DrawWithTwist<DrawRightOrder>},
        {"wait with it", "the waiting bubble is the right one", 4, Proof::BLIND,
         DrawWithTwist<DrawWaitWithIt>},
        {"the loud and the quiet", "the biggest group frees nobody", 70, Proof::CLOSED,
         DrawWithTwist<DrawLoudAndQuiet>},
        {"last of its colour", "a colour that is gone never comes again", 110, Proof::CLOSED,
         DrawWithTwist<DrawLastOfItsColor>},
        {"falling picture", "hat, then head, then coat", 15, Proof::CLOSED, DrawWithTwist<DrawPicture>},
        {"stairs", "each step opens the angle to the next", 90, Proof::CLOSED, DrawWithTwist<DrawStairs>},
        {"blank curtain", "what can't be matched can be dropped", FIRST_BLANK, Proof::HARMLESS,
         DrawWithTwist<DrawCurtain>},
        {"two for one", "one shot, two areas", FIRST_DOUBLE, Proof::IGNORED, DrawWithTwist<DrawTwoForOne>},
        {"cage", "loosen first, then open", FIRST_CHAIN, Proof::HARMLESS, DrawWithTwist<DrawCage>},
        {"the right moment", "look at the lock each turn", FIRST_CHANGING, Proof::IGNORED,
         DrawWithTwist<DrawRightMoment>},
        {"its own colour", "the shot chooses what goes", FIRST_MUSHROOM, Proof::IGNORED,
         DrawWithTwist<DrawItsOwnColor>},
        {"the nail", "cut, and it still hangs", FIRST_SHELL, Proof::HARMLESS, DrawWithTwist<DrawNail>},
        {"let it fall", "don't pop what bites: cut above", FIRST_MINUS, Proof::HARMLESS,
         DrawWithTwist<DrawLetItFall>},
    };
}

} // namespace orbrush::levels
