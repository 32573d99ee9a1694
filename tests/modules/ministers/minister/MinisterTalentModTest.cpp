/*
 * Checks which talents a minister has, what bonus they give in an event, and which star ministers
 * are marked for it. The fixture fills the static tables, and loginWith then supplies the player's
 * state, so a test can log in again to put minister 12 on another strengthen level. The bonus
 * lookups combine the two: the tables tell at which level a talent opens and what it gives, the
 * login record how far he has come. The last test reaches into the archive as well, where the
 * marks are kept by event.
 */
#include "modules/ministers/minister/MinisterTalentMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/expeditions/crossCeladon/CrossCeladonMod.h"
#include "modules/session/archive/ArchiveMod.h"

namespace {
class MinisterTalentModTest : public ClientTest {
protected:
    MinisterTalentModTest() {
        setTable("TcMinister", R"([{"Id":3,"Name":"Li"},{"Id":12,"Name":"Wu"},{"Id":15,"Name":"Tang"}])");
        // TalentUnlock maps a strengthen level to the talent type that it opens, so "10":6 means
        // type 6 at level 10. Minister 15 has no such map but shares group 6 with 12.
        setTable("TcMinisterGroup", R"([{"MinisterId":3,"GroupId":3,"TalentUnlock":{"4":1}},
            {"MinisterId":12,"GroupId":6,"TalentUnlock":{"10":6,"5":5,"2":1}},{"MinisterId":15,"GroupId":6}])");
        setTable("TcMinisterTalentActivity", R"([
            {"TalentType":5,"MinisterIdList":[3,12],"ActivityType":2024,"Desc":"kiln"},
            {"TalentType":6,"MinisterIdList":[12],"ActivityType":2022,"Desc":"siege"},
            {"TalentType":6,"MinisterIdList":[12],"ActivityType":2028,"Desc":"tower"}])");
        // StrengthenLv is a lower bound that holds until the next row: level 7 falls under row 5
        // and gives 0.07. Type 6 has a single row.
        setTable("TcMinisterTalentActivityBuff", R"([
            {"TalentType":5,"StrengthenLv":1,"AddPercent":0.05},{"TalentType":5,"StrengthenLv":5,"AddPercent":0.07},
            {"TalentType":5,"StrengthenLv":10,"AddPercent":0.2},{"TalentType":6,"StrengthenLv":1,"AddPercent":0.1}])");
    }
    // The level is filed under group 6, the one TcMinisterGroup gives for minister 12. activated
    // is a JSON list of talent types.
    void loginWith(int strengthenLv, const char* activated = "[]") {
        login({{"TbMinister", Value::list({{{"Id", 12}}})}, {"CrossCeladonActivity", {{"ActivityId", 31}}},
            {"TbMinisterGroupData",
                {{"6", {{"StrengthenLv", {{"12", strengthenLv}}}, {"Talent", {{"12", Value::parse(activated)}}}}}}}});
    }
    const MinisterTalentMod& talents = ministerTalentMod();
};
}

TEST_F(MinisterTalentModTest, TalentsComeWithStrengthenLevels) {
    // The order is that of the unlock levels, not that of the map's text. Type -3 at level 0 is
    // not in TalentUnlock; 12 has it and 3 does not.
    EXPECT_TRUE(same(talents.getMinisterTalentList(12), R"([{"TalentType":-3,"UnlockLv":0},
        {"TalentType":1,"UnlockLv":2},{"TalentType":5,"UnlockLv":5},{"TalentType":6,"UnlockLv":10}])"));
    EXPECT_TRUE(same(talents.getMinisterTalentList(3), R"([{"TalentType":1,"UnlockLv":4}])"));
    EXPECT_EQ(talents.getMinisterTalentWithStrengthenLv(12, 5), 5);
    // The search is for the first talent above the given level: after 5 comes type 6 at level 10,
    // after 10 nothing.
    EXPECT_EQ(talents.getMinisterRecentTalent(12, 5)["TalentType"], 6);
    EXPECT_FALSE(talents.getMinisterRecentTalent(12, 10));
    EXPECT_FALSE(talents.getMinisterRecentTalent(12, {}));
}

TEST_F(MinisterTalentModTest, TheBonusOfAStarGrowsWithHim) {
    // Level 0 lies below the first row and gives nothing; 1, 7 and 12 land on rows 1, 5 and 10.
    for (auto [level, bonus] : {std::pair(0, 0.0), {1, 0.05}, {7, 0.07}, {12, 0.2}}) {
        loginWith(level);
        EXPECT_EQ(talents.getStarMinisterTalentAddPercent(12, 5), bonus) << level;
        EXPECT_EQ(talents.getStarMinisterTalentAddPercent(12, 5, {}, 2024), bonus);
        EXPECT_EQ(talents.getStarMinisterTalentAddPercent(12, 5, {}, 2022), 0) << "another event";
        EXPECT_EQ(talents.getStarMinisterTalentAddPercent(3, 5, 12), 0) << "no star";
    }
    // This relies on the login of the last loop turn: at level 12 type 6 is open, and 2028 is one
    // of its events. The 0 is an empty place.
    EXPECT_EQ(talents.getStarMinisterTeamPowerAddNum(Value::list({3, 12, 0}), 2028), 0.1);
    EXPECT_EQ(talents.getStarMinisterTeamPowerAddNum(Value::table(), 2028), 0);
    EXPECT_EQ(talents.getStarMinisterTeamMinisterNameStr(Value::list({0, 12, 0, 15})), "Wu、Tang");
}

TEST_F(MinisterTalentModTest, OneStarRaisesHisTeam) {
    struct Case {
        const char* multipliers;
        double best;
        const char* minister;
    };
    // A multiplier must exceed 1 to count, otherwise the result is 1 with an empty id. In the tie
    // at 1.2 minister 3 wins, the lowest number, although 12 is written first.
    for (const auto& [multipliers, best, minister] : {Case{"{}", 1, ""}, Case{R"({"12":1,"3":0.5})", 1, ""},
             Case{R"({"12":1.2,"3":1.2,"15":1.2})", 1.2, "3"}, Case{R"({"3":1.1,"12":1.3})", 1.3, "12"}}) {
        const auto [multiplier, id] = talents.getStarMinisterBuff(Value::parse(multipliers));
        EXPECT_EQ(multiplier, best) << multipliers;
        EXPECT_EQ(id.text(), minister) << multipliers;
    }
}

TEST_F(MinisterTalentModTest, ATalentTellsWhatItBringsNowAndNext) {
    loginWith(7, "[5]");
    const auto event = talents.getMinisterTalentCfg(12, 5);
    ASSERT_TRUE(event);
    EXPECT_EQ(event->Name, "Celadon Kiln");
    EXPECT_EQ(event->Icon, 52);
    EXPECT_EQ(event->Desc, "The power of Wu rises by 7% in the event.");
    EXPECT_EQ(event->Tips, std::vector<std::string>{"The bonus counts in Celadon Kiln only."});
    ASSERT_TRUE(event->Strength && event->AddPercent);
    // num1 is the present level and num2 the next row, 10. That row's 0.2 appears below as 20 with
    // a dash before it.
    EXPECT_EQ(event->Strength->replaceTxt.find("num1")->second.text, 7);
    EXPECT_EQ(event->Strength->replaceTxt.find("num2")->second.text, 10);
    EXPECT_EQ(event->AddPercent->replaceTxt.find("num2")->second.text, "-20");

    const auto power = talents.getMinisterTalentCfg(12, 6);
    EXPECT_EQ(power->Desc, "Raises the power of every minister in a line-up with Wu.") << "still locked";
    EXPECT_EQ(power->Tips.back(), "Strengthen Wu to Lv.10 to unlock it.");
    EXPECT_FALSE(power->Strength) << "its bonus does not grow";

    // Minister 3 gets no row here, so his talent of type 1 shows the fallback name.
    setTable("TcItemClothes", R"([{"ImageIndexes":"minister","ImgId":12,"Name":"Robe of Wu"}])");
    EXPECT_EQ(talents.getMinisterTalentCfg(12, 1)->Name, "Robe of Wu");
    EXPECT_EQ(talents.getMinisterTalentCfg(3, 1)->Name, "Court Dress");
    EXPECT_FALSE(talents.getMinisterTalentCfg(12, 2)) << "a talent of others";
    loginWith(12);
    EXPECT_FALSE(talents.getMinisterTalentCfg(12, 5)->Strength) << "the last level is reached";
}

TEST_F(MinisterTalentModTest, MarksOfAStarEndWithTheEvent) {
    loginWith(1);
    talents.setCrossCeladonStarMinisterLocalData(12);
    talents.setCrossCeladonStarMinisterLocalData(15);
    EXPECT_TRUE(talents.getCrossCeladonStarMinisterLocalData(12));
    EXPECT_FALSE(talents.getCrossCeladonStarMinisterLocalData(3));
    crossCeladonMod().syncCrossCeladonData({{"ActivityId", 32}});
    EXPECT_FALSE(talents.getCrossCeladonStarMinisterLocalData(12));
    talents.setCrossCeladonStarMinisterLocalData(3);
    // Comparing the whole branch proves that the marks of event 31 are no longer stored, not
    // merely passed over.
    EXPECT_TRUE(same(archiveMod().getLocalData()["StarMinister"], R"({"7":{"32":{"3":true}}})"));
}
