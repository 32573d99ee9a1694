/*
 * Checks which awards of the equipment handbook can be claimed, for qualities reached and for
 * achievements, and when the red points go out. Each test opens the handbook with a stored state,
 * claims or syncs, and asks again. The replies are partial, so the module has to combine them with
 * what it asked for and what it already holds.
 */
#include "modules/ministers/equip/EquipHandbookMod.h"
#include "ClientTest.h"
#include "modules/ministers/equip/EquipMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/updateTask/UpdateTaskMod.h"

namespace {
class EquipHandbookModTest : public ClientTest {
protected:
    EquipHandbookModTest() {
        setTable("TcEquipment", R"([{"EquipmentId":1,"StartQuality":2},{"EquipmentId":2,"StartQuality":3}])");
        setTable("TcEquipmentAchieve", R"([{"AchieveType":9001,"TaskType":5,"CountData":[1,10,20]},
            {"AchieveType":9001,"TaskType":6,"CountData":[7]}])");
    }
    // Logs in anew on each call, so a case in a loop does not build on the state of the one
    // before.
    void open(const char* store) {
        login();
        handbook.enterEquipHandBook();
        const Value reply = Value::parse(store);
        reply.set("Stat", 0);
        EXPECT_EQ(answer(20406, reply)["rid"], 7);
    }
    EquipHandbookMod& handbook = equipHandbookMod();
};
}

TEST_F(EquipHandbookModTest, EachQualityThatAKindHasReachedHasAnAward) {
    using enum EquipHandbookMod::QualityAward;
    open(R"({"EquipmentHistoryList":[{"EquipmentId":1,"MaxQualityId":4,"HasAward":{"2":1,"3":0}},
        {"EquipmentId":2,"MaxQualityId":3}]})");
    // Quality 4 has no entry in HasAward but was reached, so it counts like the 0 of quality 3.
    // Quality 5 lies above MaxQualityId, and kind 9 is not in the store at all.
    EXPECT_EQ(handbook.equipQualityReward(1, 2), claimed);
    EXPECT_EQ(handbook.equipQualityReward(1, 3), claimable);
    EXPECT_EQ(handbook.equipQualityReward(1, 4), claimable);
    EXPECT_EQ(handbook.equipQualityReward(1, 5), notReached);
    EXPECT_EQ(handbook.equipQualityReward(9, 1), notReached);

    for (int quality : {3, 4}) {
        EXPECT_TRUE(handbook.equipQualityRed(1));
        handbook.getQualityAward(1, quality);
        // The reply names neither kind nor quality; what is now claimed can be known from the
        // request alone.
        answer(20407, Value::parse(R"({"Stat":0,"AwardList":[[3,9,5]]})"));
        EXPECT_EQ(handbook.equipQualityReward(1, quality), claimed);
    }
    EXPECT_EQ(itemMod().getItemNum(3, 9), 10);
    // Quality 1 has no entry either, but it lies below the kind's StartQuality of 2 and does not
    // keep the red point lit.
    EXPECT_FALSE(handbook.equipQualityRed(1));
    EXPECT_TRUE(handbook.equipQualityRed()) << "the other kind";
    handbook.getQualityAward(2, 3);
    answer(20407, {{"Stat", 0}});
    EXPECT_FALSE(handbook.equipQualityRed());
}

TEST_F(EquipHandbookModTest, AchievementsAreClaimedStepByStep) {
    struct Case {
        const char* achievements;
        EquipHandbookMod::TaskState state;
    };
    // TaskStatus is the place, from 0, of the last step claimed, and without it none was. So a
    // count of 1 meets the first step, status 0 asks for 10 next (9 is short), and status 2 is the
    // last of the three steps, whatever the count.
    for (const auto& [achievements, state] : {Case{"[]", EquipHandbookMod::ahead},
             Case{R"([{"AchieveType":9001,"TaskData":{"5":1}}])", EquipHandbookMod::claimable},
             Case{R"([{"AchieveType":9001,"TaskStatus":{"5":0},"TaskData":{"5":9}}])", EquipHandbookMod::ahead},
             Case{R"([{"AchieveType":9001,"TaskStatus":{"5":0},"TaskData":{"5":10}}])", EquipHandbookMod::claimable},
             Case{R"([{"AchieveType":9001,"TaskStatus":{"5":2},"TaskData":{"5":99}}])", EquipHandbookMod::completed}}) {
        open((R"({"AchievementList":)" + std::string(achievements) + "}").c_str());
        EXPECT_EQ(handbook.getAchievementState(5, 9001), state) << achievements;
        EXPECT_EQ(handbook.achivementBtnRed(), state == EquipHandbookMod::claimable) << achievements;
    }

    open(R"({"AchievementList":[{"AchieveType":9001,"TaskStatus":{"5":0},"TaskData":{"5":10}}]})");
    Heard heard{"update_equip_achieve_red_point"};
    handbook.getAchieveAward(9001, 5, 1);
    // Status 1 makes 20 the next step, and the count of 10 kept from before falls short, so the
    // red point goes out.
    answer(20408, Value::parse(R"({"Stat":0,"AchieveData":{"AchieveType":9001,"TaskStatus":{"5":1}}})"));
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(handbook.getSubAchievementStatus(5, 9001), 1);
    EXPECT_EQ(handbook.getSubAchievementAchieveNum(5, 9001), 10) << "the reply did not tell";
    EXPECT_FALSE(handbook.achivementBtnRed());
    const Value tasks =
        Value::parse(R"([{"status":2,"taskType":1},{"status":1,"taskType":6},{"status":1,"taskType":5}])");
    // Status decides before type: task 1 would lead by its type but goes last with status 2.
    EXPECT_TRUE(same(handbook.sortAchievementTask(tasks),
        R"([{"status":1,"taskType":5},{"status":1,"taskType":6},{"status":2,"taskType":1}])"));
}

TEST_F(EquipHandbookModTest, ASyncBringsWhatCanBeClaimed) {
    open(R"({"EquipmentHistoryList":[{"EquipmentId":1,"MaxQualityId":4}]})");
    updateTaskMod().compulsorySyncGameData(10052);
    answer(10052, Value::parse(R"({"Stat":0,
        "Equipment":{"AchievementList":[{"AchieveType":9001,"TaskData":{"5":1}}]}})"));
    EXPECT_TRUE(handbook.achivementBtnRed());
    EXPECT_TRUE(handbook.equipOwn(1)) << "the reply did not bring the handbook";
}
