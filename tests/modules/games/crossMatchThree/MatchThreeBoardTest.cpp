/*
 * Checks the match-three rules without a server: how runs are found, what a swap removes and
 * scores, how pieces fall and how new ones are drawn. Game joins the board with the random state
 * and the counters, and is handed the Rules with each swap or removal. Small charts written as
 * text give the exact cases, while long random games check what has to hold after each move. A
 * seed must replay to the same game, so the number of draws matters as much as their results.
 */
#include "ClientTest.h"
#include "modules/games/crossMatchThree/Game.h"

#include <random>

using namespace matchThree;

namespace {
// The top left of a board, with "b" for a bomb and "s" for the piece that takes a whole type. All else is of a
// type that forms no run.
Board boardOf(std::initializer_list<std::string_view> rows) {
    Board board;
    for (const Coord at : allCoords()) {
        const std::string_view row = at.row <= std::ssize(rows) ? rows.begin()[at.row - 1] : "";
        const char mark = at.column <= std::ssize(row) ? row[at.column - 1] : '.';
        board[at].type = mark == '.' ? 8 : mark == 'b' ? bomb : mark == 's' ? disSame : mark - '0';
    }
    return board;
}

// Type 1 scores 15 instead of 10, because the last argument names element 1 with buff 1. Its 12
// for buff 2 and the 99 of type 2 stay out of the score. Type 3 has a base of 0, for which the
// multiple must come out as 1.
Rules rulesWith(const char* rounds) {
    return {{Value::parse(rounds), Value::parse(R"([{"Id": 1, "BaseScore": 10, "AdditionScore": {"1": 15, "2": 12}},
        {"Id": 2, "BaseScore": 10, "AdditionScore": {"1": 99}}, {"Id": 3, "BaseScore": 0}])"),
                3, 5},
        {{"ElementCfgId", 1}, {"ElementBuffList", Value::list({"1"})}}};
}

Rules evenRules() {
    return rulesWith(R"([{"Id": 1, "RoundNum": 1, "Weight": [[1, 17], [2, 17], [3, 17], [4, 17], [5, 17], [6, 16]]}])");
}

// Each new piece is of a type that forms no run, so that nothing follows from the first crush.
Rules inertRules() { return rulesWith(R"([{"Id": 1, "RoundNum": 1, "Weight": [[9, 1]]}])"); }

Game playAtRandom(int moves, int seed) {
    // The tries come from a fixed seed of their own, so two games can differ through the game's
    // seed alone.
    std::mt19937 player(1);
    const Rules rules = evenRules();
    Game game = Game::of({{"RandSeed", seed}, {"LeftStep", moves}});
    // Starting at 1000 misses makes the first pass fill the board before a swap is tried.
    for (int misses = 1000; game.leftStep > 0 && !testing::Test::HasFailure(); misses++) {
        if (misses >= 1000) game.remove(allCoords(), rules), misses = 0;    // new pieces where no swap stands
        const Coord from = allCoords()[player() % 64];
        const auto to = getChessCoordByDir(from, Direction(player() % 4));
        const Game before = game;
        const auto outcome = to ? game.swap(from, *to, rules) : std::nullopt;
        if (!outcome) {
            EXPECT_TRUE(
                game.board == before.board && game.random.seed == before.random.seed && game.step == before.step);
            continue;
        }
        misses = 0;
        EXPECT_EQ(outcome->removed, outcome->made + outcome->born);
        EXPECT_TRUE(game.board.checkCrushAfterChessMove(allCoords()).empty());
        EXPECT_TRUE(std::ranges::all_of(
            allCoords(), [&](Coord at) { return game.board.typeAt(at) != empty && !game.board[at].isRemove; }));
        // One draw for each piece born, no more and no less; otherwise the pieces that follow
        // would differ for whoever replays the seed.
        RandomNum drawn = before.random;
        for (int piece = 0; piece < outcome->born; piece++) drawn.lcRandom();
        EXPECT_EQ(game.random.seed, drawn.seed);
    }
    return game;
}
}

TEST(MatchThreeBoardTest, RunsThatShareACellAreOneGroupAndAFallingPieceEndsARun) {
    Board board = boardOf({"1111", "1..1", "1..1"});
    EXPECT_EQ(board.getAllCanCrushList({1, 1}), (Coords{{1, 2}, {1, 3}, {1, 4}, {2, 1}, {3, 1}, {1, 1}}));
    EXPECT_EQ(board.checkCrushAfterChessMove({{3, 1}, {3, 4}}).size(), 2u);
    // The row through (1, 2) shares a corner with both columns and joins them: 4 + 2 + 2 = 8
    // cells, with the corners counted once.
    const auto groups = board.checkCrushAfterChessMove({{3, 1}, {3, 4}, {1, 2}});
    ASSERT_EQ(groups.size(), 1u);
    EXPECT_EQ(groups[0].size(), 8u);

    board[{1, 3}].isMove = true;
    EXPECT_TRUE(board.getAllCanCrushList({1, 2}).empty());
    EXPECT_TRUE(boardOf({"bbb"}).getAllCanCrushList({1, 2}).empty());
}

TEST(MatchThreeBoardTest, ASpecialPieceComesWhereTheLastPieceStopped) {
    const Coords group{{2, 3}, {2, 1}, {1, 2}, {2, 2}};
    // The path misses the group, so its topmost cell is taken. In the next case the first cell of
    // the path decides.
    EXPECT_EQ(judgeCreateSpecialChessCoord(group, {{5, 5}}), (Coord{1, 2}));
    EXPECT_EQ(judgeCreateSpecialChessCoord(group, {{2, 2}, {1, 2}, {2, 1}}), (Coord{2, 2}));
}

TEST(MatchThreeBoardTest, ASwapTakesWhatItsPiecesSetOff) {
    struct Case {
        Board board;
        Coord from, to;
        int removed, score, left;    // left: the special piece that stays in the place swapped to
    };
    // Types 8 and 9 score nothing here, so the 1s and 2s make up the points: three 1s give 3 x 15
    // = 45. At the corner a blast covers 2 x 2 cells, and one of them is spared in the fourth
    // case, hence 3. Two bombs swapped with each other reach two cells far, hence 3 x 3 = 9. Two
    // pieces of the "s" kind count the single 2 twice.
    const Case cases[] = {{boardOf({"11.", "..1"}), {2, 3}, {1, 3}, 3, 45, 9},
        {boardOf({"22.2", "..2"}), {2, 3}, {1, 3}, 4, 40, bomb},
        {boardOf({"22.22", "..2"}), {2, 3}, {1, 3}, 5, 50, disSame},
        {boardOf({"2b", ".s"}), {1, 2}, {1, 1}, 3, 10, 9},           // the blast spares the other special piece
        {boardOf({"2b", ".b", "..2"}), {1, 2}, {1, 1}, 9, 20, 9},    // a bomb that is hit goes off
        {boardOf({"bb"}), {1, 2}, {1, 1}, 9, 0, 9}, {boardOf({"2s", "...2", "2"}), {1, 2}, {1, 1}, 4, 30, 9},
        {boardOf({"sb2"}), {1, 2}, {1, 1}, 64, 10, 9}, {boardOf({"ss2"}), {1, 2}, {1, 1}, 64, 20, 9}};
    for (const auto& [board, from, to, removed, score, left] : cases) {
        SCOPED_TRACE(board.chart().json());
        Game game{board, {}, 0, 0, 1};
        const auto outcome = game.swap(from, to, inertRules());
        ASSERT_TRUE(outcome);
        EXPECT_EQ(outcome->removed, removed);
        EXPECT_EQ(game.score, score);
        EXPECT_EQ(game.board.typeAt(to), left);
        EXPECT_FALSE(game.swap(from, to, inertRules())) << "no move is left";
    }
    EXPECT_FALSE(boardOf({"12"}).checkCrushBeforeChessMove({1, 1}, {1, 2}));
    EXPECT_FALSE(boardOf({"b.2"}).checkCrushBeforeChessMove({1, 1}, {1, 3}));
}

TEST(MatchThreeBoardTest, PiecesFallInTheirOrder) {
    Game game{boardOf({"1", "2", "3", "4"}), {}};
    game.remove({{2, 1}, {4, 1}}, inertRules());
    EXPECT_EQ(game.board, boardOf({"9", "9", "1", "3"}));
}

TEST(MatchThreeBoardTest, TheStepChoosesTheWeightsAndWithoutThemNothingIsDrawn) {
    // The rounds repeat every three steps: 1 and 7 use round 1, while 6 and also 0 use round 3.
    // The row with Id 2 stands first and would give type 6 if Id were ignored. Round 2 has no
    // weight above 0, so step 2 falls back to a normal piece and leaves the seed alone.
    const Rules rules = rulesWith(
        R"([{"Id": 2, "RoundNum": 1, "Weight": [[6, 1]]}, {"Id": 1, "RoundNum": 1, "Weight": [[1, 0], [2, 5]]},
        {"Id": 1, "RoundNum": 2, "Weight": [[3, 0]]}, {"Id": 1, "RoundNum": 3, "Weight": [[4, 5]]}])");
    RandomNum random;
    for (const auto& [step, type] : {std::pair(0, 4), {1, 2}, {6, 4}, {7, 2}})
        EXPECT_EQ(rules.getBornCellTyp(step, random), type);

    const std::uint32_t seed = random.seed;
    EXPECT_TRUE(judgeIsNormalChess(rules.getBornCellTyp(2, random)));
    EXPECT_TRUE(judgeIsNormalChess(rulesWith("[]").getBornCellTyp(0, random)));
    EXPECT_EQ(random.seed, seed);
    EXPECT_EQ(rules.calAddBuffMultipleCfg(1).multiple, 1.5);
    EXPECT_EQ(rules.calAddBuffMultipleCfg(3).multiple, 1);
}

TEST(MatchThreeBoardTest, WeightsOfOneTypeDoNotFreezeTheGame) {
    Game game{boardOf({"11.", "..1"}), {}, 0, 0, 1};
    // The three new pieces are 1s as well and form a run at once, so the crushing has to stop with
    // a run still on the board.
    game.swap({2, 3}, {1, 3}, rulesWith(R"([{"Id": 1, "RoundNum": 1, "Weight": [[1, 1]]}])"));
    EXPECT_EQ(game.board.getAllSameTypeChess(1).size(), 3u);
}

TEST(MatchThreeBoardTest, TenThousandMovesLeaveNoHoleAndNoRunAndTheSameSeedPlaysTheSameGame) {
    const Game game = playAtRandom(10'000, 7), again = playAtRandom(10'000, 7);
    EXPECT_EQ(game.step, 10'000);
    EXPECT_TRUE(game.board == again.board && game.score == again.score);
    EXPECT_NE(playAtRandom(100, 7).board, playAtRandom(100, 8).board);
}
