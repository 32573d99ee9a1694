/*
 * Checks the legend tasks of a minister, section by section: progress, claimed awards and the
 * completion of a section. The fixture logs in and then loads the state of section 2, which later
 * claims are merged into. A section passes through two stages that the tests keep apart: first its
 * tasks are claimed, then its own award is taken, and just the second makes it complete.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "ClientTest.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"

namespace {
class DragonEmperorLegendModTest : public ClientTest {
protected:
    DragonEmperorLegendModTest() {
        setTable("TcDragonEmperorLegendSection", R"([{"MinisterId":4,"SectionId":1},{"MinisterId":4,"SectionId":2}])");
        // Section 2 has three tasks of two types, while section 1 stays without any, which tests a
        // division by zero tasks.
        setTable("TcDragonEmperorLegendTask", R"([{"MinisterId":4,"SectionId":2,"TaskType":8,"TaskId":1},
            {"MinisterId":4,"SectionId":2,"TaskType":8,"TaskId":2},{"MinisterId":4,"SectionId":2,"TaskType":7,"TaskId":1}])");
        login(Value::parse(R"({"TbMinister":[{"Id":4,"Lv":30,"Rank":3,"Attribute":[{"Base":1},{},{},{}]}]})"));
        legends.enterLegendTaskBoxPort(4);
        answer(21407, Value::parse(R"({"Stat":0,"SectionData":{"SectionId":2,"AwardStatus":1},
            "TaskDataList":[{"SectionId":2,"TaskType":8,"TaskId":1,"AwardStatus":1,"AchieveData":3}]})"));
    }
    void claim(int type, int task, const char* reply) {
        legends.getLegendTaskAward({4, 2, type, task});
        const Value accepted = Value::parse(reply);
        accepted.set("Stat", 0);
        // answer() hands back the request that was sent, and the type of the task is not among its
        // fields.
        EXPECT_FALSE(answer(21408, accepted)["TaskType"]);
    }
    DragonEmperorLegendMod& legends = dragonEmperorLegendMod();
};
}

TEST_F(DragonEmperorLegendModTest, ProgressIsThatOfTheMinister) {
    // Type 8 shows the minister's level, 30, and not the 3 stored from the reply. Type 7 shows his
    // rank, and as no reply named that task, its entry is built on the spot.
    EXPECT_EQ(legends.getLegendTaskAchieveData({4, 2, 8, 1})["AchieveData"], 30);
    EXPECT_TRUE(
        same(legends.getLegendTaskAchieveData({4, 2, 7, 1}), R"({"TaskType":7,"Id":1,"SectionId":2,"AchieveData":3})"));
    EXPECT_EQ(legends.getLegendTaskAchieveData({9, 2, 7, 1})["AchieveData"], 0) << "the player does not have him";
}

TEST_F(DragonEmperorLegendModTest, ASectionIsDoneWithItsLastAward) {
    // This TaskData names neither section nor task, so it has to be merged into the entry already
    // known. The task then counts as claimed although the reply has an AwardStatus of 0: one of
    // three tasks.
    claim(
        8, 1, R"({"TaskData":{"AwardStatus":0},"AwardList":[[3,1,5]],"MinisterPower":[{"CfgId":4,"FightPower":99}]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_EQ(ministerMod().getMinisterInfo(4)["FightPower"], 99);
    EXPECT_DOUBLE_EQ(legends.getSectionDataProgress(4, 2), 1.0 / 3);
    EXPECT_EQ(legends.getSectionDataProgress(4, 1), 0) << "it has no tasks";
    EXPECT_FALSE(legends.getCurrentLegendTaskAwardIsTakeOver(4, 2));
    claim(8, 2, R"({"TaskData":{"SectionId":2,"TaskType":8,"TaskId":2,"AwardStatus":2}})");
    claim(7, 1, R"({"TaskData":{"SectionId":2,"TaskType":7,"TaskId":1,"AwardStatus":2}})");
    EXPECT_TRUE(legends.getCurrentLegendTaskAwardIsTakeOver(4, 2));

    // Three claimed tasks are not enough, as the section's own AwardStatus is still 1. Section 1
    // appears in no reply and does not hold the result back once section 2 is at 2.
    EXPECT_FALSE(legends.checkMinisterIsCompleteAllLegendSectionTask(4));
    legends.getLegendSectionAward(4, 2);
    answer(21409, Value::parse(R"({"Stat":0,"SectionData":{"SectionId":2,"AwardStatus":2}})"));
    EXPECT_TRUE(legends.checkMinisterIsCompleteAllLegendSectionTask(4));
    EXPECT_FALSE(legends.checkMinisterIsCompleteAllLegendSectionTask(9));
}
