/*
 * Checks how the destiny and awakening tables shrink while a feature is locked, and how their
 * percentages turn into an attribute's buff. The first test cuts the tables, sees that unlocking
 * alone does not bring rows back, and logs in to restore them, so its steps depend on their order.
 * The second compares two ways to the same share: the buff chain after a login and a direct call
 * of ministerDestinyWakeAdd.
 */
#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "modules/ministers/buff/BuffMod.h"
#include "modules/ministers/destinyAwaken/DestinyAwakenMod.h"
#include "modules/ministers/minister/MinisterMod.h"
#include "modules/session/data/DataMod.h"

namespace {
class DestinyTablesTest : public ClientTest {
protected:
    // What the chain adds to the first attribute, of which only the base is known
    double buffOf(const char* minister) {
        // The record can be const and still take the merge, because const binds the handle and not
        // the table behind it. It comes without a Buff, so the value returned was worked out by
        // the client.
        const Value record = Value::parse(minister);
        record.merge({{"Id", 5}, {"Attribute", Value::list({{{"Base", 300}}})}});
        login({{"TbMinister", Value::list({record})}});
        buffMod().updateBuffData(Value::table());
        return ministerMod().getMinisterInfo(5)["Attribute"][1]["Buff"].number();
    }
    const DestinyAwakenMod& destiny = destinyAwakenMod();
};
}

TEST_F(DestinyTablesTest, LockedLevelsAreGoneForEveryReaderUntilALoginUnlocksThem) {
    const Value levels = Value::table(), awakenings = Value::table();
    for (int level = 1; level <= 500; ++level) levels.push({{"Lv", level}});
    for (int minister : {5, 6})
        for (int level = 0; level <= 12; ++level) awakenings.push({{"MinisterId", minister}, {"Lv", level}});
    setTable("TcMinisterDestinyLv", levels.json().c_str());
    setTable("TcMinisterDestinyWakeLv", awakenings.json().c_str());
    const auto setFeature = [](bool isOn) { cfgManager()["versionUnlock"].set("900002", isOn); };

    // Read once before the lock, so the shorter results below also show that an earlier read does
    // not keep the full table alive.
    EXPECT_EQ(destiny.destinyAwakenLvCfg(5), 12);
    setFeature(false);
    EXPECT_EQ(destiny.destinyLvCfg().size(), 400);
    // A level past the end gets the last row left, here 400 for 450. A minister without rows gives
    // -1, as 0 is a real awakening level.
    EXPECT_EQ(destiny.destinyLvCfg(450)["Lv"], 400);
    EXPECT_EQ(destiny.destinyAwakenLvCfg(5), 8);
    EXPECT_EQ(destiny.destinyAwakenLvCfg(7), -1);
    // The cut took the rows out of the shared table itself, so every reader still sees 400 until
    // the login loads them again.
    setFeature(true);
    EXPECT_EQ(dataMod().getTcData("TcMinisterDestinyLv").size(), 400);
    login();
    EXPECT_EQ(destiny.destinyLvCfg().size(), 500);
    EXPECT_EQ(destiny.destinyLvCfg(450)["Lv"], 450);
    EXPECT_EQ(destiny.destinyAwakenLvCfg(5, 12)["Lv"], 12);
    setFeature(false);
    EXPECT_EQ(destiny.destinyAwakenLvCfg(6), 8);
}

TEST_F(DestinyTablesTest, PercentagesRaiseAnAttribute) {
    setTable("TcMinisterDestinyLv", R"([{"Lv":1,"CumulativeBuffList":[[0,5]]},{"Lv":2,"CumulativeBuffList":[[0,7]]}])");
    setTable("TcMinisterDestinyWakeLv", R"([{"MinisterId":5,"Lv":0,"CumulativeBuffList":[[0,0]]},
        {"MinisterId":5,"Lv":1,"CumulativeBuffList":[[0,3]]}])");
    struct Case {
        const char* minister;
        double share;
    };
    // Both percentages are added and applied to 300: 5 + 3 gives 24. 7 percent of 300 lands a hair
    // above 21 in floating point and is rounded up to 22. Levels of 9 fall back to the last rows,
    // 7 + 3, which gives 30.
    for (const auto& [minister, share] : {Case{R"({"DestinyLv":1,"DestinyWakeLv":1})", 24},
             Case{R"({"DestinyLv":2,"DestinyWakeLv":0})", 22}, Case{R"({"DestinyLv":9,"DestinyWakeLv":9})", 30},
             Case{R"({"DestinyLv":0,"DestinyWakeLv":0})", 0}, Case{"{}", 0}}) {
        EXPECT_EQ(buffOf(minister), share) << minister;
        // The base of 200 and the 100 passed in the call make the same 300, so the share matches
        // the chain's. The fixed parts, 4 + 6, come on top and are also returned alone.
        const Value attribute = {{"Base", 200}, {"Destiny", 4}, {"DestinyWake", 6}};
        EXPECT_EQ(destiny.ministerDestinyWakeAdd({5, attribute, 1, 100}), std::pair(share + 10, 10.0)) << minister;
    }
}
