/*
 * Checks the consort roster and what is derived from it: names by form, energy that refills with
 * time, titles, intimacy steps, skills and activities. Most tests log in with a small roster,
 * change a record or the clock, and ask HaremMod again, so answers must follow the current
 * records. The last ones check what outlives a login and how other mods, such as those for red
 * dots and ministers, learn of changes.
 */
#include "modules/family/harem/HaremMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "modules/ministers/minister/MinisterGrowthMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/archive/ArchiveMod.h"
#include "runtime/Switches.h"
#include "tools/time.h"

namespace {
class HaremModTest : public ClientTest {
protected:
    HaremModTest() {
        // The tables are filled without a login; each test logs in with the roster it needs. Eve
        // has no MaleName, and the unlock types differ so that the list of those not yet married
        // can be filtered.
        setTable("TcConcubine", R"([{"Id":1,"Name":"Ann","MaleName":"Tom","Explain":"she","MaleExplain":"he",
                "PowerClass":1,"UnlockType":1},
            {"Id":2,"Name":"Eve","UnlockType":4},{"Id":3,"Name":"Ida","UnlockType":0},
            {"Id":4,"Name":"Fay","UnlockType":5},{"Id":33,"Name":"Joy","UnlockType":1}])");
        setTable("TcConcubineTitle", R"([{"Id":1,"NeedTitleExp":0,"MinisterFullBuff":[4],"PrinceAptitude":[1,2]},
            {"Id":2,"NeedTitleExp":10,"MinisterFullBuff":[6],"NeedAttribute":[1,2,3,4]},
            {"Id":3,"NeedTitleExp":20}])");
        setTable("TcIntimateUnlockStrengthen", R"([
            {"ConcubineId":1,"UnlockLv":1,"IntimateLv":5,"ConcubineAdd":2,"MinisterAdd":1},
            {"ConcubineId":1,"UnlockLv":2,"IntimateLv":9,"ConcubineAdd":3,"MinisterAdd":1}])");
    }
    void loginWith(const char* concubines) { login({{"TbConcubine", Value::parse(concubines)}}); }
    // Reduces rows to their ids, in order, so that a list can be compared at a glance.
    static Value ids(const Value& rows) {
        Value found = Value::table();
        for (Value row : rows.items()) found.push(row["Id"]);
        return found;
    }
    HaremMod& harem = haremMod();
};
}

TEST_F(HaremModTest, TheFormDecidesNamesAndTexts) {
    loginWith(R"([{"CfgId":1,"Sex":1,"FirstReborn":0},{"CfgId":2,"Sex":1}])");
    EXPECT_EQ(harem.getConcubineName(1) + harem.getConcubineExplain(1), "Tomhe");
    EXPECT_EQ(harem.getConcubineName(2), "") << "a man without a name";
    // An empty form changes nothing, and FirstReborn stays 0. The real change to 0 below sets it
    // to 1.
    harem.setConcubineSex(1, {});
    EXPECT_EQ(harem.getFirstReborn(1), 0);
    harem.setConcubineSex(1, 0);
    EXPECT_EQ(harem.getConcubineName(1) + harem.getConcubineExplain(1), "Annshe");
    EXPECT_EQ(harem.getFirstReborn(1), 1);
    // The numbers run the opposite way here: a stored Sex of 1 gives the male texts, but as an
    // argument 0 asks for the man, just as getConcubineSex returns 0 for one.
    EXPECT_EQ(harem.getConcubineName(1, 0), "Tom");
}

TEST_F(HaremModTest, WhoHasNotJoinedIsAManOnlyWhereMenAreOpenAndHeHasAName) {
    switches().ISOVERSEASVS = true;
    struct Case {
        int isNewHarem, isOpen, sex;
        bool isMan;
    };
    // The first case meets all conditions, and each of the others breaks one: the new harem, the
    // opening for men, or the player's own sex. Consort 2 stays a woman throughout for want of a
    // male name.
    for (const auto& [isNewHarem, isOpen, sex, isMan] :
        {Case{1, 1, 0, true}, Case{0, 1, 0, false}, Case{1, 0, 0, false}, Case{1, 1, 1, false}}) {
        login({{"IsAccessToMaleConcubine", isOpen},
            {"TbRole", {{"Rid", 7}, {"Sex", sex}, {"IsAccessToNewHarem", isNewHarem}}}});
        EXPECT_EQ(harem.getBoyConcubine(1), isMan);
        EXPECT_EQ(harem.getConcubineSex(1), isMan ? 0 : 1);
        EXPECT_FALSE(harem.getBoyConcubine(2));
    }
}

TEST_F(HaremModTest, EnergyRefillsWithTime) {
    setTable("ConfigEnvSet", R"({"EmperorEnergyCooldown":1800})");
    // late is how long ago the next point was due; a negative value lies ahead.
    struct Case {
        int remaining, late, left, next;    // seconds from now; 0: full
    };
    // A point due 3601 ago gives 1 at once and 2 more for two periods of 1800. One second of the
    // next has passed, so 0 becomes 3 and 1799 remain. A point due exactly now is not yet counted,
    // and 5400 cannot lift 4 above the maximum of 5.
    for (const auto& [remaining, late, left, next] :
        {Case{3, 1, 4, 1799}, Case{3, 0, 3, 0}, Case{4, 5400, 5, 0}, Case{0, 3601, 3, 1799}, Case{3, -60, 3, 60}}) {
        login();
        const std::int64_t now = dataMod().getNowTime();
        harem.setVigorData({{"Remaining", remaining}, {"MaxRounds", 5}, {"ChargeAt", secToDate(now - late)}});
        const Value energy = harem.getInitVigorData();
        EXPECT_EQ(energy["Remaining"], left) << late;
        // Full energy has no ChargeAt, and InitTime is then simply now.
        EXPECT_EQ(energy["ChargeAt"], left == 5 ? Value() : Value(now + next)) << late;
        EXPECT_EQ(energy["InitTime"], now + next) << late;
    }
    harem.setVigorData({{"Remaining", 3}, {"MaxRounds", 5}, {"ChargeAt", 1000}});
    // This adds one point without looking at the clock: ChargeAt moves one period, from 1000 to
    // 2800. The second call reaches 5 and removes it, and a third changes nothing.
    harem.updateVigorData();
    EXPECT_EQ(harem.getVigorData()["ChargeAt"], 2800);
    harem.updateVigorData();
    EXPECT_TRUE(same(harem.getVigorData(), R"({"Remaining":5,"MaxRounds":5})"));
    harem.updateVigorData();
    EXPECT_TRUE(same(harem.getVigorData(), R"({"Remaining":5,"MaxRounds":5})"));

    // Without a cooldown there is nothing to divide the elapsed time by, so the energy stays at 3
    // however long ago ChargeAt was.
    setTable("ConfigEnvSet", "{}");
    harem.setVigorData({{"Remaining", 3}, {"MaxRounds", 5}, {"ChargeAt", 1000}});
    EXPECT_EQ(harem.getInitVigorData()["Remaining"], 3) << "no period";
}

TEST_F(HaremModTest, ANewConsortJoinsOnceWithHerBuffsAndTitle) {
    login();
    Heard heard{"harem_add_new"};
    const Value award = Value::parse(R"({"CfgId":2,"Title":2,"RoleBuff":{"21":[5,10]}})");
    harem.addNewConcubine(award);
    EXPECT_EQ(heard.take().size(), 1u);
    EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], 5.0);
    // The 6 is MinisterFullBuff of title 2, which the award brought along.
    EXPECT_EQ(ministerAttributeMod().ministerConcubineTitleAdd(), 6);
    EXPECT_EQ(dataMod().getRoleData("TbConcubine").size(), 1) << "the login data lacked the roster";

    // Text stands where a table is expected. Adding the same consort again sends no event and
    // makes no second row, but the mark is still written, which replaces the damaged entry with a
    // proper one.
    archiveMod().getLocalData().set("haremFightConcubineRed", {{"7", "damaged"}});
    harem.addNewConcubine(award);
    EXPECT_EQ(heard.take().size(), 0u);
    EXPECT_EQ(harem.getConcubineList().size(), 1);
    EXPECT_TRUE(same(archiveMod().getLocalData()["haremFightConcubineRed"], R"({"7":{"2":true}})"));
    // An empty award must not create a record without an id.
    harem.addNewConcubine({});
    EXPECT_EQ(harem.getConcubineList().size(), 1);
}

TEST_F(HaremModTest, TheRosterIsCountedAndWalked) {
    loginWith(R"([{"CfgId":2,"IntimateLv":3,"Intimate":7},{"CfgId":1},{"CfgId":33,"IntimateLv":4}])");
    EXPECT_EQ(harem.getEmperorConcubineNum(), 2);
    EXPECT_EQ(harem.getTotalIntimate(), 7);
    EXPECT_EQ(harem.getConcubineIntimateMax(), 4);
    // The walk follows the roster as it was sent, 2, 1, 33, not the ids.
    EXPECT_EQ(harem.getConcubineIndexId(1, HaremMod::previous), 2);
    EXPECT_EQ(harem.getConcubineIndexId(1, HaremMod::next), 33);
    // The walk does not wrap round: 2 has none before it and 33 none after. An unknown direction
    // or consort gives nothing as well.
    for (auto [id, direction] : {std::pair(2, 1), {33, 2}, {1, 3}, {9, 2}})
        EXPECT_FALSE(harem.getConcubineIndexId(id, direction));
    EXPECT_TRUE(same(ids(harem.getNotMarryConcubineList()), "[]"));
    // The switch lets in Fay with UnlockType 5. Ida with UnlockType 0 stays out even then.
    switches().i18n.set("ACADEMY_NOT_UNLOCK_SHOW_99", true);
    EXPECT_TRUE(same(ids(harem.getNotMarryConcubineList()), "[4]"));
    setTable("TcConcubineIntimateLev", R"([{"Lv":1,"NeedValue":10},{"Lv":2,"NeedValue":20}])");
    // The sum is 10 + 20 + 100 for the levels and 7 for the intimacy already gathered. With 1 as
    // second argument it is 10 + 7.
    EXPECT_EQ(harem.getConcubineTotalIntimateExp(2), 137) << "a level without a row needs 100";
    EXPECT_EQ(harem.getConcubineTotalIntimateExp(2, 1), 17);
}

TEST_F(HaremModTest, TitlesLightUpUnlessTheNextIsTheQueens) {
    struct Case {
        const char* concubine;
        bool canRise;
    };
    // Exactly 10 is enough and 9 is not. From title 2 the next is the queen's, so even 99 lights
    // nothing, and title 3 has none above it.
    for (const auto& [concubine, canRise] :
        {Case{R"([{"CfgId":1,"Title":1,"TitleExp":10}])", true}, Case{R"([{"CfgId":1,"Title":1,"TitleExp":9}])", false},
            Case{R"([{"CfgId":1,"Title":2,"TitleExp":99}])", false}, Case{R"([{"CfgId":1,"Title":3}])", false}}) {
        loginWith(concubine);
        EXPECT_EQ(harem.getCanUpgradeTitleFlag(), canRise) << concubine;
    }
    // The parts are the minister buff, the sum of the aptitudes 1 + 2, the needed attributes, and
    // the experience for the next title. Missing fields count as 0, as does the experience at the
    // top title.
    EXPECT_TRUE(same(harem.getConcubineTitleAtt(1), "[4,3,[0,0,0,0],10]"));
    EXPECT_TRUE(same(harem.getConcubineTitleAtt(2), "[6,0,[1,2,3,4],20]"));
    EXPECT_TRUE(same(harem.getConcubineTitleAtt(3), "[0,0,[0,0,0,0],0]"));
}

TEST_F(HaremModTest, AQueenStaysUntilMidnight) {
    loginWith(R"([{"CfgId":1,"Title":2}])");
    EXPECT_EQ(harem.getUpgradeQueenFlag(), HaremMod::nobody);
    // The title alone, without a LastQueenTime, does not protect the queen.
    harem.getConcubineInfo(1).set("Title", 3);
    EXPECT_EQ(harem.getUpgradeQueenFlag(), HaremMod::replaceable);
    roleMod().updateRoleInfo("LastQueenTime", "2026-05-01 18:30:00");
    // Protection ends with the calendar day and not 24 hours after 18:30; one second later she can
    // be replaced.
    setNow("2026-05-01 23:59:59");
    EXPECT_EQ(harem.getUpgradeQueenFlag(), HaremMod::untilMidnight);
    setNow("2026-05-02 00:00:00");
    EXPECT_EQ(harem.getUpgradeQueenFlag(), HaremMod::replaceable);
}

TEST_F(HaremModTest, IntimacyUnlocksStepsAndSkills) {
    // UnlockSkill opens the second skill at intimacy 6, and its first level costs 50 force. The
    // first skill has a single row and is already at that level.
    setTable("TcPower", R"([{"PowerClass":1,"SkillList":[{"SType":7},{"SType":8}],"UnlockSkill":[1,6]}])");
    setTable("TcPowerSkillLev", R"({"7":[{"Lv":1,"ForceCost":1}],"8":[{"Lv":1,"ForceCost":50}]})");
    loginWith(R"([{"CfgId":1,"IntimateLv":5,"SkillLv":[1,0],"Force":50}])");
    EXPECT_FALSE(harem.checkCanUpgradeSkill()) << "the first is at its top, the second locked";
    // Intimacy 5 meets the first step exactly. Once that is unlocked the second needs 9, so the
    // answer turns to no.
    EXPECT_TRUE(harem.canUnlockIntimate(1));
    harem.setIntimateUnlockStrengthen(1, 1);
    EXPECT_FALSE(harem.canUnlockIntimate(1));
    harem.getConcubineInfo(1).set("IntimateLv", 6);
    EXPECT_TRUE(harem.checkCanUpgradeSkill());
    // Force 50 paid the cost exactly; 49 is one short.
    harem.getConcubineInfo(1).set("Force", 49);
    EXPECT_FALSE(harem.checkCanUpgradeSkill());
    EXPECT_FALSE(harem.canUnlockIntimate(9));

    struct Case {
        int unlockLv;
        bool withSums;
        std::int64_t concubineAdd, ministerAdd;
    };
    // With sums, the steps add up to the level asked for: 2 + 3 = 5 and 1 + 1 = 2. A level past
    // the last step, such as 9, gives the total of all steps, and without sums the result here is
    // 0.
    for (const auto& [unlockLv, withSums, concubineAdd, ministerAdd] :
        {Case{0, true, 0, 0}, Case{1, true, 2, 1}, Case{2, true, 5, 2}, Case{2, false, 0, 0}, Case{9, true, 5, 2}}) {
        const auto step = harem.getSingleIntimateUnlockStrengthen(1, unlockLv, withSums);
        EXPECT_EQ(std::pair(step.concubineAdd, step.ministerAdd), std::pair(concubineAdd, ministerAdd)) << unlockLv;
    }
}

TEST_F(HaremModTest, ActivitiesOutliveALoginOfTheSamePlayer) {
    login();
    harem.setConcubineStrengthenLv(1, 3);
    // Setting a level again changes the consort's row instead of adding a second one.
    harem.setConcubineStrengthenLv(1, 4);
    EXPECT_EQ(harem.getConcubineStrengthenLv(1), 4);
    EXPECT_TRUE(same(dataMod().getRoleData("ConcubineStrengthen"), R"([{"ConcubineId":1,"StrengthenLv":4}])"));
    // The key "a" occurs in both activities; the first one wins, so its value is 1 and not 3.
    harem.setTbConcubineActivity(Value::parse(R"([{"ConfigData":[["a",1]]},{"ConfigData":[["b",2],["a",3]]}])"));
    login();
    EXPECT_EQ(harem.getConcubineActivityConfigData("a"), 1);
    EXPECT_EQ(harem.getConcubineActivityConfigData("b"), 2);
    // The activities belong to one player and must not survive the change to another.
    role = 8;
    login();
    EXPECT_FALSE(harem.getTbConcubineActivity()) << "another player's";
}

TEST_F(HaremModTest, OtherFeaturesHearOfHerIntimacyAndTheEnergy) {
    setTable("TcMinister", R"([{"Id":4,"PowerClass":1}])");
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"2":[2,0]})"));
    const RedDotMod& dots = redDotMod();
    login(Value::parse(R"({"TbConcubine":[{"CfgId":1,"IntimateLv":2}],"Emperor":{"Energy":{"Remaining":1}}})"));
    EXPECT_TRUE(dots.getDotFlag("harem_random_favor"));
    // The award arrives through ItemMod and not HaremMod, yet her level rises from 2 to 9, past
    // the 5 that the first step needs.
    itemMod().saveAward({{"ItemType", ITEMTYPE::INTIMATE}, {"ItemId", 1}, {"Count", 1},
        {"Extra", {{"IntimateLv", 9}, {"Intimate", 3}}}});
    EXPECT_TRUE(harem.canUnlockIntimate(1));
    // Reaching the intimacy is not enough: the minister gains nothing until the steps are
    // unlocked. Two steps then give 1 + 1.
    EXPECT_EQ(ministerGrowthMod().getMinisterStrenthenLimit(4), 0);
    harem.setIntimateUnlockStrengthen(1, 2);
    EXPECT_EQ(ministerGrowthMod().getMinisterStrenthenLimit(4), 2) << "the minister of her power class";
    // The dot follows the energy at login: one point lit it above, and none puts it out.
    login(Value::parse(R"({"Emperor":{"Energy":{"Remaining":0}}})"));
    EXPECT_FALSE(dots.getDotFlag("harem_random_favor"));
}
