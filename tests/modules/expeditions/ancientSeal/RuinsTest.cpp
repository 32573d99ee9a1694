/*
 * Runs the local and the cross-server edition of the ruins side by side, through the RuinsPlay
 * interface they share, and pins down where they agree and where they differ. Most tests first
 * feed a block of state with give, then send requests and answer them by action number: 15400 and
 * up for the local edition, 16000 and up for the cross one. What is checked is the fields sent,
 * the state merged from replies and the phases that follow from the clock. Both mods are reached
 * through global accessors, so each test relies on the fresh login of the fixture.
 */
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/expeditions/ancientSeal/AncientSealMod.h"
#include "modules/expeditions/crossAncientSeal/CrossAncientSealMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/social/chat/ChatCrossMod.h"
#include "tools/time.h"
#include "ui/Finger.h"

namespace {
using Texts = std::vector<std::string>;
using Offsets = std::vector<int>;

class RuinsTest : public ClientTest {
protected:
    // The two editions read their hours from different entries, two for the local map and three
    // for the cross one. A list of hours is a row of edges, each ending one stage and starting the
    // next.
    RuinsTest() {
        setTable("ConfigEnvSet", R"({"RuinsTime": ["10:00:00", "14:00:00"],
            "CrossRuinsTime": ["10:00:00", "14:00:00", "18:00:00"]})");
        loginToRuins();
    }

    // Apart from the constructor because some tests log in again. Activity 5 and ruins 9 are the
    // ids that the requests below must carry, and the ministers stand one level below and exactly
    // on the level needed.
    void loginToRuins() {
        login(Value::parse(R"({"RuinsActivityData": {"RuinsActivityData": {"ActivityId": 5}, "RedDot": []},
            "CrossRuinsData": {"SignScore": 0, "Activity": {"RuinsId": 9, "PrepareStartTime": "2026-04-29 00:00:00",
                "StartTime": "2026-04-30 10:00:00", "EndTime": "2026-05-03 22:00:00",
                "AwardEndTime": "2026-05-04 22:00:00"}},
            "TbMinister": [{"Id": 1, "Lv": 59}, {"Id": 2, "Lv": 60}]})"));
    }

    // Accepts the request and returns what was sent without its action number, so that a
    // comparison covers the other fields exactly.
    Value fieldsOf(int action) {
        const Value sent = agree(action);
        sent.remove("ActionId");
        return sent;
    }

    static AncientSealMod& local() { return ancientSealMod(); }
    static CrossAncientSealMod& cross() { return crossAncientSealMod(); }
    // Takes the same road as a block of a reply, but without a request having to be sent first.
    static void give(RuinsPlay& ruins, const char* json) { ruins.init2(Value::parse(json)); }
    static std::int64_t held(int itemId) { return itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, itemId); }

    // The role stands on square 4 with a chest, a last opponent and a robot. Requests must take
    // their square, chest and robot from here, and the fight test works out its scores from these
    // points.
    static constexpr auto onSquare = R"({"RuinsRoleInfo": {"SquareNum": 4, "MinisterBlood": 70, "InSidePoint": 30,
        "OutSidePoint": 8}, "AffairInfo": {"AffairContent": {"ChestInfo": [[1, 6]], "LastBattleRoleGuid": "foe",
        "LastBattleInSidePoint": 11, "RobotId": 3, "RobotBlood": 50, "RobotInSidePoint": 12, "RobotOutSidePoint": 2}}})";
    // Rank 4 lies outside the personal range of 1 to 3 but inside the alliance range of 1 to 5, so
    // the two awards can be told apart.
    static constexpr auto ranked = R"({"RuinsActivityInfo": {"RuinsDate": {"RuinsDateEnd": "2026-05-03 22:00:00"},
        "RuinsTime": {"RuinsTimeStart": "10:00:00", "RuinsTimeEnd": "22:00:00"}}, "RuinsRankInfo": {"PersonalRank": 4,
        "PersonalRangeList": [[1, 3]], "AllianceRank": 4, "AllianceRangeList": [[1, 5]], "PersonalAwardStatus": 1,
        "AllianceAwardStatus": 1}})";
};
}

// The request goes out, the push comes, and only then does the reply arrive. Its list was
// overtaken by the push, so square 2 stays and square 7 must not appear.
TEST_F(RuinsTest, AnOlderReplyUndoesNothingThatWasPushed) {
    cross().askAncientSealData({});
    cross().takePush(Value::parse(R"({"AllianceInfo": [{"SquareNum": 2}]})"));
    agree(16010, R"({"AllianceInfo": [{"SquareNum": 7}]})");
    EXPECT_TRUE(cross().theSquareHasAlliance(2) && !cross().theSquareHasAlliance(7));
}

// The same call is made on both editions and only the action and the fields differ: the local one
// mostly adds the square or the robot, the cross one leaves them out or uses other names. Square
// 4, chest type 6 and robot 3 are not arguments where they come from the state.
TEST_F(RuinsTest, EachEditionAsksInItsOwnWords) {
    struct Case {
        void (*ask)(RuinsPlay&);
        int localAction;
        const char* localFields;
        int crossAction;
        const char* crossFields;
    };
    // Both need the square before any request, since several fields are read from it.
    give(local(), onSquare);
    give(cross(), onSquare);
    for (const Case& c :
        {Case{[](RuinsPlay& ruins) { ruins.dispatchMinister(4, 2, {}); }, 15402,
             R"({"RuinsId":5,"SquareNum":4,"Minister":2})", 16012, R"({"RuinsId":9,"SquareNum":4,"MinisterId":2})"},
            Case{[](RuinsPlay& ruins) { ruins.getAncientSealSearchFieldData({}); }, 15403,
                R"({"RuinsId":5,"SquareNum":4})", 16013, R"({"RuinsId":9})"},
            Case{[](RuinsPlay& ruins) { ruins.openAwardBox({}); }, 15405,
                R"({"RuinsId":5,"SquareNum":4,"ChestType":6})", 16015, R"({"RuinsId":9,"ChestType":6})"},
            Case{[](RuinsPlay& ruins) { ruins.fightRobot({}); }, 15420, R"({"RuinsId":5,"RobotId":3})", 16018,
                R"({"RuinsId":9})"},
            Case{[](RuinsPlay& ruins) { ruins.getLimitActiveReward(7, 2, {}); }, 15413,
                R"({"RuinsId":5,"RuinsActivityType":7,"AwardIndex":2})", 16053,
                R"({"RuinsId":9,"LimitType":7,"AwardIndex":2})"},
            Case{[](RuinsPlay& ruins) { ruins.getAncientActiveReward(2, {}); }, 15416,
                R"({"RuinsId":5,"RuinsActivityType":2})", 16054, R"({"RuinsId":9,"RankType":2})"}}) {
        c.ask(local());
        EXPECT_TRUE(same(fieldsOf(c.localAction), c.localFields));
        c.ask(cross());
        EXPECT_TRUE(same(fieldsOf(c.crossAction), c.crossFields));
    }
}

// Role fields missing from a block keep their values, so only InSidePoint changes, from 30 to 45.
// An empty AffairInfo, in contrast, means that there is nothing left on the square and clears the
// old one.
TEST_F(RuinsTest, ABlockIsMergedAndAnEmptyOneClears) {
    give(local(), onSquare);
    give(local(), R"({"RuinsRoleInfo": {"InSidePoint": 45, "TipsInfo": {"InSidePoint": 45}}, "AffairInfo": {}})");
    EXPECT_TRUE(same(local().getRuinsRoleInfo(),
        R"({"SquareNum":4,"MinisterBlood":70,"InSidePoint":45,"OutSidePoint":8,"TipsInfo":{"InSidePoint":45}})"));
    // The value before the merge is put aside, so the difference can still be shown later.
    EXPECT_EQ(local().getTemporaryData()["LastInSidePoint"], 30);
    EXPECT_EQ(local().getAffairInfo().size(), 0);
    EXPECT_FALSE(cross().getRuinsRoleInfo());
    EXPECT_EQ(shownTexts(), Texts{}) << "the exchange is not offered outside the ruins";

    // A refused move must neither call back nor change the square. The accepted one carries no
    // square in its reply, so 7 can only come from the request.
    local().move(7, [](Value) { FAIL(); });
    answer(15407, {{"Stat", 3}, {"Info", "Shut"}});
    EXPECT_EQ(local().getRuinsRoleInfo()["SquareNum"], 4);
    local().move(7, {});
    agree(15407);
    EXPECT_EQ(local().getRuinsRoleInfo()["SquareNum"], 7);
}

// A won fight brings the points that the opponent was known to have, 11 from the player or 12 and
// 2 from the robot. A lost one costs the role's own: 30, and against a robot the 8 outside as
// well.
TEST_F(RuinsTest, AFightIsToldFromWhatWasKnownBeforeIt) {
    struct Case {
        bool isRobot;
        int outcome, inside, outside;
    };
    for (const auto [isRobot, outcome, inside, outside] :
        {Case{false, 4, 11, 0}, Case{false, 5, -30, 0}, Case{true, 2, 12, 2}, Case{true, 3, -30, -8}}) {
        // The previous case has overwritten points and blood, so both editions are put back on the
        // square before each fight.
        give(local(), onSquare);
        give(cross(), onSquare);
        // The reply already has the points at 0 and the blood at 1. Reckoning after the merge
        // would therefore lose the 30 and the 70, and the old values must be read first.
        const Value reply = {{"Stat", 0}, {"LastEnemyMinisterBlood", 9},
            {"RuinsRoleInfo", {{"MinisterBlood", 1}, {"InSidePoint", 0}}},
            {"AffairInfo", {{"AffairContent", {{isRobot ? "RobotBattleStatus" : "BattleStatus", outcome}}}}}};
        if (isRobot) local().fightRobot({}), cross().fightRobot({});
        else local().fight({}), cross().fight("foe", {});
        // Each edition gets a copy of its own, so nothing that one writes into the reply can reach
        // the other.
        answer(isRobot ? 15420 : 15406, reply.copy());
        answer(isRobot ? 16018 : 16016, reply.copy());
        const Value here = local().getTemporaryData(), there = cross().getTemporaryData();
        EXPECT_EQ(here["GetScore"], inside) << outcome;
        EXPECT_TRUE(there["InSidePoint"] == inside && there["OutSidePoint"] == outside) << outcome;
        // A player's blood comes with the reply, 9, while a robot's is the 50 known from the
        // square.
        EXPECT_TRUE(here["LastMinisterBlood"] == 70 && here["LastEnemyMinisterBlood"] == (isRobot ? 50 : 9)) << outcome;
    }
}

// All three boxes give two of item 1, so it ends at 6. The local award box leaves items 32 and 34
// alone. After the pay box and the cross box both stand at 6, as ItemLeft is the number left and
// is not added up.
TEST_F(RuinsTest, ChestsGiveTheirAwardsAndTakeTheirOwnKeys) {
    const char* opened = R"({"AwardList": [[3, 1, 2]], "ItemLeft": 6})";
    local().openAwardBox({});
    agree(15405, opened);
    EXPECT_TRUE(held(1) == 2 && held(32) == 0 && held(34) == 0);
    local().openPayBox({});
    // The paid box has one kind only, and its request names no type.
    EXPECT_FALSE(agree(15430, opened)["ChestType"]);
    cross().openAwardBox({});
    agree(16015, opened);
    EXPECT_TRUE(held(1) == 6 && held(32) == 6 && held(34) == 6);
}

// An edge belongs to the stage that it opens: at 10:00:00 sharp the map is already at scope 1 with
// one square. After that no further shrinking is announced, and at the last edge there is no scope
// at all, which is not the same as scope 0.
TEST_F(RuinsTest, TheMapShrinksWithTheHoursOfTheDay) {
    setTable("TcRuinsMap", R"([{"SquareScope":0,"SquareNum":1},{"SquareScope":0,"SquareNum":2},
        {"SquareScope":1,"SquareNum":1}])");
    struct Case {
        const char* now;
        std::optional<int> scope;
        int squares;
        std::int64_t shrinks;
    };
    for (const auto& [now, scope, squares, shrinks] :
        {Case{"2026-05-01 09:59:59", 0, 2, dateToSec("2026-05-01 10:00:00")}, Case{"2026-05-01 10:00:00", 1, 1, 0},
            Case{"2026-05-01 14:00:00", {}, 0, 0}}) {
        setNow(now);
        EXPECT_EQ(local().getCurrentSquareScope(), scope) << now;
        EXPECT_EQ(local().getTotalSquareNum(), squares) << now;
        EXPECT_EQ(local().nextShrinking(), shrinks) << now;
    }
    EXPECT_TRUE(local().getTcRuinsMap(2, 0) && !local().getTcRuinsMap(2, 1));

    // The clock still stands at 14:00 on the first of May. That day's opening at 10:00 has passed,
    // so the answer is the next day's.
    give(local(), ranked);
    EXPECT_EQ(local().getActivityDateInfo("dayTimeStart", true), dateToSec("2026-05-02 10:00:00"));
    setNow("2026-05-03 12:00:00");
    EXPECT_EQ(local().getActivityDateInfo("dayTimeEnd", true), dateToSec("2026-05-03 22:00:00"));
}

// Only an owned minister of level 60 or more may go: 59 is too low and minister 3 is not owned.
TEST_F(RuinsTest, WhatIsKnownEndsWithThePlayerAndWithTheEvent) {
    EXPECT_TRUE(!RuinsPlay::checkMinister(1) && RuinsPlay::checkMinister(2) && !RuinsPlay::checkMinister(3));
    // The list names the minister as text while he is asked for by number, and the two must match
    // all the same.
    const auto send = [] {
        give(local(), R"({"RuinsRoleInfo": {"MinisterList": ["2"]}})");
        give(cross(), R"({"RuinsRoleInfo": {"MinisterList": ["2"]}, "RankRed": 1})");
    };
    const auto isForgotten = [] { return local().judgeCanSend(2) && cross().judgeCanSend(2) && !cross().getRankRed(); };
    send();
    // The same player logging in again, as after a lost connection, keeps what is known.
    loginToRuins();
    EXPECT_FALSE(local().judgeCanSend(2) || cross().judgeCanSend(2));
    // With another role the same login data must find nothing left from the player before.
    role++;
    loginToRuins();
    EXPECT_TRUE(isForgotten());
    send();
    // These requests leave under the old ids and are answered only after the event has changed.
    // Their replies would bring minister 2 back, so they must be dropped.
    local().askAncientSealInfoData({});
    cross().askAncientSealInfoData({});
    local().setRuinsRed(Value::list({true}));
    local().getSetRuinsActivityData({{"ActivityId", 6}});
    cross().setCrossRuinsData({{"Activity", {{"RuinsId", 10}}}});
    for (const int ofTheLastRuins : {15401, 16011})
        agree(ofTheLastRuins, R"({"RuinsRoleInfo": {"MinisterList": [2]}})");
    EXPECT_TRUE(isForgotten());
    EXPECT_TRUE(local().getRuinsRed()[1]) << "these came with the new event";
}

// The local edition decides by itself: an award can be claimed from the very second the ruins end,
// and only with a rank inside its range. The personal rank 4 misses 1 to 3 and stays at 0.
TEST_F(RuinsTest, BothRankAwardsCanBeClaimedWithinTheirOwnRanges) {
    local().askAncientSealData({});
    agree(15400, R"({"RankRedDot": [true, true]})");
    give(local(), ranked);
    const auto status = [](int ranking) { return local().getRankRewardInfo(ranking)["AchieveStatus"]; };
    EXPECT_EQ(status(2), 0);
    setNow("2026-05-03 22:00:00");
    EXPECT_TRUE(status(1) == 0 && status(2) == 1);

    Heard heard{"updateRankRedPoint"};
    // Both red dots were lit by the first reply. The event is sent only when the second claim puts
    // out the last one.
    for (const int ranking : {1, 2}) {
        local().getAncientActiveReward(ranking, {});
        agree(15416, R"({"AwardList": [[3, 1, 2]]})");
        EXPECT_EQ(heard.take().size(), ranking == 2 ? 1u : 0u);
    }
    EXPECT_TRUE(status(2) == 2 && held(1) == 4);

    // For the cross edition both awards stand at 1, as the block says, although the personal rank
    // lies outside its range. The entrance stays red until the second has been claimed too.
    give(cross(), ranked);
    for (const int ranking : {1, 2}) {
        EXPECT_EQ(cross().getRankRewardInfo(ranking)["AchieveStatus"], 1);
        cross().getAncientActiveReward(ranking, {});
        agree(16054);
        EXPECT_EQ(cross().getRankRewardInfo(ranking)["AchieveStatus"], 2);
        EXPECT_EQ(cross().getEntranceRedStatus(), ranking == 1);
    }
}

// The first call fetches a page of 10 and passes its entry to the callback; the second finds the
// entry already there and sends nothing.
TEST_F(RuinsTest, ARankingIsAskedForOnlyOnce) {
    Value got;
    local().getRoleRankInfo(2, [&](Value entry) { got = entry; });
    EXPECT_EQ(agree(15409, R"({"RankInfo": [{"Rank": 8}]})")["RankNums"], 10);
    local().getRoleRankInfo(2, {});
    EXPECT_TRUE(got["Rank"] == 8 && !isAsked(15409));
    // Fetching the list itself does ask again, and the new page replaces the old one, so entry 2
    // is gone.
    local().getTheListOfSiteIndiana(3, {});
    agree(15409, R"({"RankInfo": [{"Rank": 1}]})");
    EXPECT_TRUE(local().getRoleRankInfo(1)["Rank"] == 1 && !local().getRoleRankInfo(2));
}

// The rank may come on its own and inside RuinsPrepareInfo. Reading a missing score as 0 would
// wipe out the 70.
TEST_F(RuinsTest, AReplyWithoutTheScoreLeavesItAsItIs) {
    give(cross(), R"({"PersonalRank": 2, "PersonalScore": 70})");
    give(cross(), R"({"RuinsPrepareInfo": {"PersonalRank": 1}})");
    EXPECT_TRUE(cross().getPersonRankAndScore().rank == 1 && cross().getPersonRankAndScore().score == 70);
}

// The new list replaces the old one and is not merged by position, else the former second goal
// would remain behind the new first.
TEST_F(RuinsTest, AShorterListOfGoalsLeavesNothingOfTheOldOne) {
    give(local(), R"({"RuinsLimitActivityList": [{"RuinsActivityType": 1},
        {"RuinsActivityType": 2, "ConfigData": [[5], [9]], "AchieveStatus": [], "TotalData": 0}]})");
    give(
        local(), R"({"RuinsLimitActivityList": [{"RuinsActivityType": 2, "ConfigData": [[5], [9]], "TotalData": 9}]})");
    EXPECT_EQ(local().getLimitActiveMainData().size(), 1);
    // A total of 9 reaches both steps, 5 and 9. The first call marks one as claimed and the dot
    // stays on for the other; the second call puts it out.
    local().upDateAchieveStatus(2);
    EXPECT_EQ(local().getRuinsRed()[3], Value(true));
    local().upDateAchieveStatus(2);
    EXPECT_FALSE(local().getRuinsRed()[3] || local().judgeCanReceiveAward());
}

// Records fetched while the player waits go to the caller and leave the store at 0 entries; those
// fetched with notLoading are stored. The list of types is sent as text.
TEST_F(RuinsTest, OnlyNoticesFetchedInTheBackgroundAreKept) {
    for (const bool notLoading : {false, true}) {
        local().getNoticeRecord({.affairTypeList = Value::list({1, 2}), .notLoading = notLoading});
        EXPECT_EQ(agree(15408, R"({"RuinsHistoryInfo": [{}]})")["AffairTypeList"], "[1,2]");
        EXPECT_EQ(local().getRuinsHistoryInfo().size(), int(notLoading));
    }
    const Value reports = Value::parse(R"([{"AffairId": 3}, {"AffairId": 2, "IsRead": 1}, {"IsRead": 1}])");
    // The first row starts at 60. The step to the first read report is 136, the one between two
    // read reports 116, so the border between new and old takes 20 more.
    EXPECT_EQ(local().judgeIfNewInfo(reports, true).offsets, (Offsets{60, 196, 312}));
    EXPECT_EQ(local().judgeIfNewInfo(reports, true).firstReadId, 2);
    // Lists count from 1, so this removes the unread report. In the other layout, asked for by the
    // last argument, a step is 102.
    reports.remove(1);
    EXPECT_EQ(local().judgeIfNewInfo(reports, true, true).offsets, (Offsets{60, 162}));
}

// Signing up includes both its ends, whereas applying stops as the ruins open, so at 10:00:00 only
// the first still holds. At 22:00:00 on the last day progress and award overlap for that second.
// The box is hidden exactly on the edges of the hours, at 10:00:00 and at 14:00:00.
TEST_F(RuinsTest, TheCrossPhasesShareTheirEdges) {
    struct Case {
        const char* now;
        bool sign, apply, progress, award, box;
    };
    for (const auto& [now, sign, apply, progress, award, box] : {Case{"2026-04-28 23:59:59", 0, 0, 0, 0, 0},
             Case{"2026-04-29 00:00:00", 1, 1, 0, 0, 1}, Case{"2026-04-30 10:00:00", 1, 0, 1, 0, 0},
             Case{"2026-04-30 10:00:01", 0, 0, 1, 0, 1}, Case{"2026-04-30 14:00:00", 0, 0, 1, 0, 0},
             Case{"2026-05-03 22:00:00", 0, 0, 1, 1, 0}, Case{"2026-05-04 22:00:00", 0, 0, 0, 1, 0}}) {
        setNow(now);
        EXPECT_EQ(std::tuple(cross().checkSign(), cross().checkActivityInApply(), cross().checkActivityInProgress(),
                      cross().checkActivityInAward(), cross().showApplyBox()),
            std::tuple(sign, apply, progress, award, box))
            << now;
        EXPECT_EQ(cross().getEntranceRedStatus(), apply) << now;
    }
    Heard heard{"cross_ancient_seal_activity_end"};
    // Taking the activity away is announced once, and requests sent afterwards carry an empty id
    // instead of the old one.
    cross().setCrossRuinsData(Value::table());
    cross().crossAncientSealRank({});
    EXPECT_TRUE(agree(16001)["RuinsId"] == "" && heard.take().size() == 1);
}

// The pages are chosen so that each wrong rule would change the count. A page without lastId is
// the newest and sets the mark, here to 10:00:00.
TEST_F(RuinsTest, TheReadMarkFollowsOnlyTheNewestReports) {
    const auto page = [&](const Value& lastId, const char* time) {
        cross().getAllReport({.lastId = lastId});
        answer(16033, {{"Stat", 0}, {"RuinsHistory", Value::list({{{"AffairTime", time}}})}});
        cross().setLastReadAllTime();
    };
    const Value reports =
        Value::parse(R"([{"AffairTime": "2026-05-01 11:00:00"}, {"AffairTime": "2026-05-01 10:00:00"}])");
    EXPECT_FALSE(cross().judgeIfNewInfo(reports, true).newCount);
    cross().setBattleRecordRed(true);
    page({}, "2026-05-01 10:00:00");
    // This page continues from report 3, so its time must not move the mark; at 11:30:00 nothing
    // would be new.
    page(3, "2026-05-01 11:30:00");
    // The mark does not go back either; at 09:00:00 both reports would count as new.
    page({}, "2026-05-01 09:00:00");
    EXPECT_FALSE(cross().getBattleRecordRed());
    // Only the report of 11:00:00 is later than the mark. The one of exactly 10:00:00 counts as
    // read.
    EXPECT_EQ(cross().judgeIfNewInfo(reports, true).newCount, 1);
    EXPECT_EQ(cross().judgeIfNewInfo(reports, true, true).offsets, (Offsets{60, 162}));
}

// The cross event has no ActivityId of its own in the login; the chat gets the RuinsId, 9, in its
// place.
TEST_F(RuinsTest, TheChatKnowsTheCrossRuinsByTheirId) {
    const Value event = chatCrossMod().getCrossActivityTbData();
    EXPECT_TRUE(event["ActivityId"] == 9 && event["ActivityType"] == 2002) << event.json();
}
