/*
 * Puts furnished rooms through random changes, hand-written layouts and a played editing session.
 * The first three tests work on a bare Room from emptyRoom(), and two of them measure it with
 * expectSound(). The other three go through beginEditing(), which plays the server's part until a
 * Furnishing is live, and then compare the room being edited with roomOfPalace(). The requests are
 * 22042 to enter, 22045 to begin editing, 22047 to hold it open and 22048 to save.
 */
#include "modules/social/love/Room.h"
#include "ClientTest.h"
#include "modules/social/love/Furnishing.h"
#include "modules/social/love/LovePalaceMod.h"
#include "modules/social/love/LovePalaceRequestMod.h"
#include "scene/love/depthOrder.h"

#include <random>

using namespace love;

namespace {
// Ids 6 and 7 share type 6, and ids 9 and 10 share type 8, so different ids can compete for the
// one place such a type has.
constexpr const char* catalogue = R"([{"FurnitureId": 1, "FurnitureType": 1, "Width": 2, "Length": 2},
    {"FurnitureId": 2, "FurnitureType": 2, "Width": 3, "Length": 1}, {"FurnitureId": 3, "FurnitureType": 9, "Width": 1, "Length": 1},
    {"FurnitureId": 4, "FurnitureType": 4, "Width": 4, "Length": 3}, {"FurnitureId": 5, "FurnitureType": 5, "Width": 2, "Length": 3},
    {"FurnitureId": 6, "FurnitureType": 6}, {"FurnitureId": 7, "FurnitureType": 6}, {"FurnitureId": 8, "FurnitureType": 7},
    {"FurnitureId": 9, "FurnitureType": 8, "Width": 1, "Length": 1}, {"FurnitureId": 10, "FurnitureType": 8, "Width": 1, "Length": 1}])";
constexpr int kinds = 10, ofEach = 4;

class RoomTest : public ClientTest {
protected:
    static Room emptyRoom() {
        const Value store = Value::table();
        // Count is what the player owns, standing pieces included, so kinds must match the
        // catalogue's rows for the sums in expectSound() to work out.
        for (int id = 1; id <= kinds; id++) store.push({{"FurnitureId", id}, {"Count", ofEach}});
        return {{8, 7}, Value::parse(catalogue), store};
    }

    // The palace owns one table, which already stands at 1+1, so nothing is left in the store. The
    // Furnishing is made in the callback, hence not before 22045 is agreed to.
    void beginEditing() {
        login({{"CrossCouple", {{"PalaceId", "home"}}}, {"TbRole", {{"RoleGuid", role}}}});
        setTable("TcCrossCoupleFurniture", catalogue);
        setTable("TcCrossCouplePalace", R"([{"PalaceLv": 1, "Prosperity": 0, "Width": 8, "Length": 7}])");
        lovePalaceRequestMod().requestEnterOwnPalace();
        agree(22042,
            R"({"PalaceRecord": {"PalaceId": "home"}, "FurnitureList": [{"RoleGuid": 7, "FurnitureId": 1, "Count": 1}],
            "PalaceMap": [{"ElementType": 1, "FurnitureId": 1, "ClientInfo": {"fill": ["1+1", "1+2", "2+1", "2+2"]}}]})");
        lovePalaceRequestMod().requestEditPalace([this](const Value&) { editing.emplace(); });
        agree(22045);
    }
    void moveTable() {
        Piece table = editing->room.pieces()[0];
        table.corner = {4, 4};
        editing->room.put(table);
        editing->keep();
    }
    void save() {
        editing->save([this] { saved++; });
    }
    Spot tableOf(const Room& room) const { return room.pieces().at(0).corner; }

    std::optional<Furnishing> editing;
    int saved = 0;
};

// ASSERT_ leaves just this function, so a caller that loops has to look at HasFatalFailure()
// itself.
void expectSound(const Room& room) {
    std::map<std::int64_t, std::int64_t> standing;
    std::map<int, int> singles;
    for (const Piece& piece : room.pieces()) {
        standing[piece.furnitureId]++;
        if (piece.type >= 6 && piece.type <= 8) ASSERT_EQ(++singles[piece.type], 1);
        if (piece.layer() == Layer::covering) continue;
        for (const Spot& cell : piece.cells()) ASSERT_TRUE(room.contains(piece, cell));
        for (const Piece& other : room.pieces())
            ASSERT_FALSE(other.number != piece.number && other.touches(piece)) << room.layout().json();
    }
    // standing[id] makes a zero for an id without a piece, so an unused kind must still have all
    // four left, and three standing must leave one.
    for (int id = 1; id <= kinds; id++) ASSERT_EQ(standing[id] + room.left(id), ofEach);
}
}

TEST_F(RoomTest, WhateverIsDoneNothingOverlapsNothingIsLostAndTheLayoutLoadsAgain) {
    std::mt19937 random(7);
    const auto upTo = [&](int most) { return int(random() % std::uint32_t(most)) + 1; };
    Room room = emptyRoom();
    int changes = 0;
    for (int step = 0; step < 20000; step++) {
        // Number 0 stands for no piece. In an empty room a deed of 5 to 7 therefore falls through
        // to putAway(0), and 8 calls turn(0); neither may upset the room.
        const int number = room.pieces().empty() ? 0 : room.pieces()[random() % room.pieces().size()].number;
        if (const int deed = upTo(10); deed <= 4) {
            if (auto piece = room.fromStore(upTo(kinds))) {
                // In a room of 8 by 7 the corner runs from 0 to 9 across and from 0 to 8 deep, so
                // put() is also offered places outside.
                piece->corner = {
                    upTo(10) - 1 + (piece->layer() == Layer::wall && upTo(2) == 1 ? leftWall : 0), upTo(9) - 1};
                piece->isTurned = piece->canTurn() && upTo(2) == 1;
                changes += room.put(*piece) > 0;
            }
        } else if (number && deed <= 7) {
            Piece piece = *room.find(number);
            piece.corner = {upTo(10) - 1, upTo(9) - 1};
            changes += room.put(piece) > 0;
        } else if (deed == 8) {
            changes += room.turn(number);
        } else {
            changes += room.putAway(number);
        }
        expectSound(room);
        if (HasFatalFailure()) return;
        // At 400 of the 20000 steps the layout goes out as text and comes back through both
        // loaders. Their rooms start empty, so what matches came from the layout alone.
        if (step % 50 != 0) continue;
        const Value layout = Value::parse(room.layout().json());
        Room lenient = emptyRoom(), strict = emptyRoom();
        lenient.furnish(layout);
        ASSERT_TRUE(strict.furnishExactly(layout)) << layout.json();
        ASSERT_TRUE(lenient.layout().sameContent(layout) && strict.layout().sameContent(layout)) << layout.json();
    }
    // Without this floor the test would still pass if nearly all changes were refused.
    EXPECT_GT(changes, 4000);
}

TEST_F(RoomTest, ALayoutThatCannotBeIsRefusedAndYetStandsWhereItCan) {
    struct Case {
        const char *why, *layout;
        std::size_t standing;
    };
    // furnishExactly() refuses all of these, while furnish() finds another place where it can:
    // both pieces that claim cell 1+1 end up standing, but the second floor has nowhere to go. The
    // numbers near the ends of the int range must not overflow into a valid cell.
    for (const Case& c :
        std::initializer_list<Case>{{"two on one cell",
                                        R"([{"ElementType": 1, "FurnitureId": 3, "ClientInfo": {"fill": ["1+1"]}},
                     {"ElementType": 1, "FurnitureId": 3, "ClientInfo": {"fill": ["1+1"]}}])",
                                        2},
            {"outside", R"([{"ElementType": 1, "FurnitureId": 3, "ClientInfo": {"fill": ["9+1"]}}])", 1},
            {"below the wall", R"([{"ElementType": 1, "FurnitureId": 5, "ClientInfo":
                 {"fill": ["1+3", "1+4", "1+5", "2+3", "2+4", "2+5"]}}])",
                1},
            {"too few cells", R"([{"ElementType": 1, "FurnitureId": 1, "ClientInfo": {"fill": ["1+1"]}}])", 1},
            {"no cells",
                R"([{"ElementType": 1, "FurnitureId": 3, "ClientInfo": {"fill": ["a", "+", "1+", "2147483647+1", "-2147483647+1"]}}])",
                1},
            {"two floors", R"([{"ElementType": 1, "FurnitureId": 6}, {"ElementType": 1, "FurnitureId": 7}])", 1},
            {"unknown", R"([{"ElementType": 1, "FurnitureId": 99}])", 0}}) {
        SCOPED_TRACE(c.why);
        const Value layout = Value::parse(c.layout);
        EXPECT_FALSE(emptyRoom().furnishExactly(layout));
        Room room = emptyRoom();
        room.furnish(layout);
        EXPECT_EQ(room.pieces().size(), c.standing);
        expectSound(room);
    }
    Room room = emptyRoom();
    // An id without a catalogue row gives no piece, yet its entry, Glow included, has to survive
    // into the next layout.
    room.furnish(Value::parse(R"([{"ElementType": 1, "FurnitureId": 99, "Glow": 2}])"));
    EXPECT_TRUE(same(room.layout(), R"([{"ElementType": 1, "FurnitureId": 99, "Glow": 2}])"))
        << "a newer piece is kept";
}

TEST_F(RoomTest, WhatStandsNearerIsDrawnLater) {
    std::mt19937 random(11);
    for (int round = 0; round < 300; round++) {
        Room room = emptyRoom();
        for (int tries = 0; tries < 40; tries++)
            if (auto piece = room.fromStore(int(random() % 3) + 1)) {
                piece->corner = {int(random() % 8) + 1, int(random() % 7) + 1};
                piece->isTurned = random() % 2 == 0;
                room.put(*piece);
            }
        std::vector<loveUi::Ground> grounds;
        // The far edges are exclusive: a piece two cells across at x 1 runs from 1 to 3.
        for (const Piece& piece : room.pieces())
            grounds.push_back(
                {piece.corner.x, piece.corner.y, piece.corner.x + piece.across(), piece.corner.y + piece.deep()});
        const std::vector<std::size_t> order = loveUi::depthOrder(grounds);
        ASSERT_EQ(order.size(), grounds.size());
        // All pairs are compared, not just neighbours, because being behind need not carry over
        // from one pair to the next.
        for (std::size_t later = 0; later < order.size(); later++)
            for (std::size_t earlier = 0; earlier < later; earlier++)
                ASSERT_FALSE(grounds[order[later]].isBehind(grounds[order[earlier]])) << room.layout().json();
    }
}

TEST_F(RoomTest, TheRoomIsKeptUntilTheServerHasTakenIt) {
    beginEditing();
    moveTable();
    // One failure is a refusal with a reason, the other an empty answer. Both must leave the
    // edited room and the palace room as they were.
    for (const Value& failure : {Value{{"Stat", 1}, {"Info", "Not now"}}, Value()}) {
        save();
        save();    // an impatient finger
        answer(22048, failure);
        EXPECT_FALSE(isAsked(22048));
        EXPECT_EQ(saved, 0);
        EXPECT_EQ(tableOf(editing->room), (Spot{4, 4}));
        EXPECT_EQ(tableOf(roomOfPalace()), (Spot{1, 1}));
        // This save first asks for the editing again with 22045 and goes out as 22048 once that is
        // agreed to, so the answer after the loop needs no save of its own.
        save();
        EXPECT_FALSE(isAsked(22048)) << "the editing may have ended, so it begins anew";
        agree(22045, R"({"PalaceMap": [{"ElementType": 1, "FurnitureId": 1, "ClientInfo": {"fill": ["1+1"]}}]})");
    }
    const std::string sent = answer(22048, {{"Stat", 1}})["EditDict"].text();
    editing->room.turn(editing->room.pieces()[0].number);
    save();
    agree(22045);
    // The reply repeats the earlier layout instead of the one just sent, and the palace room
    // follows the reply.
    const std::string newer = agree(22048, sent.c_str())["EditDict"].text();
    EXPECT_NE(newer, sent);
    EXPECT_EQ(saved, 1);
    EXPECT_EQ(tableOf(roomOfPalace()), (Spot{4, 4})) << "the server's word counts";
}

TEST_F(RoomTest, WhoWasCutOffFindsHisRoomAsHeLeftItUntilHeGivesItUp) {
    beginEditing();
    moveTable();
    // Role 9 enters the same palace and must not see role 7's draft. After that visit role 7
    // starts from the server's 1+1 as well.
    for (const auto& [player, corner] : {std::pair(9, Spot{1, 1}), {7, Spot{1, 1}}}) {
        editing.reset();
        logout();
        role = player;
        beginEditing();
        EXPECT_EQ(tableOf(editing->room), corner);
    }
    moveTable();
    editing.reset();
    logout();
    beginEditing();
    EXPECT_EQ(tableOf(editing->room), (Spot{4, 4}));
    EXPECT_TRUE(editing->isChanged());
    // Resetting the object left the draft in place, but end() drops it, so the next editing starts
    // from the server's layout.
    editing->end();
    beginEditing();
    EXPECT_EQ(tableOf(editing->room), (Spot{1, 1}));
}

TEST_F(RoomTest, TheEditingIsHeldOpenAndTakenUpAgain) {
    beginEditing();
    moveTable();
    const auto halfAMinute = [this] {
        for (int second = 0; second < 30; second++) editing->eachSecond();
    };
    halfAMinute();
    agree(22047);
    halfAMinute();
    // The previous request is still open, so this half minute must not send a second one; the
    // check after the answer would find it.
    halfAMinute();    // the answer is late
    answer(22047);    // and never comes
    EXPECT_FALSE(isAsked(22047));
    // After the failure the editing is taken up anew with 22045, whose empty map must not clear
    // the room being edited.
    halfAMinute();
    agree(22045, R"({"PalaceMap": []})");
    EXPECT_EQ(tableOf(editing->room), (Spot{4, 4}));
    halfAMinute();
    EXPECT_TRUE(isAsked(22047));
    save();
    // The save is answered with no Furnishing left: its callback must not run, but the palace
    // still takes the new map.
    editing.reset();    // the player has left
    agree(22048, R"({"PalaceMap": []})");
    EXPECT_EQ(saved, 0);
    EXPECT_TRUE(roomOfPalace().pieces().empty());
    EXPECT_EQ(roomOfPalace().left(1), 1) << "the table is in the store";
}
