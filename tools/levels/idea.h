#pragma once

#include "engine/base/random.h"
#include "tools/levels/canvas.h"

#include <string>
#include <utility>
#include <vector>

namespace orbrush::levels {

/// How it is shown that an idea matters: players play the same board with the idea switched off.
enum class Proof {
    IGNORED,  // the helping pieces have no effect: more shots are needed
    HARMLESS, // the obstacles are plain bubbles: fewer shots are needed
    CLOSED,   // the clever way is shut: more shots are needed
    BLIND,    // the same board, for somebody who can't bounce, swap or plan ahead: more shots are needed
};

/// How far an idea has grown since the players met it.
enum class Stage { ALONE = 1, TURNED, OBSTRUCTED, KEY, FALSE_FRIEND };

struct Mood;

/// Which of its world's figures a board hangs from, may carry, and shows at the end of the world.
struct Face {
    int roof = 0, pendant = 0, treasure = 0;
};

/// What an idea may choose from when it draws a board.
struct Brief {
    Random& random;
    int level; // pieces that the players don't know yet must not be used
    Stage stage;
    int rows;                   // about how high; 8 can be seen at a time
    int colors;                 // the first ones of the palette that may be used
    std::vector<int> palette;   // the six colours in this level's order
    bool finale;                // the last level of a world: the idea in the whole width
    const Mood* mood = nullptr; // of its world; without it an idea draws with the pieces of all
    Face face = {};
};

/// A bubble whose colour the maker chooses, so that areas of 3 to 8 arise. Never written to a file.
constexpr int ANY_COLOR = -2;
/// The same with a content: frost (4), a chain (25), a plus (2), a minus (3), changing colours (30) ...
constexpr int AnyColorWith(int content) {
    return ANY_COLOR - content * 100;
}

/// An idea, drawn but not yet dressed: what holds, what hangs, where the way in is.
struct Sketch {
    Canvas canvas;                             // ids as in the grid files, and ANY_COLOR
    std::vector<Spot> keys;                    // cells that nobody repaints or removes
    std::vector<Spot> birds;                   // plain cells where the idea frees birds, the best place first
    std::vector<std::pair<Spot, int>> counter; // what differs on the counter-board; empty for Proof::BLIND
    int colors = 6;         // for the cells of any colour: fewer when the idea keeps one for itself
    bool isLayered = false; // a colour a row, so that what isn't in rows stands out
};

/// One way to make a level worth playing. Every call draws another board: length, side, place of the way in,
/// number of parts. The maker turns half of them left to right, repaints, and proves that the idea matters.
struct Idea {
    std::string name;
    std::string discovery; // what the players find out, in a sentence
    int firstLevel;
    Proof proof;
    Sketch (*draw)(const Brief& brief);
};

/// All ideas, in the order in which players meet them. Each file of tools/levels/ideas/ adds its own.
const std::vector<Idea>& AllIdeas();
bool IsIdea(const std::string& name);
/// An unknown name is an error.
const Idea* FindIdea(const std::string& name);

/// From afar, so that they shouldn't be neighbours.
bool LookAlike(const Idea& one, const Idea& other);
/// Its boards may need a bounce: that is what they are about.
bool IsAboutBounces(const Idea& idea);
/// Its boards often keep even the good player busy for a while, and others stay in the game: for hard levels.
bool LastsLong(const Idea& idea);
/// The half of a board falls at once: for feasts and the ends of worlds.
bool FallsFar(const Idea& idea);

} // namespace orbrush::levels
