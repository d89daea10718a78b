#include "tools/levels/figures.h"

#include "tools/levels/limits.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

namespace orbrush::levels {
namespace {

std::vector<int> WinningScores(const std::vector<Outcome>& outcomes, int balls, const PointRules& rules) {
    std::vector<int> scores;
    for (const Outcome& outcome : outcomes)
        if (outcome.won)
            scores.push_back(FinalScore(outcome, balls, rules));
    return scores;
}

float WinnersNeed(const std::vector<Outcome>& outcomes) {
    float shots = 0, wins = 0;
    for (const Outcome& outcome : outcomes)
        if (outcome.won) {
            shots += float(outcome.shots);
            ++wins;
        }
    return shots / std::max(wins, 1.0f);
}

/// The third star is within reach of a very good game, the second of a usual one, and every win has the
/// first. The targets stand visibly apart on the score bar.
void SetStars(LevelConfigData& row, int bubbles, const std::vector<int>& good, const std::vector<int>& fewest,
              const std::vector<int>& average) {
    auto round = [](float score) { return int(score) / 10 * 10; };
    int third = Quantile(good, 0.5f);
    if (!fewest.empty())
        third = std::min(third, Quantile(fewest, 0.8f));
    if (!average.empty())
        third = std::min(third, Quantile(average, 0.9f));
    row.StarThreeScore = std::max(round(float(third)), 30);
    int usual = average.empty() ? third : Quantile(average, 0.5f);
    row.StarTwoScore = std::max(round(std::min(float(usual), float(row.StarThreeScore) * 0.78f)), 20);
    int lowest = third;
    for (const std::vector<int>* scores : {&good, &fewest, &average})
        for (int score : *scores)
            lowest = std::min(lowest, score);
    row.StarOneScore =
        std::max(round(std::min({float(bubbles * 10), float(row.StarTwoScore) * 0.7f, float(lowest)})), 10);
}

} // namespace

LevelConfigData MeasureLevel(const MapData& mapData, int level, float winRate, float leastRate,
                             int fewestShots, const PointRules& rules, int games, uint64_t seed,
                             Figures& figures) {
    auto play = [&](const PlayerSkill& skill, int balls, int count) {
        return PlayMany(mapData, level, balls, rules, skill, count, seed);
    };
    // Games with plenty of shots tell how the rate grows with every shot. They flatter a little, as
    // nobody runs dry in them: real games with the guess set that right.
    std::vector<Outcome> plenty = play(PlayerSkill::AVERAGE, PLENTY, games * 2 / 3);
    auto flattered = [&](int balls) {
        auto enough = std::count_if(plenty.begin(), plenty.end(),
                                    [balls](const Outcome& o) { return o.won && o.shots <= balls; });
        return float(enough) / float(plenty.size());
    };
    auto nearest = [&](float rate) {
        int best = fewestShots;
        for (int balls = fewestShots; balls < PLENTY; ++balls)
            if (std::abs(flattered(balls) - rate) < std::abs(flattered(best) - rate))
                best = balls;
        return best;
    };
    int balls = nearest(winRate);
    std::vector<Outcome> average = play(PlayerSkill::AVERAGE, balls, games);
    constexpr float CLOSE = 0.03f;
    if (int better = nearest(winRate + flattered(balls) - WinShare(average));
        better != balls && std::abs(WinShare(average) - winRate) > CLOSE)
        average = play(PlayerSkill::AVERAGE, balls = better, games);

    constexpr int MOST_MORE = 5; // rather one shot more than somebody who gives up
    // The good player thinks long: he plays once, with all the shots that there may be in the end.
    const std::vector<Outcome> well = play(PlayerSkill::GOOD, balls + MOST_MORE, games * 2 / 5);
    std::vector<Outcome> good, fewest;
    auto playWell = [&] {
        const auto within = [&well](int shots) { // the same games, as if they had ended sooner
            std::vector<Outcome> ended = well;
            for (Outcome& outcome : ended)
                outcome.won = outcome.won && outcome.shots <= shots;
            return ended;
        };
        good = within(balls);
        fewest = within(FewestShots(balls));
    };
    playWell();
    auto playWith = [&](int shots) {
        average = play(PlayerSkill::AVERAGE, balls = shots, games);
        playWell();
    };
    auto isWall = [&] {
        return WinShare(average) < std::max(leastRate, LEAST_AVERAGE) || WinShare(good) < LEAST_GOOD ||
               WinShare(fewest) < LEAST_FEWEST;
    };
    for (int more = 0; more < MOST_MORE && isWall(); ++more)
        playWith(balls + 1);
    auto quickWins = [&](int balls) {
        auto quick = std::count_if(good.begin(), good.end(),
                                   [balls](const Outcome& o) { return o.won && o.shots * 3 <= balls; });
        return float(quick) / float(good.size());
    };
    // Where a third of the shots wins too often, one or two shots fewer are a third that is smaller by one.
    constexpr float WORTH = 0.15f; // of the average player's wins
    if (int enough = balls, fewer = balls / 3 * 3 - 1;
        quickWins(balls) > MostQuickWins(level) && quickWins(fewer) <= MostQuickWins(level) &&
        fewer >= fewestShots && flattered(balls) - flattered(fewer) <= WORTH) {
        playWith(fewer);
        if (isWall())
            playWith(enough);
    }
    figures.good = WinShare(good);
    figures.average = WinShare(average);
    figures.careless = WinShare(play(PlayerSkill::CARELESS, balls, games / 5));
    figures.fewest = WinShare(fewest);
    figures.goodNeed = WinnersNeed(good);
    figures.averageNeed = WinnersNeed(average);
    std::vector<int> falls;
    for (const Outcome& outcome : average)
        falls.push_back(outcome.fall);
    figures.fall = Quantile(falls, 0.5f);
    figures.quick = quickWins(balls);
    figures.gifted = WinsWithGifts(mapData, level, balls, rules, games / 4, seed);
    std::vector<int> endings;
    figures.missed = 0;
    for (const Outcome& outcome : good) {
        endings.push_back(int(outcome.ending * 100));
        figures.missed += outcome.missed / float(good.size());
    }
    figures.ending = float(Quantile(endings, 0.5f)) / 100;
    figures.blind = float(std::ranges::count_if(average, &Outcome::blind)) / float(average.size());

    LevelConfigData row;
    row.Level = level;
    row.SquirrelBirds = mapData.CountSquirrel();
    row.Balls = balls;
    row.AverageBalls = std::clamp(int(std::lround(figures.averageNeed)), 1, balls);
    SetStars(row, int(mapData.BubbleData.size()), WinningScores(good, balls, rules),
             WinningScores(fewest, FewestShots(balls), rules), WinningScores(average, balls, rules));
    return row;
}

std::string Tell(const LevelConfigData& row, const Figures& figures) {
    char text[100];
    std::snprintf(text, sizeof text, "%d: %.0f/%.0f/%.0f  fall %d", row.Balls, figures.good * 100,
                  figures.average * 100, figures.careless * 100, figures.fall);
    return text;
}

} // namespace orbrush::levels
