/*
 * Checks the requests around the dragon emperors: opening the main scene, worship, recruiting,
 * strengthening and skills. A single reply spreads over many modules, among them ministers, items,
 * costumes and the player's indicators, and the tests read each of them afterwards. The fixture
 * starts with a minister whose first attribute is 1 and with indicators at zero, so a change of an
 * indicator equals the change of the attribute.
 */
#include "modules/ministers/dragonEmperor/DragonEmperorRequestMod.h"
#include "ClientTest.h"
#include "agreed.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorLegendMod.h"
#include "modules/ministers/dragonEmperor/DragonEmperorMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"
#include "scene/SceneManager.h"
#include "ui/Finger.h"

namespace {
class DragonEmperorRequestModTest : public ClientTest {
protected:
    DragonEmperorRequestModTest() {
        login(Value::parse(R"({"TbMinister":[{"Id":4,"Attribute":[{"Base":1},{},{},{}]}],
            "TbIndicators":{"ByMinister":[0,0,0,0]}})"));
    }
    static Value minister() { return ministerMod().getMinisterInfo(4); }
    DragonEmperorRequestMod& requests = dragonEmperorRequestMod();
    const DragonEmperorMod& line = dragonEmperorMod();
    int calls = 0;
};
}

TEST_F(DragonEmperorRequestModTest, TheMainSceneOpensOnCurrentData) {
    // Without arguments the call brings the data but leaves the scene closed, as the check before
    // the second call shows.
    requests.enterDragonEmperorMainScene();
    agree(21401, R"({"WorshipAble":true,"RankDataDict":{"1":{"Rid":7}},"RedInfo":{"AchieveRed":true},
        "SectionDataList":[{"MinisterId":4,"SectionId":2}]})");
    EXPECT_TRUE(line.getDragonEmperorWorshipAble());
    EXPECT_TRUE(line.getDragonEmperorRedPoint());
    EXPECT_EQ(dragonEmperorLegendMod().getDragonEmperorRoleSectionData(4)["SectionId"], 2);
    requests.worshipDragonEmperor();
    agree(21402, R"({"AwardList":[[3,1,5]]})");
    EXPECT_EQ(itemMod().getItemNum(3, 1), 5);
    // The ranking names somebody and the worship has used up the flag from the first reply, so
    // both ways to worship are closed.
    EXPECT_FALSE(line.getDragonEmperorWorshipAble());
    EXPECT_NE(sceneManager().current(), "scene.dragonEmperor.dragonEmperorMainScene");

    requests.enterDragonEmperorMainScene([this] { ++calls; }, true);
    // An empty reply must also wipe the rankings of the first visit. If they stayed, the worship
    // would still be forbidden.
    agree(21401, "{}");
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(line.getDragonEmperorWorshipAble()) << "no rankings came";
    EXPECT_EQ(sceneManager().current(), "scene.dragonEmperor.dragonEmperorMainScene");
    notes.clear();
}

TEST_F(DragonEmperorRequestModTest, ARecruitBecomesADragonEmperor) {
    Heard heard{"event_minister_break_success", "minister_show_update", "set_dragon_emperor_red"};
    // The power of minister 5, whom the player does not have, is in the reply to show that it does
    // no harm to the update of 4.
    const Value raised = agreed(R"({"DragonEmperor":{"MinisterId":4,"Lv":0},"MinisterBadgeDict":{"1":11},
        "MinisterPower":[{"CfgId":4,"FightPower":9},{"CfgId":5,"FightPower":9}],"RemainItemList":[[50,1,3]],
        "MinisterAttribute":[{"CfgId":4,"Attribute":[{"Base":8},{},{},{}]}],"CurrentCostume":{"12":1},"BackgroundId":23,
        "Costume":{"CostumeType":1,"CostumeId":12,"CostumeLv":1}})");
    // Counts the call just when ShowBottom is set. The reply does not have that field, so the
    // client must add it before it runs the callback.
    requests.recruitOrStrengthenDragonEmperor(4, false, [this](const Value& got) { calls += bool(got["ShowBottom"]); });
    EXPECT_EQ(answer(21411, raised)["ParagonCheck"], 1);
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(heard.take().size(), 3u);
    // Level 0 is a recruited dragon emperor; the missing entry is what means that he is not
    // recruited.
    EXPECT_EQ(line.getSingleDragonEmperorData(4)["Lv"], 0);
    EXPECT_EQ(minister()["FightPower"], 9);
    EXPECT_EQ(minister()["BadgeDict"][1], 11);
    // The reply's keys are texts, "12" and "1", but are read with numbers after they are stored.
    EXPECT_EQ(minister()["CurrentCostume"][12], 1);
    EXPECT_EQ(lingSmokePavilionMod().getRoleCostumeData(1, 12)["CostumeLv"], 1);
    EXPECT_EQ(minister()["BackgroundId"], 23);
    EXPECT_EQ(itemMod().getItemNum(50, 1), 3);
    // The first attribute went from 1 to 8.
    EXPECT_EQ(roleMod().getIndicators("Business"), 7);
    requests.recruitOrStrengthenDragonEmperor(4, true);
    // Strengthening replaces the entry of the same minister, so the list still has one.
    agree(21411, R"({"DragonEmperor":{"MinisterId":4,"Lv":1}})");
    EXPECT_EQ(line.getDragonEmperorData().size(), 1);
    EXPECT_EQ(line.getSingleDragonEmperorData(4)["Lv"], 1);
}

TEST_F(DragonEmperorRequestModTest, TheTalentShowdownIsAskedFirst) {
    for (auto [isStrengthening, button] : {std::pair{true, "Strengthen"}, {false, "Activate"}}) {
        requests.recruitOrStrengthenDragonEmperor(4, isStrengthening);
        // The status says success, yet the error code turns the reply into a question: its
        // DragonEmperor must not be stored.
        answer(21411, Value::parse(R"({"Stat":0,"ParagonErrorCode":2,"DragonEmperor":{"MinisterId":4}})"));
        EXPECT_FALSE(line.getSingleDragonEmperorData(4));
        // The dialog needs this time before its button takes a tap. The tap sends the same request
        // again with ParagonCheck 2 instead of 1.
        passTime(300);
        tapText(button);
        // The refusal keeps minister 4 unrecruited, so the second round starts from the same
        // state, and each round leaves one toast.
        EXPECT_EQ(answer(21411, {{"Stat", 1}, {"Info", "no"}})["ParagonCheck"], 2);
    }
    EXPECT_EQ(toasts().size(), 2u);
}

TEST_F(DragonEmperorRequestModTest, ASkillRises) {
    // Returns the reply after it was handled, so that the mark the client adds to it can be
    // checked.
    const auto raise = [this](int skill, const char* fields) {
        requests.unlockOrUpgradeDragonEmperorSkill(4, skill);
        const Value risen = agreed(fields);
        answer(21412, risen);
        return risen;
    };
    const Value risen = raise(8, R"({"SkillData":{"MinisterId":4,"SkillId":8,"Lv":1},"DragonEmperor":{"MinisterId":4},
        "FriendSeatLv":2,"FightPower":5,"Attribute":[{"Base":3},{},{},{}],"RoleBuff":{}})");
    EXPECT_TRUE(risen["DontCal"]) << "or the buffs would count twice";
    // The attribute rose from 1 to 3, and that difference is counted once.
    EXPECT_EQ(roleMod().getIndicators("Business"), 2);
    EXPECT_EQ(roleMod().getRoleFriendSeatLv(), 2);
    EXPECT_EQ(minister()["FightPower"], 5);
    EXPECT_FALSE(line.getSingleDragonEmperorData(4)) << "a skill recruits nobody";
    // The same skill replaces its entry, while skill 9 adds one: three rises leave two entries.
    raise(8, R"({"SkillData":{"MinisterId":4,"SkillId":8,"Lv":2}})");
    raise(9, R"({"SkillData":{"MinisterId":4,"SkillId":9,"Lv":1}})");
    EXPECT_EQ(line.getDragonEmperorSkill().size(), 2);
    EXPECT_EQ(line.getSingleDragonEmperorSkillData(4, 8)["Lv"], 2);
}
