/*
 * Checks the rules of the board and the drawing of tiles without any server. Small fixed boards
 * pin down how a line merges and what a move reports, and a table of weights pins down which prop
 * a drawn number names. Long random games then join both parts: after each move that changes the
 * board a tile is added, and the total weight and the count of empty places show whether a tile
 * was lost or made up.
 */
#include "ClientTest.h"
#include "modules/games/queenJewelry/PropDraw.h"

#include <random>

using namespace jewellery;

namespace {
using Line = std::array<int, 4>;
constexpr int topProp = 10;

MergeBoard withTopRow(Line props) {
    MergeBoard board;
    for (int column = 1; column <= 4; column++) board[{column, 1}] = props[column - 1];
    return board;
}

// A merge keeps it: two tiles weigh as much as the one that they become.
std::int64_t weightOf(const MergeBoard& board) {
    // A prop p weighs 2 to the power of p, so two 3s weigh 8 + 8 = 16, just as one 4. An empty
    // place must weigh nothing, since 1 << 0 would give it 1.
    std::int64_t weight = 0;
    for (const Value& prop : board.getGrideData().items()) weight += prop == 0 ? 0 : 1 << prop.integer();
    return weight;
}

// The bands stand in falling order of Score and the weights out of order, so a lookup that trusted
// the order of the rows would fail.
PropDraw someBands() {
    return {Value::parse(R"([{"BuildId": 2, "Score": 500, "PropRandomList": {"2": 3, "10": 2, "1": 5}},
        {"BuildId": 1, "Score": 100, "PropRandomList": {"1": 4}}])")};
}

// Gives the boards on which its games ended.
std::vector<MergeBoard> playAtRandom(int moves, int seed) {
    // The directions come from a seed of their own that is the same in each call, so two runs with
    // different seeds differ in their tiles alone.
    std::mt19937 player(1);
    RandomNum random;
    random.setLCRandomSeed(seed);
    const PropDraw draw = someBands();
    std::vector<MergeBoard> ends;
    MergeBoard board = withTopRow({1, 0, 0, 1});
    // Stopping at a failure also keeps the loop finite: a move that changes nothing isn't counted,
    // so a broken board could otherwise spin forever.
    while (moves > 0 && !testing::Test::HasFailure()) {
        const MergeBoard before = board;
        const Move made = board.move(Direction(player() % 4 + 1), topProp);
        EXPECT_EQ(weightOf(board), weightOf(before));
        // A merge turns two tiles into one and so frees one place. Slides, in contrast, list each
        // tile of the old board, even one that stays put.
        EXPECT_EQ(board.getRandomZeroPos().size(), before.getRandomZeroPos().size() + made.merges.size());
        EXPECT_EQ(made.slides.size(), 16 - before.getRandomZeroPos().size());
        for (const Slide& slide : made.slides) EXPECT_TRUE(before[slide.oldPos] != 0 && board[slide.nowPos] != 0);
        if (!made.hasChanged) continue;

        moves--;
        const auto tile = draw.addTile(board, moves, random);
        EXPECT_TRUE(tile && weightOf(board) == weightOf(before) + (1 << tile->propId));
        // The finished board is kept and a new game dealt in one step. The generator runs on, so
        // later games don't repeat the first.
        if (!board.canMove(topProp)) ends.push_back(std::exchange(board, withTopRow({1, 0, 0, 1})));
    }
    return ends;
}
}

TEST(MergeBoardTest, ATileMergesOnceInAMoveAndTheTopPropNever) {
    struct Case {
        Line before;
        Direction direction;
        Line after;
    };
    using enum Direction;
    // In 1 1 2 0 the new 2 doesn't merge with the old one, and 1 1 1 1 gives two 2s, not a 3. With
    // three 1s the pair nearest the edge moved towards merges, so left and right differ.
    for (const auto& [before, direction, after] :
        {Case{{1, 1, 2, 0}, left, {2, 2, 0, 0}}, {{1, 1, 1, 1}, left, {2, 2, 0, 0}}, {{2, 1, 1, 0}, left, {2, 2, 0, 0}},
            {{10, 10, 9, 9}, left, {10, 10, 10, 0}}, {{1, 1, 2, 0}, right, {0, 0, 2, 2}},
            {{1, 1, 1, 0}, right, {0, 0, 1, 2}}, {{1, 2, 0, 0}, left, {1, 2, 0, 0}},
            {{1, 1, 0, 0}, up, {1, 1, 0, 0}}}) {
        MergeBoard board = withTopRow(before);
        EXPECT_EQ(board.move(direction, topProp).hasChanged, before != after);
        EXPECT_EQ(board, withTopRow(after)) << board.getGrideData().json();
    }
}

TEST(MergeBoardTest, AMoveTellsWhereEachTileWentColumnFirst) {
    MergeBoard board = MergeBoard::getGrideData2(Value::parse(R"({"31": 1, "33": 1, "12": 5})"));
    // In column 3 the tile at 33 reaches 34 first and the one from 31 joins it, which is the order
    // of consumed. The 5 slides from 12 to 14 and is reported last.
    const Move made = board.move(Direction::down, topProp);
    EXPECT_EQ(board.getGrideData()["34"], 2);
    ASSERT_EQ(made.merges.size(), 1u);
    EXPECT_EQ(made.merges[0].at.key(), "34");
    EXPECT_EQ(made.consumed, (std::vector<Place>{{3, 3}, {3, 1}}));
    EXPECT_EQ(made.slides.back().nowPos.key(), "14");
    EXPECT_EQ(MergeBoard::getGrideData2(board.getGrideData()), board);
}

TEST(MergeBoardTest, WeightsCountInTheOrderOfTheirIdsAsTexts) {
    const PropDraw draw = someBands();
    EXPECT_EQ(draw.getRolePropBuidId(100), 1);
    EXPECT_EQ(draw.getRolePropBuidId(101), 2);
    EXPECT_FALSE(draw.getRolePropBuidId(501));
    EXPECT_EQ(draw.getRolePropBuidPercent(501), 10);
    // As texts the ids sort 1, 10, 2 with weights 5, 2 and 3, so the inclusive upper bounds are 5,
    // 7 and 10, and 11 names nothing. A score of 501 is past both bands and draws from the one
    // that ends at 500.
    for (const auto& [drawn, prop] : {std::pair(0, 1), {5, 1}, {6, 10}, {7, 10}, {8, 2}, {10, 2}})
        EXPECT_EQ(draw.getRolePropItem(501, drawn), prop) << drawn;
    EXPECT_FALSE(draw.getRolePropItem(501, 11));
}

TEST(MergeBoardTest, TenThousandMovesLoseNoTileAndTheSameSeedPlaysTheSameGames) {
    const auto games = playAtRandom(10'000, 7);
    // Without finished games the comparison below would hold for two empty lists.
    EXPECT_GT(games.size(), 20u);
    EXPECT_EQ(playAtRandom(10'000, 7), games);
    EXPECT_NE(playAtRandom(1000, 8).front(), games.front());
}
