#include "game/board/level_check.h"

#include "game/board/board_space.h"
#include "game/board/bubble.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <span>

namespace orbrush {
namespace {

constexpr float FIELD_WIDTH = 4.25f;

/// Ids that a level file may hold; events and boosters bring the others.
bool IsAllowed(int id) {
    using Kind = BubbleIds;
    using Content = BubbleSpecialIds;
    constexpr int BUMPERS[] = {BumperIds::FLAT, BumperIds::TO_THE_LEFT, BumperIds::TO_THE_RIGHT};
    constexpr int KINDS[] = {Kind::IRON,      Kind::THUNDER,      Kind::STONE, Kind::THUNDER_VERTICAL,
                             Kind::MUSHROOM,  Kind::RANDOM_COLOR, Kind::BOMB,  Kind::BIGBOMB,
                             Kind::BLACKHOLE, Kind::BUMPER_BUBBLE};
    constexpr int CONTENTS[] = {Content::RESCUE_BIRD,   Content::PLUS_ONE_BUBBLE, Content::MINUS_ONE_BUBBLE,
                                Content::FROSTY_BUBBLE, Content::HEART_BUBBLE,    Content::ChainBubble,
                                Content::CHANGING};
    const auto isOneOf = [](int each, std::span<const int> known) {
        return std::ranges::find(known, each) != known.end();
    };
    const int color = ColorOfId(id), content = ContentOfId(id);
    if (color == 0)
        return isOneOf(id, KINDS) || isOneOf(id, BUMPERS);
    const bool isKnown = content == 0 || SecondColorOf(content) > 0 || isOneOf(content, CONTENTS);
    return isKnown && id == ColoredId(color, content);
}

int CountLoose(const MapData& mapData) {
    std::map<std::pair<int, int>, bool> hangs; // by row and column
    std::vector<std::pair<int, int>> reached;
    for (auto [x, y, id] : mapData.BubbleData) {
        bool anchor = y == 0 || id == BubbleIds::STONE;
        hangs[{y, x}] = anchor;
        if (anchor)
            reached.push_back({y, x});
    }
    for (size_t i = 0; i < reached.size(); ++i) {
        auto [y, x] = reached[i];
        int left = mapData.IsFullRow(y) ? x - 1 : x;
        for (auto cell : {std::pair{y, x - 1},
                          {y, x + 1},
                          {y + 1, left},
                          {y + 1, left + 1},
                          {y - 1, left},
                          {y - 1, left + 1}})
            if (auto found = hangs.find(cell); found != hangs.end() && !found->second) {
                found->second = true;
                reached.push_back(cell);
            }
    }
    return int(hangs.size() - reached.size());
}

} // namespace

std::vector<std::string> CheckLevel(const MapData& mapData, const LevelConfigData& row) {
    std::vector<std::string> faults;
    auto fault = [&](const std::string& text) {
        faults.push_back("level " + std::to_string(row.Level) + ": " + text);
    };
    if (mapData.BubbleData.empty()) {
        fault("the grid is empty");
        return faults;
    }
    float lowest = 100, highest = -100;
    int lowColors = 0;
    for (auto [x, y, id] : mapData.BubbleData) {
        if (!IsAllowed(id))
            fault("bubble " + std::to_string(id) + " at " + std::to_string(x) + ", " + std::to_string(y));
        float left = float(x) * COLUMN_PITCH + (mapData.IsFullRow(y) ? 0 : HALF_SHIFT);
        lowest = std::min(lowest, left);
        highest = std::max(highest, left);
        lowColors += id <= 6 && y <= 8 - mapData.MapSizeY;
    }
    if (std::abs(lowest + highest - FIELD_WIDTH) > 0.01f)
        fault("the bubbles don't reach equally far to both sides: the board would stand askew");
    if (mapData.BubbleData.front().y != 0)
        fault("the top row is empty");
    if (int loose = CountLoose(mapData))
        fault(std::to_string(loose) + " bubbles hang on nothing");
    if (lowColors < 4)
        fault("only " + std::to_string(lowColors) +
              " plain bubbles in the lowest rows: boosters find no place");
    if (mapData.CountSquirrel() != row.SquirrelBirds)
        fault("the table counts " + std::to_string(row.SquirrelBirds) + " birds, the grid holds " +
              std::to_string(mapData.CountSquirrel()));
    if (row.Balls < 1)
        fault("no shots");
    if (!(0 < row.StarOneScore && row.StarOneScore < row.StarTwoScore &&
          row.StarTwoScore < row.StarThreeScore))
        fault("the star scores don't rise");
    return faults;
}

} // namespace orbrush
