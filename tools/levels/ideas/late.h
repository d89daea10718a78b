#pragma once

#include "tools/levels/idea.h"

namespace orbrush::levels {

/// The second half of the ideas, from the pantry to the islands.
std::vector<Idea> LateIdeas();

// One family a file.
std::vector<Idea> StoreIdeas();   // bubbles that give or take shots
std::vector<Idea> HangingIdeas(); // guards, twins, islands
std::vector<Idea> ShaftIdeas();
std::vector<Idea> FrostIdeas();
std::vector<Idea> BumperIdeas();
std::vector<Idea> FuseIdeas();
std::vector<Idea> LightningIdeas();

} // namespace orbrush::levels
