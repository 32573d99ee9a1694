/*
 * Plays the server to the study seats of dragon emperors and checks what the client proposes,
 * stores and shows. Each test logs in with four ministers, lets the module send a request and
 * answers it by number; later questions read what the module kept from that reply. A request has
 * to be out before its answer is given. The clock matters twice: a new day frees seats and
 * ministers again, and an hour completes a study.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorStudyMod.h"
#include "ClientTest.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class DragonEmperorStudyModTest : public ClientTest {
protected:
    // Minister 9 is a dragon emperor; of the others the first is the least able.
    DragonEmperorStudyModTest() {
        login(Value::parse(R"({"DragonEmperorData":{"DragonEmperorList":[{"MinisterId":9}]},"TbMinister":[
            {"Id":1,"Aptitude":[{"Base":1}],"GrowPoint":[0,0,0,0]},{"Id":2,"Aptitude":[{"Base":2}]},
            {"Id":3,"Aptitude":[{"Base":3}]},{"Id":9,"Aptitude":[{"Base":9}]}]})"));
    }
    void open(const char* fields) {
        // A const Value can still be set, since it is a handle to shared content. Tests below rely
        // on this to read what the module wrote into their reply.
        const Value reply = Value::parse(fields);
        reply.set("Stat", 0);
        study.enterDragonEmperorStudyDialog();
        answer(21420, reply);
    }
    static Value minister(int id) { return ministerMod().getMinisterInfo(id); }
    DragonEmperorStudyMod& study = dragonEmperorStudyMod();
};
}

TEST_F(DragonEmperorStudyModTest, FreeSeatsAreFilledAtOnce) {
    struct Case {
        const char *seats, *last, *chosen;
    };
    // In the first case the ablest goes first, 3 to seat 5 and 2 to seat 6, while 9 is passed over
    // as an emperor. In the second, seat 5 is occupied, so its last minister is not called back.
    // In the last, the seat was already used that day and stays empty.
    for (const auto& [seats, last, chosen] : {
             Case{R"([{"SeatId":5,"SeatStatus":0},{"SeatId":6,"SeatStatus":0}])", "{}", R"({"5":3,"6":2})"},
             Case{R"([{"SeatId":5,"SeatStatus":1},{"SeatId":6,"SeatStatus":0}])", R"({"6":1,"5":2})", R"({"6":1})"},
             // Seat 6 takes the second of those who are left.
             Case{R"([{"SeatId":5,"SeatStatus":0},{"SeatId":6,"SeatStatus":0}])", R"({"5":1})", R"({"5":1,"6":2})"},
             Case{R"([{"SeatId":5,"SeatStatus":0,"StudyTimes":1,"StudyStartTime":"2026-05-01 01:00:00"}])", "{}", "{}"},
         }) {
        open((std::string(R"({"StudySeats":)") + seats + R"(,"LastStudySeatDict":)" + last + "}").c_str());
        EXPECT_TRUE(same(study.getOneKeyToDragonEmperorStudyMinisterDict(), chosen)) << seats << last;
    }
}

TEST_F(DragonEmperorStudyModTest, OnlyThoseWhoAreFreeStudy) {
    // Minister 1 began at 11:30 and is still within the hour of study, 3 has used up this day's
    // study, and the count of 2 is a day old and no longer holds.
    minister(1).merge({{"StudyTimes", 0}, {"LastStudyTime", "2026-05-01 11:30:00"}});
    minister(2).merge({{"StudyTimes", 1}, {"LastStudyTime", "2026-04-30 11:30:00"}});
    minister(3).merge({{"StudyTimes", 1}, {"LastStudyTime", "2026-05-01 01:30:00"}});
    open(R"({"StudySeats":[{"SeatId":5,"SeatStatus":0,"StudyTimes":1,"StudyStartTime":"2026-04-30 10:00:00"},
        {"SeatId":6,"SeatStatus":0},{"SeatId":7,"SeatStatus":1,"StudyTimes":1,"StudyStartTime":"2026-04-30 23:59:00"}]})");
    EXPECT_TRUE(same(study.getOneKeyToDragonEmperorStudyMinisterDict(), R"({"5":2})"));
    EXPECT_EQ(study.getDragonEmperorStudySeats(7)["StudyTimes"], 1) << "it is still in use";
}

TEST_F(DragonEmperorStudyModTest, AStudyTakesItsTime) {
    open(R"({"StudySeats":[{"SeatId":5,"SeatStatus":0}]})");
    study.toDragonEmperorStudy({{"5", 1}});
    const Value sent = answer(21421, Value::parse(R"({"Stat":0,"StudySeats":[
        {"SeatId":5,"SeatStatus":1,"MinisterId":1,"StudyStartTime":"2026-05-01 12:00:00"}]})"));
    EXPECT_EQ(sent["MinisterIdDict"], R"({"5":1})");
    // The reply carries no count for the minister, so the module has to raise it itself.
    EXPECT_EQ(minister(1)["StudyTimes"], 1);
    EXPECT_EQ(study.getDragonEmperorStudySeats({}, 1)["SeatId"], 5);
    dragonEmperorMod().updateDragonEmperorRoleData(false, "WorshipAble");
    EXPECT_FALSE(dragonEmperorMod().getDragonEmperorRedPoint());
    // Begun at 12:00:00, the study is done after exactly 3600 seconds; one second less is too
    // early.
    setNow("2026-05-01 12:59:59");
    EXPECT_FALSE(study.checkCurrentCanTakeStudyAward());
    setNow("2026-05-01 13:00:00");
    EXPECT_TRUE(study.checkCurrentCanTakeStudyAward());
    EXPECT_TRUE(dragonEmperorMod().getDragonEmperorRedPoint());
}

TEST_F(DragonEmperorStudyModTest, PointsGoToTheMinisters) {
    const Value shown = study.updateMinisterGrowthAndSkillPointAWard(
        Value::parse(R"([{"ItemType":9010,"ItemId":1,"Extra":{"AddGrowPoint":[0,5,0,3]}},[3,1,5],
        {"ItemType":9011,"ItemId":1,"Count":2},{"ItemType":9011,"ItemId":1,"Count":4}])"));
    // Growth points become one row for each place that gained: [0,5,0,3] gives place 2 with 5 and
    // place 4 with 3. The bare triple reads as type, id and count, and the two 9011 rows add up to
    // 6.
    EXPECT_TRUE(same(shown, R"([{"ItemType":9010,"ItemId":2,"Count":5},{"ItemType":9010,"ItemId":4,"Count":3},
        {"ItemType":3,"ItemId":1,"Count":5},{"ItemType":9011,"ItemId":1,"Count":6}])"));
    EXPECT_TRUE(same(minister(1)["GrowPoint"], "[0,5,0,3]"));
    EXPECT_EQ(minister(1)["SkillPoint"], 6);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
}

TEST_F(DragonEmperorStudyModTest, AllAwardsAreSavedOnce) {
    const Value reply = Value::parse(R"({"Stat":0,"AwardList":[{"ItemType":9011,"ItemId":1,"Count":2}],
        "StudyAwardInfo":[{"AwardList":[[3,1,5],{"ItemType":9011,"ItemId":1,"Count":2}]},{"AwardList":[[3,1,1]]}]})");
    study.onKeyGetDragonEmperorStudyAward();
    answer(21423, reply);
    EXPECT_EQ(itemMod().getItemNum(3, 1), 6);
    // The same 9011 award stands in the total and in the first entry, yet it counts once: 2, not
    // 4.
    EXPECT_EQ(minister(1)["SkillPoint"], 2);
    EXPECT_FALSE(reply["StudyAwardInfo"]["name"]) << "a mark of the event bus";
    EXPECT_TRUE(same(reply["StudyAwardInfo"][1]["tAwardList"],
        R"([{"ItemType":3,"ItemId":1,"Count":5},{"ItemType":9011,"ItemId":1,"Count":2}])"));
}

TEST_F(DragonEmperorStudyModTest, TheLastMinisterOfASeatIsKnown) {
    open(R"({"LastStudySeatDict":{"5":1,"6":0}})");
    EXPECT_EQ(study.getDragonEmperorLastStudySeatDict(5), 1);
    // A stored 0 stands for nobody and must not read as a minister. Asked by minister instead of
    // seat, the method answers yes or no.
    EXPECT_TRUE(study.getDragonEmperorLastStudySeatDict(6).isNone());
    EXPECT_EQ(study.getDragonEmperorLastStudySeatDict({}, 1), true);
    EXPECT_EQ(study.getDragonEmperorLastStudySeatDict({}, 2), false);
}
