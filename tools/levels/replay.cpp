/*
 * Replays a sample of logged levels and reports those whose shots or third star no longer fit. The
 * wanted levels are thinned out, each is measured from its grid in parallel, and the pairs of old
 * and new rows are then judged together. A drift shared by the whole sample decides how strictly
 * each single level is taken.
 */
#include "tools/levels/replay.h"

#include "tools/levels/hand_drawn.h"
#include "tools/levels/parallel.h"

#include <algorithm>
#include <cstdlib>

namespace orbrush::levels {
namespace {

constexpr int SAMPLE = 40;
constexpr int STRIDE = 101; // meets all places in a world, and bosses

/// The wanted levels that are played: always the same ones.
std::vector<int> ChooseSample(const Options& options, const Logbook& logbook) {
    std::vector<int> wanted, sample;
    for (const auto& [level, entry] : logbook.Entries())
        if (options.Wants(level))
            wanted.push_back(level);
    // With 1000 wanted levels this takes places 0, 101, 202 and so on up to 909, then 10, as the
    // remainder wraps round. With none the loop doesn't run, so nothing is divided by zero.
    for (size_t i = 0; i < std::min(wanted.size(), size_t(SAMPLE)); ++i)
        sample.push_back(wanted[i * STRIDE % wanted.size()]);
    return sample;
}

/// The mean differences of many levels.
struct Lean {
    float shots = 0, score = 0; // the latter as a share of the third star
    explicit Lean(const std::vector<Remeasured>& levels) {
        for (const auto& [then, now] : levels) {
            shots += float(now.Balls - then.Balls) / float(levels.size());
            score += ScoreChange({then, now}) / float(levels.size());
        }
    }
    static float ScoreChange(const Remeasured& level) {
        return float(level.now.StarThreeScore) / float(level.then.StarThreeScore) - 1;
    }
};

} // namespace

std::map<int, std::string> FindOutdated(const std::vector<Remeasured>& levels) {
    constexpr int MANY = 20;
    const Lean lean(levels);
    // If 40 levels each get one shot more, the mean is 1, above 0.8, and all of them are reported.
    // Below 20 levels a mean says too little.
    const bool leans =
        levels.size() >= MANY && (std::abs(lean.shots) > 0.8f || std::abs(lean.score) > 0.025f);
    // Without a drift, 3 shots pass and 4 don't; a third star that goes from 10000 to 12000 passes
    // with 0.2, one at 13000 doesn't.
    const int mostShots = leans ? 0 : 3;
    const float mostScore = leans ? 0 : 0.25f;
    std::map<int, std::string> outdated;
    for (const Remeasured& level : levels) {
        const auto& [then, now] = level;
        const auto tell = [&](const char* what, int before, int after) {
            outdated[then.Level] = "by today's rules it would have " + std::to_string(after) + " " + what +
                                   ", not " + std::to_string(before) + ": measure all levels anew";
        };
        if (std::abs(now.Balls - then.Balls) > mostShots)
            tell("shots", then.Balls, now.Balls);
        else if (std::abs(Lean::ScoreChange(level)) > mostScore)
            tell("points for the third star", then.StarThreeScore, now.StarThreeScore);
    }
    return outdated;
}

std::map<int, std::string> FindOutdated(const Options& options, const LevelFiles& files,
                                        const Logbook& logbook, const PointRules& rules) {
    std::vector<LevelPlan> plans = PlanJourney(options.sources, uint64_t(options.seed),
                                               ReadHandDrawn(options.sources).ideas, logbook.Ideas());
    logbook.KeepBelowEnds(plans);
    const Workshop workshop(rules, uint64_t(options.seed));
    const std::vector<int> sample = ChooseSample(options, logbook);
    // Sized beforehand, so that each call writes to its own slot and needs no lock.
    std::vector<Remeasured> levels(sample.size());
    InParallel(int(sample.size()), options.threads, [&](int i) {
        const int level = sample[size_t(i)];
        Remeasured& remeasured = levels[size_t(i)];
        // Both start as the logged row: a grid that can't be read then shows no difference.
        remeasured.then = remeasured.now = logbook.Entries().at(level).row;
        if (MapData mapData; files.ReadGrid(level, mapData)) // else that is its fault
            remeasured.now = workshop.Measure(plans[size_t(level) - 1], mapData).row;
    });
    return FindOutdated(levels);
}

} // namespace orbrush::levels
