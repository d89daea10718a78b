/*
 * Plays small levels drawn as text and checks the rules of the board without showing anything. A
 * test gets a LevelPlay from its TestLevel, shoots into a cell or at an angle, and compares the
 * picture of what is left, the events the board has noted, or the score. Row 0 is the top and rows
 * count downwards, so {4, -1} is the fifth cell of the second row. The play's setup points into
 * the level, so the level has to live as long.
 */
#include "tests/game/board/test_level.h"

using namespace orbrush;

namespace {

// Counts over all events still noted in the board, so a test that wants those of one shot clears
// the list first.
int CountEvents(const BubbleBoard& board, BoardEvent::Kind kind) {
    return int(
        std::count_if(board.events.begin(), board.events.end(), [kind](auto& e) { return e.kind == kind; }));
}

} // namespace

TEST(Board, ThreeOfAColorPopAndWhatHangsBelowFalls) {
    TestLevel level({"1112345612", ".....33....", ".....4....", "....65....."});
    LevelPlay play = level.Play();
    ASSERT_TRUE(ShootInto(play, {4, -1}, 3)) << Picture(play.board);
    // The group of 3 pops; the 4, 6 and 5 below it lose their hold.
    EXPECT_EQ(Picture(play.board), "1112.45612\n");
    // The shot at {4, -1}, the two 3s beside it and the 3 at {4, 0} above.
    EXPECT_EQ(CountEvents(play.board, BoardEvent::Popped), 4);
    EXPECT_EQ(CountEvents(play.board, BoardEvent::Fell), 3);
    // 7 bubbles of 10, the first combo, and the drop steps 3 2 1 0 of 10 + their row.
    EXPECT_EQ(play.Get().currentScore, 70 + 5 + 40 + 2 + 2 + 1 + 0);
}

TEST(Board, TwoOfAColorStay) {
    TestLevel level({"1112345612", ".....3....."});
    LevelPlay play = level.Play();
    ASSERT_TRUE(ShootInto(play, {3, -1}, 3));
    EXPECT_EQ(Picture(play.board), "1112345612\n...3.3.....\n");
    EXPECT_EQ(play.Get().comboCount, 0);
}

TEST(Board, SpecialKindsTakeTheirArea) {
    struct Case {
        const char* name;
        std::vector<std::string> picture;
        std::map<char, int> ids;
        Cell cell;
        int shot;
        const char* left;
    };
    // Three cases go further than their names. The double bubbles 133 link colours: a shot of 3
    // takes both of them, and through them the 1 at {2, 0}. Frost 304 and chain 325 lose only
    // their cover when the 3s beside them pop, and a plain 3 stays. The stone keeps its place, and
    // holds the 4 and 5, although the 3s above it are gone.
    const Case cases[] = {
        {"thunder clears its row, and what hung from it falls",
         {"1234512345", "12345T54321", "1234.65432"},
         {{'T', 14}},
         {4, -2},
         1,
         "1234512345\n"},
        {"vertical thunder goes up, not down",
         {"1234512345", "12312312312", "4545V54545"},
         {{'V', 16}},
         {5, -3},
         6,
         "1234.12345\n1231.312312\n4545.54545\n.....6.....\n"},
        {"a bomb takes two columns to each side and two rows up",
         {"1234512345", "12312312312", "4545B54545", "..........."},
         {{'B', 20}},
         {4, -3},
         6,
         "123...2345\n123....2312\n45.....545\n"},
        {"a chain stays when its group pops, without its chain",
         {"1234512345", "..33C......"},
         {{'C', 325}},
         {5, -1},
         3,
         "12.4512345\n....3......\n"},
        {"frost matches nothing until a neighbour pops",
         {"1214512345", "..33F......"},
         {{'F', 304}},
         {1, -1},
         3,
         "1214512345\n....3......\n"},
        {"a double bubble matches as either colour",
         {"4214512345", "...DD......"},
         {{'D', 133}},
         {2, -1},
         3,
         "42.4512345\n"},
        {"a stone holds up what hangs on it",
         {"1233112345", "...S.......", "...45....."},
         {{'S', 15}},
         {4, -1},
         3,
         "12..112345\n...#.......\n...45.....\n"},
        {"a mushroom calls all of the shot's colour",
         {"1234512345", "..M........"},
         {{'M', 17}},
         {3, -1},
         2,
         "1.3451.345\n"},
        {"a black hole swallows the shot",
         {"1221512345", "..H........"},
         {{'H', 35}},
         {3, -1},
         2,
         "1221512345\n..#........\n"},
    };
    for (const Case& c : cases) {
        TestLevel level(c.picture, c.ids);
        LevelPlay play = level.Play();
        bool shot = ShootInto(play, c.cell, c.shot);
        EXPECT_TRUE(shot) << c.name;
        EXPECT_EQ(Picture(play.board), c.left) << c.name;
    }
}

TEST(Board, BoostersFromTheCannon) {
    const std::vector<std::string> picture = {"1234512345", "12312312312", "1223345541", "5..........",
                                              "4........."};
    struct Case {
        int booster;
        Cell cell;
        const char* left;
    };
    // Magic lands at {4, -3} below two 3s and takes them together with the 3 at {5, -1}. Thunder
    // lands in row -3, yet row -2 goes as well, and nothing is left below it.
    const Case cases[] = {
        {BubbleIds::BOMB, {5, -3}, "1234512345\n1231...2312\n122....541\n5..........\n4.........\n"},
        {BubbleIds::MAGIC, {4, -3}, "1234512345\n12312.12312\n122..45541\n5..........\n4.........\n"},
        {BubbleIds::THUNDER, {5, -3}, "1234512345\n12312312312\n"},
    };
    for (const Case& c : cases) {
        TestLevel level(picture);
        LevelPlay play = level.Play();
        play.FinishTurn();
        int shots = play.ShotsLeft();
        EXPECT_TRUE(ShootInto(play, c.cell, c.booster)) << c.booster;
        EXPECT_EQ(Picture(play.board), c.left) << c.booster;
        EXPECT_EQ(play.ShotsLeft(), shots) << "a booster costs no shot";
    }
}

TEST(Board, ABoosterCostsNoneOfTheLastShotsEither) {
    TestLevel level({"1234512345", "12312312312", "5........."});
    for (const int shots : {3, 2, 1}) {
        level.setup.balls = shots;
        LevelPlay play = level.Play();
        play.FinishTurn();
        play.ConvertToBoostBubble(BubbleIds::BOMB);
        // With one shot left, the bomb leaves that one; a single further shot brings the count to
        // 0, and only then the game ends.
        play.PlayTurn(90);
        EXPECT_EQ(play.ShotsLeft(), shots);
        EXPECT_FALSE(play.Get().gameEnded) << shots;
        for (int left = shots; left > 0; --left)
            play.PlayTurn(33);
        EXPECT_EQ(play.ShotsLeft(), 0) << "and only once";
        EXPECT_TRUE(play.Get().gameEnded);
    }
}

TEST(Board, FireballAndSnakeTakeTheirWay) {
    TestLevel level({"1234512345", "12345123451", "1234512345", "12345123451"});
    for (int booster : {BubbleIds::FIREBALL, BubbleIds::SNAKE}) {
        LevelPlay play = level.Play();
        play.FinishTurn();
        play.ConvertToBoostBubble(booster);
        play.board.events.clear();
        play.PlayTurn(90);
        EXPECT_GE(CountEvents(play.board,
                              booster == BubbleIds::SNAKE ? BoardEvent::SnakeStep : BoardEvent::Burning),
                  3);
        EXPECT_LT(play.board.getBubbleList().size(), 40u);
        EXPECT_FALSE(play.Get().gameEnded);
    }
}

TEST(Board, OnlyColorlessKindsLeftIsAVictory) {
    TestLevel level({"...33K....", "...S......."}, {{'K', 4100}, {'S', 15}});
    LevelPlay play = level.Play();
    // The shot and the two 3s pop. Only the ids 4100 and 15 remain, which have no colour to match,
    // so the level is won and they are cleared away too.
    ASSERT_TRUE(ShootInto(play, {4, -1}, 3)) << Picture(play.board);
    EXPECT_TRUE(play.Get().levelCleared);
    EXPECT_TRUE(play.board.getBubbleList().empty());
}

TEST(Board, AStoneThatIsLeftOverDoesNotKeepTheRestOutOfSight) {
    struct Case {
        int row; // of a stone in free air, from the top
        bool stays;
    };
    for (const Case& c : {Case{3, true}, Case{5, true}, Case{6, false}, Case{11, false}}) {
        SCOPED_TRACE(c.row);
        std::vector<std::string> rows = {"1133345612", "12345612345"};
        while (int(rows.size()) <= c.row)
            rows.push_back(std::string(10 + rows.size() % 2, '.'));
        rows.back()[0] = 'S';
        TestLevel level(rows, {{'S', BubbleIds::STONE}});
        LevelPlay play = level.Play();
        play.FinishTurn();
        const int lowest = play.board.LowestRow();
        // In rows 3 and 5 the stone stays and is itself the lowest; in rows 6 and 11 it falls, and
        // the coloured row -1 is the lowest again.
        EXPECT_EQ(lowest, c.stays ? -c.row : -1);
        EXPECT_EQ(CountEvents(play.board, BoardEvent::Fell), c.stays ? 0 : 1);
        const BoardSpace space;
        // The rows in use are 1 - lowest, so a stone in row 5 makes 6. Each one beyond
        // VISIBLE_ROWS lifts the board by one row pitch.
        const int hidden = std::max(0, 1 - lowest - BubbleBoard::VISIBLE_ROWS);
        EXPECT_FLOAT_EQ(play.board.Position().y,
                        space.topLimit - space.boardAdjustment + float(hidden) * ROW_PITCH);
    }
}

TEST(Board, AStoneOnALongCurtainStaysAndTheBoardRests) {
    std::vector<std::string> rows = {"1133345612"};
    while (rows.size() < 12)
        rows.push_back(std::string("I") + std::string(9 + rows.size() % 2, '.'));
    // A stone in row 11 falls when it stands alone, as in the test above; here the iron in the
    // first column links it to the top, so it stays.
    rows.back()[0] = 'S';
    TestLevel level(rows, {{'S', BubbleIds::STONE}, {'I', BubbleIds::IRON}});
    LevelPlay play = level.Play();
    play.FinishTurn();
    EXPECT_TRUE(play.IsResting());
    EXPECT_EQ(play.board.LowestRow(), -11);
}

TEST(Board, AStoneHoldsWhatIsFarBelow) {
    std::vector<std::string> rows = {"1133345612", "12345612345"};
    while (rows.size() < 12)
        rows.push_back(std::string(10 + rows.size() % 2, '.'));
    // This stone has nothing above it, but two bubbles of a colour hang from it, and with them it
    // stays.
    rows[10] = "S.........";
    rows[11] = "11.........";
    TestLevel level(rows, {{'S', BubbleIds::STONE}});
    LevelPlay play = level.Play();
    play.FinishTurn();
    EXPECT_EQ(play.board.LowestRow(), -11);
}

TEST(Board, TheLastBirdWinsAndTheRestFalls) {
    TestLevel level({"1133B12345"}, {{'B', 301}});
    LevelPlay play = level.Play();
    ASSERT_EQ(play.Get().requiredSquirrel, 1);
    // The two 3s, the shot and the bird 301, which counts as colour 3, pop; the other seven
    // bubbles of the row fall once the level is won.
    ASSERT_TRUE(ShootInto(play, {3, -1}, 3));
    EXPECT_EQ(play.Get().currentSquirrel, 1);
    EXPECT_TRUE(play.Get().levelCleared);
    EXPECT_EQ(CountEvents(play.board, BoardEvent::Fell), 7);
}

TEST(Board, TheLastShotDecides) {
    TestLevel level({"1133345612"});
    level.setup.balls = 1;
    LevelPlay play = level.Play();
    play.FinishTurn();
    EXPECT_EQ(play.ShotsLeft(), 1);
    ASSERT_TRUE(ShootInto(play, {0, -1}, 6));
    EXPECT_TRUE(play.Get().gameEnded);
    EXPECT_FALSE(play.Get().levelCleared);
}

TEST(Board, AShotThatHitsTheBonusBirdPopsAndTheNextOneLoads) {
    TestLevel level({"1234512345"});
    LevelPlay play = level.Play();
    // The bird is everywhere above y 0, so a shot straight up meets it on its way. The shot pops
    // alone and the board stays as it was.
    play.board.IsHitByBubble = [](Vec2 at) { return at.y > 0; };
    play.FinishTurn();
    int shots = play.ShotsLeft();
    play.PlayTurn(90);
    EXPECT_EQ(CountEvents(play.board, BoardEvent::BonusBirdHit), 1);
    EXPECT_EQ(CountEvents(play.board, BoardEvent::Popped), 1);
    EXPECT_EQ(Picture(play.board), "1234512345\n");
    EXPECT_EQ(play.ShotsLeft(), shots - 1);
    EXPECT_TRUE(play.CanShoot());
}

TEST(Board, BoostersOnTheBoardSpareWhatIsOfValue) {
    TestLevel level({"1234512345", "BSBSB1BSBSB"}, {{'B', 101}, {'S', 15}});
    LevelPlay play = level.Play();
    play.FinishTurn();
    // The 1 at x 5 is the only bubble of row -1 that is neither a bird nor a stone. Asking again
    // shows that it is no lucky pick.
    for (int i = 0; i < 5; ++i) {
        BubbleRef place = play.board.FindPlace(0);
        ASSERT_NE(place, NO_BUBBLE);
        EXPECT_EQ(play.board.Get(place)._positionX, 5);
    }
    play.board.PlaceBooster(play.board.FindPlace(0), BubbleIds::BOMB);
    // The bomb took the only place; the plain bubbles of row 0 are not offered instead.
    EXPECT_EQ(play.board.FindPlace(0), NO_BUBBLE);
}

TEST(Board, TheCannonHoldsOnlyColorsThatAreOnTheBoard) {
    TestLevel level({"1111111112"});
    level.setup.level = 3; // whose lesson begins with 4 and 5
    LevelPlay play = level.Play();
    play.FinishTurn();
    EXPECT_EQ(play.board.Get(play.LoadedBubble()).ID, 1);
    EXPECT_EQ(play.board.Get(play.WaitingBubble()).ID, 2);
    // This was the only 2. With it gone, FinishTurn has to replace the 2 that is already waiting
    // by a colour that can still match.
    play.board.PlaceBooster(play.board.GetBubbleAtGrid(9, 0), BubbleIds::BOMB);
    play.FinishTurn();
    EXPECT_EQ(play.board.Get(play.WaitingBubble()).ID, 1);
}

TEST(Board, NeverAFourthEqualColorWhileThereIsAnother) {
    TestLevel level({"1111111111", "11111111112"});
    LevelPlay play = level.Play();
    play.FinishTurn();
    std::string given;
    // 300 draws in one string: four 1s in a row must not occur, though 1s are 20 of the 21
    // bubbles, and the single 2 must come up.
    for (int i = 0; i < 300; ++i)
        given += char('0' + play.board.GetNextCannonBubble(false));
    EXPECT_EQ(given.find("1111"), std::string::npos);
    EXPECT_NE(given.find('2'), std::string::npos);
}

TEST(Board, EveryShotBetweenBumpersComesToAnEnd) {
    TestLevel level({"KKKKKKKKKK", "K.........K", "LMLMLMLMLM", "K.........K", "LLM....LMM", "1112.223334"},
                    {{'K', 4100}, {'L', 4101}, {'M', 4103}});
    level.setup.balls = 200;
    LevelPlay play = level.Play();
    play.FinishTurn();
    // From 33 to 147 degrees in steps of 1.5 makes 77 shots at most, so 200 balls cannot run out
    // first.
    for (float angle = 33; angle < 148 && play.CanShoot(); angle += 1.5f) {
        play.PlayTurn(angle);
        ASSERT_TRUE(play.IsResting()) << angle;
    }
}
