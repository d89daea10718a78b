#include "tools/levels/journey.h"

#include "tools/levels/pieces.h"
#include "tools/levels/worlds.h"

#include <algorithm>

namespace orbrush::levels {
namespace {

using Ideas = std::vector<const Idea*>;

/// The players know what the idea is made of, and it isn't just resting.
bool IsReady(const Idea& idea, int level) {
    return idea.firstLevel <= level && !IsNewPiece(idea, level);
}

bool LooksLikeOneOf(const Idea& idea, const Ideas& others) {
    return std::ranges::any_of(others, [&](const Idea* other) { return other && LookAlike(idea, *other); });
}

class Planner {
public:
    Planner(std::vector<World> worlds, uint64_t seed, const IdeasByLevel& byHand, const IdeasByLevel& drawn,
            const IdeasByLevel& failed)
        : byHand(byHand), drawn(drawn), failed(failed), random(seed), worlds(std::move(worlds)) {}

    std::vector<LevelPlan> Plan() {
        std::vector<LevelPlan> plans;
        for (int level = 1; level <= LEVELS; ++level) {
            if (level % WORLD == 1)
                EnterWorld(worlds.at(size_t(level / WORLD)), level);
            LevelPlan plan;
            plan.level = level;
            plan.effort = efforts[size_t(level)];
            plan.isEnd = IsEndOfWorld(level);
            plan.isGrand = plan.isEnd || level % BOSSES == 0;
            plan.mood = level <= FIRST_LESSONS ? nullptr : mood;
            plan.practisesBounces = PractisesBounces(*mood);
            plan.lead = lead;
            plan.idea = ChooseIdea(level, plan.effort == Effort::HARD);
            if (plan.idea && !FixedIdea(level))
                plan.others = ChooseOthers(plan);
            Shape(plan);
            if (plan.idea)
                usedAt[plan.idea] = level, ++inWorld[plan.idea];
            previous = plan.idea;
            plans.push_back(plan);
        }
        KeepNeighboursApart(plans);
        NameNearby(plans);
        return plans;
    }

private:
    /// The mood and the leading idea are settled; the mood's others follow.
    void EnterWorld(const World& world, int level) {
        mood = world.mood;
        lead = world.lead;
        inWorld.clear();
        second = third = nullptr;
        for (const std::string& name : mood->leads)
            if (const Idea* idea = FindIdea(name); idea != lead && IsReady(*idea, level))
                (second ? third : second) = idea;
        if (third && LastUse(*third) < LastUse(*second))
            std::swap(second, third);
    }

    /// What a level must show, whatever its world: what somebody drew, or a new piece.
    const Idea* FixedIdea(int level) const {
        if (level <= FIRST_LESSONS)
            return nullptr;
        const auto hand = byHand.find(level);
        return hand != byHand.end() ? FindIdea(hand->second) : IdeaOfPiece(level);
    }

    /// What a finished level shows; it may well stay as it is.
    const Idea* DrawnIdea(int level) const {
        const auto there = drawn.find(level);
        return level > FIRST_LESSONS && there != drawn.end() ? FindIdea(there->second) : nullptr;
    }

    /// What a later level of this world will show, as far as one can know.
    const Idea* ExpectedIdea(int level) const {
        if (const Idea* fixed = FixedIdea(level))
            return fixed;
        return IsEndOfWorld(level) && IsReady(*lead, level) ? lead : DrawnIdea(level);
    }

    const Idea* ChooseIdea(int level, bool isHard) {
        if (const Idea* fixed = FixedIdea(level); fixed || level <= FIRST_LESSONS)
            return fixed;
        LookAhead(level);
        const Idea *next = ExpectedIdea(level + 1), *kept = DrawnIdea(level);
        const Ideas neighbours = {previous, DrawnIdea(level - 1), next};

        // The end of a world shows its leading idea if that gives a good board; both it and a feast let much
        // fall.
        if (IsEndOfWorld(level) && IsReady(*lead, level) && !HasFailed(*lead, level))
            return lead;
        if (IsEndOfWorld(level))
            return AnyFallingFar(level, neighbours);

        if (kept && Fits(*kept, level, neighbours) && (!IsFeast(level) || FallsFar(*kept)))
            return kept;
        // Nobody meets an idea in a hard level.
        const auto isPossible = [&](const Idea& idea) {
            return !HasFailed(idea, level) && (!isHard || (LastUse(idea) && LastsLong(idea))) &&
                   (!IsAboutBounces(idea) || PractisesBounces(*mood)) &&
                   (!IsFeast(level) || FallsFar(idea)) &&
                   !(efforts[size_t(level)] == Effort::EASY && IsAboutBounces(idea));
        };
        for (const Idea* own : IdeasOfRole(level))
            if (own && isPossible(*own) && Fits(*own, level, neighbours) && !LooksLikeOneOf(*own, soon))
                return own;
        const Idea* idea = LongestUnused(level, {lead, second, third, previous, next}, isPossible);
        return idea ? idea : AnyFallingFar(level, neighbours);
    }

    bool HasFailed(const Idea& idea, int level) const {
        const auto found = failed.find(level);
        return found != failed.end() && found->second == idea.name;
    }

    /// The mood's ideas in the order in which the level wants them; none for what comes by from other worlds.
    Ideas IdeasOfRole(int level) const {
        constexpr char ROLES[] = "LFSTFLFSTFLFSTFLSFTLFSTL";
        // What showed the idea of another world and has to change shows one of its own.
        const auto changes = failed.find(level);
        const bool wasGuest = changes != failed.end() && !Shows(*mood, changes->second);
        switch (wasGuest ? 'T' : ROLES[(level - 1) % WORLD]) {
        case 'L':
            return {lead, second, third};
        case 'S':
            return {second, third, lead};
        case 'T':
            return {third, second, lead};
        default:
            return {};
        }
    }

    /// Whether an idea can stand here, beside its neighbours and what is settled nearby.
    bool Fits(const Idea& idea, int level, const Ideas& neighbours) const {
        if (LooksLikeOneOf(idea, neighbours))
            return false;
        const bool isEnd = IsEndOfWorld(level);
        const bool comesAtEnd = &idea == lead && !isEnd; // once more, so that must have room
        const auto uses = inWorld.find(&idea);
        if ((uses == inWorld.end() ? 0 : uses->second) + comesAtEnd >= MOST_OF_ONE_IDEA)
            return false;
        if (isEnd)
            return true;
        const int toEnd = WORLD - level % WORLD;
        if (WasSeenLately(idea, level) || (comesAtEnd && toEnd <= PAUSE))
            return false;
        for (int next = level + 1; next <= level + PAUSE; ++next)
            if (const Idea* fixed = FixedIdea(next); fixed && LookAlike(idea, *fixed))
                return false;
        return true;
    }

    void LookAhead(int level) {
        soon.clear();
        for (int next = level + 1; next <= level + PAUSE; ++next)
            soon.push_back(ExpectedIdea(next));
    }

    /// Two that may stand in for the level's idea.
    Ideas ChooseOthers(const LevelPlan& plan) {
        Ideas others;
        const Ideas but = {lead, second, third, previous, plan.idea};
        const auto suits = [&](const Idea& idea) {
            return (plan.effort != Effort::HARD || LastsLong(idea)) &&
                   (!IsAboutBounces(idea) || PractisesBounces(*mood));
        };
        if (plan.isEnd && plan.idea == lead)
            return others;
        for (int i = 0; i < 2; ++i)
            if (const Idea* other = plan.isEnd || IsFeast(plan.level) ? AnyFallingFar(plan.level, but)
                                                                      : LongestUnused(plan.level, but, suits))
                others.push_back(other);
        return others;
    }

    /// Nobody stands in for an idea with that of a neighbour, as it is planned or as it is drawn.
    void KeepNeighboursApart(std::vector<LevelPlan>& plans) const {
        for (size_t i = FIRST_LESSONS + 1; i < plans.size(); ++i) {
            LevelPlan &plan = plans[i], &before = plans[i - 1];
            std::erase(before.others, plan.idea);
            for (const Idea* neighbour : {before.idea, DrawnIdea(plan.level - 1), DrawnIdea(plan.level + 1)})
                std::erase(plan.others, neighbour);
        }
    }

    static void NameNearby(std::vector<LevelPlan>& plans) {
        constexpr int AROUND = 8;
        for (LevelPlan& plan : plans)
            for (int level = std::max(plan.level - AROUND, FIRST_LESSONS + 1);
                 level <= std::min(plan.level + AROUND, LEVELS); ++level)
                if (level != plan.level)
                    plan.nearby.push_back(plans[size_t(level) - 1].idea);
    }

    /// The level that showed an idea last; 0 for none.
    int LastUse(const Idea& idea) const {
        const auto use = usedAt.find(&idea);
        return use == usedAt.end() ? 0 : use->second;
    }

    bool WasSeenLately(const Idea& idea, int level) const {
        return std::ranges::any_of(usedAt, [&](const auto& use) {
            return level - use.second <= PAUSE && LookAlike(idea, *use.first);
        });
    }

    /// Chance has a part in it. Null when there is no such idea.
    template <typename Want> const Idea* LongestUnused(int level, const Ideas& but, Want isWanted) {
        const Idea* best = nullptr;
        float bestRank = -1;
        for (const Idea& idea : AllIdeas()) {
            if (!IsReady(idea, std::max(level, FIRST_LESSONS + 1)) || !isWanted(idea) ||
                std::ranges::find(but, &idea) != but.end())
                continue;
            const bool isClose = WasSeenLately(idea, level) || LooksLikeOneOf(idea, soon);
            const float rank =
                float(level - LastUse(idea)) * random.Range(0.7f, 1.0f) * (isClose ? 0.01f : 1.0f);
            if (rank > bestRank) {
                bestRank = rank;
                best = &idea;
            }
        }
        return best;
    }
    const Idea* LongestUnused(int level, const Ideas& but) {
        return LongestUnused(level, but, [](const Idea&) { return true; });
    }
    /// One with which much falls, or any other while the players know none.
    const Idea* AnyFallingFar(int level, const Ideas& but) {
        const Idea* idea = LongestUnused(level, but, FallsFar);
        return idea ? idea : LongestUnused(level, but);
    }

    /// How hard and how big a level is, once its idea is chosen.
    void Shape(LevelPlan& plan) {
        const Reach& reach = ReachOf(plan.level);
        bool isHard = plan.effort == Effort::HARD, isEasy = plan.effort == Effort::EASY;
        plan.winRate = isEasy ? reach.easy : !isHard ? reach.medium : plan.isEnd ? reach.end : reach.hard;
        plan.pattern = mood->patterns[size_t(random.Range(0, 3) == 0)];
        plan.colors = isEasy   ? reach.leastColors
                      : isHard ? reach.mostColors
                               : random.Range(reach.leastColors, reach.mostColors + 1);
        plan.colors = std::clamp(plan.colors + mood->moreColors, reach.leastColors, reach.mostColors);
        float third = (reach.greatestNeed - reach.leastNeed) / 3;
        int step = int(plan.effort) - 1;
        plan.leastNeed = reach.leastNeed + third * float(step) * 0.8f;
        plan.greatestNeed = plan.leastNeed + third * 1.4f;
        plan.rows = reach.rows + step + random.Range(-1, 2) + (plan.isGrand || IsFeast(plan.level) ? 3 : 0);
        if (isHard) { // it takes its time
            plan.leastNeed = 17;
            plan.greatestNeed = 22;
            plan.rows += 3;
        }
        plan.fall = plan.isGrand || IsFeast(plan.level) ? 46 : plan.level < 40 ? 15 : 20;
        if (!plan.idea)
            return;
        // What somebody drew is a riddle: shots for a stroll would let it be won by accident.
        if (isEasy && byHand.count(plan.level) && !BringsNewPiece(plan.level)) {
            plan.effort = Effort::MEDIUM;
            plan.winRate = reach.medium;
        }
        // An idea grows with the journey, from its own first level on.
        int furthest = std::min(int(reach.stage), 1 + (plan.level - plan.idea->firstLevel) / 60);
        int stage = isEasy   ? random.Range(1, furthest)
                    : isHard ? furthest
                             : random.Range(furthest - 1, furthest + 1);
        plan.stage = Stage(std::max(1, stage));
    }

    const IdeasByLevel &byHand, &drawn, &failed;
    Random random;
    std::vector<World> worlds;
    const std::vector<Effort> efforts = PlanEfforts();
    std::map<const Idea*, int> usedAt;  // the last level that shows it
    std::map<const Idea*, int> inWorld; // levels so far
    Ideas soon;                         // what the levels after the last one with a free choice show already
    const Mood* mood = nullptr;
    const Idea *lead = nullptr, *second = nullptr, *third = nullptr; // null while too few are known
    const Idea* previous = nullptr;                                  // of the level before
};

} // namespace

std::vector<LevelPlan> PlanJourney(const std::string& sources, uint64_t seed, const IdeasByLevel& byHand,
                                   const IdeasByLevel& drawn, const IdeasByLevel& failed) {
    return Planner(ReadWorlds(sources), seed, byHand, drawn, failed).Plan();
}

} // namespace orbrush::levels
