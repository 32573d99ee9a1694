/*
 * Checks the cached harem map and the actions that change it. The fixture logs in and opens the
 * map, which takes two answers in a row, 15100 and then 16150 with the palaces. After that each
 * test sends a request through actions, answers it and reads the result from map, but also from
 * the items, the resources and the consorts' own rows, which must agree with the map.
 */
#include "modules/family/haremMapCache/HaremMapCacheMod.h"

#include "ClientTest.h"
#include "configs/CfgManager.h"
#include "enum/ITEMTYPE.h"
#include "enum/VERSION_UNLOCK_FREATURE.h"
#include "modules/family/harem/HaremMod.h"
#include "modules/family/haremMapCache/HaremMapActionMod.h"
#include "modules/player/item/ItemMod.h"
#include "modules/player/role/RoleMod.h"

namespace {
// Consort 11 starts in palace 1, consort 12 in palace 2 and consort 13 in none, so homes() begins
// as "120".
class HaremMapCacheModTest : public ClientTest {
protected:
    HaremMapCacheModTest() {
        login(Value::parse(R"({"TbResources": {"Golds": 100}, "TbPalaceBuildings": [{"PalaceId": 3, "PalaceState": 1}],
            "TbConcubine": [{"CfgId": 11, "PalaceId": 1}, {"CfgId": 12, "PalaceId": 2}, {"CfgId": 13, "PalaceId": 0}]})"));
        actions.gotoHaremMap({});
        agree(15100);
        agree(16150, R"({"PalaceRole": {"CurrentDinnerDress": 6},
            "Palaces": [{"PalaceId": 1, "PalaceState": 2, "ConcubineId": 11, "PalaceCostumeList": [1, 2, 3]},
                {"PalaceId": 2, "PalaceState": 2, "ConcubineId": 12}, {"PalaceId": 5, "PalaceState": 0},
                {"PalaceId": 4, "PalaceState": 1, "BuiltCompleteTime": "2026-05-01 13:00:00"},
                {"PalaceId": 3, "PalaceState": 1, "BuiltCompleteTime": "2026-05-01 11:59:00"}],
            "PartialPalaces": [{"PalaceId": 1, "ChamberId": 1, "ConcubineId": 11}, {"PalaceId": 2, "ChamberId": 1, "ConcubineId": 12}]})");
    }
    static std::string homes() {
        std::string palaces;
        for (const int id : {11, 12, 13}) palaces += haremMod().getConcubineInfo(id)["PalaceId"].text();
        return palaces;
    }

    HaremMapCacheMod& map = haremMapCacheMod();
    HaremMapActionMod& actions = haremMapActionMod();
};
}

TEST_F(HaremMapCacheModTest, TheMapIsTheLastOneSeenByThisPlayer) {
    // Palace 5 is in the answer, but with PalaceState 0, and counts as not there.
    EXPECT_FALSE(map.getHaremBuildingInfo(5));
    // The three costumes of palace 1 count as two.
    EXPECT_EQ(map.getHaremBuildingTotalSkin(), 2);
    // Palace 3 was due at 11:59 and palace 4 is due at 13:00. The earliest wins even when it is
    // overdue, and the time left is then negative rather than cut off at 0.
    EXPECT_EQ(map.getRecentBuildingInfo()->secondsLeft, -60);
    Value dressMeanwhile;
    // The callback runs before the new map is stored, so it still reads dress 6 of the old one;
    // only afterwards is it 2.
    actions.getMyHaremData([&](const Value&) { dressMeanwhile = map.getOthersCurrentDinnerDress(); }, 42, 1);
    agree(16150, R"({"PalaceRole": {"CurrentDinnerDress": 2}, "Palaces": [{"PalaceId": 1, "PalaceState": 1}]})");
    EXPECT_EQ(dressMeanwhile, 6);
    EXPECT_EQ(map.getOthersCurrentDinnerDress(), 2);
    EXPECT_TRUE(map.checkDinnerOpen());
    // Palace 1 is in state 1 here but has no BuiltCompleteTime, so it is not reported as being
    // built.
    EXPECT_FALSE(map.getRecentBuildingInfo());
    role = 8;
    login();
    EXPECT_FALSE(map.checkIsVisitor());
    EXPECT_EQ(map.getPalacesList().size(), 0);
}

TEST_F(HaremMapCacheModTest, ProsperityHasNineLevels) {
    // The bounds belong to the higher level: 999 is level 1 and 1000 is level 2. Below zero there
    // is level 0.
    for (const auto& [prosperity, level] : {std::pair{-1, 0}, {999, 1}, {1000, 2}, {129999, 8}, {130000, 9}}) {
        map.getChooseData().set("Prosperity", prosperity);
        EXPECT_EQ(map.getProsperityLv(), level) << prosperity;
    }
}

TEST_F(HaremMapCacheModTest, WhatIsSwitchedOffIsNotOffered) {
    using namespace VERSION_UNLOCK_FREATURE::HAREM;
    setTable("TcDinnerDress", R"([{"DressId": 1}, {"DressId": 6}])");
    setTable("TcPalaceLevel",
        R"([{"PalaceId": 1, "PalaceLv": 5, "Add": 7}, {"PalaceId": 1, "PalaceLv": 6, "Add": [10, 20, 5]}])");
    // With the features off, dress 6 falls back to 1 and a list of additions counts 0; with them
    // on the list is summed, 10 + 20 + 5 = 35. A plain number such as 7 applies either way.
    for (const bool isOn : {false, true}) {
        for (const int feature : {PALACE_COSTUME, PARTIAL_PALACE}) cfgManager()["versionUnlock"].set(feature, isOn);
        EXPECT_EQ(map.getCurrentDinnerDress(), isOn ? 6 : 1);
        EXPECT_EQ(map.getHaremBuildingLvBuffAdd(1, 6, "Add").integer(), isOn ? 35 : 0);
        EXPECT_EQ(map.getHaremBuildingLvBuffAdd(1, 5, "Add"), 7);
    }
}

TEST_F(HaremMapCacheModTest, FinishingAPalaceReachesTheTasksAndALostRequestUnlocksTheMap) {
    std::string locks;
    const Listener onLock([&](const Value& isLocked) {
        locks += isLocked ? "+" : "-";
        EXPECT_EQ(toasts().size(), 0u) << "a refusal is told once the map is free";
    });
    eventManager().addEventListener("ui_harem_map_set_check_palace_lock_flag", onLock);
    actions.finishBuild(3);
    // An answer without a body stands for a lost request, which must release the lock just as a
    // refusal does, or the map would stay locked.
    answer(16152);
    EXPECT_EQ(locks, "+-");
    actions.finishBuild(3);
    answer(16152, {{"Stat", 1}, {"Info", "Too poor"}});
    EXPECT_EQ(locks, "+-+-");
    eventManager().removeEventListener("ui_harem_map_set_check_palace_lock_flag", onLock);
    Value told;
    actions.finishBuild(3, 1, [&](const Value& reply) { told = reply; });
    agree(16152,
        R"({"PalaceLv": 1, "PalaceState": 2, "RemainGold": 60, "PartialPalace": {"PalaceId": 3, "ChamberId": 1}})");
    // Lists count from 1, so this is the only row of the login.
    EXPECT_EQ(dataMod().getRoleData("TbPalaceBuildings")[1]["PalaceState"], 2);
    EXPECT_EQ(map.getHaremBuildingInfo(3)["PalaceLv"], 1);
    // RemainGold is what is left, not a price to subtract from the 100.
    EXPECT_EQ(roleMod().getResource("Golds"), 60);
    // The answer has no PalaceNum; the callback finds the requested palace added to it.
    EXPECT_EQ(told["PalaceNum"], 3);
}

TEST_F(HaremMapCacheModTest, ADisplacedConsortTakesTheNewcomersPlaceOrHasNone) {
    actions.concubineEnter(2, 11, 1);
    // Consort 12 is moved by the Replace fields to palace 1, which the newcomer has left. The next
    // answer lacks these fields, so consort 11 ends up with no palace.
    agree(16153, R"({"PalaceId": 2, "ChamberId": 1, "ConcubineId": 11,
        "ReplacePalaceId": 1, "ReplaceChamberId": 1, "ReplaceConcubineId": 12})");
    EXPECT_EQ(homes(), "210");
    EXPECT_EQ(map.getHaremBuildingInfoWithConcubineId(12)["PalaceId"], 1);
    actions.concubineEnter(2, 13, 1);
    agree(16153, R"({"PalaceId": 2, "ChamberId": 1, "ConcubineId": 13})");
    EXPECT_EQ(homes(), "012");
    EXPECT_EQ(map.getPalaceConcubineId(2)["ConcubineId"], 13);

    // With the chambers gone, consort 13 can no longer be found through them, yet must still lose
    // palace 2.
    map.getChambers().clear();
    actions.concubineEnter(2, 11, 1);
    agree(16153, R"({"PalaceId": 2, "ChamberId": 1, "ConcubineId": 11})");
    EXPECT_EQ(homes(), "210") << "also on a map that lists no chambers";
}

TEST_F(HaremMapCacheModTest, MaidsAreDraftedAndSentToAPalace) {
    actions.getTenChooseMaid({});
    agree(16103, R"({"HaremRole": {"ItemLeft": 4, "CatchHaremDict": {"3": 2, "5": 1}}})");
    // Two kinds were caught, three maids in all; the list has one entry per kind.
    EXPECT_EQ(map.getChooseData()["itemList"].size(), 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::HAREM_ITEM, 3), 2);
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::SPECIAL_ITEM, 66), 4);
    actions.dispatchHaremMaind(1, 3, 1);
    // HaremRemain sets the number of maids left of kind 3, here from 2 to 1.
    agree(16154, R"({"PalaceId": 1, "PalaceLv": 2, "Prosperity": 1000, "HaremRemain": 1})");
    EXPECT_EQ(itemMod().getItemNum(ITEMTYPE::HAREM_ITEM, 3), 1);
    EXPECT_EQ(map.getHaremBuildingInfo(1)["PalaceLv"], 2);
    EXPECT_EQ(map.getProsperityLv(), 2);
    actions.unlockPartialPalace(1, 2, {});
    // What the answer calls GameGold is booked as the resource Golds.
    agree(16157, R"({"RemainItem": [{"GameGold": 30}]})");
    EXPECT_EQ(roleMod().getResource("Golds"), 30);
}
