#include "tools/levels/workshop.h"

#include "tools/levels/composition.h"
#include "tools/levels/limits.h"
#include "tools/levels/pieces.h"
#include "tools/levels/played_faults.h"
#include "tools/levels/texture.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace orbrush::levels {
namespace {

constexpr int GLANCE = 4, FIRST_LOOK = 10; // games of the average player
constexpr int GIFTED_LOOK = 24;            // games with the gifts of a winning streak
constexpr int FEWEST_SHOTS = 10; // with 6 left the level sounds its alarm, which must not greet the player
constexpr int FEWEST_HARD = 12;  // a hard level should take its time ...
/// Of the average player's shots, that the good one may need where he is to win and the other to struggle.
constexpr float MOST_FOR_GOOD = 0.62f;
constexpr float LEAST_FOR_GOOD = 0.4f; // else he often wins with a third of the shots
constexpr int MOST_BRACES = 2;         // so that one cut doesn't end a hard level
constexpr int MOST_COLORS = 6;
constexpr int MOST_ROWS = 28, MOST_PLANNED = 24;
constexpr int MOST_ROWS_LONG = 40, MOST_PLANNED_LONG = 28; // of hard levels and the ends of worlds
constexpr float GOOD_ENOUGH = 0.3f, PROMISING = 0.9f;      // misses of a search
constexpr float HOPELESS = 1.5f;                           // the idea gives no such board
constexpr float ACCEPTED = 1.0f;                           // of a measured level

struct Candidate {
    Board board;
    float miss = std::numeric_limits<float>::max();
};

std::vector<int> Needs(const std::vector<Outcome>& outcomes) {
    std::vector<int> needs;
    for (const Outcome& outcome : outcomes)
        needs.push_back(outcome.won ? outcome.shots : PLENTY + 1);
    return needs;
}

/// One level on its way from a sketch to a board worth playing.
class Search {
public:
    /// Those that came before it, for the same level, had other figures: some leave the board on a thread.
    Search(const LevelPlan& plan, const PointRules& rules, const Care& care, const Appearances& shown,
           uint64_t seed, int searchesBefore)
        : plan(plan), rules(rules), care(care), shown(shown), random(seed), games(random.Next()),
          wornRoofs(searchesBefore), wornPendants(searchesBefore) {}

    Candidate Run() {
        std::vector<Candidate> sketches;
        int good = 0;
        for (int i = 0; i < care.sketches * 3 && int(sketches.size()) < care.sketches && good < care.enough;
             ++i)
            if (Candidate candidate; DrawOne(candidate.board)) {
                candidate.miss = FirstLook(candidate.board);
                good += candidate.miss < GOOD_ENOUGH;
                sketches.push_back(std::move(candidate));
            }
        std::stable_sort(sketches.begin(), sketches.end(),
                         [](const Candidate& a, const Candidate& b) { return a.miss < b.miss; });
        Candidate best;
        for (size_t i = 0; i < std::min(size_t(care.finalists), sketches.size()); ++i) {
            sketches[i].miss = Miss(sketches[i].board, best.miss);
            if (sketches[i].miss < best.miss)
                best = std::move(sketches[i]);
        }
        if (sketches.empty())
            return best;
        for (int i = 0; i < care.repaints && best.miss > GOOD_ENOUGH; ++i) {
            Candidate other{best.board};
            if (!Repaint(other.board))
                continue;
            other.miss = Miss(other.board, best.miss);
            if (other.miss < best.miss)
                best = std::move(other);
        }
        return best;
    }

private:
    std::vector<Outcome> Play(const MapData& mapData, const PlayerSkill& skill, int count,
                              float shots) const {
        return PlayMany(mapData, plan.level, std::min(PLENTY, int(shots)), rules, skill, count, games);
    }

    bool DrawOne(Board& board) {
        Look look;
        look.pattern = random.Range(0, 4) ? plan.pattern : Pattern::BLOBS;
        look.palette = ShuffledPalette(random);
        look.colors = std::min(plan.colors + (moreRows == MOST_MORE_ROWS), MOST_COLORS);
        look.areaSize = areaSize;
        look.birds = random.Range(3, 6);
        const bool isLong = plan.effort == Effort::HARD || plan.isGrand;
        const int rows = std::clamp(plan.rows + moreRows, 7, isLong ? MOST_PLANNED_LONG : MOST_PLANNED);
        constexpr int TO_NEXT_LAYOUT = 3;                                       // levels
        const int levels = std::max(plan.level - plan.idea->firstLevel, 0) + 1; // that may show the idea
        const int level = plan.level - seenBefore * TO_NEXT_LAYOUT % levels;
        Sketch sketch = Compose(*plan.idea,
                                {random, level, plan.stage, rows, look.colors, look.palette, plan.isGrand,
                                 plan.mood, ChooseFace()},
                                plan.nearby);
        const int braces = (plan.effort == Effort::HARD || plan.isEnd ? MOST_BRACES : 0) + moreBraces;
        for (int i = random.Range(0, braces + 1); i > 0; --i)
            Brace(sketch, random);
        if (random.Range(0, 2))
            sketch = Mirrored(sketch);
        board = Dress(sketch, look, random);
        if (board.canvas.Rows() > (isLong ? MOST_ROWS_LONG : MOST_ROWS)) {
            moreRows = std::max(moreRows - 1, LEAST_MORE_ROWS);
            return false;
        }
        return KnowsPieces(board.canvas, plan.level, *plan.idea) && BoardFaults(board.ToMap()).empty() &&
               ShapeFaults(board.ToMap()).empty() && IsNew(board);
    }

    /// Neighbours begin with different figures.
    Face ChooseFace() const {
        constexpr int MANY = 12; // boards that repeat something: then that is the treasure
        return {plan.level + wornRoofs, plan.level + wornPendants,
                plan.level / MOOD_RETURNS + seenBefore / MANY};
    }

    /// What was seen before teaches what is worn out: the roof, the pendant, or the layout.
    bool IsNew(const Board& board) {
        const Appearance own = AppearanceOf(board.ToMap());
        const auto isWorn = [&](auto repeats, int& count) {
            const bool isAny = std::ranges::any_of(shown, [&](const auto& other) {
                const auto& [level, appearance] = other;
                return level != plan.level && // which it replaces
                       repeats(own, appearance, std::abs(level - plan.level));
            });
            count += isAny;
            return isAny;
        };
        const auto repeatsMore = [](const Appearance& own, const Appearance& other, int levelsBetween) {
            return BeginsLike(own, other) || !WhatRepeats(own, other, levelsBetween).empty();
        };
        return !isWorn(HasRoofOf, wornRoofs) && !isWorn(HasPendantOf, wornPendants) &&
               !isWorn(repeatsMore, seenBefore);
    }

    float MissOfNeed(float need) const {
        return std::max({0.0f, plan.leastNeed - need, need - plan.greatestNeed}) * 0.25f;
    }

    /// Aims a little below the limits, as few games tell little.
    static float MissWithGifts(int level, const GiftedWins& wins) {
        const GiftedWins most = MostWithGifts(level);
        constexpr float CLOSE = 0.7f;
        return std::max(0.0f, 0.95f - wins.ever) * 4 + std::max(0.0f, wins.atOnce - most.atOnce * CLOSE) * 8 +
               std::max(0.0f, wins.three - most.three * CLOSE) * 4 +
               std::max(0.0f, wins.third - most.third * CLOSE) * 2;
    }

    /// Boards that are over too soon or too late teach how high the next ones should be.
    float FirstLook(const Board& board) {
        const MapData mapData = board.ToMap();
        std::vector<Outcome> average = Play(mapData, PlayerSkill::AVERAGE, GLANCE, plan.greatestNeed * 2);
        if (MissOfNeed(MeanNeed(average)) < PROMISING * 1.5f)
            average = Play(mapData, PlayerSkill::AVERAGE, FIRST_LOOK, plan.greatestNeed * 2);
        const float need = MeanNeed(average);
        if (need < plan.leastNeed) {
            moreRows = std::min(moreRows + 1, MOST_MORE_ROWS);
            areaSize = std::max(areaSize * 0.92f, 0.6f);
            moreBraces = std::min(moreBraces + 1, 3);
            ++wornRoofs; // all may hang from it on a thread
        } else if (need > plan.greatestNeed)
            moreRows = std::max(moreRows - 1, LEAST_MORE_ROWS);
        float miss = MissOfNeed(need);
        if (plan.effort != Effort::HARD || miss > PROMISING)
            return miss;
        miss = MissOfAverage(average);
        if (miss > PROMISING)
            return miss;
        const float good = MeanNeed(Play(mapData, PlayerSkill::GOOD, FIRST_LOOK / 2, need));
        miss += std::max({0.0f, good / need - MOST_FOR_GOOD, LEAST_FOR_GOOD - good / need}) * 5;
        return miss > PROMISING ? miss : miss + MissCarelessly(mapData, int(need), FIRST_LOOK);
    }

    /// Who plays carelessly shouldn't be stuck.
    float MissCarelessly(const MapData& mapData, int shots, int count) const {
        const float won =
            WinsCarelessly(mapData, plan.level, shots, rules, count, MayNeedBounces(plan, *plan.idea));
        return std::max(0.0f, LEAST_CARELESS * 1.2f - won) * 4;
    }

    /// What the average player's games tell: how long they are, how much they differ, how much falls.
    float MissOfAverage(const std::vector<Outcome>& average) const {
        const std::vector<int> needs = Needs(average);
        float miss = MissOfNeed(MeanNeed(average));
        const int middle = std::max(1, Quantile(needs, 0.5f));
        miss += std::max(0.0f, float(Quantile(needs, 0.9f)) / float(middle) - 1.6f) * 1.0f;
        std::vector<int> falls;
        for (const Outcome& outcome : average)
            falls.push_back(outcome.fall);
        auto lacking = [fall = float(Quantile(falls, 0.5f))](float wanted) {
            return std::max(0.0f, wanted - fall) / std::max(wanted, 1.0f);
        };
        miss += lacking(float(plan.fall)) * 0.6f + lacking(float(LeastFall(plan.level)) * 1.1f) * 8;
        const Dryness dryness = DrynessOf(average);
        return miss + std::max(0.0f, dryness.spells - MOST_DRY_SPELLS * 0.6f) * 5 +
               std::max(0.0f, dryness.end - MOST_DRY_ENDS * 0.6f) * 2;
    }

    static float ShareWithin(const std::vector<Outcome>& outcomes, float shots) {
        const auto won = std::ranges::count_if(
            outcomes, [=](const Outcome& o) { return o.won && float(o.shots) <= shots; });
        return float(won) / float(outcomes.size());
    }

    /// The shots with which the average player wins as often as planned, or more when the good one needs
    /// them. A board on which those two differ little can't be made hard.
    int ShotsFor(const std::vector<int>& needs, const std::vector<Outcome>& good) const {
        const int fewest = plan.effort == Effort::HARD ? FEWEST_HARD : FEWEST_SHOTS;
        int shots = std::max(fewest, Quantile(needs, plan.winRate));
        while (shots < PLENTY && (ShareWithin(good, float(shots)) < LEAST_GOOD ||
                                  ShareWithin(good, float(shots) * 0.65f) < LEAST_FEWEST))
            ++shots;
        return shots;
    }

    /// How far a board is from its aims. Stops counting above `limit`.
    float Miss(const Board& board, float limit) const {
        MapData mapData = board.ToMap();
        std::vector<Outcome> average = Play(mapData, PlayerSkill::AVERAGE, care.look, plan.greatestNeed * 3);
        const std::vector<int> needs = Needs(average);
        const float need = MeanNeed(average);
        float miss = MissOfAverage(average);
        if (miss >= limit)
            return miss;

        std::vector<Outcome> good = Play(mapData, PlayerSkill::GOOD, care.look / 2, plan.greatestNeed * 2);
        auto share = [&](float shots) { return ShareWithin(good, shots); };
        const int shots = ShotsFor(needs, good);
        constexpr float CLOSE = 0.05f;
        miss += std::max(0.0f, ShareWithin(average, float(shots)) - plan.winRate - CLOSE) *
                (plan.effort == Effort::HARD ? 12.0f : 5.0f);
        miss += MissCarelessly(mapData, shots, care.look);
        miss += std::max(0.0f, share(float(shots) / 3) - MostQuickWins(plan.level)) * 4;
        std::vector<int> endings;
        float missed = 0;
        for (const Outcome& outcome : good) {
            endings.push_back(int(outcome.ending * 100));
            missed += outcome.missed / float(good.size());
        }
        miss += std::max(0.0f, missed - MOST_MISSED * 0.8f) * 8;
        miss += std::max(0.0f, float(Quantile(endings, 0.5f)) / 100 - GREATEST_ENDING * 0.9f) * 4;
        if (miss >= limit)
            return miss;
        miss +=
            std::max(0.0f, MissesFirst(mapData, plan.level, rules, care.look) - MOST_FIRST_MISSED * 0.7f) * 4;
        miss +=
            MissWithGifts(plan.level, WinsWithGifts(mapData, plan.level, shots, rules, GIFTED_LOOK, games));
        const float lost = LostToGifts(mapData, plan.level, shots, rules, PlayerSkill::AVERAGE, GIFTED_LOOK);
        miss += std::max(0.0f, lost) * 4;
        if (miss >= limit)
            return miss;

        bool isBlind = plan.idea->proof == Proof::BLIND;
        float factor =
            isBlind ? Prove(board, Proof::BLIND, plan.level, rules, care.look / 2, games).Factor()
                    : MeanNeed(Play(board.ToCounterMap(), PlayerSkill::AVERAGE, care.look, need * 2)) / need;
        if (plan.idea->proof == Proof::HARMLESS)
            factor = 1 / factor;
        miss += std::max(0.0f, 1.5f - factor) * 2 + (factor < 1.3f ? 0.5f : 0);
        const bool needsBounce =
            miss < limit && plan.effort == Effort::EASY && !IsEasyStraight(mapData, plan.level, shots, rules);
        return miss + (needsBounce ? 2 : 0);
    }

    /// Two colours change places in one part of the board, or a whole area takes another colour: so the
    /// drawing stays as calm as it was.
    bool Repaint(Board& board) {
        if (board.paintable.empty())
            return false;
        const Texture before = TextureOf(board.canvas);
        const Spot first = board.paintable[size_t(random.Range(0, int(board.paintable.size())))];
        const int old = board.canvas.Get(first), color = ColorOnBoard(board.canvas);
        const bool isSwap = random.Range(0, 3) > 0;
        if (color == old || !color)
            return false;
        std::vector<Spot> part{first};
        for (size_t i = 0; i < part.size(); ++i)
            for (Spot n : board.canvas.Around(part[i]))
                if ((isSwap || board.canvas.Get(n) == old) && std::ranges::find(part, n) == part.end() &&
                    std::ranges::find(board.paintable, n) != board.paintable.end())
                    part.push_back(n);
        for (Spot s : part)
            if (const int id = board.canvas.Get(s); id == old || id == color)
                board.canvas.Set(s, id == old ? color : old);
        const Texture after = TextureOf(board.canvas);
        return after.alone <= before.alone && after.areas <= before.areas + 2;
    }

    int ColorOnBoard(const Canvas& canvas) {
        std::vector<int> colors;
        canvas.ForEach([&](Spot s) {
            if (IsPlain(canvas.Get(s)))
                colors.push_back(canvas.Get(s));
        });
        return colors.empty() ? 0 : colors[size_t(random.Range(0, int(colors.size())))];
    }

    const LevelPlan& plan;
    const PointRules& rules;
    const Care& care;
    const Appearances& shown;
    Random random;
    uint64_t games; // the same ones for all, so that luck doesn't decide between boards
    static constexpr int LEAST_MORE_ROWS = -4, MOST_MORE_ROWS = 8;
    int moreRows = 0;
    int moreBraces = 0;
    int wornRoofs, wornPendants; // also by boards that repeated those of a neighbour
    int seenBefore = 0;          // boards that repeated something else
    float areaSize = 1;
};

/// Few boards keep the average player busy and let the good one win: those of hard levels are looked for
/// longer, and with more games.
Care CareFor(const LevelPlan& plan, Care care) {
    if (plan.effort == Effort::HARD) {
        care.sketches *= 8;
        care.finalists *= plan.isEnd ? 4 : 2;
        care.enough = care.finalists + 1;
        care.repaints += 2;
        care.look += care.look / 2;
    }
    return care;
}

/// An easy level may be somewhat harder or easier than planned. A hard one that is won too often isn't hard.
float MissOfWinRate(float won, const LevelPlan& plan) {
    constexpr float CLOSE = 0.04f;
    if (plan.effort == Effort::HARD && won > plan.winRate)
        return std::max(0.0f, won - plan.winRate - CLOSE) * 33;
    return std::max(0.0f, std::abs(won - plan.winRate) - CLOSE) * 6;
}

/// How far a measured level is from what it was meant to be.
float Judge(const MadeLevel& made, const LevelPlan& plan) {
    const Figures& f = made.figures;
    float factor = made.idea->proof == Proof::HARMLESS ? 1 / made.factor : made.factor;
    const float tooShort =
        plan.effort == Effort::HARD ? std::max(0.0f, LEAST_TAKEN_HARD - 0.5f - f.averageNeed) : 0;
    return std::max(0.0f, 1.3f - factor) * 10 + MissOfWinRate(f.average, plan) + tooShort +
           std::max(0.0f, LEAST_GOOD - f.good) * 8 + std::max(0.0f, LEAST_FEWEST - f.fewest) * 4 +
           std::max(0.0f, f.quick - MostQuickWins(plan.level)) * 8 +
           std::max(0.0f, float(LeastFall(plan.level) - f.fall)) * 0.08f +
           float(BrokenLimits(plan.level, made.idea->proof, made.factor, f, made.row).size()) * 2;
}

} // namespace

MadeLevel Workshop::Make(const LevelPlan& plan, int variant, const Appearances& shown) const {
    const Care care = CareFor(plan, this->care);
    std::vector<const Idea*> ideas(size_t(care.rounds), plan.idea);
    ideas.insert(ideas.end(), plan.others.begin(), plan.others.end());
    const uint64_t own = (seed * 4099 + uint64_t(plan.level)) * 1009 + uint64_t(variant) * 101;
    MadeLevel best;
    best.miss = std::numeric_limits<float>::max();
    auto finish = [&](const Candidate& candidate, const Idea& idea) {
        // Fresh games: those of the search were chosen to please.
        const float factor =
            Prove(candidate.board, idea.proof, plan.level, rules, care.proof, own + ideas.size()).Factor();
        const bool canBeProved = !BringsNewPiece(plan.level); // else there is nothing to compare it with
        if (canBeProved && !Matters(idea.proof, factor))
            return;
        MadeLevel made = Measure(plan, WriteGrid(candidate.board.canvas.ToRows()));
        made.idea = &idea;
        made.factor = factor;
        made.miss = Judge(made, plan);
        if (made.miss < best.miss)
            made.miss +=
                2 * float(PlayedFaults(plan.level, candidate.board.ToMap(), plan.effort,
                                       MayNeedBounces(plan, idea), made.row.Balls, made.figures, rules)
                              .size());
        if (made.miss < best.miss)
            best = made;
    };
    std::vector<std::pair<Candidate, const Idea*>> spare; // far from their aims: nobody measures them yet
    LevelPlan tried = plan;
    for (size_t round = 0; round < ideas.size() && best.miss > ACCEPTED; ++round) {
        tried.idea = ideas[round];
        const Candidate candidate =
            Search(tried, rules, care, shown, own + round, variant + int(round)).Run();
        if (candidate.miss > HOPELESS && plan.effort == Effort::HARD && !plan.others.empty())
            round = std::max(round, size_t(care.rounds) - 1); // on to the next one
        const MapData mapData = candidate.board.ToMap();
        if (mapData.BubbleData.empty() || FallsToFirstShot(mapData, plan.level, rules))
            continue;
        if (candidate.miss > PROMISING)
            spare.push_back({candidate, tried.idea});
        else
            finish(candidate, *tried.idea);
    }
    std::ranges::stable_sort(spare, {}, [](const auto& one) { return one.first.miss; });
    for (const auto& [candidate, idea] : spare)
        if (best.grid.empty())
            finish(candidate, *idea);
    return best;
}

MadeLevel Workshop::Measure(const LevelPlan& plan, const std::string& grid) const {
    MapData mapData;
    mapData.LoadData(grid, "level " + std::to_string(plan.level));
    MadeLevel made = Measure(plan, mapData);
    made.grid = grid;
    return made;
}

MadeLevel Workshop::Measure(const LevelPlan& plan, const MapData& mapData) const {
    MadeLevel made;
    // The first lessons are generous: nobody should fail there, however carelessly they shoot.
    int fewest = FEWEST_SHOTS + (plan.level <= FIRST_LESSONS ? plan.level / 3 * 2 : 0);
    // Some boards can't be as hard as they should be, as the good player must win: the others make up for it.
    const float winRate = plan.winRate - (plan.effort == Effort::HARD ? 0.03f : 0);
    made.row = MeasureLevel(mapData, plan.level, winRate, plan.leastRate, fewest, rules, care.games,
                            seed + uint64_t(plan.level) * 17, made.figures);
    return made;
}

float Workshop::ProveDrawn(const LevelPlan& plan, const std::string& grid, const std::string& without) const {
    MapData with, off;
    with.LoadData(grid, "level " + std::to_string(plan.level));
    off.LoadData(without, "level " + std::to_string(plan.level) + " without its idea");
    return Prove(with, off, plan.idea->proof, plan.level, rules, care.proof * 2, seed).Factor();
}

bool FallsToFirstShot(const MapData& mapData, int level, const PointRules& rules) {
    constexpr int CANNONS = 8; // different first colours
    constexpr float STEP = 3;
    LevelPlay::Setup setup;
    setup.level = level;
    setup.mapData = &mapData;
    setup.pointRules = &rules;
    for (setup.seed = 1; setup.seed <= CANNONS; ++setup.seed) {
        LevelPlay start(setup);
        start.board.recordEvents = false;
        start.FinishTurn();
        for (float angle = LevelPlay::MIN_ROTATION_ANGLE; angle <= LevelPlay::MAX_ROTATION_ANGLE;
             angle += STEP) {
            LevelPlay play(start);
            play.PlayTurn(angle);
            if (play.Get().levelCleared)
                return true;
        }
    }
    return false;
}

} // namespace orbrush::levels
