/*
 * Tests when scenes, systems and ministers open for a player. A scene's condition is an array
 * whose first number selects the kind of progress and whose other numbers are the thresholds; it
 * is compared with the data given at login. An opened scene is remembered until the next login, so
 * tests that need a fresh verdict log in again. The search for the next locked system builds on
 * the same conditions.
 */
#include "modules/player/unlock/UnlockMod.h"
#include "ClientTest.h"
#include "configs/CfgManager.h"

namespace {
class UnlockModTest : public ClientTest {
protected:
    void setConditions(const char* scenes) {
        cfgManager()["envset"].set("SCENE_UNLOCK_CONDITION", Value::parse(scenes));
    }
    // Puts both halves of the state into one text: open or locked, then the number that came with
    // it, or a dash if there is none.
    static std::string state(const UnlockMod::State& state) {
        return (state.first ? "open " : "locked ") + state.second.text("-");
    }
};
}

TEST_F(UnlockModTest, EachConditionAsksForItsOwnProgress) {
    const Value player = Value::parse(R"({"ServerOpeningDate":"2026-05-01","TbRole":{"RoleLv":15,"VipLv":2},
        "TbMinister":[{"Id":1},{"Id":2}],"TbIndicators":{"Comprehensive":500},"TbConcubine":[{"Title":1},{"Title":3}]})");
    struct Case {
        const char *condition, *state, *now = "2026-05-08 00:00:01";
    };
    // A threshold is met when progress equals it: [4,15] opens at level 15. Kind 2 counts
    // ministers and gives no number, and kind 7 takes the highest Title, here 3. Kind 9 wants
    // level and VIP level together but reports the level. Kind 10 adds days since the server
    // opened on May 1: 8 is missed at 2026-05-08 00:00:00 and met a second later. Kind 11 stays
    // locked.
    for (const auto& [condition, expected, now] : {Case{"[2,2]", "open -"}, Case{"[2,3]", "locked -"},
             Case{"[4,15]", "open 15"}, Case{"[4,16]", "locked 16"}, Case{"[5,2]", "open 2"}, Case{"[5,3]", "locked 3"},
             Case{"[6,500]", "open 500"}, Case{"[6,501]", "locked 501"}, Case{"[7,3]", "open 3"},
             Case{"[7,4]", "locked 4"}, Case{"[9,15,2]", "open 15"}, Case{"[9,15,3]", "locked 15"},
             Case{"[9,16,2]", "locked 16"}, Case{"[10,15,2,8]", "open 15"},
             Case{"[10,15,2,8]", "locked 15", "2026-05-08 00:00:00"}, Case{"[11,1]", "locked 1"}}) {
        login(player, now);
        setConditions((R"({"9":)" + std::string(condition) + "}").c_str());
        EXPECT_EQ(state(unlockMod().getSceneUnlockState("9")), expected) << condition;
    }
    // The condition is stored under the text "9", so the number 9 finds none and the scene is
    // locked without a number.
    EXPECT_EQ(state(unlockMod().getSceneUnlockState(9)), "locked -");
}

TEST_F(UnlockModTest, WhatIsOpenStaysOpenUntilTheNextLogin) {
    setConditions(R"({"9":[4,16]})");
    const Value record = {{"RoleLv", 15}};
    login({{"TbRole", record}});
    EXPECT_EQ(state(unlockMod().getSceneUnlockState("9")), "locked 16");
    // The role data shares this record with the test, so set() changes the player's level without
    // another login.
    record.set("RoleLv", 16);
    EXPECT_EQ(state(unlockMod().getSceneUnlockState("9")), "open 16");
    record.set("RoleLv", 15);
    // Level 15 no longer meets 16, but the remembered opening wins, and no number comes with it.
    EXPECT_EQ(state(unlockMod().getSceneUnlockState("9")), "open -");
    login({{"TbRole", record}});
    EXPECT_EQ(state(unlockMod().getSceneUnlockState("9")), "locked 16");
}

TEST_F(UnlockModTest, TheNextSystemIsTheOneOfTheLowestLevel) {
    setConditions(R"({"1":[2,0],"6":[4,9],"5":[4,5],"2":[2,1]})");
    cfgManager()["enum"].set(
        "UNLOCK_SYSTEM", Value::parse(R"([{"ID":1,"ID_KEY":"1","LINK_KEY":"DRILLGROUND","UNLOCK_TYPE":1},
        {"ID":4,"ID_KEY":"6","LINK_KEY":"ALLIANCE","UNLOCK_TYPE":1},{"ID":2,"ID_KEY":"2","LINK_KEY":"HAREM","UNLOCK_TYPE":1},
        {"ID":3,"ID_KEY":"5","LINK_KEY":"TRAVEL","UNLOCK_TYPE":1},{"ID":9,"LINK_KEY":"EXAM","UNLOCK_TYPE":3}])"));
    // System 4 stands before 3 in the enum, yet at level 4 the next is 3, since scene 5 opens at
    // level 5 and scene 6 at 9. At level 9 the one waiting for a minister is left, and with a
    // minister the answer is 0. The entry of UNLOCK_TYPE 3 is never returned.
    for (auto [level, ministers, next] : {std::tuple{4, "[]", 3}, {8, "[]", 4}, {9, "[]", 2}, {9, "[{}]", 0}}) {
        login({{"TbRole", {{"RoleLv", level}}}, {"TbMinister", Value::parse(ministers)}});
        EXPECT_EQ(unlockMod().getLockedSystem().integer(), next) << level;
    }
}

TEST_F(UnlockModTest, MinistersWaitForTheirPointOfTheCampaign) {
    setTable("TcMinister", R"([{"Id":1},{"Id":2,"UnlockCond":{"DungeonProgress":20}}])");
    EXPECT_EQ(unlockMod().getUnLockMinister(20)["Id"], 2);
    // Before minister 2's point the result is false, after it none; the two must stay distinct.
    EXPECT_EQ(unlockMod().getUnLockMinister(10), false);
    EXPECT_TRUE(unlockMod().getUnLockMinister(30).isNone());
}
