/*
 * Gathers mistakes in `waiting` until TakeNew filters and words them. Places run outwards, so
 * dropping the last one gives the same mistake seen one template further in; AddRequired and
 * HasInner both rest on this.
 */
#include "engine/scene/mistakes.h"

#include <utility>

namespace orbrush {

void Mistakes::Add(Places places, std::string problem) {
    waiting.push_back({std::move(places), std::move(problem)});
}

void Mistakes::AddRequired(Places places, std::string problem, bool isSet) {
    if (!isSet)
        return Add(std::move(places), std::move(problem));
    // A reference set at {A, B} excuses {A}, but not another use {A, C} that leaves it unset.
    while (places.size() > 1) {
        places.pop_back();
        leftToUsers.insert({places, problem});
    }
}

/// Whether the same mistake shows already in a template further in, which this one uses.
bool Mistakes::HasInner(const std::set<Mistake>& all, const Mistake& mistake) {
    Mistake inner = mistake;
    while (!inner.places.empty()) {
        inner.places.pop_back();
        if (all.contains(inner))
            return true;
    }
    return false;
}

std::vector<std::string> Mistakes::TakeNew() {
    std::vector<Mistake> found = std::exchange(waiting, {});
    std::erase_if(found, [&](const Mistake& mistake) { return leftToUsers.contains(mistake); });
    // Excused mistakes are gone by now, so they can't hide those of their users. Adding the whole
    // batch first makes its order irrelevant.
    std::set<Mistake> known = taken;
    known.insert(found.begin(), found.end());

    std::vector<std::string> lines;
    for (const Mistake& mistake : found) {
        if (HasInner(known, mistake) || !taken.insert(mistake).second)
            continue;
        std::string line = mistake.places.empty() ? "" : mistake.places.back() + ": ";
        line += mistake.problem;
        if (mistake.places.size() > 1)
            line += " (in " + mistake.places.front() + ")";
        lines.push_back(std::move(line));
    }
    return lines;
}

} // namespace orbrush
