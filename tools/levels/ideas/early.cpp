#include "tools/levels/ideas/early.h"

namespace orbrush::levels {

std::vector<Idea> EarlyIdeas() {
    return {
        {"cut the rope", "a thin strand holds half the board", 11, Proof::CLOSED, DrawRope},
        {"two ropes", "one cut swings, the second drops", 40, Proof::CLOSED, DrawTwoRopes},
        {"over the roof", "the wall leads behind things", 50, Proof::BLIND, DrawOverTheRoof},
        {"two ways", "both lead there, one is much shorter", 60, Proof::CLOSED, DrawTwoWays},
        {"pull the rug", "the top row holds everything", 55, Proof::CLOSED, DrawRug},
        {"the right order", "each colour opens the next", 6, Proof::BLIND, DrawRightOrder},
        {"wait with it", "the waiting bubble is the right one", 4, Proof::BLIND, DrawWaitWithIt},
        {"the loud and the quiet", "the biggest group frees nobody", 70, Proof::CLOSED, DrawLoudAndQuiet},
        {"last of its colour", "a colour that is gone never comes again", 110, Proof::CLOSED,
         DrawLastOfItsColor},
        {"falling picture", "hat, then head, then coat", 15, Proof::CLOSED, DrawPicture},
        {"stairs", "each step opens the angle to the next", 90, Proof::CLOSED, DrawStairs},
        {"blank curtain", "what can't be matched can be dropped", 12, Proof::HARMLESS, DrawCurtain},
        {"two for one", "one shot, two areas", 14, Proof::IGNORED, DrawTwoForOne},
        {"cage", "loosen first, then open", 21, Proof::HARMLESS, DrawCage},
        {"the right moment", "look at the lock each turn", 24, Proof::IGNORED, DrawRightMoment},
        {"its own colour", "the shot chooses what goes", 35, Proof::IGNORED, DrawItsOwnColor},
        {"the nail", "cut, and it still hangs", 41, Proof::HARMLESS, DrawNail},
        {"let it fall", "don't pop what bites: cut above", 44, Proof::HARMLESS, DrawLetItFall},
    };
}

} // namespace orbrush::levels
