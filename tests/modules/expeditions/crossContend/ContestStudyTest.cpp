/*
 * Follows a study from viewing an academy through moving in, collecting and speeding up to its
 * end. An end can arrive as OfflineAward in many replies; it is then settled by a request of its
 * own, 18105, the same one that collects. Until that is answered, the end is marked in the
 * player's data as died, and open boxes can delay it. The tests therefore check both what is
 * stored and whether 18105 is waiting for an answer.
 */
#include "ContestFixture.h"
#include "modules/expeditions/crossContend/ContendAcademyMod.h"
#include "modules/expeditions/crossContend/ContendLeaveMod.h"
#include "modules/expeditions/crossContend/ContendStudyMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class ContestStudyTest : public ContestFixture {
protected:
    // Takes both steps of opening an academy: the reply to 18103 is stored, then the academy is
    // entered. The flag given to the callback is kept in isDrained.
    void view(int id, const char* reply) {
        contendAcademyMod().getCrossContendBuildingInfoData(1, id, [this](bool drained) { isDrained = drained; });
        agree(18103, reply);
        contendAcademyMod().updateCrossContendEnterAcademy(1, id);
    }

    void lookAtMap(const char* reply) {
        contendMapMod().getCrossContendMapMoveInfoData({0, 0});
        agree(18102, reply);
    }

    // Forwardly marks a collection the player asked for. The settlement of an end sends the same
    // request without it.
    static void collect(bool forwardly = true) { contendStudyMod().getCrossContendLearnAwardInfoData(forwardly, {}); }

    static constexpr const char* heldByLi = R"({"Academy":{"AcademyType":1,"AcademyId":6,"OccupantId":9,"Wisdom":0},
        "OccupantData":{"NickName":"Li","SrvId":2,"MinisterList":[8]}})";
    bool isDrained = false;
};
}

TEST_F(ContestStudyTest, AViewedAcademyKeepsNothingOfTheOneBefore) {
    beginStudy();
    view(6, heldByLi);
    EXPECT_TRUE(isDrained);
    view(5, R"({"Academy":{"AcademyId":5}})");
    // The reply tells only the id, so Li's name, type and wisdom must be gone and the occupant is
    // filled in as empty.
    EXPECT_TRUE(same(crossContendMod().getCrossContendAcademy(), R"({"AcademyId":5,"OccupantId":""})"));
    // At 06:00 the daily refresh at 05:00 has passed and play has not opened, so the same reply
    // counts neither as drained nor as occupied.
    setNow("2026-05-02 06:00:00");
    view(6, heldByLi);
    EXPECT_TRUE(!isDrained && crossContendMod().getCrossContendAcademy()["OccupantId"] == "");
}

TEST_F(ContestStudyTest, ABattleShowsTheSidesAsTheyWereAndOnlyAWonOneMovesIn) {
    for (const int isWin : {0, 1}) {
        beginStudy();
        crossContendMod().crossContendUpdateUiNums(true);
        fighter().set("myFightResult", 1);
        view(6, heldByLi);
        contendAcademyMod().getCrossContendEnterBuildingInfoData({5, 5}, {});
        // Another academy is viewed while the battle is under way. The outcome must still belong
        // to academy 6 and to Li, so they have to be remembered when the request is made.
        view(7, "{}");
        const Value reply = Value::parse(R"({"Stat":0,"MinisterDefData":[{"MinisterCfgId":8}],"FightResult":[1],
            "MinisterData":[{"MinisterCfgId":1,"HP":2}],"RoleData":{"Patience":20},"Academy":{"OccupantId":7,"Wisdom":3}})");
        reply.set("IsWin", isWin);
        EXPECT_TRUE(same(answer(18104, reply), R"({"ActivityId":31,"OccupantId":9,"AcademyType":1,"AcademyId":6,
            "MinisterList":"[1]","DefMinisterList":"[8]"})"));
        // The reply's RoleData replaces the player's data as a whole; only the count of open boxes
        // is carried over.
        EXPECT_TRUE(same(own(), R"({"Patience":20,"uiPopupNum":1})"));
        EXPECT_TRUE(fighter()["OldaffairData"]["NickName"] == "Li" && fighter()["FightResult"] == isWin);
        // The battle is shown with the health before it, 9, while the minister himself already has
        // the 2 left after it. The copy has to be made before the reply is stored.
        EXPECT_TRUE(fighter()["MinisterInfoList"]["1"]["HP"] == 9 && minister(1)["HP"] == 2);
        EXPECT_FALSE(fighter()["myFightResult"]);
        EXPECT_EQ(ownAcademy()["AcademyId"], isWin ? 6 : 5);
        EXPECT_EQ(bool(contendMapMod().getPoint({5, 5})["OccupantId"]), bool(isWin));
    }
}

TEST_F(ContestStudyTest, MovingInTellsOfARecentSpurAndForgetsAnOlderEnd) {
    // The clock stands at 12:00:00. A spur at 11:59:00 is exactly 60 seconds old and still counts;
    // one second more is too old.
    for (const auto& [spurredAt, isImpelled] : {std::pair("11:59:00", true), std::pair("11:58:59", false)}) {
        beginStudy();
        setTable("ConfigEnvSet", R"({"CrossContendImpelTime":60})");
        // An end still waiting from the old study would otherwise settle the new one.
        contendLeaveMod().takeEnd(Value::parse(R"({"OfflineAward":{"Reason":2}})"));
        view(6, "{}");
        contendAcademyMod().getCrossContendEnterBuildingInfoData({5, 5}, {});
        answer(18104, {{"Stat", 0}, {"RoleData", {{"ImpelTime", std::string("2026-05-01 ") + spurredAt}}}});
        EXPECT_EQ(contendAcademyMod().getCrossContendImpelFlag(), isImpelled);
        EXPECT_FALSE(contendLeaveMod().getCrossContendLevelData());
        EXPECT_EQ(contendMapMod().getPosId(), (ContendMapMod::Place{5, 5}));
    }
}

TEST_F(ContestStudyTest, WhatAStudyBringsIsStoredAndWhatIsNotToldStays) {
    beginStudy();
    take(R"({"AcademyBuff":2,"PersonRankData":{"PersonalRank":4}})");
    collect();
    EXPECT_TRUE(same(agree(18105, R"({"RoleData":{"Wisdom":1100,"MinisterList":[]},"Academy":{"Wisdom":70},
        "AcademyAward":[[200,0,1]]})"),
        R"({"ActivityId":31,"AcademyType":1,"AcademyId":5,"Forwardly":1})"));
    // An empty MinisterList in the reply does not take the ministers out of the study, while the
    // academy's wisdom is overwritten.
    EXPECT_TRUE(same(own()["MinisterList"], "[1]") && ownAcademy()["Wisdom"] == 70);

    contendStudyMod().getCrossContendLearnThinkInfoData(true, count);
    EXPECT_EQ(
        agree(18106, R"({"ContendRole":{"Wisdom":1200,"Acceleration":3},"AcademyAward":[[200,0,10]]})")["Count"], 10);
    // This ContendRole is merged, so the patience it does not mention stays. The one in reply
    // 18108 below replaces the data, and Patience is gone after it.
    EXPECT_TRUE(own()["Acceleration"] == 3 && own()["Patience"] == 50);

    itemMod().addItemNum(3, 80, 4);
    contendAcademyMod().updateCrossContendEnterAcademy(1, 5);
    contendStudyMod().getCrossContendUseLearnBuffInfoData(count);
    agree(18108, R"({"Academy":{},"ContendRole":{"Wisdom":1250},"AcademyAward":[[200,0,100]]})");
    // The gain is the difference to the stored wisdom, 1250 - 1200 = 50, so the old value must be
    // read before it is replaced.
    EXPECT_TRUE(own()["learnBuffData"]["WisdomAdd"] == 50 && !own()["Patience"]);
    contendStudyMod().getCrossContendUseItemAddInfoData(3, count);
    agree(18107);
    // The stock of four is used up by the two requests above, although neither reply tells of
    // items.
    EXPECT_FALSE(itemMod().getItemInfo(3, 80));
    // The score follows the player's wisdom, while the rank stays as it was last told.
    EXPECT_TRUE(
        same(crossContendMod().getCrossContendRankListRankData(1), R"({"PersonalRank":4,"PersonalScore":1250})"));
    // The three awards add up: 1 + 10 + 100 = 111.
    EXPECT_TRUE(calls == 3 && silver() == 111 && crossContendMod().getCrossContendAcademyBuff() == 2);
}

TEST_F(ContestStudyTest, AnEndedStudyIsSettledOnceAndItsMinistersDieWhenItRanOut) {
    // The ministers die unless the reason is 3; an end without a reason kills them too.
    const std::pair<const char*, bool> cases[] = {{R"({"Reason":1,"Wisdom":0})", true},
        {R"({"Reason":2,"Award":[[200,0,1]]})", true}, {R"({"Wisdom":5})", true}, {R"({"Reason":3})", false}};
    for (const auto& [award, kills] : cases) {
        beginStudy();
        const auto reply = [award = award] {
            return Value{{"Stat", 0}, {"OfflineAward", Value::parse(award)},
                {"RoleData", {{"Patience", 0}, {"OccupantTime", "2026-05-01 12:00:00"}}}};
        };
        collect();
        answer(18105, reply());
        EXPECT_EQ(toasts().back(), "Your study has ended.");
        contendLeaveMod().crossContendLeaveAcademyFunc();
        // This answer settles the end and carries an OfflineAward again. It must not start another
        // settlement, or the requests would never stop.
        EXPECT_FALSE(answer(18105, reply())["Forwardly"]);
        EXPECT_FALSE(isAsked(18105)) << award;
        // Death is dated to 13:25, when the patience of the stored study ran out. The reply brings
        // Patience 0 and a start at 12:00, so the end has to be reckoned before these are stored.
        EXPECT_EQ(minister(1)["RefreshTime"].text(), kills ? "2026-05-01 13:25:00" : "") << award;
        EXPECT_EQ(own()["MinisterList"].size(), kills ? 0 : 1);
        EXPECT_TRUE(!own()["died"] && ownAcademy().size() == 0);
        EXPECT_EQ(minister(2)["State"], 1);
    }
}

TEST_F(ContestStudyTest, AnEmptyAwardEndsNothingAndASettlementThatFailsCanBeginAgain) {
    beginStudy();
    // An OfflineAward without content is no end, even with a StudyTime beside it.
    lookAtMap(R"({"OfflineAward":{},"StudyTime":5})");
    EXPECT_FALSE(isAsked(18105));
    const std::size_t told = toasts().size();
    // Three ways to fail: an empty reply, an error, and a success that brings no data. After each,
    // the mark must be lifted so that the next turn can settle again.
    for (const Value& failure : {Value(), Value{{"Stat", 1}, {"Info", "Busy"}}, Value{{"Stat", 0}}}) {
        lookAtMap(R"({"OfflineAward":{"Reason":2}})");
        // The second notice arrives while the settlement is running and must not send another: one
        // answer leaves nothing waiting.
        lookAtMap(R"({"OfflineAward":{"Reason":2}})");
        answer(18105, failure);
        EXPECT_FALSE(isAsked(18105) || own()["died"]);
    }
    EXPECT_EQ(toasts().size(), told) << "the player has not asked for it";
    EXPECT_EQ(minister(1)["State"], 1);
}

TEST_F(ContestStudyTest, AnEndThatASpeedUpFindsWaitsForOpenBoxes) {
    for (const bool isBoxOpen : {true, false}) {
        beginStudy();
        // Closing a box when none is open must not take the count below zero, or the box opened
        // next would not be seen as open.
        crossContendMod().crossContendUpdateUiNums(false);
        if (isBoxOpen) crossContendMod().crossContendUpdateUiNums(true);
        contendStudyMod().getCrossContendLearnThinkInfoData(false, count);
        agree(18106, R"({"OfflineAward":{"Reason":2},"StudyTime":5})");
        // With a box open the end is only noted; otherwise it is settled at once. The award is
        // kept in both cases, and the speed-up never calls back.
        EXPECT_EQ(contendLeaveMod().getCrossContendLevelData(), isBoxOpen);
        EXPECT_EQ(isAsked(18105), !isBoxOpen);
        EXPECT_EQ(crossContendMod().getCrossContendOfflineAward()["StudyTime"], 5);
    }
    EXPECT_EQ(calls, 0);
}

TEST_F(ContestStudyTest, AnEndThatWaitsKeepsItsReasonThoughLaterRepliesTellOfNone) {
    beginStudy();
    contendLeaveMod().takeEnd(Value::parse(R"({"OfflineAward":{"Reason":3}})"));
    // The empty award must not wipe the waiting reason. If the 3 were lost, the ministers would
    // die at the settlement, as they do when no reason is given.
    lookAtMap(R"({"OfflineAward":{}})");
    contendLeaveMod().crossContendLeaveAcademyFunc();
    EXPECT_EQ(own()["died"], 3);
    agree(18105, R"({"RoleData":{}})");
    EXPECT_TRUE(minister(1)["State"] == 1 && ownAcademy().size() == 0);
}

TEST_F(ContestStudyTest, AViewMaySettleTheEndByItself) {
    for (const auto& [wisdom, callsBack] : {std::pair(0, 1), std::pair(5, 2)}) {
        beginStudy();
        // A new login does not reset the counter, so each turn has to.
        calls = 0;
        contendAcademyMod().getCrossContendBuildingInfoData(
            1, 5, [this](bool) { calls++; }, ContendAcademyMod::Settling{});
        answer(18103, {{"Stat", 0}, {"OfflineAward", {{"Wisdom", wisdom}}}});
        agree(18105, R"({"RoleData":{}})");
        // An end with wisdom 0 has nothing to show: its award is dropped and there is one call
        // back. With wisdom 5 the award is kept and a second call follows.
        EXPECT_EQ(calls, callsBack);
        EXPECT_EQ(crossContendMod().getCrossContendOfflineAward().size() == 0, wisdom == 0);
    }
}

TEST_F(ContestStudyTest, LeavingEarlyCostsMoreEachTimeAndFreesThePlayer) {
    beginStudy();
    setTable("TcCrossContendLeaveConsume", R"([{"Count":1,"GoldNum":10},{"Count":2,"GoldNum":50}])");
    EXPECT_EQ(ContendStudyMod::getExitStudyCostume().cost["Count"], 10);
    int ends = 0;
    // The last callback is for a leave that does not go through: it runs after the error and again
    // when the study turns out to have ended already.
    const auto leave = [&] { contendStudyMod().exitStudyAward(1, 5, count, [&] { ends++; }); };
    leave();
    answer(18115, {{"Stat", 1}});
    leave();
    agree(18115, R"({"OfflineAward":{"Wisdom":5}})");
    // Neither attempt may take the player out of the academy or leave an end waiting.
    EXPECT_TRUE(ends == 2 && ownAcademy().size() > 0 && !contendLeaveMod().getCrossContendLevelData());
    leave();
    EXPECT_EQ(
        agree(18115, R"({"RoleData":{"LeaveTimes":3},"GameGold":90,"AcademyAward":[[200,0,5]]})")["LeaveTimes"], 0);
    EXPECT_TRUE(calls == 1 && ends == 2 && ownAcademy().size() == 0 && gold() == 90 && silver() == 5);
    // After three leaves the table has no row of its own for the next one, so the last row, with
    // 50 gold, goes on applying.
    EXPECT_EQ(ContendStudyMod::getExitStudyCostume().cost["Count"], 50);
}
