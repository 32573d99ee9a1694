/*
 * Checks what lies on the fishing board and what a pull of the hook does with it: sorting,
 * overlap, blasts, the power owed and the booking of a catch. The tests keep two views of an
 * element in step, its record in the activity's MapInfo and its place in a shared element table. A
 * hook test first tells which element bit and at what rope length, then sends the pull and answers
 * action 21304. Blasts gather in a pending list that goes out with a pull.
 */
#include "modules/games/fishGames/FishBoardMod.h"

#include "configs/CfgManager.h"
#include "modules/games/fishGames/FishHookMod.h"
#include "modules/games/fishGames/FishItemMod.h"
#include "modules/games/fishGames/FishMapMod.h"
#include "modules/games/fishGames/FishingTest.h"
#include "modules/games/fishGames/tables.h"

using namespace fishGames;

namespace {
// Gives the board module an element table that the test owns. The module does not keep it alive,
// so resetting the pointer acts like closing the screen.
class FishBoardModTest : public FishingTest {
protected:
    // The pointer is already filled here although it is declared below, because member
    // initialisers run before the constructor's body.
    FishBoardModTest() { fishBoardMod().setElementTable(placed); }

    // Adds the element to both the record and the table, since costs are read from the one and
    // positions from the other. Using an id again replaces the earlier element.
    void lay(const std::string& uuid, int id, double x, double y, double xRange = 0) {
        activity().make("MapInfo").set(uuid, {{"Id", id}, {"IsHook", 0}, {"CostPower", 9}});
        (*placed)[uuid] = {.id = id, .target = Element::Target{x, y}, .xRange = xRange};
    }

    // Sets the starting point for the cost: the power owed is measured from this rope length.
    static void bite(const char* uuid, double ropeLength = 400) {
        fishHookMod().setFishGameNowHoodId(uuid);
        fishHookMod().setHookRopeLength(ropeLength);
    }

    std::shared_ptr<Elements> placed = std::make_shared<Elements>();
};
}

TEST_F(FishBoardModTest, ListsWhatLiesThereAndWhatKindsThereAre) {
    // Of the hooked elements only b is listed as lying there, because CurHookElement names it. It
    // also takes its place, y = 8, from there. The entry f is no record and must be passed over.
    setActivity(R"({"CurHookElement":["b",[7,8],1],"MapInfo":{"a":{"Id":1,"IsHook":0},"b":{"Id":2,"IsHook":3},
        "c":{"Id":3,"IsHook":0},"d":{"Id":4,"IsHook":1,"CostPower":6},"e":{"Id":1,"IsHook":2},"f":5}})");
    EXPECT_EQ(column(fishBoardMod().getFishGamesSortMapInfo(), "ElementUuid"), R"(["c","b","a"])");
    EXPECT_EQ(activity()["MapInfo"]["b"]["y"], 8);
    // Kinds are listed once, the heaviest first: element 4 weighs 9, elements 1 and 2 weigh 2,
    // element 3 weighs 1. The preview below puts element 3 in front, the one in the stage's
    // AddElementList, and counts a and e together as 2.
    EXPECT_EQ(column(fishBoardMod().getFishGamesSortPreviewMapInfo(), "Id"), "[4,1,2,3]");
    const Value preview = fishMapMod().getFishGamesHookPreview({{"FishMapRole", activity()}});
    EXPECT_EQ(column(preview, "id"), "[3,4,1,2]");
    EXPECT_EQ(column(preview, "num"), "[1,1,2,1]");
    // No record of element 1 has a CostPower, so the lower end of its range [2,4] is used. For
    // element 4 the 6 comes from d.
    EXPECT_EQ(fishBoardMod().getFishGamesCostPower(1), 2);
    EXPECT_EQ(fishBoardMod().getFishGamesCostPower(4), 6);

    EXPECT_FALSE(fishBoardMod().getFishGamesCanUseFlagCheat6());
    // With a, b and c marked, nothing is left unhooked. The calls for f and an unknown id must do
    // no harm.
    for (const char* uuid : {"a", "b", "c", "f", "none"}) fishBoardMod().setFishGamesMapInfoIsHook(uuid, 1);
    EXPECT_TRUE(fishBoardMod().getFishGamesCanUseFlagCheat6());
    // The row of stage 2 has no AddElementList, and there the same emptied board gives false.
    setActivity(R"({"StageId":2})");
    EXPECT_FALSE(fishBoardMod().getFishGamesCanUseFlagCheat6());
}

TEST_F(FishBoardModTest, TellsWhatAPullBringsUnlessItIsAMystery) {
    const auto texts = [](const Value& rows) {
        std::string all;
        for (const Value& row : rows.items()) all += row[2].text() + " ";
        return all;
    };
    // For element 1 the 10 is its score. The 3 is the later of its two rows for 9331 and not their
    // sum, the 4 is its row for 9333, and the 5 is one more than the power of 4 passed in.
    EXPECT_EQ(texts(FishBoardMod::getFishGamesGetLostList(1, 4)), "+10 +3 +0 +4 -5 ");
    cfgManager()["enum"]["FISH_GAMES"]["MYSTERIOUS_ELEMENT_LIST"].push(2);
    EXPECT_EQ(texts(FishBoardMod::getFishGamesGetLostList(2)), "+??? +??? -??? ");

    const Value carried = Value::parse("[[1,1,1]]");
    // Carried awards give an ordinary element type 4, but a bomb keeps 3 and an element with a
    // story keeps 5.
    for (const auto& [id, type] : {std::pair(1, 4), std::pair(3, 3), std::pair(4, 5)})
        EXPECT_EQ(FishBoardMod::getFishGamesShowContent(id, carried)["showType"], type);
}

TEST_F(FishBoardModTest, ABlastTakesWhatTouchesItsSidesButNotItsTopOrBottom) {
    // The bomb's 300.5 counts as 300. The elements at 180 and 420 are then exactly 120 away and
    // are caught, while 420.25 is out. Upwards and downwards 134 is still inside and 135 is not.
    lay("bomb", 3, 300.5, 400);
    lay("right", 1, 420, 400);
    lay("left", 1, 180, 400);
    lay("far", 1, 420.25, 400);
    lay("below", 1, 300, 535);
    lay("above", 1, 300, 265);
    lay("within", 1, 300, 534);
    // The second blast finds the same four, but the pending list must not name them twice.
    for (int time = 0; time < 2; time++) EXPECT_EQ(fishBoardMod().getFishGamesExplosiveFruit("bomb").caught.size(), 4u);
    EXPECT_TRUE(same(fishBoardMod().pendingBlast(), R"(["bomb","right","left","within"])"));

    lay("second", 3, 300, 534);
    lay("third", 3, 420, 534);
    // This one lies 240 to the side of the first bomb, out of its reach. Only the third bomb, 120
    // away, can take it along.
    lay("end", 1, 540, 534);
    EXPECT_TRUE(fishBoardMod().explode("bomb").contains("end")) << "each bomb that is caught explodes, too";

    placed.reset();
    EXPECT_TRUE(fishBoardMod().getFishGamesExplosiveFruit("bomb").caught.empty()) << "the screen has gone";
}

TEST_F(FishBoardModTest, ANewcomerMustNotMeetAStandingElementNorCrossTheBorder) {
    struct Case {
        double x, y, xRange;
        bool overlaps;
    };
    lay("old", 1, 300, 400);    // the newcomer reaches from 270 to 390, and up to 310
    // A neighbour reaches 30 to each side: at 419 its edge is at 389, inside the newcomer's 390,
    // while at 420 they merely touch. A neighbour that moves (xRange 50) or lies deeper (401
    // against 400) does not count.
    for (const Case& other : {Case{419, 400, 0, true}, Case{420, 400, 0, false}, Case{419, 400, 50, false},
             Case{380, 401, 0, false}, Case{300, 281, 0, true}, Case{300, 280, 0, false}, Case{240, 400, 0, false}}) {
        lay("other", 1, other.x, other.y, other.xRange);
        EXPECT_EQ(fishBoardMod().getFishGamesOverlap("old", 2), other.overlaps) << other.x << " " << other.y;
    }
    // Here the last field means "beyond the border". The newcomer reaches 90 to the right of and
    // above the old place, so 1123 and 190 still fit, while 1124 and 189 do not.
    for (const Case& at : {Case{1033, 280, 0, false}, Case{1034, 280, 0, true}, Case{1033, 279, 0, true}}) {
        lay("old", 1, at.x, at.y);
        EXPECT_EQ(fishBoardMod().getFishGamesBeyondTheBorder("old", 2), at.overlaps) << at.x << " " << at.y;
    }
}

TEST_F(FishBoardModTest, TheSnapshotHasOnlyWhatMoves) {
    // Coordinates are rounded down and not towards zero: 10.9 becomes 10, but -0.5 becomes -1. The
    // third number is the element's last field, unchanged.
    const Element::Target at{10.9, -0.5};
    EXPECT_FALSE(FishBoardMod::initSnapData({}));
    EXPECT_TRUE(
        same(FishBoardMod::initSnapData({{"a", {1, at, 9, true, false, -1}}, {"stands", {1, at, 0, false, false, 1}},
                 {"gone", {1, at, 9, true, true, 1}}, {"unseen", {1, {}, 9, true, false, 1}}}),
            R"({"a":[10,-1,-1]})"));
}

TEST_F(FishBoardModTest, PowerIsOwedByTheLengthPulledAndOnlyOncePerElement) {
    lay("a", 1, 0, 0);
    lay("b", 1, 0, 0);
    EXPECT_EQ(fishHookMod().getFishGamesNowNeedPower(100), 0);
    bite("a");
    // Between 400 and 100 the full price is 10, one more than the 9 that lay() records. At 200,
    // two thirds of the way, 6 are owed.
    for (const auto& [length, owed] : {std::pair(400, 0), std::pair(200, 6), std::pair(100, 10)})
        EXPECT_EQ(fishHookMod().getFishGamesNowNeedPower(length), owed);

    // 6 are already paid for a. Stopping at 250 is half way, so half of the remaining 4 is sent as
    // cost and 8 as the new total. For b these 6 do not count: it pays 5 of 10.
    setActivity(R"({"CurHookElement":["a",[5,5],6]})");
    const auto stopHalfWay = [this](const char* uuid) {
        bite(uuid);
        fishHookMod().fishGamesHook(250, Value::list({uuid, Value::list({1, 2})}), uuid);
        return picked(agree(21304), {"CostPower", "CurHookElement"});
    };
    EXPECT_TRUE(same(stopHalfWay("a"), R"({"CostPower":2,"CurHookElement":"[\"a\",[1,2],8]"})"));
    EXPECT_TRUE(same(stopHalfWay("b"), R"({"CostPower":5,"CurHookElement":"[\"b\",[1,2],5]"})"));

    // A bite at the very end leaves no way to divide the price by, and still the full 10 is owed.
    for (const double length : {100.0, 125.7}) {
        bite("b", length);
        EXPECT_EQ(fishHookMod().getFishGamesNowNeedPower(100), 10) << length;
    }
    fishHookMod().fishGamesHook(100, {}, "");
    EXPECT_TRUE(
        same(picked(agree(21304), {"CostPower", "BombElementList"}), R"({"CostPower":1,"BombElementList":"null"})"));
}

TEST_F(FishBoardModTest, ABlastIsSentUntilTheServerTakesItOrTheBoardChanges) {
    lay("bomb", 3, 300, 400);
    lay("later", 3, 900, 400);
    bite("bomb");
    fishBoardMod().getFishGamesExplosiveFruit("bomb");
    int failures = 0;
    // Neither a lost reply nor a refusal may empty the pending list, or the server would never
    // hear of the blast.
    for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "No"}}}) {
        fishHookMod().fishGamesHook(100, {}, "bomb", {}, [&] { failures++; });
        answer(21304, reply);
    }
    EXPECT_EQ(failures, 2);

    fishHookMod().fishGamesHook(100, {}, "bomb");
    // This blast falls while the request is under way. Success may strike off only the ids that
    // were sent, so "later" stays pending.
    fishBoardMod().getFishGamesExplosiveFruit("later");
    EXPECT_TRUE(same(
        picked(agree(21304), {"CostPower", "BombElementList"}), R"({"CostPower":1,"BombElementList":"[\"bomb\"]"})"));
    EXPECT_TRUE(same(fishBoardMod().pendingBlast(), R"(["later"])"));

    // Pending ids belong to the board they were blown up on, so each reply that brings another
    // board or ends the trip has to drop them.
    const std::map<int, std::function<void()>> newBoards{{21303, [] { fishMapMod().enterSecondScene(); }},
        {21307, [] { fishMapMod().fishGamesEnterNextLevel(); }}, {21317, [] { fishMapMod().getFishGamesGamesOver(); }}};
    for (const auto& [action, ask] : newBoards) {
        fishBoardMod().getFishGamesExplosiveFruit("later");
        ask();
        agree(action);
        EXPECT_EQ(fishBoardMod().pendingBlast().size(), 0) << action;
    }
}

TEST_F(FishBoardModTest, ACatchIsBookedAndUsesUpTheCalm) {
    setActivity(R"({"CurScore":20})");
    // One pull of calm is left. The catch uses it up, and the event then carries false.
    setOwn(R"({"FishRoleBuff":{"9041":{"9042":1}}})");
    Value moves;
    const Listener listener([&](const Value& flag) { moves = flag; });
    eventManager().addEventListener("fish_games_change_move_status", listener);
    fishHookMod().fishGamesHook(100, {}, "");
    agree(21304,
        R"({"CurScore":35,"Rank":2,"CoinAwardList":[{"ItemType":37,"ItemId":9331,"Count":2}],"CarryAwardList":[[37,9011,1]]})");
    // The score shown is the gain, 35 - 20 = 15.
    EXPECT_EQ(own()["AwardList"]["addScore"]["Count"], 15);
    EXPECT_EQ(own()["PersonRank"], 2);
    EXPECT_EQ(getFishGamesItemActivityCount(9331), 2);
    EXPECT_EQ(getFishGamesItemActivityCount(9011), 1);
    EXPECT_EQ(moves, Value(false));
    EXPECT_FALSE(fishHookMod().getFishGamesStaticBuffFlag());

    // After closing time the pull is dropped before it is sent, and the failure callback is not
    // called either.
    setNow("2026-05-01 23:00:00");
    fishHookMod().fishGamesHook(100, {}, "", {}, [] { ADD_FAILURE(); });
    EXPECT_FALSE(isAsked(21304));
}

TEST_F(FishBoardModTest, AnOpenQuestionBelongsToTheMapThatAskedIt) {
    setActivity(R"({"MapId":1,"MapInfo":{"turtle":{"Id":4,"IsHook":0}}})");
    const auto asks = [] { return activity()["StoryId"].integer(); };
    fishHookMod().fishGamesHook(100, {}, "turtle");
    agree(21304);
    // Choosing the same map again keeps the question that the turtle, an element with StoryId 8,
    // has opened. Another map clears it, and so does an answer.
    fishMapMod().chooseMap(1);
    EXPECT_EQ(asks(), 8);
    fishMapMod().chooseMap(2);
    EXPECT_EQ(asks(), 0);

    setActivity(R"({"StoryId":8})");
    fishItemMod().getFishGamesAnswerPlot(8, 1);
    agree(21312);
    EXPECT_EQ(asks(), 0);
}
