/*
 * Checks the tasks of the dragon emperors: progress counted on the client, lists fetched from the
 * server, and awards claimed. Lists and claims end up in the shared role data that store() reads,
 * badges and experience with the minister or the player. The fixture logs in with three dragon
 * emperors and one minister, and claim() plays a whole request with its reply, so the tests can
 * look at the stored state right after it.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorAchieveMod.h"
#include "ClientTest.h"
#include "enum/CLASS_TASK_TYPE_CFG.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class DragonEmperorAchieveModTest : public ClientTest {
protected:
    // Badges 12 and 13 share level 2, so the tests can tell an equal badge from a higher one. The
    // levels 0, 2 and 5 give the tasks different counts.
    DragonEmperorAchieveModTest() {
        setTable("TcBadge", R"([{"BadgeId":11,"BadgeType":1,"BadgeLv":1},{"BadgeId":12,"BadgeType":1,"BadgeLv":2},
            {"BadgeId":13,"BadgeType":1,"BadgeLv":2}])");
        login(Value::parse(R"({"TbRole":{"Id":7},"TbMinister":[{"Id":4}],
            "DragonEmperorData":{"DragonEmperorList":[{"Lv":0},{"Lv":2},{"Lv":5}]}})"));
    }
    // The reply is returned after it was handled, because the client writes into the same table
    // and tests look at what it added. The 25 is the badge experience that the task promises.
    Value claim(int taskClass, int task, const char* reply) {
        const Value accepted = Value::parse(reply);
        accepted.set("Stat", 0);
        achievements.getDragonEmperorTaskAward({4, taskClass, 1, task, 25});
        answer(21406, accepted);
        return accepted;
    }
    static Value store() { return dragonEmperorMod().getDragonEmperorRoleData(); }
    DragonEmperorAchieveMod& achievements = dragonEmperorAchieveMod();
};
}

TEST_F(DragonEmperorAchieveModTest, DragonEmperorsCountFromTheLevelOfTheTask) {
    // Type 5 is asked twice on purpose: the entry must be renewed, not added again, so five
    // different types leave five entries.
    for (auto [type, count] : {std::pair{2, 3}, {3, 2}, {4, 2}, {5, 1}, {8, 0}, {5, 1}})
        EXPECT_EQ(achievements.getDragonEmperorPersonAchieveData(type)["AchieveData"], count) << type;
    EXPECT_EQ(achievements.getDragonEmperorPersonAchieveData().size(), 5);
    EXPECT_FALSE(achievements.getDragonEmperorPersonAchieveData(1)) << "the server counts";
}

TEST_F(DragonEmperorAchieveModTest, AListKeepsWhatAReplyLacks) {
    const auto open = [this](const Value& minister, const char* reply) {
        achievements.enterDragonEmperorTaskDialog(minister, 1);
        answer(21405, Value::parse(reply));
    };
    // The second reply has no AwardTask. A minister's list is merged and keeps [1], while the
    // total list further down is replaced and loses it.
    open(4, R"({"Stat":0,"AwardTask":[1],"TotalRecruit":2})");
    open(4, R"({"Stat":0,"TotalRecruit":3})");
    EXPECT_TRUE(same(store()["RegionSpecialTask"][4], R"({"AwardTask":[1],"TotalRecruit":3})"));
    open({}, R"({"Stat":0,"AwardTask":[1],"TotalRecruit":2})");
    open({}, R"({"Stat":0,"TotalRecruit":3})");
    EXPECT_TRUE(same(store()["RegionTotalTask"], R"({"TotalRecruit":3})"));
}

TEST_F(DragonEmperorAchieveModTest, AHigherBadgeTakesThePlaceOfALower) {
    constexpr int special = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_SPECIAL_TASK_CLASSID;
    const auto worn = [] { return ministerMod().getMinisterBadgeDict(4)[1]; };
    // 13 has the same level as 12 and does not replace it, and neither does the lower 11 claimed
    // last. The list of claimed tasks still takes each claim in order, 11 twice included.
    for (auto [got, wears] : {std::pair{11, 11}, {12, 12}, {13, 12}, {11, 12}}) {
        claim(special, got, (R"({"BadgeId":)" + std::to_string(got) + "}").c_str());
        EXPECT_EQ(worn(), wears) << got;
    }
    EXPECT_TRUE(same(store()["RegionSpecialTask"][4]["AwardTask"], "[11,12,13,11]"));
}

TEST_F(DragonEmperorAchieveModTest, BadgeExperienceIsShownButNoItem) {
    constexpr int total = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_TOTAL_TASK_CLASSID;
    constexpr int personal = CLASS_TASK_TYPE_CFG::DRAGON_EMPEROR_PERSONAL_TASK_CLASSID;
    // An empty reply is enough to note the task as claimed: the number comes from the request, and
    // the first claim starts the list.
    claim(total, 1, "{}");
    claim(total, 2, "{}");
    EXPECT_TRUE(same(store()["RegionTotalTask"]["AwardTask"], "[1,2]"));
    const Value reply = claim(personal, 1, R"({"AwardList":[{"ItemType":3,"ItemId":1,"Count":5}],"BadgeAchieveExp":40,
        "BadgeId":11,"PersonAchieve":{"RoleGuid":7,"TaskType":1,"TaskStatus":2}})");
    // The entry is added behind the reply's one item and shows the 25 of the task, while the 40 in
    // the reply becomes the player's total.
    EXPECT_TRUE(same(reply["AwardList"][2], R"({"ItemType":"badge_exp","Count":25})"));
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    EXPECT_EQ(roleMod().getBadgeAchieveExp(), 40);
    EXPECT_EQ(roleMod().getRoleBadgeDict()[1], 11);
    EXPECT_EQ(achievements.getDragonEmperorPersonAchieveData(1)["TaskStatus"], 2);
}
