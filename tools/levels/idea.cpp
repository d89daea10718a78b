#include "tools/levels/idea.h"

#include "tools/levels/ideas/early.h"

namespace orbrush::levels {

const std::vector<Idea>& AllIdeas() {
    static const std::vector<Idea> ideas = EarlyIdeas();
    return ideas;
}

} // namespace orbrush::levels
