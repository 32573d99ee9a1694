/*
 * Plays the client side of a jigsaw event, with the server's replies written out as JSON. A test
 * calls a request method, and agree() with the same action number then hands in the reply and
 * returns what was sent, so the request must come first. The fixture leaves three pictures loaded
 * and picture 9 chosen. The puzzle, gift, task and shop modules work on that shared event, and a
 * change of event empties what they hold.
 */
#include "ClientTest.h"
#include "modules/games/jigsawPuzzle/JigsawGiftMod.h"
#include "modules/games/jigsawPuzzle/JigsawShopMod.h"
#include "modules/games/jigsawPuzzle/JigsawTaskMod.h"
#include "modules/store/groupShopPack/GroupShopPackMod.h"

namespace {
class JigsawPuzzleModTest : public ClientTest {
protected:
    // Pieces are numbered from 0 along the rows, so piece 5 of picture 7, which is four wide, is
    // row 1, column 1. That cell is already filled, as is the cell of piece 0 in picture 9, which
    // makes both of them spare pieces.
    JigsawPuzzleModTest() {
        login(Value::parse(
            R"({"TbItem": [{"ItemType": 3, "ItemId": 135, "Count": 2}], "PuzzleActivity": {"PuzzleRedDot": true,
            "ActivityData": {"ActivityId": 5, "TemplateId": 1, "StartTime": "2026-04-30 00:00:00", "EndTime": "2026-05-02 22:00:00",
            "TotalAskedCount": 1, "TotalSendCount": 1, "PrimaryExchangeScore": 3, "AdvanceExchangeScore": 8}}})"));
        EXPECT_TRUE(jigsaw().getPuzzleEnterRed());
        jigsaw().reqJPuEnterActivity();
        agree(20701, R"({"PuzzleRole": {"Score": 4}, "PuzzleRecord": [
            {"PuzzleId": 9, "PuzzleData": [[1, 0, 0], [0, 0, 0], [0, 0, 0]], "FragmentData": {"0": 3, "4": 0}},
            {"PuzzleId": 8, "PuzzleData": [[0], [0], [0], [0], [0]]},
            {"PuzzleId": 7, "PuzzleData": [[0, 0, 0, 0], [0, 1, 0, 0], [0, 0, 0, 0], [0, 0, 0, 0]], "FragmentData": {"5": 1}}]})");
        jigsaw().setPuzzleID(9);
    }
    static JigsawPuzzleMod& jigsaw() { return jigsawPuzzleMod(); }
};
}

TEST_F(JigsawPuzzleModTest, PicturesAreSortedByKindAndLetteredByPlace) {
    EXPECT_EQ(jigsaw().getCurrentPuzzleData().size(), 1);
    EXPECT_FALSE(jigsaw().changePuzzleLeft() || jigsaw().changePuzzleRight());
    // Before the sort the letter follows the order of the reply, in which 7 comes third; after it
    // 7 is A.
    EXPECT_EQ(jigsaw().getPuzzleIDLetter(7), "C");
    // A row reads picture, piece, kind, count and price: one piece 5 of picture 7 at the advanced
    // price of 8, and three of piece 0 of picture 9 at the primary price of 3. Piece 4 of picture
    // 9 has a count of 0 and gets no row.
    EXPECT_TRUE(same(jigsawShopMod().getShopRecycleData(), "[[7, 5, 2, 1, 8], [9, 0, 1, 3, 3]]"));
    jigsaw().updataMainPuzzleRecord();
    EXPECT_EQ(jigsaw().getPuzzleIDLetter(7), "A");
    // Columns count from 1, so 0 lies left of the picture and 5 lies right of one that is four
    // wide. At x 838 the last column is 3 for kind 1 and 4 for kind 2, and a column includes its
    // right edge. The first entry spells out the tuple because the braced ones take their type
    // from it.
    for (const auto& [kind, x, column] : {std::tuple(1, 394, 0), {1, 395, 1}, {1, 838, 3}, {2, 838, 4}, {2, 839, 5}}) {
        jigsaw().setPuzzleType(kind);
        EXPECT_EQ(jigsaw().getCurrentTriggerPuzzleIndex({float(x), 100}).column, column) << x;
    }
}

// The choice must follow the picture's id and not its index, since both the main sort and the
// shop's list may reorder the records between two looks.
TEST_F(JigsawPuzzleModTest, ThePictureThatIsShownStaysWhereverItIsSortedTo) {
    jigsaw().updateEntranceDate(
        Value::parse(
            R"([{"PuzzleId": 9, "PuzzleData": [[0], [0], [0]]}, {"PuzzleId": 3, "PuzzleData": [[0], [0], [0]]}])"),
        "PuzzleRecord");
    jigsaw().updataMainPuzzleRecord();
    jigsawShopMod().getShopRecycleData();
    jigsaw().updataMainPuzzleRecord();
    EXPECT_EQ(jigsaw().getCurrPuzzleIDData()["PuzzleId"], 9);
}

TEST_F(JigsawPuzzleModTest, OnlyAPieceWhoseCellIsEmptyIsRed) {
    // Working the dot out anew drops the one the login set: the pieces in hand all belong to
    // filled cells.
    jigsaw().setPuzzleRedState();
    EXPECT_FALSE(jigsaw().getPuzzleEnterRed());
    jigsaw().reqBuyRandomFragment(3);
    // Each entry is a picture and a piece, so picture 7 gets piece 1 twice. Picture 99 is not
    // among the records and must do no harm, and without a score in the reply the old 4 stays.
    agree(20704, R"({"AddFragment": [{"7": 1}, {"7": 1}, {"99": 1}]})");
    EXPECT_EQ(jigsaw().getFragmentNumber(7, 1), 2);
    EXPECT_EQ(jigsaw().getPuzzleActivityScore(), 4);
    jigsaw().setPuzzleRedState();
    EXPECT_TRUE(jigsaw().reds().advanced && !jigsaw().reds().primary && jigsaw().getIsNoUsableFragment(7));
    // The event's last second still counts; the next one does not.
    for (const auto& [now, isRed] : {std::pair("2026-05-02 22:00:00", true), {"2026-05-02 22:00:01", false}}) {
        setNow(now);
        EXPECT_EQ(groupShopPackMod().getSummaryRed(), isRed) << now;
    }
}

TEST_F(JigsawPuzzleModTest, RepliesChangeOnlyThePictureTheyName) {
    for (const bool isUniversal : {false, true}) {
        jigsaw().reqPlacePuzzleFragment(1, 1, isUniversal);
        EXPECT_EQ(
            agree(20702, R"({"Count": 1, "PuzzleRecord": {"PuzzleData": []}})")["IsReuseFragment"], int(isUniversal));
        // The reply is the same both times, so only the flag of the request decides whether the
        // count of universal pieces changes.
        EXPECT_EQ(jigsaw().getOmnipotentFragmentNum(), isUniversal ? 1 : 2);
    }
    jigsawGiftMod().reqGive(3);
    // The record replaces the whole of picture 7, so its missing FragmentData means no pieces,
    // while picture 9 keeps its three.
    agree(20710, R"({"PuzzleRecord": {"PuzzleId": 7}})");
    EXPECT_EQ(jigsaw().getFragmentNumber(7, 5), 0);
    EXPECT_EQ(jigsaw().getFragmentNumber(9, 0), 3);
}

TEST_F(JigsawPuzzleModTest, WithoutAnEventRequestsNameAnEmptyOne) {
    login();
    jigsaw().reqJPuEnterActivity();
    jigsawTaskMod().reqEnterActiveTask();
    jigsawGiftMod().reqEntranceGive();
    for (const int action : {20701, 20705, 20709}) EXPECT_EQ(agree(action)["ActivityId"], "") << action;
}

TEST_F(JigsawPuzzleModTest, AsksNameTheChosenPieceAndCloseInTheLastHalfHour) {
    jigsawGiftMod().reqSeekHelp(1, {}, 4);
    EXPECT_EQ(agree(20708)["PuzzleId"], 0);
    // The chosen piece counts from 1 and the request from 0, so 5 is sent as 4, which is also the
    // key in SingleAskedRecord.
    jigsaw().setFragmentID(5);
    jigsawGiftMod().reqSeekHelp(1, {}, 4);
    EXPECT_EQ(
        agree(20708, R"({"PuzzleRole": {"TotalAskedCount": 1, "SingleAskedRecord": {"9": {"4": 1}}}})")["FragmentId"],
        4);
    // The single allowed ask is used up by now, so having asked for this very piece must be tested
    // before the total; piece 6 then shows the other answer.
    EXPECT_EQ(JigsawGiftMod::getIsAskForFragment(), JigsawGiftMod::hasAsked);
    jigsaw().setFragmentID(6);
    EXPECT_EQ(JigsawGiftMod::getIsAskForFragment(), JigsawGiftMod::noAsksLeft);
    // Asking closes 30 minutes before the end at 22:00:00, to the second, and the answer is true
    // again at the end itself.
    for (const auto& [now, isOpen] :
        {std::pair("2026-05-02 21:29:59", true), {"2026-05-02 21:30:00", false}, {"2026-05-02 22:00:00", true}}) {
        setNow(now);
        EXPECT_EQ(JigsawGiftMod::isCanAskFor(), isOpen) << now;
    }
}

TEST_F(JigsawPuzzleModTest, AnAskThatWasSeenLightsNoDotAgain) {
    JigsawGiftMod& gifts = jigsawGiftMod();
    gifts.saveVisitChangeId(2, 20);
    gifts.reqEntranceGive();
    agree(20709, R"({"AllianceAskRecordList": [{"ChangeId": 10, "IsSend": 0}],
        "PersonAskRecordList": [{"SeekType": 2, "ChangeId": 20, "IsSend": 0}, {"SeekType": 3, "ChangeId": 30, "IsSend": 1}]})");
    // Only 1 is red: the id saved for 2 is no lower than that of its ask, and the ask of 3 has
    // been sent already.
    EXPECT_TRUE(gifts.getGiveGradeRed(1) && !gifts.getGiveGradeRed(2) && !gifts.getGiveGradeRed(3));
    // Lists count from 1, so [1] is the first entry. Tab 1 shows the personal asks of SeekType 2,
    // and tab 2 those of the alliance.
    for (const auto& [tab, id] : {std::pair(1, 20), {2, 10}, {3, 30}})
        EXPECT_EQ(gifts.getGiveEntranceTypeData(tab)[1]["ChangeId"], id);
    gifts.cutGiveLabel(1);
    EXPECT_FALSE(jigsaw().getPuzzleEnterRed());
}

TEST_F(JigsawPuzzleModTest, AGivenPieceLightsTheWayInUntilItIsCollected) {
    jigsaw().reqJPuEnterActivity();
    agree(20701, R"({"FragmentSendRecord": [{"ChangeId": 70}]})");
    EXPECT_TRUE(jigsaw().getPuzzleEnterRed());
    // The empty reply does not say what was collected, so the record to drop is known only from
    // the id in the request.
    jigsawGiftMod().reqHelpGetFragment(70);
    agree(20711, "{}");
    EXPECT_FALSE(jigsaw().getPuzzleEnterRed());
}

TEST_F(JigsawPuzzleModTest, TasksKeepTheirFirstStepsUntilAnotherEventBegins) {
    JigsawTaskMod& tasks = jigsawTaskMod();
    // Neither a reply without TaskCfgData nor one with an empty list may wipe the steps, which
    // only the second reply brings.
    for (const char* reply :
        {"{}",
            R"({"TaskCfgData": [{"TaskType": 2, "TaskId": 5, "ProgressValue": 9}, {"TaskType": 2, "TaskId": 3, "ProgressValue": 2},
                {"TaskType": 2, "TaskId": 4, "ProgressValue": 1}]})",
            R"({"TaskCfgData": [], "RoleTaskData": [{"TaskType": 2, "ProgressValue": 2, "AwardStatus": [4]}]})"}) {
        tasks.reqEnterActiveTask();
        agree(20705, reply);
    }
    // Steps go by ProgressValue and not by id: 4 needs 1 and is claimed, so 3, which needs 2, is
    // next, before 5 with 9.
    EXPECT_EQ(tasks.getViewNeedTaskData(2)["TaskData"]["TaskId"], 3);
    // The answer is true while a reached step is unclaimed. Once 3 is claimed it turns false, as
    // progress 2 is short of the 9 for step 5.
    EXPECT_TRUE(tasks.getTaskIsNoAward());
    tasks.reqPuzzleStageAward(2, 3);
    agree(20706, R"({"RoleTaskRecord": {"TaskType": 2, "ProgressValue": 2, "AwardStatus": [4, 3]}})");
    EXPECT_FALSE(tasks.getTaskIsNoAward());

    jigsaw().updataActivityInfoCfg({{"ActivityData", {{"ActivityId", 6}}}});
    EXPECT_FALSE(tasks.getViewNeedTaskData(2) || jigsaw().getEntranceDate("PuzzleRecord"));
}

TEST_F(JigsawPuzzleModTest, APurchaseTakesThePlaceOfTheGoodsLastRecord) {
    JigsawShopMod& shop = jigsawShopMod();
    shop.reqEntranceShopping();
    agree(20713, R"({"ShopRoleRecordList": [{"ProductId": 1, "BuyNum": 1}, {"ProductId": 2, "BuyNum": 4}]})");
    // BuyNum is the new total and replaces the old one: 1 becomes 3. An empty reply changes
    // nothing, and goods without a record are added at the end, under the id that the reply names.
    for (const char* reply : {R"({"RoleShopRecord": {"ProductId": 1, "BuyNum": 3}})", "{}",
             R"({"RoleShopRecord": {"ProductId": 5, "BuyNum": 1}})"}) {
        shop.reqBuyShopMerchandise(1, 2);
        agree(20714, reply);
    }
    EXPECT_TRUE(same(shop.getEntranceExchangeDate()["ShopRoleRecordList"],
        R"([{"ProductId": 1, "BuyNum": 3}, {"ProductId": 2, "BuyNum": 4}, {"ProductId": 5, "BuyNum": 1}])"));
}
