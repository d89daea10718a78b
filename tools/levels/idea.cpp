#include "tools/levels/idea.h"

#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/late.h"

#include <algorithm>
#include <stdexcept>

namespace orbrush::levels {

const std::vector<Idea>& AllIdeas() {
    static const std::vector<Idea> ideas = [] {
        std::vector<Idea> all = EarlyIdeas();
        for (Idea& idea : LateIdeas())
            all.push_back(std::move(idea));
        std::stable_sort(all.begin(), all.end(),
                         [](const Idea& a, const Idea& b) { return a.firstLevel < b.firstLevel; });
        return all;
    }();
    return ideas;
}

bool IsIdea(const std::string& name) {
    return std::ranges::find(AllIdeas(), name, &Idea::name) != AllIdeas().end();
}

const Idea* FindIdea(const std::string& name) {
    for (const Idea& idea : AllIdeas())
        if (idea.name == name)
            return &idea;
    throw std::runtime_error("there is no idea \"" + name + "\"");
}

bool LookAlike(const Idea& one, const Idea& other) {
    constexpr std::pair<const char*, const char*> ALIKE[] = {{"the fuse", "frozen fuse"},
                                                             {"the shaft", "locked shaft"}};
    return one.name == other.name || std::ranges::any_of(ALIKE, [&](const auto& pair) {
               return (one.name == pair.first && other.name == pair.second) ||
                      (one.name == pair.second && other.name == pair.first);
           });
}

bool IsAboutBounces(const Idea& idea) {
    constexpr const char* IDEAS[] = {"over the roof", "the mirror", "bomb behind bumpers"};
    return std::ranges::find(IDEAS, idea.name) != std::end(IDEAS);
}

bool LastsLong(const Idea& idea) {
    constexpr const char* IDEAS[] = {
        "cage",         "pull the rug",  "let it fall",     "digging in the frost",     "false twins",
        "frozen fuse",  "relay",         "wait with it",    "lightning pulls the nail", "two ways",
        "locked shaft", "fell the tree", "the right moment"};
    return std::ranges::find(IDEAS, idea.name) != std::end(IDEAS);
}

bool FallsFar(const Idea& idea) {
    constexpr const char* IDEAS[] = {
        "cut the rope",  "pull the rug", "two for one", "its own colour",
        "fell the tree", "the shaft",    "the fuse",    "lightning pulls the nail"};
    return std::ranges::find(IDEAS, idea.name) != std::end(IDEAS);
}

} // namespace orbrush::levels
