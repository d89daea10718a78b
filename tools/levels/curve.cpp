#include "tools/levels/curve.h"

#include <algorithm>
#include <vector>

namespace orbrush::levels {
namespace {

struct Kind {
    Idea idea;
    int level; // where it comes first: for most, where the game explains it
    const char* name;
};
constexpr Kind KINDS[] = {
    {Idea::BLANK, 12, "blank"},        {Idea::DOUBLE, 14, "double"},    {Idea::CHAIN, 21, "chain"},
    {Idea::STAR, 24, "star"},          {Idea::CAGE, 27, "cage"},        {Idea::MUSHROOM, 35, "mushroom"},
    {Idea::SHELL, 41, "shell"},        {Idea::MINUS, 44, "minus"},      {Idea::PLUS, 75, "plus"},
    {Idea::HOLE, 90, "hole"},          {Idea::THUNDER, 151, "thunder"}, {Idea::FROST, 201, "frost"},
    {Idea::BUMPER, 261, "bumper"},     {Idea::BOMB, 321, "bomb"},       {Idea::COLUMN, 381, "column"},
    {Idea::BIG_BOMB, 441, "big bomb"},
};
constexpr int HAND_MADE = 20;

bool IsBoss(int level) {
    return level % 24 == 0 || level % 50 == 0;
}

const Kind* IntroducedAt(int level) {
    for (const Kind& kind : KINDS)
        if (kind.level == level)
            return &kind;
    return nullptr;
}

/// A fresh kind comes back soon after its first level, so that it is learnt.
const Kind* PractisedAt(int level) {
    for (const Kind& kind : KINDS)
        if (level == kind.level + 2 || level == kind.level + 5)
            return &kind;
    return nullptr;
}

/// Deals the recipes like cards, so that no drawing comes back before the others had their turn.
const NamedRecipe* DealRecipe(int level, uint64_t seed) {
    const auto& recipes = Recipes();
    int count = int(recipes.size()), deal = level / count;
    Random random(seed * 7919 + uint64_t(deal));
    std::vector<const NamedRecipe*> cards;
    for (const NamedRecipe& recipe : recipes)
        cards.push_back(&recipe);
    for (int n = count; n > 1; --n)
        std::swap(cards[size_t(n - 1)], cards[size_t(random.Range(0, n))]);
    // Two of a kind side by side move apart.
    for (int i = 1; i < count; ++i)
        for (int other = 0; other < count && cards[size_t(i)]->draw == cards[size_t(i - 1)]->draw; ++other)
            std::swap(cards[size_t(i)], cards[size_t((i + other + 1) % count)]);
    const NamedRecipe* card = cards[size_t(level % count)];
    for (int i = 0; card->firstLevel > level; ++i)
        card = cards[size_t(i)];
    return card;
}

} // namespace

std::string NameOf(Idea idea) {
    for (const Kind& kind : KINDS)
        if (kind.idea == idea)
            return kind.name;
    return "";
}

/// The curve breathes: bosses are hard, after every hard level comes an easy one, and what is new is easy.
Category CategoryOf(int level) {
    if (level <= 10 || IntroducedAt(level))
        return EASY;
    if (IsBoss(level))
        return HARD;
    auto isHard = [](int l) {
        // Few hard levels at first, then up to three in twelve.
        static constexpr int EARLY[] = {7}, LATER[] = {3, 7, 10};
        if (l <= 30 || IntroducedAt(l))
            return false;
        if (IsBoss(l))
            return true;
        if (IsBoss(l + 1) || IsBoss(l - 1))
            return false;
        if (l < 150)
            return l % 12 == EARLY[0];
        return l % 12 == LATER[0] || l % 12 == LATER[1] ||
               (l >= 600 && l % 12 == LATER[2] && l / 12 % 2 == 0);
    };
    if (isHard(level - 1))
        return EASY;
    if (isHard(level))
        return HARD;
    return level % 12 == 2 || level % 12 == 5 || level % 12 == 9 || (level < 100 && level % 2) ? EASY
                                                                                               : MEDIUM;
}

float WinRate(int level, Category category) {
    if (level <= 10)
        return 0.99f;
    if (level <= 30 && category != HARD)
        return category == EASY ? 0.95f : 0.8f; // friends first
    return category == EASY ? 0.91f : category == MEDIUM ? 0.71f : 0.42f;
}

LevelPlan PlanLevel(int level, uint64_t seed) {
    Random random(seed * 1000003 + uint64_t(level));
    LevelPlan plan;
    plan.level = level;
    plan.category = CategoryOf(level);
    plan.recipe = DealRecipe(level, seed);

    int experience = level < 30 ? 0 : level < 120 ? 1 : level < 500 ? 2 : 3;
    plan.colors =
        3 + std::min(experience, 1) + (plan.category == HARD) + (plan.category != EASY && experience >= 2);
    if (experience == 3 && random.Range(0, 3) == 0)
        ++plan.colors;
    plan.colors = std::clamp(plan.colors, 3, 6);

    plan.shots = float(plan.category == EASY     ? 11
                       : plan.category == MEDIUM ? 14
                                                 : 17) +
                 float(experience) * 1.5f + random.Range(-1.5f, 2.0f);
    if (level % 50 == 0)
        plan.shots += 3;
    plan.rows = 8 + experience + int(plan.category) + random.Range(-1, 3);
    plan.largestArea = level < 60 ? 18 : plan.category == EASY ? 15 : 11;
    plan.birds = random.Range(2, 4 + experience + int(plan.category) / 2);

    if (const Kind* kind = IntroducedAt(level)) {
        plan.idea = kind->idea;
        plan.introduces = true;
        plan.colors = std::min(plan.colors, 4);
    } else if (const Kind* practised = PractisedAt(level); practised && level > HAND_MADE) {
        plan.idea = practised->idea;
    } else if (random.Range(0, 10) < 6 + experience / 2) {
        std::vector<Idea> known;
        for (const Kind& kind : KINDS)
            if (kind.level + 5 < level)
                known.push_back(kind.idea);
        if (!known.empty()) {
            plan.idea = known[size_t(random.Range(0, int(known.size())))];
            if (plan.category != EASY && level > 250 && random.Range(0, 3) == 0)
                plan.second = known[size_t(random.Range(0, int(known.size())))];
        }
    }
    if (plan.second == plan.idea)
        plan.second = Idea::NONE;
    return plan;
}

} // namespace orbrush::levels
