/*
 * Plays the server for the crown prince's mansion: a login gives the starting record, a call on
 * the mansion sends a request, and the answer to it changes what the mansion, the role data, the
 * minister and the items then report. The crown prince exists both as a record of his own and as a
 * minister, so many cases check that the two agree, also when the minister is absent or comes
 * later. The study case expects the clock to stand at noon.
 */
#include "modules/family/princeMansion/PrinceMansionMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/SPEC_MINISTER_ID.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/ministers/minister/MinisterCfgMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"
#include "runtime/Switches.h"

namespace {
class PrinceMansionModTest : public ClientTest {
protected:
    // The minister starts with one SkillPoint, so that an award has something to add to. Without
    // him the list is empty, and the crown prince's record has to do alone.
    void loginWith(const char* crownPrince, bool hasMinister = true) {
        const Value minister{{"Id", SPEC_MINISTER_ID::PRINCE}, {"SkillPoint", 1}};
        login({{"CrownPrince", Value::parse(crownPrince)},
            {"TbMinister", hasMinister ? Value::list({minister}) : Value::table()}});
    }
    static Value minister() { return ministerMod().getMinisterInfo(SPEC_MINISTER_ID::PRINCE); }
    PrinceMansionMod& mansion = princeMansionMod();
};
}

TEST_F(PrinceMansionModTest, TheMarkFollowsTheCrownPrinceOrElseTheServer) {
    setTable("ConfigEnvSet", R"({"CrownPrinceStudyTime":2})");
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"2":[2,0],"11":[2,0]})"));
    struct Case {
        const char* prince;
        bool isLit;
    };
    // States 1 and 3 light the mark and a missing State does not. In State 2 more than the 2 hours
    // of CrownPrinceStudyTime must have gone by: a lesson at 10:00:00 is not yet enough at noon,
    // one at 09:59:59 is. Without a PrinceId the State is not looked at.
    for (const auto& [prince, isLit] : {
             Case{R"({"PrinceId":1,"State":1})", true},
             Case{R"({"PrinceId":1,"State":3})", true},
             Case{R"({"PrinceId":1})", false},
             Case{R"({"PrinceId":1,"State":2,"LastStudyTime":"2026-05-01 10:00:00"})", false},
             Case{R"({"PrinceId":1,"State":2,"LastStudyTime":"2026-05-01 09:59:59"})", true},
             Case{R"({"State":1})", false},
         }) {
        loginWith(prince);
        EXPECT_EQ(mansion.getPrinceMansionRed(), isLit) << prince;
        EXPECT_EQ(redDotMod().getDotFlag("prince_mansion"), isLit) << prince;
    }
    loginWith(R"({"PrinceId":1})");
    // The true handed in is kept although a crown prince overrules it for now. It decides the
    // result once the null update below has removed him.
    EXPECT_FALSE(mansion.getPrinceMansionRed(true));
    mansion.updateCrownPrinceData(Value());
    EXPECT_TRUE(mansion.getPrinceMansionRed()) << "what was told meanwhile counts";
    mansion.enterPrinceMansion();
    answer(15601, {{"Stat", 0}, {"HavePrince", true}, {"CrownPrince", Value::table()}});
    EXPECT_TRUE(mansion.getPrinceMansionRed()) << "the login had told of no heir";
}

TEST_F(PrinceMansionModTest, TheSexOfACrownPrinceIsKnown) {
    EXPECT_FALSE(mansion.getCrownPrinceSexual());
    EXPECT_EQ(mansion.getPrinceAdd(), 0);
    loginWith(R"({"PrinceAttribute":[1,2,3,4]})");
    // A record that does not tell the sex counts as male, 1. Before the login there was no record,
    // which gave false.
    EXPECT_EQ(mansion.getCrownPrinceSexual(), 1);
    EXPECT_EQ(mansion.getPrinceAdd(), 10);

    cfgManager()["ministerEnvset"].merge(
        Value::parse(R"({"CROWN_MALE_PRINCE_COSTUME_ID_LIST":[1,2],"CROWN_FEMALE_PRINCE_COSTUME_ID_LIST":[2,3]})"));
    EXPECT_EQ(mansion.checkCostumeIdSexualType(1), 1);
    // Costume 2 is in both lists and the female one wins. A costume in neither gives the boolean
    // false, to be told apart from the number 0 for female.
    EXPECT_EQ(mansion.checkCostumeIdSexualType(2), 0);
    EXPECT_EQ(mansion.checkCostumeIdSexualType(4), Value(false));
}

TEST_F(PrinceMansionModTest, AWomanCanBeCrownedWhereEverythingAllowsIt) {
    const std::string feature = std::to_string(VERSION_UNLOCK_FREATURE::PRINCE::FEMALE_PRINCE);
    // Pass 0 leaves all three conditions open, and each later pass closes just one, so that none
    // of them can be left out of the check unnoticed.
    for (int closed = 0; closed <= 3; ++closed) {
        cfgManager()["versionUnlock"].set(feature, closed != 1);
        switches().i18n.set("OPEN_FEMALE_PRINCE", closed != 2);
        login({{"IsFemaleCrownPrince", closed != 3}});
        EXPECT_EQ(mansion.checkIsOpenFemalePrince(), closed == 0) << closed;
        // The permission came with the login and must go with it, even where the configuration and
        // the switch still allow it.
        logout();
        EXPECT_FALSE(mansion.checkIsOpenFemalePrince());
    }
}

TEST_F(PrinceMansionModTest, TheMinisterIsNamedByTheSexOfTheCrownPrince) {
    setTable("TcMinister", R"([{"Id":100,"Name":"Heir"}])");
    switches().i18n.set("OPEN_FEMALE_PRINCE", true);
    struct Case {
        bool isOpen;
        int sex;
        const char* name;
    };
    // The sex decides the name where female crown princes are open; otherwise the table's own name
    // stands. The closed case comes last, so a name written into the table by the earlier ones
    // would be noticed.
    for (const auto& [isOpen, sex, name] :
        {Case{true, 0, "Crown Princess"}, Case{true, 1, "Crown Prince"}, Case{false, 0, "Heir"}}) {
        login({{"IsFemaleCrownPrince", isOpen}, {"CrownPrince", {{"CrownPrinceSexual", sex}}}});
        EXPECT_EQ(ministerCfgMod().getMinisterCfg(SPEC_MINISTER_ID::PRINCE)["Name"], name);
    }
}

TEST_F(PrinceMansionModTest, TheMinisterHasTheAttributesOfWhoeverIsCrowned) {
    loginWith("{}");
    const Value crowned = Value::parse(R"({"Stat":0,"CrownPrince":{"PrinceId":5,"PrinceAttribute":[1,1,1,1]}})");
    mansion.sucessPrince(5);
    // The helper returns the request that was sent, which shows here that the chosen heir's Id
    // went out.
    EXPECT_EQ(answer(15603, crowned)["PrinceId"], 5);
    EXPECT_TRUE(same(minister()["PrinceAttribute"], "[1,1,1,1]"));
    mansion.princeTeach();
    answer(15605, Value::parse(R"({"Stat":0,"CrownPrince":{"PrinceId":5,"PrinceAttribute":[2,1,1,1]}})"));
    EXPECT_TRUE(same(minister()["PrinceAttribute"], "[2,1,1,1]"));
    mansion.getLearnAward();
    answer(15606, Value::parse(R"({"Stat":0,"AwardList":[[1,1,30]]})"));
    EXPECT_EQ(minister()["SkillPoint"], 31);

    loginWith("{}", false);
    mansion.sucessPrince(5);
    answer(15603, crowned);
    // There was no minister to update when the crowning was answered, so the attributes have to be
    // taken from the crown prince's record as the minister is added.
    ministerMod().addNewMinister({{"Id", SPEC_MINISTER_ID::PRINCE}});
    EXPECT_TRUE(same(minister()["PrinceAttribute"], "[1,1,1,1]")) << "he joins after the crowning";
}

TEST_F(PrinceMansionModTest, AVisitThatTellsOfNoCrownPrinceDoesNotBringBackTheFormerOne) {
    loginWith(R"({"PrinceId":5,"PrinceAttribute":[1,1,1,1]})");
    mansion.anotherPrince(6);
    answer(15607, Value::parse(R"({"Stat":0,"CrownPrince":{"PrinceId":6,"PrinceAttribute":[9,9,9,9]}})"));
    mansion.enterPrinceMansion();
    // This reply has no CrownPrince. Falling back on the login's record here would bring back heir
    // 5 and his attributes, so heir 6 must have replaced it everywhere.
    answer(15601, {{"Stat", 0}});
    EXPECT_EQ(mansion.getPrinceMansionData("CrownPrince")["PrinceId"], 6);
    // Adding a different minister must not put older attributes on the crown prince's minister
    // either.
    ministerMod().addNewMinister({{"Id", 1}});
    EXPECT_TRUE(same(minister()["PrinceAttribute"], "[9,9,9,9]"));
}

TEST_F(PrinceMansionModTest, AnotherHeirTakesHisPlace) {
    for (const bool hasMinister : {true, false}) {
        loginWith(R"({"PrinceId":5,"FightPower":7,"CrownPrinceSexual":0})", hasMinister);
        itemMod().updateItemNum(ITEMTYPE::SPECIAL_ITEM, 31, 3);
        const Value reply = Value::parse(R"({"Stat":0,"RecrownImperialEdict":2,"CurrentCostume":{"1":2},
            "CrownPrince":{"PrinceId":6,"MinisterId":100,"FightPower":9,"PrinceAttribute":[1,1,1,1]}})");
        mansion.anotherPrince(6);
        EXPECT_EQ(answer(15607, reply)["CrownPrinceSex"], 0);
        // The old power is written into the reply itself, taken from the crown prince before he is
        // replaced. It must be there also without a minister.
        EXPECT_EQ(reply["princeOldFightPower"], 7);
        EXPECT_EQ(mansion.getPrinceMansionData("CrownPrince")["PrinceId"], 6);
        // RecrownImperialEdict is the number left, not the number spent: taking 2 from 3 would
        // leave 1.
        EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 31), 2);
        if (!hasMinister) continue;
        EXPECT_EQ(minister()["FightPower"], 9);
        EXPECT_EQ(minister()["CurrentCostume"]["1"], 2);
    }
}

TEST_F(PrinceMansionModTest, TheMansionOffersHeirsAndTakesNames) {
    loginWith(R"({"PrinceId":5,"Name":"Tom"})");
    mansion.selectPrince();
    answer(15602, Value::parse(R"({"Stat":0,"TopThreeMalePrincesList":[1],"TopThreeFemalePrincesList":[2]})"));
    // The reply's keys say Princes where the stored ones say Prince. Lists count from 1.
    EXPECT_EQ(mansion.getPrinceMansionData("TopThreeMalePrinceList")[1], 1);
    EXPECT_EQ(mansion.getPrinceMansionData("TopThreeFemalePrinceList")[1], 2);
    mansion.princeRename("Tim");
    EXPECT_EQ(answer(15604, {{"Stat", 0}, {"GameGold", 5}})["PrinceId"], 5);
    // The reply brings no name, so the one that was asked for is stored once the server agrees.
    // The visit below must not undo it.
    EXPECT_EQ(dataMod().getRoleData("CrownPrince")["Name"], "Tim");
    EXPECT_EQ(roleMod().getResource("Golds"), 5);
    mansion.updateShowPrinceCostumeUnlockAndUpgradeBox();
    mansion.enterPrinceMansion();
    answer(15601, {{"Stat", 0}});
    EXPECT_TRUE(mansion.getShowPrinceCostumeUnlockAndUpgradeBox());
    EXPECT_EQ(mansion.getPrinceMansionData("CrownPrince")["Name"], "Tim");
}
