/*
 * Checks that costume answers reach the ministers, consorts, costumes and items they concern. The
 * fixture logs in with one minister and one consort and keeps hold of the same values, so a test
 * can read every change straight from them. A test sends changeCostume or unlockAndUpgradeCostume,
 * answers it and counts the callbacks in calls. Type 1 addresses a minister and type 2 a consort.
 */
#include "modules/family/lingSmokePavilion/CostumeActionMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/lingSmokePavilion/LingSmokePavilionMod.h"
#include "modules/player/item/ItemMod.h"
#include "runtime/Switches.h"

namespace {
class CostumeActionModTest : public ClientTest {
protected:
    CostumeActionModTest() {
        login({{"TbRoleCostume", Value::parse(R"([{"CostumeId":21,"CostumeType":2,"CostumeLv":3}])")},
            {"TbMinister", Value::list({minister})}, {"TbConcubine", Value::list({consort})}});
    }
    // The login shares these values instead of copying them. They are members because members are
    // initialized before the constructor's body, which puts them into the login data.
    const Value minister = Value::parse(R"({"Id":4,"Attribute":[{"Base":1},{},{},{}],"CurrentCostume":{}})");
    const Value consort = Value::parse(R"({"CfgId":5,"IntimateLv":1,"Intimate":9,"SkillLv":[1]})");
    CostumeActionMod& actions = costumeActionMod();
    int calls = 0;
    const Reply count = [this](const Value&) { ++calls; };
};
}

TEST_F(CostumeActionModTest, ACostumeIsPutOnAndTakenOff) {
    actions.changeCostume(2, 21, 5, count);
    EXPECT_EQ(agree(17203, R"({"IsSuccess":1})")["CfgId"], 5);
    // CurrentCostume maps the costume to its level, and the 3 comes from the player's own
    // TbRoleCostume row, as the answer does not tell it.
    EXPECT_EQ(consort["CurrentCostume"]["21"], 3);
    actions.changeCostume(2, 0, 5, count);
    // An answer with IsSuccess 0 changes nothing and does not call back, so calls stays at 1.
    agree(17203, R"({"IsSuccess":0})");
    EXPECT_EQ(consort["CurrentCostume"].size(), 1);
    EXPECT_EQ(calls, 1);
    actions.changeCostume(2, 0, 5, count);
    agree(17203, R"({"IsSuccess":1})");
    EXPECT_EQ(consort["CurrentCostume"].size(), 0);
    EXPECT_EQ(calls, 2);
}

TEST_F(CostumeActionModTest, AMinistersAttributesGrowFromTheSecondLevel) {
    itemMod().addItemNum(ITEMTYPE::COSTUME_ITEM, 111, 5);
    Heard heard{"minister_aptitudeOrAttribute"};
    actions.unlockAndUpgradeCostume(4, 1, 11, count, {}, true);
    agree(17204, R"({"Costume":{"CostumeLv":1},"RemainItem":[9025,111,4],"AwardList":[
        {"Extra":{"Attribute":[{"Base":7},{},{},{}],"Aptitude":[2,2,2,2],"FightPower":50}}]})");
    // At costume level 1 the Attribute of the answer is left aside and Base stays 1, while
    // FightPower and Aptitude are taken over. From level 2 on, Base becomes 7.
    EXPECT_EQ(minister["Attribute"][1]["Base"], 1);
    EXPECT_EQ(minister["FightPower"], 50);
    EXPECT_EQ(minister["Aptitude"][1], 2);
    EXPECT_EQ(minister["CurrentCostume"].size(), 0);    // he keeps what he wears
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::COSTUME_ITEM, 111), 4);
    EXPECT_EQ(lingSmokePavilionMod().getRoleCostumeData(1, 11)["CostumeLv"], 1);

    actions.unlockAndUpgradeCostume(4, 1, 11, count);
    agree(17204, R"({"Costume":{"CostumeLv":2},"AwardList":[{"Extra":{"Attribute":[{"Base":7},{},{},{}]}}]})");
    EXPECT_EQ(minister["Attribute"][1]["Base"], 7);
    // The second answer has no FightPower, and a missing field must leave the old value alone.
    EXPECT_EQ(minister["FightPower"], 50);
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_EQ(calls, 2);
}

TEST_F(CostumeActionModTest, AConsortGrowsFonderAndWearsIt) {
    actions.unlockAndUpgradeCostume(5, 2, 22, count, {}, true);
    agree(17204, R"({"Costume":{"CostumeLv":1},"SkillLv":[2],
        "AwardList":[{"Extra":{"IntimateLv":6,"AddIntimate":5}}]})");
    // IntimateLv is the new total, 1 + 5 = 6, so AddIntimate must not be added again. Intimate is
    // another number and stays 9.
    EXPECT_EQ(consort["IntimateLv"], 6);
    EXPECT_EQ(consort["Intimate"], 9);
    EXPECT_TRUE(same(consort["SkillLv"], "[2]"));
    EXPECT_TRUE(same(consort["CurrentCostume"], R"({"22":1})"));
    EXPECT_EQ(haremMod().getTotalIntimate(), 6);
}

TEST_F(CostumeActionModTest, ARefusalChangesNothing) {
    const auto failed = [this](const Value& reply) {
        // The failure callback runs before the refusal is shown, so no toast may be there yet.
        EXPECT_EQ(toasts().size(), 0u);
        count(reply);
    };
    actions.unlockAndUpgradeCostume(5, 2, 21, {}, failed, true);
    // The refusal carries a CostumeLv of 9 on purpose: with Stat set, nothing of the body may be
    // stored, and level 3 remains.
    answer(17204, Value::parse(R"({"Stat":3,"Info":"Too few","Costume":{"CostumeLv":9}})"));
    EXPECT_EQ(toasts(), std::vector<std::string>{"Too few"});
    EXPECT_EQ(lingSmokePavilionMod().getRoleCostumeData(2, 21)["CostumeLv"], 3);
    EXPECT_FALSE(consort["CurrentCostume"]);
    EXPECT_EQ(calls, 1);
}

TEST_F(CostumeActionModTest, TheCrownPrinceWearsWhatIsMadeForHisSex) {
    switches().i18n.set("OPEN_FEMALE_PRINCE", true);
    cfgManager()["ministerEnvset"].merge(
        Value::parse(R"({"CROWN_MALE_PRINCE_COSTUME_ID_LIST":[1],"CROWN_FEMALE_PRINCE_COSTUME_ID_LIST":[2]})"));
    const Value prince{{"Id", SPEC_MINISTER_ID::PRINCE}};
    // The fixture has already logged in, so the prince's data needs a second login.
    logout();
    login({{"IsFemaleCrownPrince", true}, {"CrownPrince", {{"CrownPrinceSexual", 0}}},
        {"TbMinister", Value::list({prince})}});
    // Costume 2 is on the female list and is put on. Costume 1 is on the male list and comes
    // second, so that it has something to leave in place: she still wears 2.
    for (int costume : {2, 1}) {
        actions.unlockAndUpgradeCostume(SPEC_MINISTER_ID::PRINCE, 1, costume, {}, {}, true);
        agree(17204, R"({"Costume":{"CostumeLv":1}})");
        EXPECT_TRUE(same(prince["CurrentCostume"], R"({"2":1})"));
    }
}
