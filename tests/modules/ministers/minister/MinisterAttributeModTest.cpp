/*
 * Checks how a minister's attributes are put together from base values, ranks, buffs and houses,
 * and how a change of them reaches the national power. The tables say which buff serves which
 * minister, and the login brings the ministers, the buffs and sums that start at zero. New values
 * then arrive directly, through new buffs, or held back until a screen has shown them. The power
 * moves by the difference between the old and the new sums, so the order in which changes arrive
 * matters, and several tests build on the power that their earlier steps left.
 */
#include "modules/ministers/minister/MinisterAttributeMod.h"
#include "ClientTest.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/player/role/RoleMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class MinisterAttributeModTest : public ClientTest {
protected:
    MinisterAttributeModTest() {
        // Minister 5 gets skill buffs through his power class, 30 and 42 get the house buff 401,
        // and 6 has neither. A buff can so be seen to reach one minister and pass by another.
        setTable("TcMinister", R"([{"Id":5,"PowerClass":2,"Aptitude":[{"Base":3},{"Base":1},{"Base":1},{"Base":1}]},
            {"Id":6,"Aptitude":[{"Base":3,"Grow":2},{"Base":1},{"Base":1},{"Base":1}]},
            {"Id":30,"HouseBuffTypeList":[401]},{"Id":42,"HouseBuffTypeList":[401]}])");
        setTable("TcPower", R"([{"PowerClass":2,"SkillBuffList":[21,22,23,24]}])");
        // A title is looked up by its place in this list: title 1 adds 4 and title 2 adds 6, while
        // title 0 adds nothing.
        setTable("TcConcubineTitle", R"([{"MinisterFullBuff":[4]},{"MinisterFullBuff":[6]}])");
    }

    // The ministers 5, 6 and 30 with a base of 101 in each attribute, and these buffs.
    void loginWith(const char* roleBuffs, const char* concubines = "[]") {
        Value ministers = Value::table();
        for (int id : {5, 6, 30}) ministers.push({{"Id", id}, {"FightPower", -id}, {"Attribute", attributes(101)}});
        // With the four sums at zero, the power read later is just what has changed since the
        // login.
        login({{"TbMinister", ministers}, {"TbRoleBuff", Value::parse(roleBuffs)},
            {"TbConcubine", Value::parse(concubines)}, {"TbIndicators", {{"ByMinister", Value::list({0, 0, 0, 0})}}}});
    }
    static Value attributes(int base, int rank = 0) {
        Value list = Value::table();
        // Both values go to all four attributes, so one more in rank is worth 4 in power.
        for (int type = 1; type <= 4; ++type) list.push({{"Base", base}, {"Rank", rank}});
        return list;
    }
    static Value minister(int id) { return ministerMod().getMinisterInfo(id); }
    static std::int64_t power() { return roleMod().getIndicators("Comprehensive"); }

    const MinisterAttributeMod& chain = ministerAttributeMod();
};
}

TEST_F(MinisterAttributeModTest, AnAttributeIsTheSumOfItsParts) {
    login(Value::parse(R"({"TbMinister":[
        {"Id":5,"Attribute":[{"Base":100,"Rank":20,"Buff":5,"Treasure":1},{"Base":1}]},
        {"Id":100,"Attribute":[{"Base":100}]}],"CrownPrince":{"PrinceAttribute":[7,1,0,0]}})"));
    // 100 + 20 + 5 + 1 for the first attribute. The total adds the 1 of the second.
    EXPECT_EQ(chain.getMinisterAttributeWithType(5), 126);
    EXPECT_EQ(chain.getMinisterAttributeTotalAdd(5), 127);
    EXPECT_EQ(chain.getMinisterBooksTotalAdd(5), 1);
    EXPECT_EQ(chain.getMinisterAttributeTotalAdd(100), 108) << "with those of the prince";
    EXPECT_TRUE(same(chain.getAllMinisterBaseAttribute(), "[200,1,0,0]"));
    // Minister 6 is not the player's, so his value comes from the table's aptitude. His aptitude
    // total counts growth too: 3 + 2 + 1 + 1 + 1 = 8.
    EXPECT_EQ(chain.getMinisterAttributeWithType(6), 46) << "a preview: 3 * 12 + 10";
    EXPECT_EQ(chain.getMinisterAptitudeTotalAdd(6), 8);
}

TEST_F(MinisterAttributeModTest, SharesAreRoundedAsTheServerRoundsThem) {
    struct Case {
        const char *what, *buff;
        double share;
    };
    // A flat AddValue is taken as it is, while a percentage that leaves a fraction is rounded up:
    // 10 % of 101 is 10.1 and gives 11. In the second skill case the titles' 10 are part of what
    // the percentage applies to, but are taken off again, as they are no part of the skill's
    // share.
    for (const auto& [what, buff, share] : {Case{"medal", R"([{"BuffType":7,"AddValue":10,"AddPercent":0}])", 10},
             Case{"medal", R"([{"BuffType":7,"AddValue":0,"AddPercent":10}])", 11}, Case{"medal", "[]", 0},
             Case{"skill", R"([{"BuffType":21,"AddValue":10,"AddPercent":0}])", 10},
             Case{"skill", R"([{"BuffType":21,"AddValue":9,"AddPercent":10}])", 21},    // (101 + 9 + 10) * 1.1 - 111
             Case{"halo", R"([{"BuffType":401,"AddValue":0,"AddPercent":7}])", 8}}) {
        loginWith(buff, R"([{"Title":1},{"Title":2},{"Title":0}])");
        const double result = std::string("medal") == what ? chain.ministerMedalAdd(5, 1)
                              : std::string("skill") == what
                                  ? chain.ministerHaremAdd(5, 1).first
                                  : chain.ministerHaloAdd({30, minister(30)["Attribute"][1]}).first;
        EXPECT_EQ(result, share) << what << " " << buff;
    }
    EXPECT_EQ(chain.ministerConcubineTitleAdd(), 10);
    EXPECT_EQ(chain.ministerMansionAdd({5, {{"Base", 280}}, 1, 20, 7}), 22) << "0.07 * 300 is a little above 21";
    // The fourth value is added to the base before the percentage is taken: 8 % of 900 + 100.
    EXPECT_EQ(chain.ministerDestinyAdd({5, {{"Base", 900}}, 1, 100, 8}), 80);
    EXPECT_EQ(chain.ministerMansionAdd({7, {{"Base", 280}}, 1, 20, 7}), 0) << "unknown to the tables";
}

TEST_F(MinisterAttributeModTest, AHaloIsWhatMansionAndDestinyLeaveOfAMinistersOwnBuff) {
    loginWith(R"([{"BuffType":401,"AddValue":0,"AddPercent":10}])");
    const Value attribute = {{"Base", 1000}};
    // The mansion's and destiny's 4 % are taken off the buff's 10 %, and the remaining 6 % of 1000
    // are 60. Minister 5 has no house buff in the tables and gets nothing.
    EXPECT_EQ(chain.ministerHaloAdd({30, attribute, 1, 0, 4}), std::pair(60.0, 0));
    EXPECT_EQ(chain.ministerHaloAdd({42, attribute, 1, 0, 9.7}), std::pair(3.0, 1)) << "10 - 9.7 is a little above 0.3";
    EXPECT_EQ(chain.ministerHaloAdd({5, attribute, 1, 0, 4}), std::pair(0.0, 0));
}

TEST_F(MinisterAttributeModTest, OccupiedHousesServeTheOwnerOfTheirMansion) {
    setTable("TcMinisterHouseLv", R"([{"HouseId":1,"Lv":1,"BuffList":[[1,2],[1,0],[1,0],[1,1]]},
        {"HouseId":1,"Lv":2,"BuffList":[[1,4],[1,0],[1,0],[1,1]]}])");
    setTable("TcMinisterHouseRank", R"([{"HouseRank":1,"Ratio":1},{"HouseRank":2,"Ratio":1.5}])");
    struct Case {
        const char *house, *buffs;
    };
    // The buff is the value of the house's level times the ratio of its rank: level 2 and rank 2
    // give 4 * 1.5 = 6 and 1 * 1.5 = 1.5. A rank beyond the table takes the last ratio, but a
    // missing rank or an unknown level gives nothing, and so does a house without an occupant.
    for (const auto& [house, buffs] : {Case{R"({"Lv":1,"HouseRank":1,"MinisterCfgId":6})", "[2,0,0,1]"},
             Case{R"({"Lv":2,"HouseRank":2,"MinisterCfgId":0,"IsNpc":1})", "[6,0,0,1.5]"},
             Case{R"({"Lv":2,"HouseRank":9})", "[6,0,0,1.5]"},    // just given to a guest, and beyond the ranks
             Case{R"({"Lv":2,"HouseRank":2,"MinisterCfgId":0,"IsNpc":0})", "[0,0,0,0]"},
             Case{R"({"Lv":2,"MinisterCfgId":6})", "[0,0,0,0]"},    // without a rank
             Case{R"({"Lv":3,"HouseRank":2,"MinisterCfgId":6})", "[0,0,0,0]"}}) {
        const Value row = Value::parse(house);
        row.merge({{"BuildingId", 70}, {"HouseId", 1}});
        // The building links the house to minister 5. He gets the buff even where minister 6 lives
        // in the house, and 6 gets none.
        login({{"TbMinister", Value::list({{{"Id", 5}, {"Attribute", attributes(100)}}})},
            {"TbMinisterHouse", Value::list({row})},
            {"TbMinisterBuilding", Value::list({{{"BuildingId", 70}, {"MinisterCfgId", 5}}})}});
        EXPECT_TRUE(same(chain.getMinisterMansionBuff(5), buffs)) << house;
        EXPECT_TRUE(same(chain.getMinisterMansionBuff(6), "[0,0,0,0]"));
        // An empty set of buffs is enough to have the ministers' attributes worked out again, now
        // with the houses.
        buffMod().updateBuffData(Value::table());
        EXPECT_EQ(minister(5)["Attribute"][1]["Buff"], chain.getMinisterMansionBuff(5)[1]) << "percent of 100";
    }
}

TEST_F(MinisterAttributeModTest, NewBuffsChangeEveryMinister) {
    loginWith("[]", R"([{"Title":1}])");
    // Each entry is a flat value and a percentage. For minister 5 the 10 % are taken of 101 + 4,
    // and 10.5 becomes 11.
    buffMod().updateBuffData(Value::parse(R"({"21":[0,10],"401":[0,20],"8":[3,0]})"));
    EXPECT_EQ(minister(5)["Attribute"][1]["Buff"], 4 + 11) << "the consorts' titles and skills";
    EXPECT_EQ(minister(6)["Attribute"][1]["Buff"], 4);
    EXPECT_EQ(minister(30)["Attribute"][1]["Buff"], 4 + 21) << "20 % of 105";
    // Only the new shares are added to the sum, not the titles' 4.
    EXPECT_EQ(roleMod().getIndicators("Business"), 11 + 21);
    EXPECT_EQ(roleMod().getIndicators("Agricultural"), 3 * 3) << "medals count for the power only";

    // Minister 30 takes the attributes of the reply as they are, while minister 5 is worked out
    // from the buffs: 20 % of 105 is 21. The power stays at the 32 + 9 of the first update,
    // although minister 5 gained more.
    buffMod().updateBuffData(Value::parse(R"({"21":[0,20]})"), 30, Value::parse(R"([{"Buff":70}])"));
    EXPECT_EQ(minister(30)["Attribute"][1]["Buff"], 70);
    EXPECT_EQ(minister(5)["Attribute"][1]["Buff"], 4 + 21);
    EXPECT_EQ(power(), 41) << "a reply that names a minister brings the power with his attributes";
}

TEST_F(MinisterAttributeModTest, AChangeReachesTheNationalPowerOnce) {
    loginWith("[]");
    Heard heard{"role_update_comprehensive"};
    ministerAttributeMod().updateMinisterAttribute(minister(5), attributes(101, 2));
    EXPECT_EQ(power(), 8);
    // 100 + 3 equals 101 + 2, so the record changes but no second event is sent.
    ministerAttributeMod().updateMinisterAttribute(minister(5), attributes(100, 3));
    EXPECT_EQ(heard.take().size(), 1u) << "the sums are the same";
    // Without a minister there is nothing to change, and the power stays.
    ministerAttributeMod().updateMinisterAttribute({}, attributes(100, 9));
    EXPECT_EQ(power(), 8);
    // Minister 5 goes from 103 to 104 and minister 6 from 101 to 102, in four attributes each,
    // which makes 8 more. Minister 77 is not the player's and adds nothing.
    ministerAttributeMod().updateMinisterListAttribute(
        {.ministerList = {{"5", {{"Attribute", attributes(100, 4)}}},
             {"6", {{"Attribute", attributes(101, 1)}, {"FightPower", 9}}},
             {"77", {{"Attribute", attributes(101, 1)}}}}});
    EXPECT_EQ(power(), 16);
    EXPECT_EQ(minister(6)["FightPower"], 9);
    heard.take();
    // A reply without attributes leaves the power alone and sends no event.
    ministerAttributeMod().updateMinisterListAttribute({.ministerList = {{"5", {{"FightPower", 1}}}}});
    EXPECT_TRUE(heard.take().empty());
}

TEST_F(MinisterAttributeModTest, AttributesThatWaitForAShowAreNeverOlderThanTheRecord) {
    loginWith("[]");
    {
        HeldBack shown = ministerAttributeMod().holdMinisterAttribute(minister(5), attributes(101, 1));
        EXPECT_EQ(power(), 0);
        shown.apply();
        EXPECT_EQ(power(), 4);
    }
    // Leaving the scope does not count the applied change a second time.
    EXPECT_EQ(power(), 4);
    HeldBack overtaken = ministerAttributeMod().holdMinisterAttribute(minister(5), attributes(101, 2));
    ministerAttributeMod().updateMinisterAttribute(minister(5), attributes(101, 3));
    // The newer attributes are already in the record, so the older ones change nothing: three
    // ranks in four attributes are 12.
    overtaken.apply();
    EXPECT_EQ(power(), 12);

    HeldBack waiting = ministerAttributeMod().holdMinisterAttribute(minister(5), attributes(101, 4));
    // The new buff arrives while rank 4 is still waiting. Applying must add the 16 of the rank and
    // keep the 5 of the buff.
    buffMod().updateBuffData(Value::parse(R"({"21":[5,0]})"));
    waiting.apply();
    EXPECT_EQ(power(), 16 + 5) << "the new buffs are not taken back";

    HeldBack passedQuietly = ministerAttributeMod().holdMinisterAttribute(minister(6), attributes(101, 1));
    // The quiet change to rank 7 moves no power, so the waiting rank 1 still brings its own 4.
    ministerAttributeMod().replaceQuietly(minister(6), attributes(101, 7));
    passedQuietly.apply();
    EXPECT_EQ(power(), 21 + 4) << "a change that moves no power does not swallow the one before it";

    HeldBack ofOther = ministerAttributeMod().holdMinisterAttribute(minister(5), attributes(101, 9));
    // Another player logs in while the change waits; it belongs to the first player's record and
    // must not reach the new one.
    role = 8;
    loginWith("[]");
    ofOther.apply();
    EXPECT_EQ(power(), 0);
}

TEST_F(MinisterAttributeModTest, TheRosterIsOrderedByValue) {
    login(Value::parse(R"({"TbMinister":[
        {"Id":1,"Aptitude":[{"Base":1}],"Attribute":[{"Base":9}]},
        {"Id":2,"Aptitude":[{"Base":2}],"Attribute":[{"Base":5}]},
        {"Id":3,"Aptitude":[{"Base":2}],"Attribute":[{"Base":7}]}]})"));
    EXPECT_EQ(chain.getMinisterListSortByAtt()[2]["Id"], 3);
    // Ministers 2 and 3 tie at aptitude 2, and 3, with the higher attribute, comes first.
    EXPECT_EQ(chain.getMinisterListSortByPoint()[1]["Id"], 3);
    EXPECT_EQ(ministerMod().getRoster()[3]["Id"], 1);
}
