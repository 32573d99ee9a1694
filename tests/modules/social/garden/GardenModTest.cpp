/*
 * Checks the garden, where consorts are sent to contests at tables. A contest has an Id and a
 * table a TableNum, and one table sees several contests in turn. GardenRequestMod sends the
 * requests and GardenMod answers questions about the data they brought. That data is the server's
 * lists, the clock and RoleImperialGardenStatus, which tells who was sent, who still competes and
 * who was recovered. Nothing is kept before the garden was entered by askGardenData.
 */
#include "modules/social/garden/GardenMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/SCENE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/social/garden/GardenRequestMod.h"

namespace {
class GardenModTest : public ClientTest {
protected:
    // At table 4 the player's contest 7 has been followed by 8. Table 5 runs until one o'clock.
    void enter() {
        login(Value::parse(R"({"TbResource":{},"TbConcubine":[{"CfgId":1,"Title":2},{"CfgId":2,"Title":1}]})"));
        requests.askGardenData({});
        agree(15001, R"({"StartTime":"2026-05-01 12:00:00","EndTime":"2026-05-01 14:00:00",
            "ImperialGardenData":[{"Id":8,"TableNum":4,"IsFinished":0,"EndTime":"2026-05-01 13:00:00"},
                {"Id":9,"TableNum":5,"IsFinished":0,"EndTime":"2026-05-01 13:00:00"}],
            "RoleImperialGardenStatus":{"CompeteConcubineList":[1],"DispatchConcubineList":[1]},
            "RoleImperialGardenSelf":[{"TableId":7,"SeatNum":2,"RoleGuid":"7","IsRead":0,"ConcubineData":{"TableNum":4,"ConcubineId":1}},
                {"TableId":7,"SeatNum":5,"RoleGuid":"x","ConcubineData":{"TableNum":4,"Title":3}}],
            "RoleImperialGardenAll":[{"TableId":8,"SeatNum":1},{"TableId":9,"SeatNum":3,"NickName":"Bo"}],
            "ImperialGardenRecordSelf":[{"Id":7,"ChampionAwardList":"won","NextChampionAwardList":"next"}],
            "ImperialGardenRecordAll":[{"Id":9,"ChampionAwardList":"prize","NextChampionAwardList":"later"}]})");
    }
    // Replaces the whole status, so a list that is left out counts as empty; the tables and seats
    // of enter stay.
    void setStatus(const char* status) { garden.updateGarden({{"RoleImperialGardenStatus", Value::parse(status)}}); }

    GardenMod& garden = gardenMod();
    GardenRequestMod& requests = gardenRequestMod();
};
}

TEST_F(GardenModTest, NothingIsKnownUntilAnUnlockedGardenWasEntered) {
    login();
    Heard heard{"garden_info_update"};
    requests.askGardenData({});
    EXPECT_FALSE(isAsked(15001));
    EXPECT_EQ(toasts().size(), 1u);
    // A refresh is sent even before the garden was entered, but its reply is dropped: no table is
    // counted and no event is raised.
    requests.updateGardenData();
    agree(15009, R"({"ImperialGardenData":[{"Id":1}]})");
    requests.updateGardenData();
    answer(15009, {{"Stat", 1}, {"Info", "Busy"}});
    EXPECT_EQ(toasts().size(), 1u);
    EXPECT_EQ(garden.getTotalTableNum(), 0);
    EXPECT_TRUE(heard.take().empty());

    enter();
    EXPECT_TRUE(garden.checkAcitvityOpen());
    // The garden of the former role must be forgotten with the login of another.
    role = 8;
    login();
    EXPECT_FALSE(garden.checkAcitvityOpen());
    EXPECT_EQ(garden.getConcubineSeatInRoleImperialGardenAll(9).size(), 0);
}

TEST_F(GardenModTest, ATableShowsThePlayersContestUntilItsResultWasSeen) {
    enter();
    EXPECT_FALSE(garden.checkCanGetFightAward()) << "no table was looked at";
    // This call also notes the table as the one looked at, which checkCanGetFightAward needs.
    const Value table = garden.getTableInfoWithTableNum(4);
    // The server already runs contest 8 here, but the player's consort is still listed as
    // competing, so contest 7 is shown, and as finished.
    EXPECT_EQ(table["Id"], 7);
    EXPECT_EQ(table["IsFinished"], 1);
    EXPECT_EQ(table["ConcubineSeat"]["5"]["ConcubineTitle"], 3);
    EXPECT_EQ(table["ConcubineSeat"]["5"]["NickName"], "A guest");
    EXPECT_TRUE(garden.checkCanGetFightAward());
    EXPECT_EQ(garden.getTableWinnerAwardList(4), "won");

    // With no consort competing any more, the player's old contest gives way: its seats and award
    // are gone and the next prize is shown.
    setStatus("{}");
    EXPECT_EQ(garden.getTablePlayerNumWithIndex(4), 0);
    EXPECT_FALSE(garden.checkCanGetFightAward());
    EXPECT_EQ(garden.getTableWinnerAwardList(4), "next");
}

TEST_F(GardenModTest, AnotherTableEmptiesAfterItsLastSecond) {
    enter();
    // The last second still belongs to the contest; one second later the seats are empty and the
    // prize is that of the next contest.
    setNow("2026-05-01 13:00:00");
    EXPECT_EQ(garden.getTableInfoWithTableId(9)["ConcubineSeat"]["3"]["NickName"], "Bo");
    EXPECT_EQ(garden.getTableWinnerAwardList(5), "prize");
    setNow("2026-05-01 13:00:01");
    EXPECT_EQ(garden.getTablePlayerNumWithIndex(5), 0);
    EXPECT_EQ(garden.getTableWinnerAwardList(5), "later");
    EXPECT_FALSE(garden.getTableWinnerAwardList(6));

    requests.getTableData(9, {});
    // The reply has no TableNum. It is merged into the known contest 9, which stays at table 5,
    // and the later EndTime fills the seats again.
    agree(15006, R"({"ImperialGardenData":{"Id":9,"IsFinished":0,"EndTime":"2026-05-01 13:30:00"}})");
    EXPECT_EQ(garden.getTotalTableNum(), 2);
    EXPECT_EQ(garden.getTablePlayerNumWithIndex(5), 1);
}

TEST_F(GardenModTest, AConsortIsSentOnceAndRecoveredOnce) {
    enter();
    struct Case {
        const char* status;
        bool canGo, canRecover;
    };
    // Sending is used up by the first consort who goes: consort 2 was never sent, yet nobody can
    // go once 1 has. Recovery needs a consort who was sent, no longer competes and was not
    // recovered yet.
    for (const auto [status, canGo, canRecover] :
        {Case{"{}", true, false}, Case{R"({"CompeteConcubineList":[1],"DispatchConcubineList":[1]})", false, false},
            Case{R"({"DispatchConcubineList":[1]})", false, true},
            Case{R"({"DispatchConcubineList":[1],"RecoverConcubineList":[1]})", false, false}}) {
        setStatus(status);
        EXPECT_EQ(garden.checkHaveNotDispatchConcubine(), canGo) << status;
        EXPECT_EQ(garden.checkConcubineCanRecover(1), canRecover) << status;
        EXPECT_EQ(garden.checkHasCanUseConcubine(), canGo || canRecover) << status;
    }
    cfgManager()["envset"]["SCENE_UNLOCK_CONDITION"].set(SCENE::HAREM, Value::list({4, 0}));    // open at any level
    requests.recoverFightConcubine(1, {});
    agree(15003, R"({"RoleImperialGardenStatus":{}})");
    EXPECT_TRUE(redDotMod().getDotFlag("garden_award_dispatch"));

    Heard heard{"garden_dispatch_success"};
    for (const int seated : {0, 3}) {
        requests.enterTeaFight(garden.getTableInfoWithTableNum(5), 1, {}, seated, {});
        // The replies differ only in EnterFlag, and just one of the two raises the event.
        const Value sent = answer(15002, {{"Stat", 0}, {"EnterFlag", seated ? 0 : 1}, {"BuleWhitePorcelain", 6}});
        EXPECT_EQ(sent["FirstPerson"], seated ? 0 : 1);
        // The request carries the Id of the contest, 9, not the table's number 5.
        EXPECT_EQ(sent["TableId"], 9);
    }
    EXPECT_EQ(heard.take().size(), 1u);
    // The reply gives the total, so two replies of 6 make 6 and not 12.
    EXPECT_EQ(itemMod().getItemNum(3, 29), 6);
}

TEST_F(GardenModTest, ALateRefreshDoesNotTakeBackAConsortWhoWasSentMeanwhile) {
    enter();
    requests.updateGardenData();
    requests.enterTeaFight(garden.getTableInfoWithTableNum(5), 1, {}, 0, {});
    // The refresh was asked for first but is answered last. Its empty status is older than the
    // sending and must not replace it; the next refresh, asked for afterwards, is believed.
    agree(15002, R"({"RoleImperialGardenStatus":{"CompeteConcubineList":[1]}})");
    agree(15009, R"({"RoleImperialGardenStatus":{}})");
    EXPECT_TRUE(garden.checkConcubineInCompete(1));
    requests.updateGardenData();
    agree(15009, R"({"RoleImperialGardenStatus":{}})");
    EXPECT_FALSE(garden.checkConcubineInCompete(1));
}

TEST_F(GardenModTest, ResultsBringScoreAndTitleExperienceAndMarkAllies) {
    enter();
    Value seen;
    requests.getFightRecord(7, [&](const Value& reply) { seen = reply; });
    // Allies are those whose AllianceId occurs more than once: X does and Y does not. 0 means no
    // alliance, so the last two are not marked.
    agree(15005, R"({"ConcubineId":1,"TitleExp":40,"AwardList":[{"ItemType":9009,"ItemId":0,"Count":5}],
        "RoleImperialGardenInfo":[{"AllianceId":"X"},{"AllianceId":"Y"},{"AllianceId":"X"},{"AllianceId":0},{"AllianceId":0}]})");
    EXPECT_EQ(haremMod().getConcubineInfo(1)["TitleExp"], 40);
    EXPECT_EQ(seen["TeaTimes"], 1);
    std::vector<bool> allied;
    for (const Value& seat : seen["RoleImperialGardenInfo"].items()) allied.push_back(bool(seat["AllianceFlag"]));
    EXPECT_EQ(allied, (std::vector{true, false, true, false, false}));

    requests.oneKeyRecordView([&](const Value& reply) { seen = reply; });
    agree(15010, R"({"TableResultList":[{"ConcubineId":1,"AwardList":[[9009,0,2]]},{"AwardList":[[9009,0,3]]}]})");
    // Lists count from 1, so this is the second result.
    EXPECT_EQ(seen["TableResultList"][2]["AddScore"], 3);
    EXPECT_FALSE(seen["TeaTimes"]);
    EXPECT_EQ(haremMod().getConcubineInfo(1)["TitleExp"], 40);
    // The awards of type 9009 add up over both requests: 5, then 2 and 3. They may come with named
    // fields or as a plain list of three.
    EXPECT_EQ(dataMod().getRoleData("TbRoleImperialGardenStatus")["Score"], 10);
}

TEST_F(GardenModTest, WhoWasSentYesterdayCanGoAgain) {
    enter();
    EXPECT_FALSE(garden.checkHaveNotDispatchConcubine());
    setNow("2026-05-02 12:00:00");
    requests.askGardenData({});
    // The reply holds no status at all, so yesterday's lists must not live on for want of new
    // ones.
    agree(15001);
    EXPECT_TRUE(garden.checkHaveNotDispatchConcubine());
}
