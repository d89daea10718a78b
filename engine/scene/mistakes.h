#pragma once

#include <set>
#include <string>
#include <vector>

namespace orbrush {

/// Where a mistake shows: the line itself, then the line that uses the template it stands in, and so on
/// outwards.
using Places = std::vector<std::string>;

/// Collects what is wrong with the templates. One mistake shows wherever its template is used; it is listed
/// once, at the innermost template that is wrong by itself.
class Mistakes {
public:
    void Add(Places places, std::string problem);
    /// A reference that a component can't do without. A template that leaves it to those that use it is no
    /// mistake, as long as one of them sets it; then those that don't are.
    void AddRequired(Places places, std::string problem, bool isSet);

    /// Those that were not taken before, each with the author's line first.
    std::vector<std::string> TakeNew();

private:
    struct Mistake {
        Places places;
        std::string problem;
        auto operator<=>(const Mistake&) const = default;
    };
    static bool HasInner(const std::set<Mistake>& all, const Mistake& mistake);

    std::vector<Mistake> waiting; // in the order in which they were found
    std::set<Mistake> taken;
    std::set<Mistake> leftToUsers;
};

} // namespace orbrush
