#include "tools/levels/careers.h"

#include "game/progress/bonus_awards.h"
#include "game/progress/skill.h"
#include "tools/levels/files.h"
#include "tools/levels/games.h"
#include "tools/levels/parallel.h"

#include <algorithm>
#include <cstdio>
#include <numeric>

namespace orbrush::levels {
namespace {

constexpr int CAREERS = 6;   // of each player
constexpr int GIVES_UP = 30; // tries

struct Level {
    LevelConfigData row;
    MapData mapData;
};

/// One player's way, as the game lets it go: strong players get fewer shots and weak ones more, every lost
/// try brings help, and a streak of first tries brings gifts.
class Career {
public:
    Career(const PlayerSkill& skill, const PointRules& rules, uint64_t seed)
        : rules(rules), player(skill, seed), random(seed) {}

    /// How many tries it took.
    int Play(const Level& level) {
        const LevelConfigData& row = level.row;
        int forSkill = 0;
        if (int(grades.size()) >= MINIMUM_DATA_POINTS)
            forSkill =
                GetBallsForSkill(GetPastSkillScore(grades, row.Level), row.AverageBalls, row.Balls, random);
        LevelPlay::Setup setup;
        setup.level = row.Level;
        setup.balls = row.Balls;
        setup.mapData = &level.mapData;
        setup.pointRules = &rules;
        for (int tries = 1; tries < GIVES_UP; ++tries) {
            setup.seed = random.Next();
            setup.extraBalls = forSkill + BonusAwards::Award4At2(tries);
            LevelPlay play(setup);
            play.board.recordEvents = false;
            play.FinishTurn();
            if (row.Level >= FIRST_GIFTS)
                PlaceGifts(play, gifts);
            player.Play(play);
            if (play.Get().levelCleared) {
                grades[row.Level] = CalculateSkill(row.Level, play.UsedBalls(), row.AverageBalls);
                gifts = std::min(gifts + 1, MOST_GIFTS);
                return tries;
            }
            gifts = 0;
        }
        return GIVES_UP;
    }

private:
    const PointRules& rules;
    LevelPlayer player;
    Random random;
    std::map<int, int> grades; // by level
    int gifts = MOST_GIFTS;
};

void Tell(const PlayerSkill& skill, const std::vector<Level>& levels,
          const std::vector<std::vector<int>>& careers) {
    std::vector<std::pair<float, int>> stuck; // mean tries of a level
    int tries = 0, lost[3] = {};
    constexpr int ROWS[] = {3, 5, 10};
    for (size_t i = 0; i < levels.size(); ++i) {
        int sum = 0;
        for (const std::vector<int>& career : careers) {
            sum += career[i];
            for (size_t row = 0; row < std::size(ROWS); ++row)
                lost[row] += career[i] > ROWS[row];
        }
        tries += sum;
        stuck.push_back({float(sum) / float(careers.size()), levels[i].row.Level});
    }
    const float count = float(careers.size());
    std::printf(
        "%-9s %5.2f tries a level; lost 3, 5, 10 times in a row: %.1f, %.1f, %.1f levels; most tries:",
        skill.name, float(tries) / count / float(levels.size()), float(lost[0]) / count,
        float(lost[1]) / count, float(lost[2]) / count);
    constexpr size_t WORST = 12;
    std::ranges::sort(stuck, std::greater());
    for (size_t i = 0; i < std::min(WORST, stuck.size()); ++i)
        std::printf(" %d (%.1f)", stuck[i].second, stuck[i].first);
    std::printf("\n");
}

} // namespace

void TellCareers(const Options& options) {
    const LevelFiles files(options.resources);
    const PointRules rules = ReadPointRules(files);
    std::vector<Level> levels;
    for (const auto& [number, row] : files.ReadTable().Data)
        if (Level level{row, {}}; options.Wants(number) && files.ReadGrid(number, level.mapData))
            levels.push_back(std::move(level));
    const PlayerSkill* const SKILLS[] = {&PlayerSkill::GOOD, &PlayerSkill::AVERAGE, &PlayerSkill::CARELESS};
    std::vector<std::vector<int>> careers(std::size(SKILLS) * CAREERS);
    InParallel(int(careers.size()), options.threads, [&](int i) {
        Career career(*SKILLS[i / CAREERS], rules, uint64_t(options.seed + i));
        for (const Level& level : levels)
            careers[size_t(i)].push_back(career.Play(level));
    });
    for (size_t i = 0; i < std::size(SKILLS); ++i)
        Tell(*SKILLS[i], levels,
             {careers.begin() + long(i) * CAREERS, careers.begin() + long(i + 1) * CAREERS});
}

} // namespace orbrush::levels
