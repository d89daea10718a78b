#include "tools/levels/games.h"

#include <algorithm>

namespace orbrush::levels {

namespace {

constexpr float NEARLY_OVER = 0.25f; // of the board is left

int CountChained(const BubbleBoard& board) {
    return int(std::ranges::count_if(board.getBubbleList(),
                                     [&](BubbleRef bubble) { return board.Get(bubble).chainCount > 0; }));
}

struct Turn {
    int before;     // bubbles
    int taken;      // with the one that was shot
    bool isUseless; // nothing popped, fell or came loose
};
Turn PlayTurn(LevelPlayer& player, LevelPlay& play) {
    const int before = int(play.board.getBubbleList().size()), chained = CountChained(play.board);
    player.PlayTurn(play);
    const int taken = before + 1 - int(play.board.getBubbleList().size());
    const bool isLost = taken <= 1 && CountChained(play.board) == chained; // 1 is itself, in a hole
    return {before, taken, isLost && !play.Get().levelCleared};
}

} // namespace

std::vector<Outcome> PlayMany(const MapData& mapData, int level, int balls, const PointRules& rules,
                              const PlayerSkill& skill, int games, uint64_t seed, bool hasGifts) {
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
        play.FinishTurn();
        if (hasGifts)
            PlaceGifts(play, MOST_GIFTS);
        int fall = 0, turns = 0, missed = 0, dry = 0, drySpell = 0, dryEnd = 0;
        bool blind = false;
        const float all = float(play.board.getBubbleList().size());
        float ending = 0;
        while (play.CanShoot()) {
            blind |= play.board.LowestRowInPlay() >= play.board.LowestRow() + BubbleBoard::VISIBLE_ROWS;
            const Turn turn = PlayTurn(player, play);
            ++turns;
            ending = float(turn.before) / all;
            missed += turn.isUseless;
            dry = turn.isUseless ? dry + 1 : 0;
            drySpell = std::max(drySpell, dry);
            dryEnd += turn.isUseless && ending <= NEARLY_OVER;
            if (!play.Get().levelCleared)
                fall = std::max(fall, turn.taken);
        }
        outcomes.push_back({play.Get().levelCleared, play.UsedBalls(), turns, play.Get().currentScore, fall,
                            blind, ending, float(missed) / float(std::max(turns, 1)), drySpell, dryEnd});
    }
    return outcomes;
}

int FewestShots(int balls) {
    return balls + ShotBounds().Clamp(balls, -balls);
}

void PlaceGifts(LevelPlay& play, int count) {
    constexpr int GIFTS[MOST_GIFTS] = {BubbleIds::THUNDER, BubbleIds::BOMB, BubbleIds::BIGBOMB};
    for (int i = 0; i < count; ++i)
        play.board.PlaceBooster(play.board.FindPlace(BubbleBoard::VISIBLE_ROWS - 1), GIFTS[i]);
}

GiftedWins WinsWithGifts(const MapData& mapData, int level, int balls, const PointRules& rules, int games,
                         uint64_t seed) {
    if (level < FIRST_GIFTS)
        return {};
    constexpr int FEW = 3;
    const std::vector<Outcome> all =
        PlayMany(mapData, level, balls, rules, PlayerSkill::GOOD, games, seed, true);
    const auto within = [&all](int turns) {
        auto wins = std::ranges::count_if(all, [=](const Outcome& o) { return o.won && o.turns <= turns; });
        return float(wins) / float(all.size());
    };
    return {within(1), within(FEW), within(balls / 3), WinShare(all)};
}

float LostToGifts(const MapData& mapData, int level, int balls, const PointRules& rules,
                  const PlayerSkill& skill, int games) {
    if (level < FIRST_GIFTS)
        return 0;
    const auto wins = [&](bool hasGifts) {
        return WinShare(PlayMany(mapData, level, balls, rules, skill, games, 1, hasGifts));
    };
    return wins(false) - wins(true);
}

float MissesFirst(const MapData& mapData, int level, const PointRules& rules, int games) {
    LevelPlay::Setup setup;
    setup.level = level;
    setup.balls = PLENTY;
    setup.mapData = &mapData;
    setup.pointRules = &rules;
    LevelPlayer player(PlayerSkill::GOOD, 1); // the same games wherever the board stands
    int missed = 0;
    for (int game = 0; game < games; ++game) {
        setup.seed = uint64_t(game) + 1;
        LevelPlay play(setup);
        play.board.recordEvents = false;
        play.FinishTurn();
        missed += PlayTurn(player, play).taken <= 1;
    }
    return float(missed) / float(games);
}

static int WithHelp(int balls) {
    return std::min(PLENTY, balls + ShotBounds().Clamp(balls, PLENTY));
}

float WinsCarelessly(const MapData& mapData, int level, int balls, const PointRules& rules, int games,
                     bool bounces) {
    PlayerSkill skill = PlayerSkill::CARELESS;
    skill.banks = bounces ? 0.3f : 0;
    return WinShare(PlayMany(mapData, level, WithHelp(balls), rules, skill, games, 1));
}

/// Whether so many of these games are won, with all the help.
static bool WinsSome(const MapData& mapData, int level, int balls, const PointRules& rules,
                     const PlayerSkill& skill, int enough, int games) {
    int won = 0;
    for (int game = 0; game < games && won < enough; ++game)
        won += PlayMany(mapData, level, WithHelp(balls), rules, skill, 1, uint64_t(game) + 1)[0].won;
    return won == enough;
}

bool IsWonStraight(const MapData& mapData, int level, int balls, const PointRules& rules) {
    return WinsSome(mapData, level, balls, rules, PlayerSkill::CARELESS, 2, 40);
}

bool IsEasyStraight(const MapData& mapData, int level, int balls, const PointRules& rules) {
    PlayerSkill straight = PlayerSkill::AVERAGE;
    straight.banks = 0;
    return WinsSome(mapData, level, balls, rules, straight, 5, 20);
}

Dryness DrynessOf(const std::vector<Outcome>& outcomes) {
    constexpr int SPELL = 4; // shots
    Dryness dryness;
    for (const Outcome& outcome : outcomes) {
        dryness.spells += float(outcome.drySpell >= SPELL) / float(outcomes.size());
        dryness.end += float(outcome.dryEnd) / float(outcomes.size());
    }
    return dryness;
}

float WinShare(const std::vector<Outcome>& outcomes) {
    auto won = std::count_if(outcomes.begin(), outcomes.end(), [](const Outcome& o) { return o.won; });
    return float(won) / float(std::max<size_t>(1, outcomes.size()));
}

float MeanNeed(const std::vector<Outcome>& outcomes) {
    float sum = 0;
    for (const Outcome& outcome : outcomes)
        sum += float(outcome.shots);
    return sum / float(std::max<size_t>(1, outcomes.size()));
}

int FinalScore(const Outcome& outcome, int balls, const PointRules& rules) {
    int score = outcome.score;
    for (int left = balls - outcome.shots; left > 0; --left)
        score += rules.WinShot(left) + 10;
    return score;
}

int Quantile(std::vector<int> values, float share) {
    if (values.empty())
        return 0;
    auto at = values.begin() + std::min<long>(long(values.size()) - 1, long(share * float(values.size())));
    std::nth_element(values.begin(), at, values.end());
    return *at;
}

} // namespace orbrush::levels
