#include "tools/levels/maker.h"

#include "game/board/level_check.h"
#include "tools/levels/ideas.h"

#include <algorithm>
#include <cmath>

namespace orbrush::levels {
namespace {

constexpr int PLENTY = 70;    // shots for measuring: more than anybody should need
constexpr int FIRST_LOOK = 9; // games for a first opinion on a drawing
constexpr int GAMES = 200;    // games that set shots and stars
constexpr int ATTEMPTS = 18;
/// With 6 or fewer left the level sounds its alarm, which must not greet the player.
constexpr int LEAST_SHOTS = 8;

MapData ToMap(const std::vector<std::vector<int>>& rows) {
    MapData mapData;
    mapData.LoadData(WriteGrid(rows), "drawing");
    return mapData;
}

int Quantile(std::vector<int> values, float share) {
    if (values.empty())
        return 0;
    std::sort(values.begin(), values.end());
    return values[std::min(values.size() - 1, size_t(share * float(values.size())))];
}

std::vector<int> ShotsOf(const std::vector<Outcome>& outcomes) {
    std::vector<int> shots;
    for (const Outcome& outcome : outcomes)
        shots.push_back(outcome.won ? outcome.shots : PLENTY + 1);
    return shots;
}

std::vector<Spot> AreaAround(const Canvas& canvas, Spot start, std::vector<std::vector<bool>>& seen) {
    std::vector<Spot> area{start};
    seen[size_t(start.y)][size_t(start.x)] = true;
    for (size_t i = 0; i < area.size(); ++i)
        for (Spot n : canvas.Around(area[i]))
            if (canvas.Get(n) == canvas.Get(start) && !seen[size_t(n.y)][size_t(n.x)]) {
                seen[size_t(n.y)][size_t(n.x)] = true;
                area.push_back(n);
            }
    return area;
}

/// An area so big that one shot would clear the level gets a second colour: a core, or, when it is
/// too thin for one, links like a chain. Each colour has its fixed partner, so that the drawing stays one.
void BreakUpAreas(Canvas& canvas, int largest, const std::vector<int>& palette, int colors) {
    constexpr float LINK = 2.6f;
    auto partner = [&](int color) {
        auto at = std::find(palette.begin(), palette.begin() + colors, color);
        bool isGround = at == palette.begin() + colors;
        return isGround ? color : palette[size_t((at - palette.begin() + (colors > 3 ? 2 : 1)) % colors)];
    };
    std::vector<std::vector<bool>> seen(size_t(canvas.Rows()), std::vector<bool>(11, false));
    std::vector<std::pair<Spot, int>> changes;
    canvas.ForEach([&](Spot start) {
        if (!canvas.Get(start) || seen[size_t(start.y)][size_t(start.x)])
            return;
        std::vector<Spot> area = AreaAround(canvas, start, seen);
        if (int(area.size()) <= largest)
            return;
        std::vector<Spot> core;
        for (Spot s : area) {
            std::vector<Spot> around = canvas.Around(s);
            if (std::all_of(around.begin(), around.end(),
                            [&](Spot n) { return canvas.Get(n) == canvas.Get(s); }))
                core.push_back(s);
        }
        if (core.size() < 5) {
            core.clear();
            for (Spot s : area)
                if (int((std::abs(Canvas::U(s)) + Canvas::V(s) * 0.3f) / LINK + 0.5f) % 2)
                    core.push_back(s);
        }
        for (Spot s : core)
            changes.push_back({s, partner(canvas.Get(s))});
    });
    for (auto [s, color] : changes)
        canvas.Set(s, color);
}

} // namespace

std::vector<Outcome> PlayMany(const MapData& mapData, int level, int balls, const PointRules& rules,
                              const PlayerSkill& skill, int games, uint64_t seed) {
    std::vector<Outcome> outcomes;
    LevelPlay::Setup setup;
    setup.level = level;
    setup.balls = balls;
    setup.mapData = &mapData;
    setup.pointRules = &rules;
    LevelPlayer player(skill, seed);
    for (int game = 0; game < games; ++game) {
        setup.seed = seed * 4099 + uint64_t(game);
        LevelPlay play(setup);
        play.board.recordEvents = false;
        player.Play(play);
        outcomes.push_back({play.Get().levelCleared, play.UsedBalls(), play.Get().currentScore});
    }
    return outcomes;
}

float WinShare(const std::vector<Outcome>& outcomes) {
    auto won =
        std::count_if(outcomes.begin(), outcomes.end(), [](const Outcome& outcome) { return outcome.won; });
    return float(won) / float(outcomes.size());
}

int FinalScore(const Outcome& outcome, int balls, const PointRules& rules) {
    int score = outcome.score;
    for (int left = balls - outcome.shots; left > 0; --left)
        score += rules.WinShot(left) + 10;
    return score;
}

bool MadeLevel::IsPoor() const {
    constexpr int HAND_MADE = 20, FEWEST_SHOTS = 9;
    constexpr float TOLERANCE = 0.1f;
    return plan.level > HAND_MADE && (config.Balls < FEWEST_SHOTS ||
                                      std::abs(winRate - WinRate(plan.level, plan.category)) > TOLERANCE);
}

LevelMaker::LevelMaker(std::string sources, const PointRules& rules, uint64_t seed)
    : pictures(ReadPictures(sources + "/pictures.txt")),
      handMade(ReadHandMade(sources + "/first_levels.txt")), rules(rules), seed(seed) {}

Canvas LevelMaker::Draw(const LevelPlan& plan, Random& random) const {
    Brush brush{random, plan.colors, plan.rows, 0, pictures, {1, 2, 3, 4, 5, 6}};
    for (int n = 6; n > 1; --n)
        std::swap(brush.palette[size_t(n - 1)], brush.palette[size_t(random.Range(0, n))]);
    brush.accent = brush.palette[size_t(plan.colors - 1)];
    Canvas canvas = plan.recipe->draw(brush);
    if (canvas.name.empty())
        canvas.name = plan.recipe->name;
    canvas.Hang(brush.accent);
    canvas.Trim();
    for (int pass = 0; pass < 2; ++pass)
        BreakUpAreas(canvas, plan.largestArea, brush.palette,
                     canvas.pictureColors ? canvas.pictureColors : plan.colors);
    if (!canvas.pictureColors) // there they are eyes and noses
        canvas.MergeSingles(random, plan.category == EASY ? 1.0f : plan.category == MEDIUM ? 0.8f : 0.5f);
    PlaceBirds(canvas, plan.birds, random);
    int strength = plan.introduces ? 1 : int(plan.category);
    ApplyIdea(canvas, plan.idea, strength, plan.colors, random);
    ApplyIdea(canvas, plan.second, 1, plan.colors, random);
    return canvas;
}

MadeLevel LevelMaker::MakeGood(int level, int firstVariant) const {
    constexpr int VARIANTS = 8;
    MadeLevel made = Make(level, firstVariant);
    for (int more = 1; more < VARIANTS && made.IsPoor(); ++more)
        made = Make(level, firstVariant + more);
    return made;
}

MadeLevel LevelMaker::Make(int level, int variant) const {
    MadeLevel made;
    made.variant = variant;
    made.plan = PlanLevel(level, seed);
    if (auto hand = handMade.find(level); hand != handMade.end()) {
        Canvas canvas = hand->second;
        canvas.Trim();
        made.name = canvas.name;
        made.rows = canvas.ToRows();
        SetShotsAndStars(made, ToMap(made.rows));
        return made;
    }

    Random random(seed * 31 + uint64_t(level) * 7907 + uint64_t(variant) * 104729);
    LevelPlan plan = made.plan;
    float best = 1e9f;
    for (int attempt = 0; attempt < ATTEMPTS && best > 2.5f; ++attempt) {
        Canvas canvas = Draw(plan, random);
        MapData mapData = ToMap(canvas.ToRows());
        LevelConfigData sound{level, mapData.CountSquirrel(), 1, 1, 1, 2, 3};
        if (!CheckLevel(mapData, sound).empty() || mapData.CountSquirrel() == 0)
            continue;
        std::vector<int> shots =
            ShotsOf(PlayMany(mapData, level, PLENTY, rules, PlayerSkill::AVERAGE, FIRST_LOOK, random.Next()));
        int middle = Quantile(shots, 0.5f), long_ = Quantile(shots, 0.9f);
        // Near the aim, and not a matter of luck.
        float miss =
            std::abs(float(middle) - plan.shots) + std::max(0.0f, float(long_) - float(middle) * 1.7f);
        if (miss < best) {
            best = miss;
            made.name = canvas.name;
            made.rows = canvas.ToRows();
        }
        // Longer or shorter: by height, by how the colours are cut up, by the number of birds.
        bool longer = float(middle) < plan.shots;
        switch (random.Range(0, 4)) {
        case 0:
            plan.largestArea = std::clamp(plan.largestArea + (longer ? -3 : 3), 8, 24);
            break;
        case 1:
            plan.birds = std::clamp(plan.birds + (longer ? 1 : -1), 2, 9);
            break;
        default:
            plan.rows = std::clamp(plan.rows + (longer ? 2 : -2), 7, 22);
            break;
        }
        if (longer && attempt % 4 == 3)
            plan.colors = std::min(plan.colors + 1, 6);
        if (attempt % 6 == 5 && best > 4) // this drawing doesn't take to the idea: another one may
            plan.recipe = &Recipes()[size_t(random.Range(0, int(Recipes().size())))];
    }
    SetShotsAndStars(made, ToMap(made.rows));
    return made;
}

/// Shots so that the average player wins as often as the level's category says; stars from what the
/// winners had in the end.
void LevelMaker::SetShotsAndStars(MadeLevel& made, const MapData& mapData) const {
    int level = made.plan.level;
    uint64_t games = seed + uint64_t(level) * 17;
    float aim = WinRate(level, made.plan.category);
    auto play = [&](int balls) {
        return PlayMany(mapData, level, balls, rules, PlayerSkill::AVERAGE, GAMES, games);
    };

    // Games with plenty of shots tell how the rate grows with every shot. They flatter a little, as
    // nobody runs dry in them: real games with the guess set that right.
    std::vector<int> shots = ShotsOf(play(PLENTY));
    auto flattered = [&](int balls) {
        auto enough =
            std::count_if(shots.begin(), shots.end(), [balls](int needed) { return needed <= balls; });
        return float(enough) / float(shots.size());
    };
    int balls = std::clamp(Quantile(shots, aim), 2, PLENTY - 1);
    std::vector<Outcome> outcomes = play(balls);
    float flattery = flattered(balls) - WinShare(outcomes);
    int better = balls;
    for (int other = std::max(2, balls - 4); other <= std::min(balls + 4, PLENTY); ++other)
        if (std::abs(flattered(other) - flattery - aim) < std::abs(flattered(better) - flattery - aim))
            better = other;
    if (level <= 10)
        better += 3; // nobody should fail here, however carelessly they shoot
    better = std::max(better, LEAST_SHOTS);
    if (better != balls)
        outcomes = play(balls = better);

    made.winRate = WinShare(outcomes);
    std::vector<int> scores;
    int used = 0;
    for (const Outcome& outcome : outcomes)
        if (outcome.won) {
            scores.push_back(FinalScore(outcome, balls, rules));
            used += outcome.shots;
        }
    LevelConfigData& row = made.config;
    row.Level = level;
    row.SquirrelBirds = mapData.CountSquirrel();
    row.Balls = balls;
    row.AverageBalls =
        scores.empty() ? balls : std::min(balls, int(std::lround(float(used) / float(scores.size()))));
    // Every bubble gives ten points on a won board, so that every win has its star.
    auto round = [](int score) { return score / 10 * 10; };
    row.StarOneScore = int(mapData.BubbleData.size()) * 10;
    row.StarTwoScore = std::max(round(Quantile(scores, 0.5f)), row.StarOneScore + 10);
    row.StarThreeScore = std::max(round(Quantile(scores, 0.835f)), row.StarTwoScore + 10);
}

} // namespace orbrush::levels
