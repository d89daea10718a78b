#include "tools/levels/worlds.h"

#include "game/core/kinds/bubble_ids.h"
#include "tools/levels/curve.h"
#include "tools/levels/pieces.h"

#include <algorithm>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {

const std::vector<Mood>& AllMoods() {
    using enum Pattern;
    static const std::vector<Mood> moods = {
        {"hanging gardens",
         {"cut the rope", "fell the tree", "let it fall"},
         {BLOBS, COLUMNS},
         0,
         {AnyColorWith(BubbleSpecialIds::MINUS_ONE_BUBBLE)}},
        {"caves", {"the shaft", "the hard nut", "pull the rug"}, {BLOBS, SLANTS}, 0, {BubbleIds::IRON}},
        {"harbour", {"over the roof", "island hopping", "two ways"}, {ROWS, BLOBS}, 0},
        {"lantern feast", {"the fuse", "relay", "keep the bomb"}, {RINGS, BLOBS}, -1, {BubbleIds::BOMB}},
        {"toy box", {"falling picture", "blank curtain", "false twins"}, {BLOBS, COLUMNS}, 0, {}, true},
        {"clockwork",
         {"the right moment", "the right order", "wait with it"},
         {RINGS, ROWS},
         0,
         {AnyColorWith(BubbleSpecialIds::CHANGING)}},
        {"treasure hunt",
         {"cage", "pantry", "locked shaft"},
         {BLOBS, RINGS},
         0,
         {AnyColorWith(BubbleSpecialIds::ChainBubble)}},
        {"ice palace",
         {"digging in the frost", "frozen fuse", "last of its colour"},
         {SLANTS, BLOBS},
         0,
         {AnyColorWith(BubbleSpecialIds::FROSTY_BUBBLE)}},
        {"thunder hills",
         {"the nail", "lightning pulls the nail", "stairs"},
         {ROWS, SLANTS},
         0,
         {BubbleIds::THUNDER, BubbleIds::THUNDER_VERTICAL}},
        {"hall of mirrors",
         {"bumper roof", "the mirror", "bomb behind bumpers"},
         {COLUMNS, SLANTS},
         0,
         {},
         false,
         true},
        {"spider's web",
         {"two ropes", "the guard", "dear short cut"},
         {SLANTS, BLOBS},
         0,
         {BubbleIds::BLACKHOLE}},
        {"market day",
         {"two for one", "its own colour", "the loud and the quiet"},
         {BLOBS, ROWS},
         1,
         {BubbleIds::MUSHROOM}},
    };
    return moods;
}

bool Shows(const Mood& mood, const std::string& idea) {
    return std::ranges::find(mood.leads, idea) != mood.leads.end();
}

bool PractisesBounces(const Mood& mood) {
    return std::ranges::any_of(mood.leads,
                               [](const std::string& idea) { return IsAboutBounces(*FindIdea(idea)); });
}

bool MayNeedBounces(const Mood& mood, const Idea& idea) {
    return IsAboutBounces(idea) && PractisesBounces(mood);
}

int LeastOfMood(const World& world, int firstLevel) {
    const auto known = std::ranges::count_if(world.mood->leads, [&](const std::string& idea) {
        const Idea* found = FindIdea(idea);
        return found->firstLevel <= firstLevel && !IsNewPiece(*found, firstLevel);
    });
    constexpr int LEAST[] = {0, 3, 4, 10};
    const int levels = std::min(WORLD, LEVELS + 1 - firstLevel); // the last world is short
    return LEAST[known] * levels / WORLD;
}

std::vector<World> ReadWorlds(const std::string& sources) {
    const std::string path = sources + "/worlds.csv";
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error(path + ": can't be read");
    std::vector<World> worlds;
    std::string line;
    std::getline(file, line); // the names of the columns
    for (int number = 2; std::getline(file, line); ++number) {
        auto fail = [&](const std::string& what) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + what);
        };
        std::istringstream words(line);
        std::string level, mood, lead;
        std::getline(std::getline(std::getline(words, level, ','), mood, ','), lead);
        const auto found = std::ranges::find(AllMoods(), mood, &Mood::name);
        if (level != std::to_string(worlds.size() * WORLD + 1))
            fail("the next world begins with level " + std::to_string(worlds.size() * WORLD + 1));
        if (found == AllMoods().end())
            fail("there is no mood \"" + mood + "\"");
        if (std::ranges::find(found->leads, lead) == found->leads.end())
            fail("\"" + lead + "\" doesn't belong to " + mood);
        worlds.push_back({&*found, FindIdea(lead)});
    }
    if (worlds.size() * WORLD < LEVELS)
        throw std::runtime_error(path + ": there are too few worlds");
    return worlds;
}

} // namespace orbrush::levels
