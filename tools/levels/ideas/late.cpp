#include "tools/levels/ideas/late.h"

#include <algorithm>

namespace orbrush::levels {

std::vector<Idea> LateIdeas() {
    std::vector<Idea> ideas;
    for (auto family :
         {StoreIdeas, HangingIdeas, ShaftIdeas, FrostIdeas, BumperIdeas, FuseIdeas, LightningIdeas})
        for (Idea& idea : family())
            ideas.push_back(std::move(idea));
    std::stable_sort(ideas.begin(), ideas.end(),
                     [](const Idea& a, const Idea& b) { return a.firstLevel < b.firstLevel; });
    return ideas;
}

} // namespace orbrush::levels
