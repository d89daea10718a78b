#include "tools/levels/journey.h"

#include "game/board/bubble.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <fstream>
#include <set>
#include <sstream>
#include <stdexcept>

namespace orbrush::levels {
namespace {

constexpr char WORLDS[] = "tools/levels/worlds.csv"; // from the checkout's root, as resources/ is
constexpr int PRACTICE[] = {2, 5};                   // levels after its first one at which a piece returns
constexpr int REST = 15;
constexpr int BOSSES = 50; // levels from one to the next

/// A world's character: what leads there, how its colours lie, how many there are beside the usual.
struct Mood {
    std::string name;
    std::array<std::string, 3> leads;
    std::array<Pattern, 2> patterns;
    int moreColors;
};
const std::vector<Mood>& Moods() {
    using enum Pattern;
    static const std::vector<Mood> moods = {
        {"hanging gardens", {"cut the rope", "fell the tree", "let it fall"}, {BLOBS, COLUMNS}, 0},
        {"caves", {"the shaft", "the hard nut", "pull the rug"}, {BLOBS, SLANTS}, 0},
        {"harbour", {"over the roof", "island hopping", "two ways"}, {ROWS, BLOBS}, 0},
        {"lantern feast", {"the fuse", "relay", "keep the bomb"}, {RINGS, BLOBS}, -1},
        {"toy box", {"falling picture", "blank curtain", "false twins"}, {BLOBS, COLUMNS}, 0},
        {"clockwork", {"the right moment", "the right order", "wait with it"}, {RINGS, ROWS}, 0},
        {"treasure hunt", {"cage", "pantry", "locked shaft"}, {BLOBS, RINGS}, 0},
        {"ice palace", {"digging in the frost", "frozen fuse", "last of its colour"}, {SLANTS, BLOBS}, 0},
        {"thunder hills", {"the nail", "lightning pulls the nail", "stairs"}, {ROWS, SLANTS}, 0},
        {"hall of mirrors", {"bumper roof", "the mirror", "bomb behind bumpers"}, {COLUMNS, SLANTS}, 0},
        {"spider's web", {"two ropes", "the guard", "dear short cut"}, {SLANTS, BLOBS}, 0},
        {"market day", {"two for one", "its own colour", "the loud and the quiet"}, {BLOBS, ROWS}, 1},
    };
    return moods;
}

/// A piece and the level where the players meet it.
struct Piece {
    int level;
    const char* idea; // that shows it
    bool (*is)(int id);
};
bool Carries(int id, int content) {
    return id > 100 && id < 700 && id % 100 == content;
}
constexpr Piece PIECES[] = {
    {12, "blank curtain", [](int id) { return id == BubbleIds::IRON; }},
    {14, "two for one", [](int id) { return id > 100 && id < 700 && id % 100 > 30; }},
    {21, "cage", [](int id) { return Carries(id, BubbleSpecialIds::ChainBubble); }},
    {24, "the right moment", [](int id) { return id > 3000 && id < 4000; }},
    {35, "its own colour", [](int id) { return id == BubbleIds::MUSHROOM; }},
    {41, "the nail", [](int id) { return id == BubbleIds::STONE; }},
    {44, "let it fall", [](int id) { return Carries(id, BubbleSpecialIds::MINUS_ONE_BUBBLE); }},
    {75, "pantry", [](int id) { return Carries(id, BubbleSpecialIds::PLUS_ONE_BUBBLE); }},
    {90, "the guard", [](int id) { return id == BubbleIds::BLACKHOLE; }},
    {151, "the shaft", [](int id) { return id == BubbleIds::THUNDER; }},
    {201, "digging in the frost", [](int id) { return Carries(id, BubbleSpecialIds::FROSTY_BUBBLE); }},
    {261, "bumper roof", [](int id) { return id >= 4100; }},
    {321, "the fuse", [](int id) { return id == BubbleIds::BOMB; }},
    {381, "fell the tree", [](int id) { return id == BubbleIds::THUNDER_VERTICAL; }},
    {441, "the hard nut", [](int id) { return id == BubbleIds::BIGBOMB; }},
};

const Piece* IntroducedAt(int level) {
    for (const Piece& piece : PIECES)
        if (piece.level == level)
            return &piece;
    return nullptr;
}

const Piece* PractisedAt(int level) {
    for (int after : PRACTICE)
        if (const Piece* piece = IntroducedAt(level - after))
            return piece;
    return nullptr;
}

bool IsNewPiece(const Idea& idea, int level) {
    return std::any_of(std::begin(PIECES), std::end(PIECES), [&](const Piece& piece) {
        return idea.name == piece.idea && level <= piece.level + REST;
    });
}

/// The players know what the idea is made of, and it isn't just resting.
bool IsReady(const Idea& idea, int level) {
    return idea.firstLevel <= level && !IsNewPiece(idea, level);
}

/// Ideas with which the half of a board falls at once, for feasts.
bool FallsFar(const std::string& idea) {
    constexpr const char* IDEAS[] = {
        "cut the rope",  "pull the rug", "two for one", "its own colour",
        "fell the tree", "the shaft",    "the fuse",    "lightning pulls the nail"};
    return std::ranges::find(IDEAS, idea) != std::end(IDEAS);
}

int WorldOf(int level) {
    return (level - 1) / WORLD;
}

/// Waves of easy and hard. After every hard level comes an easy one, and what is new is easy.
std::vector<Effort> PlanEfforts() {
    constexpr char WAVES[] = "EEMEMHEMMEHEMEMHEMMEMMEH";
    std::vector<Effort> efforts(LEVELS + 2, Effort::EASY);
    auto at = [&](int level) -> Effort& { return efforts[size_t(std::clamp(level, 0, LEVELS + 1))]; };
    for (int level = 1; level <= LEVELS; ++level) {
        int world = WorldOf(level) + 1, place = (level - 1) % WORLD + 1;
        char wave = WAVES[place - 1];
        if (wave == 'H' && place < 16 && world <= 4)
            wave = 'M';
        if (wave == 'H' && world == 1)
            wave = 'M';
        if ((place == 19 && level > 1000) || (place == 9 && level > 2500))
            wave = 'H';
        at(level) = wave == 'E' ? Effort::EASY : wave == 'M' ? Effort::MEDIUM : Effort::HARD;
    }
    // Bosses take over the nearest hard level.
    for (int boss = BOSSES; boss <= LEVELS; boss += BOSSES) {
        for (int away = 0; away < WORLD; ++away)
            if (int hard = at(boss - away) == Effort::HARD ? boss - away : boss + away;
                at(hard) == Effort::HARD) {
                at(hard) = Effort::MEDIUM;
                break;
            }
        at(boss) = Effort::HARD;
    }
    for (int level = 1; level <= LEVELS; ++level) {
        if (level <= FIRST_LESSONS || IntroducedAt(level))
            at(level) = Effort::EASY;
        if (at(level - 1) == Effort::HARD)
            at(level) = Effort::EASY;
    }
    return efforts;
}

/// One row of the curve that rises gently to the last level.
struct Reach {
    int last;                      // level
    float easy, medium, hard, end; // first tries that the average player wins
    int leastColors, mostColors;
    float leastNeed, greatestNeed;
    int rows;
    Stage stage; // the furthest
};
constexpr Reach REACHES[] = {
    {10, 0.99f, 0.99f, 0.99f, 0.99f, 2, 5, 3, 6, 8, Stage::ALONE},
    {100, 0.93f, 0.80f, 0.68f, 0.65f, 3, 4, 8, 12, 9, Stage::TURNED},
    {300, 0.91f, 0.76f, 0.62f, 0.58f, 4, 4, 9, 14, 10, Stage::OBSTRUCTED},
    {1000, 0.89f, 0.73f, 0.56f, 0.52f, 4, 5, 10, 16, 11, Stage::KEY},
    {2500, 0.87f, 0.70f, 0.51f, 0.47f, 4, 5, 11, 18, 12, Stage::KEY},
    {4000, 0.85f, 0.67f, 0.47f, 0.43f, 4, 6, 12, 20, 13, Stage::FALSE_FRIEND},
};

struct World {
    const Mood* mood;
    const Idea* lead;
};

/// The order of the worlds is settled: boards that are drawn anew must fit those that stay.
std::vector<World> ReadWorlds() {
    std::ifstream file(WORLDS);
    if (!file)
        throw std::runtime_error(std::string(WORLDS) + ": can't be read");
    std::vector<World> worlds;
    std::string line;
    std::getline(file, line); // the names of the columns
    for (int number = 2; std::getline(file, line); ++number) {
        auto fail = [&](const std::string& what) {
            throw std::runtime_error(std::string(WORLDS) + ":" + std::to_string(number) + ": " + what);
        };
        std::istringstream words(line);
        std::string level, mood, lead;
        std::getline(std::getline(std::getline(words, level, ','), mood, ','), lead);
        const auto found = std::ranges::find(Moods(), mood, &Mood::name);
        if (level != std::to_string(worlds.size() * WORLD + 1))
            fail("the next world begins with level " + std::to_string(worlds.size() * WORLD + 1));
        if (found == Moods().end())
            fail("there is no mood \"" + mood + "\"");
        if (std::ranges::find(found->leads, lead) == found->leads.end())
            fail("\"" + lead + "\" doesn't belong to " + mood);
        worlds.push_back({&*found, FindIdea(lead)});
    }
    if (worlds.size() * WORLD < LEVELS)
        throw std::runtime_error(std::string(WORLDS) + ": there are too few worlds");
    return worlds;
}

class Planner {
public:
    Planner(uint64_t seed, const IdeasByLevel& byHand, const IdeasByLevel& drawn)
        : byHand(byHand), drawn(drawn), random(seed), worlds(ReadWorlds()), usedAt(AllIdeas().size(), 0) {}

    std::vector<LevelPlan> Plan() {
        std::vector<Effort> efforts = PlanEfforts();
        std::vector<LevelPlan> plans;
        for (int level = 1; level <= LEVELS; ++level) {
            if (level % WORLD == 1)
                ChooseWorld(WorldOf(level), level);
            LevelPlan plan;
            plan.level = level;
            plan.effort = efforts[size_t(level)];
            plan.isEnd = level % WORLD == 0;
            plan.isGrand = plan.isEnd || level % BOSSES == 0;
            plan.mood = level <= FIRST_LESSONS ? "first lessons" : mood->name;
            plan.lead = lead;
            plan.idea = ChooseIdea(level, plan.effort == Effort::HARD);
            if (plan.idea && !FixedIdea(level))
                for (int i = 0; i < 2; ++i)
                    if (const Idea* other =
                            LongestUnused(level, {lead, second, guest, last, plan.idea}, false,
                                          plan.isEnd || IsFeast(level) ? FallsFar : nullptr))
                        plan.others.push_back(other);
            Shape(plan);
            if (plan.idea)
                usedAt[Index(plan.idea)] = level, ++inWorld[plan.idea];
            plans.push_back(plan);
        }
        // Nobody stands in for an idea with that of a neighbour.
        for (size_t i = FIRST_LESSONS + 1; i < plans.size(); ++i) {
            std::erase(plans[i].others, plans[i - 1].idea);
            std::erase(plans[i - 1].others, plans[i].idea);
            for (const int neighbour : {plans[i].level - 1, plans[i].level + 1}) // as they are, if they stay
                if (const auto there = drawn.find(neighbour); there != drawn.end())
                    std::erase_if(plans[i].others,
                                  [&](const Idea* other) { return other->name == there->second; });
        }
        return plans;
    }

private:
    static size_t Index(const Idea* idea) { return size_t(idea - AllIdeas().data()); }

    /// The mood and the leading idea are settled; the mood's others follow.
    void ChooseWorld(int world, int level) {
        mood = worlds.at(size_t(world)).mood;
        lead = worlds[size_t(world)].lead;
        inWorld.clear();
        second = guest = nullptr;
        for (const std::string& name : mood->leads)
            if (const Idea* idea = FindIdea(name); idea != lead && IsReady(*idea, level) &&
                                                   (!second || usedAt[Index(idea)] < usedAt[Index(second)]))
                second = idea;
        if (!second)
            second = LongestUnused(level, {lead});
        guest = LongestUnused(level, {lead, second});
    }

    bool WasSeenLately(const Idea& idea, int level) const {
        return std::ranges::any_of(AllIdeas(), [&](const Idea& other) {
            const int last = usedAt[Index(&other)];
            return last && level - last <= PAUSE && LookAlike(idea, other);
        });
    }

    const Idea* LongestUnused(int level, std::initializer_list<const Idea*> but, bool mustBeKnown = false,
                              bool (*isWanted)(const std::string& name) = nullptr) {
        const Idea* best = nullptr;
        float bestRank = -1;
        for (const Idea& idea : AllIdeas()) {
            if (!IsReady(idea, std::max(level, FIRST_LESSONS + 1)) ||
                (mustBeKnown && !usedAt[Index(&idea)]) || (isWanted && !isWanted(idea.name)) ||
                std::find(but.begin(), but.end(), &idea) != but.end())
                continue;
            const bool isClose = WasSeenLately(idea, level) || std::ranges::any_of(soon, [&](auto& name) {
                                     return LookAlike(idea, *FindIdea(name));
                                 });
            float rank =
                float(level - usedAt[Index(&idea)]) * random.Range(0.7f, 1.0f) * (isClose ? 0.01f : 1.0f);
            if (rank > bestRank) {
                bestRank = rank;
                best = &idea;
            }
        }
        return best || !isWanted ? best : LongestUnused(level, but, mustBeKnown);
    }

    /// What a level must show, whatever its world: a new piece, or what somebody drew.
    const Idea* FixedIdea(int level) const {
        if (auto hand = byHand.find(level); hand != byHand.end())
            return level <= FIRST_LESSONS ? nullptr : FindIdea(hand->second);
        if (level <= FIRST_LESSONS)
            return nullptr;
        const Piece* piece = IntroducedAt(level);
        if (!piece)
            piece = PractisedAt(level);
        return piece ? FindIdea(piece->idea) : nullptr;
    }

    const Idea* ChooseIdea(int level, bool isHard) {
        // The leading idea, the second, the guest, and what comes by from other worlds.
        constexpr char ROLES[] = "LFSFGLFSFGFLFSFLFGFSLFSL";
        if (const Idea* fixed = FixedIdea(level); fixed || level <= FIRST_LESSONS)
            return fixed;
        const Idea *before = last, *after = level < LEVELS ? FixedIdea(level + 1) : nullptr;
        if (auto next = drawn.find(level + 1); !after && next != drawn.end())
            after = FindIdea(next->second);
        auto previous = drawn.find(level - 1); // which may stay as it is, whatever was planned there
        const Idea* drawnBefore =
            level > FIRST_LESSONS + 1 && previous != drawn.end() ? FindIdea(previous->second) : nullptr;
        const bool isEnd = level % WORLD == 0;
        const int toEnd = (WORLD - level % WORLD) % WORLD;
        auto isFree = [&](const Idea* idea) {
            const bool comesAtEnd = idea == lead && !isEnd;
            bool isClose = WasSeenLately(*idea, level) || (comesAtEnd && toEnd <= PAUSE);
            for (int next = level + 1; next <= std::min(level + PAUSE, LEVELS); ++next)
                if (const Idea* fixed = FixedIdea(next))
                    isClose |= LookAlike(*idea, *fixed);
            for (const Idea* neighbour : {before, after, drawnBefore})
                if (neighbour && LookAlike(*idea, *neighbour))
                    return false;
            return (isEnd || !isClose) && inWorld[idea] + comesAtEnd < MOST_OF_ONE_IDEA;
        };
        soon.clear();
        for (int next = level + 1; next <= level + PAUSE; ++next)
            if (auto there = drawn.find(next); there != drawn.end())
                soon.insert(there->second);
        if (isEnd && IsReady(*lead, level) && isFree(lead))
            return lead;
        if (isEnd || (IsFeast(level) && !(drawn.count(level) && FallsFar(drawn.at(level)))))
            return LongestUnused(level, {before, after, drawnBefore}, false, FallsFar);
        if (auto kept = drawn.find(level); kept != drawn.end() && isFree(FindIdea(kept->second)))
            return FindIdea(kept->second);
        char role = ROLES[(level - 1) % WORLD];
        const Idea* idea = role == 'L' ? lead : role == 'S' ? second : role == 'G' ? guest : nullptr;
        if (!idea || !isFree(idea) || (isHard && !usedAt[Index(idea)]))
            idea = LongestUnused(level, {lead, second, guest, before, after}, isHard);
        return idea ? idea : lead;
    }

    const IdeasByLevel &byHand, &drawn;
    Random random;
    std::vector<World> worlds;
    std::vector<int> usedAt;
    std::map<const Idea*, int> inWorld; // levels so far
    std::set<std::string> soon;         // what the next levels show already
    const Mood* mood = nullptr;
    const Idea *lead = nullptr, *second = nullptr, *guest = nullptr, *last = nullptr;

    void Shape(LevelPlan& plan) {
        last = plan.idea;
        const Reach& reach = *std::find_if(std::begin(REACHES), std::end(REACHES),
                                           [&](const Reach& r) { return plan.level <= r.last; });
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
        plan.fall = plan.isGrand || IsFeast(plan.level) ? 46 : plan.level < 40 ? 15 : 20;
        if (!plan.idea)
            return;
        // What somebody drew is a riddle: shots for a stroll would let it be won by accident.
        if (isEasy && byHand.count(plan.level) && !IntroducedAt(plan.level)) {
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
};

} // namespace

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

bool BringsNewPiece(int level) {
    return IntroducedAt(level);
}

bool PractisesNewPiece(int level) {
    return PractisedAt(level);
}

std::vector<LevelPlan> PlanJourney(uint64_t seed, const IdeasByLevel& byHand, const IdeasByLevel& drawn) {
    return Planner(seed, byHand, drawn).Plan();
}

bool KnowsPieces(const Canvas& canvas, const LevelPlan& plan) {
    bool knows = true;
    canvas.ForEach([&](Spot s) {
        for (const Piece& piece : PIECES)
            if (piece.is(canvas.Get(s)) && plan.level <= piece.level + REST &&
                (plan.level < piece.level || plan.idea->name != piece.idea))
                knows = false;
    });
    return knows;
}

} // namespace orbrush::levels
