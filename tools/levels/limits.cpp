#include "tools/levels/limits.h"

#include "game/board/bubble_board.h"
#include "game/board/level_check.h"
#include "game/core/kinds/bubble_ids.h"
#include "tools/levels/curve.h"
#include "tools/levels/pieces.h"
#include "tools/levels/proof.h"
#include "tools/levels/texture.h"
#include "tools/levels/trunks.h"

#include <algorithm>
#include <cstdio>

namespace orbrush::levels {

float MostQuickWins(int level) {
    if (level <= FIRST_LESSONS)
        return 1;
    if (BringsNewPiece(level)) // it shows at once what it can do
        return 0.5f;
    return IsFeast(level) ? 0.25f : 1.0f / 7;
}

GiftedWins MostWithGifts(int level) {
    if (BringsNewPiece(level) || PractisesNewPiece(level)) // small boards
        return {.atOnce = 0.04f, .three = 0.4f, .third = 0.8f};
    return {.atOnce = 0.04f, .three = 0.2f, .third = 0.5f};
}

int LeastFall(int level) {
    if (IsEndOfWorld(level))
        return 40;
    if (level <= FIRST_LESSONS || BringsNewPiece(level) || PractisesNewPiece(level))
        return 0; // they are about something else
    return IsFeast(level) ? 40 : level % BOSSES == 0 ? 24 : 12;
}

/// Who sees no bird at first doesn't know what to do.
static bool IsBirdInSight(const MapData& mapData) {
    return mapData.CountSquirrel() == 0 ||
           std::ranges::any_of(mapData.BubbleData, [&](const MapData::Entry& e) {
               return IsSquirrel(e.id) && e.y <= BubbleBoard::VISIBLE_ROWS - mapData.MapSizeY;
           });
}

std::vector<std::string> BrokenLimits(int level, Proof proof, float factor, const Figures& figures,
                                      const LevelConfigData& row) {
    std::vector<std::string> broken;
    auto keep = [&broken](bool isKept, const char* what, float value) {
        char text[100];
        std::snprintf(text, sizeof text, "%s (%.3g)", what, double(value));
        if (!isKept)
            broken.push_back(text);
    };
    // A lesson's board leaves nothing else to do, so there is no other way to compare it with.
    if (level > FIRST_LESSONS && !BringsNewPiece(level))
        keep(Matters(proof, factor), "its idea makes no difference", factor);
    keep(figures.average >= LEAST_AVERAGE, "the average player seldom wins", figures.average);
    keep(figures.good >= LEAST_GOOD, "the good player doesn't always win", figures.good);
    keep(figures.fewest >= LEAST_FEWEST, "the good player seldom wins with the fewest shots", figures.fewest);
    constexpr float CHANCE = 0.083f; // two deviations in the eighty games that are counted
    keep(figures.quick <= MostQuickWins(level) + CHANCE,
         "it is often won by accident, with a third of the shots", figures.quick);
    const GiftedWins &gifted = figures.gifted, most = MostWithGifts(level);
    keep(gifted.atOnce <= most.atOnce, "a streak's gifts win it with the first shot", gifted.atOnce);
    constexpr float FEW_GAMES = 0.05f; // one deviation or two
    keep(gifted.three <= most.three + FEW_GAMES, "a streak's gifts win it with three shots", gifted.three);
    keep(gifted.third <= most.third + FEW_GAMES, "a streak's gifts win it with a third of the shots",
         gifted.third);
    keep(gifted.ever >= LEAST_WITH_GIFTS, "a streak's gifts lose it", gifted.ever);
    keep(figures.missed <= MOST_MISSED, "too many shots find nothing to match", figures.missed);
    keep(figures.blind <= MOST_BLIND, "all that can be played may be out of sight", figures.blind);
    if (level > FIRST_LESSONS)
        keep(figures.ending <= GREATEST_ENDING, "much of it is never played", figures.ending);
    keep(figures.fall >= LeastFall(level), "too little falls at once", float(figures.fall));
    float first = float(row.StarOneScore), second = float(row.StarTwoScore),
          third = float(row.StarThreeScore);
    keep(first <= second * 0.7f, "the first star stands too close to the second", first / second);
    keep(second <= third * 0.78f, "the second star stands too close to the third", second / third);
    return broken;
}

std::vector<std::string> ShapeFaults(const MapData& mapData) {
    constexpr int FIRST_ROWS = 8, LEAST_TO_AIM_AT = 24;
    constexpr float MOST_BELOW_TRUNKS = 0.3f;
    std::vector<std::string> faults;
    if (std::ranges::count_if(mapData.BubbleData, [&](const MapData::Entry& e) {
            return e.y <= FIRST_ROWS - mapData.MapSizeY;
        }) < LEAST_TO_AIM_AT)
        faults.push_back("its first screen has little to aim at");
    if (ShareBelowTrunks(CanvasOf(mapData)) > MOST_BELOW_TRUNKS)
        faults.push_back("it hangs below a trunk of blanks");
    return faults;
}

std::vector<std::string> BoardFaults(const MapData& mapData, const LevelConfigData& row) {
    std::vector<std::string> faults = CheckLevel(mapData, row);
    for (std::string& fault : faults)
        fault.erase(0, fault.find(": ") + 2);
    if (!IsBirdInSight(mapData))
        faults.push_back("no bird is in sight at first");
    return faults;
}

std::vector<std::string> BoardFaults(const MapData& mapData) {
    return BoardFaults(mapData, {1, mapData.CountSquirrel(), 1, 1, 1, 2, 3});
}

} // namespace orbrush::levels
