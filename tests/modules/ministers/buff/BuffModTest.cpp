/*
 * Checks how buff totals from logins, replies and awards reach the client's store, and how the
 * ministers' attributes follow from them. An update replaces totals and leaves the difference
 * beside them, and the sums for a minister and the gains of an indicator are read from that same
 * store. Whether a reply also recalculates ministers depends on its action number and flags. Most
 * tests build on the constructor's login; those that need another start log in again.
 */
#include "modules/ministers/buff/BuffMod.h"
#include "ClientTest.h"
#include "enum/ITEMTYPE.h"
#include "modules/player/item/ItemMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class BuffModTest : public ClientTest {
protected:
    // One minister whose attributes have a base of 100 each, and buff 21 of his consorts' skills.
    BuffModTest() {
        // Buff 402 stands in two lists of minister 5 to show that it is counted once. Minister 6
        // has neither class nor lists, so just general buffs can reach him.
        setTable("TcMinister", R"([{"Id":5,"PowerClass":2,"HouseBuffTypeList":[401,402],
            "DestinyBuffTypeList":[402,403],"EquipmentBuffTypeList":[404]},{"Id":6}])");
        setTable("TcPower", R"([{"PowerClass":2,"SkillBuffList":[21,22,23,24]}])");
        // The buff of 14 fits skill 21: (100 + 3) * 1.1 = 113.3, rounded up to 114, less the base
        // of 100.
        login(Value::parse(R"({"TbRoleBuff":[{"BuffType":21,"AddValue":3,"AddPercent":10},
            {"BuffType":7,"AddValue":1,"AddPercent":0}],
            "TbMinister":[{"Id":5,"Attribute":[{"Base":100,"Buff":14},{"Base":100},{"Base":100},{"Base":100}]}]})"));
    }
    static Value buffOfMinister() { return dataMod().getRoleData("TbMinister")[1]["Attribute"][1]["Buff"]; }
    // Dispatches the reply directly, so no request has to be under way for it.
    static void reply(const char* json) { eventManager().dispatchEvent("http", Value::parse(json)); }
};
}

TEST_F(BuffModTest, AnUpdateBringsTotalsAndLeavesItsChanges) {
    // The pairs are new totals, not additions: 21 goes from 3 to 5 and shows a change of 2. Buff 9
    // is new, so its whole value is the change, and 7, which isn't named, gets zeros.
    buffMod().updateBuffData(Value::parse(R"({"21":[5,10],"9":[2,4]})"));
    EXPECT_TRUE(same(dataMod().getRoleData("TbRoleBuff"), R"([
        {"BuffType":21,"AddValue":5,"AddPercent":10,"deltaValue":2,"deltaPercent":0},
        {"BuffType":7,"AddValue":1,"AddPercent":0,"deltaValue":0,"deltaPercent":0},
        {"BuffType":9,"AddValue":2,"AddPercent":4,"deltaValue":2,"deltaPercent":4}])"));
    buffMod().updateBuffData(Value::parse(R"({"9":[2,4]})"));
    EXPECT_TRUE(same(
        buffMod().getBuffData(9), R"({"BuffType":9,"AddValue":2,"AddPercent":4,"deltaValue":0,"deltaPercent":0})"));
    EXPECT_EQ(buffMod().getBuffData(21)["deltaValue"], 0) << "a change is that of the last update only";
}

TEST_F(BuffModTest, ABuffThatThePlayerLacksAddsNothing) {
    const Value none = buffMod().getBuffData(300);
    EXPECT_TRUE(same(none, R"({"AddValue":0,"AddPercent":0})"));
    // The answer for a missing buff must be a table of its own. Were it shared or put into the
    // store, this 9 would turn up in the next lookup or the size would grow.
    none.set("AddValue", 9);
    EXPECT_EQ(buffMod().getBuffData(300)["AddValue"], 0);
    EXPECT_EQ(buffMod().getBuffData().size(), 2);
}

TEST_F(BuffModTest, RepliesUpdateTheStoreAndTheMinisters) {
    struct Case {
        const char* reply;
        int value, buff;    // of the store, and in the minister's attribute
    };
    // With 13 and 10 percent the buff becomes 25, from 113 * 1.1 = 124.3 rounded up to 125. Action
    // 11302 leaves store and minister alone, and DontCal spares the minister only. Action 11030
    // brings the minister's finished attributes, so its 70 stands, while under 12000 the
    // calculated 25 wins over the same 70.
    for (const auto& [json, value, buff] : {Case{R"({"ActionId":12000,"RoleBuff":{"21":[13,10]}})", 13, 25},
             Case{R"({"ActionId":11302,"RoleBuff":{"21":[13,10]}})", 3, 14},    // a campaign fight
             Case{R"({"ActionId":12000,"RoleBuff":{"21":[13,10]},"DontCal":true})", 13, 14},
             Case{R"({"ActionId":11030,"RoleBuff":{"21":[13,10]},"MinisterId":5,"Attribute":[{"Buff":70}]})", 13, 70},
             Case{R"({"ActionId":12000,"RoleBuff":{"21":[13,10]},"MinisterId":5,"Attribute":[{"Buff":70}]})", 13, 25},
             Case{R"({"ActionId":12000})", 3, 14}}) {
        // A login for each case puts the store back to 3 and the minister to 14, so no case builds
        // on the one before.
        login(Value::parse(R"({"TbRoleBuff":[{"BuffType":21,"AddValue":3,"AddPercent":10}],
            "TbMinister":[{"Id":5,"Attribute":[{"Base":100,"Buff":14}]}]})"));
        reply(json);
        EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], value) << json;
        EXPECT_EQ(buffOfMinister(), buff) << json;
    }
}

TEST_F(BuffModTest, AwardsBringBuffs) {
    const Value extra = Value::parse(R"({"RoleBuff":{"21":[13,10]}})");
    itemMod().saveAward({{"ItemType", ITEMTYPE::EXP}, {"Extra", extra}});
    EXPECT_EQ(buffMod().getBuffData(21)["AddValue"], 13);
    EXPECT_EQ(buffOfMinister(), 25);
}

TEST_F(BuffModTest, AMinistersBuffsAreThoseOfMedalsSkillsAndHisOwn) {
    EXPECT_TRUE(same(buffMod().getMiniserSelfBuffList(5), "[401,402,403,404]"));
    // Buff 8 gets huge numbers so that it would stand out in any sum it wrongly entered.
    buffMod().updateBuffData(Value::parse(R"({"7":[10,1],"8":[1000,1000],"21":[20,2],"401":[40,4],"403":[80,8]})"));
    struct Case {
        int minister, type;
        double value, percent, deltaValue;
    };
    // Attribute 1 of minister 5 adds buffs 7, 21 and 401: 10 + 20 + 40 = 70, with changes of 10 -
    // 1, 20 - 3 and 40. Attribute 3 has 403 alone. Minister 6 gets buff 7, and 7, who is in no
    // table, gets zeros rather than an error.
    for (const auto& [minister, type, value, percent, deltaValue] :
        {Case{5, 1, 70, 7, 9 + 17 + 40}, Case{5, 3, 80, 8, 80}, Case{6, 1, 10, 1, 9}, Case{7, 4, 0, 0, 0}}) {
        const auto sum = buffMod().getMinisterBuffInfo(minister, type);
        EXPECT_EQ(sum.AddValue, value) << minister << " " << type;
        EXPECT_EQ(sum.AddPercent, percent) << minister << " " << type;
        EXPECT_EQ(sum.deltaValue, deltaValue) << minister << " " << type;
    }
    // The server may have sent other tables for the next login.
    setTable("TcMinister", R"([{"Id":5,"HouseBuffTypeList":[501]}])");
    login();
    EXPECT_TRUE(same(buffMod().getMiniserSelfBuffList(5), "[501]"));
}

TEST_F(BuffModTest, GainsRaiseTheirIndicator) {
    login(Value::parse(
        R"({"TbIndicators":{"Military":99.5},"TbRoleBuff":[{"BuffType":201,"AddValue":0.5,"AddPercent":1}]})"));
    // The gain is the raised indicator itself and not the increase: (99.5 + 0.5) * 1.01 = 101. For
    // 203, which the player lacks, it is 0.
    EXPECT_DOUBLE_EQ(buffMod().getBuffDataGain(201), 101);
    EXPECT_EQ(buffMod().getBuffDataGain(203), 0);
}
