/*
 * Follows the ascension activities from login through entering, voting, boxes and worship to
 * leaving, with the server's replies and pushes given by hand. The module keeps one record for
 * each activity id, and later syncs, scene replies and pushes are merged into it; the box tests
 * read the same record through AnnalsBoxMod. Stages and waiting times depend on the clock, which
 * the tests set before they ask. Entering and leaving also join and leave a push group, whose
 * state must agree with the scene's even when answers come late.
 */
#include "modules/rewards/annals/AnnalsAscendMod.h"
#include "ClientTest.h"
#include "enum/ANNALS_ASCEND_STAGE.h"
#include "modules/player/guide/GuideMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/rewards/annals/AnnalsBoxMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
// The ascension begins at one o'clock; role 7 is the player.
Value ascension(int id, int type, int saint) {
    return {{"ActivityId", id}, {"RelativeActivityType", type}, {"SaintRid", saint}, {"ReignId", 0},
        {"StartTime", "2026-05-01 12:00:00"}, {"AscendStartTime", "2026-05-01 13:00:00"},
        {"EndTime", "2026-05-02 00:00:00"}};
}

class AnnalsAscendModTest : public ClientTest {
protected:
    void loginWith(std::initializer_list<Value> ascensions) {
        login({{"TbRole", {{"RoleLv", 3}}}, {"TbResource", Value::table()},
            {"CrossSaintAscendActivity", {{"IsOpenSaint", true}, {"ActivityList", Value::list(ascensions)}}}});
    }
    // Logs in with ascension 51 and enters its scene with five boxes that hold 2 shares each.
    // "over" has three receivers, "mine" is among those the player has received, and "early",
    // "late" and "rich" are still open. The list is deliberately out of order.
    void enterWithBoxes() {
        loginWith({ascension(51, 2004, 9)});
        setTable("TcRedBoxCfg", R"([{"RedBoxId":3,"RedBoxNum":2},{"RedBoxId":4,"RedBoxNum":2}])");
        setTable("TcCrossSaintWelfareCfg", R"([{"WelfareId":1,"RedBoxCfgId":3,"WelfareLimitCount":2,"IsFirstFree":1,
            "NeedItemList":[[203,0,50]]},{"WelfareId":2,"RedBoxCfgId":4}])");
        ascend().getAscendSceneData(51, {});
        agree(13530, R"({"ActivityCfg":{"ActivityId":51},"RoleRecord":{},"SelfReceiveList":["mine"],
            "ReceiveInfoDict":{"over":[{},{},{}],"mine":[{}]},"BoxList":[{"BoxGuid":"rich","BoxCfgId":4},
            {"BoxGuid":"late","BoxCfgId":3,"CreateAt":"2026-05-01 11:00:00"},{"BoxGuid":"mine","BoxCfgId":4},
            {"BoxGuid":"early","BoxCfgId":3,"CreateAt":"2026-05-01 10:00:00"},{"BoxGuid":"over","BoxCfgId":4}]})");
    }
    static AnnalsAscendMod& ascend() { return annalsAscendMod(); }
    // Joins the box ids in list order, with a space after each, so that a whole order can be
    // compared as one text.
    static std::string boxes() {
        std::string ids;
        for (const Value& box : ascend().getCrossSaintAscendActivity(51)["BoxList"].items())
            ids += box["BoxGuid"].text() + " ";
        return ids;
    }
    // The handle made by this question counts as one holder, so a count above 1 means that
    // somebody else holds the label too. The handle is gone at the end of the line, so asking does
    // not keep the label alive.
    static bool hears(const char* label) { return pushMod().addPushLabel(label).use_count() > 1; }
};
}

TEST_F(AnnalsAscendModTest, ASyncUpdatesTheListedAscensionsAndDropsTheOthers) {
    loginWith({ascension(51, 2004, 9), ascension(52, 2007, 9)});
    EXPECT_TRUE(ascend().getCrossSaintBtnStatus());
    ascend().getContinuousAscendData(52, {});
    // This heat comes by a reply of its own and is missing from the sync below, so it shows
    // whether the sync merges into the record of 52 or replaces it.
    agree(13536, R"({"ReignHeat":{"9":1,"10":2}})");
    updateTaskMod().compulsorySyncGameData(15306);
    // The sync lists 53 and 52: 51 is dropped, 53 is new, and 52 takes ReignId 4 while it keeps
    // its type 2007 and its heat. It carries no IsOpenSaint, and the button is off afterwards.
    agree(15306, R"({"CrossSaintAscendActivity":{"ActivityList":[{"ActivityId":53},{"ActivityId":52,"ReignId":4}]}})");
    EXPECT_FALSE(ascend().getCrossSaintAscendActivity(51));
    EXPECT_EQ(ascend().getCrossSaintAscendActivity()["ActivityList"].size(), 2);
    EXPECT_EQ(ascend().getCrossSaintAscendActivityByType(2007)["ReignId"], 4);
    // The heat arrived as a map and is kept as a list of pairs, 10 with heat 2 before 9 with heat
    // 1.
    EXPECT_TRUE(same(ascend().getCrossSaintAscendActivity(52)["ReignHeat"], R"([["10",2],["9",1]])"));
    EXPECT_EQ(ascend().getReignData(52, 9)[2], 1);
    EXPECT_FALSE(ascend().getCrossSaintBtnStatus());
}

TEST_F(AnnalsAscendModTest, TheReignStageLastsUntilOneIsChosen) {
    using namespace ANNALS_ASCEND_STAGE;
    loginWith({ascension(51, 2004, 9)});
    struct Case {
        const char* now;
        int reign;
        std::optional<int> stage;
    };
    // Each border is tried at its exact second. A reign chosen early does not shorten the
    // preparation; at 13:00:00 the reign alone decides between choosing and award. At the end time
    // the ascension is over only if a reign was chosen, otherwise the choice stays open.
    for (const auto [now, reign, stage] :
        {Case{"2026-05-01 11:59:59", 0, {}}, Case{"2026-05-01 12:59:59", 4, STAGE_PREPARTION},
            Case{"2026-05-01 13:00:00", 0, STAGE_REIGN}, Case{"2026-05-01 13:00:00", 4, STAGE_AWARD},
            Case{"2026-05-02 00:00:00", 0, STAGE_REIGN}, Case{"2026-05-02 00:00:00", 4, {}}}) {
        setNow(now);
        ascend().updateCrossSaintAscendActivity({{"ReignId", reign}}, 51);
        EXPECT_EQ(ascend().getAscendCurStage(51), stage) << now;
    }
    setTable("ConfigEnvSet", R"({"CrossSaintAscendVoteLimit":2,"CrossSaintAscendTimeDict":{"ReignTime":600}})");
    // The clock still stands at midnight after the last case, long past 13:10:00, and the rest is
    // 0, not negative.
    EXPECT_EQ(ascend().getAutoReignRemainTime(51), 0);
    setNow("2026-05-01 13:01:00");
    // The 600 seconds run from the ascension at 13:00:00, so one minute later 600 - 60 = 540 are
    // left.
    EXPECT_EQ(ascend().getAutoReignRemainTime(51), 540);
    EXPECT_TRUE(ascend().checkAscendVoting());
    ascend().voteAscendReign(51, "[4,9]", {});
    // One vote each for 4 and 9 makes 2, which uses up the limit of 2; hence 9 counts as voted for
    // and no further vote is possible.
    agree(13533, R"({"VoteStat":{"4":1,"9":1}})");
    EXPECT_TRUE(ascend().checkReignVoting(9));
    EXPECT_FALSE(ascend().checkAscendVoting());
}

TEST_F(AnnalsAscendModTest, EveryWayOutLeavesThePushGroup) {
    loginWith({ascension(51, 2004, 7), ascension(52, 2007, 9)});
    // The player's level is 3 and the limit 4. The limit stands under type 2009, while the
    // ascensions here are of types 2004 and 2007.
    setTable("TcActivityLimitCfg", R"([{"ActivityType":2009,"RoleLvLimit":4}])");
    ascend().enterAscendScene(52);
    EXPECT_FALSE(isAsked(13530)) << "only the saint enters below the level";

    int entered = 0, left = 0;
    ascend().enterAscendScene(51, [&] { entered++; });
    agree(13530);
    // The group is joined before 13531 is answered, so a refusal has to undo it; otherwise pushes
    // would go on for a scene that was never entered.
    EXPECT_TRUE(hears("51"));
    answer(13531, {{"Stat", 1}, {"Info", "No"}});
    EXPECT_FALSE(hears("51") || ascend().getEnterAscendSceneStatus() || entered);

    setNow("2026-05-01 13:00:00");
    // The leave request is answered either after the player has come back or while he is away. A
    // late answer must not take a returned player out of the group or the scene. Nothing answers a
    // 13531 here, yet from 13:00:00 on the entry is completed after 13530.
    for (const bool comesBackFirst : {true, false}) {
        ascend().leaveAscendScene(51, 2004, [&] { left++; });
        if (comesBackFirst) {
            ascend().enterAscendScene(51, [&] { entered++; });
            agree(13530);
        }
        answer(13537);
        EXPECT_EQ(hears("51"), comesBackFirst);
        EXPECT_EQ(ascend().getEnterAscendSceneStatus(), comesBackFirst);
    }
    // The refused entry never ran its callback, so only the return counts. Both leave callbacks
    // ran, also the one overtaken by the return.
    EXPECT_EQ(std::pair(entered, left), std::pair(1, 2));
}

TEST_F(AnnalsAscendModTest, TheDeviceRemembersStoriesAndTheLastCrowningOfAKind) {
    using enum AnnalsAscendMod::Mark;
    const auto loginAsSaint = [&] {
        loginWith({ascension(51, 2022, 7), ascension(52, 2022, 9), ascension(53, 2007, 7), ascension(54, 2007, 9)});
    };
    loginAsSaint();
    EXPECT_EQ(ascend().getAscendPoltFlag(1), 53);
    // Marking story 2 of 53 settles its story 1 as well: the next question for story 1 names 51,
    // the player's other ascension.
    ascend().setAscendPoltFlag(2, 53);
    for (int id = 51; id <= 54; id++) ascend().handleAscendAnimationFlag(id, set);
    // Changing the language and logging in again stands for a restart, so the marks read below
    // must come from what the device has stored.
    setLanguage("en");
    loginAsSaint();
    EXPECT_EQ(ascend().getAscendPoltFlag(1), 51);
    EXPECT_FALSE(ascend().getAscendPoltFlag(1, 52)) << "another's";
    // 53 and 54 are both of type 2007, and only the later mark, that of 54, is left. For type 2022
    // both 51 and 52 are remembered.
    for (int id = 51; id <= 54; id++) EXPECT_EQ(ascend().handleAscendAnimationFlag(id, read), id != 53) << id;

    ascend().updateCrossSaintAscendActivity({{"SaintRid", 9}}, 55);
    // Setting the mark gives back what it was before, so the first call says false and the second
    // true.
    for (const bool wasPlayed : {false, true})
        EXPECT_EQ(ascend().handleAscendAnimationFlag(55, set), wasPlayed) << "also without a kind";

    guideMod().setRunning(true);
    ascend().triggerAnnalsGuide();
    EXPECT_TRUE(ascend().getAscendPoltFlag(1)) << "not during a tutorial";
}

TEST_F(AnnalsAscendModTest, AMessageLeftOfAnotherAscensionIsPassedOver) {
    login();
    // The queue holds 51, 52, 52. Asking for 52, as text or number, passes over the 51 and takes
    // one 52, which leaves a second.
    for (const int id : {51, 52, 52}) ascend().saveSaintChatPushData({{"MessageId", id}});
    EXPECT_TRUE(ascend().getNextSaintChatPushData("52"));
    EXPECT_TRUE(ascend().getNextSaintChatPushData(51)) << "and stays for whoever asks for it";
    ascend().saintChatPushSwitch(true);
    // One message for 52 was still waiting, so it is the switch that leaves nothing to fetch.
    EXPECT_FALSE(ascend().getNextSaintChatPushData(52));
}

TEST_F(AnnalsAscendModTest, BoxesAreOrderedAndFollowThePushes) {
    enterWithBoxes();
    // Boxes that are used up or already received come first, then the open ones, with "early"
    // before "late" by their creation time.
    EXPECT_EQ(boxes(), "over mine early late rich ");
    Heard heard{"annals_ascend_red_insert", "annals_ascend_red_received"};
    const char* fresh = R"({"Ext":{"CrossRedBoxGuid":"new","RedBoxCfgId":3,"ActivityId":51}})";
    // Only two of the seven pushes may be announced: the first "fresh" and the receipt for "new".
    // The others name another ascension, a box configuration that is not in the table, a box that
    // is not in the list, nothing at all, or a box that is already there.
    for (const char* news : {R"({"Ext":{"CrossRedBoxGuid":"x","RedBoxCfgId":3,"ActivityId":52}})",
             R"({"Ext":{"CrossRedBoxGuid":"x","RedBoxCfgId":8,"ActivityId":51}})", R"({"ReBoxGuid":"x"})", "{}", fresh,
             fresh, R"({"ReBoxGuid":"new","NickName":"Bo"})"})
        AnnalsBoxMod::handleAscendRedPushData(51, {{"data", Value::parse(news)}});
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_EQ(boxes(), "over mine early late rich new ");
    // The box holds 2 shares and one receipt was pushed, so 2 - 1 = 1 is left.
    EXPECT_EQ(AnnalsBoxMod::getRedRemainCount(51, "new"), 1);

    // An empty reply must leave the box open, which the second round checks before it asks again.
    // Only the reply with RedBoxInfo marks it as received and pays the items.
    for (const char* reply : {"{}", R"({"RedBoxInfo":[{}],"RedBoxItemList":[[3,1,2]]})"}) {
        EXPECT_EQ(AnnalsBoxMod::getAscendRedReceivedStatus(51, "new"), AnnalsBoxMod::Status::open);
        annalsBoxMod().getAscendRed("new", 51, {});
        agree(18035, reply);
    }
    EXPECT_EQ(AnnalsBoxMod::getAscendRedReceivedStatus(51, "new"), AnnalsBoxMod::Status::received);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 2);
}

TEST_F(AnnalsAscendModTest, WelfareAndWorshipAreCountedAndPaid) {
    enterWithBoxes();
    setTable("TcCrossSaintAscendWorship", R"([{"NeedItemList":[[3,1,2]]},{"LimitCount":3}])");
    // The first welfare is free because of IsFirstFree; once the reply counts one, the price is 50
    // and 2 - 1 = 1 remains.
    EXPECT_EQ(AnnalsBoxMod::getAscendWelfareConsume(1), 0);
    annalsBoxMod().provideSaintWelfare(51, 1, {});
    // RemainItemList holds new totals, not differences: gold becomes 20, and the item count
    // becomes 2, just what one worship needs.
    agree(13534,
        R"({"WelfareCountStat":{"1":1},"RemainItemList":[{"GameGold":20},{"ItemType":3,"ItemId":1,"Count":2}]})");
    EXPECT_EQ(AnnalsBoxMod::getAscendWelfareConsume(1), 50);
    EXPECT_EQ(AnnalsBoxMod::getAscendWelfareRemainCount(1), 1);
    EXPECT_EQ(roleMod().getResource("Golds"), 20);
    EXPECT_TRUE(AnnalsBoxMod::checkWorshipItemCount(1));
    annalsBoxMod().worshipAscendSaint(51, 1, {});
    agree(13535,
        R"({"WorshipCountStat":{"1":1},"RemainItemList":[{"ItemType":3,"ItemId":1,"Count":0}],"AwardList":[[3,2,1]]})");
    EXPECT_FALSE(AnnalsBoxMod::checkWorshipItemCount(1));
    // The limit of 3 stands in the second row while the price stands in the first; after one
    // worship 3 - 1 = 2 are left.
    EXPECT_EQ(AnnalsBoxMod::getAscendWorshipRemainCount(), 2);
    EXPECT_EQ(itemMod().getItemNum(3, 2), 1);
}
