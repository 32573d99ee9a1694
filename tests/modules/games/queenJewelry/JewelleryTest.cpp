/*
 * Plays the merging games against a server whose replies the tests write themselves. Slides change
 * the board at once and go out in batches, and a reply then confirms them, replaces the board or
 * ends the game. In the server's own game 16601 loads the board, 16603 sends moves, 16604 starts a
 * new game and 16606 uses a cheat; the game across servers has numbers of its own. A test enters,
 * acts, and feeds in the replies by number, in an order that matters, since most cases are about a
 * reply that comes late, fails or belongs to something already over.
 */
#include "JewelleryFixture.h"
#include "engine/Loop.h"
#include "enum/ITEMTYPE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/updateTask/syncReply.h"

using enum jewellery::Direction;
using Names = std::vector<std::string>;
using Bar = JewelleryPlay::Bar;

namespace {
using JewelleryTest = JewelleryFixture;

const char* const accepted = R"({"Result": [{"CheckResult": 1}]})";
// Holds the game's end and an upgrade together, so that a test can tell which of them wins. The
// second award concerns concubine 4, whom the login gives intimacy level 2.
const char* const upgraded = R"({"Result": [{"CheckResult": 1, "OverData": {}, "ScoreUpgrade": {"UpgradeScore": 50,
    "CurScore": 52, "RankRange": 30, "AwardList": [{"ItemType": 200, "ItemId": 0, "Count": 7},
    {"ItemType": 301, "ItemId": 4, "Count": 5, "Extra": {"IntimateLv": 3, "AddIntimate": 5, "Intimate": 1}}]}}]})";
}

TEST_F(JewelleryTest, MovesShowAtOnceAndGoOutOneBatchAtATime) {
    enter();
    Heard heard({"update_queen_jewelry_Loading_View", "update_queen_jewelry_go_to_active_func"});
    // Both tiles already touch the upper edge and differ in column, so nothing moves, and the
    // refused slide costs no vitality: three of the 9 are gone after the next line, not four.
    EXPECT_FALSE(own().play.slide(up));
    for (const auto direction : {left, down, right}) EXPECT_TRUE(own().play.slide(direction));
    EXPECT_EQ(vitality(), 6);
    // A lower bound, because the two later slides may merge a tile whose place was drawn.
    EXPECT_GE(own().getLocalData()["curScore"].integer(), 14);
    bool hasGoneOn = false;
    own().play.whenChecked([&] { hasGoneOn = true; });

    // From seed 3 the first draw is 1018897798, which names the 14th of the 15 empty places.
    EXPECT_TRUE(same(agree(16603, R"({"CheckResult": 1, "Result": [{"VitData": {"Remaining": 8, "ChargeAt": 77}}]})"),
        R"({"ActionId": 16603, "MoveInfoList": "[{\"Direction\":1,\"Pos\":\"34\",\"PropId\":1}]"})"));
    // The reply covers the first move and says 8, but two more moves are made and not yet checked,
    // so the client shows 8 - 2 = 6. Other fields, such as ChargeAt, are taken as they come.
    EXPECT_TRUE(same(own().getRoleRecord()["VitData"], R"({"Remaining": 6, "ChargeAt": 77})"));
    // Two moves still wait for their check, so neither the callback nor the two notices may come
    // yet.
    EXPECT_FALSE(hasGoneOn);
    EXPECT_EQ(heard.take(), Names());

    // This reply settles nothing: the moves are kept, and the same request goes out again once the
    // loop has advanced. Both waiting moves then travel in one batch.
    answer(16603, {{"Stat", 104}});
    EXPECT_FALSE(isAsked(16603));
    loop().advance(5);
    EXPECT_EQ(movesIn(agree(16603, accepted)), 2);
    EXPECT_TRUE(hasGoneOn);
    EXPECT_EQ(heard.take(), (Names{"update_queen_jewelry_Loading_View", "update_queen_jewelry_go_to_active_func"}));
}

TEST_F(JewelleryTest, AfterACheckThatFailsTheBoardIsTheServersAndNothingIsSpent) {
    // Wraps a check result as the server sends it. Without a record the reply says that the check
    // failed but not what the board should be.
    const auto checked = [](int result, const Value& record = {}) -> Value {
        return {{"Stat", 0}, {"Result", Value::list({{{"CheckResult", result}, {"RoleRecord", record}}})}};
    };
    // The replies are no content at all, an error, and several failing results with and without a
    // record. Both games have to treat them alike.
    for (Jewellery* game : std::initializer_list<Jewellery*>{&own(), &cross()})
        for (const Value& reply : {Value(), Value{{"Stat", 1}, {"Info", "No."}}, checked(100), checked(0), checked(7),
                 checked(100, Value::parse(roleRecord)), checked(0, Value::parse(roleRecord))}) {
            SCOPED_TRACE(reply.json());
            const int check = game->edition.action(jewellery::Action::batch);
            enter(*game);
            const auto dealt = game->grid.board();
            game->play.slide(left);
            game->play.slide(down);
            bool hasGoneOn = false;
            game->play.whenChecked([&] { hasGoneOn = true; });
            // A copy is sent because the reply is read again below, and a Value shares its content
            // with whoever holds it. The request returned here carries just the slide to the left,
            // since the second slide came while it was under way.
            const Value first = answer(check, reply.copy());
            // Without a record there is no board to fall back on, so slides are refused until the
            // scene has been loaded again. With one, the board is restored straight from the
            // reply.
            if (!reply["Result"][1]["RoleRecord"]) {
                EXPECT_FALSE(game->play.slide(right));
                answer(game->edition.firstAction, scene());
            }

            EXPECT_TRUE(hasGoneOn);
            EXPECT_FALSE(isAsked(check));
            EXPECT_EQ(game->grid.board(), dealt);
            EXPECT_EQ(game->getLocalData()["curScore"], 10);
            EXPECT_EQ(vitality(*game), 9);
            // The place of the new tile is part of the request, so the request can equal the first
            // one only if board and seed are both back where they were.
            game->play.slide(left);    // the generator is back at the server's seed, too
            EXPECT_TRUE(agree(check, accepted).sameContent(first));
        }
}

TEST_F(JewelleryTest, ABoardThatCannotBeLoadedAgainTakesNoMove) {
    enter();
    // The new game fails, the client falls back on loading the scene, and that fails as well. The
    // bar stays until a later entry brings a board.
    own().play.startAnew();
    answer(16604);
    answer(16601);
    EXPECT_EQ(own().play.bar(), Bar::noBoard);
    enter();
    EXPECT_EQ(own().play.bar(), Bar::none);
}

TEST_F(JewelleryTest, AnUpgradeBeatsTheGamesEndAndHoldsTheRestUntilItsBoxCloses) {
    enter();
    Value group;
    // The first box shows the upgrade, the second the game's end, which must stay shut although
    // the reply holds OverData. Pausing stands for the open box and keeps the second move from
    // going out.
    own().batches.boxes = {[&](const Value& shown) {
                               group = shown;
                               own().play.pause();
                           },
        [] { ADD_FAILURE(); }};
    own().play.slide(left);
    own().play.slide(down);
    agree(16603, upgraded);
    // The award with an Extra leaves the item list and becomes tIntimate. OldLv is the level from
    // before the reply, so it has to be read before the concubine is updated: 2 against 3 sets
    // LvUpFlag.
    EXPECT_TRUE(same(
        group, R"({"curScore": 50, "rankRange": "30%", "itemAwardList": [{"ItemType": 200, "ItemId": 0, "Count": 7}],
        "tIntimate": {"IntimateLv": 3, "AddIntimate": 5, "Intimate": 1, "OldLv": 2, "LvUpFlag": true}})"));
    EXPECT_EQ(haremMod().getConcubineInfo(4)["IntimateLv"], 3);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 7);
    // The box shows the score that was reached, 50, while the game goes on with the reply's
    // CurScore, 52.
    EXPECT_EQ(own().getLocalData()["curScore"], 52);

    EXPECT_FALSE(isAsked(16603));
    own().play.resume();
    agree(16603, accepted);
    EXPECT_TRUE(isAsked(16601));    // the upgrade's score knew nothing of the second move
}

TEST_F(JewelleryTest, MovesBeyondTheGamesEndDoNotReachTheNextGame) {
    enter();
    own().play.slide(left);
    own().play.slide(down);
    // Asked while the first move is under way and the second still waits. The new game has to hold
    // back until the reply is in, and here that reply ends the old game.
    own().play.startAnew();
    agree(16603, R"({"Result": [{"CheckResult": 1, "OverData": {"CurScore": 14}}]})");
    EXPECT_EQ(own().getOverData()["CurScore"], 14);
    // The scene is loaded before the new game is answered. Heard is set up after it, so the four
    // notices belong to the new game's reply.
    answer(16601, scene());
    Heard heard({"update_queen_jewelry_cheat_data"});
    answer(16604, scene());
    EXPECT_EQ(heard.take().size(), 4u);
    // The slide down was made on a board that is gone, so it must not be sent for the new one.
    EXPECT_FALSE(isAsked(16603));
}

TEST_F(JewelleryTest, ACheatTakesTheServersBoardAndCountsOnlyItsOwnUse) {
    // Both cheats start with three uses. The reply names 3 uses of item 1 and 1 of item 2, but
    // item 2 was the one used, so it drops to 3 - 1 = 2 and item 1 keeps its 3.
    setTable("TcItemQueenJewelryCheat", R"([{"ItemId": 1, "UseLimit": 3}, {"ItemId": 2, "UseLimit": 3}])");
    enter();
    Heard heard({"update_queen_jewelry_unlock_award_view", "update_queen_jewelry_cheat_clean"});
    own().requests.getUseCheatData(2, {{"Cells", Value::list({"11"})}});
    agree(16606, R"({"GridData": {"11": 2}, "CheatStat": {"1": 3, "2": 1}, "RemainItem": [9036, 2, 4],
        "MergeRecordList": {"2": [1, 1], "3": [5, 4]}, "OverData": {"CurScore": 10}})");
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ((own().grid.board()[{1, 1}]), 2);
    EXPECT_EQ(own().getLocalData()["curScore"], 10);
    EXPECT_EQ(vitality(), 9);
    EXPECT_EQ(own().requests.getCheatItemRemainTimes(1), 3);
    EXPECT_EQ(own().requests.getCheatItemRemainTimes(2), 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::CHEAT_ITEM, 2), 4);
    EXPECT_TRUE(own().requests.getOverDataFlag());
    // What counts is the flag of the prop that the tile would become: 2 may become 3, 3 may not
    // become 4, and 10 has nothing above it.
    for (const auto& [prop, mayRise] : {std::pair(2, true), {3, false}, {10, false}})
        EXPECT_EQ(own().requests.cheatUpGridDataflag(prop), mayRise);

    // A use that fails still has to clear the cheat, or the player's choice would stay open.
    own().requests.getUseCheatData(2, Value::table());
    answer(16606);
    EXPECT_EQ(heard.take(), Names{"update_queen_jewelry_cheat_clean"});
}

TEST_F(JewelleryTest, RecordsOutliveALoginButNotThePlayerOrTheEvent) {
    enter();
    enter(cross());
    EXPECT_EQ(cross().getQueenJewelryPropCfg(10)["Name"], "Moon Crown");
    EXPECT_EQ(cross().getCrossQueenJewlryBtnStage().left, 10 * 3600);
    cross().grid.setLCRandomSeed(1);
    // An empty block means that no event runs. The generator loses its seed and gives no number,
    // while the rank stays.
    cross().syncQueenData(Value::table());
    EXPECT_FALSE(cross().checkActivityExist());
    EXPECT_FALSE(cross().grid.lcRandom(6));
    EXPECT_EQ(cross().ranks.getAllRank(), 3);

    // The login brings event x1 again, so the record from before is still good. The change to x2
    // below is what drops record, rank and theme.
    logout();
    logIn();
    EXPECT_EQ(vitality(), 9);
    EXPECT_EQ(vitality(cross()), 9);
    cross().syncQueenData({{"ActivityId", "x2"}});
    EXPECT_FALSE(cross().getRoleRecord());
    EXPECT_EQ(cross().ranks.getAllRank(), 0);
    EXPECT_EQ(cross().getThemeId(), "");

    logout();
    role = 8;
    logIn();
    EXPECT_FALSE(own().getRoleRecord());
}

TEST_F(JewelleryTest, AReplyAboutTheLastEventGivesOnlyItsAwards) {
    // Three requests are under way when the event changes. Their replies may restore neither the
    // old record, rank nor event id, and the award's callback stays silent, but the items do reach
    // the bag because the player has won them.
    cross().batches.getMoveSceneData(Value::table());
    cross().ranks.getQueenJewelryActivityRank(2);
    cross().ranks.getQueenJewelryActivityAward(2, [](const Value&) { FAIL(); });
    cross().syncQueenData({{"ActivityId", "x2"}});
    agree(19103, R"({"Result": [{"CheckResult": 0, "RoleRecord": {"CurScore": 5}}]})");
    agree(19109, R"({"Rank": 3, "ActivityCfg": {"ActivityId": "x1"}})");
    agree(19110, R"({"AwardList": [[200, 0, 5]]})");
    EXPECT_EQ(cross().eventId(), "x2");
    EXPECT_FALSE(cross().getRoleRecord());
    EXPECT_EQ(cross().ranks.getAllRank(), 0);
    EXPECT_EQ(itemMod().getItemNum(200, 0), 5);
}

TEST_F(JewelleryTest, WhoeverEntersTheNextEventNeedsNoAnswerToANewGameOfTheLast) {
    const auto sceneOf = [](int event) {
        const Value reply = scene();
        reply.set("ActivityCfg", {{"ActivityId", event}});
        return reply;
    };
    int entered = 0;
    const auto note = [&](const Value&) { entered++; };
    own().play.enter();
    answer(16601, sceneOf(1));

    own().play.startAnew();
    // The sync tells of event 2 while the new game of event 1 is unanswered, so entering need not
    // wait for that answer. When it comes late, its score of 0 must not replace the 10 of the new
    // board.
    syncReply::hand(syncReply::entrances, Value::parse(R"({"QueenJewelryActivity": {"ActivityId": 2}})"));
    own().play.enter(note);
    answer(16601, sceneOf(2));
    EXPECT_EQ(entered, 1) << "a sync has told of it";
    agree(16604, R"({"RoleRecord": {"CurScore": 0}})");
    EXPECT_EQ(own().getLocalData()["curScore"], 10);
    EXPECT_EQ(own().play.bar(), Bar::none);

    own().play.startAnew();
    // No sync has told of event 3 this time, so the failed new game is answered first and the
    // scene's own ActivityId reveals the change. The entry's callback must still run, once.
    own().play.enter(note);
    answer(16604, {});
    answer(16601, sceneOf(3));
    EXPECT_EQ(entered, 2) << "only the board tells of it";
}
