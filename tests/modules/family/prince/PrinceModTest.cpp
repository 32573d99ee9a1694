/*
 * Logs a player in with handmade heirs and checks what PrinceMod works out from them: who gets
 * seats and lessons, what a birth adds to the player's attributes, when the school's mark lights
 * and how energy returns. The fixture sets the energy rules and one talent row before each test.
 * The energy cases expect the clock to stand at noon.
 */
#include "modules/family/prince/PrinceMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/family/harem/HaremActionMod.h"
#include "modules/player/redDot/RedDotMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
class PrinceModTest : public ClientTest {
protected:
    PrinceModTest() {
        setTable("ConfigEnvSet", R"({"PrinceEnergyCDTime":600,"PrinceEnergyLimit":3})");
        setTable("TcPrinceTalent", R"([{"Id":1,"StudyLevelLimit":10}])");
    }
    // The attribute sums begin at zero, so byAllAtt then holds just what the births added.
    void loginWith(const char* princes, int seats = 0) {
        login({{"TbPrince", Value::parse(princes)}, {"TbPalaceLimit", {{"PrinceSchoolLimit", seats}}},
            {"TbIndicators", Value::parse(R"({"byAllAtt":[0,0,0,0]})")}});
    }
    static std::string ids(const Value& princes) {
        std::string found;
        for (Value prince : princes.items()) found += prince["Id"].text();
        return found;
    }
    PrinceMod& heirs = princeMod();
};
}

TEST_F(PrinceModTest, TheEldestHaveTheSeats) {
    const char* princes = R"([{"Id":4,"Stage":4,"BirthTime":"2026-04-04 00:00:00"},
        {"Id":2,"Stage":5,"BirthTime":"2026-04-02 00:00:00"},{"Id":3,"Stage":3,"BirthTime":"2026-04-03 00:00:00"},
        {"Id":1,"Stage":1,"BirthTime":"2026-04-01 00:00:00"},{"Id":5,"Stage":4,"BirthTime":"2026-04-05 00:00:00"}])";
    struct Case {
        int seats;
        const char *school, *study;
    };
    // Heir 2, at Stage 5, is in neither list, and heir 1, at Stage 1, gets no lessons. Seats are
    // counted after that, for each list by itself: with 2 seats, 1345 becomes 13 and 345 becomes
    // 34. Zero seats mean no limit.
    for (const auto& [seats, school, study] : {Case{2, "13", "34"}, Case{3, "134", "345"}, Case{0, "1345", "345"}}) {
        loginWith(princes, seats);
        EXPECT_EQ(ids(dataMod().getRoleData("TbPrince")), "12345");
        EXPECT_EQ(ids(heirs.getUnInvestiturePrince().first), school);
        EXPECT_EQ(heirs.getUnInvestiturePrince().second, seats);
        EXPECT_EQ(ids(heirs.getStudyPrince()), study);
    }
}

TEST_F(PrinceModTest, ABirthAddsQuietlyToThePower) {
    loginWith("[]");
    Heard heard{"prince_add_new", "role_update_comprehensive"};
    heirs.addNewPrince(Value::parse(R"({"Id":1,"Aptitude":[1,2,3,4]})"));
    // Without a StudyLevel each attribute adds 12 * aptitude + 10, so aptitude 1 gives 22 and
    // aptitude 4 gives 58.
    EXPECT_TRUE(same(roleMod().getIndicators()["byAllAtt"], "[22,34,46,58]"));
    heirs.addNewPrince(Value::parse(R"({"Id":1,"Aptitude":[1,2,3,4]})"));
    // This take covers both births: the repeated Id sends no event, and role_update_comprehensive
    // is not sent even though the first birth raised the attributes.
    EXPECT_EQ(heard.take(), std::vector<std::string>{"prince_add_new"}) << "the second time it is known";
    heirs.addNewPrince(Value::parse(R"({"Id":2,"StudyLevel":3,"Aptitude":[1,0,0,0]})"));
    // Lists count from 1, so this is the first attribute. The repeated birth added nothing to it.
    EXPECT_EQ(roleMod().getIndicators()["byAllAtt"][1], 22 + 23) << "5 * 2 * 0.1 + 12 + 10";
    haremActionMod().bestowFavorOnConcubine(1, 1);
    answer(13103, {{"Stat", 0}, {"Prince", {{"Id", 3}}}});
    EXPECT_EQ(ids(heirs.getTbPrince()), "123") << "the child of a favour";
}

TEST_F(PrinceModTest, AnHeirWhoCanBeTaughtLightsTheSchool) {
    cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(R"({"2":[2,0]})"));
    struct Case {
        const char* prince;
        bool isLit, hasEnergy;
    };
    // Stage 2 needs a point left or a ChargeAt that is past; exactly at noon the energy check
    // already says yes while the mark stays dark. Stage 3 is lit with Special 0 but not with 2.
    // Stage 4 is lit at StudyLevel 11, above its talent's limit of 10, but not if the talent has
    // no row.
    for (const auto& [prince, isLit, hasEnergy] : {
             Case{R"({"Stage":1,"Remaining":1})", false, false},
             Case{R"({"Stage":2,"Remaining":1})", true, true},
             Case{R"({"Stage":2})", false, false},
             Case{R"({"Stage":2,"ChargeAt":"2026-05-01 12:00:00"})", false, true},
             Case{R"({"Stage":2,"ChargeAt":"2026-05-01 11:59:59"})", true, true},
             Case{R"({"Stage":3,"Special":0})", true, false},
             Case{R"({"Stage":3,"Special":2})", false, false},
             Case{R"({"Stage":4,"Talent":1,"StudyLevel":9})", false, false},
             Case{R"({"Stage":4,"Talent":1,"StudyLevel":11})", true, false},
             Case{R"({"Stage":4,"Talent":9,"StudyLevel":11})", false, false},
             Case{R"({"Stage":5,"Remaining":1})", false, true},
         }) {
        loginWith(("[" + std::string(prince) + "]").c_str());
        EXPECT_EQ(heirs.checkIfShowRedPoint(), isLit) << prince;
        EXPECT_EQ(redDotMod().getDotFlag("prince_study"), isLit) << prince;
        EXPECT_EQ(heirs.checkPrinceRemaining(), hasEnergy) << prince;
    }
    loginWith(R"([{"Id":1,"Talent":1,"StudyLevel":10},{"Id":2,"Talent":1,"StudyLevel":11}])");
    EXPECT_TRUE(heirs.judgeCanInvestiture(1));
    EXPECT_FALSE(heirs.judgeCanInvestiture(2));
    EXPECT_FALSE(heirs.judgeCanInvestiture(3));
}

TEST_F(PrinceModTest, EnergyComesBackPointByPoint) {
    login(Value::parse(R"({"TbRoleBuff":[{"BuffType":308,"AddValue":2}]})"));
    EXPECT_EQ(heirs.getEnergyMax(), 5);
    struct Case {
        const char *before, *after;
    };
    // A call gives one point, however long ChargeAt is past, and moves ChargeAt on by 600 seconds,
    // keeping it text or number as it was. A missing Remaining counts as 0. Without ChargeAt
    // nothing comes back, even below the maximum of 3 + 2.
    for (const auto& [before, after] : {Case{R"({"Remaining":4,"ChargeAt":"2026-05-01 11:55:00"})",
                                            R"({"Remaining":5,"ChargeAt":"2026-05-01 12:05:00"})"},
             Case{R"({"ChargeAt":1000})", R"({"Remaining":1,"ChargeAt":1600})"},
             Case{R"({"Remaining":4})", R"({"Remaining":4})"}}) {
        const Value prince = Value::parse(before);
        EXPECT_TRUE(heirs.isNeedRecoverEnergy(prince));
        heirs.recoverEnergy(prince);
        EXPECT_TRUE(same(prince, after));
    }
    EXPECT_FALSE(heirs.isNeedRecoverEnergy({{"Remaining", 5}}));
}

TEST_F(PrinceModTest, ANewRecordKeepsTheAttributesThatItLacks) {
    loginWith(R"([{"Id":1,"Attribute":[1,2,3,4]},{"Id":2}])");
    // The old Attribute is carried over if the new record has none, and zeros are filled in if
    // neither has one. An empty record or an unknown Id changes nothing, and setting a single
    // field that the heir lacks, such as Title, does not add it.
    heirs.setPrinceInfo(1, {{"Id", 1}, {"Name", "Ann"}});
    heirs.setPrinceInfo(2, {{"Id", 2}});
    heirs.setPrinceInfo(2, {});
    heirs.setPrinceInfo(3, {{"Id", 3}});
    heirs.setPrinceSingleInfo(1, "Name", "Eve");
    heirs.setPrinceSingleInfo(1, "Title", 2);
    heirs.setPrinceSingleInfo(3, "Name", "Eve");
    EXPECT_TRUE(
        same(heirs.getTbPrince(), R"([{"Id":1,"Name":"Eve","Attribute":[1,2,3,4]},{"Id":2,"Attribute":[0,0,0,0]}])"));
}

TEST_F(PrinceModTest, TablesTellOfTempersTitlesAndLessons) {
    setTable("TcPrinceTemper", R"([{"Id":5,"Sex":1},{"Id":6,"Sex":0},{"Id":7,"Sex":1}])");
    setTable(
        "TcPrinceTitle", R"([{"Id":1,"MaleTitle":"Prince","FemaleTitle":"Princess"},{"Id":2,"MaleTitle":"Duke"}])");
    setTable("TcPrinceLevel", R"([{"Level":1,"StudyTime":10},{"Level":2,"StudyTime":30}])");
    // The index is the place among the tempers of that sex: 7 follows 5, so 2. One not found there
    // gives 1.
    EXPECT_EQ(heirs.getTcPrinceTemperIndex(7, 1), 2);
    EXPECT_EQ(heirs.getTcPrinceTemperIndex(7, 0), 1);
    EXPECT_EQ(heirs.getTcPrinceTemperIndex(9, 1), 1);
    EXPECT_EQ(heirs.getPrinceTitle(Value::table()), "Prince");
    EXPECT_EQ(heirs.getPrinceTitle({{"Sexual", 0}}), "Princess");
    EXPECT_EQ(heirs.getPrinceTitle({{"Title", 2}}), "Duke");
    // The level's StudyTime is taken off: 50 - 10. A level beyond the table uses the last row: 50
    // - 30.
    EXPECT_EQ(heirs.changeStudyTime(50, 1), 40);
    EXPECT_EQ(heirs.changeStudyTime(50, 9), 20) << "above the last level";
}
