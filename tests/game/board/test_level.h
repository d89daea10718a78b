#pragma once

#include "game/board/level_play.h"

#include <gtest/gtest.h>

namespace orbrush {

/// A small level written as it looks: the top row first, '.' is an empty cell, single digits are ids,
/// and letters stand for `ids`. Short rows hold 10 cells, full ones 11; the top row is a short one.
struct TestLevel {
    std::vector<std::vector<int>> rows;
    MapData mapData;
    PointRules points;
    LevelPlay::Setup setup;

    explicit TestLevel(const std::vector<std::string>& picture, const std::map<char, int>& ids = {}) {
        for (const std::string& line : picture) {
            std::vector<int>& row = rows.emplace_back();
            for (char c : line)
                row.push_back(c == '.' ? 0 : ids.count(c) ? ids.at(c) : c - '0');
        }
        mapData.LoadData(WriteGrid(rows), "picture");
        points.Parse("0 0 0 0\n0 5 1 50\n0 10 2 60\n0 15 3 70\n", "points");
        setup.level = 14;
        setup.balls = 30;
        setup.mapData = &mapData;
        setup.pointRules = &points;
    }

    LevelPlay Play() { return LevelPlay(setup); }
};

/// Shoots a bubble of this id into a cell, by whatever angle leads there. False when none does.
inline bool ShootInto(LevelPlay& play, Cell cell, int id) {
    play.FinishTurn();
    play.board.SetBubbleColor(play.LoadedBubble(), id);
    for (float angle = 32; angle <= 148; angle += 0.25f) {
        BubbleBoard::Landing landing = play.PredictLanding(angle);
        if (landing.lands && landing.cell == cell) {
            play.PlayTurn(angle);
            return true;
        }
    }
    return false;
}

/// The ids on the board, drawn like the picture of a TestLevel ('#' for everything above 9).
inline std::string Picture(const BubbleBoard& board) {
    std::string text;
    for (int y = 0; y >= board.LowestRow(); --y) {
        for (int x = 0; x < (board.IsFullRow(y) ? 11 : 10); ++x) {
            BubbleRef bubble = board.GetBubbleAtGrid(x, y);
            text += bubble == NO_BUBBLE        ? '.'
                    : board.Get(bubble).ID > 9 ? '#'
                                               : char('0' + board.Get(bubble).ID);
        }
        text += '\n';
    }
    return text;
}

} // namespace orbrush
