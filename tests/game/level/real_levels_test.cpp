// The rules on the levels that are shipped.

#include "game/board/level_check.h"
#include "game/board/level_player.h"
#include "game/progress/global_data.h"
#include "game/progress/level_files.h"

#include <gtest/gtest.h>

using namespace orbrush;

namespace {

struct RealLevels : testing::Test {
    LevelFiles files{"resources"};
    LevelConfigFileData table = files.ReadTable();
    PointRules points;
    MapData mapData;

    void SetUp() override { ASSERT_TRUE(files.ReadPointRules(points)); }

    LevelPlay Start(int level, uint64_t seed) {
        EXPECT_TRUE(files.ReadGrid(level, mapData));
        LevelPlay::Setup setup;
        setup.level = level;
        setup.balls = 40;
        setup.mapData = &mapData;
        setup.pointRules = &points;
        setup.seed = seed;
        return LevelPlay(setup);
    }
};

std::vector<int> Board(const LevelPlay& play) {
    std::vector<int> all{play.Get().currentScore, play.ShotsLeft(), play.Get().gameEnded,
                         play.Get().levelCleared};
    for (BubbleRef ref : play.board.getBubbleList()) {
        const Bubble& b = play.board.Get(ref);
        all.insert(all.end(), {b._positionX, b._positionY, b.originalId});
    }
    for (BubbleRef ref : {play.LoadedBubble(), play.WaitingBubble()})
        all.push_back(ref == NO_BUBBLE ? 0 : play.board.Get(ref).ID);
    return all;
}

} // namespace

TEST_F(RealLevels, TheLandingMarkTellsTheTruth) {
    Random random(11);
    int shots = 0;
    for (int level = 1; shots < 10000; level = (level + 36) % 4000 + 1) {
        LevelPlay play = Start(level, uint64_t(shots));
        play.FinishTurn();
        while (play.CanShoot()) {
            float angle = random.Range(32.0f, 148.0f);
            BubbleBoard::Landing landing = play.PredictLanding(angle);
            play.board.events.clear();
            play.PlayTurn(angle);
            ++shots;
            const BoardEvent* attached = nullptr;
            for (const BoardEvent& event : play.board.events)
                if (event.kind == BoardEvent::ShotAttached)
                    attached = &event;
            ASSERT_EQ(landing.lands, attached != nullptr) << "level " << level << ", angle " << angle;
            if (!attached)
                continue;
            const Bubble& shot = play.board.Get(attached->bubble);
            ASSERT_EQ(landing.cell, (Cell{shot._positionX, shot._positionY}))
                << "level " << level << ", angle " << angle;
        }
    }
}

TEST_F(RealLevels, FramesAndWholeTurnsGiveTheSame) {
    Random random(12);
    for (int level = 3; level < 4000; level += 211) {
        LevelPlay byFrames = Start(level, 5), byTurns = Start(level, 5);
        for (int frame = 0; frame < 5000 && !byFrames.IsResting(); ++frame)
            byFrames.Frame();
        byTurns.FinishTurn();
        while (byTurns.CanShoot()) {
            float angle = random.Range(32.0f, 148.0f);
            byTurns.PlayTurn(angle);
            byFrames.ShootBubble(angle);
            for (int frame = 0; frame < 5000 && !byFrames.IsResting(); ++frame)
                byFrames.Frame();
            ASSERT_EQ(Board(byFrames), Board(byTurns)) << "level " << level;
        }
        int shown = 0;
        for (const BoardEvent& event : byFrames.board.events)
            shown += event.points;
        EXPECT_EQ(shown, byFrames.Get().currentScore) << "a view can count the score up by the events";
        EXPECT_TRUE(byFrames.Get().gameEnded);
    }
}

TEST_F(RealLevels, EveryFileIsSound) {
    EXPECT_TRUE(table.faults.empty());
    ASSERT_EQ(table.Data.size(), 10000u);
    std::vector<std::string> faults;
    for (int level = 1; level <= 4000; ++level) {
        files.ReadGrid(level, mapData, &faults);
        for (const std::string& fault : CheckLevel(mapData, table.Data[level]))
            faults.push_back(fault);
    }
    for (int level = 4001; level <= 10000; ++level)
        if (int target = table.Data[level].StarOneScore; target < 1 || target > 4000)
            faults.push_back("level " + std::to_string(level) + " plays level " + std::to_string(target));
    EXPECT_EQ(faults, std::vector<std::string>{});
}

TEST_F(RealLevels, NewKindsComeWhereTheGameExplainsThem) {
    const std::map<int, int> explained = {{BubbleIds::IRON, 12},
                                          {100 + BubbleSpecialIds::DoubleBubble1, 14},
                                          {100 + BubbleSpecialIds::ChainBubble, 21},
                                          {100 + BubbleSpecialIds::CHANGING, 24},
                                          {BubbleIds::MUSHROOM, 35},
                                          {BubbleIds::STONE, 41},
                                          {100 + BubbleSpecialIds::MINUS_ONE_BUBBLE, 44},
                                          {100 + BubbleSpecialIds::PLUS_ONE_BUBBLE, 75},
                                          {BubbleIds::BLACKHOLE, 90},
                                          {BubbleIds::THUNDER, 151},
                                          {100 + BubbleSpecialIds::FROSTY_BUBBLE, 201}};
    std::map<int, int> first;
    for (int level = 1; level <= 250; ++level) {
        files.ReadGrid(level, mapData);
        for (auto [x, y, id] : mapData.BubbleData) {
            BubbleKind kind = DecodeBubbleId(id);
            // All doubles are one kind.
            int content = std::min<int>(kind.special, BubbleSpecialIds::DoubleBubble1);
            first.emplace(IsColor(kind.ID) ? 100 + content : kind.ID, level);
        }
    }
    for (auto [kind, level] : explained)
        EXPECT_EQ(first[kind], level) << "kind " << kind;
}

TEST_F(RealLevels, ASampleIsWonAsOftenAsMeant) {
    int games = 0, wins = 0;
    for (int level = 6; level <= 4000; level += 333, games += 6)
        for (uint64_t seed = 0; seed < 6; ++seed) {
            ASSERT_TRUE(files.ReadGrid(level, mapData));
            LevelPlay::Setup setup;
            setup.level = level;
            setup.balls = table.Data[level].Balls;
            setup.mapData = &mapData;
            setup.pointRules = &points;
            setup.seed = seed;
            LevelPlay play(setup);
            LevelPlayer(PlayerSkill::AVERAGE, seed).Play(play);
            wins += play.Get().levelCleared;
        }
    EXPECT_GT(wins, games * 2 / 5);
    EXPECT_LT(wins, games);
}
