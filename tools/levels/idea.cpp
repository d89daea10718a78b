#include "tools/levels/idea.h"

#include "tools/levels/ideas/early.h"
#include "tools/levels/ideas/late.h"

#include <algorithm>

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

} // namespace orbrush::levels
