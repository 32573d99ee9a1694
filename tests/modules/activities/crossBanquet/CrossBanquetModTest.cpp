/*
 * Checks the pageants of the cross season: what a dan allows, who may claim the stages, how the
 * red marks follow, and how the pages of invitations are fetched. A test joins a season, fills the
 * tables, then mostly sends a request and answers it by its number. CrossBanquetMod keeps the
 * pageant that was entered last, and later claims and marks work on it, so visit() comes before
 * them. BanquetInviteMod turns the pages and leaves the last mark in the same activity data.
 */
#include "modules/activities/crossBanquet/CrossBanquetMod.h"
#include "modules/activities/crossBanquet/BanquetInviteMod.h"
#include "modules/activities/crossBanquet/pageantRules.h"
#include "modules/activities/season/SeasonTest.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
class CrossBanquetModTest : public SeasonTest {
protected:
    void joinWithPageants() {
        join();
        // Two steps lead from a dan to its pageant: dan 5 has VastDan 4 and so type 1, dan 6 has
        // VastDan 5 and so type 2, and dan 1 ends at type 0.
        setTable("TcCrossSeasonDan", R"([{"DanId":1,"VastDan":1},{"DanId":5,"VastDan":4},{"DanId":6,"VastDan":5}])");
        setTable("TcCrossSeasonConstantAward",
            R"([{"VastDan":1,"PageantType":0},{"VastDan":4,"PageantType":1},{"VastDan":5,"PageantType":2}])");
        // The three rows of type 1 set its stages at 10, 30 and 50 guests. The 30 guests in
        // visit() therefore reach two of them.
        setTable("TcCrossSeasonPageantStage", R"([{"PageantType":2,"AttendNum":1},{"PageantType":1,"AttendNum":10},
            {"PageantType":1,"AttendNum":30},{"PageantType":1,"AttendNum":50}])");
    }
    // Two stages are reached, and the host has claimed one.
    Value visit(int host, const char* more = "{}") {
        // What the caller passes comes first and the pageant is set over it, so a test can add the
        // guest's own part of the reply but not change the pageant.
        const Value reply = Value::parse(more);
        reply.set("PageantActivity", {{"ActivityId", 44}, {"PageantType", 1}, {"AttendCount", 30},
                                         {"HoldRoleGuid", host}, {"HoldStageAwardStat", Value::list({1})}});
        banquet.entryBanquetScene(1, Value::list({1, 2}), 44);
        return agree(19782, reply.json().c_str());
    }
    CrossBanquetMod& banquet = crossBanquetMod();
};
}

TEST_F(CrossBanquetModTest, TheSettledDanTellsWhatMayBeHeld) {
    joinWithPageants();
    const Value record =
        Value::parse(R"({"ConstantDanDict":{"1":1,"4":1},"NormalPageantCount":3,"AdvancePageantCount":2})");
    // ConstantDanDict goes by VastDan: dan 5 finds its 4 there, dan 6 misses its 5. Dan 1 is not
    // earned although the key 1 is there, since its type is 0. The count of 3 is for type 1; dans
    // 6 and 1 read the advanced count of 2, and no dan gives 0.
    for (const auto& [dan, type, isEarned, count] :
        {std::array{0, 0, 0, 0}, {5, 1, 1, 3}, {6, 2, 0, 2}, {1, 0, 0, 2}}) {
        record.set("SettleSeasonDan", dan);
        EXPECT_EQ(getBanquetTypeAndStatus(record).type, type) << dan;
        EXPECT_EQ(getBanquetTypeAndStatus(record).isEarned, isEarned) << dan;
        EXPECT_EQ(banquet.getbanquetCount(record), count) << dan;
    }
    joinWithPageants();
    EXPECT_FALSE(banquet.allRedStatus());
    enterSeason(R"({"ConstantRole":{"SettleSeasonDan":5,"NormalPageantCount":1}})");
    EXPECT_TRUE(banquet.allRedStatus());
}

TEST_F(CrossBanquetModTest, HostAndGuestsEachHaveTheirOwnClaims) {
    struct Case {
        int host;
        const char *reply, *claims;
        bool waits, waitsAsGuest;
    };
    joinWithPageants();
    // The player is 7. As the host he has claimed one of two stages, so one waits, but not as a
    // guest. As a guest his own list counts: with both claimed nothing waits, with a seat and no
    // claims both do, and without a seat there is nothing to claim.
    for (const auto& [host, reply, claims, waits, waitsAsGuest] :
        {Case{7, "{}", "[1]", true, false}, {8, R"({"PageantRole":{"StageAwardStat":[1,2]}})", "[1,2]", false, false},
            {8, R"({"PageantRole":{"SeatNum":3}})", "[]", true, true},
            {8, R"({"PageantRole":{}})", "[]", false, false}}) {
        EXPECT_EQ(visit(host, reply)["SeatNumList"], "[1,2]");
        EXPECT_TRUE(same(banquet.getHotStageAwardStat(), claims)) << reply;
        EXPECT_EQ(banquet.getBtnRedPointStatus(), waits) << reply;
        EXPECT_EQ(banquet.getBanquetRedStatus(), waitsAsGuest) << reply;
    }
}

TEST_F(CrossBanquetModTest, AGuestSitsDownClaimsAndSeesTheCrowdGrow) {
    joinWithPageants();
    visit(8, R"({"ConstantRole":{"AttendPageantStat":{"1":4,"2":9}},"LatestAttendList":["Mio","Arran"]})");
    EXPECT_EQ(banquet.getNextBanquetPushData(), "Mio");
    Heard heard{"banquet_updata_main_scene"};
    // Status 2 gives no seat: the count stays at 4 and nothing waits. Status 1 raises it to 5 and
    // opens the claims. The main scene is told both times.
    for (int status : {2, 1}) {
        const Value reply = Value::parse(R"({"Stat":0,"PageantRole":{"StageAwardStat":[]},"AttendPageantStat":{"1":5},
            "AttendAwardList":[[203,0,1]]})");
        reply.set("AttendStatus", status);
        banquet.joinBanquetRequest(44, 3);
        answer(19784, reply);
        EXPECT_EQ(banquet.getJoinBanquetCount(), status == 1 ? 5 : 4);
        EXPECT_EQ(banquet.getBtnRedPointStatus(), status == 1);
        EXPECT_EQ(heard.take().size(), 1);
    }
    // The second reply names no list, and the claims of the first must remain, or the red mark
    // would come back.
    for (const char* reply : {R"({"StageAwardStat":[1,2],"AwardList":[[203,0,10]]})", "{}"}) {
        banquet.getHotProgressAward(2);
        EXPECT_EQ(agree(19785, reply)["ActivityId"], 44);
        EXPECT_FALSE(banquet.getBtnRedPointStatus());
    }
    // 1 for sitting down and 10 for the stage. The reply with status 2 carried an award as well,
    // but it was not paid out.
    EXPECT_EQ(roleMod().getResource("Golds"), 11);
    banquet.getHotProgressScene();
    // 50 guests reach the third stage, which is not among the claims [1,2].
    agree(19791, R"({"AttendCount":50})");
    EXPECT_TRUE(banquet.getBtnRedPointStatus());

    banquet.createBanquet(Value::list({1}));
    agree(19783, R"({"PageantActivity":{"ActivityId":45,"HoldRoleGuid":7}})");
    // The new pageant starts without claims; those of pageant 44 must not pass over to it.
    EXPECT_EQ(banquet.getHotStageAwardStat().size(), 0);
}

TEST_F(CrossBanquetModTest, AttendedPageantsKeepTheirDotUntilTheListChanges) {
    joinWithPageants();
    // The first list has two stages reached and one claimed, which sets the dot. The empty list
    // that follows does not clear it.
    for (const char* reply :
        {R"({"PageantActivityList":[{"PageantType":1,"AttendCount":30,"StageAwardStat":[1],"HoldRoleGuid":8}]})",
            R"({"PageantActivityList":[]})"}) {
        banquet.joinBanquetList();
        agree(19780, reply);
        EXPECT_TRUE(banquet.getJoinBanquetRedStatus());
        EXPECT_TRUE(banquet.getBanquetRedStatus());
    }
    visit(8, R"({"PageantRole":{"StageAwardStat":[1,2]}})");
    EXPECT_FALSE(banquet.getBanquetRedStatus());
}

TEST_F(CrossBanquetModTest, OnesOwnPageantIsMarkedByWhatTheHostHasClaimedIfTheListTellsIt) {
    joinWithPageants();
    const Value own = Value::parse(R"({"PageantType":1,"AttendCount":30,"StageAwardStat":[1,2],"HoldRoleGuid":7})");
    EXPECT_FALSE(CrossBanquetMod::getJoinListRedStatus(own));
    // Without the host's list the guest's list is used, and there both stages are claimed. Once
    // the host's list is present it goes first, and its single claim leaves stage 2 waiting.
    own.set("HoldStageAwardStat", Value::list({1}));
    EXPECT_TRUE(CrossBanquetMod::getJoinListRedStatus(own));
}

TEST_F(CrossBanquetModTest, TheEntranceFollowsTheSync) {
    join(running, 14);
    // The listener has to be there before the sync is answered; one event for each name is
    // expected.
    Heard heard{"update_crosss_banquet_invite_btn", "ui_update_cross_banquet_btn_visible"};
    EXPECT_FALSE(banquet.getBanquetCondition());
    updateTaskMod().compulsorySyncGameData(10053);
    agree(10053, R"({"CrossSeasonPageant":{"InviteCount":0,"HasGoing":true},"CrossSeasonActivity":{"CurStage":3}})");
    EXPECT_EQ(seasonMod().getNowSeasonGoingStageId(), 3);
    EXPECT_EQ(banquet.getIsBanquetEnter(), true);
    EXPECT_EQ(heard.take().size(), 2);
    EXPECT_TRUE(banquet.getBanquetCondition());

    setNow("2026-05-13 00:00:00");
    EXPECT_FALSE(banquet.getBanquetCondition());
    // The clock goes back into the season first, so that the missing limit row alone turns the
    // condition off.
    setNow("2026-05-01 12:00:00");
    setTable("TcActivityLimitCfg", "[]");
    EXPECT_FALSE(banquet.getBanquetCondition());
    EXPECT_EQ(banquet.getIsBanquetEnter(false), false);
}

TEST_F(CrossBanquetModTest, APageOfInvitationsThatDidNotComeIsAskedForAgain) {
    join();
    struct Case {
        const char* reply;
        int page;
        Value last;
    };
    // The cases build on each other. A page that was refused or came as null is asked for again,
    // so 2 appears three times, and LastTs stays at 1 meanwhile. An empty list also counts as
    // fetched and marks the end.
    for (const auto& [reply, page, last] : {Case{R"({"Stat":0,"InviteList":[1]})", 1, 1}, {R"({"Stat":1})", 2, 1},
             {"null", 2, 1}, {R"({"Stat":0,"InviteList":[]})", 2, "end"}}) {
        banquetInviteMod().getInviteBanquetList({});
        EXPECT_EQ(answer(19789, Value::parse(reply))["Page"], page) << reply;
        EXPECT_EQ(banquet.getBanquetActivity()["LastTs"], last) << reply;
    }
    // Pages 3 and 4 are both under way when 3 fails. Since 4 was asked for later, the count does
    // not go back, and the next request is for page 5.
    for (int i = 0; i < 2; i++) banquetInviteMod().getInviteBanquetList({});
    answer(19789);
    banquetInviteMod().getInviteBanquetList({});
    EXPECT_EQ(answer(19789)["Page"], 4);
    EXPECT_EQ(answer(19789)["Page"], 5) << "a later one was under way";
}

TEST_F(CrossBanquetModTest, OnlyThePageThatWasTurnedToLastTellsWhetherTheInvitationsEnd) {
    join();
    const Value invitations = Value::parse(R"({"Stat":0,"InviteList":[1]})"), none = {{"Stat", 0}};
    banquetInviteMod().getInviteBanquetList({}, 1);
    answer(19789, invitations);
    // Page 2 is asked for and then page 1, and the answers come in that order. The empty page 2 is
    // no longer the one that was turned to last, so it must not set the end; the empty page 1
    // does.
    for (const int page : {2, 1}) banquetInviteMod().getInviteBanquetList({}, page);
    EXPECT_EQ(answer(19789, none)["Page"], 2);
    EXPECT_EQ(banquet.getBanquetActivity()["LastTs"], 1);
    answer(19789, none);
    EXPECT_EQ(banquet.getBanquetActivity()["LastTs"], "end");
}
